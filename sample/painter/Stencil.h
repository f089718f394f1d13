#pragma once

#include <string>

#include "sample/Language.h"
#include "sample/painter/Catalogue.h"

namespace velumen::sample {

/// An SVG template with the parameters of a recipe put in. They stand as entities in its head.
class Stencil {
 public:
  /// Throws if the template is not there.
  Stencil(const Recipe& recipe, Language language);

  /// The SVG to draw.
  std::string Text() const;
  /// Equal for all that look the same: also for both languages, where there are no Chinese words.
  std::string Key() const;

  /// The text with each `&entity;` replaced by its value.
  std::string Resolve(std::string text) const;

 private:
  std::string traditional;
  Parameters entities;
  Language language;
  int width, height;
};

}  // namespace velumen::sample
