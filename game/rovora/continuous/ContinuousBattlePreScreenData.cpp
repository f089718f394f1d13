/*
 * Works out what the screens before a run show and check: the party's strength, the gates of the
 * current event, the chosen gate and whether it may be entered. The constructor copies party and
 * clear counts from the player's record and the gates from the event's table, so later changes
 * there need a new object. Key counts are asked of the player's items at each call instead. The
 * chosen gate is an index in memory, but an id in the preferences.
 */
#include "game/rovora/continuous/ContinuousBattlePreScreenData.h"

#include <cmath>

#include "game/core/preferences/Preferences.h"
#include "game/data/player/MyItem.h"
#include "game/data/player/events/EventEffective.h"
#include "game/data/player/events/EventInfo.h"
#include "game/minichara/data/MiniFacts.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/rovora/continuous/RovoraBattleInfo.h"
#include "game/rovora/state/EventRovoraEventInfo.h"
#include "game/ui/dialogs/Dialogs.h"

namespace velumen {
namespace {

std::span<const EventDungeon::Info> GatesOfTheEvent() {
  return DataManager::eventDungeonTable().GetInfoList(DataManager::event_info_list().GetEventId());
}

int KeysOfGate(const EventDungeon::Info& gate) {
  return DataManager::my_item().GetitemCount(ItemID{gate.challenge_item_id});
}

}  // namespace

ContinuousBattleParty::ContinuousBattleParty(std::vector<int> row_ids) : rowIds(std::move(row_ids)) {
  // Cut or filled up before the sums below, so a fourth row id adds nothing to Power and MaxHp.
  rowIds.resize(RovoraEventParty::kSize, kNoMini);
  for (const int row_id : rowIds) {
    if (row_id == kNoMini) continue;
    MaxHp += EventRovoraEventInfo::GetBasicHpOfMissionChara(row_id);
    Power += CalcBasePower(row_id);
  }
  Hp = MaxHp;
}

bool ContinuousBattleParty::IsCompletePartyMember() const { return std::ranges::count(rowIds, kNoMini) == 0; }

std::vector<MissionCharaId> ContinuousBattleParty::GetMissionCharaIds() const {
  return RovoraEventParty(rowIds).GetMissionCharaIds();
}

// Adds a share of the score, the base and the event bonus, and rounds up once at the end. With
// base 100, plus 3, divisor 10, score 1234 and no bonus that is 370.2 + 100 = 470.2, so 471. A
// divisor of 0 drops the score's share.
int ContinuousBattleParty::CalcBasePower(int row_id) {
  const auto mini = DataManager::my_mini().GetCardInfo(row_id);
  const auto number = [](int id) { return static_cast<float>(DataManager::dungeonGlobal().GetValue(id)); };
  const float base = number(DungeonGlobal::BasePower), divisor = number(DungeonGlobal::MinusPower);
  const float by_score =
      divisor == 0 ? 0 : number(DungeonGlobal::PlusPower) * static_cast<float>(mini->score) / divisor;
  const bool has_bonus =
      DataManager::eventEffective().IsMissionCharaEventStarted(*mini, MissionViewMode::none);
  return static_cast<int>(std::ceil(by_score + base + (has_bonus ? mini->special_bonus / 100 * base : 0)));
}

CharaId ContinuousBattleDungeon::GetCharaId() const {
  if (ToInt(key_mission_chara_id) < 1) return {};
  return DataManager::mission_character_table().GetInfo(key_mission_chara_id).chara_id;
}

bool ContinuousBattleDungeon::IsEnoughChar(const std::vector<MissionCharaId>& party) const {
  return ToInt(key_mission_chara_id) < 1 || std::ranges::count(party, key_mission_chara_id) > 0;
}

bool ContinuousBattleDungeon::IsEnoughKey() const {
  using namespace ContinuousBattlePreScreenUtil;
  return GetKeyFreeCount() + GetKeyPaidCount() >= challenge_item_num;
}

ContinuousBattlePreScreenData::ContinuousBattlePreScreenData()
    : Party(DataManager::continuousBattleInfo().userDungeonData.DungeonParty) {
  using Clears = RovoraBattleInfo::DungeonClearRecord;
  const std::vector<Clears>& clears =
      DataManager::continuousBattleInfo().userDungeonData.DungeonClearRecordInfo;
  for (const EventDungeon::Info& gate : GatesOfTheEvent()) {
    // The size before push_back is the index this gate is about to get. Without a saved id that
    // matches, the number stays 0 and the first gate is chosen.
    if (ToInt(gate.id) == Util::LoadInt(PPKeys::SelectedDungeonId))
      SelectedDungeonNumber = static_cast<int>(dungeons.size());
    // Searched from the back, so the last record of a gate counts if it has several; no record
    // means 0 clears.
    const auto record = std::ranges::find(clears.rbegin(), clears.rend(), gate.id, &Clears::dungeon_id);
    dungeons.push_back({gate, record == clears.rend() ? 0 : record->ClearCount});
  }
}

ContinuousBattleDungeon ContinuousBattlePreScreenData::Dungeon(int offset) const {
  if (dungeons.empty()) return {};
  // Adding the size keeps the left side of % from going negative: with four gates, number 0 and
  // offset -1 give (0 - 1 + 4) % 4 = 3, the last gate. An offset may reach back one full round at
  // most.
  return dungeons[(SelectedDungeonNumber + offset + std::ssize(dungeons)) % std::ssize(dungeons)];
}

ContinuousBattleDungeon ContinuousBattlePreScreenData::GetDungeon(DungeonId id) const {
  const auto found = std::ranges::find(dungeons, id, &ContinuousBattleDungeon::id);
  return found == dungeons.end() ? ContinuousBattleDungeon() : *found;
}

bool ContinuousBattlePreScreenData::IsUnlocked(const ContinuousBattleDungeon& dungeon) const {
  // A gate with key_clear_count 0 is open whatever key_dungeon holds, since an id that is not
  // found gives an empty record with 0 clears.
  return GetDungeon(DungeonId{dungeon.key_dungeon}).clearCount >= dungeon.key_clear_count;
}

int ContinuousBattlePreScreenData::GetKeyFreeCount() const { return KeysOfGate(Dungeon()); }

void ContinuousBattlePreScreenData::AddSelectDungeonNumber(int num) {
  const int count = static_cast<int>(dungeons.size());
  if (count > 0) SelectedDungeonNumber = (SelectedDungeonNumber + num + count) % count;
}

void ContinuousBattlePreScreenData::SaveSelectDungeon() const {
  Util::SaveInt(PPKeys::SelectedDungeonId, ToInt(Dungeon().id));
  Util::Save();
}

bool ContinuousBattlePreScreenUtil::IsChallenging() {
  const ContinuousBattleStatus status = DataManager::continuousBattleInfo().userDungeonData.Status;
  // DungeonStart has the highest number but still counts as not under way, so a comparison by size
  // would not do here.
  return status != ContinuousBattleStatus::None && status != ContinuousBattleStatus::DungeonStart;
}

int ContinuousBattlePreScreenUtil::GetKeyFreeCount() {
  return GatesOfTheEvent().empty() ? 0 : KeysOfGate(GatesOfTheEvent().front());
}

ItemID ContinuousBattlePreScreenUtil::PaidKey() {
  return ItemID{DataManager::dungeonGlobal().GetValue(DungeonGlobal::PaidItemId)};
}

int ContinuousBattlePreScreenUtil::GetKeyPaidCount() {
  return DataManager::my_item().GetitemCount(PaidKey());
}

void ContinuousBattlePreScreenUtil::GetEndEventWinInfo() {
  ShowOkNotice(Localized("EVENT_END_MESSAGE"),
               {SceneManager::Instance(), [] { SceneManager::Instance()->LoadScene("Home"); }});
}

}  // namespace velumen
