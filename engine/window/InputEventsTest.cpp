#include <SDL_events.h>

#include "engine/testing/EngineFixture.h"
#include "engine/touch/Input.h"
#include "engine/window/InputEvents.h"

namespace velumen {
namespace {

using InputEventsTest = EngineFixture;

TEST_F(InputEventsTest, TheMouseCountsInScreenUnitsAndNotOnTheBlackBars) {
  const Vec2 window{1000, 640};
  const Rect screen = Letterbox({720, 1280}, window);
  EXPECT_EQ(screen, (Rect{{320, 0}, {680, 640}}));
  const auto press = [&](int x, int y) {
    HandOverInput({.button = {.type = SDL_MOUSEBUTTONDOWN, .button = SDL_BUTTON_LEFT, .x = x, .y = y}},
                  window, screen);
    PlayFrames();
  };
  press(100, 20);
  EXPECT_FALSE(Service<Input>().IsHeld());
  press(330, 20);
  EXPECT_TRUE(Service<Input>().IsHeld());
  EXPECT_EQ(Service<Input>().Position(), (Vec2{-340, 600}));
}

}  // namespace
}  // namespace velumen
