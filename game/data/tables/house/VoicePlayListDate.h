#pragma once

#include <utility>

#include "game/data/VoiceType.h"
#include "game/data/tables/Table.h"

namespace velumen {

/// The seasonal voices among which the home screen chooses on certain days.
class VoicePlayListDate {
 public:
  static constexpr int kIndex = 54;

  /// What `GetVoiceNum` and `GetVoicePriority` give for a kind that is not in season.
  static constexpr int kNotActive = -1;

  struct Info {
    DateTime start;
    DateTime end;
    VoiceType voice_type{};
    int type_no = 0;  ///< the line to play
    int priority_group_no = 0;
  };

  void Read(const CSV& csv);

  /// The kinds in season, each with its priority group.
  std::vector<std::pair<VoiceType, int>> GetActualVoiceList() const;
  int GetVoiceNum(VoiceType type) const;
  int GetVoicePriority(VoiceType type) const;

 private:
  const Info* FindActive(VoiceType type) const;

  RowList<Info> rows;
};

namespace DataManager {
inline const VoicePlayListDate& voice_play_list_date_table() { return Table<VoicePlayListDate>(); }
}  // namespace DataManager

}  // namespace velumen
