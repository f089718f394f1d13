// Clearing the cache, deleting the account, and the ways to the support team.

#include <filesystem>
#include <fstream>

#include "engine/device/Device.h"
#include "engine/pages/WebPage.h"
#include "engine/templates/Template.h"
#include "game/core/requests/ErrorManager.h"
#include "game/core/requests/Status.h"
#include "game/core/start/Environment.h"
#include "game/resources/language/Localized.h"
#include "game/title/TitleTool.h"
#include "game/title/account/signin/ThirdPartyLoginManager.h"
#include "game/title/account/testing/AccountFixture.h"

namespace velumen {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

// Collects the mails that would go to the device's mail program, so that a test can compare their
// addresses.
class DeviceToolsTest : public AccountFixture {
 protected:
  DeviceToolsTest() {
    Service<Device>().OnOpenInMailProgram.Add(this, [this](const std::string& url) { mails.push_back(url); });
  }
  // Goes the whole way from the title to the sent request. The phrase must equal the localized
  // TITLE_ACCOUNT_DELETE_INPUT_TEXT, or "agree" stays grey and the way ends there.
  void AskToDelete() {
    TapAll({"menuButton", "deleteAccount"});
    Type("phraseInput", "刪除帳號");
    TapAll({"agree", "delete"});
  }
  static Ref<WebPage> Page() { return player::Find("webView/page")->Find<WebPage>(); }

  std::vector<std::string> mails;
};

TEST_F(DeviceToolsTest, ClearingTheCacheCannotBeDismissedAndKeepsTheAccount) {
  OpenTitleAsKnownPlayer();
  // Enough files to keep the clearing busy over many frames; with a few it could be over before
  // the percentage is read.
  for (int i = 0; i < 600; ++i) std::ofstream(Util::CACHE_PATH() + "/file" + std::to_string(i)) << i;
  TapAll({"menuButton", "cache"});
  // Tapped without playing on, so that the 0% can be read before the clearing has moved it.
  player::Tap("clear");
  EXPECT_EQ(TextOf("progressPercent"), "0%");
  Play(0.12);
  // Neither a tap beside the window nor the back key may end the clearing or bring up a dialog.
  player::TapAt({0, 600});
  player::PressKey(Key::Back);
  EXPECT_EQ(DialogCount(), 0);
  // Matches 1% to 99%: begun, but not yet done.
  EXPECT_THAT(TextOf("progressPercent"), testing::MatchesRegex("[1-9][0-9]?%"));
  Play(6);
  EXPECT_EQ(Dialog().wintext, Localized("TITLE_CACHE_DONE_TEXT"));
  EXPECT_TRUE(std::filesystem::is_empty(Util::CACHE_PATH()));
  TapAll({"button1", "startButton"});
  // Leaving the title shows that the account outlived the clearing.
  EXPECT_NE(SceneAfterChange(), "Title");
}

TEST_F(DeviceToolsTest, DeletionWantsTheExactPhraseEachTime) {
  OpenTitleAsKnownPlayer();
  TapAll({"menuButton", "deleteAccount"});
  // The space at the end makes the phrase wrong.
  Type("phraseInput", "刪除帳號 ");
  EXPECT_FALSE(player::CanTouch("agree"));
  Type("phraseInput", "刪除帳號");
  // After "keep" the tool is made anew with an empty field, so the phrase typed before no longer
  // counts.
  TapAll({"agree", "keep", "menuButton", "deleteAccount"});
  EXPECT_FALSE(player::CanTouch("agree"));
  EXPECT_EQ(Sent("game/accountDelete"), 0);
}

TEST_F(DeviceToolsTest, TheDeviceIsWipedOnlyWhenTheServerHasDeletedTheAccount) {
  OpenTitleAsKnownPlayer();
  const std::string ids = Ids();
  for (const Trouble& trouble : kTroubles) {
    SCOPED_TRACE(trouble.name);
    server.Fail({.how = trouble.how, .path = "game/accountDelete", .code = trouble.code});
    AskToDelete();
    BackToTitle();
    // Whatever the trouble, an account that was not deleted must keep its ids on the device.
    EXPECT_EQ(Ids(), ids);
  }
  // The tool is long gone when the second try gets through.
  server.Fail({.how = Failure::Drop, .path = "game/accountDelete"});
  AskToDelete();
  Tap("button2");
  EXPECT_EQ(Dialog().wintext, Localized("TITLE_ACCOUNT_DELETE_TEXT"));
  // With the ids gone, the space between them is what remains.
  EXPECT_EQ(Ids(), " ");
  Tap("button1");
  // The wiped device has to register like a new one, and the id it gets must not be the old one.
  AcceptTerms();
  FillInAndConfirm();
  EXPECT_THAT(Util::Uid(), testing::AllOf(testing::Ne(""), testing::Ne(kSampleId)));
}

TEST_F(DeviceToolsTest, ADeletionWhoseAnswerIsLostStillEndsOnACleanDevice) {
  OpenTitleAsKnownPlayer();
  // Saved so that the wipe has an outside sign-in to remove; the empty authId at the end shows
  // that it did.
  ThirdPartyLoginManager::SaveLoginInfo({Platform::google, "outside-1"});
  server.Fail({.how = Failure::BreakOff, .path = "game/accountDelete"});
  AskToDelete();
  // The account was already deleted when the answer got lost, so this second try asks for one that
  // is gone. It must still end with the wipe.
  Tap("button2");
  BackToTitle();
  EXPECT_EQ(Ids(), " ");
  EXPECT_EQ(ThirdPartyLoginManager::GetLoginInfo().authId, "");
}

TEST_F(DeviceToolsTest, APurchaseErrorOpensItsFormWhoseMessagesReachOnlyTheMailProgram) {
  OpenTitleAsKnownPlayer();
  ErrorManager::Instance()->CheckApiStatusCode(Status::PurchaseFailed);
  Play(0.4);
  Tap("inquiryButton");
  EXPECT_THAT(Page()->Address(), HasSubstr("/manaishi.html?"));
  Page()->OnLoaded.Fire();
  // Three of the six messages may open a mail. In the first, all that follows "body=" is the body,
  // so its & becomes %26; a missing subject or body is added empty. Another word before the
  // address, another scheme or spaces in the address open nothing, while closeContactPage both
  // sends its mail and closes the form.
  for (const char* message : {"mailto:a@b.example?cc=c&subject=a b&body=1&2", "mailto:a@b.example",
                              "okContactPage mailto:no@b.example", "mailto-x:/etc/passwd",
                              "mailto:a --attach x", "closeContactPage mailto:a@b.example?&body=bye"}) {
    player::Tap("webView/page");
    // Sent twice after a single tap: the second must not open another mail.
    for (int i = 0; i < 2; ++i) Page()->OnMessage.Fire(message);  // one mail for each tap
  }
  EXPECT_THAT(mails,
              ElementsAre("mailto:a@b.example?cc=c&subject=a%20b&body=1%262",
                          "mailto:a@b.example?subject=&body=", "mailto:a@b.example?&subject=&body=bye"));
  Play(0.4);
  // The last message closed the form, so the error's button can be reached again; the back key
  // then has to lead to the same place.
  Tap("inquiryButton");
  player::PressKey(Key::Back);
  Play(0.4);
  EXPECT_TRUE(player::CanTouch("inquiryButton"));
}

TEST_F(DeviceToolsTest, TheInquiryMenuLeadsToAMailAndToTheForms) {
  LogIn();
  Instantiate<TitleTool>("InquiryManager", scene)->Open({});
  Play(0.2);
  Tap("questions");
  // The values after both names begin with %, so they arrive escaped.
  EXPECT_THAT(Page()->Address(),
              testing::ContainsRegex("help/help.*[?]openTargetItem=%.*&openTargetMajorItem=%"));
  player::PressKey(Key::Back);
  Play(0.4);
  TapAll({"mail", "handover"});
  // The subject carries the transfer id of the player who logged in, and the body begins with
  // "OS:", its colon escaped as %3A.
  EXPECT_THAT(mails, ElementsAre(testing::MatchesRegex("mailto:support@.*subject=.*318204771&body=OS%3A.*")));
  EXPECT_THAT(Page()->Address(), testing::ContainsRegex("/handover.html.*transfer_id=318204771"));
}

}  // namespace
}  // namespace velumen
