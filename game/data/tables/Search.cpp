/*
 * Draws the index for `RandomWhere` here, so that Search.h need not include the engine's `Random`.
 */
#include "game/data/tables/Search.h"

#include "engine/Engine.h"
#include "engine/values/Random.h"

namespace velumen {

int detail::RandomBelow(std::size_t count) { return Service<Random>().Range(0, static_cast<int>(count)); }

}  // namespace velumen
