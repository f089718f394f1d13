#pragma once

#include "engine/text/Label.h"

namespace velumen {

/// Where a label's characters stand, from its pivot: for effects on single letters.
struct TextCharPosGetter {
  const Label& text;

  Vec2 GetCharCenterPos(int index) const { return text.CharacterBounds(index).Centre(); }
  Vec2 GetCharLeftBottomPos(int index) const { return text.CharacterBounds(index).min; }
  Vec2 GetLastCharRightTopPos() const {
    return text.CharacterCount() > 0 ? text.CharacterBounds(text.CharacterCount() - 1).max : Vec2{};
  }
};

}  // namespace velumen
