#pragma once

#include <optional>

#include "engine/assets/Picture.h"
#include "sample/Language.h"
#include "sample/painter/Catalogue.h"

/// Draws the pictures of the sample world, each once: after that it comes from the cache on disk. Any thread
/// may call. A template that is missing or broken throws.
namespace velumen::sample {

/// None if no line of the catalogue fits the name. A figure comes whole and at rest, a film as its still.
std::optional<Picture> Paint(std::string_view name, Language language = Language::Traditional);

/// As a bundle holds it.
Bytes PaintPacked(const Recipe& recipe, Language language);

/// Of the same measures, with nothing in it.
Picture ClearPicture(const Recipe& recipe);

/// Whether it is in the cache, and so comes at once.
bool IsPainted(const Recipe& recipe, Language language);

/// Differs whenever what `PaintPacked` gives does; known without drawing.
std::string PictureKey(const Recipe& recipe, Language language);

}  // namespace velumen::sample
