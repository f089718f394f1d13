#pragma once

#include <optional>
#include <string>

#include "engine/objects/Object.h"
#include "game/battle/rig/MissionUtil.h"

// The effects of a battle. Each is one of the templates Magic….xml in a colour and with a scrap of paper of
// its own: stars for one wizard, snow for another, moths for a Disaster. The content server says which, by
// name, as JSON: {"effect": "Shot", "tint": "#86C8E0", "piece": "magic_piece_snow"}.
//
// An effect that is missing is none, and every function here takes none.
namespace velumen {

struct MagicLook {
  std::string effect;  ///< "Shot" is MagicShot.xml
  Color tint;          ///< for what the template names "tint" or "tintPiece"
  std::string piece;   ///< the picture of what it names "piece" or "tintPiece"; empty: the template's
};

/// None if nothing of that name is loaded, or it is damaged.
std::optional<MagicLook> GetParticleResource(const std::string& name);

inline std::optional<MagicLook> GetResourceParticle(CharaId chara, MissionUtil::ResourceType type,
                                                    MissionCharaId mini = MissionCharaId::none) {
  return GetParticleResource(MissionUtil::GetResoureName(chara, type, mini));
}

/// It is switched off until it is played.
Ref<Object> InstantiateParticle(const std::optional<MagicLook>& look, const Ref<Object>& parent,
                                Vec2 at = {});
std::vector<Ref<Object>> InstantiateParticles(const std::vector<std::string>& names,
                                              const Ref<Object>& parent);
/// For one that stands in a template already.
void DressParticle(Object& effect, const MagicLook& look);

/// From its beginning.
void PlayParticle(const Ref<Object>& effect);
void PlayParticles(const std::vector<Ref<Object>>& effects);
void HideParticle(const Ref<Object>& effect);

}  // namespace velumen
