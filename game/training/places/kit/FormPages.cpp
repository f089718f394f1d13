#include "game/training/places/kit/FormPages.h"

#include "engine/draw/Fades.h"
#include "engine/draw/Image.h"
#include "engine/draw/Material.h"
#include "engine/objects/Object.h"
#include "game/data/player/cards/MiniZukanData.h"
#include "game/data/tables/missions/MissionCharacterTable.h"

namespace velumen::Ikusei {

void VeilUnlessAwakened(MissionCharaId id, Image& picture) {
  constexpr char kShader[] = "starry veil";
  constexpr float hideTextureAlpha = 0.785f;
  if (DataManager::mini_zukan_info().GetKakuseiCount(id) != 0) return picture.RemoveMaterial();
  Service<Shaders>().Add(kShader, R"(
    uniform float _Alpha;
    uniform sampler2D _HideTex;
    vec4 Shade(vec2 uv) {
      vec4 c = texture(_MainTex, uv);
      return vec4(mix(c.rgb, texture(_HideTex, uv).rgb * c.a, _Alpha), c.a);
    })");
  const bool is_rarest = DataManager::mission_character_table().GetInfo(id).rarity >= Rarity::ssr;
  Material veil(kShader);
  veil.Set("_Alpha", hideTextureAlpha);
  veil.Set("_HideTex",
           Service<Sprites>().Find(is_rarest ? "place_veil_rare" : "place_veil_plain").GetTexture());
  picture.SetMaterial(veil);
}

void LiftForm(Object& form, bool lifted) {
  form.place.SetAnchored(lifted ? Vec2{-2.6f, 5.8f} : Vec2{});
  form.place.SetAngle(lifted ? -10 : 0);
  form.place.SetScale(lifted ? 1.047503f : 1);
}

Tween TurnFormPage(const Ref<CanvasGroup>& entries, Callback<> fill) {
  constexpr float kFade = 0.1f;
  entries->SetTakesTouches(false);
  return Sequence(entries)
      .Append(FadeTo(entries, 0, kFade))
      .Call(fill)
      .Append(FadeTo(entries, 1, kFade))
      .Then({entries, [entries] { entries->SetTakesTouches(true); }});
}

void FitIcons(Object& grid, float cell, int count) {
  constexpr float kLeastScale = 0.3f, kStep = 0.05f;
  const Vec2 room = grid.place.Size() * grid.place.Scale();
  const auto holds = [&](float scale) {
    const Vec2 cells = room * (1 / (scale * cell));
    return static_cast<int>(cells.x) * static_cast<int>(cells.y) >= count;
  };
  float scale = 1;
  while (!holds(scale) && scale > kLeastScale) scale -= kStep;
  grid.place.SetScale(scale);
  grid.place.SetSize(room * (1 / scale));
}

}  // namespace velumen::Ikusei
