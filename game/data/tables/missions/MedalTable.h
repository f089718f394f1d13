#pragma once

#include "game/data/tables/Table.h"

namespace velumen {

/// The medals of mini characters, and what earns them in training.
class MedalTable {
 public:
  static constexpr int kIndex = 108;

  struct Info {
    MedalId id{};
    std::string name;
    std::string description;
    int key_type = 0;  ///< 1: training parameter `code` reaches `value`
    int code = 0;
    int value = 0;
  };

  void Read(const CSV& csv);

  const Info& GetInfo(MedalId id) const;

 private:
  RowMap<MedalId, Info> rows;
};

namespace DataManager {
inline const MedalTable& medal_table() { return Table<MedalTable>(); }
}  // namespace DataManager

}  // namespace velumen
