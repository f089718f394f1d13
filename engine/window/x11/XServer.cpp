#include "engine/window/x11/XServer.h"

#include <X11/Xlib.h>
#include <X11/Xutil.h>

#include <memory>

namespace velumen {

void OutliveXErrors() {
  XSetErrorHandler([](Display*, XErrorEvent*) { return 0; });
}

std::string VisualUnlikeTheDesktop() {
  constexpr int kUsual = 24, kWithAlpha = 32;
  const std::unique_ptr<Display, int (*)(Display*)> display(XOpenDisplay(nullptr), XCloseDisplay);
  if (!display) return "";
  const int screen = DefaultScreen(display.get());
  XVisualInfo visual;
  const bool is_there = DefaultDepth(display.get(), screen) != kUsual &&
                        (XMatchVisualInfo(display.get(), screen, kUsual, TrueColor, &visual) ||
                         XMatchVisualInfo(display.get(), screen, kWithAlpha, TrueColor, &visual));
  return is_there ? std::to_string(visual.visualid) : "";
}

}  // namespace velumen
