#include "sample/painter/Painter.h"

#include "engine/assets/Bundle.h"
#include "sample/Cache.h"
#include "sample/painter/Stencil.h"
#include "sample/painter/Svg.h"

namespace velumen::sample {
namespace {

/// Raise the number when this code draws or packs in another way.
std::string KeyOf(const Recipe& recipe, const Stencil& stencil) {
  const auto [left, top, right, bottom] = recipe.slice;
  return fmt::format("picture 1 {} {},{},{},{} {}", stencil.Key(), left, top, right, bottom, recipe.air);
}

Bytes Drawn(const Recipe& recipe, const Stencil& stencil) {
  Picture picture = Svg(stencil.Text()).Draw(recipe.width, recipe.height);
  picture.slice = recipe.slice;
  picture.air = recipe.air;
  return PackPicture(picture);
}

}  // namespace

std::optional<Picture> Paint(std::string_view name, Language language) {
  const auto recipe = FindRecipe(name);
  return recipe ? UnpackPicture(PaintPacked(*recipe, language)) : std::nullopt;
}

Bytes PaintPacked(const Recipe& recipe, Language language) {
  const Stencil stencil(recipe, language);
  return Cache().Get(KeyOf(recipe, stencil), [&] { return Drawn(recipe, stencil); });
}

Picture ClearPicture(const Recipe& recipe) {
  Picture clear{recipe.width, recipe.height};
  clear.slice = recipe.slice;
  clear.air = recipe.air;
  return clear;
}

bool IsPainted(const Recipe& recipe, Language language) { return Cache().Has(PictureKey(recipe, language)); }

std::string PictureKey(const Recipe& recipe, Language language) {
  return KeyOf(recipe, Stencil(recipe, language));
}

}  // namespace velumen::sample
