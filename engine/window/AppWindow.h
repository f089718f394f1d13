#pragma once

#include <string>

#include "engine/assets/Picture.h"
#include "engine/base/Rect.h"
#include "engine/objects/Event.h"

struct SDL_Window;
union SDL_Event;

namespace velumen {

/// The program's window on the desktop, shaped like a phone. Make it before the engine: the textures that the
/// engine frees at its end belong to this window's context.
class AppWindow {
 public:
  /// Throws if there is no display, or no OpenGL ES 3 on it.
  AppWindow(const std::string& title, bool tall);
  ~AppWindow();
  AppWindow(const AppWindow&) = delete;

  /// Runs the engine's frames until the window is closed or the game wants to quit, and then sees the game
  /// off. While nothing changes it draws nothing and sleeps between the frames.
  void Run();

  /// What the desktop shows for it in its panel and where windows are switched.
  void SetIcon(const Picture& icon);

  /// One black frame, without an engine: the measure for how fast a start can be.
  void ShowNothing();

  /// F5 was pressed.
  Event<> OnReload;

 private:
  void Open(const std::string& title);
  void Take(const SDL_Event& event);
  void TakeWindowEvent(const SDL_Event& event);
  void FitScreen();
  void SetHidden(bool on);
  void FollowCaret();
  void Show();

  SDL_Window* window = nullptr;
  void* context = nullptr;
  bool tall;
  Rect screen_in_window;  // in the window's coordinates, y down
  Rect screen_in_pixels;
  bool hidden = false;
  bool must_show = true;
  int swap_interval = -1;
  Rect caret;
  bool kept_word = false;  // as the window was left; the input method rests until the player is back
};

}  // namespace velumen
