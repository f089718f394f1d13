// Partner cards: growth, farewell, and more room. The client shows beforehand what these rules give, so their
// arithmetic is the same, in single precision.

#include "sample/server/rules/cards/Cards.h"

#include <algorithm>
#include <set>

#include "engine/values/Numbers.h"
#include "engine/values/Strings.h"
#include "sample/server/Rules.h"
#include "sample/server/rules/story/News.h"

namespace velumen::sample {
namespace {

// Each limit break raises a card's top level by this much.
constexpr int kLevelsPerBreak = 5;
constexpr int kPlacesPerStone = 5;
constexpr int kFirstSugar = 10;
constexpr int kExpEffect = 201, kBreakEffect = 202;
constexpr int kLessonBonusStep = 1;
constexpr int kPointsPerBreak = 100;
constexpr int kCrystalPowder = 305;

const Row& CardRow(const Json& card) { return RowOf("CharacterCardTable", card.Get<int>("card_id")); }

std::string ByRarity(const Row& card, std::array<const char*, 4> names) {
  // Rarities run from 1 to 4; with another one `at` throws.
  return names.at(card.Int("rarity") - 1);
}

int ExpAtLevel(const Row& card, int level) {
  // This is the total from the start, not the step from the level before, and each rarity has its
  // own column.
  return RowOf("CardLevelTable", level).Int(ByRarity(card, {"exp_n", "exp_r", "exp_sr", "exp_ssr"}));
}

float Part(int levels, int top) {
  // The share of the way to the top, where `levels` counts from level 1. A top of 1 gives 0
  // instead of a division by zero.
  return top > 1 ? static_cast<float>(levels) / static_cast<float>(top - 1) : 0;
}

/// The "cards" of the body: held, each once, and none that has a part to play.
std::vector<int> SpareCards(Call& call, std::size_t most) {
  const auto rows = call.body.Get<std::vector<int>>("cards");
  // The set drops duplicates, so a smaller size means that a card was named twice.
  RefuseUnless(rows.size() <= most && std::set(rows.begin(), rows.end()).size() == rows.size());
  const Json& training = call.User()["training_data"];
  for (const char* role : {"user_scenario_card_id", "home_card_id", "lend_card_id"})
    RefuseUnless(std::ranges::count(rows, training.Get(role, 0)) == 0);
  return rows;
}

void WriteRoles(Call& call) {
  for (const char* role : {"home_card_id", "lend_card_id"})
    call.answer.Set(role, call.User()["training_data"].Get(role, 0));
}

// ---- Growth ----

struct Food {
  // Sums stay fractions until Grow cuts them; rounding for each card would drift from what the
  // client showed.
  float exp = 0, coins = 0, points = 0;
};

float BreakRate(const Row& target, const Row& material) {
  constexpr const char* kByGap[] = {"ReleaseRate_HigherRarity", "ReleaseRate_SameRarity",
                                    "ReleaseRate_1LowerRarity", "ReleaseRate_2LowerRarity",
                                    "ReleaseRate_3LowerRarity"};
  if (material.Int("chara_id") != target.Int("chara_id")) return 0;
  if (material.Id() == target.Id()) return kPointsPerBreak;
  // For a target of rarity 4 and a material of 3 the index is 2, one lower. A material above the
  // target gives 0, and the clamp joins wider gaps to the last column.
  return GlobalFloat(kByGap[std::clamp(target.Int("rarity") - material.Int("rarity") + 1, 0, 4)]);
}

void FeedCard(Food& food, const Row& target, const Json& card) {
  const Row& row = CardRow(card);
  const std::string rarity = ByRarity(row, {"NCard", "RCard", "SRCard", "SSRCard"});
  const float base = Global("Base_EXP_" + rarity), breaks = card.Get<int>("limit_break_count");
  const float land = row.Int("kuni") == target.Int("kuni") ? GlobalFloat("GrowthCountryBonus") + 1 : 1;
  // With a base of 100, level 11 of 31 and no breaks, the part is 30 / 30, so the card is worth
  // 200; one break doubles that to 400. The same land adds its bonus on top.
  const float exp =
      land * (breaks + 1) * ((Part((card.Get<int>("level") - 1) * 3, card.Get<int>("max_level")) + 1) * base);
  const float rate = BreakRate(target, row);
  food.exp += exp;
  // A fixed price for the rarity, plus a share of the experience above the base.
  food.coins += GlobalFloat("GrowthMoneyMag") * (exp - base) + Global("Base_Money_" + rarity);
  // Every break of the material adds a fifth: a rate of 100 with 2 breaks gives 140 points.
  food.points += rate + rate * breaks * 0.2f;
}

void FeedItem(Food& food, const Row& target, int item_id, float count) {
  const std::vector<const Row*> effects = RowsOf("ItemEffectTable").Where("id", item_id);
  RefuseUnless(!effects.empty());
  for (const Row* effect : effects) {
    const int code = effect->Int("effect_code");
    if (effect->Int("effect_type") == kExpEffect) {
      // Code 0 feeds cards of every land, any other code only those of its own.
      RefuseUnless(code == 0 || code == target.Int("kuni"));
      food.exp += effect->Float("effect_value") * count;
    } else {
      // Here the code is the highest rarity that the item can break. One effect that does not fit
      // refuses the whole request.
      RefuseUnless(effect->Int("effect_type") == kBreakEffect && code >= target.Int("rarity"));
      food.points += kPointsPerBreak * count;
    }
    food.coins += effect->Int("key_value") * count;
  }
}

void OpenStoriesOf(Call& call, const Json& card) {
  std::vector<int> ready;
  for (const Row* story : RowsOf("CharaScenarioTable").Where("cardId", card.Get<int>("card_id"))) {
    // All stories up to the level are passed on, also those that opened earlier, as a card may
    // rise several levels at once.
    if (story->Int("unlock_val") <= card.Get<int>("level")) ready.push_back(story->Id());
  }
  OpenStories(call, "card", ready);
}

/// Some are open from the first level. However a card has come, the player hears of them at home.
void OpenStoriesOfAllCards(Call& call) {
  for (const Json& card : call.User()["character_cards"]["cards"].Items()) OpenStoriesOf(call, card);
  call.answer["user"]["scenario_status"].Set("card", call.User()["scenario_status"]["card"]);
}

void Grow(Call& call) {
  const int target_id = call.body.Get<int>("target_card_id");
  // This is the table's row, not the player's card, so it stays valid while cards are removed
  // below.
  const Row& target = CardRow(call.ledger.Card(target_id));
  const std::vector<int> materials = SpareCards(call, 20);
  RefuseUnless(std::ranges::count(materials, target_id) == 0 &&
               (!materials.empty() || call.body.Has("items")));

  Food food;
  for (const int row_id : materials) {
    // Fed before it is removed, since its level and breaks are read from the player's card.
    FeedCard(food, target, call.ledger.Card(row_id));
    call.ledger.RemoveCard(row_id);
  }
  if (const Json* items = call.body.Find("items")) {
    for (const auto& [id, count] : items->Members()) {
      call.ledger.Pay(ParseInt(id), count.As<int>());
      FeedItem(food, target, ParseInt(id), count.As<int>());
    }
  }
  // One payment for cards and items together, cut to whole coins only after the sum.
  call.ledger.Pay(kCoins, TruncateToInt(food.coins));

  // One in ten is a great success; points short of a limit break are its chance.
  const bool is_great = call.dice.Range(0, 10) == 0 && food.exp >= 1;
  // 250 points are two breaks for certain and a chance of 50 in 100 for a third.
  const int spare_points = TruncateToInt(food.points) % kPointsPerBreak;
  const bool is_lucky = spare_points > 0 && call.dice.Range(0, kPointsPerBreak) < spare_points;
  // Fetched after the materials are gone, so no reference to a card is held across the removals.
  Json& card = call.ledger.Card(target_id);
  // The experience is cut first and then multiplied: 101.7 becomes 101, and 151.5 with a great
  // success. RaiseCard cuts the sum again.
  RaiseCard(card, TruncateToInt(food.exp) * (is_great ? 1.5 : 1),
            TruncateToInt(food.points / kPointsPerBreak) + is_lucky);

  call.answer.Set("target_card", card);
  call.answer.Set("used_cards", materials);
  call.answer.Set("great_success", is_great);
  OpenStoriesOf(call, card);
  Json& user = call.User();
  // The maximum keeps a player who is further on from being set back.
  user.Set("ikusei_tutorial_status", std::max(user.Get("ikusei_tutorial_status", 0), 60));
  call.ledger.Count({IraiType::card_kyoka});
  call.ledger.Write(call.answer);
  WriteRoles(call);
}

/// What the lesson on growing takes.
void BeginLesson(Call& call) {
  // The gift comes once, but the status is raised and the answer written on a repeat too.
  if (call.Player().FirstTime("growth lesson")) {
    call.ledger.GiveItem(kCrystalPowder, 5);
    call.ledger.GiveItem(kCoins, 3000);
  }
  Json& user = call.User();
  user.Set("ikusei_tutorial_status", std::max(user.Get("ikusei_tutorial_status", 0), 30));
  call.ledger.Write(call.answer);
}

// ---- Farewell and room ----

void Sell(Call& call) {
  const std::vector<int> rows = SpareCards(call, 40);
  RefuseUnless(!rows.empty());
  for (const int row_id : rows) {
    // A copy, for the card is used up before its sugar is worked out.
    const Json card = call.ledger.Card(row_id);
    const Row& row = CardRow(card);
    const int breaks = card.Get<int>("limit_break_count"), land = row.Int("kuni");
    const float way = Part(card.Get<int>("level") - 1, row.Int("max_level") + kLevelsPerBreak * breaks);
    call.ledger.RemoveCard(row_id);
    // Lands 1 to 5 give items 10 to 14; a card of another land goes without sugar. With 2 breaks,
    // the top level and a base of 10 it is 1.4 * 1.2 * 10 = 16.8, so 16.
    if (land >= 1 && land <= 5)
      call.ledger.GiveItem(kFirstSugar + land - 1,
                           TruncateToInt((breaks * 0.2f + 1) * (way * 0.2f + 1) * row.Int("base_sugar")));
  }
  call.answer.Set("sold_cards", rows);
  call.ledger.Write(call.answer);
  WriteRoles(call);
}

void AddRoom(Call& call, const char* key, const char* most) {
  const int steps = call.body.Get<int>("count");
  Json& params = call.User()["params"];
  const int room = params.Get<int>(key);
  // Dividing the free room keeps a huge count from overflowing a product. With 200 at most and 183
  // now, 17 / 5 allows 3 steps.
  RefuseUnless(steps >= 1 && steps <= (Global(most) - room) / kPlacesPerStone);
  params.Set(key, room + steps * kPlacesPerStone);
  call.answer.Set(key, params[key]);
  // One stone buys five places, so the price is the steps and not the places.
  call.ledger.Pay(kFreeStones, steps);
  call.ledger.Write(call.answer);
}

void AddRoomForCards(Call& call) { AddRoom(call, "max_character_cards", "MAX_HasCard"); }
void AddRoomForMinis(Call& call) { AddRoom(call, "max_mission_characters", "MAX_HasMissionChara"); }

const Rules registered{
    {"game/trainingCardGrow", Grow, Rule::kOwnAnswer},
    {"game/trainingCardSell", Sell, Rule::kOwnAnswer},
    {"game/trainingCardSlotAdd", AddRoomForCards, Rule::kOwnAnswer},
    {"game/missionCharacterSlotAdd", AddRoomForMinis, Rule::kOwnAnswer},
    {"game/tutorialIkuseiStart", BeginLesson, Rule::kOwnAnswer},
    After("game/home", OpenStoriesOfAllCards),
};

}  // namespace

void RaiseCard(Json& card, double gained_exp, int gained_breaks) {
  const Row& row = CardRow(card);
  // Breaks come first because they raise the top level, which in turn limits experience and level.
  // Those beyond "release" are lost.
  const int breaks = std::min(card.Get<int>("limit_break_count") + gained_breaks, row.Int("release"));
  const int top = row.Int("max_level") + kLevelsPerBreak * breaks;
  // Experience past the top level is not saved up for a later break.
  const int exp = std::min(TruncateToInt(card.Get<int>("exp") + gained_exp), ExpAtLevel(row, top));
  int level = card.Get<int>("level");
  while (level < top && exp >= ExpAtLevel(row, level + 1)) ++level;

  // Starts from the table's rates and not from the card's, so raising a card again does not add
  // the same steps twice.
  std::vector<int> rates = row.Ints("bonus_rate");
  for (const Row* step : RowsOf("CardGrownListTable").Where("id", row.Id())) {
    if (step->Int("type") == kLessonBonusStep && step->Int("level") <= level)
      rates.at(step->Int("type_id") - 1) += TruncateToInt(step->Float("value"));
  }
  card.Set("limit_break_count", breaks);
  card.Set("max_level", top);
  card.Set("exp", exp);
  card.Set("level", level);
  card.Set("commu_bonus_rates", rates);
}

}  // namespace velumen::sample
