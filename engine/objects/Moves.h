#pragma once

#include "engine/objects/Object.h"
#include "engine/time/Tween.h"

namespace velumen {

/// Tweens for an object's place. Each owns one value, so x and y can go their own ways at the same time.

Tween MoveTo(const Ref<Object>& object, Vec2 anchored, float seconds);
Tween MoveToX(const Ref<Object>& object, float anchored, float seconds);
Tween MoveToY(const Ref<Object>& object, float anchored, float seconds);
Tween MoveLocalTo(const Ref<Object>& object, Vec2 local, float seconds);
Tween MoveLocalToX(const Ref<Object>& object, float local, float seconds);
Tween MoveLocalToY(const Ref<Object>& object, float local, float seconds);

Tween ScaleTo(const Ref<Object>& object, Vec2 scale, float seconds);
Tween ScaleToX(const Ref<Object>& object, float scale, float seconds);
Tween ScaleToY(const Ref<Object>& object, float scale, float seconds);

Tween ResizeTo(const Ref<Object>& object, Vec2 size, float seconds);
Tween ResizeToWidth(const Ref<Object>& object, float width, float seconds);
Tween ResizeToHeight(const Ref<Object>& object, float height, float seconds);
Tween MovePivotTo(const Ref<Object>& object, Vec2 pivot, float seconds);

/// To an angle, the shortest way round.
Tween TurnTo(const Ref<Object>& object, float degrees, float seconds);
/// To an angle as a mere number: from 0 to -720 it goes round twice.
Tween SpinTo(const Ref<Object>& object, float degrees, float seconds);
/// About the vertical axis, as a card is turned over.
Tween FlipTo(const Ref<Object>& object, float degrees, float seconds);

}  // namespace velumen
