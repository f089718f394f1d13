#pragma once

#include "engine/base/Bytes.h"
#include "engine/values/Json.h"
#include "sample/Language.h"
#include "sample/painter/Catalogue.h"

namespace velumen::sample {

/// `Clear` is for those who look at none: they are empty, and the figure knows only roughly where they lie.
enum class PartPictures { Drawn, Clear };

/// The bundle of a recipe with a rig: its figure.json under `name`, then each part's picture as "name/PART".
Bytes CutFigure(std::string_view name, const Recipe& recipe, Language language,
                PartPictures pictures = PartPictures::Drawn);

/// With all that it takes in from other rigs.
Json ReadRig(const std::string& path);

}  // namespace velumen::sample
