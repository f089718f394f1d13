#pragma once

#include <string>

/// What SDL leaves undone on X11. In a folder of its own, because Xlib's header brings macros like `None`.
namespace velumen {

/// Xlib ends the process at the first X error, such as that of a server which lets nobody draw by GLX. From
/// now on it goes on. Call it before `SDL_Init`: SDL's own handler calls the one that it found.
void OutliveXErrors();

/// The id of a visual with 8 bits for each colour, on a desktop that has more or fewer. Empty on all others,
/// and if the server has none.
std::string VisualUnlikeTheDesktop();

}  // namespace velumen
