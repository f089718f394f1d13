#include "game/training/places/garden/GardenTerminal.h"

#include <algorithm>

#include "engine/draw/Fades.h"
#include "engine/objects/Moves.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/resources/language/Localized.h"
#include "game/training/model/IkuseiSoundManager.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/gestures/SwipeButton.h"

namespace velumen::Ikusei {

namespace {

const Registered<GardenTerminal> registered;

std::string PictureOf(GardenDataManager::Plant plant) {
  if (!plant) return "greenhouse_mound";
  return Format(plant.growth == GardenDataManager::HerbGrowthType::Big ? "garden_herb_{0}" : "garden_bud_{0}",
                ToInt(plant.param));
}

}  // namespace

void GardenTerminal::Build() {
  for (int slot = 0; slot < std::ssize(plots); ++slot)
    plots[slot]->Find<SwipeButton>()->OnSwipe.Add(this, [this, slot] { OnSwipe(slot); });
}

void GardenTerminal::Show(const GardenDataManager& run) {
  work = Work::None;
  HideTray();
  showHarvestListButton->Node().SetActive(true);
  for (int slot = 0; slot < std::ssize(plots); ++slot) {
    plants.at(slot) = run.PlantAt(slot);
    plots[slot]->SetActive(slot < run.MaxHerbNumInGarden());
    plots[slot]->Find<Image>()->SetSprite(PictureOf(plants[slot]));
  }
  for (int lamp = 0; lamp < std::ssize(growRateGauge); ++lamp)
    growRateGauge[lamp]->Node().SetActive(lamp < run.GrowNumMax());
  ShowGrowth(run.GrowthAt(run.GrowthRateValue()));
}

void GardenTerminal::ShowGrowth(GardenDataManager::Growth growth) {
  for (int lamp = 0; lamp < std::ssize(growRateGauge); ++lamp)
    growRateGauge[lamp]->SetSprite(lamp < growth.buds ? "flame_on" : "flame_off");
  growRatePercentText->SetText(Format("{0}%", growth.percent));
  growRateBarImage->SetFillAmount(growth.percent / 100.0f);
}

void GardenTerminal::ShowMessage(std::string_view text) {
  pruningFinishButton->SetActive(false);
  messageBox->SetActive(true);
  messageText->SetText(text);
}

// ---- Swiping ----

void GardenTerminal::BeginHarvest() {
  Begin(Work::Harvest, "greenhouse_basket", "IKUSEI_SPECIAL_COMMAND_GARDEN_TERMINAL_HARVEST_MESSAGE");
}

void GardenTerminal::BeginPruning() {
  pruningIdxList.clear();
  Begin(Work::Pruning, "greenhouse_barrow", "IKUSEI_SPECIAL_COMMAND_GARDEN_TERMINAL_PRUNING_MESSAGE");
}

void GardenTerminal::Begin(Work what, const char* carrier, const char* advice) {
  work = what;
  showHarvestListButton->Node().SetActive(false);
  tray->SetActive(true);
  carrierImage->SetSprite(carrier);
  ShowMessage(Localized(advice));
}

int GardenTerminal::PlantsLeft() const {
  return std::ranges::count_if(plants, [](GardenDataManager::Plant plant) { return bool(plant); });
}

void GardenTerminal::OnSwipe(int slot) {
  if (work == Work::None || !plants[slot]) return;
  const Tween flight = Pick(slot);
  if (work == Work::Harvest) {
    if (PlantsLeft() == 0) flight.Then({this, [this] { OnFinishHarvest.Fire(); }});
    return;
  }
  pruningIdxList.push_back(slot);
  messageBox->SetActive(false);
  pruningFinishButton->SetActive(true);
  if (PlantsLeft() == 1) FinishPruning();
}

void GardenTerminal::FinishPruning() {
  if (std::exchange(work, Work::None) == Work::Pruning) OnFinishPruning.Fire(pruningIdxList);
}

Tween GardenTerminal::Pick(int slot) {
  constexpr float kFlight = 0.5f, kFade = 0.2f, kDip = 6, kPulledUp = 10;
  IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameGardenHarvest);
  const auto picture = flyingPlant.Make<Image>(flights);
  picture->SetSprite(PictureOf(std::exchange(plants[slot], {})));
  plots[slot]->Find<Image>()->SetSprite(PictureOf({}));

  const Ref<Object> plant = &picture->Node(), carrier = &carrierImage->Node();
  const Vec2 goal = carrier->place.Anchored() + Vec2{0, 24};
  plant->place.SetAnchored(plots[slot]->place.Anchored());
  plant->Destroy(kFlight + 2 * kFade);
  if (work == Work::Pruning)
    return Sequence(this)
        .Append(MoveToY(plant, kPulledUp, kFlight).Relative().With(Ease::Linear))
        .Append(FadeTo(picture, 0, kFade));
  const auto dip = [carrier] {
    CompleteTweens(carrier);
    MoveToY(carrier, -kDip, 0.08f).Relative().Looping(2, Loop::ThereAndBack);
  };
  return Sequence(this)
      .Append(MoveToX(plant, goal.x, kFlight).With(Ease::Linear))
      .Join(MoveToY(plant, goal.y, kFlight).With(Ease::InSine))
      .Join(TurnTo(plant, -30, kFlight))
      .Call({this, dip})
      .Append(FadeTo(picture, 0, kFade));
}

}  // namespace velumen::Ikusei
