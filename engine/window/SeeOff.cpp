/*
 * Keeps the engine running in short, paused frames while the program closes, until the requests
 * have gone quiet or the time is up.
 */
#include "engine/window/SeeOff.h"

#include <chrono>

#include "engine/Engine.h"
#include "engine/device/Device.h"
#include "engine/network/Http.h"
#include "engine/text/Keyboard.h"

namespace velumen {

void SeeOff(double longest) {
  constexpr double kGlance = 0.01;
  constexpr int kCalmFrames = 3;  // whoever hears an answer may send the next request a frame later
  const auto begin = std::chrono::steady_clock::now();
  const auto waited = [&] {
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - begin).count();
  };

  Engine& engine = Engine::Get();
  Service<Device>().wants_to_quit = true;
  Service<Keyboard>().EndEditing();
  engine.SetPaused(true);
  for (int calm = 0; calm < kCalmFrames && waited() < longest; ++calm) {
    if (Service<Http>().IsTelling()) {
      engine.news.WaitForNews(kGlance);
      // The loop's increment follows, so this busy pass counts as the first of the three, and two
      // quiet ones must come after it.
      calm = 0;
    }
    engine.Frame(kGlance);
  }
}

}  // namespace velumen
