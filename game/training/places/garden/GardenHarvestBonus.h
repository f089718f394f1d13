#pragma once

#include "game/ui/dialogs/QxWindow.h"

namespace velumen::Ikusei {

class GardenDataManager;

/// What was harvested in this part, and what it brings: for a look from the garden, and at the part's end.
class GardenHarvestBonus : public QxWindow {
 public:
  void Show(const GardenDataManager& run);

 private:
  Links<Object> rows{this, "harvestRow"};
};

}  // namespace velumen::Ikusei
