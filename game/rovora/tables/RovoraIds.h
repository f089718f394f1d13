#pragma once

#include "game/data/Ids.h"

namespace velumen {

// The words of the tower (Rovora) that its tables, records and screens share.

enum class BeastId : int {};
/// A floor of the tower: an "ordeal room".
enum class DungeonId : int { none = 0 };
enum class MapId : int { none = -1 };

/// The kinds of room on a floor's map.
enum class RoomType : int {
  none = 0,
  start = 1,
  little_break = 2,
  battle = 3,
  heal = 4,
  resurrection = 5,
  beast_contact = 6,
  tresure = 7,
  skill = 8,  ///< becomes one of the four below when a climb's map is made
  beast_skill = 9,
  skill_1 = 700001,
  skill_2 = 700002,
  skill_3 = 700003,
  skill_4 = 700004,
  sympathy_recovery = 80001,  ///< no room: the beast's help after a battle
  sympathy_tresure = 80002,
};

enum class RovoraSkillType : int { Attack = 1, Defence = 2, Evasion = 3, Accuracy = 4 };

enum class RovoraBeastBlessingType : int {
  None = 0,
  JewelIncrease = 1,
  ResonanceIncrease = 2,
  RovoraKeyReturn = 3
};

constexpr bool IsSkillRoom(RoomType type) { return type >= RoomType::skill_1 && type <= RoomType::skill_4; }
/// What one of the four skill rooms teaches.
constexpr RovoraSkillType SkillOf(RoomType type) { return RovoraSkillType{ToInt(type) - 700000}; }

}  // namespace velumen
