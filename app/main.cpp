/*
 * Reads the options and runs a single mode with them. The exit code is 0 for success, 1 for a
 * failure and 2 for arguments that are not valid.
 */
#include <cstdlib>
#include <iostream>

#include "app/Look.h"
#include "app/Options.h"
#include "app/Play.h"
#include "app/Random.h"
#include "app/Walk.h"
#include "engine/base/Terminal.h"

int main(int count, char** arguments) {
  using namespace velumen;
  // An old advice for remote displays that many profiles still follow. OpenGL ES 3 cannot be drawn that way.
  unsetenv("LIBGL_ALWAYS_INDIRECT");
  try {
    const Options options = Options::Parse({arguments + 1, arguments + count});
    if (options.help) {
      std::cout << Options::kUsage;
      return 0;
    }
    log::PrintMessages(options.debug);
    // The order decides when several modes are asked for: random runs, then look, then walk.
    if (options.random_runs > 0) return PlayAtRandom(options) ? 0 : 1;
    if (options.look) return Look(options) ? 0 : 1;
    if (options.walk) return Walk(options) ? 0 : 1;
    Play(options);
    return 0;
  } catch (const std::invalid_argument& error) {
    // Caught ahead of its base `std::exception`, which would give 1 and no usage.
    std::cerr << error.what() << "\n" << Options::kUsage;
    return 2;
  } catch (const std::exception& error) {
    std::cerr << error.what() << "\n";
    return 1;
  }
}
