#pragma once

#include "engine/objects/Component.h"
#include "engine/templates/Link.h"
#include "game/rovora/climb/DungeonMap.h"

namespace velumen {

class Image;
class QxButton;

/// The white picture that stands for a kind of room; empty if there is none.
std::string RoomSign(RoomType kind, int disaster_rank = 0);

/// A room on the map: a window in the tower's wall, lit by its state.
class RoomContent : public Component {
 public:
  void Init(const DungeonRoom& room);
  /// Cross-fades to the look of that state.
  void SetAnimation(RoomState to, float delay = 0);
  /// The party stands in it, so it is lit and shows no sign.
  void SetOccupied(bool on);
  Ref<QxButton> Button() const;

 private:
  void ShowLook(float delay);

  Link<Image> baseIcon{this, "baseIcon"}, former{this, "former"}, iconImage{this, "iconImage"};
  Link<Object> effect_selectable{this, "effect_selectable"}, effect_selected{this, "effect_selected"};

  bool is_large = false, is_battle = false, is_occupied = false;
  RoomState state = RoomState::normal;
  std::string look;
};

}  // namespace velumen
