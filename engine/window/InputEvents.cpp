/*
 * Turns SDL events into presses, moves, keys and text for the engine. HandOverInput is the way in:
 * it maps window coordinates to the screen's through WindowToScreen and passes them to Input,
 * while text goes to Keyboard. Keys go to one or the other, depending on whether there is a caret.
 * The rectangle it is given must fit the present window; AppWindow derives it from Letterbox
 * whenever the size changes.
 */
#include "engine/window/InputEvents.h"

#include <SDL.h>

#include <cmath>
#include <optional>

#include "engine/Engine.h"
#include "engine/draw/Screen.h"
#include "engine/text/Keyboard.h"
#include "engine/touch/Input.h"

namespace velumen {
namespace {

// The mouse is finger 0; touches are numbered from 1, so the two never clash.
constexpr int kMouse = 0;

std::optional<EditKey> EditKeyOf(const SDL_Keysym& key) {
  constexpr std::pair<SDL_Keycode, EditKey> kAlone[] = {
      {SDLK_LEFT, EditKey::Left},           {SDLK_RIGHT, EditKey::Right},
      {SDLK_HOME, EditKey::Home},           {SDLK_END, EditKey::End},
      {SDLK_DELETE, EditKey::Delete},       {SDLK_RETURN, EditKey::Enter},
      {SDLK_BACKSPACE, EditKey::Backspace}, {SDLK_KP_ENTER, EditKey::Enter},
      {SDLK_ESCAPE, EditKey::Escape},       {SDLK_TAB, EditKey::Tab}};
  constexpr std::pair<SDL_Keycode, EditKey> kWithControl[] = {{SDLK_a, EditKey::SelectAll},
                                                              {SDLK_c, EditKey::Copy},
                                                              {SDLK_x, EditKey::Cut},
                                                              {SDLK_v, EditKey::Paste}};
  // These match whatever modifiers are held, so Shift with an arrow is still that arrow;
  // HandOverKey passes Shift on separately.
  for (const auto& [code, edit] : kAlone) {
    if (code == key.sym) return edit;
  }
  for (const auto& [code, edit] : kWithControl) {
    if (code == key.sym && key.mod & KMOD_CTRL) return edit;
  }
  return std::nullopt;
}

/// While somebody types, Escape ends the typing and leaves the window open.
void HandOverKey(const SDL_KeyboardEvent& event) {
  const Keyboard& keyboard = Service<Keyboard>();
  if (keyboard.Caret()) {
    // Keys without an edit meaning are dropped here, as typed letters arrive as SDL_TEXTINPUT.
    if (const auto key = EditKeyOf(event.keysym)) keyboard.Press(*key, event.keysym.mod & KMOD_SHIFT);
  } else if (!event.repeat && (event.keysym.sym == SDLK_ESCAPE || event.keysym.sym == SDLK_AC_BACK)) {
    // Repeats are left out, so holding the key down goes back only once.
    Service<Input>().PressKey(Key::Back);
  }
}

void HandOverFinger(const SDL_TouchFingerEvent& event, Vec2 at) {
  // SDL's finger ids have 64 bits. Keeping the low 24 and adding 1 gives 1 to 16777216, which fits
  // an int.
  const int finger = kMouse + 1 + static_cast<int>(event.fingerId & 0xFFFFFF);
  // Only a press must lie on the screen. Moves and releases pass from anywhere, so a drag that
  // ends in the margin is still let go.
  if (event.type == SDL_FINGERDOWN && Service<Screen>().Bounds().Contains(at))
    Service<Input>().Press(finger, at);
  if (event.type == SDL_FINGERMOTION) Service<Input>().Move(finger, at);
  if (event.type == SDL_FINGERUP) Service<Input>().Release(finger, at);
}

}  // namespace

// The largest rectangle of the given shape, centred in the window and in whole units. For a shape
// of 9 by 16 in 1000 by 800, the height is min(800, 1778) = 800, the width 450 and the corner
// (275, 0). The height is at least 1 because WindowToScreen divides by it.
Rect Letterbox(Vec2 shape, Vec2 window) {
  const float height = std::max(1.0f, std::min(window.y, std::round(window.x * shape.y / shape.x)));
  const Vec2 size{std::round(height * shape.x / shape.y), height};
  const Vec2 corner{std::floor((window.x - size.x) / 2), std::floor((window.y - size.y) / 2)};
  return {corner, corner + size};
}

// The window's y runs down and the screen's up, hence the negative scale. The offset puts the
// rectangle's centre at (0, 0): at scale 2 with the centre at (225, 400), the point (225, 300)
// becomes (0, 200).
Matrix WindowToScreen(const Rect& screen_in_window) {
  const float scale = Service<Screen>().Size().y / screen_in_window.Height();
  return Matrix::Scaling({scale, -scale}, screen_in_window.Centre() * Vec2{-scale, scale});
}

void HandOverInput(const SDL_Event& event, Vec2 window_size, const Rect& screen_in_window) {
  const auto point = [&](auto x, auto y) {
    return WindowToScreen(screen_in_window).Map(Vec2{static_cast<float>(x), static_cast<float>(y)});
  };
  Input& input = Service<Input>();
  switch (event.type) {
    case SDL_MOUSEBUTTONDOWN: {
      const Vec2 at = point(event.button.x, event.button.y);
      const bool on_screen = Service<Screen>().Bounds().Contains(at);
      if (event.button.button == SDL_BUTTON_LEFT && on_screen) input.Press(kMouse, at);
      if (event.button.button == SDL_BUTTON_X1) input.PressKey(Key::Back);
      return;
    }
    case SDL_MOUSEBUTTONUP:
      if (event.button.button == SDL_BUTTON_LEFT)
        input.Release(kMouse, point(event.button.x, event.button.y));
      return;
    case SDL_MOUSEMOTION:
      // Without the left button held, the mouse is only hovering, which no finger can do.
      if (event.motion.state & SDL_BUTTON_LMASK) input.Move(kMouse, point(event.motion.x, event.motion.y));
      return;
    case SDL_MOUSEWHEEL:
      return input.Wheel(point(event.wheel.mouseX, event.wheel.mouseY), event.wheel.preciseY);
    case SDL_FINGERDOWN:
    case SDL_FINGERMOTION:
    case SDL_FINGERUP:
      // SDL gives touches as fractions of the window, 0 to 1, so they are scaled to its size
      // first.
      return HandOverFinger(event.tfinger,
                            point(event.tfinger.x * window_size.x, event.tfinger.y * window_size.y));
    case SDL_KEYDOWN:
      return HandOverKey(event.key);
    case SDL_TEXTINPUT:
      return Service<Keyboard>().Type(event.text.text);
    case SDL_TEXTEDITING:
      return Service<Keyboard>().Compose(event.edit.text);
    case SDL_TEXTEDITING_EXT:
      Service<Keyboard>().Compose(event.editExt.text);
      // The text of an extended event is allocated by SDL and belongs to the receiver, so it is
      // freed once Compose has had it.
      return SDL_free(event.editExt.text);
  }
}

}  // namespace velumen
