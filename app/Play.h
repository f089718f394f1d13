#pragma once

#include "app/Options.h"

namespace velumen {

/// Runs the game in a window until the player closes it.
void Play(const Options& options);

}  // namespace velumen
