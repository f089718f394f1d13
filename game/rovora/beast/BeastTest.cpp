/*
 * Checks how the beast's state changes as time passes and as answers come in, and how names of
 * reactions are read. The recovery tests call `CreditDueRecoveries` with times of their own
 * instead of waiting for the ticking task. Their fixture supplies the few global rows they need.
 */
#include "game/data/tables/events/RovoraGlobalTable.h"
#include "game/data/tables/testing/TablesFixture.h"
#include "game/rovora/beast/BeastContactEndpoints.h"
#include "game/rovora/beast/BeastResponseConstantData.h"
#include "game/rovora/beast/CountdownRecoveryTimeKeeperManager.h"

namespace velumen {
namespace {

class BeastRecoveryTest : public TablesFixture {
 protected:
  // With these rows points rise to 5, one every 10 minutes, and satiety falls by one every 60.
  BeastRecoveryTest() { SetRows<RovoraGlobalTable>("8,1,most,5\n9,1,point,10\n10,1,satiety,60"); }
  const DateTime noon{2026, 6, 1, 12};
};

TEST_F(BeastRecoveryTest, EveryDuePointIsCredited) {
  struct Case {
    int points, next, points_after;
    std::optional<int> next_after;  // minutes from now
  };
  // Third case: 15 minutes late gives 15 / 10 + 1 = 2 points, and the next is due 5 minutes from
  // now. In the last, 7 points are over the limit already, so none is added or taken, but the time
  // is cleared.
  for (const Case& each : {Case{3, 4, 3, 4},
                           {3, 0, 4, 10},
                           {2, -15, 4, 5},
                           {2, -20, 5, {}},
                           {0, -90000, 5, {}},
                           {7, -1, 7, {}}}) {
    SCOPED_TRACE(each.next);
    BeastInteractionData beast{each.points, noon.AddMinutes(each.next), 0, {}};
    EXPECT_EQ(CreditDueRecoveries(beast, RecoveryType::ContactPoint, noon), each.points != each.points_after);
    EXPECT_EQ(beast.interaction_point, each.points_after);
    EXPECT_TRUE(beast.interaction_point_next_recover_time ==
                (each.next_after ? std::optional(noon.AddMinutes(*each.next_after)) : std::nullopt));
  }
}

TEST_F(BeastRecoveryTest, SatietyFallsToNothingAndNoFurther) {
  BeastInteractionData beast{5, {}, 3, noon.AddMinutes(5)};
  // The first step was due at minute 5, so by minute 65 there are two: 3 - 2 = 1.
  CreditDueRecoveries(beast, RecoveryType::Satiety, noon.AddMinutes(65));
  EXPECT_EQ(beast.satiety_degree, 1);
  CreditDueRecoveries(beast, RecoveryType::Satiety, noon.AddDays(3));
  EXPECT_EQ(beast.satiety_degree, 0);
  EXPECT_FALSE(beast.common_command_next_recover_time);
}

TEST_F(BeastRecoveryTest, AnAnswerThatLacksSomethingChangesNothing) {
  const Json answer =
      Json::Parse(R"({"rovora_common": {"sympathy_level": "2", "sympathy_exp": 40}, "items": {}})");
  // The answer does hold a trust level, yet it must not be kept when the rest fails.
  EXPECT_THROW(RovoraBeastInteractionRecoverApi(ItemID{1}, 1).SetResponse(answer), JsonError);
  EXPECT_EQ(DataManager::rovora_info().rovora_common.sympathy_level, 0);
}

TEST(BeastReactions, BothSpellingsOfManyHeartsAreKnown) {
  using enum BeastResponseConstantData::AnimationState;
  for (const auto& [name, state] : {std::pair{"rovora_beast_reaction_menyhearts", ManyHearts},
                                    {"rovora_beast_reaction_manyhearts", ManyHearts},
                                    {"", None},
                                    {"Idle", None}})
    EXPECT_EQ(BeastResponseConstantData::ConvertAnimationState(name), state) << name;
}

}  // namespace

}  // namespace velumen
