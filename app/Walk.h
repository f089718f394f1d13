#pragma once

#include "app/Options.h"

namespace velumen {

/// Plays every stretch (game/workbench/Stretch.h), or those that `options.names` names. One that gets stuck
/// says why, and the next begins; gives whether all came to their end.
bool Walk(const Options& options);

}  // namespace velumen
