#pragma once

#include "game/data/Ids.h"
#include "game/ui/notices/NoticeWindow.h"

namespace velumen {

class Label;
class PresentItem;

/// The details (shosai) of an item, only to be read. `DataManager::OpenItemInfo` opens it.
class ItemShosaiWin : public NoticeWindow {
 public:
  void Init(ItemID id);

 private:
  Link<PresentItem> icon{this, "icon"};
  Link<Label> item_name{this, "item_name"};
  Link<Label> description{this, "description"};
};

}  // namespace velumen
