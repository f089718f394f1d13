#pragma once

#include "engine/Engine.h"

namespace velumen {

/// While `is_endless`, a job, a file or a request is waited for on the spot, and its result comes in the next
/// frame. So the same deeds lead to the same frames, however busy the machine is: for walks and the random
/// player.
struct Patience {
  bool is_endless = false;
};

}  // namespace velumen
