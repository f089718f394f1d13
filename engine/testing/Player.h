#pragma once

#include <string_view>

#include "engine/objects/Object.h"
#include "engine/touch/Input.h"

namespace velumen {

/// What a player does, for tests and showings. All of it goes through the real input and hit test, and plays
/// the frames that it takes. What can't be done throws, with the reason.
namespace player {

/// The active object with this name, or this end of a path ("filter/closeButton"). Of several, the one that a
/// finger reaches.
Ref<Object> Find(std::string_view name);
/// Whether there is one, and a finger in its middle would land on it or on something it holds.
bool CanTouch(std::string_view name);

/// Throws if the object is not there, something covers it, or its canvas group is not interactable. The frame
/// of the click is the last that is played; buttons rest for 0.3 s after it.
void Tap(std::string_view name);
void Tap(const Ref<Object>& object);
void Hold(std::string_view name, double seconds);
/// Whatever is there.
void TapAt(Vec2 screen_point);

/// At an even speed, and lifts the finger in full flight unless it is to `rest` so many seconds first.
void Drag(Vec2 from, Vec2 to, double seconds = 0.25, double rest = 0);
void Drag(const char* name, Vec2 by, double seconds = 0.25, double rest = 0);

void PressKey(Key key);

/// The middle of the object on the screen.
Vec2 PointOf(const Ref<Object>& object);

}  // namespace player

}  // namespace velumen
