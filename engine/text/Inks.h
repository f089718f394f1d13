#pragma once

#include <functional>

#include "engine/base/Color.h"

namespace velumen {

/// With what words are written that name their own colour. The game may mix its own: `Service<Inks>()`.
struct Inks {
  /// `beside`: the colour of the label round the words.
  std::function<Color(Color named, Color beside)> mix = [](Color named, Color) { return named; };
};

}  // namespace velumen
