// A training run: what it costs, its four parts, and the mini character that it makes.

#include <algorithm>
#include <numeric>

#include "sample/server/Calendar.h"
#include "sample/server/Rules.h"

namespace velumen::sample {
namespace {

constexpr int kEmptyPlace = -1;
constexpr int kIdsOfAPart = 1100;
constexpr const char* kPartNames[] = {"開場", "中場", "暗場", "謝幕前"};
constexpr int kExpForATp = 6;

const Row& SpotOf(const Json& run) { return RowOf("ResinTable", run.Get<int>("resin_id")); }

const Row& MainCardOf(const Call& call) {
  const Json& card = call.ledger.Card(call.User()["training_data"].Get<int>("user_scenario_card_id"));
  return RowOf("CharacterCardTable", card.Get<int>("card_id"));
}

/// Halfway between the card's least and its most.
std::vector<int> FirstParams(const Row& card) {
  std::vector<int> params = card.Ints("first_iku_MIN");
  const std::vector<int> most = card.Ints("first_iku_MAX");
  for (std::size_t i = 0; i < params.size(); ++i) params[i] = (params[i] + most[i]) / 2;
  return params;
}

void SetPart(Json& run, int part_no) {
  if (part_no < 1 || part_no > std::ssize(kPartNames)) throw Refusal{Status::BadRequest};
  run.Set("part_no", part_no);
  run.Set("part_id_candidates", std::vector{kIdsOfAPart * part_no + SpotOf(run).Int("special_command_id")});
  run.Set("part_names", Json::Array({kPartNames[part_no - 1]}));
}

// ---- The start ----

void Pay(Call& call) {
  call.ledger.PayTp(SpotOf(call.body).Int("tp_cost"));
  for (const int item : call.body.Get<std::vector<int>>("items")) call.ledger.Pay(item, 1);
  if (const Json* item = call.body.Find("event_item_id")) call.ledger.Pay(item->As<int>(), 1);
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
  const bool comes_again =
      run.Get<int>("status") != 0 && run["resin_id"] == call.body["resin_id"] && run.Get<int>("part_no") == 1;
  if (!comes_again) Pay(call);

  run.Set("status", 1);
  for (const char* key : {"resin_id", "party_no", "items"}) run.Set(key, call.body[key]);
  run.Set("event_item_id", call.body.Get("event_item_id", 0));
  run.Set("commu_level", call.answer["commu_level"]);
  call.answer.Set("param", run.Set("param", FirstParams(MainCardOf(call))));
  SetSupport(call, run);
  SetPart(run, 1);
  call.answer.Set("part_id", run["part_id_candidates"][0]);
  call.answer.Set("part_name", run["part_names"][0]);
  call.ledger.WriteUser(call.answer);
}

// ---- The end ----

/// Of the main card's character; the higher the parameters, the rarer.
int ChooseMini(const Call& call, const std::vector<int>& params) {
  constexpr int kPointsAStep = 400;
  const auto minis = RowsOf("MissionCharacterTable").Where("chara_id", MainCardOf(call).Int("chara_id"));
  RefuseUnless(!minis.empty());
  const std::int64_t step = std::accumulate(params.begin(), params.end(), std::int64_t{0}) / kPointsAStep;
  return minis[std::clamp<std::int64_t>(step, 0, std::ssize(minis) - 1)]->Id();
}

void Awaken(Call& call) {
  constexpr int kRoomToGrow = 180, kHighest = 9999;
  Json& mini = call.answer["mission_character"];
  std::vector<int> params = call.body.Get<std::vector<int>>("param");
  const int id = ChooseMini(call, params);
  mini.Set("basic_params", params);
  for (int& param : params) param = std::clamp(param, 0, kHighest) + kRoomToGrow;
  mini.Set("basic_params_max", params);
  mini.Set("acquired_characteristics", call.body.Get<std::vector<int>>("tokusei"));
  mini.Set("score", std::int64_t{call.body.Get<int>("normal_score")} + call.body.Get<int>("tokusei_score"));
  mini = call.ledger.AddMini(id, mini);
}

/// The best three of each mini character are kept.
void NoteHighscore(Call& call) {
  constexpr std::size_t kBest = 3;
  const Json mini = call.answer["mission_character"];
  const std::string id = mini["mission_char_id"].ToText();
  Json& scores = call.User()["mission_characters_highscores"];
  if (!scores.Has(id)) scores.Set(id, Json::Array());
  Json::ItemList& best = scores[id].Items();
  const std::size_t place = std::ranges::count_if(
      best, [&](const Json& result) { return result.Get<int>("score") >= mini.Get<int>("score"); });
  best.insert(best.begin() + place, Json::Object({{"params", mini["basic_params"]},
                                                  {"score", mini["score"]},
                                                  {"characteristics", mini["acquired_characteristics"]},
                                                  {"acquired_positions", mini["acquired_positions"]},
                                                  {"updated_time", call.now.ToString()}}));
  best.resize(std::min(best.size(), kBest));
  call.answer.Set("mission_character_highscore", best);
  call.answer.Set("new_highscore_idx", place);
  if (place >= kBest) call.answer.Remove("new_highscore_idx");
}

void CountRun(Call& call, const Row& spot) {
  constexpr int kSr = 3, kColours = 5;
  call.ledger.Count({IraiType::ikusei, spot.Id()});
  call.ledger.Count({IraiType::ikusei_country, spot.Int("country")});
  call.ledger.Count({IraiType::chara, MainCardOf(call).Int("chara_id")});
  for (const int id : call.body.Get<std::vector<int>>("tokusei")) {
    const Row* trait = RowsOf("CharacteristicTable").Find(id);
    if (trait && trait->Int("rank") >= kSr && trait->Int("type") <= kColours)
      call.ledger.Count({IraiType{static_cast<int>(IraiType::sr_tokusei_white) + trait->Int("type") - 1}});
  }
}

/// Coins and finds are those of the sample file.
void EndRun(Call& call) {
  Json& run = call.User()["training_data"];
  call.answer = SampleAnswer("trainingPartEnd-last", call.now).value();
  call.ledger.GiveItem(kCoins, call.answer.Get<int>("en_count"));
  for (const char* finds : {"normal_items", "rare_items"}) {
    for (const Json& find : call.answer[finds].Items()) call.ledger.Give(Reward::FromJson(find));
  }
  Awaken(call);
  NoteHighscore(call);
  CountRun(call, SpotOf(run));

  const int exp = kExpForATp * SpotOf(run).Int("tp_cost");
  call.ledger.AddRankExp(exp);
  Json& params = call.ledger.Params();
  params.Set("resin_clear_count", params.Get<int>("resin_clear_count") + 1);
  call.answer.Set("exp", exp);
  call.ledger.WriteUser(call.answer);
  run.Set("status", 0);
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

const Rules registered{
    {"game/trainingStart", Start},
    {"game/trainingPartEnd", EndPart},
    {"game/trainingStop", Stop},
};

}  // namespace
}  // namespace velumen::sample
