#pragma once

#include "app/Options.h"

namespace velumen {

/// Runs of the random player (game/workbench/RandomPlayer.h), from home or from each showing that `options`
/// names. It prints what went wrong, and gives whether nothing did.
bool PlayAtRandom(const Options& options);

/// One run: so many steps with the sample account, then the way out, and that again. Throws what goes wrong.
void PlayAtRandomFromHome(int seed, int rounds, const Options& options = {});

}  // namespace velumen
