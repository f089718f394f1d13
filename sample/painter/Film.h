#pragma once

#include "engine/base/Bytes.h"
#include "sample/Language.h"
#include "sample/painter/Catalogue.h"

namespace velumen::sample {

/// An MP4 without sound, in which the recipe's picture grows by 4 % and back, so that it can loop.
/// With `shots=NAME` it shows NAME_shot_1, NAME_shot_2, … in turn, each under NAME_words_1, NAME_words_2, …
Bytes MakeFilm(const Recipe& recipe, Language language);

}  // namespace velumen::sample
