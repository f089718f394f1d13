#pragma once

#include "engine/values/OrderedMap.h"
#include "game/data/DataManager.h"

namespace velumen {

/// The level at which the player last saw each copy of a card; screens mark those that have grown since.
class MyCardLastCheckLevel {
 public:
  /// Reads the file, once. Without a file every held copy counts as seen at its level.
  void Load();
  /// 1 for a copy that was never seen.
  int GetLastCheckLevel(int row_id) const { return FindOr(check_level, row_id, 1); }
  void Save(int row_id, int level);
  /// Forgets all, and removes the file.
  void Delete();

 private:
  void SaveLocalFile() const;

  OrderedMap<int, int> check_level;
  bool isLoaded = false;
};

namespace DataManager {
inline MyCardLastCheckLevel& my_card_last_check_level() { return Record<MyCardLastCheckLevel>(); }
}  // namespace DataManager

}  // namespace velumen
