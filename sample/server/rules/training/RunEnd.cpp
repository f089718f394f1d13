#include "sample/server/rules/training/RunEnd.h"

#include <algorithm>
#include <climits>
#include <cmath>
#include <numeric>

#include "game/data/TrainingKinds.h"
#include "sample/server/Calendar.h"
#include "sample/server/rules/cards/Cards.h"
#include "sample/server/rules/cooking/Pantry.h"

namespace velumen::sample {
namespace {

using Numbers = std::vector<int>;

constexpr int kMostParam = 9999, kMostOfAnything = 99;

/// The tutorial's run tells no score.
std::int64_t CountScore(const Call& call) {
  std::int64_t score = 0;
  for (const int param : call.body.Get<Numbers>("param")) score += param;
  const Numbers traits = call.body.Get<Numbers>("tokusei");
  const auto is_held = [&](int id) { return std::ranges::count(traits, id) > 0; };
  for (const Row& trait : RowsOf("CharacteristicTable"))
    score += is_held(trait.Id()) ? trait.Int("score") : 0;
  for (const Row& set : RowsOf("CharacteristicBonus"))
    score += std::ranges::all_of(set.Ints("tokusei_ids"), is_held) ? set.Int("score") : 0;
  return score;
}

int ScoreOf(const Call& call) {
  constexpr std::int64_t kMostScore = 99'999;
  const std::int64_t score =
      call.body.Has("normal_score")
          ? std::int64_t{call.body.Get<int>("normal_score")} + call.body.Get<int>("tokusei_score")
          : CountScore(call);
  return std::clamp(score, std::int64_t{0}, kMostScore);
}

int Sane(int count) { return std::clamp(count, 0, kMostOfAnything); }

/// The rows of the own cards that came along, in the order of their places.
Numbers PartnerRows(const Call& call) {
  const Json& run = call.User()["training_data"];
  Numbers rows;
  for (const Json& party : call.User()["training_parties"].Items()) {
    if (party["party_no"] == run["party_no"]) rows = party.Get<Numbers>("cards");
  }
  rows.push_back(run.Get("support_card_self", -1));
  std::erase(rows, -1);
  return rows;
}

// ---- The mini character ----

/// As the window "see" reckons it, so that it tells the truth: up to 100 for the parameters, as much for the
/// traits, which count as at least half met for a form that was foretold.
float Fit(int form, const Numbers& params, const Numbers& traits, bool is_foretold) {
  float sum = 0, asked = 0;
  if (const Row* terms = RowsOf("MissionCharacterTermsTable").Find(form)) {
    const Numbers least = terms->Ints("p_min"), most = terms->Ints("p_max");
    for (std::size_t i = 0; i < std::min({least.size(), most.size(), params.size()}); ++i) {
      if (least[i] == 0 && most[i] == 0) continue;
      const float value = params[i];
      sum += (value < least[i] ? value / least[i] : value <= most[i] ? 1 : most[i] / value) * 100;
      ++asked;
    }
  }
  int wanted = 0, reached = 0;
  for (const Row* term : RowsOf("MissionCharacterCharacteristicTermsTable").Where("id", form)) {
    const int point = term->Int("request") == 1 ? term->Int("point") : -term->Int("point");
    wanted += std::max(0, point);
    if (std::ranges::count(traits, term->Int("characteristic_id"))) reached += point;
  }
  const float for_traits =
      std::max(reached > 0 ? static_cast<float>(reached) / wanted * 99 + 1 : 1, is_foretold ? 50.0f : 0);
  return std::floor(((asked > 0 ? sum / asked : 0) + for_traits) * 10) / 10;
}

/// The form that the book of prophecies has named, or 0.
int ForetoldForm(const Call& call) {
  if (SpecialCommandId{SpotOfRun(call).Int("special_command_id")} != SpecialCommandId::Prophecy) return 0;
  return call.body.Has("special_command") ? call.body["special_command"].Get("tokusei_cheat_char_id", 0) : 0;
}

const Row& ChooseForm(Call& call, const Numbers& params, const Numbers& traits) {
  std::vector<const Row*> best;
  float best_fit = 0;
  for (const Row* form :
       RowsOf("MissionCharacterTable").Where("chara_id", MainCardOfRun(call).Int("chara_id"))) {
    const float fit = Fit(form->Id(), params, traits, form->Id() == ForetoldForm(call));
    if (form->Date("start_time") > call.now || fit < best_fit) continue;
    if (std::exchange(best_fit, fit) < fit) best.clear();
    best.push_back(form);
  }
  RefuseUnless(!best.empty());
  return *call.dice.Pick(best);
}

Numbers MedalsFor(const Numbers& params) {
  constexpr int kByParameter = 1;
  Numbers medals;
  for (const Row* medal : RowsOf("MedalTable").Where("key_type", kByParameter)) {
    if (params.at(medal->Int("code") - 1) >= medal->Int("value")) medals.push_back(medal->Id());
  }
  return medals;
}

/// Puts it behind all that are at least as good, and keeps so many. Gives its place, which may lie beyond.
std::size_t Rank(Json& list, Json result, std::size_t kept) {
  Json::ItemList& best = list.Items();
  const std::size_t place = std::ranges::count_if(
      best, [&](const Json& other) { return other.Get<int>("score") >= result.Get<int>("score"); });
  best.insert(best.begin() + place, std::move(result));
  best.resize(std::min(best.size(), kept));
  return place;
}

void NoteMiniScore(Call& call, const Json& mini) {
  constexpr std::size_t kKept = 3;
  const std::string id = mini["mission_char_id"].ToText();
  Json& scores = call.User()["mission_characters_highscores"];
  if (!scores.Has(id)) scores.Set(id, Json::Array());
  const std::size_t place = Rank(scores[id],
                                 Json::Object({{"params", mini["basic_params"]},
                                               {"score", mini["score"]},
                                               {"characteristics", mini["acquired_characteristics"]},
                                               {"acquired_positions", mini["acquired_positions"]},
                                               {"updated_time", call.now.ToString()}}),
                                 kKept);
  call.answer.Set("mission_character_highscore", scores[id]);
  if (place < kKept) call.answer.Set("new_highscore_idx", place);
}

// ---- What a run earns ----

struct Earnings {
  int exp = 0, coins = 0, main_exp = 0, partner_exp = 0;
  int normal_finds = 0, rare_finds = 0;
  Numbers more_for_partners;
};

/// Stones to grow on, food for the kitchen, and something of the spot's own.
Reward DrawFind(Call& call, bool is_rare) {
  constexpr int kFirstCharm = 101, kCharms = 18;
  const int spot = SpotOfRun(call).Id();
  const auto foods = IngredientsOfSpot(spot);
  const Reward normal[] = {{.id = 301, .count = 2},
                           {.id = 300, .count = 3},
                           {.id = kCoins, .count = 300},
                           {.id = foods[0], .count = 2},
                           {.id = foods[1], .count = 2}};
  const Reward rare[] = {{.id = 302},
                         {.id = 305},
                         {.id = kFreeStones, .count = 5},
                         {.id = foods[2]},
                         {.id = kFirstCharm + spot % kCharms}};
  return (is_rare ? rare : normal)[call.dice.Range(0, std::size(normal))];
}

Json GiveFinds(Call& call, int count, bool is_rare) {
  std::vector<Reward> finds;
  while (std::ssize(finds) < count) call.ledger.Give(finds.emplace_back(DrawFind(call, is_rare)));
  return ToJson(finds);
}

/// Adds the bonus of the spot's place, and gives it as the answer tells it.
Json AddPlaceBonus(Call& call, Earnings& earned) {
  const Json told = call.body.Has("special_command") ? call.body["special_command"] : Json();
  const auto count = [&](const char* key) { return Sane(told.Get(key, 0)); };
  const auto counts = [&](const char* key, std::size_t size) {
    Numbers list = told.Get(key, Numbers());
    list.resize(size);
    std::ranges::transform(list, list.begin(), Sane);
    return list;
  };
  const auto add = [](int& to, int bonus) { return to += bonus, bonus; };

  switch (SpecialCommandId{SpotOfRun(call).Int("special_command_id")}) {
    case SpecialCommandId::Talk:
      return Json::Object(
          {{"chat_card_exp_bonus",
            add(earned.main_exp, add(earned.partner_exp, 30 * count("partner_love_max_count")))}});
    case SpecialCommandId::Prophecy:
      return Json::Object({{"prophecy_flag", call.answer["mission_character"].Get<int>("mission_char_id") ==
                                                 ForetoldForm(call)}});
    case SpecialCommandId::Sagasu:
      return Json::Object(
          {{"search_card_exp_bonus", add(earned.main_exp, 40 * count("gather_bonus_count"))}});
    case SpecialCommandId::Hunt: {
      // Only money: the run has counted brooches and pendants among its drops.
      constexpr int kKinds = 9;
      const auto tuning =
          RowsOf("SpecialCommandConstant").Where("id", static_cast<int>(SpecialCommandId::Hunt));
      const auto worth = std::span(tuning).last(kKinds);
      int coins = 0;
      for (int kind = 0; const int held : counts("flea_market_items", kKinds))
        coins += held * worth[kind++]->Int("value");
      return Json::Object({{"flea_market_en_bonus", add(earned.coins, coins)}});
    }
    case SpecialCommandId::Report: {
      // Five reports each of great successes, successes and failures; the tuning has them the other way
      // round.
      constexpr int kReports = 15, kFirstWorth = 9, kCapOfFailures = 24, kCapOfSuccesses = 25,
                    kPercentAPart = 25;
      const auto tuning =
          RowsOf("SpecialCommandConstant").Where("id", static_cast<int>(SpecialCommandId::Report));
      const auto percent = [&](const char* key, int third) {
        const Numbers reports = counts(key, kReports);
        int sum = 0;
        for (int i = 0; i < 5; ++i)
          sum += reports[5 * third + i] * tuning.at(kFirstWorth + 5 * (2 - third) + i)->Int("value");
        return sum;
      };
      const auto block = [&](int third, int cap) {
        return std::min(percent("report_bonus_count", third), cap) +
               2 * percent("report_chance_bonus_count", third);
      };
      const auto share = [&](int& to, int by) { return Numbers{by, add(to, to * by / 100)}; };
      const int great = block(0, INT_MAX), parts = call.User()["training_data"].Get<int>("part_no");
      return Json::Object(
          {{"report_exp_bonus", share(earned.exp, great + block(2, tuning.at(kCapOfFailures)->Int("value")))},
           {"report_card_exp_bonus", share(earned.main_exp, kPercentAPart * parts)},
           {"report_en_bonus",
            share(earned.coins, great + block(1, tuning.at(kCapOfSuccesses)->Int("value")))}});
    }
    case SpecialCommandId::Potion: {
      const std::vector<Reward> stones(count("magic_potion_item_count"), {.id = 302});
      for (const Reward& stone : stones) call.ledger.Give(stone);
      return Json::Object({{"magic_potion_card_exp_bonus",
                            add(earned.main_exp, 50 * count("magic_potion_great_success_count"))},
                           {"magic_potion_get_items", ToJson(stones)}});
    }
    case SpecialCommandId::Chousa:
      return Json::Object({{"research_en_bonus", add(earned.coins, 150 * count("survey_success_count") +
                                                                       30 * count("observe_count"))}});
    case SpecialCommandId::Osasoi:
      for (const int percent : counts("invite_card_exp_bonus_rates", PartnerRows(call).size()))
        earned.more_for_partners.push_back(earned.partner_exp * percent / 100);
      return Json::Object({{"invite_card_exp_bonuses", earned.more_for_partners}});
    case SpecialCommandId::Ship: {
      std::vector<Reward> hauled;
      const Json listed = told.Find("ship_items") ? told["ship_items"] : Json::Array();
      for (const Json& entry : listed.Items()) {
        for (const auto& [id, number] : entry.Members()) {
          constexpr int kMostCoins = 3000;
          const int item = Json::Parse(id).As<int>(), asked = number.As<int>();
          call.ledger.Give(hauled.emplace_back(
              RewardType::item, item, item == kCoins ? std::clamp(asked, 0, kMostCoins) : Sane(asked)));
        }
      }
      // The game tells normal drops from rare ones by their order alone.
      std::ranges::stable_partition(hauled,
                                    [](const Reward& each) { return each.id == kCoins || each.id == 305; });
      return Json::Object({{"ship_get_items", ToJson(hauled)}});
    }
    default:
      return Json::Array();
  }
}

}  // namespace

const Row& SpotOfRun(const Call& call) {
  return RowOf("ResinTable", call.User()["training_data"].Get<int>("resin_id"));
}

const Row& MainCardOfRun(const Call& call) {
  const Json& card = call.ledger.Card(call.User()["training_data"].Get<int>("user_scenario_card_id"));
  return RowOf("CharacterCardTable", card.Get<int>("card_id"));
}

void Awaken(Call& call) {
  constexpr int kRoomToGrow = 180;
  Numbers params = call.body.Get<Numbers>("param"), limits;
  RefuseUnless(params.size() == 5);
  for (int& param : params) limits.push_back((param = std::clamp(param, 0, kMostParam)) + kRoomToGrow);
  const Numbers traits = call.body.Get<Numbers>("tokusei"), medals = MedalsFor(params);
  const Json mini =
      call.ledger.AddMini(ChooseForm(call, params, traits).Id(),
                          Json::Object({{"basic_params", params},
                                        {"basic_params_max", limits},
                                        {"acquired_characteristics", traits},
                                        {"score", ScoreOf(call)},
                                        {"acquired_medal_ids", medals},
                                        {"set_medal_id", medals.empty() ? 0 : medals.front()}}));
  call.answer.Set("mission_character", mini);
  NoteMiniScore(call, mini);
}

void PayForRun(Call& call) {
  constexpr int kExpForATp = 6, kParts = 4;
  const Json& run = call.User()["training_data"];
  const int tp = SpotOfRun(call).Int("tp_cost"), parts = run.Get<int>("part_no");
  Earnings earned{.exp = kExpForATp * tp,
                  .coins = ScoreOf(call),
                  .main_exp = 21 * tp * parts / kParts,
                  .partner_exp = 9 * tp * parts / kParts,
                  .normal_finds = Sane(call.body.Get("drop_n", 0)),
                  .rare_finds = Sane(call.body.Get("drop_r", 0))};
  call.answer.Set("special_command_result", AddPlaceBonus(call, earned));

  call.ledger.AddRankExp(earned.exp);
  call.ledger.GiveItem(kCoins, earned.coins);
  RaiseCard(call.ledger.Card(run.Get<int>("user_scenario_card_id")), earned.main_exp, 0);
  const Numbers partners = PartnerRows(call);
  earned.more_for_partners.resize(partners.size());
  for (std::size_t i = 0; i < partners.size(); ++i)
    RaiseCard(call.ledger.Card(partners[i]), earned.partner_exp + earned.more_for_partners[i], 0);

  call.answer.Set("exp", earned.exp);
  call.answer.Set("en_count", earned.coins);
  call.answer.Set("scenario_card_exp", earned.main_exp);
  call.answer.Set("partner_chara_exp", earned.partner_exp);
  call.answer.Set("normal_items", GiveFinds(call, earned.normal_finds, false));
  call.answer.Set("rare_items", GiveFinds(call, earned.rare_finds, true));
  call.answer.Set("bonus_items", Json::Array());
}

void NoteSpotScore(Call& call) {
  constexpr std::size_t kKept = 5;
  const Row& spot = SpotOfRun(call);
  Json::ItemList& spots = call.Player().Home()["resins"].Items();
  const auto record =
      std::ranges::find(spots, spot.Id(), [](const Json& each) { return each.Get<int>("id"); });
  if (record == spots.end()) return;
  for (const char* list : {"highscores", "aquired_highscore_reward_numbers"}) {
    if (!record->Find(list)) record->Set(list, Json::Array());
  }

  Numbers rows = PartnerRows(call);
  rows.insert(rows.begin(), call.User()["training_data"].Get<int>("user_scenario_card_id"));
  Json members = Json::Array();
  for (const int row_id : rows) {
    const Json& card = call.ledger.Card(row_id);
    members.Add(Json::Object({{"card_id", card["card_id"]}, {"level", card["level"]}}));
  }
  Json& best = (*record)["highscores"];
  Rank(best,
       Json::Object({{"updated_time", call.now.ToString()},
                     {"result_mission_char_id", call.answer["mission_character"]["mission_char_id"]},
                     {"score", ScoreOf(call)},
                     {"party_members", members}}),
       kKept);
  for (std::size_t i = 0; i < best.Size(); ++i) best[i].Set("ranking", i + 1);

  Json prizes;
  for (const Row* mark : RowsOf("ResinPointRewardTable").Where("id", spot.Int("reward_group_id"))) {
    if (mark->Int("point") <= ScoreOf(call) &&
        AddOnce((*record)["aquired_highscore_reward_numbers"], mark->Int("reward_num")))
      prizes.Set(mark->Text("point"), ToJson(call.ledger.GiveGroup(mark->Int("reward_group_id"))));
  }
  if (!prizes.IsNull()) call.answer.Set("highscore_rewards", prizes);
}

}  // namespace velumen::sample
