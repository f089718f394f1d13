/*
 * Loads a stage picture's sprite and builds the materials that wipe it in or out. The shader is
 * registered once under one name; a material made from it carries the mask and its direction, and
 * whoever uses the material moves _AlphaValue.
 */
#include "game/story/stage/StoryImage.h"

#include <algorithm>

#include "engine/Engine.h"
#include "engine/templates/Registered.h"
#include "game/resources/content/ResourceManager.h"
#include "game/story/StoryCommands.h"

namespace velumen {
namespace {

const Registered<StoryImage> registered;

constexpr char kWipeShader[] = "storyWipe";

}  // namespace

bool StoryImage::ShowPicture(const std::string& file) {
  const Sprite sprite = ResourceManager::Instance()->GetSpriteDirect(file);
  img()->SetSprite(sprite);
  img()->SetNativeSize();
  return bool(sprite);
}

// The factor 1.04 in the shader makes room for the soft edge: at _AlphaValue 1 the last point gets
// (1.04 - 1) * 25 = 1, fully shown, and at 0 no point rises above 0.
void StoryImage::AddWipeShader() {
  if (Service<Shaders>().All().contains(kWipeShader)) return;
  // A mask says when each point appears: from the left, from all edges, from top and bottom.
  Service<Shaders>().Add(kWipeShader, R"(
    uniform float _Mask, INVERT_MASK, _AlphaValue;
    vec4 Shade(vec2 uv) {
      float when = _Mask < 0.5 ? uv.x : _Mask < 1.5 ? 1.0 - length(uv - 0.5) * 1.414 : 1.0 - abs(uv.y * 2.0 - 1.0);
      when = mix(when, 1.0 - when, INVERT_MASK);
      return texture(_MainTex, uv) * clamp((_AlphaValue * 1.04 - when) * 25.0, 0.0, 1.0);
    })");
}

std::optional<Material> StoryImage::GetMaterialByFadeType(std::string_view fade_type) {
  using ImageCommandType::fade_type_str;
  constexpr struct {
    float mask, invert;
  } kWipes[] = {{0, 0}, {0, 1}, {1, 1}, {1, 0}, {2, 1}, {2, 0}};
  const auto place = std::ranges::find(fade_type_str, fade_type) - std::begin(fade_type_str);
  // Entry 0 is the plain fade and has no row in kWipes, hence the - 1 below: entry 3 takes
  // kWipes[2], mask 1 inverted, which opens from the middle outwards. An unknown name counts as a
  // plain fade.
  if (place == 0 || place == std::ssize(fade_type_str)) return std::nullopt;
  AddWipeShader();
  Material material(kWipeShader);
  material.Set("_Mask", kWipes[place - 1].mask);
  material.Set("INVERT_MASK", kWipes[place - 1].invert);
  return material;
}

}  // namespace velumen
