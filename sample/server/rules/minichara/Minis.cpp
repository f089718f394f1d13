// Mini characters grow, wear medals, have comics and leave.

#include <algorithm>
#include <numeric>

#include "sample/server/Rules.h"
#include "sample/server/rules/story/News.h"

namespace velumen::sample {
namespace {

constexpr int kMissionPoints = 17, kLimitItemType = 25, kMiniParameters = 5;

const Row& KindOf(const Json& mini) {
  return RowOf("MissionCharacterTable", mini.Get<int>("mission_char_id"));
}

// Slots count from 1; a 0 in the table means that the kind has no position there.
int PositionIn(const Row& kind, int slot) { return kind.Int("position" + std::to_string(slot)); }

void Increase(Json& number, int by) { number = number.As<int>() + by; }

// ---- Growth ----

enum CostKind { kMissionSkillCost = 1, kLeaderSkillCost, kParameterCost, kPositionCost };

// The price depends on the rarity of the kind and on the step. It is at least 1, so that
// GrowParameter can divide by it and the loop in GrowSkill comes to an end. A step without a row
// is refused, which stops growth past the end of the table.
int CostOf(const Json& mini, CostKind kind, int step) {
  for (const Row* row : RowsOf("MissionCharacterNeedPointTable").Where("type", kind)) {
    if (row->Int("value1") == KindOf(mini).Int("rarity") && row->Int("value2") == step)
      return std::max(1, row->Int("need_point"));
  }
  throw Refusal();
}

void RaiseLimit(Call& call, Json& mini, int parameter, int count) {
  const int border = Global("MAX_MIssionCharacter_Growing_Item_Border");
  for (const Row* item : RowsOf("ItemTable").Where("type", kLimitItemType)) {
    // The effect says which parameter the item is for, counted from 1, while the parameter here
    // counts from 0.
    const Row& effect = *RowsOf("ItemEffectTable").Where("id", item->Id()).at(0);
    if (effect.Int("effect_code") != parameter + 1) continue;
    call.ledger.Pay(item->Id(), count);
    Json &limit = mini["basic_params_max"][parameter], &uses = mini["basic_params_max_up"][parameter];
    const int step = effect.Int("effect_value");
    // The item has a highest number of uses for each parameter, and the last one spent must still
    // start below the border. With a border of 1000, a limit of 950 and steps of 30, two items
    // pass (980 before the second) and end at 1000, but three are refused (1010 before the third).
    RefuseUnless(uses.As<int>() + count <= effect.Int("key_value") &&
                 limit.As<int>() + (count - 1) * step < border);
    Increase(uses, count);
    limit = std::min(border, limit.As<int>() + count * step);
    return;
  }
  throw Refusal();
}

// The points must buy whole steps and may not pass the limit. At a cost of 3, 12 points add 4,
// while 13 are refused.
void GrowParameter(Json& mini, int parameter, int points) {
  const int cost = CostOf(mini, kParameterCost, parameter + 1);
  Json& value = mini["basic_params"][parameter];
  Increase(value, points / cost);
  RefuseUnless(points % cost == 0 && value.As<int>() <= mini["basic_params_max"][parameter].As<int>());
}

// Buys one level after another until the points are used up, and they must come out even. If level
// 2 costs 10 and level 3 costs 20, 30 points lead from level 1 to 3, but 25 are refused at -5.
void GrowSkill(Json& mini, const char* key, CostKind kind, int points) {
  while (points > 0) {
    Increase(mini[key], 1);
    // The level is already raised here, so the price is that of the level reached.
    points -= CostOf(mini, kind, mini.Get<int>(key));
    RefuseUnless(points >= 0 && mini.Get<int>(key) <= mini.Get<int>("skill_lv_max"));
  }
}

/// Gives whether that completes it.
bool AddProgress(Json& progress, int points, int need) {
  // Progress adds up over several requests: with a need of 50, 30 points and later 20 complete it,
  // but 30 and later 25 are refused.
  Increase(progress, points);
  RefuseUnless(progress.As<int>() <= need);
  return progress.As<int>() == need;
}

void LearnTrait(Json& mini, const std::string& trait, int points) {
  // Only a trait on offer can be learned; OfferTraits puts it there with 0 points.
  RefuseUnless(mini["characteristics_grow_status"].Has(trait));
  for (const Row* row :
       RowsOf("MissionCharacterCharacteristicTable").Where("mission_chara_id", KindOf(mini).Id())) {
    if (row->Text("tokusei_id") != trait) continue;
    // Progress is kept under the id as text, but the learned trait is listed as a number.
    if (AddProgress(mini["characteristics_grow_status"][trait], points, row->Int("need_point")))
      AddOnce(mini["acquired_characteristics"], row->Int("tokusei_id"));
    return;
  }
  throw Refusal();
}

void LearnPosition(Json& mini, int index, int points) {
  // The request and the progress begin with the second slot: index 0 is slot 2, index 1 is slot 3.
  // The list of acquired positions begins with slot 1, hence slot - 1 below.
  const int slot = index + 2;
  RefuseUnless(slot <= 3 && PositionIn(KindOf(mini), slot) != 0);
  if (AddProgress(mini["position_grow_status"][index], points, CostOf(mini, kPositionCost, slot)))
    mini["acquired_positions"][slot - 1] = true;
}

void Grow(Call& call) {
  Json& mini = call.ledger.Mini(call.body.Get<int>("row_id"));
  // Takes the points from the player and hands the number on, so nothing grows without being paid
  // for.
  const auto paid = [&](const Json& points) {
    call.ledger.Pay(kMissionPoints, points.As<int>());
    return points.As<int>();
  };
  const std::vector<int> items = call.body.Get("params_max_up_item", std::vector<int>(kMiniParameters));
  for (int i = 0; i < kMiniParameters; ++i) {
    // The limit goes first, because GrowParameter checks against it: one request may raise the
    // limit and fill the new room.
    if (items.at(i) != 0) RaiseLimit(call, mini, i, items[i]);
    if (const int points = paid(call.body["params_mp"][i])) GrowParameter(mini, i, points);
  }
  GrowSkill(mini, "mission_skill_lv", kMissionSkillCost, paid(call.body["mission_skill_mp"]));
  GrowSkill(mini, "leader_skill_lv", kLeaderSkillCost, paid(call.body["leader_skill_mp"]));
  if (const Json* traits = call.body.Find("characteristics_mp")) {
    for (const auto& [trait, points] : traits->Members()) LearnTrait(mini, trait, paid(points));
  }
  for (int index = 0; const int points : call.body.Get("position_mp", std::vector<int>())) {
    // The place in the list chooses the slot, so the index moves on even where no points are
    // given.
    if (paid(points) > 0) LearnPosition(mini, index, points);
    ++index;
  }
  call.answer.Set("mission_character", mini);
  call.ledger.Write(call.answer);
}

/// However it came to the player, each can learn the traits of its kind that it lacks.
void OfferTraits(Json& mini) {
  const auto known = mini.Get<std::vector<int>>("acquired_characteristics");
  Json& progress = mini["characteristics_grow_status"];
  for (const Row* row : RowsOf("MissionCharacterCharacteristicTable")
                            .Where("mission_chara_id", mini.Get<int>("mission_char_id"))) {
    // A trait already begun keeps its points; setting it again would put them back to 0.
    if (std::ranges::count(known, row->Int("tokusei_id")) == 0 && !progress.Has(row->Text("tokusei_id")))
      progress.Set(row->Text("tokusei_id"), 0);
  }
}

void OfferTraitsToAll(Call& call) {
  for (Json& mini : call.User()["mission_characters"].Items()) OfferTraits(mini);
}

// ---- Medals ----

void SetMedal(Call& call) {
  Json& mini = call.ledger.Mini(call.body.Get<int>("row_id"));
  const int medal = call.body.Get<int>("medal_id");
  // Only a medal that this mini character has earned can be worn.
  RefuseUnless(std::ranges::count(mini.Get<std::vector<int>>("acquired_medal_ids"), medal) > 0);
  mini.Set("set_medal_id", medal);
}

// ---- Comics ----

/// Each opens when its mini character has woken so often. The player hears of it at home.
void OpenComics(Call& call) {
  constexpr const char* kComics = "mission_character_manga";
  const Json& album = call.User()["mission_characters_album"];
  std::vector<int> ready;
  for (const Row& comic : RowsOf("MissionCharacterMangaTable")) {
    // The album has its pages under ids written as text. Without a page the comic stays closed.
    const Json* page = album.Find(std::to_string(comic.Id()));
    if (page && page->Get<int>("kakusei_count") >= comic.Int("key_value")) ready.push_back(comic.Id());
  }
  OpenStories(call, kComics, ready);
  // This runs after the home request, so the new state must be put into the answer here for the
  // player to see it at once.
  call.answer["user"]["scenario_status"].Set(kComics, call.User()["scenario_status"][kComics]);
}

// ---- Farewell ----

enum BarterKind {
  kByRarity = 1,
  kByMissionSkill,
  kByLeaderSkill,
  kByPosition,
  kByTrait,
  kByParameters,
  kByMedal
};

// Gives the group of the first row that fits, and nothing if none does. The sum of the parameters
// is looked up in a range with both ends included; the other kinds need an exact match, where a
// term2 of 0 accepts any row.
void GiveFor(Call& call, BarterKind kind, int term1, int term2 = 0) {
  for (const Row* row : RowsOf("MissionCharacterBarterTable").Where("type", kind)) {
    const bool fits = kind == kByParameters
                          ? row->Int("term1") <= term1 && term1 <= row->Int("term2")
                          : row->Int("term1") == term1 && (term2 == 0 || row->Int("term2") == term2);
    if (!fits) continue;
    call.ledger.GiveGroup(row->Int("reward"));
    return;
  }
}

void GiveWorthOf(Call& call, const Json& mini) {
  const Row& kind = KindOf(mini);
  GiveFor(call, kByRarity, kind.Int("rarity"));
  for (const int id : mini.Get<std::vector<int>>("acquired_characteristics")) {
    // A trait that the table does not know is passed over.
    if (const Row* trait = RowsOf("CharacteristicTable").Find(id))
      GiveFor(call, kByTrait, trait->Int("rank"), trait->Int("type"));
  }
  for (int slot = 1; slot <= 3; ++slot) {
    // The slot must have been learned and must also exist for this kind.
    if (mini["acquired_positions"][slot - 1].As<bool>() && PositionIn(kind, slot) != 0)
      GiveFor(call, kByPosition, slot, PositionIn(kind, slot));
  }
  const auto parameters = mini.Get<std::vector<int>>("basic_params");
  GiveFor(call, kByParameters, std::accumulate(parameters.begin(), parameters.end(), 0));
  // Only levels above the first bring something, for both skills.
  if (const int level = mini.Get<int>("leader_skill_lv"); level > 1) GiveFor(call, kByLeaderSkill, level);
  if (const int level = mini.Get<int>("mission_skill_lv"); level > 1) GiveFor(call, kByMissionSkill, level);
  for (const int medal : mini.Get("acquired_medal_ids", std::vector<int>())) GiveFor(call, kByMedal, medal);
}

void Trade(Call& call) {
  // The request names either one row or a list; an empty list is refused.
  const std::vector<int> row_ids = call.body.Has("row_id") ? std::vector{call.body.Get<int>("row_id")}
                                                           : call.body.Get<std::vector<int>>("row_ids");
  RefuseUnless(!row_ids.empty());
  for (const int row_id : row_ids) {
    // Copied before the removal, since its worth is reckoned from it afterwards.
    const Json mini = call.ledger.Mini(row_id);
    call.ledger.RemoveMini(row_id);
    GiveWorthOf(call, mini);
  }
  call.ledger.Write(call.answer);
}

// Building this object enters the rules. Traits are offered before the home request, so that its
// answer can show them; comics open after it.
const Rules registered{
    {"game/missionCharacterGrow", Grow, Rule::kOwnAnswer},
    {"game/missionCharacterSetMedal", SetMedal, Rule::kOwnAnswer},
    {"game/missionCharacterTrade", Trade, Rule::kOwnAnswer},
    Before("game/home", OfferTraitsToAll),
    After("game/home", OpenComics),
};

}  // namespace
}  // namespace velumen::sample
