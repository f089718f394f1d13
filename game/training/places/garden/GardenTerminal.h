#pragma once

#include "engine/objects/Event.h"
#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/training/places/garden/GardenDataManager.h"

namespace velumen {
class Image;
class Label;
class QxButton;
}  // namespace velumen

namespace velumen::Ikusei {

/// Lies on the garden's panel: the gauge, the beds that a finger swipes over, and the tray that takes the
/// place of the buttons meanwhile. It only tells what was swiped; the run changes when a harvest or a pruning
/// is finished.
class GardenTerminal : public Component {
 public:
  Event<> OnFinishHarvest;
  /// With the slots, in the order of the swipes.
  Event<std::vector<int>> OnFinishPruning;
  Link<QxButton> showHarvestListButton{this, "showHarvestListButton"};

  void Build() override;
  /// The garden as it stands, without the tray.
  void Show(const GardenDataManager& run);
  void ShowGrowth(GardenDataManager::Growth growth);

  /// It ends with the last plant.
  void BeginHarvest();
  /// It ends by its button, or when one plant is left.
  void BeginPruning();
  void ShowMessage(std::string_view text);
  void HideTray() { tray->SetActive(false); }

 private:
  enum class Work { None, Harvest, Pruning };

  void Begin(Work what, const char* carrier, const char* advice);
  void OnSwipe(int slot);
  void FinishPruning();
  /// Gives its flight into the basket; a pruned one only comes out of the ground.
  Tween Pick(int slot);
  int PlantsLeft() const;

  Links<Object> plots{this, "plot"};
  Links<Image> growRateGauge{this, "growLamp"};
  Link<Label> growRatePercentText{this, "growRatePercentText"};
  Link<Image> growRateBarImage{this, "growRateBar/fill"};
  Link<Object> flights{this, "flights"};
  TemplateLink flyingPlant{this, "flyingPlant"};
  Link<Object> tray{this, "tray"};
  Link<Image> carrierImage{this, "carrierImage"};
  Link<Object> messageBox{this, "messageBox"};
  Link<Label> messageText{this, "messageText"};
  Link<Object> pruningFinishButton{this, "pruningFinishButton"};
  Operation finish_pruning{this, "FinishPruning", &GardenTerminal::FinishPruning};

  std::array<GardenDataManager::Plant, GardenDataManager::kMostSlots> plants;
  std::vector<int> pruningIdxList;
  Work work = Work::None;
};

}  // namespace velumen::Ikusei
