#pragma once

#include "game/data/tables/Table.h"

namespace velumen {

/// A screen of the story selection. Kyara: the characters' stories.
enum class ScenarioType : int { all = 1, main, kyara, pair, event_ };

/// The pictures behind the story lists.
class ScenarioSelectBackgroundTable {
 public:
  static constexpr int kIndex = 17;

  struct Info {
    ScenarioType type{};
    std::string bg_name;
    int part_id = 0;
  };

  void Read(const CSV& csv);

  /// Never empty: where there is none, the one name "none".
  std::vector<std::string> GetBGNames(ScenarioType type, int part_id) const;

 private:
  RowList<Info> rows;
};

namespace DataManager {
inline const ScenarioSelectBackgroundTable& scenario_select_bg_table() {
  return Table<ScenarioSelectBackgroundTable>();
}
}  // namespace DataManager

}  // namespace velumen
