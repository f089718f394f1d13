/*
 * Checks the tower's state against the sample server and against hand-made JSON. The tests that
 * log in use the shared records filled by that, and two of them also post RovoraInfoApi; the
 * others work on a local RovoraInfo or on the saved preferences. Expected numbers such as 14
 * climbs come from the sample data, so a change there has to be followed here.
 */
#include "engine/device/Notifications.h"
#include "game/core/preferences/Preferences.h"
#include "game/data/ServerClock.h"
#include "game/data/player/events/EventInfo.h"
#include "game/data/player/events/TowerMinis.h"
#include "game/rovora/state/EventRovoraEventInfo.h"
#include "game/rovora/state/RovoraInfo.h"
#include "game/rovora/state/RovoraUtils.h"
#include "game/rovora/tables/RovoraExploreTables.h"
#include "game/testing/GameFixture.h"
#include "sample/server/Calendar.h"

namespace velumen {
namespace {

using RovoraStateTest = GameFixture;
using DataManager::eventRovoraEventInfo;
using DataManager::rovora_info;
using testing::ElementsAre;

TEST_F(RovoraStateTest, TheServersWordIsReadAndADamagedOneChangesNothing) {
  LogIn();
  ASSERT_EQ(PostAndWait(RovoraInfoApi()), Outcome::Succeeded);
  EXPECT_EQ(rovora_info().GetTotalClearCount(), 14);
  EXPECT_EQ(rovora_info().GetClearCountPerDay(DungeonId{2}), 1);
  EXPECT_EQ(rovora_info().GetHighScore(DungeonId{2}).battleReport.at(1).defence_skill_value, 8);
  EXPECT_FALSE(rovora_info().prologue_id);

  Json answer = sample::SampleAnswer("rovoraInfo", sample::SampleNow()).value();
  // Numbers and flags come as text, a count is null, a map is an empty list and several members
  // are missing; all of this must still be read.
  answer["dungeon_data"] = Json::Parse(
      R"({"start_flag":"true","retry_count":null,"total_clear_counts":{"1":"2"},"clear_counts":[],"limited_special_items":{"2":[5]}})");
  const DungeonData loose = RovoraInfo(answer).dungeon_data;
  EXPECT_TRUE(loose.start_flag);
  // The member is missing from the JSON above, so the fallback -1 is expected.
  EXPECT_EQ(loose.last_dungeon_id, -1);
  EXPECT_EQ(loose.total_clear_counts.at(DungeonId{1}), 2);

  // Text that is no number in a required field makes the whole answer fail.
  answer["rovora_common"].Set("sympathy_exp", "many");
  server.Serve("game/rovoraInfo", answer.Dump());
  EXPECT_EQ(PostAndWait(RovoraInfoApi()), Outcome::Failed);
  // Still the count of the first answer, which shows that the failed one was not taken over in
  // part.
  EXPECT_EQ(rovora_info().GetTotalClearCount(), 14);
  TakeErrors();
}

TEST_F(RovoraStateTest, ANewDayBeginsTheDailyCountsAnew) {
  LogIn();
  PostAndWait(RovoraInfoApi());
  EXPECT_EQ(rovora_info().rovora_tasks.at(0).status, 2);
  // Only the server's clock moves; the second post then brings the counts of the next day.
  server.SetNow(sample::SampleNow().AddDays(1));
  PostAndWait(RovoraInfoApi());
  EXPECT_EQ(rovora_info().rovora_tasks.at(0).status, 0);
  EXPECT_EQ(rovora_info().GetClearCountPerDay(DungeonId{2}), 0);
  // Today's count for the same floor has gone from 1 to 0, but the lasting one must not drop.
  EXPECT_EQ(rovora_info().GetTotalClearCount(DungeonId{2}), 5);
}

TEST_F(RovoraStateTest, ToldTasksTakeThePlaceOfKnownOnesAndTheReceivedComeLast) {
  RovoraInfo tower;
  tower.rovora_tasks = {{.task_id = 1, .no = 1}, {.task_id = 1, .no = 2}};
  // The received list stands first in the text on purpose: the result must depend on the order in
  // TaskUpdate, not on that of the JSON.
  tower.TaskUpdate(Json::Parse(R"({
    "!taskRovoraReceived": [{"task_id":1,"no":2,"status":2,"progress":3,"required_progress":3}],
    "!taskRovora": [{"task_id":1,"no":2,"status":0,"progress":2,"required_progress":3},
                    {"task_id":"4","no":1,"status":0,"progress":1,"required_progress":9,"tab":"2"}]})"));
  // Two known tasks and one new one make three. The task told twice replaced its old entry and was
  // not added again.
  ASSERT_EQ(tower.rovora_tasks.size(), 3u);
  EXPECT_EQ(tower.rovora_tasks[1].status, 2);
  EXPECT_EQ(tower.rovora_tasks[2].tab, 2);
}

TEST_F(RovoraStateTest, APartyHasThreePlacesAndCountsOnlyItsMembers) {
  LogIn();
  EXPECT_TRUE(eventRovoraEventInfo().rovora_dungeon_party.IsCompletePartyMember());
  EXPECT_THAT(RovoraEventParty({1, 2, 3, 4}).rowIds, ElementsAre(1, 2, 3));
  EXPECT_THAT(RovoraEventParty({1}).rowIds, ElementsAre(1, -1, -1));
  const RovoraEventParty party({1, -1, 2});
  // The gap keeps its place with 0 HP, so the index still matches the position, whereas the list
  // of powers closes up to two entries.
  EXPECT_THAT(party.MaxHps, ElementsAre(1214, 0, 900));
  ASSERT_EQ(party.CharaPowerList.size(), 2u);
  EXPECT_EQ(party.TotalPower, party.CharaPowerList[0] + party.CharaPowerList[1]);
}

TEST_F(RovoraStateTest, ChangesOfTheExplorersReachHomeTheListsAndTheDevice) {
  LogIn();
  EventRovoraEventInfo& parties = eventRovoraEventInfo();
  EXPECT_EQ(parties.IsSlotExploring(3), 2);
  parties.RemoveRovoraExploreSlotFinishTime(3);
  EXPECT_FALSE(DataManager::event_info_list().HaveEndExploreSlot());
  // The empty place must not turn up among the explorers, so only 5 and 6 are expected at the end.
  parties.UpdateRovoraExplorePartyInfo(2, {5, -1, 6});
  EXPECT_THAT(DataManager::tower_minis().explorers, ElementsAre(19, 20, 21, 24, 5, 6));
  parties.UpdateRovoraExploreSlotFinishTime(2, 1, false, DataManager::GetAcutalServerTime().AddHours(2));
  EXPECT_EQ(parties.IsSlotExploring(2), 1);
  EXPECT_TRUE(Service<Notifications>().Planned().contains(4));

  EXPECT_EQ(DataManager::rovoraExploreSlotTable().GetRewardCountLimit(1), -1);
  EXPECT_EQ(DataManager::rovoraExploreSlotTimeTable().GetSlotTimeDateInfo(1, 1).mp_reward_prob, 50);
}

TEST_F(RovoraStateTest, SeenHelpIsKeptBesideWhatIsNoNumber) {
  Util::SaveString(PPKeys::ForcedHelpID, "1#x#5");
  EXPECT_FALSE(RovoraHelpUtil::IsForcedHelp(5));
  EXPECT_TRUE(RovoraHelpUtil::IsForcedHelp(2));
  RovoraHelpUtil::SaveHelpId(2);
  // The part that is no number was read as 0 and is written back as such, while the ids around it
  // survive and the new one goes to the end.
  EXPECT_EQ(Util::LoadString(PPKeys::ForcedHelpID), "1#0#5#2");
}

}  // namespace
}  // namespace velumen
