/*
 * Gives the mission points that each step of raising a mini character costs. The general table
 * finds a price by kind, rarity and step, the other by mini character and trait. A missing row is
 * not an error: it yields a huge price, so a caller that compares prices with its points rejects
 * the step without a special case.
 */
#include "game/data/tables/missions/MissionGrowthTables.h"

#include "game/data/tables/Search.h"

namespace velumen {
namespace {

const RegisterTable<MissionCharacterNeedPointTable> registered_mission_character_need_point;
const RegisterTable<MissionCharacterCharacteristicTable> registered_mission_character_characteristic;

// These are returned as ordinary prices. A caller that adds prices up or shows them must expect
// them, and a test for a missing price has to know both values.
constexpr int kUnaffordable = 999999;
constexpr int kUnaffordableMissionSkill = 99999;

}  // namespace

void MissionCharacterNeedPointTable::Read(const CSV& csv) {
  // Column 1 is read as `Kind`, so the order of that enum, counted from 1, must follow the numbers
  // in the sheet.
  rows.Read(csv, KeyAt{1}, [](SingleRow row) {
    return Info{
        .value1 = row[2],
        .value2 = row[3],
        .need_point = row[4],
    };
  });
}

int MissionCharacterNeedPointTable::GetMissionSkillNeedPoint(Rarity rarity, int next_skill_level) const {
  return Cost(Kind::MissionSkill, rarity, next_skill_level);
}

int MissionCharacterNeedPointTable::GetLeaderSkillNeedPoint(Rarity rarity, int next_skill_level) const {
  return Cost(Kind::LeaderSkill, rarity, next_skill_level);
}

int MissionCharacterNeedPointTable::GetParamNeedPoint(Rarity rarity, int param_code) const {
  return Cost(Kind::Parameter, rarity, param_code);
}

int MissionCharacterNeedPointTable::GetPositionNeedPoint(Rarity rarity, int position_get_index) const {
  return Cost(Kind::Position, rarity, position_get_index);
}

// With a leader skill row of rarity 3, level 5 and 40 points, a request for (3, 5) gives 40. A
// request for (3, 6) without a row gives 999999, but for a mission skill 99999.
int MissionCharacterNeedPointTable::Cost(Kind kind, Rarity rarity, int step) const {
  const Info* cost = FindWhere(
      rows.Get(kind), [&](const Info& row) { return row.value1 == ToInt(rarity) && row.value2 == step; });
  if (cost) return cost->need_point;
  return kind == Kind::MissionSkill ? kUnaffordableMissionSkill : kUnaffordable;
}

void MissionCharacterCharacteristicTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(1), KeyAt{2}, [](SingleRow row) {
    return Info{
        .tokusei_id = row[3],
        .need_point = row[4],
    };
  });
}

int MissionCharacterCharacteristicTable::GetTokuseiNeedPoint(MissionCharaId chara_id,
                                                             CharacteristicId tokusei_id) const {
  // A trait that this mini character has no row for is priced out of reach, even if others can
  // learn it.
  const Info* cost = FindWhere(rows.Get(chara_id), Is(&Info::tokusei_id, tokusei_id));
  return cost ? cost->need_point : kUnaffordable;
}

}  // namespace velumen
