#pragma once

#include "game/data/tables/Table.h"

namespace velumen {

/// The music of the home screen.
class BgmTable {
 public:
  static constexpr int kIndex = 163;

  struct Info {
    BgmId id{};
    std::string bgm_name;
    std::string image_name;
    std::string file_name;
    int sort_no = 0;
    std::string description;
    DateTime start_time;
    bool display_flag = false;  ///< the settings offer it
  };

  void Read(const CSV& csv);

  /// With `isDisplayLimited`, only a track that the settings offer now.
  const Info& GetInfo(BgmId id, bool isDisplayLimited) const;
  std::vector<BgmId> GetIdList_HomeSetting() const;
  std::span<const BgmId> GetIdList_All() const { return rows.Keys(); }

 private:
  RowMap<BgmId, Info> rows;
};

namespace DataManager {
inline const BgmTable& bgm_table() { return Table<BgmTable>(); }
}  // namespace DataManager

}  // namespace velumen
