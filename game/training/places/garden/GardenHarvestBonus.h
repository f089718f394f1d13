#pragma once

#include "game/ui/dialogs/QxWindow.h"

namespace velumen::Ikusei {

class GardenDataManager;

/// What was harvested in this part. Its own template is for the part's end, and says what that brings;
/// `GardenHarvestList` is for a look from the garden.
class GardenHarvestBonus : public QxWindow {
 public:
  void Show(const GardenDataManager& run);

 private:
  Links<Object> rows{this, "harvestRow"};
};

}  // namespace velumen::Ikusei
