#pragma once

#include "game/rovora/tables/RovoraDungeonTables.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class Image;
class Label;

/// What a room does, after a long press on it.
class RoomDetailWindow : public QxWindow {
 public:
  void Init(const RovoraDungeonMap::Info& room, DungeonId dungeon);

 private:
  Link<Image> paper{this, "paper"}, iconImage{this, "iconImage"};
  Link<Label> roomTypeName{this, "title"}, detailText{this, "detailText"};
};

/// "暖泉"
std::string RoomTypeName(RoomType kind);

}  // namespace velumen
