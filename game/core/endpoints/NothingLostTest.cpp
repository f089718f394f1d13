/*
 * Plays requests against the fixture's server and checks that what the player changed on the
 * device survives failures, late answers, a pause, a new day and a change of account.
 * `UnsentChanges` begins with a lock and a heart that no server has heard of, `OutsideAccount`
 * with an account tied to an outside id. The kitchen tests use the plain fixture and check when
 * cooking can be reached. Failures are set up on the server before the request that is to meet
 * them.
 */
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "game/core/endpoints/AccountEndpoints.h"
#include "game/core/endpoints/CardEndpoints.h"
#include "game/core/endpoints/FriendEndpoints.h"
#include "game/core/endpoints/HomeApi.h"
#include "game/core/endpoints/HouseEndpoints.h"
#include "game/core/endpoints/LoginEndpoints.h"
#include "game/core/endpoints/MiniEndpoints.h"
#include "game/core/endpoints/ProfileEndpoints.h"
#include "game/core/endpoints/TransferEndpoints.h"
#include "game/data/ServerClock.h"
#include "game/data/player/cards/MyCard.h"
#include "game/data/player/cards/MyMini.h"
#include "game/data/player/daily/FriendInfo.h"
#include "game/data/player/training/UserTrainingData.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/rovora/explore/ExploreEndpoints.h"
#include "game/rovora/requests/DungeonEndpoints.h"
#include "game/testing/GameFixture.h"

namespace velumen {
namespace {

using namespace DataManager;
using testing::ElementsAre;
using testing::HasSubstr;

// Each test starts logged in, with card 1001 and mini 3 locked and hearted on the device only.
class UnsentChanges : public GameFixture {
 protected:
  UnsentChanges() {
    LogIn();
    my_card().UpdateFavoriteLock(1001, /*favorite=*/true, /*lock=*/true);
    my_mini().UpdateFavoriteLock(3, /*favorite=*/true, /*lock=*/true);
  }

  // Both rows have to exist in the sample account, since the pointers are followed without a test.
  static bool BothAreLocked() {
    return my_card().GetCardInfo(1001)->lock_ && my_mini().GetCardInfo(3)->lock_;
  }
  // Covers cards and minis only. Follows have lists of their own in `friend_info`.
  static bool NothingWaits() {
    return my_card().changed_card_rowids.empty() && my_mini().changed_card_rowids.empty();
  }
};

TEST_F(UnsentChanges, OutlastFailuresAndEveryAnswerThatIsNotTheirs) {
  // Each failure is used up by one request: the updates of the same kind further down are expected
  // to get through.
  for (const char* path : {"game/trainingPartyUpdate", "game/missionPartyUpdate"})
    server.Fail({.how = Failure::Status, .path = path, .code = 10036});
  EXPECT_EQ(PostAndWait(TrainingPartyUpdateApi()), Outcome::Failed);
  EXPECT_EQ(PostAndWait(MissionPartyUpdateApi()), Outcome::Failed);
  // Four answers to other requests come in while the server has not accepted the locks. Whatever
  // they say about the cards, the locks on the device must stand.
  PostAndWait(TrainingCardSellApi({1029}));
  PostAndWait(TrainingCardPowerUpApi(1019, {}, {}));
  PostAndWait(TrainingPartyUpdateApi(0, SpecialIllustId::none, HomeCardStatus::Live2d));
  PostAndWait(HomeApi());
  EXPECT_TRUE(BothAreLocked());

  PostAndWait(TrainingPartyUpdateApi());
  PostAndWait(MissionPartyUpdateApi());
  EXPECT_TRUE(NothingWaits());
  PostAndWait(HomeApi());
  EXPECT_TRUE(BothAreLocked()) << "the server knows it now";
}

TEST_F(UnsentChanges, MadeWhileTheRequestIsUnderWayStayForTheNext) {
  // Made now and posted later, which leaves a gap for the player to change the same card again.
  TrainingPartyUpdateApi update;
  my_card().UpdateFavoriteLock(1001, true, /*lock=*/false);
  my_card().SetHomeRowId(1002);
  ASSERT_EQ(PostAndWait(update), Outcome::Succeeded);
  EXPECT_FALSE(my_card().GetCardInfo(1001)->lock_);
  // The home card chosen in the gap must not be set back by the answer either.
  EXPECT_EQ(user_training_data().home_card_id, 1002);
  EXPECT_TRUE(my_card().changed_card_rowids.Contains(1001));

  // The mark is set here, at construction, so the unlocking in the next step is newer. The answer
  // confirms the lock that was sent, and row 3 stays among the changed ones.
  MissionPartyUpdateApi update_of_minis;
  my_mini().UpdateFavoriteLock(3, true, /*lock=*/false);
  ASSERT_EQ(PostAndWait(update_of_minis), Outcome::Succeeded);
  EXPECT_FALSE(my_mini().GetCardInfo(3)->lock_);
  EXPECT_TRUE(my_mini().changed_card_rowids.Contains(3));
}

TEST_F(UnsentChanges, OfEveryKindLeaveWhenTheProgramIsPaused) {
  friend_info().need_to_remove_follow = {"204418820"};
  // No request is posted by the test itself; the pause has to set all three off.
  engine.SetPaused(true);
  engine.SetPaused(false);
  // `NothingWaits` does not know about follows, so their request is looked for on the server.
  ASSERT_TRUE(PlayUntil([&] { return NothingWaits() && !server.Requests("game/followUpdate").empty(); }));
  EXPECT_THAT(server.Requests("game/trainingPartyUpdate").at(0).body,
              HasSubstr(R"({"card_flags":[{"row_id":1001,"favorite":true,"lock":true}],)"));
  // Compared as a whole, which also proves that `mission_parties` is missing when no party was
  // changed. The training body goes on after its flags, so only a piece of it is compared.
  EXPECT_EQ(server.Requests("game/missionPartyUpdate").at(0).body,
            R"({"char_flags":[{"row_id":3,"favorite":true,"lock":true}]})");
  EXPECT_THAT(server.Requests("game/followUpdate").at(0).body, HasSubstr(R"("remove":["204418820"])"));
}

TEST_F(UnsentChanges, WhatAScreenSendsAsItIsLeftLeavesOnANewDayToo) {
  const Ref<SceneManager> scenes = SceneManager::Instance();
  EXPECT_FALSE(scenes->DateChangeCheck());
  const DateTime tomorrow = GetAcutalServerTime().AddDays(1);
  // Server and device move on together, so the clocks agree and only the day is new.
  server.SetNow(tomorrow);
  SetServerTime(tomorrow);
  const auto leaves = [&](auto api) {
    // Taken before `api` is moved away, as the message still needs it afterwards.
    const std::string path = api.ApiName();
    EXPECT_EQ(PostAndWait(std::move(api)), Outcome::Succeeded) << path;
  };
  leaves(TrainingPartyUpdateApi());
  leaves(MissionPartyUpdateApi());
  leaves(ProfileUpdateApi());
  leaves(FollowUpdateApi({}, {}, true, true));
  leaves(phonographFavorites({}, {}));
  leaves(RovoraDungeonPartyUpdateApi({-1, -1, -1}));
  leaves(RovoraExplorePartyUpdateAPI(2, {22, 23, 26}));
  // The scenes do see a new day, so the requests above got through in spite of it.
  EXPECT_TRUE(scenes->DateChangeCheck());
}

TEST_F(UnsentChanges, FollowsOutlastAFailureAndAHomeAnswer) {
  for (const char* friend_id : {"1", "2"})
    friend_info().need_to_add_follow.push_back(
        std::make_shared<FriendInfo::Info>(FriendInfo::Info{.uniqueId = friend_id}));
  friend_info().need_to_remove_follow = {"204418820"};
  // This failure meets the first request, which carries the follows of 1 and 2 and the removal of
  // 204418820.
  server.Fail({.how = Failure::Status, .path = "game/followUpdate", .code = 10036});
  friend_info().UpdateFriendApi();
  friend_info().need_to_remove_follow = {"2"};  // second thoughts, while the request is under way
  ASSERT_TRUE(PlayUntil([&] { return DialogCount() > 0; }));
  // Gives the request up instead of repeating it, so the one at index 1 below is the next that
  // `UpdateFriendApi` makes.
  PressDialog(1);
  PostAndWait(HomeApi());

  bool sent = false;
  friend_info().UpdateFriendApi({this, [&] { sent = true; }});
  ASSERT_TRUE(PlayUntil([&] { return sent; }));
  // The failed changes are merged with the newer one. Following 2 and then removing 2 cancel each
  // other out, which leaves the follow of 1 and the earlier removal.
  EXPECT_THAT(server.Requests("game/followUpdate").at(1).body,
              HasSubstr(R"("follow":["1"],"remove":["204418820"])"));
  EXPECT_TRUE(friend_info().need_to_add_follow.empty() && friend_info().need_to_remove_follow.empty());
}

/// The sample account is tied to an outside one.
class OutsideAccount : public GameFixture {
 protected:
  OutsideAccount() {
    LogIn();
    PostAndWait(ThirdPartyBindAPI("id", "", "google"));
  }

  // The content does not matter, as the tests only ask whether the file exists.
  static void SaveRun() { Service<Files>().Write(DataPath("/comeback"), "a run"); }
  static bool HasSavedRun() { return Service<Files>().Exists(DataPath("/comeback")); }
};

TEST_F(OutsideAccount, IsShownBeforeItIsTakenOver) {
  std::vector<std::string> shown;
  for (const char* auth_id : {"id", "unknown"}) {
    Post(ThirdPartyCheckAPI(auth_id, "google"),
         {this, [&](const ThirdPartyCheckAPI& api) { shown.push_back(api.resBody.nickName); }});
    // `before` is captured by value as the lambda is made, so each round waits for one more name
    // than it began with.
    ASSERT_TRUE(PlayUntil([&, before = shown.size()] { return shown.size() > before; }));
  }
  // An unknown id is no failure: its answer arrives as well, with an empty name.
  EXPECT_THAT(shown, ElementsAre("小滿", ""));
}

TEST_F(OutsideAccount, AFailedLoginLeavesTheAccountOfTheDeviceItsId) {
  server.Fail({.how = Failure::Status, .path = "game/authLogin", .code = 10036});
  EXPECT_EQ(PostAndWait(ThirdPartyLoginAPI("id", "google")), Outcome::Failed);
  // Login goes by the ids in the headers alone, so it succeeds here only if the failed attempt
  // left them as they were.
  EXPECT_EQ(PostAndWait(LogInApi()), Outcome::Succeeded);
}

TEST_F(OutsideAccount, TheNewIdTravelsWithARetryAndTheSameAccountKeepsItsRun) {
  SaveRun();
  server.Fail({.how = Failure::Drop, .path = "game/authLogin"});
  PostAndWait(ThirdPartyLoginAPI("id", "google", "new id"));
  // The request is still unanswered, so the device must keep its old id. The new one is adopted
  // with the successful answer.
  EXPECT_NE(Util::Did(), "new id");
  // Repeats the same request, which has to carry the new id once more.
  PressDialog(2);
  ASSERT_TRUE(PlayUntil([&] { return outcome == Outcome::Succeeded; }));
  EXPECT_EQ(Util::Did(), "new id");
  EXPECT_EQ(PostAndWait(LogInApi()), Outcome::Succeeded);
  // The device already belonged to this account, so the saved run is still its own.
  EXPECT_TRUE(HasSavedRun());
}

TEST_F(OutsideAccount, NothingOfAnotherAccountIsCarriedIntoIt) {
  const std::string tied_uid = Util::Uid();
  // Hands the device to another account. The run, the lock and the removal that follow belong to
  // 42, and the login below must drop them all.
  Util::AdoptAccount("42");
  SaveRun();
  my_card().UpdateFavoriteLock(1001, true, true);
  friend_info().need_to_remove_follow = {"204418820"};
  ASSERT_EQ(PostAndWait(ThirdPartyLoginAPI("id", "google")), Outcome::Succeeded);
  EXPECT_EQ(Util::Uid(), tied_uid);
  EXPECT_FALSE(HasSavedRun());
  EXPECT_TRUE(my_card().changed_card_rowids.empty() && friend_info().need_to_remove_follow.empty());
  EXPECT_TRUE(TutorialUtil::TutorialEnd());
}

using Kitchen = GameFixture;

// No tutorial is played here; what the transfer brings has to be enough.
TEST_F(Kitchen, IsWithinReachOfTheSampleAccountAfterItsTransfer) {
  ASSERT_EQ(PostAndWait(TransferExecApi("318204771", "velumen27", "new id")), Outcome::Succeeded);
  EXPECT_TRUE(TutorialUtil::CanCook());
}

TEST_F(Kitchen, OpensOnlyAfterTheHousesTutorial) {
  LogIn();
  for (const KobetsuType done : {KobetsuType::Ikusei, KobetsuType::Mission})
    TutorialUtil::EndKobetsuTutorial(done);
  UseEmptyScenes({"Cooking"});
  const Ref<SceneManager> scenes = SceneManager::Instance();
  std::string wanted;
  scenes->OnHomeScreenWanted.Add(this, [&](const std::string& screen) { wanted = screen; });
  // With status 20 the house's tutorial is not over, and loading the kitchen asks for
  // "MagicalHouse" instead. With 30 the scene itself opens.
  for (const int status : {20, 30}) {
    server.Serve("game/wizardsHouseInfo", Json::Object({{"status", 0}, {"tutorial_status", status}}).Dump());
    scenes->LoadScene("Cooking");
    EXPECT_TRUE(PlayUntil(
        [&] { return status == 20 ? wanted == "MagicalHouse" : scenes->actualScene == "Cooking"; }));
    // A refused load must end in `Ready` too, as the second round starts its own load from there.
    EXPECT_EQ(scenes->state, SceneManager::Fasing::Ready);
  }
}

}  // namespace

}  // namespace velumen
