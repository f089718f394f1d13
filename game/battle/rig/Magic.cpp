/*
 * Turns named JSON files into effects made from templates. GetParticleResource reads a look,
 * InstantiateParticle builds its template switched off and dresses it, and PlayParticle switches
 * it on. A look that cannot be had is nullopt, which becomes a null effect, and playing or hiding
 * null does nothing, so callers need no checks.
 */
#include "game/battle/rig/Magic.h"

#include <algorithm>

#include "engine/Engine.h"
#include "engine/base/Log.h"
#include "engine/draw/Image.h"
#include "engine/particles/Particles.h"
#include "engine/templates/Template.h"
#include "engine/values/Json.h"
#include "game/resources/content/ResourceManager.h"

namespace velumen {
namespace {

/// A file from outside may name these templates and no others.
constexpr std::string_view kMagicEffects[] = {"Aura",   "Band",   "Beam",  "Charge", "Circle", "Eye",
                                              "Flare",  "Gather", "Halo",  "Hit",    "Moths",  "Shot",
                                              "Strike", "Swarm",  "Swirl", "Volley"};

}  // namespace

std::optional<MagicLook> GetParticleResource(const std::string& name) try {
  const ResourceRef file = ResourceManager::Instance()->GetObjectDirect(name);
  if (!file || file->kind != AssetKind::Text) return std::nullopt;
  const Json data = Json::Parse(file->data);
  // Only "effect" has no fallback: a missing or unreadable tint becomes Color{}, and a missing
  // piece stays empty.
  MagicLook look{data.Get<std::string>("effect"), Color::Parse(data.Get("tint", "")).value_or(Color{}),
                 data.Get("piece", "")};
  // The match is exact, so "Shot" passes and "shot" does not. InstantiateParticle builds the
  // template's name from this string.
  if (!std::ranges::count(kMagicEffects, look.effect)) return std::nullopt;
  return look;
} catch (const JsonError& error) {
  log::Warning("The effect " + name + " is damaged: " + error.what());
  return std::nullopt;
}

Ref<Object> InstantiateParticle(const std::optional<MagicLook>& look, const Ref<Object>& parent, Vec2 at) {
  if (!look) return nullptr;
  const Ref<Object> effect = Instantiate("Magic" + look->effect, parent);
  effect->SetActive(false);
  effect->place.SetLocal(at);
  DressParticle(*effect, *look);
  return effect;
}

std::vector<Ref<Object>> InstantiateParticles(const std::vector<std::string>& names,
                                              const Ref<Object>& parent) {
  std::vector<Ref<Object>> effects;
  // Nulls are kept, so that each effect has the same index as its name.
  for (const std::string& name : names)
    effects.push_back(InstantiateParticle(GetParticleResource(name), parent));
  return effects;
}

void DressParticle(Object& effect, const MagicLook& look) {
  const bool both = effect.name == "tintPiece";
  // An object with one of these names must have a Graphic, since the result is used unchecked.
  if (both || effect.name == "tint") effect.Find<Graphic>()->SetColor(look.tint);
  if ((both || effect.name == "piece") && !look.piece.empty()) {
    const Sprite piece = Service<Sprites>().Find(look.piece);
    if (const Ref<Image> image = effect.Find<Image>()) image->SetSprite(piece);
    if (const Ref<Particles> particles = effect.Find<Particles>()) particles->SetSprite(piece);
  }
  // The names are looked for at every depth, so a template may nest its tinted parts freely.
  effect.EachChild([&](Object& child) { DressParticle(child, look); });
}

void PlayParticle(const Ref<Object>& effect) {
  if (!effect) return;
  // An effect that was played before may still be on; it has to go off first to begin anew.
  effect->SetActive(false);
  effect->SetActive(true);
}

void PlayParticles(const std::vector<Ref<Object>>& effects) { std::ranges::for_each(effects, PlayParticle); }

void HideParticle(const Ref<Object>& effect) {
  if (effect) effect->SetActive(false);
}

}  // namespace velumen
