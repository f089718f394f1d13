#pragma once

#include <vector>

#include "engine/time/Routine.h"
#include "game/data/tables/characters/LoveTables.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class CookingFamiliarityGaugeController;

/// A heart for each guest of the party, which rises with the meal.
class PartyCookingLoveLevelConfirmWindow : public QxWindow {
 public:
  void Init(Callback<> closed);
  /// What the guests' new levels have brought.
  static std::vector<LoveRewardTable::Info> Rewards();

 private:
  Routine PlayUpGauge();
  void SkipUpGauge();

  Links<Object> rows{this, "row"};
  Link<Object> skipButton{this, "skipButton"};
  TemplateLink guest{this, "guest"};
  Operation skip{this, "SkipUpGauge", &PartyCookingLoveLevelConfirmWindow::SkipUpGauge};

  std::vector<Ref<CookingFamiliarityGaugeController>> familiarityList;
};

}  // namespace velumen
