/*
 * Builds the requests of a climb and stores what the server answers. A constructor puts the body
 * together, and SetResponse later spreads the answer: the tower's lasting state goes into
 * rovora_info(), the climb's own into rovoraDungeonInfo(), and items and presents go to Gains. A
 * climb runs from Start, perhaps over some Continues, to either Stop or Result, and those two end
 * it through EndClimb. The result screen then reads its numbers from rovoraDungeonInfo().
 */
#include "game/rovora/requests/DungeonEndpoints.h"

#include "game/core/endpoints/Gains.h"
#include "game/core/preferences/PPKeys.h"
#include "game/core/preferences/PreferenceLists.h"
#include "game/data/LooseJson.h"
#include "game/data/player/MyItem.h"
#include "game/data/player/events/TowerMinis.h"
#include "game/rovora/climb/RovoraDungeonSaveController.h"
#include "game/rovora/requests/RovoraDungeonInfo.h"
#include "game/rovora/state/RovoraInfo.h"

namespace velumen {
namespace {

using DataManager::rovora_info;
using DataManager::rovoraDungeonInfo;

constexpr ItemID kOldKey{14000};

// Replaces the whole record, so a caller that wants to compare, as RovoraResultController does
// with sympathy_level, must copy the old value before the request.
void TakeTrust(const Json& answer) {
  rovora_info().rovora_common = RovoraCommon::Read(answer["rovora_common"]);
}

/// Its party may grow again.
void EndClimb() {
  // Two records hold this flag, and both must fall together.
  rovora_info().dungeon_data.start_flag = DataManager::tower_minis().dungeon_started = false;
}

Json RoomBody(const RovoraDungeonProcessData::RoomDetail& room) {
  Json body = Json::Object({{"space_no", room.space_no}, {"quest_type", room.quest_type}});
  // A value that is not set is left out of the body, while a set 0 is sent.
  for (const auto& [key, value] : {std::pair{"drop_n", room.drop_n},
                                   {"drop_r", room.drop_r},
                                   {"drop_rarity_beast_skill", room.drop_rarity_beast_skill},
                                   {"disaster_rank", room.disaster_rank},
                                   {"beast_interaction_no", room.beast_interaction_no},
                                   {"treasure_type", room.treasure_type}}) {
    if (value) body.Set(key, *value);
  }
  return body;
}

// Some keys differ from their fields: attack_skill_value goes out as skill_bonus_power,
// defence_skill_value as skill_bonus_damage_down.
Json ReportBody(const RovoraEvent::BattleReport& report) {
  return Json::Object({{"disaster_id", report.disaster_id},
                       {"party_power", report.party_power},
                       {"skill_bonus_power", report.attack_skill_value},
                       {"skill_bonus_damage_down", report.defence_skill_value},
                       {"damage_from_party", report.damage_from_party},
                       {"damage_from_disaster", report.damage_from_disaster},
                       {"turn_count", report.turn_count}});
}

}  // namespace

void RovoraDungeonInfo::SetMapIds(std::vector<MapId> ids) {
  map_ids = std::move(ids);
  // `ids` has been moved from, so map_ids is what is saved. ResetMapIds comes through here too, so
  // the stored list follows a reset.
  Util::SaveList(PPKeys::RovoraDungeonPlayingMapIds, map_ids);
}

RovoraDungeonStart::RovoraDungeonStart(DungeonId dungeon_id, int key_rate_id)
    : Endpoint("game/rovoraDungeonStart", {{"dungeon_id", dungeon_id}, {"key_rate_id", key_rate_id}}) {
  // Done when the request is built, not at its answer, so the count is 0 even if the start fails.
  rovora_info().dungeon_data.retry_count = 0;
}

void RovoraDungeonStart::SetResponse(const Json& answer) {
  TakeTrust(answer);
  rovoraDungeonInfo().SetMapIds(answer.Get<std::vector<MapId>>("map_ids"));
  rovoraDungeonInfo().clear_count = LooseInt(answer["clear_count"]);
}

void RovoraDungeonStop::SetResponse(const Json& answer) {
  TakeTrust(answer);
  rovoraDungeonInfo().dungeon_id = DungeonId{LooseInt(answer["dungeon_id"])};
  // Deleted only with the answer, so a Stop that never gets one leaves the save in place.
  RovoraDungeonSaveController::Delete();
  EndClimb();
}

void RovoraDungeonContinue::SetResponse(const Json& answer) {
  TakeTrust(answer);
  Gains::TakeItems(answer);
  // The server's count replaces ours; nothing is added up here.
  rovora_info().dungeon_data.retry_count = LooseInt(answer["retry_count"]);
  rovoraDungeonInfo().dungeon_id = DungeonId{LooseInt(answer["dungeon_id"])};
}

// Gathers the report into one body. Rooms are nested by floor and then by phase_id, both as text
// keys: phases 1 and 2 of floor 1 lie under "1" as "1" and "2".
RovoraDungeonResult::RovoraDungeonResult(const Report& report) : Endpoint("game/rovoraDungeonResult") {
  Json floors = Json::Object(), skills = Json::Object(), battles = Json::Array();
  for (const auto& [floor_id, rooms] : report.floors) {
    Json floor;
    for (const auto& room : rooms) floor.Set(std::to_string(room.phase_id), RoomBody(room));
    // A floor without rooms is not sent.
    if (!rooms.empty()) floors.Set(std::to_string(floor_id), std::move(floor));
  }
  for (const auto& [type, count] : report.beast_sympathy_skills)
    skills.Set(std::to_string(ToInt(type)), count);
  for (const auto& battle : report.battle_report) battles.Add(ReportBody(battle));

  senddata.Set("rovora_dungeon_result_data", std::move(floors));
  senddata.Set("last_party_hps", report.last_party_hps);
  senddata.Set("first_attack_counts", report.first_attack_counts);
  // -1 stands for no blessing, and then the key is missing from the body.
  if (report.beast_blessing_type != -1) senddata.Set("beast_blessing_type", report.beast_blessing_type);
  senddata.Set("beast_sympathy_skills", std::move(skills));
  senddata.Set("final_battle_score", Json::Object({{"party_power", report.party_power},
                                                   {"skill_bonus_power", report.skill_bonus_power},
                                                   {"damage_from_party", report.damage_from_party}}));
  senddata.Set("battle_report", std::move(battles));
}

void RovoraDungeonResult::SetResponse(const Json& answer) {
  RovoraDungeonInfo& info = rovoraDungeonInfo();
  TakeTrust(answer);
  Gains::TakeItems(answer);
  const Json& trust = answer["sympathy_data"];
  // This and the two records below are filled by position, in the order in which RovoraDungeonInfo
  // declares the fields; a field moved there would silently take another's number.
  info.sympathyData = {trust.Get<int>("before_sympathy_exp"), trust.Get<int>("get_sympathy_exp"),
                       trust.Get<int>("beast_blessing_sympathy_exp")};
  const Json& points = answer["event_point_data"];
  info.event_point_data = {points.Get<int>("get_event_pt"), points.Get<int>("beast_blessing_event_pt"),
                           points.Get<int>("special_bonus_event_pt"), points.Get<int>("total_event_pt")};
  const Json& league = answer["sage_league"];
  // GetDeltaScore builds on these. With 80 before, 30 now and 100 for the next class, a rise in
  // class gives 100 + 30 - 80 = 50.
  info.sage_league = {league.Get<int>("before_class"),
                      league.Get<int>("current_class"),
                      league.Get<int>("before_league_score"),
                      league.Get<int>("current_league_score"),
                      league.Get<int>("next_class_league_score"),
                      league.Get<int>("base_point")};
  info.nomal_items = Gains::ReadRewards(answer["normal_items"].Items());
  info.rare_items = Gains::ReadRewards(answer["rare_items"].Items());
  info.special_items = Gains::ReadRewards(answer["special_items"].Items());
  info.return_key_count = answer.Get<int>("return_key_count");
  Gains::TakePresents(answer, {"box_presents", "item_max_presents"});
  EndClimb();
}

void RovoraDungeonPartyUpdateApi::SetResponse(const Json& answer) {
  rovora_info().UpdateBeastFlag(answer.Get<bool>("beast_flag"));
}

// Does not call the base, so UpdateBeastFlag is not run; the flag goes into rovoraDungeonInfo()
// instead.
void RovoraDungeonPartyUpdate::SetResponse(const Json& answer) {
  TakeTrust(answer);
  rovoraDungeonInfo().beast_flag = answer.Get<bool>("beast_flag");
}

// The server knows this one path with a slash before it.
RovoraKeyExchangeApi::RovoraKeyExchangeApi(int count)
    : Endpoint("/game/rovoraKeyExchange",
               {{"original_key_count", DataManager::my_item().GetitemCount(kOldKey)},
                {"exchange_key_count", count}}) {}

// What is held after the exchange comes from the answer; no key is counted off here.
void RovoraKeyExchangeApi::SetResponse(const Json& answer) { Gains::TakeItems(answer); }

}  // namespace velumen
