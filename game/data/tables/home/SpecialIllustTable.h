#pragma once

#include "game/data/CharaId.h"
#include "game/data/tables/Table.h"

namespace velumen {

/// How a picture moves on the home screen.
enum class HomeCardAnimeType : int { None, Movie, Effect };

/// The paintings that can stand on the home screen in place of a partner card.
class SpecialIllustTable {
 public:
  static constexpr int kIndex = 129;

  struct Info {
    SpecialIllustId id{};
    std::string special_illust_name;
    CharaId character_id{};
    DateTime start_time;
    int no = 0;
    std::string description;
    int home_position_size = 0;  ///< in percent
    int home_position_x = 0;
    int home_position_y = 0;
    int serif_position = 0;  ///< of the speech bubble
    HomeCardAnimeType anime_type{};
  };

  void Read(const CSV& csv);

  /// The empty row until it is released.
  const Info& GetInfo(SpecialIllustId id) const;
  /// Those that are released.
  std::vector<SpecialIllustId> GetList() const;
  /// Released or not.
  bool HasSpecialIllust(SpecialIllustId id) const;

 private:
  RowMap<SpecialIllustId, Info> rows;
};

namespace DataManager {
inline const SpecialIllustTable& special_illust_table() { return Table<SpecialIllustTable>(); }
}  // namespace DataManager

}  // namespace velumen
