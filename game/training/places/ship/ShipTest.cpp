/*
 * Registers a player that takes the ship's commands in simulated runs, and checks the rules of the
 * place on a run with fixed tuning. The tests move the tide through lessons or directly through
 * MoveGauge, pick items up, and then read the gauge, the drops and the turns left. The numbers
 * passed to With settle the draws, so that the outcomes are known beforehand.
 */
#include "game/training/model/testing/HeadlessRun.h"
#include "game/training/model/testing/TunedPlace.h"
#include "game/training/places/ship/ShipDataManager.h"

namespace velumen::Ikusei {
namespace {

using enum ShipCommandParttern;

/// Lets the tide rise the higher the later the part, and goes through the ways.
std::optional<Display> PlayShip(ShipDataManager& run) {
  const ShipCommandParttern way{run.CurrentTurnNo() % 3};
  // Rank1 counts as 0, so part 1 takes any tide above empty, part 2 asks for Rank2 and part 3 for
  // Rank3.
  if (ToInt(run.GetCurrentCommandRank()) < run.CurrentPartNo() - 1 || !run.Allows(way)) return std::nullopt;
  return run.PickUp(way);
}
const RegisterPlacePlayer<ShipDataManager> registered(SpecialCommandId::Ship, PlayShip);

// Makes protected members public for the tests without changing what they do.
struct OpenShip : ShipDataManager {
  using ShipDataManager::FailedCommu, ShipDataManager::MoveGauge, ShipDataManager::storage,
      ShipDataManager::SuccessedCommu;
};

class ShipRules : public TunedPlace<OpenShip> {
 protected:
  // A success brings 10 and a streak 5 more; all rows are as likely; 8 stamina and 1 to 4 by rank; a chance
  // of 50.
  ShipRules() {
    Begin(SpecialCommandId::Ship,
          "10 5 -8 -5  8 3  1 1 1 1  1 1 1 500  1 1 1 1500  1  1 1 1 1 1 1  1 2 3 4  1 0  200 200 200 200 "
          "200 200 200 200");
  }
  // Moves the gauge by the given amount and, where that opens a new rank, lets row decide which
  // item floats by.
  void FloatBy(int gauge, int row) {
    With({0, 0, row}, [&] { return place->MoveGauge(gauge); });
  }
};

TEST_F(ShipRules, TheChanceGoesByTens) {
  // 45 of 100 is rounded up to 50, 250 of 100 is held at 100, and a requirement of 0 gives 0
  // rather than a division by zero.
  for (const auto [param, requirement, rate] :
       {std::tuple(45, 100, 50), {33, 100, 40}, {1, 100, 10}, {0, 100, 0}, {250, 100, 100}, {5, 0, 0}})
    EXPECT_EQ(ShipDataManager::SuccessRate(param, requirement), rate) << param;
}

TEST_F(ShipRules, TheTideFollowsStreaksAndOnlyANewRankBringsANewItem) {
  place->SuccessedCommu(Cool);
  place->SuccessedCommu(Cool);
  // The first success brings 10, the second 10 and 5 for the streak.
  EXPECT_EQ(place->SpecialCommandGauge(), 25);
  place->FailedCommu(Cool);
  place->SuccessedCommu(Cool);
  // The failure took 8 and ended the streak, so the next success brings a plain 10: 25 - 8 + 10.
  EXPECT_EQ(place->SpecialCommandGauge(), 27);
  // A gauge of 30 still belongs to the first rank, so nothing is drawn; the one point after it
  // opens the second.
  With({}, [&] { return place->MoveGauge(3); });
  FloatBy(1, 4);
  EXPECT_EQ(place->GetMainItemInfo().id, ItemID{304});
  EXPECT_EQ(place->GetSubItemInfo().size(), 5u);
}

TEST_F(ShipRules, WaitingHoldsTheTideAndDoublesBothDropsOfAThrow) {
  FloatBy(20, 3);
  place->PickUp(PickWait);
  place->ExecRest();
  EXPECT_EQ(place->SpecialCommandGauge(), 20);
  EXPECT_FALSE(place->Allows(PickWait));
  // 49 is the highest number that still hits at a chance of 50. The hit brings a second item, and
  // the wait doubles both, 500 to 1000 and 1 to 2.
  With({49, 1}, [&] { return place->PickUp(RandomParam); });

  const PartResultInfo result = place->GetPartResultInfo();
  EXPECT_THAT(result.specialCommandInfo.ship_items,
              testing::ElementsAre(std::pair(1, 1000), std::pair(306, 2)));
  // A doubled drop still counts as one, and the result's own drop numbers leave both out.
  EXPECT_EQ(std::tuple(place->DropNumN(), place->DropNumR(), result.dropN + result.dropR),
            std::tuple(1, 1, 0));
  EXPECT_FALSE(place->IsPickWait() || place->IsEnableSpecialButton());
}

TEST_F(ShipRules, AnItemInUseActsForItsTurnsAfterTheOneOfItsPickUp) {
  for (const bool waits : {false, true}) {
    FloatBy(100, 4);  // half as much again from lessons, for three turns
    if (waits) place->PickUp(PickWait);
    // Set after the wait, so that only the price of the haul shows: 8 and 4 for the fourth rank,
    // 50 to 38.
    place->SetStamina(50);
    place->PickUp(CostStamina);
    EXPECT_EQ(place->Stamina(), 38);
    int turns = 0;
    for (; place->IsInUse() && turns < 20; ++turns) place->PlusItemProgressTurn();
    // The turn of the pick-up is added to the three of the item, or to six when doubled. The limit
    // of 20 ends the loop if the item should never run out.
    EXPECT_EQ(turns, waits ? 7 : 4);
  }
}

TEST_F(ShipRules, ThePlayersOwnItemOfThatKindWaitsUntilTheOneFromTheSeaIsOver) {
  FloatBy(100, 4);
  place->storage.itemInfoDic[1] = ItemInfo::Of(place->GetMainItemInfo().id);
  place->PickUp(CostStamina);
  EXPECT_THAT(place->GetItemStateList(), testing::ElementsAre(ItemStateType::CannotUse));
  // Four turns are the one of the pick-up and the item's three, after which the player's own can
  // be used.
  for (int turn = 0; turn < 4; ++turn) place->PlusItemProgressTurn();
  EXPECT_THAT(place->GetItemStateList(), testing::ElementsAre(ItemStateType::UnUsed));
}

}  // namespace
}  // namespace velumen::Ikusei
