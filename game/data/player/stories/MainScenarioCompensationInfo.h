#pragma once

#include "engine/values/Json.h"
#include "game/data/DataManager.h"

namespace velumen {

/// What the player was given to make up for a change to the main story. The notice that tells of it sets both
/// counts to 0.
class MainScenarioCompensationInfo {
 public:
  int event_key_num = 0;
  int free_mana_num = 0;

  MainScenarioCompensationInfo() = default;
  /// From the object "main_scenario_compensation".
  explicit MainScenarioCompensationInfo(const Json& compensation)
      : event_key_num(compensation.Get("event_key_num", 0)),
        free_mana_num(compensation.Get("free_mana_num", 0)) {}

  bool IsShow() const { return event_key_num > 0 || free_mana_num > 0; }
};

namespace DataManager {
inline MainScenarioCompensationInfo& main_cenario_compensation_info() {
  return Record<MainScenarioCompensationInfo>();
}
}  // namespace DataManager

}  // namespace velumen
