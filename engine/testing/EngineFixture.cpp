/*
 * Sets up an engine with an empty scene for a test, moves its clock by hand and gathers logged
 * errors as text. The listener that fills `errors` is in place before the scene is loaded, so
 * errors from loading count as well.
 */
#include "engine/testing/EngineFixture.h"

namespace velumen {
namespace {

constexpr double kFrame = 1.0 / 60;

}  // namespace

EngineFixture::EngineFixture() {
  log::OnEntry().Add(this, [this](const LogEntry& entry) {
    if (entry.kind >= LogKind::Error) errors += entry.text + "  (" + entry.origin + ")\n";
  });
  engine.scenes.Define("Test", [this](Object& root) { scene = &root; });
  engine.scenes.Load("Test");
  engine.Frame(0);
}

EngineFixture::~EngineFixture() {
  // Checked in the body of the destructor, while the engine and `errors` still exist.
  EXPECT_EQ(TakeErrors(), "") << "errors were logged that the test did not ask for";
  EndLife();
}

void EngineFixture::PlayFrames(int count) {
  for (int i = 0; i < count; ++i) engine.Frame(kFrame);
}

// The condition is asked before the clock, so one that holds at once plays no frame, and one that
// comes true in the last frame still counts.
bool EngineFixture::PlayUntil(const std::function<bool()>& condition, double most) {
  const double end = engine.time.game + most;
  while (!condition()) {
    if (engine.time.game >= end) return false;
    engine.Play(kFrame);
  }
  return true;
}

std::string EngineFixture::TakeErrors() {
  // Comes first, so that entries it delivers are in `errors` before that is emptied.
  log::DeliverFromThreads();
  return std::exchange(errors, {});
}

}  // namespace velumen
