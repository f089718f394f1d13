#pragma once

#include "app/Options.h"

namespace velumen {

/// Runs of the random player (game/workbench/RandomPlayer.h), from home or from each showing that `options`
/// names. It prints what went wrong, and gives whether nothing did.
bool PlayAtRandom(const Options& options);

/// One run: so many steps, now and then a restart, the way out, and that again. The seed chooses the account
/// and the day. Throws what goes wrong.
void PlayAtRandomFromHome(int seed, int rounds);

}  // namespace velumen
