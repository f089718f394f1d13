/*
 * Turns a climb into JSON text and back, and keeps that text in the preferences. The `EachField`
 * overloads list the fields of each record, and `Stored` walks these lists in both directions,
 * calling itself for nested records, lists and maps. `Parse` reads into a fresh record and then
 * runs `Check`, which throws a `JsonError` at the first rule that does not hold. `Load` catches
 * that error and takes over the new record only when all has gone well.
 */
#include "game/rovora/climb/RovoraDungeonSaveController.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/values/Json.h"
#include "game/core/preferences/PPKeys.h"
#include "game/core/preferences/Preferences.h"

namespace velumen {
namespace {

using RovoraDungeonProcessData::RoomDetail;
using RovoraEvent::BattleReport;

// Each record names its fields once, for writing and for reading.

/// A field of ids. They may be as high as the server likes.
template <class T>
struct Ids {
  // A reference into the record, so reading through the wrapper fills the field itself. The
  // wrapper picks the overload of `Read` that skips the limit on size.
  T& field;
};

// Lets one field list take a const record for writing and a mutable one for reading.
template <class T, class Record>
concept Maybe = std::same_as<std::remove_const_t<T>, Record>;

// A field missing from such a list is neither written nor read, so a new member of the struct
// needs its line here too. The order of the lines is the order in the text.
void EachField(Maybe<RovoraDungeonMap::Info> auto& r, auto&& field) {
  field("map_id", r.map_id);
  field("phase_id", r.phase_id);
  field("space_no", r.space_no);
  field("quest_type", r.quest_type);
  field("yakusai_characteristic", r.yakusai_characteristic);
  field("selected_disaster_rank", r.selected_disaster_rank);
  field("boss_flag", r.boss_flag);
  field("disaster_ranks", r.disaster_ranks);
}

void EachField(Maybe<RoomDetail> auto& r, auto&& field) {
  field("phase_id", r.phase_id);
  field("space_no", r.space_no);
  field("quest_type", r.quest_type);
  field("treasure_type", r.treasure_type);
  field("drop_n", r.drop_n);
  field("drop_r", r.drop_r);
  field("disaster_rank", r.disaster_rank);
  field("beast_interaction_no", r.beast_interaction_no);
  field("drop_rarity_beast_skill", r.drop_rarity_beast_skill);
}

void EachField(Maybe<BattleReport> auto& r, auto&& field) {
  field("disaster_id", Ids{r.disaster_id});
  field("party_power", r.party_power);
  field("first_attack_index", r.first_attack_index);
  field("attack_skill_bonus_power", r.attack_skill_bonus_power);
  field("damage_from_party", r.damage_from_party);
  field("damage_from_disaster", r.damage_from_disaster);
  field("attack_skill_value", r.attack_skill_value);
  field("defence_skill_value", r.defence_skill_value);
  field("turn_count", r.turn_count);
  field("model_no", r.model_no);
}

void EachField(Maybe<RovoraDisasterTable::Info> auto& r, auto&& field) {
  field("disaster_id", Ids{r.disaster_id});
  field("name", r.name);
  field("model_no", r.model_no);
  field("hp", r.hp);
  field("power_min", r.power_min);
  field("power_max", r.power_max);
  field("evasion_rate", r.evasion_rate);
  field("hit_rate", r.hit_rate);
}

void EachField(Maybe<BattleInfo> auto& r, auto&& field) {
  field("battleReport", r.battleReport);
  field("canSurpriseAttackAndFirstStrike", r.canSurpriseAttackAndFirstStrike);
  field("remainHp", r.remainHp);
  field("remainCharaHpDict", r.remainCharaHpDict);
  field("skillValueDict", r.skillValueDict);
  field("charaPowerList", r.charaPowerList);
  field("charaRowIdList", Ids{r.charaRowIdList});
  field("disasterInfo", r.disasterInfo);
  field("disasterWeakCharactaristicId", r.disasterWeakCharactaristicId);
  field("isSuperiorDisaster", r.isSuperiorDisaster);
}

void EachField(Maybe<BattleResult> auto& r, auto&& field) {
  field("battleReport", r.battleReport);
  field("disasterHp", r.disasterHp);
  field("isSurpriseAttack", r.isSurpriseAttack);
  field("surpriseAttackDamage", r.surpriseAttackDamage);
  field("isFirstStrike", r.isFirstStrike);
  field("firstStrikeIndex", r.firstStrikeIndex);
  field("firstStrikeDamage", r.firstStrikeDamage);
  field("disasterDamageList", r.disasterDamageList);
  field("allKaihiCharaList", r.allKaihiCharaList);
  field("charaHpDict", r.charaHpDict);
}

void EachField(Maybe<DungeonSaveData> auto& r, auto&& field) {
  field("mapId", r.mapId);
  field("playDungeonId", r.playDungeonId);
  field("mapInfos", r.mapInfos);
  field("clearedPhaseId", r.clearedPhaseId);
  field("clearedRoomId", r.clearedRoomId);
  field("clearedRoomDetails", r.clearedRoomDetails);
  field("partyMiniKyaraIds", Ids{r.partyMiniKyaraIds});
  field("partyHp", r.partyHp);
  field("skillValues", r.skillValues);
  field("NormalItemCount", r.NormalItemCount);
  field("RareItemCount", r.RareItemCount);
  field("BeastSkillCount", r.BeastSkillCount);
  field("LastGetBlessingType", r.LastGetBlessingType);
  field("NewBeastBlessingType", r.NewBeastBlessingType);
  field("battelReport", r.battelReport);
  field("actualPhaseid", r.actualPhaseid);
  field("actualRoomId", r.actualRoomId);
  field("nextPhaseId", r.nextPhaseId);
  field("nextRoomId", r.nextRoomId);
  field("battleResult", r.battleResult);
  field("battleInfo", r.battleInfo);
  field("disasterRank", r.disasterRank);
  field("useKeyRate", r.useKeyRate);
  field("continueCount", r.continueCount);
}

// Throws the same error type as the reading code, so one handler in `Load` covers both malformed
// text and text that breaks a rule.
void Demand(bool holds, const char* what) {
  if (!holds) throw JsonError(std::string("it does not hold that ") + what);
}

template <class T>
concept Plain = std::is_enum_v<T> || std::same_as<T, bool> || std::same_as<T, std::string>;

/// Values to JSON and back. A struct, so that its overloads know each other.
struct Stored {
  /// Far above anything in a real climb, and low enough that no sum of them overflows.
  static constexpr int kLargest = 20'000'000;

  // Integers outside the limit are refused on reading, not on writing. At the limit, a hundred of
  // them, the most battle reports that `Check` admits, add up to 2,000,000,000, which still fits
  // below 2,147,483,647.
  static Json Write(int value) { return value; }
  static void Read(const Json& json, int& value) {
    value = json.As<int>();
    Demand(value >= -kLargest && value <= kLargest, "numbers are of a sane size");
  }

  template <class T>
  static Json Write(const Ids<T>& ids) {
    return ids.field;
  }
  template <class T>
  static void Read(const Json& json, Ids<T>& ids) {
    ids.field = json.As<T>();
  }

  template <Plain T>
  static Json Write(const T& value) {
    return value;
  }
  // An enum is taken over with whatever number is stored, so a value that no enumerator has gets
  // through here.
  template <Plain T>
  static void Read(const Json& json, T& value) {
    value = json.As<T>();
  }

  template <class T>
  static Json Write(const std::optional<T>& value) {
    return value ? Write(*value) : Json();
  }
  // Null leaves the field as it is, which in a fresh record means empty.
  template <class T>
  static void Read(const Json& json, std::optional<T>& value) {
    if (!json.IsNull()) Read(json, value.emplace());
  }

  template <class T>
  static Json Write(const std::vector<T>& list) {
    Json::ItemList items;
    items.reserve(list.size());
    for (const T& item : list) items.push_back(Write(item));
    return items;
  }
  template <class T>
  static void Read(const Json& json, std::vector<T>& list) {
    // The defaults have to go first. `partyHp` starts as three zeros, so appending three stored
    // values would make six, and `Check` would refuse the save.
    list.clear();
    for (const Json& item : json.Items()) Read(item, list.emplace_back());
  }

  // Stored as two parallel lists, since JSON allows just strings as keys: {0: 5, 1: 0, 2: 7}
  // becomes keys [0,1,2] and values [5,0,7].
  static Json Write(const std::map<int, int>& map) {
    Json keys = Json::Array(), values = Json::Array();
    for (const auto& [key, value] : map) {
      keys.Add(key);
      values.Add(value);
    }
    return Json::Object({{"keys", keys}, {"values", values}});
  }
  static void Read(const Json& json, std::map<int, int>& map) {
    for (std::size_t i = 0; i < json["keys"].Size(); ++i)
      Read(json["values"][i], map[json["keys"][i].As<int>()]);
  }

  template <class Record>
  static Json Write(const Record& record) {
    Json json = Json::Object();
    EachField(record,
              [&](const char* key, const auto& value) { json.Members().push_back({key, Write(value)}); });
    // The outcome is written for whoever reads the text. It is derived from the result, so it is
    // no field and reading passes over it.
    if constexpr (std::same_as<Record, BattleResult>) json.Set("isWin", record.isWin());
    return json;
  }
  template <class Record>
  static void Read(const Json& json, Record& record) {
    // Stands in for a key that the text lacks. An optional field then stays empty, and other
    // fields are read as if null had been stored.
    static const Json absent;
    EachField(record, [&](const char* key, auto&& value) {
      const Json* member = json.Find(key);
      Read(member ? *member : absent, value);
    });
  }
};

bool IsMember(int index) { return index >= 0 && index < kClimbers; }

bool IsSkillValue(int value) { return value >= 0 && value <= 10'000; }

void CheckBattle(const BattleInfo& info, const BattleResult& result) {
  const auto has_all_members = [](const std::map<int, int>& hps) {
    // Keys in a map are distinct and sorted, so three of them running from 0 to 2 can only be 0, 1
    // and 2. The size is tested first because an empty map has no first entry to look at.
    return hps.size() == kClimbers && hps.begin()->first == 0 && hps.rbegin()->first == kClimbers - 1;
  };
  Demand(has_all_members(info.remainCharaHpDict) && has_all_members(result.charaHpDict) &&
             info.charaPowerList.size() == kClimbers && info.charaRowIdList.size() == kClimbers,
         "the battle is one of three");
  // Without a first strike the index is -1, so it is checked only when the flag is set.
  Demand((!result.isFirstStrike || IsMember(result.firstStrikeIndex)) &&
             std::ranges::all_of(result.allKaihiCharaList, IsMember),
         "the battle names members");
  Demand(!result.isWin() ||
             std::ranges::any_of(result.charaHpDict, [](const auto& member) { return member.second > 0; }),
         "somebody survives a win");
}

void Check(const DungeonSaveData& data) {
  // The order matters: the list of rooms has to be found sound before a `DungeonMap` is built on
  // it, and the way is then checked on that map.
  Demand(DungeonMap::IsSound(data.mapInfos), "there is a map");
  const DungeonMap map(data.mapInfos);
  Demand(DataManager::rovoraDungeonData().GetInfo(data.playDungeonId).dungeon_id != DungeonId::none,
         "the floor exists");

  // One room of each phase has been played, up to where the party stands.
  RoomPlace last = kStartRoom;
  Demand(data.clearedPhaseId.size() == data.clearedRoomId.size(), "played rooms come in pairs");
  for (std::size_t i = 0; i < data.clearedPhaseId.size(); ++i) {
    const RoomPlace next{data.clearedPhaseId[i], data.clearedRoomId[i]};
    // A path of exactly one room means that the next room directly follows the last. The final
    // room is refused, since a climb with the top already played has nothing left to go on with.
    Demand(map.GetRoomAndPath(last, next).size() == 1 && !map.IsFinal(next), "the played rooms make a way");
    last = next;
  }
  Demand(last == RoomPlace{data.actualPhaseid, data.actualRoomId}, "the party stands at its end");
  const int records = static_cast<int>(data.clearedRoomDetails.size());
  // The room being played may have its record before the party is moved on to it. A party in phase
  // 4 thus has 4 records, or 5.
  Demand(records == last.phase || records == last.phase + 1, "each has its record");

  Demand(data.partyHp.size() == kClimbers && data.skillValues.size() == 4 && data.BeastSkillCount.size() == 4,
         "lists have their lengths");
  Demand(std::ranges::all_of(data.skillValues, IsSkillValue), "skills are percentages");
  Demand(data.LastGetBlessingType >= -1 && data.LastGetBlessingType <= 3 && data.NewBeastBlessingType >= 0 &&
             data.NewBeastBlessingType <= 3,
         "blessings are known");
  Demand(std::ssize(data.battelReport) <= std::min(last.phase, 100), "there is at most one report a room");
  for (const BattleReport& report : data.battelReport)
    Demand(IsSkillValue(report.attack_skill_value), "reports hold percentages");

  // Both are there or neither is, which is why the lines below may open both after testing just
  // one.
  Demand(data.battleInfo.has_value() == data.battleResult.has_value(), "a battle is whole");
  if (!data.battleResult) return;
  CheckBattle(*data.battleInfo, *data.battleResult);
  // The newest report comes first and must equal the one in the stored result. Whoever changes one
  // of the two has to change the other.
  Demand(!data.battelReport.empty() && data.battelReport.front() == data.battleResult->battleReport,
         "it has been noted");
}

}  // namespace

std::string DungeonSaveData::ToText() const { return Stored::Write(*this).Dump(); }

DungeonSaveData DungeonSaveData::Parse(std::string_view text) {
  DungeonSaveData data;
  Stored::Read(Json::Parse(text), data);
  // A stored phase of -1 stands for the start. It is replaced before the check, which compares the
  // party's place with the end of the way played.
  if (data.actualPhaseid == -1) {
    data.actualPhaseid = kStartRoom.phase;
    data.actualRoomId = kStartRoom.room;
  }
  Check(data);
  return data;
}

bool RovoraDungeonSaveController::Load() {
  // Once loaded, the record in memory counts and the stored text is not read again.
  if (isLoaded) return true;
  const std::string text = Util::LoadString(PPKeys::RovoraDungeonSaveData);
  if (text.empty()) return false;
  try {
    // `Parse` throws before the assignment takes place, so a damaged save leaves the old
    // `saveData` whole.
    saveData = DungeonSaveData::Parse(text);
    isLoaded = true;
  } catch (const JsonError& error) { log::Warning(std::string("savedata 読み込み失敗") + error.what()); }
  return isLoaded;
}

void RovoraDungeonSaveController::Save() const {
  Util::SaveString(PPKeys::RovoraDungeonSaveData, saveData.ToText());
  Util::Save();
}

// Static, so it removes the stored text and leaves the record and `isLoaded` of any controller as
// they are. A controller that has loaded goes on answering true.
void RovoraDungeonSaveController::Delete() {
  Util::Delete(PPKeys::RovoraDungeonSaveData);
  Util::Save();
}

}  // namespace velumen
