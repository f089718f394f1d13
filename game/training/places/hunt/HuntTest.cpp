/*
 * Tests the rules of the hunt with scripted draws and a small tuning, and registers how a headless
 * run plays this place. The fixture calls ExecHunt directly, so that stamina, counts and notices
 * can be checked without the flow of a turn.
 */
#include "game/training/model/testing/HeadlessRun.h"
#include "game/training/model/testing/TunedPlace.h"
#include "game/training/places/hunt/HuntDataManager.h"

namespace velumen::Ikusei {
namespace {

std::optional<Display> PlayHunt(HuntDataManager& run) {
  // Hunts on turns 3, 6, 9 and so on, if the hunt is open and can be paid.
  if (!run.IsEnabledHunt() || run.CurrentTurnNo() % 3 != 0) return std::nullopt;
  return run.Hunt();
}
const RegisterPlacePlayer<HuntDataManager> registered(SpecialCommandId::Hunt, PlayHunt);

// Makes protected members reachable for the tests.
struct OpenHunt : HuntDataManager {
  using HuntDataManager::BeforeStep, HuntDataManager::ExecHunt,
      HuntDataManager::GetConsumeStaminaAtCommuBaseValue, HuntDataManager::storage;
};

class HuntRules : public TunedPlace<OpenHunt> {
 protected:
  // 20 stamina for up to 3 finds, all as likely, so that a draw is the kind less 1; 3 finds close the next
  // part.
  HuntRules() {
    Begin(
        SpecialCommandId::Hunt,
        "1 20  0 0 0 0 0 0 0 0 0  3 50  1 1 1 1 1 1 1 1 1  0 0  3 10  2 3 4  0.75 0.52 0.25  2 3 4  9 8 7 6 "
        "5 4 3 2 1");
  }
  void Hunt(std::initializer_list<int> draws) {
    // Refilled before each hunt, so what is missing from 100 afterwards is the cost of that hunt
    // alone.
    place->SetStamina(100);
    With(draws, [&] { return place->ExecHunt(); });
  }
};

TEST_F(HuntRules, SilverCountsByItsKindsAndAlreadyForTheHuntThatFindsIt) {
  // Draw 3 is kind 4, the silver brooch. Two of them are still one kind: 20 * 0.75 = 15 stamina,
  // and 2 * 6 money.
  Hunt({3, kWin, 3, kLose});
  EXPECT_EQ(place->Stamina(), 85);
  EXPECT_EQ(place->GetResultBonus(HuntItemType::SilverBrooch), 12);
  // The silver pendant makes two kinds, so 20 * 0.52 = 10.4 costs 10. No roll follows the third
  // find, as 3 is the maximum.
  Hunt({4, kWin, 2, kWin, 8});
  EXPECT_EQ(place->Stamina(), 90);
  EXPECT_EQ(place->GetConsumeStaminaAtCommuBaseValue(Cool), -10);

  const PartResultInfo result = place->GetPartResultInfo();
  EXPECT_THAT(result.specialCommandInfo.flea_market_items, testing::ElementsAre(0, 0, 1, 2, 1, 0, 0, 0, 1));
  EXPECT_EQ(std::pair(result.dropR, result.dropN), std::pair(2, 1)) << "rings are no drops";
}

TEST_F(HuntRules, ARichPartClosesTheNextAndThenBroochesWeighMore) {
  Hunt({8, kWin, 8, kWin, 8});
  EXPECT_TRUE(place->IsEnabledHunt());
  // The three copper rings were found in part 1, which is now the part just before.
  place->storage.currentPartNo = 2;
  EXPECT_FALSE(place->IsEnabledHunt());
  EXPECT_EQ(place->BeforeStep(ComebackTimingType::OnStartPart).at(0).value1, OpenHunt::kClosedCutIn);
  place->storage.currentPartNo = 3;
  EXPECT_EQ(place->BeforeStep(ComebackTimingType::OnStartPart).at(0).value1, OpenHunt::kRestartCutIn);
  place->storage.currentPartNo = 4;
  EXPECT_TRUE(place->BeforeStep(ComebackTimingType::OnStartPart).empty());
  // With 10 added, the weights begin 11, 1, 1, so draw 10 still falls on the gold brooch. Without
  // the addition they would sum to only 9.
  Hunt({10, kLose});
  EXPECT_EQ(place->Held(HuntItemType::GoldBrooch), 1);
}

}  // namespace
}  // namespace velumen::Ikusei
