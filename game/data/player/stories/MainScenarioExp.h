#pragma once

#include <map>

#include "engine/values/Json.h"
#include "game/data/DataManager.h"
#include "game/data/Ids.h"

namespace velumen {

/// The key experience that the player has collected, and how far it has opened the main story.
class MainScenarioExp {
 public:
  static constexpr int kNoRecord = -1;

  MainScenarioExp() = default;
  explicit MainScenarioExp(const Json& user);

  /// For a row of `MainScenarioKeyExpTable`.
  int GetExp(int key_exp_id) const;

  int GetExpLastUnlockMainChapterId() const { return ToInt(last_unlocked); }
  /// Moves it to the last chapter of this part that the experience has opened; from the last chapter there
  /// is, on to the one still to come.
  void UpdateLastUnlockMainChapterId(float part_id);

 private:
  bool HasOpened(MainScenarioChapterId chapter_id) const;

  std::map<int, int> dic;
  MainScenarioChapterId last_unlocked{};
};

namespace DataManager {
inline MainScenarioExp& main_scenario_exp() { return Record<MainScenarioExp>(); }
}  // namespace DataManager

}  // namespace velumen
