/*
 * Brews three potions beforehand, then taps for the fourth on the screen and checks that it lifts
 * stamina above the usual limit.
 */
#include "game/training/places/potion/PotionDataManager.h"
#include "game/training/workbench/PlaceTurn.h"

namespace velumen::Ikusei {
namespace {

void BrewThree(PotionDataManager& run) {
  while (run.PotionMakeGaugeNum() < run.makeGaugeMaximum - 1) run.MakePotion();
  // Lowers the stamina that the three potions have raised, so that the button is open.
  run.SetStamina(20);
}

void UsePotion(Visit& visit, PotionDataManager& run) {
  visit.Tap("specialSlot");
  visit.Pause(2);
  visit.See("potion");
  visit.Expect(run.Stamina() > run.MaxStamina, "the fourth potion has lifted the limit");
}

const PlaceTurn registered(SpecialCommandId::Potion, BrewThree, UsePotion);

}  // namespace
}  // namespace velumen::Ikusei
