/*
 * Feeds made-up SDL presses to `HandOverInput` and checks, a frame later, what `Input` makes of
 * them.
 */
#include <SDL_events.h>

#include "engine/testing/EngineFixture.h"
#include "engine/touch/Input.h"
#include "engine/window/InputEvents.h"

namespace velumen {
namespace {

using InputEventsTest = EngineFixture;

TEST_F(InputEventsTest, MouseAndFingersCountInScreenUnitsAndNotOnTheBlackBars) {
  const Vec2 window{1000, 640};
  const Rect screen = Letterbox({720, 1280}, window);
  // The height allows a scale of 640 / 1280 = 0.5, so the screen is 360 wide and 320 stays black
  // on either side.
  EXPECT_EQ(screen, (Rect{{320, 0}, {680, 640}}));
  const std::function<SDL_Event(int, int)> presses[] = {
      [](int x, int y) {
        return SDL_Event{.button = {.type = SDL_MOUSEBUTTONDOWN, .button = SDL_BUTTON_LEFT, .x = x, .y = y}};
      },
      [&](int x, int y) {
        return SDL_Event{.tfinger = {.type = SDL_FINGERDOWN, .x = x / window.x, .y = y / window.y}};
      }};
  for (const auto& press : presses) {
    Input& input = Service<Input>();
    HandOverInput(press(100, 20), window, screen);
    PlayFrames();
    EXPECT_FALSE(input.IsHeld());
    HandOverInput(press(330, 20), window, screen);
    PlayFrames();
    EXPECT_TRUE(input.IsHeld());
    // (330 - 320) / 0.5 = 20 points from the left edge, which is 20 - 360 = -340 from the middle.
    EXPECT_NEAR(input.Position().x, -340, 0.1);
    EXPECT_NEAR(input.Position().y, 600, 0.1);
    // Otherwise the finger's turn would begin with the mouse still held.
    input.CancelTouches();
    PlayFrames();
  }
}

}  // namespace
}  // namespace velumen
