/*
 * Replaces Xlib's fatal error handler with one that ignores the error, and asks the default
 * screen, over a connection of its own, for a TrueColor visual, depth 24 before 32.
 */
#include "engine/window/x11/XServer.h"

#include <X11/Xlib.h>
#include <X11/Xutil.h>

#include <memory>

namespace velumen {

void OutliveXErrors() {
  XSetErrorHandler([](Display*, XErrorEvent*) { return 0; });
}

std::string EightBitVisual() {
  const std::unique_ptr<Display, int (*)(Display*)> display(XOpenDisplay(nullptr), XCloseDisplay);
  if (!display) return "";
  for (const int depth : {24, 32}) {
    XVisualInfo visual;
    if (XMatchVisualInfo(display.get(), DefaultScreen(display.get()), depth, TrueColor, &visual))
      return std::to_string(visual.visualid);
  }
  return "";
}

}  // namespace velumen
