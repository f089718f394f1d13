#pragma once

#include <optional>

#include "game/rovora/tables/RovoraIds.h"

namespace velumen {

/// The beast's three ways to help.
enum class RovoraResonanceEffectType : int { None, SurpriseAttack, PickUpTreasure, RoomRecovery };

namespace RovoraDungeonProcessData {

/// What happened in one room. The server is told all of them at the top, and rewards by them.
struct RoomDetail {
  int phase_id = 0;
  int space_no = 0;
  RoomType quest_type{};              ///< `skill` for each of the four skill rooms
  std::optional<int> treasure_type;   ///< 1 treasure, 2 a trap
  std::optional<int> drop_n, drop_r;  ///< normal and rare chests
  std::optional<int> disaster_rank;
  std::optional<int> beast_interaction_no;
  std::optional<int> drop_rarity_beast_skill;  ///< of the chest that the beast found

  void AddTreasureData(bool taken, bool rare) {
    treasure_type = taken ? 1 : 2;
    std::optional<int>& count = rare ? drop_r : drop_n;
    if (taken) count = count.value_or(0) + 1;
  }

  friend bool operator==(const RoomDetail&, const RoomDetail&) = default;
};

}  // namespace RovoraDungeonProcessData

}  // namespace velumen
