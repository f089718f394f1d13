/*
 * Shows a smoothed frame time and the rate that follows from it, measured on the engine's real
 * clock. The start notes the time, so the first frame is not measured from zero.
 */
#include "game/resources/scenes/FrameTimeDisplay.h"

#include "engine/Engine.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"

namespace velumen {
namespace {

const Registered<FrameTimeDisplay> registered;

constexpr float kSmoothing = 0.1f;

}  // namespace

void FrameTimeDisplay::OnStart() { last_frame_at = Engine::Get().time.real; }

void FrameTimeDisplay::OnFrame() {
  const double now = Engine::Get().time.real;
  // Each frame moves the value a tenth of the way to the new one: at 16 ms, a frame of 36 ms gives
  // 18 ms.
  deltaTime += (static_cast<float>(now - std::exchange(last_frame_at, now)) - deltaTime) * kSmoothing;
  // Also keeps the rate from dividing by zero.
  if (deltaTime > 0) label->SetText(Format("{0:0.0} ms ({1:0} fps)  ", deltaTime * 1000, 1 / deltaTime));
}

}  // namespace velumen
