// A training run: what it costs, its four parts, and the mini character that it makes.

#include <algorithm>
#include <numeric>

#include "engine/values/Strings.h"
#include "sample/server/Calendar.h"
#include "sample/server/Rules.h"
#include "sample/tables/SampleTables.h"

namespace velumen::sample {
namespace {

constexpr int kRankTable = 1, kCardTable = 7, kMiniTable = 10, kSpotTable = 34;
constexpr int kEmptyPlace = -1;
constexpr int kIdsOfAPart = 1100;
constexpr const char* kPartNames[] = {"開場", "中場", "暗場", "謝幕前"};
constexpr int kTpMinutes = 5, kExpForATp = 6;
constexpr const char* kCoins = "1";

/// The cells of the row with that id.
std::vector<std::string> Row(int table, int id) {
  for (const auto& row : ReadTable(table)) {
    if (ParseInt(row[0]) == id) return row;
  }
  throw Refusal{Status::BadRequest};
}

struct Spot {
  int tp_cost, command;

  explicit Spot(int id) {
    const std::vector<std::string> row = Row(kSpotTable, id);
    tp_cost = ParseInt(row[5]);
    command = ParseInt(row[15]);
  }
};

struct MainCard {
  std::string character;
  std::vector<int> params;  ///< at the start of a run: halfway between its least and its most

  explicit MainCard(const Json& user) {
    const Json::ItemList& cards = user["character_cards"]["cards"].Items();
    const auto card = std::ranges::find(cards, user["training_data"]["user_scenario_card_id"],
                                        [](const Json& held) { return held["row_id"]; });
    if (card == cards.end()) throw Refusal{Status::BadRequest};
    const std::vector<std::string> row = Row(kCardTable, card->Get<int>("card_id"));
    character = row[3];
    const auto least = Split(row[10], '#'), most = Split(row[11], '#');
    for (std::size_t i = 0; i < least.size(); ++i)
      params.push_back((ParseInt(least[i]) + ParseInt(most[i])) / 2);
  }
};

/// Changes what the player holds, and has the answer say so.
void AddItem(Call& call, const std::string& id, int count) {
  Json& held = call.Player().User()["items"];
  const int left = held.Get(id, 0) + count;
  if (left < 0) throw Refusal{Status::BadRequest};
  held.Set(id, left);
  call.answer["user"]["items"].Set(id, left);
}

void SetPart(Json& run, int part_no) {
  if (part_no < 1 || part_no > std::ssize(kPartNames)) throw Refusal{Status::BadRequest};
  run.Set("part_no", part_no);
  run.Set("part_id_candidates", std::vector{kIdsOfAPart * part_no + Spot(run.Get<int>("resin_id")).command});
  run.Set("part_names", Json::Array({kPartNames[part_no - 1]}));
}

// ---- The start ----

void Pay(Call& call) {
  Json& params = call.Player().User()["params"];
  RecoverStamina(params, call.now);
  const int left = params.Get<int>("stamina_tp") - Spot(call.body.Get<int>("resin_id")).tp_cost;
  if (left < 0) throw Refusal{Status::BadRequest};
  params.Set("stamina_tp", left);
  if (!params.Find("tp_next_recover_time"))
    params.Set("tp_next_recover_time", call.now.AddMinutes(kTpMinutes).ToString());
  for (const Json& item : call.body["items"].Items()) AddItem(call, item.ToText(), -1);
  if (const Json* item = call.body.Find("event_item_id")) AddItem(call, item->ToText(), -1);
}

/// Every friend lends the card of the sample file.
void SetSupport(Call& call, Json& run) {
  constexpr int kFriendsCard = 1;
  const bool is_borrowed = call.body.Get<int>("friend_slot_type") == kFriendsCard;
  const int own_row = call.body.Get("friend_slot_id", kEmptyPlace);
  run.Set("support_card_friend", is_borrowed ? call.answer["friend_card"] : Json());
  run.Set("support_card_self", own_row == kEmptyPlace ? Json() : Json(own_row));
  if (!is_borrowed) call.answer.Remove("friend_card");
}

void Start(Call& call) {
  Json& user = call.Player().User();
  Json& run = user["training_data"];
  call.answer["user"].Set("items", Json::Object());
  const bool comes_again =
      run.Get<int>("status") != 0 && run["resin_id"] == call.body["resin_id"] && run.Get<int>("part_no") == 1;
  if (!comes_again) Pay(call);

  run.Set("status", 1);
  for (const char* key : {"resin_id", "party_no", "items"}) run.Set(key, call.body[key]);
  run.Set("event_item_id", call.body.Get("event_item_id", 0));
  run.Set("commu_level", call.answer["commu_level"]);
  call.answer.Set("param", run.Set("param", MainCard(user).params));
  SetSupport(call, run);
  SetPart(run, 1);
  call.answer.Set("part_id", run["part_id_candidates"][0]);
  call.answer.Set("part_name", run["part_names"][0]);
  call.answer["user"].Set("params", user["params"]);
}

// ---- The end ----

void AddRankExp(Json& params, int exp) {
  const int total = params.Get<int>("rank_exp") + exp;
  params.Set("rank_exp", total);
  for (const auto& row : ReadTable(kRankTable)) {
    if (ParseInt(row[3]) <= total) params.Set("rank", ParseInt(row[1]));
  }
}

/// Of the main card's character; the higher the parameters, the rarer.
int ChooseMini(const Json& user, const std::vector<int>& params) {
  constexpr int kPointsAStep = 400;
  std::vector<int> ids;
  const std::string character = MainCard(user).character;
  for (const auto& row : ReadTable(kMiniTable)) {
    if (row[3] == character) ids.push_back(ParseInt(row[0]));
  }
  if (ids.empty()) throw Refusal{Status::BadRequest};
  const std::int64_t step = std::accumulate(params.begin(), params.end(), std::int64_t{0}) / kPointsAStep;
  return ids[std::clamp<std::int64_t>(step, 0, std::ssize(ids) - 1)];
}

void Awaken(Call& call) {
  constexpr int kRoomToGrow = 180, kHighest = 9999;
  Json& user = call.Player().User();
  Json& mini = call.answer["mission_character"];
  std::vector<int> params = call.body.Get<std::vector<int>>("param");
  int last_row = 0;
  for (const Json& held : user["mission_characters"].Items())
    last_row = std::max(last_row, held.Get<int>("row_id"));
  mini.Set("row_id", last_row + 1);
  mini.Set("mission_char_id", ChooseMini(user, params));
  mini.Set("basic_params", params);
  for (int& param : params) param = std::clamp(param, 0, kHighest) + kRoomToGrow;
  mini.Set("basic_params_max", params);
  mini.Set("acquired_characteristics", call.body.Get<std::vector<int>>("tokusei"));
  mini.Set("score", std::int64_t{call.body.Get<int>("normal_score")} + call.body.Get<int>("tokusei_score"));
  user["mission_characters"].Add(mini);
}

/// The album counts each awakening, and keeps the best three of each mini character.
void NoteInAlbum(Call& call) {
  constexpr std::size_t kBest = 3;
  Json& user = call.Player().User();
  const Json mini = call.answer["mission_character"];
  const std::string id = mini["mission_char_id"].ToText(), now = call.now.ToString();
  Json &album = user["mission_characters_album"], &scores = user["mission_characters_highscores"];
  if (!album.Has(id)) album.Set(id, Json::Object({{"kakusei_count", 0}, {"created_time", now}}));
  album[id].Set("kakusei_count", album[id].Get<int>("kakusei_count") + 1);

  if (!scores.Has(id)) scores.Set(id, Json::Array());
  Json::ItemList& best = scores[id].Items();
  const std::size_t place = std::ranges::count_if(
      best, [&](const Json& result) { return result.Get<int>("score") >= mini.Get<int>("score"); });
  best.insert(best.begin() + place, Json::Object({{"params", mini["basic_params"]},
                                                  {"score", mini["score"]},
                                                  {"characteristics", mini["acquired_characteristics"]},
                                                  {"acquired_positions", mini["acquired_positions"]},
                                                  {"updated_time", now}}));
  best.resize(std::min(best.size(), kBest));
  call.answer.Set("mission_character_highscore", best);
  call.answer.Set("new_highscore_idx", place);
  if (place >= kBest) call.answer.Remove("new_highscore_idx");
}

/// Coins and finds are those of the sample file.
void EndRun(Call& call) {
  Json& user = call.Player().User();
  call.answer = SampleAnswer("trainingPartEnd-last", call.now).value();
  call.answer["user"].Set("items", Json::Object());
  AddItem(call, kCoins, call.answer.Get<int>("en_count"));
  for (const char* finds : {"normal_items", "rare_items"}) {
    for (const Json& find : call.answer[finds].Items())
      AddItem(call, find["id"].ToText(), find.Get<int>("count"));
  }
  Awaken(call);
  NoteInAlbum(call);

  Json& params = user["params"];
  const int exp = kExpForATp * Spot(user["training_data"].Get<int>("resin_id")).tp_cost;
  const Json rank_before = params["rank"];
  RecoverStamina(params, call.now);
  AddRankExp(params, exp);
  params.Set("previous_rank", Json(params["rank"]));
  params.Set("resin_clear_count", params.Get<int>("resin_clear_count") + 1);
  call.answer.Set("exp", exp);
  call.answer["user"].Set("params", params).Set("previous_rank", rank_before);
  user["training_data"].Set("status", 0);
  call.Player().record.Set("last_run", call.answer);
}

/// A request that comes again, because its answer was lost, gets the same answer and gains nothing twice.
void EndPart(Call& call) {
  Json& run = call.Player().User()["training_data"];
  const bool is_last = call.body.Get<bool>("kakusei_flag");
  if (run.Get<int>("status") == 0) {
    if (!is_last) throw Refusal{Status::BadRequest};
    call.answer = call.Player().record["last_run"];
    return;
  }
  if (is_last) return EndRun(call);
  SetPart(run, call.body.Get<int>("part_id") / kIdsOfAPart + 1);
  for (const char* key : {"part_no", "part_id_candidates"}) call.answer.Set(key, run[key]);
  call.answer.Set("part_name", run["part_names"]);
}

void Stop(Call& call) { call.Player().User()["training_data"].Set("status", 0); }

}  // namespace

void AddTrainingRules(Rules& rules) {
  rules["game/trainingStart"] = {Start};
  rules["game/trainingPartEnd"] = {EndPart};
  rules["game/trainingStop"] = {Stop};
}

}  // namespace velumen::sample
