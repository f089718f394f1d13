#pragma once

#include "game/data/CharaId.h"
#include "game/data/VoiceType.h"
#include "game/data/tables/Table.h"

namespace velumen {

/// The voices of the voice player (phonograph).
class PhonographVoiceTable {
 public:
  static constexpr int kIndex = 97;

  struct Info {
    PhonographId id{};
    int tab = 0;           ///< 1 seasons, 2 birthdays, 3 rewards
    int sell_type = 0;     ///< 2: only in a pack
    int release_year = 0;  ///< counted from 1; 0 for none
    int icon = 0;
    std::string name;
    int ticket_count = 0;  ///< its price
    DateTime start_time;
  };

  void Read(const CSV& csv);

  const RowMap<PhonographId, Info>& GetDict() const { return rows; }
  const Info& GetInfo(PhonographId id) const;
  /// An id without a row is left out.
  std::vector<Info> GetInfoList(std::span<const PhonographId> ids) const;
  /// Those of `ids` that the tab lists at that time.
  std::vector<PhonographId> GetIdList(std::span<const PhonographId> ids, int tab, DateTime accessTime) const;

 private:
  RowMap<PhonographId, Info> rows;
};

/// What each character says there while no voice is chosen.
class PhonographDefaultVoiceTable {
 public:
  static constexpr int kIndex = 98;

  struct Info {
    CharaId chara_id{};
    VoiceType type{};
    int num = 0;
    std::string voice_name;  ///< "voice_CHARACTER_TYPE_NUM"
  };

  void Read(const CSV& csv);

  const Info& GetInfo(CharaId id) const;

 private:
  RowMap<CharaId, Info> rows;
};

namespace DataManager {
inline const PhonographVoiceTable& phonographVoiceTable() { return Table<PhonographVoiceTable>(); }
inline const PhonographDefaultVoiceTable& phonographDefaultVoiceTable() {
  return Table<PhonographDefaultVoiceTable>();
}
}  // namespace DataManager

}  // namespace velumen
