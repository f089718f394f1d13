#pragma once

#include "game/data/tables/Table.h"

namespace velumen {

/// The backgrounds of the home screen. Look-ups leave out those that are not released yet.
class BackgroundTable {
 public:
  static constexpr int kIndex = 47;

  struct Info {
    BackgroundId id{};
    std::string background_name;
    std::string image_name;
    int sort_no = 0;
    std::string description;
    DateTime start_time;
    int display_status = 0;  ///< the settings offer it always (1), once it is owned (2), or never
  };

  void Read(const CSV& csv);

  const Info& GetInfo(BackgroundId id) const;
  std::vector<BackgroundId> GetList() const;

 private:
  RowMap<BackgroundId, Info> rows;
};

namespace DataManager {
inline const BackgroundTable& background_table() { return Table<BackgroundTable>(); }
}  // namespace DataManager

}  // namespace velumen
