/*
 * Turns the "resins" of the home answer into a list of training spots with their costs, campaigns
 * and best runs, and answers questions about them by searching that list. A spot counts as open
 * simply because the server named it. The price falls back on `resin_table` for spots that it did
 * not name.
 */
#include "game/data/player/training/IkuseiSelectInfo.h"

#include "game/data/AnswerReaders.h"
#include "game/data/tables/Search.h"
#include "game/data/tables/training/ResinTable.h"

namespace velumen {

namespace {

// `card_id` and `card_level` are filled side by side: the same index in both is the same member of
// the party.
IkuseiSelectInfo::HighScore ReadHighScore(const Json& data) {
  IkuseiSelectInfo::HighScore best{
      .ranking = data.Get<int>("ranking"),
      .update_time = DataManager::GetDateTimeFromJsonData(data, "updated_time"),
      .kakusei_chara = data.Get<MissionCharaId>("result_mission_char_id"),
      .score = data.Get<int>("score"),
  };
  for (const Json& member : DataManager::OptionalItems(data, "party_members")) {
    best.card_id.push_back(member.Get<CardId>("card_id"));
    best.card_level.push_back(member.Get<int>("level"));
  }
  return best;
}

}  // namespace

IkuseiSelectInfo::IkuseiSelectInfo(const Json& answer) {
  for (const Json& spot : DataManager::OptionalItems(answer, "resins")) {
    resin_info.push_back({
        .id = spot.Get<ResinId>("id"),
        .tp_cost = spot.Get<int>("tp_cost"),
        .campaign = spot.Get<int>("campaign"),
        .aquired_highscore_reward_numbers = spot.Get("aquired_highscore_reward_numbers", std::vector<int>()),
    });
    // The runs go to `back()`, the spot just added, so this must stay inside the loop and after
    // the `push_back`.
    for (const Json& best : DataManager::OptionalItems(spot, "highscores")) {
      resin_info.back().highscore_info.push_back(ReadHighScore(best));
    }
  }
}

std::vector<ResinId> IkuseiSelectInfo::GetOpenResin() const {
  return FieldWhere(resin_info, &ResinInfo::id, [](const ResinInfo&) { return true; });
}

std::vector<ResinId> IkuseiSelectInfo::GetCampaingResin() const {
  return FieldWhere(resin_info, &ResinInfo::id, [](const ResinInfo& spot) { return spot.campaign > 0; });
}

const IkuseiSelectInfo::ResinInfo& IkuseiSelectInfo::GetResinInfo(ResinId id) const {
  return FirstWhere(resin_info, Is(&ResinInfo::id, id));
}

int IkuseiSelectInfo::TpCost(ResinId id) const {
  const ResinInfo& known = GetResinInfo(id);
  // The lookup gives an empty entry for an unknown spot, and comparing ids tells the two apart.
  // Its `tp_cost` of 0 would otherwise make the run look free.
  return known.id == id ? known.tp_cost : DataManager::resin_table().GetInfo(id).tp_cost;
}

}  // namespace velumen
