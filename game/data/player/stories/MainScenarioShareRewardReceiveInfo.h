#pragma once

#include "engine/values/Json.h"
#include "game/data/DataManager.h"

namespace velumen {

/// Which parts of the main story the player has read through, and for which the reward for sharing was
/// received.
class MainScenarioShareRewardReceiveInfo {
 public:
  bool IsInit = false;  ///< it was made from an answer

  MainScenarioShareRewardReceiveInfo() = default;
  /// Asks `scenario_select_info` what is read, so that must be up to date first.
  explicit MainScenarioShareRewardReceiveInfo(const Json& data);

  void UpdateReadInfo(float part_id);
  /// Only for a part that is read through.
  void UpdateReceiveInfo(float part_id);

  bool HasReadAll_PartId(float part_id) const;
  bool HasReceive_PartId(float part_id) const;

 private:
  std::vector<float> readPartIdList;
  std::vector<float> receivePartIdList;
};

namespace DataManager {
inline MainScenarioShareRewardReceiveInfo& mainScenarioShareRewardReceiveInfo() {
  return Record<MainScenarioShareRewardReceiveInfo>();
}
}  // namespace DataManager

}  // namespace velumen
