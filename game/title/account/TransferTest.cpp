/*
 * Plays take-overs by id and password through the game's own buttons, against a server that can be
 * told to fail. The cases compare ids, files, labels and the number of requests, which show
 * whether the old account was kept or replaced. Two cases turn to the account window, where the
 * password for a transfer is set.
 */
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "engine/text/InputField.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/start/UserData.h"
#include "game/data/player/house/RoomCharaInfo.h"
#include "game/data/player/house/WizardsHouseInfo.h"
#include "game/resources/language/Localized.h"
#include "game/title/account/testing/AccountFixture.h"

namespace velumen {
namespace {

class TransferTest : public AccountFixture {
 protected:
  void Check(std::string_view id, std::string_view password) {
    Type("idInput", id);
    Type("passwordInput", password);
    Tap("check");
  }
  // Begins at the title's menu button, so the title has to be open before the call.
  void AskFor(std::string_view id = kSampleId, std::string_view password = kSamplePassword) {
    TapAll({"menuButton", "transfer"});
    Check(id, password);
  }
  void SetPassword(std::string_view password) {
    Type("passwordInput", password);
    Tap("setPassword");
  }
  static std::string Typed(std::string_view field) { return player::Find(field)->Find<InputField>()->Text(); }
};

TEST_F(TransferTest, AnAccountMovesToANewDeviceWithWhatItsOwnerHasNoted) {
  LogIn();
  game.SkipFirstVisits();
  // Both ids are noted before the wipe: the uid has to come back with the account, while the
  // device must end with a new did.
  const std::string uid = Util::Uid(), old_did = Util::Did();
  OpenAccountWindow();
  SetPassword("wick4moth");
  const std::string id = TextOf("notedId"), password = TextOf("notedPassword");

  Util::DeleteLocalUserData();
  OpenTitle();
  AskFor(id, password);
  Tap("takeOver");
  EXPECT_EQ(Dialog().wintext, Localized("TITLE_TRANSFER_DONE_TEXT"));
  EXPECT_EQ(Sent("game/title"), 2);
  TapAll({"button1", "startButton"});
  EXPECT_EQ(Util::Uid(), uid);
  EXPECT_NE(Util::Did(), old_did);
  EXPECT_EQ(Sent("game/login"), 1);
  EXPECT_NE(SceneAfterChange(), "Title");
}

TEST_F(TransferTest, SaysWhatIsMissingOrWrongAndKeepsWhatWasTyped) {
  OpenTitle();
  TapAll({"menuButton", "transfer"});
  // The rows get one check further each time: two empty fields stop at the id, an id alone stops
  // at the password, and the third is refused because the server finds no account.
  for (const auto& [id, password, attention] : {std::tuple{"", "", "TITLE_TRANSFER_ID_ATTENTION"},
                                                {"1", "", "TITLE_TRANSFER_PASSWORD_ATTENTION"},
                                                {kSampleId, "wrong", "TITLE_TRANSFER_NOT_FOUND_ATTENTION"}}) {
    Check(id, password);
    EXPECT_EQ(Dialog().wintext, Localized(attention));
    Tap("button1");
  }
  Check(kSampleId, kSamplePassword);
  // The rank 27 stands as it is, while 300 and 3260 have gone through Stones, which adds the comma
  // and the unit.
  EXPECT_EQ(TextOf("rankText") + "/" + TextOf("paidManaText") + "/" + TextOf("freeManaText"),
            "27/300 顆/3,260 顆");
  // Back leaves the question without a yes, so the typed password must still be in its field and
  // no transfer may be sent.
  player::PressKey(Key::Back);
  Play(0.4);
  EXPECT_EQ(Typed("passwordInput"), kSamplePassword);
  Tap("cancel");
  EXPECT_TRUE(player::CanTouch("startButton"));
  EXPECT_EQ(Sent("game/transferExec"), 0);
}

TEST_F(TransferTest, AFailedOneLeavesTheOldAccount) {
  OpenTitleWithOwnAccount();
  const std::string ids = Ids();
  for (const Trouble& trouble : kTroubles) {
    SCOPED_TRACE(trouble.name);
    // The failure is set for the move alone. The check before it succeeds, so the question appears
    // and can be confirmed.
    server.Fail({.how = trouble.how, .path = "game/transferExec", .code = trouble.code});
    AskFor();
    Tap("takeOver");
    BackToTitle();
    EXPECT_EQ(Ids(), ids);
  }
  // Unchanged ids are not enough: the server must still accept them.
  EXPECT_TRUE(CanLogIn());
}

TEST_F(TransferTest, ALostAnswerAndAFailingTitleDoNotLoseTheNewAccount) {
  OpenTitleWithOwnAccount();
  Service<Files>().Write(DataPath("/comeback"), "a run");
  // Max is a mark that the check below can tell from a value that has been reset.
  DataManager::wizards_house_info().item_next_reset_time = DateTime::Max();
  DataManager::room_chara_info().dict[CharaId::isetin].wearing_card_id = 13;
  AskFor();
  // The first failure hits the move, the second the refresh of the title after it. The notice of
  // success must come all the same.
  server.Fail({.how = Failure::BreakOff, .path = "game/transferExec"});
  server.Fail({.how = Failure::Http, .path = "game/title", .code = 500});
  TapAll({"takeOver", "button2"});
  EXPECT_EQ(Dialog().wintext, Localized("TITLE_TRANSFER_DONE_TEXT"));
  EXPECT_EQ(Util::Uid(), kSampleId);
  EXPECT_FALSE(Service<Files>().Exists(DataPath("/comeback")));
  EXPECT_NE(DataManager::wizards_house_info().item_next_reset_time, DateTime::Max());
  EXPECT_TRUE(DataManager::room_chara_info().dict.empty());
  EXPECT_TRUE(CanLogIn());
}

TEST_F(TransferTest, WhoTriesItOnTheSameDeviceKeepsHisRun) {
  game.UseSampleAccount();
  Service<Files>().Write(DataPath("/comeback"), "a run");
  OpenTitle();
  AskFor();
  Tap("takeOver");
  EXPECT_EQ(Dialog().wintext, Localized("TITLE_TRANSFER_DONE_TEXT"));
  // The device held the sample account already, so the uid does not change and the run must stay.
  // In the case above the uid changes and the same file has to go.
  EXPECT_TRUE(Service<Files>().Exists(DataPath("/comeback")));
  EXPECT_TRUE(CanLogIn());
}

TEST_F(TransferTest, RefusesPasswordsThatAreNoGood) {
  LogIn();
  OpenAccountWindow();
  const char* length = "HOME_GAME_MENU_BACKUP_PASSWORD_LENGTH_INVALID_MESSAGE";
  // Passwords of 7 and 17 characters fail by their length; the next case sets ones of 8 and 16.
  // The last two rows have 8 characters each, so only the kind of character can be the reason.
  for (const auto& [password, reason] :
       {std::pair{"", "UTIL_WORD_CHECKER_ENTER_PASSWORD_TEXT"},
        {"a!", "UTIL_WORD_CHECKER_ALERT_WORD_ATTENTION"},
        {"1234567", length},
        {"12345678901234567", length},
        {"a１２３４５６７", "HOME_GAME_MENU_BACKUP_PASSWORD_CHAR_INVALID_MESSAGE"},
        {"é2345678", "HOME_GAME_MENU_BACKUP_PASSWORD_CHAR_INVALID_MESSAGE"}}) {
    SetPassword(password);
    EXPECT_EQ(Dialog().wintext, Localized(reason)) << password;
    Tap("button1");
    EXPECT_EQ(Typed("passwordInput"), password);
  }
  // Each refusal has to happen on the device, before a request is sent.
  EXPECT_EQ(Sent("game/transferSet"), 0);
}

TEST_F(TransferTest, APasswordCountsOnceTheServerHasItAndCanBeSetAgain) {
  SignUp();
  OpenAccountWindow();
  server.Fail({.how = Failure::Drop, .path = "game/transferSet"});
  SetPassword("12345678");
  // A dropped request must leave no trace: the setting is still 0 and the heading still offers a
  // first password.
  EXPECT_EQ(Util::LoadInt(PPKeys::TRANSFER_SETTING), 0);
  EXPECT_EQ(TextOf("passwordHeading"), Localized("HOME_GAME_MENU_BACKUP_SET_PASSWORD"));
  TapAll({"button2", "noted"});
  EXPECT_EQ(TextOf("passwordHeading"), Localized("HOME_GAME_MENU_BACKUP_RESET_PASSWORD"));
  EXPECT_EQ(Typed("passwordInput"), "");

  SetPassword("1234567890123456");
  // The noted id is the account's uid, so the text is the uid, a space and the second password.
  EXPECT_EQ(TextOf("notedId") + " " + TextOf("notedPassword"), Util::Uid() + " 1234567890123456");
  TapAll({"noted", "closeButton"});
  EXPECT_FALSE(player::CanTouch("setPassword"));
}

}  // namespace
}  // namespace velumen
