/*
 * Checks the event list and the bonus rules together, against a clock fixed at noon on 10 May
 * 2027. Each test fills the tables it needs, puts events into the shared list with Hold, and asks
 * that list or the bonus object, which reads the same shared records. Whether an event is over,
 * running or in preparation follows from the two days of May given to Event.
 */
#include <gtest/gtest.h>

#include "engine/values/Json.h"
#include "game/data/ServerClock.h"
#include "game/data/player/cards/MyMini.h"
#include "game/data/player/events/EventEffective.h"
#include "game/data/player/events/EventInfo.h"
#include "game/data/player/events/EventVoteInfo.h"
#include "game/data/player/shops/ValidPassesInfo.h"
#include "game/data/tables/events/EventEffectiveTables.h"
#include "game/data/tables/events/EventTables.h"
#include "game/data/tables/events/RovoraGlobalTable.h"
#include "game/data/tables/testing/Tables.h"
#include "game/data/tables/testing/TablesFixture.h"

namespace velumen {
namespace {

using testing::ElementsAre;

class EventInfoTest : public TablesFixture {
 protected:
  // All the dates below are chosen around this moment: an event from day 8 to 20 runs, one from 15
  // to 25 is in preparation, one from 1 to 5 is over.
  EventInfoTest() { DataManager::SetServerTime(DateTime(2027, 5, 10, 12)); }

  /// From the start of one day of May to that of another.
  static Json Event(int id, EventType type, int begins, int ends) {
    // The empty rewards list has to be there, as ReadTop reads it without treating it as optional.
    return Json::Object({{"event_id", id},
                         {"event_type", type},
                         {"rewards", Json::Array()},
                         {"event_spots", Json::Array({31})},
                         {"event_prepare_end_time", DateTime(2027, 5, begins).ToString()},
                         {"event_end_time", DateTime(2027, 5, ends).ToString()}});
  }
  static const EventInfo& Hold(std::vector<Json> events) {
    // Returns the shared record itself, so a later Hold also changes what an earlier reference
    // shows.
    return DataManager::event_info_list() = EventInfo(Json::Object({{"events", Json(std::move(events))}}));
  }

  const EventEffective& bonus = DataManager::eventEffective();
};

TEST_F(EventInfoTest, KnowsWhatRunsWhatIsPreparedAndWhatIsOver) {
  using enum EventType;
  const EventInfo& events = Hold({Event(1, normnal, 1, 5), Event(2, score, 8, 20), Event(3, score, 15, 25)});
  EXPECT_EQ(events.GetEventId(), EventId{1});
  EXPECT_THAT(events.GetEventIds(), ElementsAre(EventId{2}, EventId{3}));
  // Event 2 has begun and event 1 has ended, so both general questions are true at once. Id 9 is
  // unlisted and counts as ended.
  EXPECT_TRUE(events.IsEvent() && events.IsEndEvent() && events.IsEndEvent(EventId{9}));
  EXPECT_FALSE(events.IsEventHoldOrPreparation());
  // Event gives each event spot 31, but event 1 was already over when it was read.
  EXPECT_TRUE(events.Current().event_spots.empty());
  for (const int id : {1, 2, 3, 9}) EXPECT_EQ(events.IsEventPreparation(EventId{id}), id == 3) << id;
  EXPECT_TRUE(Hold({Event(3, score, 15, 25)}).IsEventPreparation(EventId{3}));
}

TEST_F(EventInfoTest, TheFirstOfAnIdCountsButEachRenewsItsKindsRecord) {
  Json first = Event(2, EventType::vote, 1, 20);
  // The vote record reads this list without a fallback, so even an empty one must be present.
  first.Set("vote_rewards", Json::Array());
  Json second = first;
  second.Set("vote_count", 7);
  second.Set("content_id", 3);
  // This list is a local one, yet the shared vote record is renewed by building it.
  const EventInfo events(Json::Object({{"event", first}, {"events", Json::Array({second})}}));
  ASSERT_EQ(events.list.size(), 1u);
  // The second event's content id 3 is dropped with it, while its vote_count of 7 reaches the vote
  // record.
  EXPECT_EQ(events.GetContentsId(), EventContentsId::none);
  EXPECT_EQ(DataManager::event_vote_info().vote_count, 7);

  // Event sets no box draw fields, and building the record for that kind throws without them.
  EXPECT_THROW(Hold({Event(3, EventType::boxGacha, 1, 20)}), JsonError);
}

TEST_F(EventInfoTest, CardsCountByLimitBreakPassAndEvent) {
  // Each card belongs to one event: 14 to event 1, 24 to 2, 34 to 3 and 44 to 4. The last two
  // columns are the values without and with a pass.
  SetRows<EventEffectiveTable>("1,1,14,1,1,,,10,15\n2,1,24,1,1,,,20,\n3,1,34,1,1,,,30\n4,1,44,1,1,,,40");
  using enum EventType;
  Hold({Event(1, normnal, 1, 20), Event(2, score, 1, 20), Event(3, score, 15, 25), Event(4, score, 1, 5)});
  EXPECT_EQ(bonus.GetCardBonus(CardId{14}, 2, false), 30);
  EXPECT_EQ(bonus.GetCardBonus(CardId{14}, 2, true), 10);
  // Card 44's event is over. Card 24's is running but is not the first in the list, so only 14
  // counts as started.
  for (const int id : {14, 24, 34, 44}) {
    EXPECT_EQ(bonus.IsCardEvent(CardId{id}), id != 44) << id;
    EXPECT_EQ(bonus.IsCardEventStarted(CardId{id}), id == 14) << id;
    EXPECT_EQ(bonus.IsCardEventPreparation(CardId{id}), id == 34) << id;
  }
  DataManager::valid_passes_info().eventPassProductType =
      ManaShopProductType::EventPassYakusaiRateAndPtTokkou;
  // The pass raises the value from 10 to 15, and one limit break doubles it: 15 * 2 = 30.
  EXPECT_EQ(bonus.GetCardBonusEventStarted(CardId{14}, 1, false), 30);
}

TEST_F(EventInfoTest, AChosenRerunAndTheTowerHaveRulesOfTheirOwn) {
  SetRows<EventEffectiveTable>("5,1,14,1,1,,,10,15");
  SetRows<MultipleReplayEffectiveTable>("2,1,24,1,1,,,20,30\n2,1,3,2,11,,,7,9");
  Json choice = Event(5, EventType::multipleReplayEvent, 1, 20);
  choice.Set("multiple_replay_id", 2);
  Hold({choice});
  // Card 14 has a rule under event 5 itself, but the chosen re-run 2 replaces those rules.
  EXPECT_FALSE(bonus.IsCardEvent(CardId{14}));
  EXPECT_EQ(bonus.GetCardBonus(CardId{24}, 0, false), 20);
  EXPECT_EQ(bonus.GetEffectiveBonus(MissionCharaId{3}), 7);

  // Only value id 6 has rows in the next table, so picking 5 for this card would give a bonus of
  // 0.
  SetRows<RovoraEventEffective>("8,1,24,1,1,0,1,5\n8,1,24,1,1,0,1,6");
  SetRows<RovoraEventEffectValue>("6,0,1,1250\n6,3,1,4000");
  SetRows<RovoraGlobalTable>("14,1,,30");
  Hold({Event(8, EventType::ReplayRovoraEvent, 1, 20)});
  EXPECT_EQ(bonus.GetCardBonus(CardId{24}, 3, false), 40);
  // GetCardBonus reads a friend's card at limit break 0, so 1250 gives 12.5. The next call keeps
  // limit break 3 and caps the resulting 40 at 30.
  EXPECT_EQ(bonus.GetCardBonus(CardId{24}, 3, true), 12.5f);
  EXPECT_EQ(bonus.GetCardBonusEventStarted(CardId{24}, 3, true), 30);
}

TEST_F(EventInfoTest, AMiniCountsIfItCameDuringTheEventAndInTheTowerOnlyInSomeLists) {
  SetRows<EventTable>("1,1,a,2027-05-01,2027-05-01,2027-05-20,,\n7,1,b,2027-05-01,2027-05-01,2027-05-20,,");
  SetRows<EventEffectiveTable>("1,1,3,2,11,,,30,45");
  Hold({Event(1, EventType::normnal, 1, 20)});
  MiniCopy mini{.card_id = MissionCharaId{3}, .get_time = DateTime(2027, 5, 2), .special_bonus = 5};
  EXPECT_TRUE(bonus.isMissionCharaEvent(mini) &&
              bonus.IsMissionCharaEventStarted(mini, MissionViewMode::none));
  // One day before the event's start in the event table, which is enough to lose the bonus.
  mini.get_time = DateTime(2027, 4, 30);
  EXPECT_FALSE(bonus.isMissionCharaEvent(mini) ||
               bonus.IsMissionCharaEventStarted(mini, MissionViewMode::none));

  Hold({Event(7, EventType::normnal, 1, 20)});
  // The kind is changed after reading, so that SetEventInfo does not fire OnTowerEvent for this
  // event.
  DataManager::event_info_list().list.front().eventType = EventType::RovoraEvent;
  mini.effective_event_id = EventId{7};
  EXPECT_TRUE(bonus.IsMissionCharaEventStarted(mini, MissionViewMode::ichiran));
  // In this view the tower's mini needs an ordinary rule, and event 7 has none in the table.
  EXPECT_FALSE(bonus.IsMissionCharaEventStarted(mini, MissionViewMode::none));
}

}  // namespace
}  // namespace velumen
