#pragma once

#include "engine/values/Json.h"

namespace velumen::sample {

/// Gives a copy of a card limit breaks and experience, as far as it can take them, and the level and the
/// lesson bonuses that go with that.
void RaiseCard(Json& card, double gained_exp, int gained_breaks);

}  // namespace velumen::sample
