#pragma once

#include <vector>

#include "game/data/tables/characters/LoveTables.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class CellList;

/// What a wizard gives at each level of affection (familiarity), stamped as far as the player has come.
class FamiliarityRewardWindow : public QxWindow {
 public:
  void Init(CharaId chara);

 private:
  Link<CellList> list{this, "list"};
};

/// What the guests of a party have given. It is as high as its rows, up to five and a half.
class PartyCookingRewardWindow : public QxWindow {
 public:
  void Init(std::vector<LoveRewardTable::Info> rewards);

 private:
  Link<CellList> list{this, "list"};
  Link<Object> winRect{this, "windowObject"};
};

}  // namespace velumen
