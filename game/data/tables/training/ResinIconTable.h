#pragma once

#include "game/data/tables/Table.h"

namespace velumen {

/// Icons that training spots (resin) wear for a time.
class ResinIconTable {
 public:
  static constexpr int kIndex = 84;

  struct Info {
    ResinId id{};
    std::string iconName;
    DateTime start_time;
    DateTime end_time;
  };

  void Read(const CSV& csv);

  bool HaveReplaceResinIcon() const;
  /// The icon that the spot has now: one of these, or its own.
  std::string GetResinIconName(ResinId id) const;

 private:
  RowList<Info> rows;
};

namespace DataManager {
inline const ResinIconTable& resin_icon_table() { return Table<ResinIconTable>(); }
}  // namespace DataManager

}  // namespace velumen
