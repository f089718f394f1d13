#pragma once

#include <string>

/// What SDL leaves undone on X11. In a folder of its own, because Xlib's header brings macros like `None`.
namespace velumen {

/// Xlib ends the process at the first X error, such as that of a server which lets nobody draw by GLX. From
/// now on it goes on. Call it before `SDL_Init`: SDL's own handler calls the one that it found.
void OutliveXErrors();

/// The id of a visual with 8 bits for each colour. Empty if the server has none, or there is none.
std::string EightBitVisual();

}  // namespace velumen
