#include "game/testing/GameFixture.h"
#include "game/training/model/testing/HeadlessRun.h"
#include "game/training/places/garden/GardenDataManager.h"
#include "game/training/places/kit/TunedPlaceFixture.h"
#include "game/training/workbench/PlaceTurn.h"
#include "game/training/workbench/SampleRun.h"

namespace velumen::Ikusei {
namespace {

/// Prunes the first plant while the gauge is low, and harvests a full enough garden.
std::optional<Display> PlayGarden(GardenDataManager& run) {
  if (run.GrowthRateValue() < 100 && run.CanPruning() && run.PlantAt(6)) return run.Prune({6});
  return run.GetHerbNumInGarden() >= 8 && run.CanHarvest() ? std::optional(run.Harvest()) : std::nullopt;
}
const RegisterPlacePlayer<GardenDataManager> registered(SpecialCommandId::Garden, PlayGarden);

class GardenRules : public TunedPlaceFixture<GardenDataManager> {
 protected:
  using enum GardenDataManager::HerbGrowthType;
  using Plant = GardenDataManager::Plant;

  // One to three buds a lesson, herbs from two of a kind; pruned they give 50 and 100, harvested 4 and 9.
  void Begin(int slots) { Tune(SpecialCommandId::Garden, {1, 10, 0, 5, 1, 3, slots, 2, 50, 100, 4, 9}); }
  void Sow(std::initializer_list<ParamType> buds) {
    for (const ParamType bud : buds) {
      dice.Script({ToInt(bud) - 1});
      place->SuccessedCommu(Passion);
    }
  }
};

TEST_F(GardenRules, BudsOfAKindGrowAndPruningPlantsMoreUpToTheMost) {
  Begin(20);
  Sow({Cool});
  EXPECT_FALSE(place->CanPruning());
  Sow({Happy, Cool});
  EXPECT_EQ(place->PlantAt(6), (Plant{Cool, Big}));
  EXPECT_EQ(place->PlantAt(13), (Plant{Happy, Small}));
  EXPECT_EQ(place->PlantAt(4), (Plant{Cool, Big}));

  place->Prune({6, 13, 13, 0, 99});
  EXPECT_EQ(Told().at(0),
            NoticeInfo::Of(NoticeType::SpecialCommand, GardenDataManager::PruningFinish, 1, 1, 0, 150));
  EXPECT_EQ(place->GrowthAt(150).percent, 50);
  place->SuccessedCommu(Cool);
  EXPECT_EQ(place->GetHerbNumInGarden(), 3);
  place->Prune({4});
  EXPECT_EQ(place->GrowthRateValue(), 200);
  EXPECT_EQ(place->GrowthAt(200).percent, 100);
}

TEST_F(GardenRules, AHarvestCountsOnlyAtTheEndOfThePartAndOnce) {
  Begin(20);
  Sow({Cool, Happy, Cool});
  const ParamValue before = place->GetCurrentParam();
  place->Harvest();
  EXPECT_EQ(place->GetHerbNumInGarden(), 0);
  EXPECT_EQ(place->GetCurrentParam(), before);
  for (int twice = 0; twice < 2; ++twice) place->BeforeStep(ComebackTimingType::OnEndPart);
  EXPECT_EQ(place->GetCurrentParam() - before, (ParamValue{0, 4, 0, 18, 0}));
}

TEST_F(GardenRules, NoTableMakesItLargerThanItsBeds) {
  for (const auto& [slots, plants] : {std::pair{25, 20}, {7, 7}}) {
    Begin(slots);
    for (int lessons = 0; lessons < 30; ++lessons) place->SuccessedCommu(Cool);
    EXPECT_EQ(place->GetHerbNumInGarden(), plants);
  }
}

using GardenOnScreen = GameFixture;

TEST_F(GardenOnScreen, PruningEndsByItselfAtTheLastPlantAndGoesBackToThePanel) {
  const Ref<IkuseiPresenter> presenter =
      SampleRun::ShowChoice(*scene, SpecialCommandId::Garden, [](IkuseiDataManager& run) {
        run.debug.CommuResult = CommuResultType::Success;
        run.ExecCommu(ParamType::Cool);
      });
  auto& run = dynamic_cast<GardenDataManager&>(presenter->Run());
  TapInTurn({"specialSlot", "plot6"});
  EXPECT_EQ(run.GetHerbNumInGarden(), 2) << "no work has begun";
  TapInTurn({"placeSecondButton", "plot6"});
  EXPECT_FALSE(player::CanTouch("plot13"));
  SampleRun::ReadOnUntil([&] { return presenter->IsChoosing(); });
  Play(0.5);
  EXPECT_EQ(run.GetHerbNumInGarden(), 1);
  EXPECT_FALSE(run.IsItemUseAvailable());

  TapInTurn({"placeMainButton", "plot13"});
  SampleRun::ReadOnUntil([&] { return run.CurrentTurnNo() == 5 && presenter->IsChoosing(); });
  Play(0.5);
  EXPECT_EQ(run.GetHerbNumInGarden(), 0);
  EXPECT_TRUE(player::CanTouch("restButton"));
}

}  // namespace
}  // namespace velumen::Ikusei
