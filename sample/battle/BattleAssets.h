#pragma once

#include <optional>
#include <string_view>

#include "engine/base/Bytes.h"

namespace velumen::sample {

/// The bundles of a battle that are no pictures: each wizard's and each Disaster's magic (game/battle/rig/
/// Magic.h), and how the Disasters are filmed (the two .json files here). None for any other name.
std::optional<Bytes> BattleBundle(std::string_view name);

}  // namespace velumen::sample
