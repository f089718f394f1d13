#pragma once

#include "game/data/CharaId.h"
#include "game/data/TrainingKinds.h"
#include "game/data/tables/Table.h"

namespace velumen {

// How the main character of a training (iku) run looks and sounds. The motion type is 1 for a card with
// `adult_flag`, else 0; `tere` is the blush.

/// The pose on the training screen.
class IkuCharaMotionTable {
 public:
  static constexpr int kIndex = 55;

  struct Info {
    int stamina = 0;  ///< a band: 1 below 30, 2 below 80, else 3
    ConditionType condition{};
    std::string face;
    std::string motion;
    std::string tere;
    int motion_type = 0;
  };

  void Read(const CSV& csv);

  const Info& GetInfo(CharaId id, int stamina, ConditionType condition, int motion_type) const;

 private:
  RowGroups<CharaId, Info> rows;
};

/// The poses of the cut-in after a lesson.
class IkuCharaMotionCutinTable {
 public:
  static constexpr int kIndex = 59;

  struct Info {
    CharaId chara_id{};
    CommuResultType cutin_type{};
    std::string face;
    std::string motion;
    std::string tere;
    int motion_type = 0;
  };

  void Read(const CSV& csv);

  /// One of those that fit, at random.
  const Info& GetInfo(CharaId id, CommuResultType type, int motion_type) const;

 private:
  RowGroups<CharaId, Info> rows;
};

/// Voices that do not suit a card, each with the one to play instead.
class IkuVoiceBanTable {
 public:
  static constexpr int kIndex = 76;

  struct Info {
    CardId card_id{};
    std::string name;
    std::string alternative_voice;
  };

  void Read(const CSV& csv);

  std::span<const Info> GetBanVoiceInfo(CardId card_id) const;

 private:
  RowGroups<CardId, Info> rows;
};

namespace DataManager {
inline const IkuCharaMotionTable& iku_chara_motion_table() { return Table<IkuCharaMotionTable>(); }
inline const IkuCharaMotionCutinTable& iku_chara_motion_cutin_tabel() {
  return Table<IkuCharaMotionCutinTable>();
}
inline const IkuVoiceBanTable& iku_voice_ban_table() { return Table<IkuVoiceBanTable>(); }
}  // namespace DataManager

}  // namespace velumen
