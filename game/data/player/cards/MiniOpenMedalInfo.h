#pragma once

#include <span>
#include <vector>

#include "engine/values/OrderedMap.h"
#include "game/data/DataManager.h"
#include "game/data/Ids.h"

namespace velumen {

/// The medals that new mini characters brought and that the player has not looked at yet, by row id.
class MiniOpenMedalInfo {
 public:
  void AddData(int row_id, std::span<const MedalId> medal_ids);
  bool ContainOpenMedal(int row_id) { return Loaded().contains(row_id); }
  /// The player has looked.
  void CheckMedalWindow(int row_id) { Loaded().erase(row_id); }
  /// Only this changes the file.
  void SaveData();
  /// Forgets all, and removes the file.
  void Delete();

 private:
  OrderedMap<int, std::vector<int>>& Loaded();

  OrderedMap<int, std::vector<int>> dict;
  bool isLoaded = false;
};

namespace DataManager {
inline MiniOpenMedalInfo& miniOpenMedalInfo() { return Record<MiniOpenMedalInfo>(); }
}  // namespace DataManager

}  // namespace velumen
