/*
 * Carries one climb from its first room to the spoils of the last, drawing chance from `dice` and
 * keeping its state in the save data. `Begin` makes the map, `Resume` takes up a saved climb.
 * `Decide` sets a goal, `Enter` starts `detail` for a room, the deeds of that room add to it, and
 * `LeaveRoom` moves it into the save. Battles are decided and saved whole by `Fight`, and reach
 * the party's HP only in `EndBattle`. Deeds that do not save by themselves are kept from the next
 * `Save` on, such as the one in `LeaveRoom`.
 */
#include "game/rovora/climb/Climb.h"

#include <algorithm>
#include <cmath>

#include "engine/values/Random.h"
#include "game/data/tables/events/RovoraGlobalTable.h"
#include "game/rovora/climb/RovoraDisasterBattleCalc.h"
#include "game/rovora/tables/RovoraBeastRoomTables.h"
#include "game/rovora/tables/RovoraDropTables.h"
#include "game/rovora/tables/RovoraEventDataTable.h"
#include "game/rovora/tables/RovoraSympathyTable.h"

namespace velumen {
namespace {

constexpr int kRareRarity = 2;
/// The beast heals only who has at most this per cent left.
constexpr int kWeakPercent = 25;

/// One row by its `lottery_rate`; the empty row if none has a weight.
template <class Row>
Row DrawRow(const std::vector<Row>& rows, RandomSource& dice) {
  // With weights 30, 50 and 20 the sum is 100. A draw of 45 goes to 15 after the first row and to
  // -35 after the second, which is taken. A row of weight 0 cannot turn the number negative, so it
  // is passed over.
  int sum = 0;
  for (const Row& row : rows) sum += row.lottery_rate;
  int drawn = dice.Range(0, sum);
  for (const Row& row : rows) {
    if ((drawn -= row.lottery_rate) < 0) return row;
  }
  return {};
}

}  // namespace

Climb::Climb(ClimbSetting setting, RovoraDungeonSaveController save, RandomSource& dice)
    : setting(std::move(setting)), save(std::move(save)), dice(&dice), map(Data().mapInfos) {
  // The map's progress is rebuilt from the list of cleared rooms.
  for (std::size_t i = 0; i < Data().clearedPhaseId.size(); ++i)
    map.SetDone({Data().clearedPhaseId[i], Data().clearedRoomId[i]});
  map.SetDone(kStartRoom);
  map.UpdatePhaseState(Position());
  for (int i = 0; i < kClimbers; ++i) {
    this->save.saveData.partyMiniKyaraIds.resize(kClimbers);
    this->save.saveData.partyMiniKyaraIds[i] = ToInt(this->setting.members[i].card_id);
    // A resumed climb keeps its saved HP, which `SetHp` brings within this setting's maximum; a
    // new one starts full.
    SetHp(i, IsResumed() ? Hp(i) : this->setting.members[i].max_hp);
  }
}

std::optional<Climb> Climb::Begin(ClimbSetting setting, DungeonId dungeon, MapId map, int key_rate_id,
                                  RandomSource& dice) {
  // The record opens with the start room, so `clearedRoomDetails.back()` has an entry from the
  // outset.
  DungeonSaveData data{.mapId = map,
                       .playDungeonId = dungeon,
                       .mapInfos = DungeonMap::Generate(map, setting.event, setting.beast_flag, dice),
                       .clearedRoomDetails = {{.phase_id = kStartRoom.phase,
                                               .space_no = kStartRoom.room,
                                               .quest_type = RoomType::start}},
                       .useKeyRate = key_rate_id,
                       .continueCount = 0};
  // Nothing has been saved yet, so a map that fails here leaves no climb behind.
  if (!DungeonMap::IsSound(data.mapInfos)) return std::nullopt;
  Climb climb(std::move(setting), {std::move(data)}, dice);
  climb.save.Save();
  return climb;
}

Climb Climb::Resume(ClimbSetting setting, RovoraDungeonSaveController save, RandomSource& dice) {
  Climb climb(std::move(setting), std::move(save), dice);
  const int paid = climb.setting.retry_count;
  // Makes up for a continue that the save does not know yet: with 0 saved and 1 paid, the party is
  // restored. A save without a count is taken as up to date.
  if (climb.Data().continueCount.value_or(paid) < paid) climb.Continue(paid);
  return climb;
}

// ---- The party ----

std::vector<int> Climb::AliveCharaNoList() const {
  std::vector<int> alive;
  for (int i = 0; i < kClimbers; ++i) {
    if (Hp(i) > 0) alive.push_back(i);
  }
  return alive;
}

int Climb::TotalPower() const {
  int total = 0;
  for (const ClimbMember& member : setting.members) total += member.power;
  return total;
}

RovoraBeastBlessingType Climb::GetBeastBlessingType() const {
  // While `LastGetBlessingType` is -1, the blessing that came with the setting applies.
  return Data().LastGetBlessingType == -1 ? setting.blessing
                                          : RovoraBeastBlessingType{Data().LastGetBlessingType};
}

int Climb::GetBeastBlessingLevel() const {
  // One more than the clears: after 2 clears the level is 3.
  return (Data().LastGetBlessingType == -1 ? setting.blessing_clear_count : setting.total_clear_count) + 1;
}

void Climb::SetHp(int member, int hp) {
  // Keeps HP between 0 and the member's maximum, since the results of battles may be below 0.
  save.saveData.partyHp.at(member) = std::max(std::min(hp, setting.members[member].max_hp), 0);
}

// Rounds up: a quarter of 1001 is 250.25 and heals 251. It does not ask whether the member has
// fallen, so its callers here pass only those alive.
void Climb::Heal(int member, float rate) {
  SetHp(member,
        Hp(member) + static_cast<int>(std::ceil(static_cast<float>(setting.members[member].max_hp) * rate)));
}

// ---- Moving ----

bool Climb::Select(RoomPlace goal) {
  // Only marks the way on the map; the goal is not saved until `Decide`.
  const RoomRoute route = map.GetRoomAndPath(Position(), goal);
  map.SelectRoom(route);
  return !route.empty();
}

void Climb::SetGoal(RoomPlace goal) {
  save.saveData.nextPhaseId = goal.phase;
  save.saveData.nextRoomId = goal.room;
  save.Save();
}

RoomRoute Climb::Decide(RoomPlace goal) {
  const RoomRoute route = map.GetRoomAndPath(Position(), goal);
  if (route.empty()) return {};
  // Saved before the way is handed out, so that `ResumeMove` can finish a move that was broken
  // off.
  SetGoal(goal);
  map.DecisionRoom(route);
  return route;
}

RoomRoute Climb::ResumeMove() {
  const RoomPlace goal{Data().nextPhaseId, Data().nextRoomId};
  if (goal.phase < 1) return {};
  // From half-way there may be two ways to the goal, which counts as none. So the search starts where the
  // move did, and what has been walked since must lie on the way that it finds.
  RoomRoute walked{kStartRoom};
  for (std::size_t i = 0; i < Data().clearedPhaseId.size(); ++i)
    walked.push_back({Data().clearedPhaseId[i], Data().clearedRoomId[i]});
  for (auto origin = walked.begin(); origin != walked.end(); ++origin) {
    const RoomRoute route = map.GetRoomAndPath(*origin, goal);
    // Routes leave out their origin. With start, A and B walked and a route of A, B, C, D, all
    // that was walked matches, and C, D is left.
    const auto [unmatched, rest] = std::mismatch(origin + 1, walked.end(), route.begin(), route.end());
    // A way that differs from the steps taken, or has nothing left, is given up for the next
    // origin.
    if (unmatched != walked.end() || rest == route.end()) continue;
    const RoomRoute left(rest, route.end());
    map.DecisionRoom(left);
    return left;
  }
  SetGoal({-1, -1});
  return {};
}

const DungeonRoom& Climb::Enter(RoomPlace place) {
  const DungeonRoom& room = *map.GetRoom(place);
  const RoomType kind = room.info.quest_type;
  // The different kinds of skill room share one type in the record.
  detail = {.phase_id = place.phase,
            .space_no = place.room,
            .quest_type = IsSkillRoom(kind) ? RoomType::skill : kind};
  if (map.IsFinal(place)) {
    // The final room goes into the record on entry, so that `TakeFinalSpoils` finds it as the last
    // entry.
    detail.disaster_rank = kBossRank;
    // A final battle that is resumed has its record already.
    if (Data().clearedRoomDetails.back().phase_id != place.phase)
      save.saveData.clearedRoomDetails.push_back(detail);
  } else if (kind == RoomType::battle && room.info.selected_disaster_rank != kBossRank) {
    detail.disaster_rank = room.info.selected_disaster_rank;
  }
  return room;
}

void Climb::LeaveRoom() {
  DungeonSaveData& data = save.saveData;
  data.clearedPhaseId.push_back(data.actualPhaseid = detail.phase_id);
  data.clearedRoomId.push_back(data.actualRoomId = detail.space_no);
  data.clearedRoomDetails.push_back(detail);
  // With these cleared the next room draws its own blessing and battle; otherwise `OfferBlessing`
  // and `BeginBattle` would keep the old ones.
  data.NewBeastBlessingType = 0;
  data.battleResult.reset();
  data.battleInfo.reset();
  data.disasterRank = 0;
  map.SetDone(Position());
  save.Save();
}

void Climb::Arrive() {
  const RoomPlace here{detail.phase_id, detail.space_no};
  map.UpdatePhaseState(here);
  // The final room stays the goal, so `ResumeMove` can lead there again. Elsewhere -1 says that no
  // move is pending.
  SetGoal(map.IsFinal(here) ? here : RoomPlace{-1, -1});
}

// ---- The deeds of the rooms ----

void Climb::HealParty(int percent) {
  for (const int member : AliveCharaNoList()) Heal(member, static_cast<float>(percent) / 100);
}

std::optional<int> Climb::PlayRevivalCircle() {
  const RovoraGlobalTable& global = DataManager::rovora_global_table();
  std::vector<int> fallen;
  for (int i = 0; i < kClimbers; ++i) {
    // A member whose maximum is 0 could not be raised, so it does not count as fallen.
    if (Hp(i) < 1 && setting.members[i].max_hp > 0) fallen.push_back(i);
  }
  if (fallen.empty()) {
    HealParty(global.GetResurrectionAllHealValuePercentage());
    return std::nullopt;
  }
  const int member = dice->Pick(fallen);
  const float rate = static_cast<float>(global.GetResurrectionHealValuePercentage()) / 100;
  // Sets the HP outright and rounds down, unlike `Heal`: half of 1001 gives 500.
  SetHp(member, static_cast<int>(rate * static_cast<float>(setting.members[member].max_hp)));
  return member;
}

int Climb::DrawRarity(int rovora_drop_group_id) {
  return DrawRow(DataManager::rovora_drop_group().GetInfoList(rovora_drop_group_id), *dice).rarity;
}

int Climb::DrawRarityOfRank(int rank) {
  const auto& groups =
      DataManager::rovora_event_dungeon_drop_group().GetInfo(setting.event, Data().playDungeonId);
  return DrawRarity(groups.GetDisasterRankOfDropGroupID(std::clamp(rank, 1, kBossRank)));
}

void Climb::CountChest(bool rare) { ++(rare ? save.saveData.RareItemCount : save.saveData.NormalItemCount); }

bool Climb::AddTreasure() {
  const int group = DataManager::rovoraEventDataTable().GetInfo(setting.event).rovora_drop_group_id_dungeon;
  const bool rare = DrawRarity(group) == kRareRarity;
  detail.AddTreasureData(true, rare);
  CountChest(rare);
  return rare;
}

Climb::Contact Climb::MeetBeast() {
  const auto row = DrawRow(DataManager::rovora_quest_beast_interaction().GetInfoList(setting.event), *dice);
  detail.beast_interaction_no = row.no;
  Contact contact{row.sympathy_exp, row.text};
  // With a `drop_prob` of 30 the draws 0 to 29 bring a chest.
  if (dice->Range(0, 100) < row.drop_prob) contact.chests.push_back(AddTreasure());
  return contact;
}

std::variant<bool, Climb::Trap> Climb::OpenChest() {
  if (dice->Range(0, 100) < DataManager::rovora_global_table().GetTreasureDropProbability())
    return AddTreasure();
  const auto& floor = DataManager::rovoraDungeonData().GetInfo(Data().playDungeonId);
  // Someone must be alive here, as the victim is drawn from this list.
  const std::vector<int> alive = AliveCharaNoList();
  // The fields draw in the order they are written; another order would change what the same dice
  // give.
  const Trap trap{.victim = dice->Pick(alive),
                  .damage = dice->Range(floor.trap_damage_min, floor.trap_damage_max),
                  .model_no = GetDisasterInfo(dice->Range(1, kBossRank)).model_no};
  detail.AddTreasureData(false, false);
  // Negative damage counts as 0, so a trap cannot heal. It may bring its victim down to 0.
  SetHp(trap.victim, Hp(trap.victim) - std::max(trap.damage, 0));
  return trap;
}

RovoraBeastBlessingType Climb::OfferBlessing() {
  // Drawn once and saved, so a resumed climb offers the same blessing until `LeaveRoom` clears it.
  if (Data().NewBeastBlessingType == 0) {
    save.saveData.NewBeastBlessingType = dice->Range(1, 4);
    save.Save();
  }
  return RovoraBeastBlessingType{Data().NewBeastBlessingType};
}

void Climb::UpgradeSkill(RovoraSkillType type) {
  // Types count from 1, the list from 0. Values add up over the climb.
  save.saveData.skillValues.at(ToInt(type) - 1) +=
      DataManager::rovora_quest_skill().GetInfo(Data().playDungeonId, type).value;
}

// ---- Battles ----

RovoraDisasterTable::Info Climb::GetDisasterInfo(int rank) {
  // Chance chooses within the rank's group, so a second call may give another disaster. A
  // continued battle therefore takes its disaster from `battleInfo`.
  const int group =
      DataManager::rovora_dungeon_disaster().GetInfo(Data().playDungeonId, rank).disaster_group_id;
  return DataManager::rovora_disaster().GetInfo(
      DrawRow(DataManager::rovora_disaster_group().GetInfoList(group), *dice).disaster_id);
}

void Climb::BeginBattle() {
  // A saved result means that the battle is decided already; it is replayed, not drawn again.
  if (Data().battleResult) return;
  const RoomPlace place{detail.phase_id, detail.space_no};
  // The final battle has no surprise attack, no first strike and no weak characteristic.
  const bool is_final = map.IsFinal(place);
  save.saveData.disasterRank = detail.disaster_rank.value_or(1);
  const RovoraDisasterTable::Info disaster = GetDisasterInfo(Data().disasterRank);
  const int attack = GetSkillValue(RovoraSkillType::Attack);
  Fight({.battleReport = {.disaster_id = disaster.disaster_id,
                          .party_power = TotalPower(),
                          .first_attack_index = -1,
                          .attack_skill_bonus_power = PowerWithSkill(TotalPower(), attack),
                          .attack_skill_value = attack,
                          .defence_skill_value = GetSkillValue(RovoraSkillType::Defence),
                          .model_no = disaster.model_no},
         .canSurpriseAttackAndFirstStrike = !is_final,
         .disasterInfo = disaster,
         .disasterWeakCharactaristicId =
             is_final ? CharacteristicId::none : map.GetRoom(place)->info.yakusai_characteristic,
         .isSuperiorDisaster = is_final});
}

void Climb::Fight(BattleInfo info) {
  DungeonSaveData& data = save.saveData;
  RovoraDisasterBattleCalc calc{*dice};
  if (setting.beast_flag)
    calc.surprise_attack_prob =
        DataManager::rovoraSympathyTable().GetInfo(setting.sympathy_level).attack_prob;
  // A continued battle goes on where it stopped: 5000 HP less 1800 already dealt leaves 3200.
  info.remainHp = info.disasterInfo.hp - info.battleReport.damage_from_party;
  for (int i = 0; i < kClimbers; ++i) {
    info.remainCharaHpDict[i] = Hp(i);
    info.charaPowerList.push_back(setting.members[i].power);
    info.charaRowIdList.push_back(setting.members[i].row_id);
    calc.traits.push_back(setting.members[i].traits);
  }
  for (int type = 1; type <= 4; ++type) info.skillValueDict[type] = data.skillValues[type - 1];

  // Has to come before the next statement, which moves `info` away.
  data.battleResult = calc.CalcDamage(info);
  data.battleInfo = std::move(info);
  // The newest report goes to the front; `Continue` relies on this when it takes the lost one out.
  data.battelReport.insert(data.battelReport.begin(), data.battleResult->battleReport);
  save.Save();
}

void Climb::EndBattle() {
  for (const auto& [member, hp] : Data().battleResult->charaHpDict) SetHp(member, hp);
}

void Climb::Continue(int retry_count) {
  DungeonSaveData& data = save.saveData;
  data.continueCount = retry_count;
  // Everyone is back at full HP, the fallen too, before `Fight` reads it.
  for (int i = 0; i < kClimbers; ++i) SetHp(i, setting.members[i].max_hp);
  // Without a lost battle there is nothing to fight again.
  if (!data.battleResult || data.battleResult->isWin()) return save.Save();

  // The sum of both parts takes the place of the lost part's report.
  data.battelReport.erase(data.battelReport.begin());
  // The old report carries the damage dealt so far into `remainHp`. The flag for surprise attack
  // and first strike stays false, so the second part cannot open with either.
  Fight({.battleReport = data.battleResult->battleReport,
         .disasterInfo = data.battleInfo->disasterInfo,
         .disasterWeakCharactaristicId = data.battleInfo->disasterWeakCharactaristicId,
         .isSuperiorDisaster = data.battleInfo->isSuperiorDisaster});
}

std::vector<bool> Climb::AddTreasureAtDisasterBattle(RovoraDungeonProcessData::RoomDetail& record) {
  const int rank = record.disaster_rank.value_or(kBossRank);
  const auto& row = DataManager::rovora_dungeon_disaster().GetInfo(Data().playDungeonId, rank);
  std::vector<bool> chests;
  // The + 1 lets `drop_max` itself come up: a row of 1 to 3 gives one to three chests.
  for (int left = dice->Range(row.drop_min, row.drop_max + 1); left > 0; --left) {
    chests.push_back(DrawRarityOfRank(rank) == kRareRarity);
    record.AddTreasureData(true, chests.back());
  }
  return chests;
}

std::vector<bool> Climb::TakeSpoils() {
  const std::vector<bool> chests = AddTreasureAtDisasterBattle(detail);
  // Counted here and not in the helper, since `TakeFinalSpoils` uses the helper without adding to
  // these counts.
  for (const bool rare : chests) CountChest(rare);
  return chests;
}

std::optional<bool> Climb::BeastFindsChest() {
  if (!setting.beast_flag ||
      dice->Range(0, 100) >= DataManager::rovoraSympathyTable().GetInfo(setting.sympathy_level).drop_prob)
    return std::nullopt;
  detail.drop_rarity_beast_skill = DrawRarityOfRank(detail.disaster_rank.value_or(1));
  const bool rare = detail.drop_rarity_beast_skill == kRareRarity;
  CountBeastSkill(RovoraResonanceEffectType::PickUpTreasure);
  CountChest(rare);
  return rare;
}

std::optional<int> Climb::BeastRecovery() {
  const auto& sympathy = DataManager::rovoraSympathyTable().GetInfo(setting.sympathy_level);
  // `LeaveRoom` does not reset this count, so the limit holds across rooms.
  const int healed = Data().BeastSkillCount[ToInt(RovoraResonanceEffectType::RoomRecovery)];
  if (!setting.beast_flag || healed >= sympathy.heal_count_limit || sympathy.heal_prob <= 0)
    return std::nullopt;
  std::vector<int> weak = AliveCharaNoList();
  // In whole numbers: with a maximum of 1010 the bound is 25250 / 100 = 252, so 252 HP is weak and
  // 253 is not.
  std::erase_if(
      weak, [this](int member) { return Hp(member) > kWeakPercent * setting.members[member].max_hp / 100; });
  // The dice are left alone when nobody is weak.
  if (weak.empty() || dice->Range(0, 100) >= sympathy.heal_prob) return std::nullopt;

  // The lowest HP counts, not the lowest share of the maximum; on a tie the member with the lower
  // index is taken.
  const int member = std::ranges::min(weak, {}, [this](int index) { return Hp(index); });
  Heal(member, static_cast<float>(DataManager::rovora_global_table().GetBeastHealPercentuale()) * 0.01f);
  CountBeastSkill(RovoraResonanceEffectType::RoomRecovery);
  return member;
}

void Climb::TakeFinalSpoils() {
  RovoraDungeonProcessData::RoomDetail& record = save.saveData.clearedRoomDetails.back();
  // Treasure already in the record is kept, so a repeated call does not add to it.
  if (!record.treasure_type) AddTreasureAtDisasterBattle(record);
  save.Save();
}

}  // namespace velumen
