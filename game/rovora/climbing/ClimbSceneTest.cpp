/*
 * Plays the climb through its real scenes against a sample server, by taps, keys and dialog
 * buttons. Most climbs are set up by a `StagedClimb`, whose saved data a test edits before `Open`
 * shows it. After that the tests wait for a state of the scene or for a button, and compare the
 * climb's data, the requests sent and the player's belongings. Faults are announced to the server
 * before the request they are meant for. The last test needs no scene and checks the body of a
 * result on its own.
 */
#include "engine/lists/ScrollView.h"
#include "engine/sound/Mixer.h"
#include "engine/testing/Player.h"
#include "engine/text/Label.h"
#include "engine/values/Random.h"
#include "game/core/endpoints/Gains.h"
#include "game/core/preferences/PPKeys.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/requests/ErrorManager.h"
#include "game/core/words/SharedIds.h"
#include "game/data/ServerClock.h"
#include "game/data/player/MyItem.h"
#include "game/data/player/events/TowerMinis.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/rovora/climbing/StagedClimb.h"
#include "game/rovora/dungeon/RoomCutin.h"
#include "game/rovora/dungeon/RovoraSceneController.h"
#include "game/rovora/requests/DungeonEndpoints.h"
#include "game/rovora/requests/RovoraDungeonInfo.h"
#include "game/rovora/result/RovoraResultController.h"
#include "game/rovora/state/RovoraInfo.h"
#include "game/rovora/state/RovoraUtils.h"
#include "game/testing/GameFixture.h"
#include "game/ui/loading/LoadingCurtain.h"
#include "game/workbench/Books.h"
#include "sample/server/Calendar.h"

namespace velumen {
namespace {

class ClimbSceneTest : public GameFixture {
 protected:
  // Runs before the body of each test, so the scenes are already the empty ones when a test opens
  // its first.
  ClimbSceneTest() { UseEmptyScenes(); }

  static const Climb& TheClimb() { return RovoraSceneController::Instance()->GetClimb().value(); }
  static void AwaitChoice() {
    PlayClimbUntil([] { return RovoraSceneController::Instance()->CanMapMove(); });
  }
  static void AwaitHome() {
    // The name alone is not enough: the scene also has to have reached `Ready` before a test goes
    // on.
    PlayClimbUntil([] {
      return SceneManager::Instance()->actualScene == "Home" &&
             SceneManager::Instance()->state == SceneManager::Fasing::Ready;
    });
  }
  // Time runs for 0.35 on either side of the wait, so two taps in a row are at least 0.7 apart.
  static void TapWhenThere(const std::string& object) {
    Engine::Get().Play(0.35, 0.05);
    PlayClimbUntilTouchable(object);
    Engine::Get().Play(0.35, 0.05);
    player::Tap(object);
  }
  static int Stones() { return DataManager::my_item().GetitemCount(Util::mana_ishi); }

  /// Up to the window that asks to pay.
  void LoseABattle() {
    StagedClimb staged(3);
    // One member with a single hit point is left, so the first blow that lands ends the battle.
    staged.data.partyHp = {1, 0, 0};
    staged.Ahead({RoomType::battle}).Open();
    TapWhenThere("skipButton");
    TapWhenThere("continueButton");
  }

  /// Skips and taps through the last battle, until the result is sent.
  void WinAtTheTop() {
    // Counted beforehand, as a test may win twice. The wait is for one request more than there
    // were, not for the first ever.
    const std::size_t before = server.Requests("game/rovoraDungeonResult").size();
    TapWhenThere("skipButton");
    TapWhenThere("touchScreen");
    PlayClimbUntil([&] { return server.Requests("game/rovoraDungeonResult").size() > before; });
  }

  /// On the last row before the top, with nothing left but the last battle, which it can't lose.
  static StagedClimb BelowTheTop() {
    StagedClimb staged(2);
    // The high first value decides the last battle in the party's favour. Tests that want to lose
    // it lower that value to 200.
    staged.data.skillValues = {900, 0, 0, 20};
    return staged.WalkTo(24);
  }
};

TEST_F(ClimbSceneTest, OneTapShowsTheWayAndASecondWalksIt) {
  LogIn();
  game.SkipFirstVisits();
  RovoraHelpUtil::SaveHelpId(RovoraHelpUtil::kDungeon);
  OpenClimbScene(2);
  AwaitChoice();
  ASSERT_EQ(server.Requests("game/rovoraDungeonStart").size(), 1u);
  EXPECT_EQ(server.Requests("game/rovoraDungeonStart")[0].body, R"({"dungeon_id":2,"key_rate_id":1})");

  const std::string goal = FirstGoalOnTheMap();
  TapWhenThere(goal);
  // No goal is stored yet after the first tap, which only shows the way. The second tap on the
  // same room sets the party moving.
  EXPECT_EQ(TheClimb().Data().nextPhaseId, -1);
  TapWhenThere(goal);
  EXPECT_FALSE(RovoraSceneController::Instance()->CanMapMove());
  AwaitChoice();
  const DungeonSaveData after_the_move = TheClimb().Data();
  // One move leads through several rooms, here one in each of the phases 2, 3 and 4. The start is
  // not among them.
  EXPECT_EQ(after_the_move.clearedPhaseId, (std::vector{2, 3, 4}));

  TapWhenThere("menuButton");
  TapWhenThere("restButton");
  Play(0.5);
  PressDialog(2);
  AwaitHome();
  // Asks for floor 1 while a climb on floor 2 is stored. The stored climb goes on, and the server
  // sees no second start.
  OpenClimbScene(1);
  AwaitChoice();
  EXPECT_EQ(TheClimb().Data(), after_the_move);
  EXPECT_EQ(server.Requests("game/rovoraDungeonStart").size(), 1u);
}

TEST_F(ClimbSceneTest, SpringsCirclesAndBlessingsTakeEffect) {
  StagedClimb staged(1);
  // One member is hurt, one is down and one is nearly whole, so the two rooms show three different
  // effects.
  staged.data.partyHp = {100, 0, 1800};
  staged.data.LastGetBlessingType = 1;
  staged.data.NewBeastBlessingType = 3;
  staged.Ahead({RoomType::beast_skill, RoomType::heal, RoomType::resurrection}).Open();
  TapWhenThere("card1");
  TapWhenThere("blessingOk");
  AwaitChoice();
  const auto& members = TheClimb().Setting().members;
  EXPECT_EQ(TheClimb().GetBeastBlessingType(), RovoraBeastBlessingType::RovoraKeyReturn);
  EXPECT_EQ(TheClimb().Data().NewBeastBlessingType, 0) << "the next spring offers another";
  // The first gains 497 and stands at 597. The second is brought back with half of the maximum,
  // rounded down, and the third ends at the maximum and not above it.
  EXPECT_EQ(TheClimb().Data().partyHp, (std::vector{100 + 497, members[1].max_hp / 2, members[2].max_hp}));
  EXPECT_EQ(player::Find("member0/hpText")->Find<Label>()->Text(), "597/1986");
}

TEST_F(ClimbSceneTest, ABlessingIsOnlySaidToGrowIfItDoes) {
  LogIn();
  // The arrow stands between the old and the new level, so it appears from 1 to 2 and is left out
  // from 2 to 2.
  const auto said = [](int level_before, int level) {
    return CutinData::Blessing(RovoraBeastBlessingType::JewelIncrease, level_before, level, BeastId{16})
        .line2;
  };
  EXPECT_THAT(said(1, 2), testing::HasSubstr("→"));
  EXPECT_THAT(said(2, 2), testing::Not(testing::HasSubstr("→")));
}

TEST_F(ClimbSceneTest, ATrapThatFellsTheLastOneCannotBeRestedAway) {
  StagedClimb staged(1);
  staged.data.partyHp = {0, 1, 0};
  staged.Ahead({RoomType::tresure}).Open();
  // Fixes the next draw, so that the chest turns out to be a trap. It fells the one member who
  // still had a hit point.
  Service<Dice>().Script({99});
  PlayClimbUntilTouchable("continueButton");
  // Leaving and coming back must not undo the defeat. The window is there again, and giving up
  // from it stops the climb and removes the save.
  OpenClimbScene(1);
  TapWhenThere("giveUpButton");
  Play(0.5);
  PressDialog(2);
  AwaitHome();
  EXPECT_EQ(server.Requests("game/rovoraDungeonStop").at(0).body,
            Format(R"({{"last_played_map_id":{0}}})", staged.data.mapId));
  EXPECT_FALSE(Util::HasKey(PPKeys::RovoraDungeonSaveData));
  EXPECT_FALSE(DataManager::tower_minis().dungeon_started);
}

TEST_F(ClimbSceneTest, ARefusedContinueLeavesTheWindowOpenAndAPaidOneGoesOn) {
  LoseABattle();
  const int stones = Stones();
  // The failure holds for one request. The second try below goes to the same path and succeeds.
  server.Fail({.how = Failure::Status, .path = "game/rovoraDungeonContinue", .code = 20011});
  TapWhenThere("goButton");
  PlayClimbUntil([this] { return DialogCount() > 0; });
  Play(0.5);
  PressDialog(1);
  TapWhenThere("continueButton");
  TapWhenThere("goButton");
  AwaitChoice();
  EXPECT_EQ(server.Requests("game/rovoraDungeonContinue").back().body,
            R"({"item_id":2,"retry_count":0,"floor_id":1})");
  // The price is 30 and was taken once, although the request went out twice.
  EXPECT_EQ(Stones(), stones - 30);
  EXPECT_EQ(TheClimb().Data().battelReport.size(), 1u);
  EXPECT_EQ(BooksDisagree(server), "");

  ASSERT_EQ(PostAndWait(RovoraDungeonStop(MapId{-1})), Outcome::Succeeded);
  // Stopping the climb leaves the count at 1. It is the next start that sets it back to 0.
  EXPECT_EQ(DataManager::rovora_info().dungeon_data.retry_count, 1);
  ASSERT_EQ(PostAndWait(RovoraDungeonStart(DungeonId{1}, 1)), Outcome::Succeeded);
  EXPECT_EQ(DataManager::rovora_info().dungeon_data.retry_count, 0) << "a new climb, a new count";
}

TEST_F(ClimbSceneTest, AContinueThatWasPaidBeforeACutIsNotAskedForAgain) {
  LoseABattle();
  const int stones = Stones();
  // Sends the same request twice with the same count of 0, as after an answer that got lost. The
  // second is accepted as well, but the stones go down by 30 and not by 60.
  for (int sent = 0; sent < 2; ++sent)
    ASSERT_EQ(PostAndWait(RovoraDungeonContinue(Util::mana_ishi, 0, 1)), Outcome::Succeeded);
  // The save knows nothing of the payment made behind the scene's back. The scene has to see that
  // the server has counted one more and go on without asking.
  OpenClimbScene(3);
  AwaitChoice();
  EXPECT_EQ(Stones(), stones - 30);
  EXPECT_EQ(TheClimb().Position().phase, 4);
}

TEST_F(ClimbSceneTest, WithoutStonesTheShopOpensOverTheDefeatAndLeadsBackToIt) {
  StagedClimb staged(1);
  staged.data.partyHp = {0, 0, 0};
  staged.Open();
  // With 29 stones and a price of 30, one is missing, which is the nearest case that must lead to
  // the shop.
  Gains::TakeItems(Json::Parse(R"({"items":{"2":29,"3":0}})"));
  TapWhenThere("continueButton");
  PlayClimbUntil([this] { return DialogCount() > 0; });
  PressDialog(2);
  Play(2);
  // The defeat lies under the shop and must not take touches until the back key has closed it.
  EXPECT_FALSE(player::CanTouch("continueButton"));
  player::PressKey(Key::Back);
  Play(1);
  EXPECT_EQ(DialogCount(), 0);
  Gains::TakeItems(Json::Parse(R"({"items":{"2":0,"3":30}})"));
  TapWhenThere("continueButton");
  PlayClimbUntilTouchable("goButton");  // what was paid for is as good
}

/// Each request of a climb, going wrong in each way.
class ClimbMishapTest : public ClimbSceneTest,
                        public testing::WithParamInterface<std::tuple<std::string, std::string>> {
 protected:
  // Brings the game to the point where the named request goes out. The failure has to be set
  // before this is called, since the request may already be on its way when it returns.
  void Send(const std::string& request) {
    if (request == "Start") {
      LogIn();
      game.SkipFirstVisits();
      RovoraHelpUtil::SaveHelpId(RovoraHelpUtil::kDungeon);
      OpenClimbScene(1);
    } else if (request == "Result") {
      BelowTheTop().Open();
      WinAtTheTop();
    } else {
      StagedClimb staged(1);
      staged.data.partyHp = {0, 0, 0};
      staged.Open();
      TapWhenThere(request == "Stop" ? "giveUpButton" : "continueButton");
      // Giving up asks once more in a dialog, while paying has a window of its own.
      request == "Stop" ? PressDialog(2) : TapWhenThere("goButton");
    }
  }
};

TEST_P(ClimbMishapTest, ThePlayerIsToldAndGetsWhereTheDialogSays) {
  const auto& [request, mishap] = GetParam();
  // A garbled answer is cut short, and in the two other cases the connection breaks off. Those two
  // differ only in the button pressed afterwards.
  server.Fail({.how = mishap == "Garbled" ? Failure::Truncate : Failure::BreakOff,
               .path = "game/rovoraDungeon" + request});
  Send(request);
  PlayClimbUntil([this] { return DialogCount() > 0; });
  PressDialog(mishap == "Retried" ? 2 : 1);
  if (mishap == "Garbled") EXPECT_THAT(TakeErrors(), testing::HasSubstr("1003"));
  // Both the garbled and the abandoned request end at the title, so what follows concerns the
  // retried one.
  if (mishap != "Retried") {
    Engine::Get().Play(3, 0.05);
    EXPECT_EQ(SceneAfterChange(), "Title");
    return;
  }
  if (request == "Stop") {
    AwaitHome();
  } else {
    request == "Result" ? PlayClimbUntilTouchable("effectSkipButton") : AwaitChoice();
  }
  EXPECT_EQ(BooksDisagree(server), "");
  // The request was sent again after the break, and still it counts as one continue.
  if (request == "Continue") EXPECT_EQ(DataManager::rovora_info().dungeon_data.retry_count, 1);
}

// Four requests times three mishaps make twelve tests, with names such as `StartRetried` or
// `ResultGarbled`.
INSTANTIATE_TEST_SUITE_P(Requests, ClimbMishapTest,
                         testing::Combine(testing::Values("Start", "Stop", "Continue", "Result"),
                                          testing::Values("Retried", "Abandoned", "Garbled")),
                         [](const auto& info) { return std::get<0>(info.param) + std::get<1>(info.param); });

TEST_F(ClimbSceneTest, AnUnreadableSaveEndsTheClimbWithItsWindow) {
  StagedClimb staged(1);
  // The text lacks its closing brace and cannot be parsed. As no map id can be had from it, the
  // stop request below reports -1.
  Util::SaveString(PPKeys::RovoraDungeonSaveData, "{\"mapId\":11");
  OpenClimbScene(1);
  PlayClimbUntil([this] { return DialogCount() > 0; });
  Play(0.5);
  EXPECT_EQ(Dialog().wintext, Localized("CLIMB_UNREADABLE"));
  PressDialog(1);
  AwaitHome();
  EXPECT_EQ(server.Requests("game/rovoraDungeonStop").at(0).body, R"({"last_played_map_id":-1})");
  EXPECT_EQ(DataManager::homeScreenDisplayInfo().screen_name, "Home");
}

TEST_F(ClimbSceneTest, WhatNoTableKnowsAndHighIdsDoNotStopASavedBattle) {
  StagedClimb staged = BelowTheTop();
  Climb climb = Climb::Resume(CurrentClimbSetting(), {staged.data, true}, Service<Dice>());
  // Goes into the last battle by the rules alone, without a scene, so that the stored data holds a
  // battle that has begun and is not yet ended.
  climb.Enter(climb.ResumeMove().back());
  climb.BeginBattle();
  DungeonSaveData& data = staged.data = climb.Data();
  data.useKeyRate = data.disasterRank = data.battleInfo->disasterInfo.model_no = 999;
  // The first id is far above the 20,000,000 allowed for ordinary numbers. Ids are read without
  // that limit, so the save must still load.
  data.battleInfo->charaRowIdList = {1'900'000'001, -1, 0};
  data.battleInfo->disasterInfo.hit_rate = 0;
  // Takes the oldest report and not the newest, because the newest has to stay equal to the one in
  // the battle's result or the save would be refused.
  data.battelReport.back().model_no = data.battelReport.back().disaster_id = 999;
  for (RovoraDungeonMap::Info& room : data.mapInfos) {
    room.quest_type = RoomType{999};
    room.selected_disaster_rank = 999;
    room.yakusai_characteristic = CharacteristicId{999};
  }
  staged.Open();
  WinAtTheTop();
  PlayClimbUntilTouchable("effectSkipButton");
}

TEST_F(ClimbSceneTest, ANewDayAtTheTopKeepsTheWonClimbForLater) {
  BelowTheTop().Open();
  TapWhenThere("skipButton");
  // The day changes after the battle has been skipped and before the tap that would send the
  // result. The game goes to the title, and the result is not sent.
  DataManager::SetServerTime(DataManager::GetAcutalServerTime().AddDays(1));
  TapWhenThere("touchScreen");
  PlayClimbUntil([this] { return DialogCount() > 0; });
  PressDialog(1);
  Engine::Get().Play(3, 0.05);
  EXPECT_EQ(SceneAfterChange(), "Title");
  EXPECT_TRUE(server.Requests("game/rovoraDungeonResult").empty());
  // A new controller has nothing loaded, so this reads the stored text and checks it.
  EXPECT_TRUE(RovoraDungeonSaveController().Load());
}

TEST_F(ClimbSceneTest, ADevelopersPlayEndsTheClimbUnderWayAndBeginsTheSecondFloor) {
  const StagedClimb staged(1);
  // Loads the scene directly, and then waits until its controller exists, because
  // `DevelopmentPlay` is called on that.
  SceneManager::Instance()->LoadScene("RovoraDungeon");
  ASSERT_TRUE(PlayUntil([] { return bool(RovoraSceneController::Instance()); }));
  RovoraSceneController::Instance()->DevelopmentPlay();
  AwaitChoice();
  EXPECT_EQ(server.Requests("game/rovoraDungeonStop").size(), 1u);
  EXPECT_EQ(TheClimb().Data().playDungeonId, DungeonId{2});
}

TEST_F(ClimbSceneTest, ARefusedStartLeadsHome) {
  LogIn();
  // Without a climb to fall back on, the refusal has to lead home once the dialog is closed.
  server.Fail({.how = Failure::Status, .path = "game/rovoraDungeonStart", .code = 10051});
  OpenClimbScene(1);
  PlayClimbUntil([this] { return DialogCount() > 0; });
  Play(0.5);
  PressDialog(1);
  AwaitHome();
}

TEST_F(ClimbSceneTest, ARefusedResultIsSentAgainUnchangedAndRewardedOnce) {
  BelowTheTop().Open();
  const ItemID key{14002};
  const int keys = DataManager::my_item().GetitemCount(key);
  server.Fail({.how = Failure::Status, .path = "game/rovoraDungeonResult", .code = 20011});
  WinAtTheTop();
  PlayClimbUntil([this] { return DialogCount() > 0; });
  Play(0.5);
  PressDialog(1);
  AwaitHome();

  OpenClimbScene(2);
  // The save still has the last battle, so it is shown again and not fought anew. That is why both
  // bodies below are equal to the letter.
  WinAtTheTop();
  PlayClimbUntilTouchable("effectSkipButton");
  const auto sent = server.Requests("game/rovoraDungeonResult");
  EXPECT_EQ(sent[0].body, sent[1].body);
  const Json top = Json::Parse(sent[1].body)["rovora_dungeon_result_data"]["1"]["25"];
  EXPECT_GE(top.Get("drop_n", 0) + top.Get("drop_r", 0), 3);

  const int points = DataManager::rovoraDungeonInfo().event_point_data.total_event_pt;
  EXPECT_GT(points, 130);
  // Sends the result once more after it has been accepted. It succeeds again, yet the keys are
  // down by 2 in all.
  ASSERT_EQ(PostAndWait(RovoraDungeonResult(ReportOf(TheClimb()))), Outcome::Succeeded);
  EXPECT_EQ(DataManager::my_item().GetitemCount(key), keys - 2);
  EXPECT_EQ(BooksDisagree(server), "");
  ASSERT_EQ(PostAndWait(RovoraInfoApi()), Outcome::Succeeded);
  EXPECT_EQ(DataManager::rovora_info().GetTotalClearCount(DungeonId{2}), 6);
  EXPECT_FALSE(DataManager::rovora_info().dungeon_data.start_flag);
  // The best record stands the minis that climbed.
  std::vector<int> climbers;
  for (const ClimbMember& member : TheClimb().Setting().members) climbers.push_back(ToInt(member.card_id));
  EXPECT_EQ(DataManager::rovora_info().GetHighScore(DungeonId{2}).finalBattleScore.char_ids, climbers);
}

TEST_F(ClimbSceneTest, ALostLastBattleIsContinuedAgainstTheSameDisaster) {
  StagedClimb staged = BelowTheTop();
  // Weak enough to lose the first round with one member at a single hit point, and strong enough
  // to win after the continue.
  staged.data.skillValues = {200, 0, 0, 20};
  staged.data.partyHp = {1, 0, 0};
  staged.Open();
  const Ref<LoadingCurtain> curtain = SceneManager::Instance()->GetCurtain();
  PlayClimbUntil([&] { return curtain->Node().IsActive() && curtain->Closed() == 1; });
  for (const char* button : {"skipButton", "touchScreen", "continueButton", "goButton"}) TapWhenThere(button);
  WinAtTheTop();
  const Json reports = Json::Parse(server.Requests("game/rovoraDungeonResult").at(0).body)["battle_report"];
  // The lost round and the continued one share a report, so there is one more than before and not
  // two.
  EXPECT_EQ(reports.Size(), staged.data.battelReport.size() + 1);
  // The newest report comes first. Its damage adds up over both rounds, since a battle goes on
  // from the report it is given.
  EXPECT_GE(reports[std::size_t{0}].Get<int>("damage_from_party"), 7000);
  // The second round began with the turns of the first already counted, which shows that it was
  // not set up as a new battle.
  EXPECT_FALSE(TheClimb().Data().battleInfo->battleReport.turn_count == 0);
}

TEST_F(ClimbSceneTest, TheResultEndsWithTheNewClassAndTheKeysThatComeBack) {
  StagedClimb staged = BelowTheTop();
  staged.data.skillValues[0] = 200;
  staged.data.partyHp[0] = 1;
  // The answer is made from the sample one and has to be in place before the win sends the
  // request.
  Json answer = sample::SampleAnswer("rovoraDungeonResult", sample::SampleNow()).value();
  answer["sage_league"].Set("current_class", 5);
  answer["special_items"].Add(Json::Object({{"type", 1}, {"id", 1}, {"count", 9}}));
  // Twelve more kinds make the list of finds long enough to scroll, which the check of its
  // position needs.
  for (const int id : {3007, 3008, 3009, 3010, 3012, 3015, 3016, 3017, 3018, 3020, 3024, 3025})
    answer["normal_items"].Add(Json::Object({{"type", 1}, {"id", id}, {"count", 1}}));
  answer.Set("return_key_count", 2);
  answer.Remove("!taskRovoraReceived");
  // The points reach one rung exactly, and have reached the one before it.
  answer.Set("items", Json::Object({{"507", 3600}}));
  server.Serve("game/rovoraDungeonResult", answer.Dump());
  staged.Open();
  // Sets what the player owned before the win. From 2400 to 3600 only the upper rung is new, so
  // the reward names that one alone.
  DataManager::my_item().SetItemCount(ItemID{507}, 2400);
  WinAtTheTop();
  PlayClimbUntilTouchable("effectSkipButton");
  // The way out stays shut while windows are still to come. Three follow, for the class, the
  // reward and the keys, and each is closed with the same button.
  EXPECT_FALSE(player::CanTouch("leaveButton"));
  PlayClimbUntilTouchable("okButton");
  EXPECT_EQ(player::Find("afterClassText")->Find<Label>()->Text(), "5");
  // Makes sure that the member fell, so that the voice checked next belongs to someone who is down
  // at the end.
  ASSERT_EQ(TheClimb().Hp(0), 0) << "who has led the last battle fell in it";
  EXPECT_THAT(
      Service<Mixer>().Playing(),
      testing::Contains(Format("voice_{0}_class_up_1", ToInt(TheClimb().Setting().members[0].chara_id))));
  EXPECT_FLOAT_EQ(player::Find("chests")->Find<ScrollView>()->VerticalPosition(), 1) << "the rare finds";
  TapWhenThere("okButton");
  Play(1);
  EXPECT_EQ(player::Find("rewardText")->Find<Label>()->Text(), Localized("CLIMB_JEWEL_REWARD_TEXT", 3600));
  TapWhenThere("okButton");
  Play(1);
  EXPECT_EQ(player::Find("descriptionText")->Find<Label>()->Text(),
            Localized("CLIMB_KEYS_BACK_TEXT", "雲豚", 2));
  TapWhenThere("okButton");
  TapWhenThere("leaveButton");
  AwaitHome();
}

TEST_F(ClimbSceneTest, TheServerRefusesWhatThePlayerMayNotDo) {
  LogIn();
  const auto refuses = [this](auto api) {
    const bool is_refused = PostAndWait(std::move(api)) == Outcome::Failed;
    // Closes the error window before the next request, so that each one starts from the same
    // state.
    ErrorManager::Instance()->CloseAllErrorWin();
    Play(0.5);
    return is_refused;
  };
  EXPECT_TRUE(refuses(RovoraDungeonStart(DungeonId{6}, 1))) << "a floor that is not open";
  EXPECT_TRUE(refuses(RovoraDungeonStart(DungeonId{5}, 2))) << "a rate that the floor lacks";
  // Has to come before the start below, which is what gives the server a climb to continue.
  EXPECT_TRUE(refuses(RovoraDungeonContinue(Util::mana_ishi, 0, 1))) << "no climb";
  EXPECT_FALSE(refuses(RovoraDungeonStart(DungeonId{1}, 1)));
  // The climb has begun by now, so the refusal is due to the result, whose only room lies in phase
  // 1.
  EXPECT_TRUE(refuses(RovoraDungeonResult({.floors = {{1, {{.phase_id = 1, .space_no = 5}}}}})))
      << "not at the top";
}

TEST(RovoraDungeonResultTest, TheBodyLeavesOutWhatHasNoValue) {
  RovoraDungeonProcessData::RoomDetail trap{.phase_id = 2, .space_no = 4, .quest_type = RoomType::tresure},
      battle{.phase_id = 3, .space_no = 5, .quest_type = RoomType::battle, .disaster_rank = 1};
  // An untaken chest sets type 2 and adds to neither count, so the body has no `drop_n` or
  // `drop_r` for it. The two rare ones of the battle give type 1 and a `drop_r` of 2.
  trap.AddTreasureData(false, false);
  battle.AddTreasureData(true, true);
  battle.AddTreasureData(true, true);
  // Floor 2 has no rooms and does not appear in the body at all, while the empty lists further
  // down are written out. The phase becomes the key of its room and is not repeated inside.
  RovoraDungeonResult api(
      {.floors = {{1, {trap, battle}}, {2, {}}},
       .last_party_hps = {5},
       .battle_report = {{.disaster_id = 9, .attack_skill_value = 7, .defence_skill_value = 3}}});
  EXPECT_EQ(
      api.GetDataToSend(),
      R"({"rovora_dungeon_result_data":{"1":{"2":{"space_no":4,"quest_type":7,"treasure_type":2},)"
      R"("3":{"space_no":5,"quest_type":3,"drop_r":2,"disaster_rank":1,"treasure_type":1}}},)"
      R"("last_party_hps":[5],"first_attack_counts":[],"beast_sympathy_skills":{},)"
      R"("final_battle_score":{"party_power":0,"skill_bonus_power":0,"damage_from_party":0},)"
      R"("battle_report":[{"disaster_id":9,"party_power":0,"skill_bonus_power":7,"skill_bonus_damage_down":3,)"
      R"("damage_from_party":0,"damage_from_disaster":0,"turn_count":0}]})");
}

}  // namespace
}  // namespace velumen
