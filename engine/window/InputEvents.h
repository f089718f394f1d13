#pragma once

#include "engine/base/Matrix.h"

union SDL_Event;

namespace velumen {

/// The largest rectangle of that shape in the middle of the window, in whole pixels.
Rect Letterbox(Vec2 shape, Vec2 window);

/// From a window's coordinates (y down) to screen points, if the screen stands there in the window.
Matrix WindowToScreen(const Rect& screen_in_window);

/// Gives what mouse, fingers and keys did to `Input` and `Keyboard`. Other events are left alone.
void HandOverInput(const SDL_Event& event, Vec2 window_size, const Rect& screen_in_window);

}  // namespace velumen
