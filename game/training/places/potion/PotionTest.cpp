/*
 * Checks stamina, growth items and counts over whole rounds of four potions, with fixed tuning. It
 * also registers how a headless run plays the place: it brews whenever stamina allows.
 */
#include "game/training/model/testing/HeadlessRun.h"
#include "game/training/places/kit/TunedPlaceFixture.h"
#include "game/training/places/potion/PotionDataManager.h"

namespace velumen::Ikusei {
namespace {

const RegisterPlacePlayer<PotionDataManager> registered(SpecialCommandId::Potion, [](PotionDataManager& run) {
  return run.CanExec() ? std::optional(run.MakePotion()) : std::nullopt;
});

class PotionRules : public TunedPlaceFixture<PotionDataManager> {
 protected:
  // A normal potion adds 25. The great one sets 130 and gives 1 item, or 150 and 2 items while
  // injured. Brewing needs a stamina of 40 or less.
  PotionRules() { Tune(SpecialCommandId::Potion, {1, 25, 130, 150, 1, 2, 0, 0, 0, 0, 40}); }

  /// The stamina after each of four.
  std::vector<int> Brew() {
    std::vector<int> stamina;
    for (int made = 0; made < 4; ++made) {
      // Exactly 40 still allows brewing, so a normal potion ends at 40 + 25 = 65.
      place->SetStamina(40);
      EXPECT_TRUE(place->CanExec());
      place->MakePotion();
      stamina.push_back(place->Stamina());
    }
    return stamina;
  }
};

TEST_F(PotionRules, TheFourthLiftsTheLimitUntilTheStaminaHasFallenBelowIt) {
  EXPECT_EQ(Brew(), (std::vector{65, 65, 65, 130}));
  EXPECT_EQ(place->PotionMakeGaugeNum(), 0);
  // The pairs build on each other: 120 gives 110 while the stamina is still above the limit, but
  // 100 after it has fallen to 95.
  for (const auto& [set, is] :
       {std::pair{150, 130}, {110, 110}, {120, 110}, {95, 95}, {120, 100}, {41, 41}}) {
    place->SetStamina(set);
    EXPECT_EQ(place->Stamina(), is);
  }
  EXPECT_FALSE(place->CanExec());
}

TEST_F(PotionRules, GrowthItemsAreShownAsRareDropsAndSentApart) {
  place->storage.dropItemList = {DropItemType::Rare};
  Brew();
  place->SetCondition(ConditionType::Injury);
  EXPECT_EQ(Brew().back(), 150);
  // One real drop, one item from the first round and two from the injured one make 4.
  EXPECT_EQ(place->DropNumR(), 4);
  EXPECT_EQ(place->GetDropItemShownScenarioResult(), std::vector(4, DropItemType::Rare));
  EXPECT_EQ(place->GetAPISendDropNum(DropItemType::Rare), 1);
  const SpecialCommandInfo sent = place->GetPartResultInfo().specialCommandInfo;
  EXPECT_EQ(sent.magic_potion_item_count, 3);
  EXPECT_EQ(sent.magic_potion_great_success_count, 2);
}

}  // namespace
}  // namespace velumen::Ikusei
