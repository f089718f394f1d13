#pragma once

#include <string>

#include "app/Options.h"

namespace velumen {

namespace sample {
class Server;
}

/// Plays the game as a new player does, with taps and typing, on a new device and against a sample server of
/// its own: from the splash through registration and tutorial to home; then starts it again and logs in. It
/// needs no display. Throws where it gets stuck, and if the game logs an error on the way.
///
/// With `options.picture` it draws each station into that folder.
void Walk(const Options& options);

/// The same against a server that was told to fail somewhere behind the registration. Errors are in order
/// then, and the player answers their dialogs.
void WalkThroughTrouble(const sample::Server& server);

}  // namespace velumen
