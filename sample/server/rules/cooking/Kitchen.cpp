#include "sample/server/rules/cooking/Kitchen.h"

#include <algorithm>
#include <map>
#include <tuple>

#include "sample/server/Calendar.h"
#include "sample/server/Questions.h"
#include "sample/server/books/Rows.h"

namespace velumen::sample {
namespace {

constexpr int kWizardCount = 21, kPlainTaste = 6, kOrdinaryDay = 1, kDevotedLevel = 35;

int LevelBy(DateTime when, const char* table, const char* step, int points) {
  int level = 1;
  for (const Row& row : RowsOf(table)) {
    if (points < 0 || row.Date("start") > when) break;
    level = row.Id();
    points -= row.Int(step);
  }
  return level;
}

/// The sample account has cooked before; all others begin with nothing.
void FitOut(Call& call, Json& kitchen) {
  const Json sample = *SampleAnswer("cookingInfo", call.now);
  for (const char* key : {"cooking_data", "cookware", "cooking_recipe", "cooking_char_info"})
    kitchen.Set(key, sample[key]);
  if (IsSampleAccount(call)) return;
  kitchen["cooking_data"].Set("tutorial_status", 0);
  kitchen.Set("cooking_recipe", Json::Array());
  for (Json& cookware : kitchen["cookware"].Items()) cookware.Set("exp", 0);
  for (Json& guest : kitchen["cooking_char_info"].Items()) {
    guest.Set("affection", 0);
    guest.Set("satiety_degree", 0);
  }
}

/// Each wishes for something that the player can make.
void MakeWishes(Call& call, Json& guests, int day) {
  for (Json& guest : guests.Items()) {
    const int turn = day + 7 * guest.Get<int>("char_id");
    std::vector<const Row*> dishes = DishesOf(call, 1 + turn % 3);
    std::erase_if(dishes, [](const Row* dish) { return dish->Int("day") != kOrdinaryDay; });
    if (dishes.empty()) continue;
    guest.Set("feeling_food_id", dishes.at(turn / 3 % dishes.size())->Id());
    guest.Set("feeling_food_taste", 1 + turn % (kPlainTaste - 1));
  }
}

Json& AffectionStories(Call& call) {
  Json& all = call.User()["scenario_status"];
  if (!all.Find("affection"))
    all.Set("affection", Json::Object({{"unlocked_ids", Json::Array()}, {"unread_ids", Json::Array()}}));
  return all["affection"];
}

int LoveLevel(DateTime when, int affection) {
  return LevelBy(when, "LoveLevelTable", "next_level_love", affection);
}

/// What the levels above `from` and up to `to` bring.
void GiveLevels(Call& call, int chara, int from, int to, Fondness& rise) {
  for (const Row* reward : RowsOf("LoveRewardTable").Where("character_id", chara)) {
    if (reward->Int("level") <= from || reward->Int("level") > to || reward->Date("start") > call.now)
      continue;
    if (const int group = reward->Int("reward_group_id"))
      call.ledger.GiveGroup(rise.reward_groups.emplace_back(group));
    if (const int voice = reward->Int("phonographId"))
      AddOnce(call.ledger.Collection(RewardType::phonograph_voice), rise.voices.emplace_back(voice));
    if (const int story = reward->Int("story_id");
        story && AddOnce(AffectionStories(call)["unlocked_ids"], story))
      AffectionStories(call)["unread_ids"].Add(story);
  }
  if (from < kDevotedLevel && to >= kDevotedLevel) call.ledger.Count({IraiType::affection_level_35, chara});
}

}  // namespace

Json& KitchenOf(Call& call) {
  Json& kitchen = call.Player().Kept("cooking");
  const auto today = static_cast<int>(GameDay(call.now).Ticks() / TimeSpan::kDay);
  const int last_day = kitchen.Get("day", 0);
  if (last_day == today) return kitchen;
  kitchen.Set("day", today);
  if (last_day == 0) {
    FitOut(call, kitchen);
  } else {
    for (Json& guest : kitchen["cooking_char_info"].Items()) guest.Set("satiety_degree", 0);
  }
  MakeWishes(call, kitchen["cooking_char_info"], today);
  return kitchen;
}

Json& GuestOf(Call& call, int chara) {
  RefuseUnless(chara >= 1 && chara <= kWizardCount);
  return KitchenOf(call)["cooking_char_info"].Items().at(chara - 1);
}

int CookwareLevel(const Call& call, int exp) {
  return LevelBy(call.now, "CookwareLevelTable", "need_next_exp", exp);
}

std::vector<const Row*> DishesOf(Call& call, int cookware) {
  const int level = CookwareLevel(call, KitchenOf(call)["cookware"].Items().at(cookware - 1).Get<int>("exp"));
  std::vector<const Row*> dishes;
  for (const Row& dish : RowsOf("CookingFoodBasicTable")) {
    const bool is_in_season = dish.Date("start") <= call.now && call.now < dish.Date("end", DateTime::Max());
    if (is_in_season && (dish.Int("tool") == cookware || dish.Int("tool") == 0) &&
        dish.Int("key_level") <= level)
      dishes.push_back(&dish);
  }
  return dishes;
}

int TasteOf(const std::vector<int>& ingredients) {
  std::vector<int> tastes;
  for (const int id : ingredients) tastes.push_back(RowOf("CookingIngredientTable", id).Int("taste"));
  std::erase(tastes, kPlainTaste);
  if (tastes.empty()) return kPlainTaste;
  return std::ranges::max(tastes, {}, [&](int taste) { return std::ranges::count(tastes, taste); });
}

Fondness RaiseAffection(Call& call, int chara, int by) {
  Fondness rise{.before = GuestOf(call, chara).Get<int>("affection")};
  rise.after = rise.before + by;
  GuestOf(call, chara).Set("affection", rise.after);
  GiveLevels(call, chara, LoveLevel(call.now, rise.before), LoveLevel(call.now, rise.after), rise);
  return rise;
}

Json LevelsOfRaisedLimit(Call& call) {
  const DateTime last_visit = KitchenOf(call).Get("last_visit", call.now);
  KitchenOf(call).Set("last_visit", call.now.ToString());
  // One notice for all who get the same at the same level.
  std::map<std::tuple<int, int, std::vector<int>>, std::vector<int>> guests;
  for (int chara = 1; chara <= kWizardCount; ++chara) {
    const int affection = GuestOf(call, chara).Get<int>("affection");
    for (int level = LoveLevel(last_visit, affection) + 1; level <= LoveLevel(call.now, affection); ++level) {
      Fondness rise;
      GiveLevels(call, chara, level - 1, level, rise);
      if (rise.reward_groups.empty() && rise.voices.empty()) continue;
      guests[{level, rise.reward_groups.empty() ? 0 : rise.reward_groups.front(), rise.voices}].push_back(
          chara);
    }
  }
  Json news = Json::Array();
  for (const auto& [gain, charas] : guests) {
    const auto& [level, group, voices] = gain;
    news.Add(Json::Object({{"affection_lv", level},
                           {"char_ids", charas},
                           {"reward_group_id", group},
                           {"phonograph_ids", voices}}));
  }
  return news;
}

void KeepMealAnswer(Call& call, const char* kind) {
  Json told = call.answer;
  told.Remove("user_params");  // they would be stale
  KitchenOf(call).Set(kind, told);
}

void RepeatMealAnswer(Call& call, const char* kind) {
  const Json* told = KitchenOf(call).Find(kind);
  RefuseUnless(told != nullptr);
  call.answer = *told;
}

void WriteAffectionStories(Call& call) {
  call.answer.Set("unlocked_affection_scenario_ids", AffectionStories(call)["unlocked_ids"]);
  call.answer.Set("unread_affection_scenario_ids", AffectionStories(call)["unread_ids"]);
}

}  // namespace velumen::sample
