/*
 * Loads the mini characters by id and lets the rest of the game see just the released ones. The
 * release test is made at each look-up and not while reading, so a character can appear during a
 * session without the table being read again. The count and the largest id are both derived from
 * `GetInfoList`, which keeps the three in agreement.
 */
#include "game/data/tables/missions/MissionCharacterTable.h"

#include "game/data/tables/Period.h"
#include "game/data/tables/Search.h"

namespace velumen {
namespace {

const RegisterTable<MissionCharacterTable> registered;

}  // namespace

void MissionCharacterTable::Read(const CSV& csv) {
  // Columns 1 and 14 are not read here. The flag in column 20 and the text in column 22 may be
  // missing from the sheet altogether, unlike the cells that may merely be empty.
  rows.Read(csv.Enabled(1), KeyAt{0}, Repeated::Refused, [](SingleRow row) {
    return Info{
        .id = row[0],
        .name = row[2],
        .chara_id = row[3],
        .kuni = row[4],
        .rarity = row[5],
        .param_growth_rate = row[6],
        .position1 = row[7],
        .position2 = row[8],
        .position3 = row[9],
        .favorability = row[10],
        .leader_skill_id = row[11],
        .mission_skill_id = row[12].MayBeEmpty(),
        .description = row[13],
        .skill_cam_pos = row[15],
        .skill_cam_size = row[16],
        .skill_magic_circle = row[17],
        .skill_cam_shake = row[18],
        .attack_particle = row[19],
        .adult_flag = row[20].MayBeAbsent(),
        .start_time = row[21].Optional(),
        .small_attack_par = row[22].MayBeAbsent(),
    };
  });
}

const MissionCharacterTable::Info& MissionCharacterTable::GetInfo(MissionCharaId id) const {
  return IfReleased(rows.Get(id));
}

std::vector<MissionCharaId> MissionCharacterTable::GetInfoList() const {
  return FieldWhere(rows, &Info::id, IsReleased);
}

// Builds the whole list of ids on each call, so a loop should keep the result.
int MissionCharacterTable::GetInfoCount() const { return static_cast<int>(GetInfoList().size()); }

std::vector<MissionCharacterTable::Info> MissionCharacterTable::GetCardDatabyCharaId(CharaId id) const {
  // One character can have several mini characters, because the table is keyed by the mini
  // character's id. Each match is copied.
  return Where(rows, [&](const Info& mini) { return mini.chara_id == id && IsReleased(mini); });
}

// An unreleased mini character with a higher id does not count, so the result can grow over time
// and is no bound for the ids in the table.
int MissionCharacterTable::GetBiggestCardId() const { return LargestId(GetInfoList()); }

}  // namespace velumen
