#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Edges.h"

/// Which template draws which name: the files `pictures.txt` of sample/look. Its README tells the notation.
namespace velumen::sample {

using Parameters = std::map<std::string, std::string>;

/// All that the catalogue says of one name.
struct Recipe {
  std::string svg;  ///< the template's path, from the folder `sample`
  int width = 0, height = 0;
  Parameters parameters;  ///< also those that the template does not have
  Edges slice;
  float air = 0;
  std::string rig;       ///< of a figure: the path of its joints and motions
  int film_seconds = 0;  ///< of a film
};

/// Cheap: reads no template and no table.
bool HasPicture(std::string_view name);

std::optional<Recipe> FindRecipe(std::string_view name);

/// The names of all lines that have no open gap: "button_{main,second}", but not "card_icon_{id}".
const std::vector<std::string>& SpelledOutPictures();

}  // namespace velumen::sample
