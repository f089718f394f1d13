#pragma once

#include <string>
#include <vector>

#include "engine/objects/Callback.h"
#include "game/battle/rig/MissionUtil.h"

namespace velumen {

struct BattleDisaster;
struct MissionCharacterInfo;

/// What a battle needs of the content server. An empty slot needs nothing.
class BattleFiles {
 public:
  void AddFigure(const MissionCharacterInfo& member);
  void AddSkill(const MissionCharacterInfo& member);
  /// Only for those whose attack is not among the basic effects.
  void AddOwnAttack(const MissionCharacterInfo& member, MissionUtil::ResourceType part);
  /// Its figures, before and after, and its cut-in data.
  void AddDisaster(const BattleDisaster& disaster);
  /// What that data names, once it is there.
  static BattleFiles MagicOf(const BattleDisaster& disaster);

  void Load(Callback<> loaded) const;

 private:
  void Add(std::string name);

  std::vector<std::string> names{MissionUtil::kBasicEffects};
};

}  // namespace velumen
