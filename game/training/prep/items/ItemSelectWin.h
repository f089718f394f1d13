#pragma once

#include <memory>

#include "game/data/Ids.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class CellList;
class ItemSelectIcon;
class ItemSelectSetData;
class ItemSelectSetView;

/// Fills the slots of a set of items. Every change holds at once.
class ItemSelectWin : public QxWindow {
 public:
  /// Opens it with the cursor on that slot, or on the next empty one.
  void Init(std::shared_ptr<ItemSelectSetData> data, int slot);

 private:
  void SetCurrentSlot(int slot);
  void GoToNextItem();
  void Reset();

  Link<ItemSelectSetView> setView{this, "setView"};
  Link<Object> kazari_select{this, "kazari_select"};
  Link<CellList> tiles{this, "tiles"};
  Operation reset{this, "Reset", &ItemSelectWin::Reset};
  std::shared_ptr<ItemSelectSetData> setData;
  int currentSlot = 0;
};

/// Chooses the one item that calls Disasters during an event.
class EventItemSelectWin : public QxWindow {
 public:
  /// Opens it. `chosen` comes as it closes, perhaps with `ItemID::none`.
  void Init(ItemID selected, Callback<ItemID> chosen);

 private:
  void AddSelectItem(ItemID id);

  Link<ItemSelectIcon> slot{this, "slot"};
  Link<CellList> tiles{this, "tiles"};
  ItemID selected_id = ItemID::none;
};

}  // namespace velumen
