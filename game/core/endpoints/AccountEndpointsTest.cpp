/*
 * Plays sign-up, login, transfer and account removal against the sample server, and checks what is
 * then stored on the device. Most tests script an answer or a failure first, post a request, and
 * then look at the outcome, the dialog and the saved preferences. `Outcome::Open` stands for a
 * request that waits at an error dialog, which `PressDialog` can send on its way again.
 */
#include "engine/storage/Crypto.h"
#include "engine/storage/Encodings.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "game/core/endpoints/AccountEndpoints.h"
#include "game/core/endpoints/HomeApi.h"
#include "game/core/endpoints/LoginEndpoints.h"
#include "game/core/endpoints/TransferEndpoints.h"
#include "game/core/preferences/PreferenceLists.h"
#include "game/core/start/DeviceData.h"
#include "game/core/start/Identity.h"
#include "game/core/start/ServerListEnv.h"
#include "game/core/start/UserData.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/player/daily/LoginOffers.h"
#include "game/data/player/daily/ReadNews.h"
#include "game/data/player/home/TitleInfo.h"
#include "game/data/player/shops/SelectGachaInfo.h"
#include "game/testing/GameFixture.h"

namespace velumen {
namespace {

using testing::HasSubstr;
using testing::MatchesRegex;
using testing::Not;
using Account = GameFixture;

TEST_F(Account, ANewPlayerSignsUpWithTheTermsOfTheTitleAndLogsIn) {
  std::string logged;
  // Collects the whole log from the start, so that the last check can show that the device id was
  // not written there by any of the steps.
  log::OnEntry().Add(this, [&](const LogEntry& entry) { logged += entry.text; });
  server.Serve("game/title",
               R"({"status":0,"logo_coord":[120,-40],"service_term":{"id":3,"html_name":"terms3"}})");
  ASSERT_EQ(PostAndWait(TitleAPI(), /*before_title=*/true), Outcome::Succeeded);
  EXPECT_EQ(DataManager::title_info().logo_coord, (Vec2{120, -40}));
  EXPECT_EQ(Util::LoadString(PPKeys::ServiceTermHtml), "terms3");

  const std::string did = Util::DIDGenerate();
  // 14 to 21 digits and then 14 pairs that each end in a digit, which makes 42 to 49 characters.
  EXPECT_THAT(did, MatchesRegex("[0-9]{14,21}([0-9a-z][0-9]){14}"));
  ASSERT_EQ(PostAndWait(SignUpApi(3, 14, 2, "滿", "白", "小滿", did)), Outcome::Succeeded);
  // The whole body is compared, so a new, missing or reordered member fails here. The 3 in
  // `service_term_id` is the one from the title answer above.
  EXPECT_EQ(
      server.Requests("game/signup").at(0).body,
      R"({"birth_month":3,"birth_day":14,"gender_id":2,"first_name":"滿","last_name":"白","player_name":"小滿",)"
      R"("os":3,"os_version":"Linux","opengl_version":"3.0","device":"PC","service_term_id":3})");
  EXPECT_FALSE(Util::IsNewUser());

  EXPECT_EQ(PostAndWait(LogInApi()), Outcome::Succeeded);
  EXPECT_THAT(ReadFileNow(DataPath("preferences")).value(), HasSubstr(Util::Uid()));
  LogIn();
  EXPECT_EQ(DataManager::main_info().NickName, "小滿");
  EXPECT_THAT(logged, Not(HasSubstr(did)));
}

TEST_F(Account, ASignUpThatNamesNoAccountIsNoSuccess) {
  // The second id holds a line break: the raw string keeps `\n` as it is, and the JSON parser
  // turns it into one. Such an id is refused just as an empty one is.
  for (const char* answer : {R"({"status":0,"uid":""})", R"({"status":0,"uid":"1\n2"})"}) {
    server.Serve("game/signup", answer);
    EXPECT_EQ(PostAndWait(SignUpApi(1, 1, 1, "a", "b", "c", "d")), Outcome::Failed);
    EXPECT_THAT(TakeErrors(), HasSubstr("1113"));
    EXPECT_TRUE(Util::IsNewUser());
    EXPECT_EQ(Util::Uid(), "");
  }
}

TEST_F(Account, ASignUpWaitsUntilItsDeviceIdIsOnTheDisk) {
  // Writes that are still waiting go out first, so that the folder below stands in the way of the
  // sign-up's own write only.
  Service<Files>().Flush();
  const std::string in_the_way = DataPath("preferences.writing");
  // A folder with the name of the temporary file makes writing the preferences fail.
  ASSERT_TRUE(MakeFolder(in_the_way));
  EXPECT_EQ(PostAndWait(SignUpApi(1, 1, 1, "a", "b", "c", "thekey")), Outcome::Open);
  EXPECT_EQ(Dialog().errorNum, "9873");
  EXPECT_THAT(TakeErrors(), HasSubstr("cannot write"));
  // The request must not have left: an account made for a device id that is then lost could not be
  // reached again.
  EXPECT_TRUE(server.Requests("game/signup").empty());

  std::remove(in_the_way.c_str());
  PressDialog(2);
  EXPECT_EQ(WaitForOutcome(), Outcome::Succeeded);
  EXPECT_THAT(ReadFileNow(DataPath("preferences")).value(), HasSubstr("thekey"));
}

TEST_F(Account, AnAnswerWithoutEndIsGivenUp) {
  // The JSON is well formed and closed, but its filler has 9 << 20 = 9437184 characters.
  server.Serve("game/login", R"({"status":0,"filler":")" + std::string(9 << 20, 'x') + "\"}");
  EXPECT_EQ(PostAndWait(LogInApi()), Outcome::Open);
  EXPECT_EQ(Dialog().errorNum, "1008");
}

TEST_F(Account, ALoginResumesASelectGachaWithTheCardPickedSoFar) {
  server.Serve("game/login", R"({"status":0,"select_gacha_card_ids":[4,5],"character_card_album":[]})");
  PostAndWait(LogInApi());
  // Stands for the player's pick between two logins. The second answer offers cards 4 and 5 again,
  // and the pick of 5 must survive it.
  DataManager::select_gacha_info().selectCardId = CardId{5};
  PostAndWait(LogInApi());
  EXPECT_TRUE(DataManager::select_gacha_info().isSelectGacha);
  EXPECT_EQ(DataManager::select_gacha_info().selectCardId, CardId{5});
  Util::DeleteUser();
  EXPECT_FALSE(DataManager::select_gacha_info().isSelectGacha);
}

TEST_F(Account, ATransferSendsItsNewIdEveryTimeAndKeepsTheOldAccountUntilItSucceeds) {
  Util::AdoptAccount("1");
  Util::SetDid("old");
  Service<Files>().Write(DataPath("/comeback"), "a run of the old account");
  server.Serve("game/transferExec", R"({"status":0,"uid":"2","wizards_house_tutorial_status":30})");
  // Two failures come before the answer that succeeds.
  server.Fail({.how = Failure::Status, .path = "game/transferExec", .code = 90005});
  server.Fail({.how = Failure::Drop, .path = "game/transferExec"});

  EXPECT_EQ(PostAndWait(TransferExecApi("id", "pw", "new")), Outcome::Open);
  // Both ids are joined into one text: account `1` with device id `old` means that nothing has
  // been taken over yet.
  EXPECT_EQ(Util::Uid() + Util::Did(), "1old");
  PressDialog(2);
  EXPECT_EQ(WaitForOutcome(), Outcome::Succeeded);

  // Three requests but one press of the dialog, so one of the two failures was tried again without
  // asking.
  EXPECT_EQ(server.Requests("game/transferExec").size(), 3u);
  for (const sample::Request& sent : server.Requests("game/transferExec"))
    EXPECT_EQ(sent.Header("x-did"), "new");
  EXPECT_EQ(Util::Uid() + Util::Did(), "2new");
  EXPECT_FALSE(Service<Files>().Exists(DataPath("/comeback")));
  EXPECT_TRUE(TutorialUtil::TutorialEnd());
  EXPECT_EQ(Util::LoadInt(PPKeys::ShowPhonographReleasePopup), 1);
}

TEST_F(Account, WhoHasClearedTheCacheCanStillMoveOrGo) {
  SignUp();
  // The tutorial counts as finished, which makes the missing download matter. The first three
  // requests pass all the same, while the home request stops at a dialog.
  TutorialUtil::SetForceTutorialValue(TutorialUtil::tutorial_end_value);  // and nothing is downloaded
  EXPECT_EQ(PostAndWait(TransferCheckApi("318204771", "velumen27")), Outcome::Succeeded);
  EXPECT_EQ(PostAndWait(ThirdPartyCheckAPI("id", "google")), Outcome::Succeeded);
  EXPECT_EQ(PostAndWait(AccountDeleteAPI()), Outcome::Succeeded);
  EXPECT_EQ(PostAndWait(HomeApi()), Outcome::Open) << "a download is due";
}

// Runs the three wipes one after another on the same device, from the mildest to the strongest,
// and compares what is left after each.
TEST_F(Account, EachWipeTakesMoreThanTheOneBefore) {
  const std::string_view keys[] = {"home_news",
                                   "ItemSelectSetData_mission_3_2",
                                   "RovoraExplorationBoostSetting_7",
                                   "did",
                                   "textSpeed",
                                   "FriendId",
                                   "a feature's own"};
  for (const std::string_view key : keys) Util::SaveInt(key, 1);
  Util::SaveDictValue(PPKeys::RovoraExplorationPreviousIDs, 7, std::string("seen"));
  const char* files[] = {"/safety",
                         "/card_lv.sh",
                         "/medal.sh",
                         "/ik_party.sh",
                         "/lib_home.sh",
                         "/mi_party.sh",
                         "/phonograph_path.sh",
                         "/room_new_reward.sh",
                         "/event_scenario_chapter.sh"};
  for (const char* file : files) Service<Files>().Write(DataPath(file), "");
  // One mark for each key and then for each file, in the order of the lists: `k` or `f` if it is
  // there, `-` or `.` if it is gone. Seven keys and nine files give 16 marks.
  const auto left = [&] {
    std::string marks;
    for (const std::string_view key : keys) marks += Util::HasKey(key) ? 'k' : '-';
    for (const char* file : files) marks += Service<Files>().Exists(DataPath(file)) ? 'f' : '.';
    return marks;
  };
  Util::DeleteUserData();
  // The first three keys and the first three files are gone; the device id, the settings and the
  // other six files stay.
  EXPECT_EQ(left(), "---kkkk...ffffff");
  Util::DeleteUser();
  // Now `did` and the remaining files are gone too.
  EXPECT_EQ(left(), "----kkk.........");
  Util::DeleteLocalUserData();
  // Only `textSpeed` goes in addition. `FriendId` and a key that no wipe knows outlast all three.
  EXPECT_EQ(left(), "-----kk.........");
}

TEST_F(Account, WhatWasToldToAnAccountGoesWithIt) {
  server.Serve("game/login", R"({"status": 0, "user_type_code": 2, "second_anniv_logbo":
      {"login_day": 1, "skip_flag": false, "end_time": "2030-01-01 00:00:00"}})");
  PostAndWait(LogInApi());
  // Makes sure that the marks were set at all, or the checks after the wipe would prove nothing.
  EXPECT_TRUE(DataManager::main_info().IsWarningUser() && DataManager::login_offers().IsSecondDue());
  Util::SaveInt(PPKeys::PRESENT_EXPIRE, 1);
  DataManager::readNewsList() = {12};
  Util::DeleteUserData();
  EXPECT_FALSE(DataManager::main_info().IsWarningUser() || DataManager::login_offers().IsSecondDue());
  EXPECT_FALSE(Util::HasKey(PPKeys::PRESENT_EXPIRE));
  EXPECT_TRUE(DataManager::readNewsList().empty());
}

TEST_F(Account, InquiriesTellMoreForATransferAndNeverTheDeviceId) {
  // Before a login there is no player to tell of, so the text is the device data alone.
  EXPECT_EQ(Util::GetInquryURLParam(2), Util::GetDeviceData());
  LogIn();
  DataManager::main_info().NickName = "a&b";
  // The `&` in the name has to become `%26`, or it would end the value and start a new parameter.
  EXPECT_THAT(Util::GetInquryURLParam(0), testing::StartsWith("name=a%26b&last_name="));
  EXPECT_THAT(Util::GetInquryURLParam(0), Not(HasSubstr("transfer_id")));
  EXPECT_THAT(Util::GetInquryURLParam(2),
              MatchesRegex(".*&gender=%.*&title=%.*&transfer_id=[^&]*&os=.*&uid=[0-9]+"));
  EXPECT_THAT(Util::GetInquryURLParam(2), Not(HasSubstr(Util::Did())));
}

TEST_F(Account, TheTopUpPageIsOffWithoutAKeyAndSignedWithOne) {
  EXPECT_FALSE(Util::GetMycardUrl());
  Service<ServerListEnv>().topup_key = "key";
  // Puts the signature first, then a space, then the rest, so that the check below can cut the
  // address apart.
  Service<ServerListEnv>().MYCARD_TOPUP_URL = "{2} {0}{1}";
  const std::string url = Util::GetMycardUrl().value();
  // A SHA-256 hash is 32 bytes, thus 64 hex digits. Position 64 is the space, and the text from 65
  // on, followed by the key, is what was hashed.
  EXPECT_EQ(url.substr(0, 64), ToHex(Sha256(url.substr(65) + "key")));
}

}  // namespace
}  // namespace velumen
