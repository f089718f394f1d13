#pragma once

#include <gtest/gtest.h>

#include <string>
#include <vector>

#include "engine/Engine.h"
#include "engine/base/Log.h"

namespace velumen {

/// An engine on the test clock, with an empty scene. An error or exception that is logged fails the test,
/// unless the test asks for it with `TakeErrors`.
class EngineFixture : public testing::Test, public Living {
 protected:
  EngineFixture();
  ~EngineFixture() override;

  void Play(double seconds) { engine.Play(seconds); }
  void PlayFrames(int count = 1);
  /// Plays until the condition holds. Gives false if it did not within so many seconds of game time.
  [[nodiscard]] bool PlayUntil(const std::function<bool()>& condition, double most = 60);

  /// The errors and exceptions logged since the last call, one a line.
  std::string TakeErrors();

  Engine engine;
  Ref<Object> scene;

 private:
  std::string errors;
};

}  // namespace velumen
