#include "engine/window/AppWindow.h"

#include <SDL.h>
#include <epoxy/egl.h>
#include <epoxy/gl.h>

#include <cmath>

#include "engine/Engine.h"
#include "engine/device/Device.h"
#include "engine/device/Notifications.h"
#include "engine/draw/Gpu.h"
#include "engine/draw/Png.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Screen.h"
#include "engine/text/Keyboard.h"
#include "engine/touch/Input.h"
#include "engine/values/DateTime.h"
#include "engine/window/InputEvents.h"
#include "engine/window/SeeOff.h"
#include "engine/window/x11/XServer.h"

namespace velumen {
namespace {

constexpr float kMostOfTheDesktop = 0.9f;
constexpr int kFramesWhileHidden = 10;

/// A driver of SDL's, none for its own choice, and whether that shall use EGL on X11.
struct Way {
  const char* driver;
  const char* egl_on_x11;
};
/// Some graphics drivers refuse one of these. GLX comes first on X11: without a graphics card it shows a
/// frame faster.
constexpr Way kWays[] = {{nullptr, "0"}, {"x11", "1"}, {"wayland", "1"}};

/// In seconds, as the server's clock goes.
double Now() { return TimeSpan::SinceBoot().TotalSeconds(); }

int Round(float number) { return static_cast<int>(std::lround(number)); }

[[noreturn]] void Fail(const std::string& what) {
  const std::string reason = SDL_GetError();
  SDL_Quit();
  throw std::runtime_error(what + ": " + reason);
}

Vec2 SizeBy(void (*ask)(SDL_Window*, int*, int*), SDL_Window* window) {
  int width = 1, height = 1;
  ask(window, &width, &height);
  return {static_cast<float>(width), static_cast<float>(height)};
}

}  // namespace

AppWindow::AppWindow(const std::string& title, bool tall) : tall(tall) {
  std::exception_ptr first_failure;
  for (const auto& [driver, egl_on_x11] : kWays) {
    // Also where a profile names the driver of another desktop than the one that runs.
    if (driver) SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, driver, SDL_HINT_OVERRIDE);
    SDL_SetHint(SDL_HINT_VIDEO_X11_FORCE_EGL, egl_on_x11);
    try {
      Open(title);
      return;
    } catch (const std::runtime_error&) {
      if (!first_failure) first_failure = std::current_exception();
    }
  }
  std::rethrow_exception(first_failure);
}

void AppWindow::Open(const std::string& title) {
  SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
  SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
  SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");
  SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");
  SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");
  OutliveXErrors();
  if (SDL_Init(SDL_INIT_VIDEO) != 0) Fail("there is no display");
  // Without a display SDL quietly draws to nowhere. That is only of use to whoever asked for it.
  if (SDL_GetCurrentVideoDriver() == std::string_view("offscreen") && !SDL_GetHint(SDL_HINT_VIDEODRIVER)) {
    SDL_SetError("./look draws without one");
    Fail("there is no display");
  }
  // By EGL on X11, SDL draws 8 bits a colour into a window like the desktop: noise, where that has others.
  SDL_DisplayMode desktop_mode;
  const bool is_usual =
      SDL_GetDesktopDisplayMode(0, &desktop_mode) == 0 && SDL_BITSPERPIXEL(desktop_mode.format) == 24;
  const std::string visual = is_usual ? "" : EightBitVisual();
  const bool by_egl = SDL_GetHintBoolean(SDL_HINT_VIDEO_X11_FORCE_EGL, SDL_FALSE);
  SDL_SetHint(SDL_HINT_VIDEO_X11_WINDOW_VISUALID, by_egl ? visual.c_str() : "");
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
  SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
  // The least: where there are more, SDL takes those. A desktop of 16 bits has no more.
  for (const auto part : {SDL_GL_RED_SIZE, SDL_GL_GREEN_SIZE, SDL_GL_BLUE_SIZE}) SDL_GL_SetAttribute(part, 5);

  Vec2 size{Screen::kWidth, tall ? Screen::kTallHeight : Screen::kHeight};
  if (SDL_Rect desktop; SDL_GetDisplayUsableBounds(0, &desktop) == 0) {
    size = size * std::min(1.0f, kMostOfTheDesktop * static_cast<float>(desktop.h) / size.y);
  }
  window =
      SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, Round(size.x),
                       Round(size.y), SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
  if (!window) Fail("no window could be opened");
  context = SDL_GL_CreateContext(window);
  if (!context) Fail("there is no OpenGL ES 3");
  // Where GLX has none, SDL takes EGL by itself, but not that visual. The next way does.
  if (!by_egl && !visual.empty() && eglGetCurrentContext()) Fail("GLX has no OpenGL ES 3");
  SDL_SetWindowMinimumSize(window, Round(Screen::kWidth / 4), Round(Screen::kHeight / 4));
  SDL_StopTextInput();
}

AppWindow::~AppWindow() {
  SDL_GL_DeleteContext(context);
  SDL_DestroyWindow(window);
  SDL_Quit();
}

void AppWindow::Run() {
  Engine& engine = Engine::Get();
  struct Owner : Living {
  } running;
  engine.At(Engine::Step::Drawing).Add(&running, [this] { Show(); });
  Service<Screen>().SetTall(tall);
  FitScreen();

  const Device& device = Service<Device>();
  for (double last = Now(), due = last; !device.wants_to_quit;) {
    const int milliseconds = static_cast<int>((due - Now()) * 1000);
    SDL_Event event;
    if (milliseconds > 0 && SDL_WaitEventTimeout(&event, milliseconds)) {
      Take(event);
      continue;
    }
    while (SDL_PollEvent(&event)) Take(event);
    const double now = Now();
    due = std::max(now, due + 1.0 / (hidden ? kFramesWhileHidden : std::max(device.frame_rate, 1)));
    engine.Frame(now - std::exchange(last, now));
    FollowCaret();
    Service<Notifications>().KeepWatch(hidden || !(SDL_GetWindowFlags(window) & SDL_WINDOW_INPUT_FOCUS));
  }
  // The window stays up meanwhile: without it, who starts the game anew would find its folder taken.
  hidden = true;
  SeeOff();
}

void AppWindow::SetIcon(const Picture& icon) {
  constexpr int kPixelBytes = 4;
  std::vector<std::uint8_t> pixels = StraightPixels(icon);
  SDL_Surface* surface =
      SDL_CreateRGBSurfaceWithFormatFrom(pixels.data(), icon.width, icon.height, 8 * kPixelBytes,
                                         kPixelBytes * icon.width, SDL_PIXELFORMAT_RGBA32);
  SDL_SetWindowIcon(window, surface);
  SDL_FreeSurface(surface);
}

void AppWindow::ShowNothing() {
  glClear(GL_COLOR_BUFFER_BIT);
  SDL_GL_SwapWindow(window);
}

void AppWindow::Take(const SDL_Event& event) {
  if (event.type == SDL_QUIT) Service<Device>().wants_to_quit = true;
  if (event.type == SDL_WINDOWEVENT) TakeWindowEvent(event);
  if (event.type == SDL_KEYDOWN && event.key.keysym.sym == SDLK_F5) OnReload.Fire();
  HandOverInput(event, SizeBy(SDL_GetWindowSize, window), screen_in_window);
}

void AppWindow::TakeWindowEvent(const SDL_Event& event) {
  switch (event.window.event) {
    case SDL_WINDOWEVENT_SIZE_CHANGED:
      return FitScreen();
    case SDL_WINDOWEVENT_EXPOSED:
      must_show = true;
      return;
    case SDL_WINDOWEVENT_FOCUS_LOST:
      // Some input methods would now send the word once more.
      kept_word = Service<Keyboard>().KeepWord();
      if (kept_word) SDL_StopTextInput();
      return Service<Input>().CancelTouches();
    case SDL_WINDOWEVENT_FOCUS_GAINED:
      kept_word = false;
      return;
    case SDL_WINDOWEVENT_MINIMIZED:
    case SDL_WINDOWEVENT_HIDDEN:
      return SetHidden(true);
    case SDL_WINDOWEVENT_RESTORED:
    case SDL_WINDOWEVENT_MAXIMIZED:
    case SDL_WINDOWEVENT_SHOWN:
      return SetHidden(false);
  }
}

void AppWindow::SetHidden(bool on) {
  if (std::exchange(hidden, on) != on) Engine::Get().SetPaused(on);
  must_show = true;
}

void AppWindow::FitScreen() {
  const Vec2 pixels = SizeBy(SDL_GL_GetDrawableSize, window);
  const float to_window = SizeBy(SDL_GetWindowSize, window).x / pixels.x;
  Screen& screen = Service<Screen>();
  screen_in_pixels = Letterbox(screen.Size(), pixels);
  screen_in_window = {screen_in_pixels.min * to_window, screen_in_pixels.max * to_window};
  screen.SetPixelScale(screen_in_pixels.Height() / screen.Size().y);
  must_show = true;
}

void AppWindow::FollowCaret() {
  const std::optional<Rect> now = Service<Keyboard>().Caret();
  if (!kept_word && now.has_value() != (SDL_IsTextInputActive() == SDL_TRUE)) {
    now ? SDL_StartTextInput() : SDL_StopTextInput();
    if (now && Service<Keyboard>().TakeKeptWord()) {
      // Some input methods only now send the word that the last field has kept already.
      SDL_PumpEvents();
      SDL_FlushEvents(SDL_TEXTEDITING, SDL_TEXTINPUT);
    }
  }
  if (!now || std::exchange(caret, *now) == *now) return;
  const Rect area = WindowToScreen(screen_in_window).Inverse().Map(caret);
  const SDL_Rect place{Round(area.min.x), Round(area.min.y), Round(area.Width()), Round(area.Height())};
  SDL_SetTextInputRect(&place);
}

void AppWindow::Show() {
  if (hidden) return;
  Renderer& renderer = Service<Renderer>();
  const bool changed = renderer.Draw();
  if (!std::exchange(must_show, false) && !changed) return;
  const int interval = Service<Device>().vertical_sync ? 1 : 0;
  if (std::exchange(swap_interval, interval) != interval) SDL_GL_SetSwapInterval(interval);
  Service<Gpu>().Present(*renderer.ScreenTexture(), screen_in_pixels);
  SDL_GL_SwapWindow(window);
}

}  // namespace velumen
