#pragma once

#include "engine/values/Json.h"
#include "sample/server/books/Rows.h"

namespace velumen::sample {

/// Who else plays in the sample world: players.csv. A row's `Id` is their friend code.
const Rows& OtherPlayers();
/// As answers write another player.
Json PlayerAsJson(const Row& player);

}  // namespace velumen::sample
