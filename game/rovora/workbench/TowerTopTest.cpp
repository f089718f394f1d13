/*
 * Plays the tower through its buttons against a sample server and checks what the player sees,
 * what the client stores and what the server receives. Most tests enter through EnterTower, tap by
 * name and then read labels or the number of open screens. State that the client loads on entry is
 * prepared on the server beforehand, while state set in memory afterwards needs a screen to open
 * or update before it shows. Smaller rules, such as the turning of doors, automatic parties and
 * the sums of rewards, are called directly.
 */
#include "engine/draw/CanvasGroup.h"
#include "game/battle/workbench/BattleSamples.h"
#include "game/core/words/SharedIds.h"
#include "game/data/ServerClock.h"
#include "game/data/player/MyItem.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/player/events/EventInfo.h"
#include "game/data/player/stories/StoryToReadInfo.h"
#include "game/data/tables/events/EventTables.h"
#include "game/data/tables/rewards/RankTable.h"
#include "game/data/tables/testing/Tables.h"
#include "game/home/testing/HomeFixture.h"
#include "game/minichara/data/MiniFacts.h"
#include "game/rovora/entry/ChallengePlan.h"
#include "game/rovora/party/RovoraEventPartyAuto.h"
#include "game/rovora/party/TowerPartyWindow.h"
#include "game/rovora/rooms/RoomSelectInfo.h"
#include "game/rovora/screens/RovoraEventManager.h"
#include "game/rovora/state/EventRovoraEventInfo.h"
#include "game/rovora/state/RovoraInfo.h"
#include "game/rovora/state/RovoraUtils.h"
#include "game/rovora/tasks/TowerNotices.h"
#include "game/rovora/top/NextPointRewards.h"
#include "game/rovora/workbench/KnowTower.h"
#include "game/story/kinds/StoryKind.h"
#include "game/ui/lists/CellList.h"
#include "game/ui/notices/PopupManager.h"
#include "game/workbench/Books.h"
#include "sample/server/Calendar.h"

namespace velumen {
namespace {

using DataManager::rovora_info;
using testing::ElementsAre;
using testing::HasSubstr;

// Holds the steps that the tests share. SetHeld belongs before EnterTower, the other helpers after
// it.
class TowerTopTest : public HomeFixture {
 protected:
  // The helps and doors are marked as seen before the visit, so nothing lies over the buttons. The
  // two emptied scenes let a test see where the game goes without running a climb or a story.
  void EnterTower() {
    KnowTower();
    UseEmptyScenes({"RovoraDungeon", "Story"});
    EnterHome();
    GoTo("Event");
    Play(1);
  }
  void Taps(std::initializer_list<const char*> names) {
    for (const char* name : names) {
      player::Tap(name);
      Play(0.6);
    }
  }
  static std::string Text(const char* label) { return TextOf(player::Find(label)); }
  // Reads the foremost sorting order, which stands at 51 for the top screen alone; 52, with the
  // doors above it, reads as 2.
  static int OpenScreens() { return RovoraEventManager::Instance()->ForemostViewersSortingOrder() - 50; }
  static const std::vector<int>& StoredParty() {
    return DataManager::eventRovoraEventInfo().rovora_dungeon_party.rowIds;
  }
  // Changes the user on the server and not in the client, so it works only before the game loads
  // that user.
  void SetHeld(const char* item, int count) {
    Prepare();
    answer = nullptr;
    server.EditUser("318204771", [&](Json& user) { user["items"].Set(item, count); });
  }
};

// Follows the chosen floor and rate from the doors to the scene of the climb.
TEST_F(TowerTopTest, FloorAndRateAreHandedToTheClimb) {
  EnterTower();
  Taps({"ordealRoomButton"});
  EXPECT_EQ(Text("roomNameText"), "山摺") << "the floor that was climbed last";
  // The cursor moves on from floor 2 to 3. Tabs count from 0 and rates from 1, so rateTab3 is rate
  // 4, which costs 15 keys.
  Taps({"cursor1", "challengeButton", "rateTab3"});
  EXPECT_EQ(Text("need/value"), "-15");
  Taps({"startButton", "dontAskAgain", "goButton"});
  EXPECT_EQ(SceneAfterChange(), "RovoraDungeon");
  EXPECT_EQ(rovora_info().playDungeonId, DungeonId{3});
  EXPECT_EQ(rovora_info().useKeyId, 4);
  EXPECT_EQ(Util::LoadInt(PPKeys::RovoraEventCharaFarewellConfirm), 1);
}

// A drag and a button each turn by one door, and a shut door answers a challenge with a notice
// while no third screen opens.
TEST_F(TowerTopTest, TheDoorsTurnByDragAndButtonAndAShutOneLetsNobodyIn) {
  EnterTower();
  Taps({"ordealRoomButton"});
  // The pull of 260 to the left moves on by one door; the two seconds after it let the door come
  // to rest in the middle.
  player::Drag({100, 150}, {-160, 150}, 0.25, 0.2);
  Play(2);
  EXPECT_EQ(Text("roomNameText"), "翻摺");
  EXPECT_NEAR(player::PointOf(player::Find("door1")).x, 0, 1);
  Taps({"cursor1", "challengeButton"});
  EXPECT_THAT(Text("noticeText"), HasSubstr("翻摺"));
  EXPECT_EQ(OpenScreens(), 2);
  Taps({"cursor0", "cursor0", "dailyDungeonButton", "challengeButton"});
  EXPECT_EQ(DataManager::rovoraEventOrdealRoomData().selectRoomId, DungeonId{5});
  // The shorter way round is taken: from 0 to 3 among 5 doors it is 3 forward or 2 back, so -2.
  // Among 4 doors 2 lies equally far both ways, and the tie goes back. From 4 to 0 among 5 is one
  // step forward across the end.
  EXPECT_EQ(WayToDoor(0, 3, 5), -2);
  EXPECT_EQ(WayToDoor(0, 2, 4), -2);
  EXPECT_EQ(WayToDoor(4, 0, 5), 1);
}

// Four floors get enough clears to open two doors that KnowTower has not noted as seen, and a talk
// is waiting too. The talk has to be over before the first door is unveiled.
TEST_F(TowerTopTest, TalksComeFirstAndEachNewDoorIsUnveiledOnce) {
  EnterTower();
  rovora_info().dungeon_data.total_clear_counts = {
      {DungeonId{1}, 9}, {DungeonId{2}, 9}, {DungeonId{3}, 9}, {DungeonId{4}, 9}};
  RovoraEventReleasedMiniTalkManager::SetReleasedMiniTalkId(5, 6);
  Taps({"ordealRoomButton"});
  Play(1);
  EXPECT_EQ(DataManager::story_to_read().story_id, 7003);
  Taps({"forceEndButton"});
  Play(1.4);
  EXPECT_EQ(Text("roomNameText"), "沉摺");
  Play(5);
  EXPECT_EQ(Text("roomNameText"), "花瓣摺") << "not the open door between them";
  EXPECT_TRUE(RovoraEventReleasedMiniTalkManager::GetCacheReleasedMiniTalkId().empty());
  // On the second visit nothing is left to unveil, so the challenge is taken at once and the entry
  // opens as the third screen.
  Taps({"backButton", "ordealRoomButton", "challengeButton"});
  EXPECT_EQ(OpenScreens(), 3);
}

// Walks through the reasons that stop or warn a player at the start: too few keys, an event about
// to end and a party that is not full.
TEST_F(TowerTopTest, WhatIsMissingIsSaidBeforeAClimb) {
  SetHeld("14002", 1);
  EnterTower();
  Taps({"ordealRoomButton", "challengeButton", "startButton"});
  EXPECT_THAT(Text("note"), HasSubstr("舊鑰匙"));
  Taps({"cancelButton", "keyExchangeButton", "hundredButton"});
  EXPECT_EQ(Text("useKeyCountText"), "6") << "all that he has";
  // The reset brings the count back to one exchange, which yields 5 keys: 1 held and 5 gained make
  // 6.
  Taps({"resetButton", "goButton", "goButton", "okButton"});
  EXPECT_EQ(Text("keys/value"), "6");
  EXPECT_EQ(BooksDisagree(server), "");

  const DateTime end = DataManager::event_table().GetEventEnd(EventId{7});
  // The clock is moved only after the end was read from the table, so 29 minutes are left whatever
  // the sample's dates are.
  DataManager::SetServerTime(end.AddMinutes(-29));
  Taps({"rateTab2", "startButton"});
  EXPECT_EQ(Text("need/value"), "-6") << "just enough";
  EXPECT_THAT(Text("note"), HasSubstr("2027"));
  Taps({"cancelButton"});
  // Set in the client alone; two members are enough to make the start ask for three.
  DataManager::eventRovoraEventInfo().SetDungeonParty(RovoraEventParty({29, 28}));
  Taps({"startButton"});
  EXPECT_THAT(Text("body"), HasSubstr("3 尊"));
}

// Starts with a purse so full that the limit of the purse, and not the old keys, ends the
// counting.
TEST_F(TowerTopTest, TheExchangeStopsShortOfAFullPurseAndSurvivesARefusal) {
  SetHeld("14002", 9980);
  EnterTower();
  // Two taps raise the count from 1 to 3, worth 15 keys, which makes 9995. A fourth exchange would
  // make 10000, so the button is shut.
  Taps({"keyExchangeButton", "plusButton", "plusButton"});
  EXPECT_FALSE(player::CanTouch("plusButton"));
  // The refusal hits the first attempt alone. The question stays open behind the dialog, so one
  // goButton repeats the exchange, and 9995 shows that the refused attempt added nothing.
  server.Fail({.how = Failure::Status, .path = "game/rovoraKeyExchange", .code = 10051});
  Taps({"goButton", "goButton"});
  PressDialog(1);
  Play(0.5);
  Taps({"goButton", "okButton"});
  EXPECT_EQ(DataManager::my_item().GetitemCount(Util::rovora_key), 9995);
  Taps({"keyExchangeButton"});
  EXPECT_TRUE(SaysWhyNot());
  EXPECT_EQ(OpenScreens(), 1);
}

// The client's copy of the party may change only after the server has accepted it; a refusal must
// leave the old members in place.
TEST_F(TowerTopTest, APartyIsStoredOnlyWhenTheServerHasIt) {
  EnterTower();
  Taps({"ordealRoomButton", "partySelectButton", "backButton"});
  // Leaving the party without a change sends nothing.
  EXPECT_TRUE(server.Requests("PartyUpdate").empty());
  Taps({"partySelectButton", "place1"});
  player::Tap(player::Find("minis")->Find<CellList>()->CellOf(0));
  Play(0.5);
  server.Fail({.how = Failure::Status, .path = "game/rovoraDungeonPartyUpdate", .code = 10051});
  Taps({"backButton"});
  PressDialog(1);
  Play(0.5);
  EXPECT_THAT(StoredParty(), ElementsAre(29, 28, 24));
  // The window has kept the change through the refusal, so going back again sends it once more and
  // it is then stored. The emptied place is kept as -1, and the others do not move up.
  Taps({"backButton"});
  EXPECT_THAT(StoredParty(), ElementsAre(29, -1, 24));
  Taps({"partySelectButton", "autoWindowButton", "goButton", "backButton"});
  EXPECT_TRUE(RovoraEventParty(StoredParty()).IsCompletePartyMember());
  // A member that already stands elsewhere changes places: putting 3 at the front of 1, 2, 3 moves
  // 1 to the back, so nobody appears twice.
  EXPECT_THAT(WithMemberAt({1, 2, 3}, 0, 3), ElementsAre(3, 2, 1));
}

// The back button is never tapped here, so the single request must come from the closing itself.
TEST_F(TowerTopTest, APartyIsSentWhenTheProgramClosesOverIt) {
  EnterTower();
  Taps({"ordealRoomButton", "partySelectButton", "autoWindowButton", "goButton"});
  CloseProgram();
  EXPECT_EQ(server.Requests("game/rovoraDungeonPartyUpdate").size(), 1u);
}

// Checks the automatic party on scores and bonuses set by hand. All bonuses are cleared first, so
// that the one given to mini 9 decides alone.
TEST_F(TowerTopTest, TheBestBonusLeadsAndTheStrongestOfOtherCharactersFollow) {
  LogIn();
  const auto mini = [](int row_id) { return DataManager::my_mini().GetCardInfo(row_id); };
  for (const auto& each : DataManager::my_mini().GetAll()) each->special_bonus = 0;
  mini(1)->score = 99000;
  mini(2)->score = 98000;  // of the same character
  mini(3)->score = 97000;
  mini(9)->special_bonus = 20;
  mini(9)->effective_event_id = EventId{7};
  ASSERT_EQ(RowOf(*mini(1)).chara_id, RowOf(*mini(2)).chara_id);
  const auto party = [](std::vector<int> before, RovoraEventPartyAuto::Choice choice) {
    return AutoParty(std::move(before), choice, Service<Random>());
  };
  // Mini 2 has the second best score but shares its character with mini 1, so mini 3 follows. The
  // third place depends on the sample's other scores and is left open.
  EXPECT_THAT(party({-1, -1, -1}, {}), ElementsAre(1, 3, testing::_));
  // With the bonus asked for, mini 9 leads in spite of its score, and the others follow by score.
  EXPECT_THAT(party({-1, -1, -1}, {.isTokkou = true}), ElementsAre(9, 1, 3));

  // With two characters nobody is left for the third place.
  server.EditUser("318204771", [](Json& user) {
    std::erase_if(user["mission_characters"].Items(),
                  [](const Json& each) { return each.Get<int>("row_id") > 3; });
    DataManager::my_mini().Rebuild(user);
  });
  // The rebuild has read the minis from the user again, so the score has to be set anew.
  mini(1)->score = 99000;
  // When no further character is left, the third place keeps its earlier member, here 2. In the
  // next line that member is 1, who now leads, so the place is emptied instead of holding him
  // twice.
  EXPECT_THAT(party({3, 1, 2}, {}), ElementsAre(1, 3, 2));
  EXPECT_THAT(party({-1, 3, 1}, {}), ElementsAre(1, 3, -1));
}

// Giving up has to work even when the stored climb cannot be read, so the save holds a text that
// is none.
TEST_F(TowerTopTest, AClimbUnderWayCanBeGivenUp) {
  EnterTower();
  rovora_info().dungeon_data.start_flag = true;
  // The flag was set behind a screen already drawn; opening another one and coming back makes the
  // top show the button for giving up.
  Taps({"rewardListButton", "backButton"});
  Util::SaveString(PPKeys::RovoraDungeonSaveData, "damaged");
  Taps({"giveUpButton"});
  PressDialog(2);
  Play(4);
  EXPECT_FALSE(Util::HasKey(PPKeys::RovoraDungeonSaveData));
  EXPECT_TRUE(player::CanTouch("ordealRoomButton"));
  EXPECT_FALSE(player::CanTouch("giveUpButton"));
  // Takes the errors that the damaged save has left, so they do not count against the test.
  TakeErrors();
}

// The server's answer is served with the transfer flag set, and a save of this device is left
// over. The notice must come, and the old save must go with it.
TEST_F(TowerTopTest, AClimbOfAnotherDeviceIsEndedWithANotice) {
  Json moved = sample::SampleAnswer("rovoraInfo", sample::SampleNow()).value();
  moved.Set("transfer_dialog_flag", true);
  server.Serve("game/rovoraInfo", moved.Dump());
  Util::SaveString(PPKeys::RovoraDungeonSaveData, "of an earlier climb");
  EnterTower();
  EXPECT_THAT(Dialog().wintext, HasSubstr("換機"));
  PressDialog(1);
  Play(0.5);
  EXPECT_FALSE(Util::HasKey(PPKeys::RovoraDungeonSaveData));
  EXPECT_TRUE(player::CanTouch("ordealRoomButton"));
}

// Two calls without a frame between them, and two key presses 0.05 seconds apart, both fall into a
// running fade. Each pair counts as one: the number goes from 2 to 3 and back to 2.
TEST_F(TowerTopTest, ASecondTapDuringAFadeOpensAndClosesNothingMore) {
  EnterTower();
  const Ref<RovoraEventManager> tower = RovoraEventManager::Instance();
  Taps({"ordealRoomButton"});
  for (int i = 0; i < 2; ++i) tower->OpenScreen(RovoraEventScreen::RewardListFromOrdeal);
  Play(0.6);
  EXPECT_EQ(OpenScreens(), 3);
  for (int i = 0; i < 2; ++i) {
    player::PressKey(Key::Back);
    Play(0.05);
  }
  Play(0.6);
  EXPECT_EQ(OpenScreens(), 2);
}

// Nothing is played between start and check, so the task must finish at once when no talk belongs
// to the level.
TEST_F(TowerTopTest, ALevelWithoutATalkIsNotWaitedFor) {
  EnterTower();
  const Ref<RovoraEventManager> tower = RovoraEventManager::Instance();
  EXPECT_TRUE(tower->Start(tower->OpenMiniConversationScreen(std::vector{0})).HasFinished());
}

// At this clock rate 2 is still shut, so the tabs show rates 1 and 3. The second tab therefore has
// to hand over 3, which taking the tab's index plus one would miss.
TEST_F(TowerTopTest, ATabCostsWhatItShowsAlsoAboveARateThatIsStillShut) {
  EnterTower();
  SetRows<RovoraDungeonKeyRateTable>("1,1,1,0\n2,1,2,1\n3,1,3,0");
  DataManager::SetServerTime(DateTime(2026, 1, 2));
  Util::Delete(PPKeys::RovoraEventOpendKeyRateId);
  Taps({"ordealRoomButton", "challengeButton", "rateTab1", "startButton", "goButton"});
  EXPECT_EQ(rovora_info().useKeyId, 3);
}

// The floor's row is replaced and one climb of the day counted before the entry opens. The rate of
// the second tab still fits into what is left of the day, that of the third does not.
TEST_F(TowerTopTest, ARateCountsAsSoManyOfTheDaysClimbs) {
  EnterTower();
  Taps({"ordealRoomButton"});
  SetRows<RovoraDungeonData>("2,1,山摺,2,1,1,1,130,85,45,3,25,90,180,1,1500,902,1#2#3");
  rovora_info().dungeon_data.clear_counts[DungeonId{2}] = 1;
  Taps({"challengeButton"});
  EXPECT_TRUE(player::CanTouch("rateTab1"));
  EXPECT_FALSE(player::CanTouch("rateTab2"));
}

// Without its data the tower cannot be shown, so closing the error dialog has to end at home and
// not on an empty event screen.
TEST_F(TowerTopTest, ARefusedOpeningLeadsHome) {
  server.Fail({.how = Failure::Status, .path = "game/rovoraInfo", .code = 10051});
  EnterTower();
  PressDialog(1);
  Play(2);
  EXPECT_TRUE(Home()->Shows("Home"));
}

// The user's two story lists are emptied on the server, so the prologue is new to him. EnterTower
// is not used, because this visit ends in the story scene and not at the tower.
TEST_F(TowerTopTest, AnUnreadPrologueComesFirst) {
  server.EditUser("318204771", [](Json& user) {
    for (const char* list : {"unlocked_ids", "unread_ids"})
      user["scenario_status"]["rovora"].Set(list, Json::Array());
  });
  Prepare();
  answer = nullptr;
  KnowTower();
  UseEmptyScenes({"Story"});
  EnterHome();
  Home()->ChangeScreen("Event");
  Play(1);
  EXPECT_EQ(SceneAfterChange(), "Story");
  EXPECT_EQ(DataManager::story_to_read().script_name, "scenario_rovora_7-1");
  EXPECT_TRUE(StoryKind::Of(StoryType::Rovora).IsReportDue(701)) << "or it would come a second time";
}

// The task list lies above the doors and leads to them again. Going back once drops the number
// from 5 to 3, and once more reaches the top, so no screen is met a second time on the way.
TEST_F(TowerTopTest, ATaskLeadsToTheDoorsAndNoScreenStaysInTheStackTwice) {
  EnterTower();
  Taps({"ordealRoomButton", "taskButton"});
  player::Tap(player::Find("tasks")->Find<CellList>()->CellOf(0)->Child("goButton"));
  Play(0.6);
  Taps({"challengeButton"});
  EXPECT_EQ(OpenScreens(), 5);
  Taps({"backButton"});
  EXPECT_EQ(OpenScreens(), 3);
  Taps({"backButton"});
  EXPECT_TRUE(player::CanTouch("ordealRoomButton"));
}

// Counts the prizes in the server's present box before and after a fight that completes a task,
// and again after one more fight.
TEST_F(TowerTopTest, AFinishedTaskIsToldAndPaidOnce) {
  EnterTower();
  const auto prizes_sent = [&] {
    std::string box;
    server.EditUser("318204771", [&](Json& user) { box = user["present_box"].Dump(); });
    int count = 0;
    // Stepping on by one after each hit keeps find from returning the same place for ever.
    for (std::size_t at = 0; (at = box.find("摺塔任務", at)) != box.npos; ++at) ++count;
    return count;
  };
  const int before = prizes_sent();
  FightSampleRival(1, 1, {});
  Play(1);
  // The notice waits among the popups until it is pushed.
  PopupManager::Instance()->PushPopup();
  Play(1);
  EXPECT_THAT(Text("receivedText"), HasSubstr("切磋 5 次"));
  const int after = prizes_sent();
  EXPECT_GT(after, before);
  Taps({"okButton"});
  FightSampleRival(1, 1, {});
  Play(1);
  // Makes sure that the second fight did reach the server; otherwise an unchanged number of prizes
  // would prove nothing.
  EXPECT_EQ(server.Requests("missionTrainingStart").size(), 2u);
  EXPECT_EQ(prizes_sent(), after);
}

// KnowTower is left out on purpose of the test: the first help has two pages, and the one on keys
// follows when it closes. IsForcedHelp is true while a help is still due, and closing it settles
// that for the next visit.
TEST_F(TowerTopTest, TheFirstVisitExplainsTheTowerAndThenTheOldKeys) {
  EnterHome();
  Util::Delete(PPKeys::EVENT_TOP_ENTER);
  GoTo("Event");
  Play(1);
  Taps({"next", "closeButton"});
  EXPECT_TRUE(RovoraHelpUtil::IsForcedHelp(RovoraHelpUtil::kKeyExchange));
  Taps({"closeButton"});
  EXPECT_FALSE(RovoraHelpUtil::IsForcedHelp(RovoraHelpUtil::kKeyExchange));
  GoTo("Home");
  GoTo("Event");
  Play(1);
  EXPECT_TRUE(player::CanTouch("ordealRoomButton"));
}

// In January three rates are open and in February one more has joined them. Asking also remembers
// the answer, so a second call at the same clock reports nothing new.
TEST_F(TowerTopTest, ALateKeyRateIsAnnouncedOnceAndSpentDropsAreLeftOut) {
  LogIn();
  const RovoraDungeonData::Info floor = DataManager::rovoraDungeonData().GetInfo(DungeonId{3});
  DataManager::SetServerTime(DateTime(2026, 1, 2));
  EXPECT_EQ(OpenKeyRates(EventId{7}, floor).rates.size(), 3u);
  DataManager::SetServerTime(DateTime(2026, 2, 2));
  EXPECT_TRUE(OpenKeyRates(EventId{7}, floor).has_new_one);
  EXPECT_FALSE(OpenKeyRates(EventId{7}, floor).has_new_one);

  const RewardInfo first = PossibleDrops(EventId{7}, floor.dungeon_id).at(0);
  // An item listed here as already obtained disappears from the possible drops, although the table
  // still names it.
  rovora_info().dungeon_data.limited_special_items[first.type] = {first.id};
  EXPECT_THAT(PossibleDrops(EventId{7}, floor.dungeon_id), testing::Not(testing::Contains(first)));
}

// The next card lies on the rung of 5000, so 100 points leave 4900 to go, whatever nearer rewards
// come before it. Past the last rung there is no reward, card or story left to name.
TEST_F(TowerTopTest, TheNextCardIsCountedToItsOwnRung) {
  LogIn();
  const EventTopInfo& ladder = DataManager::event_info_list().Current().actualTopInfo;
  const NextPointRewards early(ladder, 100);
  EXPECT_TRUE(early.is_story) << "the rung of 100 is reached";
  EXPECT_EQ(early.points_to_card, 4900);
  const NextPointRewards late(ladder, 8000);
  EXPECT_FALSE(late.reward || late.ssr_card || late.is_story);
}

// Amounts are added up even when one comes as text: "30" and 50 make 80, 2 and 3 keys make 5, and
// 4 and 6 pieces make 10. Drops are only strung together, so item 3, brought by both, stays as two
// entries: 1 and 2 make 3.
TEST_F(TowerTopTest, WhatExplorersBroughtIsToldAsOneSum) {
  const auto sum = RovoraExploreRewardTable(Json::Parse(R"([
    {"user_rank_exp":"30","rovora_key_count":2,"exchange_reward_item":{"type":1,"id":14000,"count":4},"drop_items":[{"type":1,"id":3,"count":1}]},
    {"user_rank_exp":50,"rovora_key_count":3,"exchange_reward_item":{"type":1,"id":14000,"count":6},"drop_items":[{"type":1,"id":1,"count":1},{"type":1,"id":3,"count":2}]}])"))
                       .Sum();
  EXPECT_EQ(sum.userRankExp, 80);
  EXPECT_EQ(sum.rovoraKeyCount, 5);
  EXPECT_EQ(sum.exchangeRewardItem.count, 10);
  EXPECT_EQ(sum.dropItems.size(), 3u);
}

// The player's experience already includes what was gained, so the notice has to reckon back. He
// stands 10 above the start of his rank: a gain of 10 began exactly there and raised nothing, a
// gain of 11 began one point below it.
TEST_F(TowerTopTest, TheExplorersNoticeTellsOfTheRankThatTheyHaveBrought) {
  LogIn();
  PlayerMainInfo& player = DataManager::main_info();
  player.rank_exp = DataManager::rank_table().GetInfoByRank(player.rank).sum_exp + 10;
  const auto tells = [&](int gained) {
    const auto notice = Instantiate<ReceivingTowerRewardsPopup>(scene);
    notice->Initialized({.userRankExp = gained}, {});
    Play(3);
    const bool told = player::Find("rankUp")->Find<CanvasGroup>()->Alpha() == 1;
    // Removed before the next call, or the search by name could find the earlier notice.
    notice->Node().Destroy();
    return told;
  };
  EXPECT_FALSE(tells(10));
  EXPECT_TRUE(tells(11));
}

}  // namespace
}  // namespace velumen
