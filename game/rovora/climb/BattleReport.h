#pragma once

namespace velumen::RovoraEvent {

/// One battle of a climb. A battle that was lost and continued has one report for all its parts.
struct BattleReport {
  int disaster_id = 0;
  int party_power = 0;
  int first_attack_index = 0;        ///< the member who struck first, or -1
  int attack_skill_bonus_power = 0;  ///< the party's power with the attack skill
  int damage_from_party = 0;
  int damage_from_disaster = 0;
  int attack_skill_value = 0;  ///< in per cent
  int defence_skill_value = 0;
  int turn_count = 0;
  int model_no = 0;

  friend bool operator==(const BattleReport&, const BattleReport&) = default;
};

}  // namespace velumen::RovoraEvent
