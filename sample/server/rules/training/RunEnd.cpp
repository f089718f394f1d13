/*
 * Closes a run: makes its mini character, pays its earnings and notes its score. Awaken builds the
 * character from the request and puts it in the answer, where NoteSpotScore and the Prophecy bonus
 * read it, so it has to run before them. ScoreOf reckons the score anew from the request each
 * time, so coins, medals and score lists rest on the same number. The spot, main card and partners
 * are looked up through the user's training_data, which must still describe the run until the last
 * of these steps is done.
 */
#include "sample/server/rules/training/RunEnd.h"

#include <algorithm>
#include <cmath>

#include "game/data/TrainingKinds.h"
#include "sample/server/rules/cards/Cards.h"
#include "sample/server/rules/cooking/Pantry.h"
#include "sample/server/rules/training/PlaceBonus.h"

namespace velumen::sample {
namespace {

using Numbers = std::vector<int>;

constexpr int kMostParam = 9999, kParts = 4;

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
  // Added in 64 bits, since two large numbers from the request could overflow an int before the
  // clamp to 99,999.
  const std::int64_t score =
      call.body.Has("normal_score")
          ? std::int64_t{call.body.Get<int>("normal_score")} + call.body.Get<int>("tokusei_score")
          : CountScore(call);
  return std::clamp(score, std::int64_t{0}, kMostScore);
}

// ---- The mini character ----

/// As the window "see" reckons it, so that it tells the truth: up to 100 for the parameters, as much for the
/// traits, which count as at least half met for a form that was foretold.
float Fit(int form, const Numbers& params, const Numbers& traits, bool is_foretold) {
  float sum = 0, asked = 0;
  if (const Row* terms = RowsOf("MissionCharacterTermsTable").Find(form)) {
    const Numbers least = terms->Ints("p_min"), most = terms->Ints("p_max");
    for (std::size_t i = 0; i < std::min({least.size(), most.size(), params.size()}); ++i) {
      // A range of 0 to 0 asks nothing of this parameter, so it stays out of the average too.
      if (least[i] == 0 && most[i] == 0) continue;
      const float value = params[i];
      // For a range of 200 to 400, a value of 100 gives 50, 300 gives 100 and 800 gives 50, so too
      // much costs as well as too little. A least of 0 is never divided by, since Awaken lets no
      // negative value through.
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
  // With 40 points wanted and 20 reached this is 20 / 40 * 99 + 1 = 50.5. When nothing or less was
  // reached it is 1 without a division, as wanted may then be 0.
  const float for_traits =
      std::max(reached > 0 ? static_cast<float>(reached) / wanted * 99 + 1 : 1, is_foretold ? 50.0f : 0);
  // Cut down to one decimal, so 83.37 becomes 83.3, and forms that differ by less may tie.
  return std::floor(((asked > 0 ? sum / asked : 0) + for_traits) * 10) / 10;
}

// Only forms of the main card's character that have already started can be chosen. The dice decide
// between those that share the best fit, and the request is refused if there are none.
const Row& ChooseForm(Call& call, const Numbers& params, const Numbers& traits) {
  std::vector<const Row*> best;
  float best_fit = 0;
  for (const Row* form :
       RowsOf("MissionCharacterTable").Where("chara_id", MainCardOfRun(call).Int("chara_id"))) {
    const float fit = Fit(form->Id(), params, traits, form->Id() == ForetoldForm(call));
    if (form->Date("start_time") > call.now || fit < best_fit) continue;
    // exchange gives the old best. Only a higher fit clears the list, so fits of 90, 120 and 120
    // leave the last two.
    if (std::exchange(best_fit, fit) < fit) best.clear();
    best.push_back(form);
  }
  RefuseUnless(!best.empty());
  return *call.dice.Pick(best);
}

/// What the run tells of itself, in the way that the medal counts.
int CountFor(const Row& medal, const Call& call, const Numbers& params) {
  // The numbers are the key_type values of "MedalTable", so a new kind belongs at the end.
  enum {
    kParameter = 1,
    kLowestLesson,
    kTurnsWithoutRest,
    kReachesEnd,
    kEpisodes,
    kCondition,
    kLowestParameter,
    kCommands,
    kTraits,
    kLessons,
    kLove,
    kScore
  };
  constexpr int kLastLesson = 5;
  const auto list = [&](const char* key) { return call.body.Get(key, Numbers()); };
  const auto actions = [&](KeyActionType action) {
    const Json* counts = call.body.Find("actions");
    return counts ? counts->Get(std::to_string(static_cast<int>(action)), 0) : 0;
  };
  const auto least = [](const Numbers& numbers) { return numbers.empty() ? 0 : std::ranges::min(numbers); };
  switch (medal.Int("key_type")) {
    case kParameter:
      return params.at(medal.Int("code") - 1);
    case kLowestLesson:
      return least(list("commu_level"));
    case kTurnsWithoutRest:
      // A request that tells no actions does not count as one without rest. The bool becomes 1 or
      // 0 for the comparison with the medal's value.
      return call.body.Has("actions") && actions(KeyActionType::Rest) == 0;
    case kReachesEnd:
      return call.User()["training_data"].Get<int>("part_no") == kParts;
    case kEpisodes:
      return std::ssize(list("read_episodes"));
    case kCondition:
      return call.body.Get("condition", 0) == medal.Int("code");
    case kLowestParameter:
      return least(params);
    case kCommands:
      return actions(KeyActionType::Special);
    case kTraits:
      return std::ssize(list("tokusei"));
    case kLessons: {
      int lessons = 0;
      for (int lesson = 1; lesson <= kLastLesson; ++lesson) lessons += actions(KeyActionType{lesson});
      return lessons;
    }
    case kLove: {
      const Numbers love = list("partner_love");
      return love.empty() ? 0 : std::ranges::max(love);
    }
    case kScore:
      return ScoreOf(call);
  }
  // A kind not known here counts as 0, which meets only a medal that asks for 0 or less.
  return 0;
}

Numbers MedalsFor(const Call& call, const Numbers& params) {
  Numbers medals;
  for (const Row& medal : RowsOf("MedalTable")) {
    if (CountFor(medal, call, params) >= medal.Int("value")) medals.push_back(medal.Id());
  }
  return medals;
}

/// Puts it behind all that are at least as good, and keeps so many. Gives its place, which may lie beyond.
std::size_t Rank(Json& list, Json result, std::size_t kept) {
  Json::ItemList& best = list.Items();
  // The list runs from best to worst, so this count is also the index to insert at. If three are
  // kept and they have 90, 80 and 80, a new 80 gets place 3 and is cut off again.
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
  // The place may lie beyond the list, and then the answer names no new high score.
  if (place < kKept) call.answer.Set("new_highscore_idx", place);
}

// ---- What a run earns ----

/// Stones to grow on, food for the kitchen, and something of the spot's own.
Reward DrawFind(Call& call, bool is_rare) {
  // The charm follows from the spot's id: spot 20 gives 101 + 20 % 18 = 103.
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
  // One range of the dice serves both arrays because they are equally long; a find added to one
  // needs a counterpart in the other.
  return (is_rare ? rare : normal)[call.dice.Range(0, std::size(normal))];
}

Json GiveFinds(Call& call, int count, bool is_rare) {
  std::vector<Reward> finds;
  while (std::ssize(finds) < count) call.ledger.Give(finds.emplace_back(DrawFind(call, is_rare)));
  return ToJson(finds);
}

}  // namespace

const Row& SpotOfRun(const Call& call) {
  return RowOf("ResinTable", call.User()["training_data"].Get<int>("resin_id"));
}

const Row& MainCardOfRun(const Call& call) {
  const Json& card = call.ledger.Card(call.User()["training_data"].Get<int>("user_scenario_card_id"));
  return RowOf("CharacterCardTable", card.Get<int>("card_id"));
}

// Gives the cards of the run's party and then the player's own support card, as row ids for the
// ledger. An empty slot is -1 and is dropped. The order matters, as bonuses for partners are
// matched to it by index.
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

void Awaken(Call& call) {
  constexpr int kRoomToGrow = 180;
  Numbers params = call.body.Get<Numbers>("param"), limits;
  RefuseUnless(params.size() == 5);
  // param is clamped in place, so the form and the medals see the clamped values too: 10,500
  // becomes 9999, with a limit of 10,179.
  for (int& param : params) limits.push_back((param = std::clamp(param, 0, kMostParam)) + kRoomToGrow);
  const Numbers traits = call.body.Get<Numbers>("tokusei"), medals = MedalsFor(call, params);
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
  constexpr int kExpForATp = 6;
  const Json& run = call.User()["training_data"];
  // With a cost of 20 and 3 parts, the run earns 120 exp, 315 for the main card and 135 for each
  // partner. The division by kParts comes last, so that only the final fraction is lost.
  const int tp = SpotOfRun(call).Int("tp_cost"), parts = run.Get<int>("part_no");
  Earnings earned{.exp = kExpForATp * tp,
                  .coins = ScoreOf(call),
                  .main_exp = 21 * tp * parts / kParts,
                  .partner_exp = 9 * tp * parts / kParts,
                  .normal_finds = Sane(call.body.Get("drop_n", 0)),
                  .rare_finds = Sane(call.body.Get("drop_r", 0))};
  // Has to come before the payments below, because it raises the amounts in earned.
  call.answer.Set("special_command_result", AddPlaceBonus(call, earned));

  call.ledger.AddRankExp(earned.exp);
  call.ledger.GiveItem(kCoins, earned.coins);
  RaiseCard(call.ledger.Card(run.Get<int>("user_scenario_card_id")), earned.main_exp, 0);
  const Numbers partners = PartnerRows(call);
  // Only Osasoi fills this list; elsewhere it is padded with zeros here.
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
  // A spot without a record in the home data gets neither a score nor prizes.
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
  // Numbered afresh, as an insertion moves all that come behind it.
  for (std::size_t i = 0; i < best.Size(); ++i) best[i].Set("ranking", i + 1);

  Json prizes;
  for (const Row* mark : RowsOf("ResinPointRewardTable").Where("id", spot.Int("reward_group_id"))) {
    // The score is tested first: AddOnce marks the prize as taken, so the other way round a mark
    // not yet reached would be used up without its prize.
    if (mark->Int("point") <= ScoreOf(call) &&
        AddOnce((*record)["aquired_highscore_reward_numbers"], mark->Int("reward_num")))
      prizes.Set(mark->Text("point"), ToJson(call.ledger.GiveGroup(mark->Int("reward_group_id"))));
  }
  if (!prizes.IsNull()) call.answer.Set("highscore_rewards", prizes);
}

}  // namespace velumen::sample
