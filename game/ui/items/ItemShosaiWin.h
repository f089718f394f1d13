#pragma once

#include "game/data/Ids.h"
#include "game/ui/notices/NoticeWindow.h"

namespace velumen {

class ItemFacts;

/// The details (shosai) of an item, only to be read. `DataManager::OpenItemInfo` opens it.
class ItemShosaiWin : public NoticeWindow {
 public:
  void Init(ItemID id);

 private:
  Link<ItemFacts> facts{this, "facts"};
};

}  // namespace velumen
