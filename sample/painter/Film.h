#pragma once

#include "engine/base/Bytes.h"
#include "sample/Language.h"
#include "sample/painter/Catalogue.h"

namespace velumen::sample {

/// An MP4 without sound, in which the recipe's picture grows by 4 % and back, so that it can loop.
Bytes MakeFilm(const Recipe& recipe, Language language);

}  // namespace velumen::sample
