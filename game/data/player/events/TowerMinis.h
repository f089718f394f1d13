#pragma once

#include <functional>
#include <vector>

#include "game/data/CharaId.h"
#include "game/data/DataManager.h"

namespace velumen {

class Json;
struct MiniCopy;

/// What the lists of mini characters need to know of the tower: who is out there, by row id, and so can't
/// leave or grow. The home answer names the parties; the tower keeps the record up to date.
struct TowerMinis {
  std::vector<int> explorers;  ///< of all exploring parties
  std::vector<int> dungeon_party;
  bool dungeon_started = false;
  std::vector<int> continuous_party;
  bool continuous_started = false;

  /// The one who may fill an exploring party of one.
  CharaId event_chara{};
  /// The attack that a mini character has in the tower.
  std::function<int(const MiniCopy&)> base_power;

  void ReadParties(const Json& home_answer);
};

namespace DataManager {
inline TowerMinis& tower_minis() { return Record<TowerMinis>(); }
}  // namespace DataManager

}  // namespace velumen
