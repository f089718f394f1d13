/*
 * Reads the rows that set a character's face and motion in a training run, and the voices to
 * replace for a card. Each table groups its rows by column 0, and a lookup takes one group before
 * it looks at anything else. The screen pose is the first match in the group, so the order of rows
 * counts there; the cut-in pose is drawn among the matches; the voice rows are handed out as a
 * whole group.
 */
#include "game/data/tables/training/IkuCharaTables.h"

#include "game/data/tables/Search.h"

namespace velumen {
namespace {

const RegisterTable<IkuCharaMotionTable> registered_iku_chara_motion;
const RegisterTable<IkuCharaMotionCutinTable> registered_iku_chara_motion_cutin;
const RegisterTable<IkuVoiceBanTable> registered_iku_voice_ban;

// Each comparison adds 0 or 1, so 29 gives 1, 30 gives 2 and 80 gives 3.
int StaminaBand(int stamina) {
  constexpr int kRestedFrom = 30, kFreshFrom = 80;
  return 1 + (stamina >= kRestedFrom) + (stamina >= kFreshFrom);
}

/// The table counts from the best result down, unlike the enum.
CommuResultType ResultOfCode(int code) {
  switch (code) {
    case 1:
      return CommuResultType::GreatSuccess;
    case 2:
      return CommuResultType::Success;
    case 3:
      return CommuResultType::Failed;
    // An unknown code does not stop the read; its row is then found only by asking for None.
    default:
      return CommuResultType::None;
  }
}

}  // namespace

void IkuCharaMotionTable::Read(const CSV& csv) {
  rows.Read(csv, KeyAt{0}, [](SingleRow row) {
    return Info{
        .stamina = row[1],
        .condition = row[2],
        .face = row[3],
        .motion = row[4],
        .tere = row[5],
        .motion_type = row[6].MayBeAbsent(),
    };
  });
}

const IkuCharaMotionTable::Info& IkuCharaMotionTable::GetInfo(CharaId id, int stamina,
                                                              ConditionType condition,
                                                              int motion_type) const {
  return FirstWhere(rows.Get(id), [&](const Info& pose) {
    // The row holds a band, so the argument is converted before it is compared: a stamina of 45
    // matches rows with 2.
    return pose.stamina == StaminaBand(stamina) && pose.condition == condition &&
           pose.motion_type == motion_type;
  });
}

void IkuCharaMotionCutinTable::Read(const CSV& csv) {
  rows.Read(csv, KeyAt{0}, [](SingleRow row) {
    return Info{
        .chara_id = row[0],
        .cutin_type = ResultOfCode(row[1]),
        .face = row[2],
        .motion = row[3],
        .tere = row[4],
        .motion_type = row[5].MayBeAbsent(),
    };
  });
}

const IkuCharaMotionCutinTable::Info& IkuCharaMotionCutinTable::GetInfo(CharaId id, CommuResultType type,
                                                                        int motion_type) const {
  return RandomWhere(rows.Get(id), [&](const Info& pose) {
    return pose.cutin_type == type && pose.motion_type == motion_type;
  });
}

void IkuVoiceBanTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(1), KeyAt{0}, [](SingleRow row) {
    return Info{
        .card_id = row[0],
        .name = row[2],
        .alternative_voice = row[3],
    };
  });
}

// The span owns nothing, so it must not outlive the table's rows.
std::span<const IkuVoiceBanTable::Info> IkuVoiceBanTable::GetBanVoiceInfo(CardId card_id) const {
  return rows.Get(card_id);
}

}  // namespace velumen
