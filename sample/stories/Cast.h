#pragma once

#include <string>
#include <vector>

namespace velumen::sample {

/// Somebody who can speak in a story.
struct Actor {
  int id = 0;       ///< also that of the icon
  std::string key;  ///< what the figure's models begin with; a beast has none
  std::string name;
};

const std::vector<Actor>& Actors();

}  // namespace velumen::sample
