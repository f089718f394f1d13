/*
 * Registers sample screens of the potion: the button with a full gauge, the plate of the great
 * success, and the earnings after one full round.
 */
#include "engine/templates/Showing.h"
#include "game/training/places/potion/PotionDataManager.h"
#include "game/training/workbench/PlaceTurn.h"
#include "game/training/workbench/SampleRun.h"

namespace velumen::Ikusei {
namespace {

void ShowPotionChoice(Object& stage) {
  SampleRun::ShowChoice(stage, SpecialCommandId::Potion, [](IkuseiDataManager& any) {
    auto& run = dynamic_cast<PotionDataManager&>(any);
    while (run.PotionMakeGaugeNum() < run.makeGaugeMaximum - 1) run.MakePotion();
    // Brewing has raised the stamina, and the button is closed above the limit for brewing, so it
    // is lowered again.
    run.SetStamina(20);
  });
}

const Showing button("PlacePotion", ShowPotionChoice);

const Showing cut_in("PlacePotionCutIn", [](Object& stage) {
  ShowPotionChoice(stage);
  TapInTurn({"specialSlot"});
  // Reads on until the plate is active, then lets some time pass so that it is not caught at its
  // very start.
  SampleRun::ReadOnUntil(
      [] { return SampleRun::Views()->basicInfo->Node().Child("PotionCutIn/cutInPlate")->IsActive(); });
  Engine::Get().Play(1);
});

const Showing earnings("PlacePotionResult", [](Object& stage) {
  ShowEarnings(stage, SpecialCommandId::Potion, [](IkuseiDataManager& run) {
    for (int potions = 0; potions < PotionDataManager::makeGaugeMaximum; ++potions)
      dynamic_cast<PotionDataManager&>(run).MakePotion();
    run.SetStamina(20);
  });
});

}  // namespace
}  // namespace velumen::Ikusei
