// A dish is cooked, waits, and is eaten by a wizard or by the player.

#include <algorithm>

#include "game/data/CookingKinds.h"
#include "sample/server/Calendar.h"
#include "sample/server/books/Rows.h"
#include "sample/server/rules/cooking/Kitchen.h"
#include "sample/server/rules/cooking/Pantry.h"
#include "sample/server/rules/event/Events.h"

namespace velumen::sample {
namespace {

using Ids = std::vector<int>;

constexpr int kSlots = 5, kExpPerStar = 10, kTpOfAMeal = 5, kFull = 3;
constexpr int kLeftovers = 30;  // the dish of ingredients that make no other
constexpr int kTutorialCooked = 1, kTutorialEaten = 2;
constexpr int kEventLine = 58;  // the kind of voice

bool IsAmong(const Ids& ids, int id) { return std::ranges::count(ids, id) > 0; }

Ids TermsOf(int food, bool required) {
  Ids items;
  for (const Row* term : RowsOf("CookingIngredientTermsTable").Where("id", food)) {
    if ((term->Int("request") == 1) == required) items.push_back(term->Int("itemId"));
  }
  return items;
}

/// Made if the player has not cooked it yet.
Json& RecipeOf(Call& call, int food, int taste) {
  Json& recipes = KitchenOf(call)["cooking_recipe"];
  for (Json& recipe : recipes.Items()) {
    if (recipe.Get<int>("food_id") == food && recipe.Get<int>("food_taste") == taste) return recipe;
  }
  return recipes.Add(Json::Object({{"food_id", food},
                                   {"food_taste", taste},
                                   {"last_ingredients", TermsOf(food, true)},
                                   {"favorite_char_ids", Json::Array()},
                                   {"like_char_ids", Json::Array()}}));
}

/// The everyday dishes that a cookware's level releases stand in the book, plain. The rest must be found.
Ids LearnRecipes(Call& call, int cookware) {
  Ids learnt;
  for (const Row* dish : DishesOf(call, cookware)) {
    if (Cookday{dish->Int("day")} != Cookday::Normal) continue;
    const std::size_t known = KitchenOf(call)["cooking_recipe"].Size();
    RecipeOf(call, dish->Id(), static_cast<int>(Taste::Basic));
    if (KitchenOf(call)["cooking_recipe"].Size() > known) learnt.push_back(dish->Id());
  }
  return learnt;
}

/// The one that is about, else the one that the event's spot hides. Null while there is neither, and where
/// the event's screen doesn't lead to its spot.
Json DisasterAsSource(Call& call) {
  const Json* met = call.Player().Home().Find("disaster");
  if (!met && (HasEventEnded(call) || KindOf(EventOnStage(call)) == EventKind::tower)) return {};
  const Json disaster = met ? *met : (*SampleAnswer("eventHitDisaster", call.now))["disaster"];
  return Json::Object({{"model_no", disaster["model_no"]}, {"model_name", disaster["name"]}});
}

Json ListSources(Call& call) {
  const Json disaster = DisasterAsSource(call);
  Json places = Json::Array();
  for (const Row& ingredient : RowsOf("CookingIngredientTable")) {
    Ids spots, stages;
    for (const Row* spot : RowsOf("ResinTable").Where("type", 1)) {
      const bool is_open =
          spot->Date("start") <= call.now && call.now < spot->Date("finish", DateTime::Max());
      if (is_open && std::ranges::count(IngredientsOfSpot(spot->Id()), ingredient.Id()))
        spots.push_back(spot->Id());
    }
    for (const Row* stage : RowsOf("MissionStageTableP").Where("type", 1)) {
      if (std::ranges::count(IngredientsOfCountry(stage->Int("kuni")), ingredient.Id()))
        stages.push_back(stage->Id());
    }
    Json& place = places.Add(
        Json::Object({{"item_id", ingredient.Id()}, {"drop_spots", spots}, {"drop_stages", stages}}));
    if (!disaster.IsNull() && std::ranges::count(kIngredientsOfDisasters, ingredient.Id()))
      place.Set("event_disaster", disaster);
  }
  return places;
}

/// What the guided first dish takes, and enough for a second one in each cookware.
void StockForBeginner(Call& call) {
  const std::pair<int, int> stock[] = {{3036, 2}, {3025, 4}, {3016, 3}, {3018, 2},
                                       {3026, 1}, {3008, 2}, {3009, 2}, {3010, 2}};
  for (const auto& [item, count] : stock) {
    if (const int missing = count - call.ledger.Held(item); missing > 0) call.ledger.GiveItem(item, missing);
  }
}

void OpenKitchen(Call& call) {
  if (KitchenOf(call)["cooking_data"].Get<int>("tutorial_status") < kTutorialCooked) StockForBeginner(call);
  Json recipes = Json::Array();
  for (const Cooktool tool : kCooktools) {
    for (const int food : LearnRecipes(call, static_cast<int>(tool))) {
      const int level = RowOf("CookingFoodBasicTable", food).Int("key_level");
      recipes.Add(Json::Object({{"cookware_id", tool}, {"cookware_level", level}, {"food_id", food}}));
    }
  }
  // What the book begins with is no news.
  if (call.Player().FirstTime("recipe book")) recipes = Json::Array();
  const Json levels = LevelsOfRaisedLimit(call);
  call.answer.Set("max_up_info", Json::Object({{"affection", levels}, {"recipe", recipes}}));
  for (const char* key : {"cooking_data", "cookware", "cooking_recipe", "cooking_char_info"})
    call.answer.Set(key, KitchenOf(call)[key]);
  for (const char* key : {"items", "items_end_time", "cooking_party_mode_released_flag"}) {
    if (const Json* value = call.User().Find(key)) call.answer.Set(key, *value);
  }
  call.answer.Set("ingredient_places", ListSources(call));
}

/// Of those that have all they must, the one that has the most of what went in. A birthday's ingredient
/// decides, and its dish can't do without it.
const Row& DishOf(Call& call, int cookware, const Ids& ingredients, int birthday_item) {
  const auto is_in = [&](int id) { return IsAmong(ingredients, id); };
  const Row* best = &RowOf("CookingFoodBasicTable", kLeftovers);
  std::int64_t best_score = 0;
  for (const Row* dish : DishesOf(call, cookware)) {
    const Ids must = TermsOf(dish->Id(), true), may = TermsOf(dish->Id(), false);
    const bool is_birthdays = Cookday{dish->Int("day")} == Cookday::BirthDay;
    if (!std::ranges::all_of(must, is_in) || (is_birthdays && !IsAmong(may, birthday_item))) continue;
    const std::int64_t score =
        (is_birthdays ? 100 : 0) + 10 * std::ssize(must) + std::ranges::count_if(may, is_in);
    if (score <= best_score) continue;
    best = dish;
    best_score = score;
  }
  return *best;
}

/// What a dish can't do without tastes of the dish. What was added decides.
int TasteOfDish(int food, Ids ingredients) {
  for (const int id : TermsOf(food, true)) {
    if (const auto at = std::ranges::find(ingredients, id); at != ingredients.end()) ingredients.erase(at);
  }
  return TasteOf(ingredients);
}

void Cook(Call& call) {
  const int cookware = call.body.Get<int>("cookware_id"), stars = call.body.Get<int>("success_rank");
  const int guest = GuestOf(call, call.body.Get<int>("select_char_id")).Get<int>("char_id");
  const Ids ingredients = call.body.Get<Ids>("ingredients");
  const Json earlier = KitchenOf(call)["cooking_data"];
  RefuseUnless(cookware >= 1 && cookware <= 3 && stars >= 1 && stars <= 3);
  RefuseUnless(!ingredients.empty() && std::ssize(ingredients) <= kSlots);
  call.answer.Set("cooking_char_info", KitchenOf(call)["cooking_char_info"]);
  // Asked again, because the answer was lost: the dish that waits is the answer.
  if (earlier.Get<int>("status") == 1) return void(call.answer.Set("cooking_data", earlier));

  int birthday_item = 0;
  for (const int id : ingredients) {
    const int owner = RowOf("CookingIngredientTable", id).Int("birthday_chara_id");
    RefuseUnless(owner == 0 || owner == guest);
    if (owner != 0) birthday_item = id;
    call.ledger.Pay(id, 1);
  }
  const Row& dish = DishOf(call, cookware, ingredients, birthday_item);
  const Cookday day{dish.Int("day")};
  const int taste = TasteOfDish(dish.Id(), ingredients);
  LearnRecipes(call, cookware);
  RecipeOf(call, dish.Id(), taste).Set("last_ingredients", ingredients);

  Json& used = KitchenOf(call)["cookware"].Items().at(cookware - 1);
  const int before = used.Get<int>("exp"), after = before + kExpPerStar * stars;
  used.Set("exp", after);
  const Json cooked =
      Json::Object({{"status", 1},
                    {"tutorial_status", std::max(earlier.Get<int>("tutorial_status"), kTutorialCooked)},
                    {"food_id", dish.Id()},
                    {"food_taste", taste},
                    {"success_rank", stars},
                    {"event_food_id", day == Cookday::Events ? dish.Id() : 0},
                    {"birthday_char_id", day == Cookday::BirthDay ? guest : 0},
                    {"select_char_id", guest},
                    {"cookware_id", cookware},
                    {"before_cookware_exp", before},
                    {"after_cookware_exp", after},
                    {"cookware_recipe_ids", LearnRecipes(call, cookware)}});
  call.answer.Set("cooking_data", KitchenOf(call).Set("cooking_data", cooked));
  call.ledger.Count({IraiType::cooking});
  call.ledger.Count({IraiType::cooking_food, dish.Id()});
}

/// Notes in the book that the wizard loves or likes it.
EatResultType Judge(Call& call, const Json& dish, int chara) {
  using enum EatResultType;
  const int food = dish.Get<int>("food_id"), taste = dish.Get<int>("food_taste"),
            stars = dish.Get<int>("success_rank");
  const auto is_listed = [&](const char* column) {
    return std::ranges::any_of(RowsOf("CookingFoodTable").Where("id", food), [&](const Row* row) {
      return row->Int("taste") == taste && IsAmong(row->Ints(column), chara);
    });
  };
  if (is_listed("favorite")) AddOnce(RecipeOf(call, food, taste)["favorite_char_ids"], chara);
  if (is_listed("like")) AddOnce(RecipeOf(call, food, taste)["like_char_ids"], chara);

  const Json& guest = GuestOf(call, chara);
  const bool has_own_line = std::ranges::any_of(
      RowsOf("CharacterVoiceTable").Where("id", chara),
      [&](const Row* line) { return line->Int("type") == kEventLine && line->Int("num") == food; });
  if (has_own_line) return Event;
  if (is_listed("favorite") || dish.Get<int>("birthday_char_id") == chara) return Favorite;
  if (guest.Get<int>("feeling_food_id") == food && guest.Get<int>("feeling_food_taste") == taste)
    return Feeling;
  if (is_listed("dislike")) return Displeasure;
  if (stars == 3 && guest.Get<int>("satiety_degree") < kFull) return Hungry;
  return stars > 1 || is_listed("like") ? Satisfaction : Gratitude;
}

void Eat(Call& call) {
  constexpr int kAffectionByVerdict[] = {0, 60, 40, 30, 20, 10, 5, 60};
  const int chara = call.body.Get<int>("char_id");
  const Json dish = KitchenOf(call)["cooking_data"];
  if (dish.Get<int>("status") != 1) return RepeatMealAnswer(call, "last_meal");
  KitchenOf(call).Set("cooking_data", Json::Object({{"status", 0}, {"tutorial_status", kTutorialEaten}}));
  if (chara == 0) {
    const int before = call.ledger.Params().Get<int>("stamina_tp");
    call.ledger.AddTp(kTpOfAMeal);
    call.answer.Set("recovered_tp", call.ledger.Params().Get<int>("stamina_tp") - before);
    call.ledger.Write(call.answer);
    return KeepMealAnswer(call, "last_meal");
  }

  RefuseUnless(dish.Get<int>("birthday_char_id") == 0 || dish.Get<int>("birthday_char_id") == chara);
  const int satiety = GuestOf(call, chara).Get<int>("satiety_degree");
  const EatResultType verdict = Judge(call, dish, chara);
  GuestOf(call, chara).Set("satiety_degree", std::min(satiety + 1, kFull));
  const Fondness rise =
      RaiseAffection(call, chara, kAffectionByVerdict[static_cast<int>(verdict)] / (satiety < kFull ? 1 : 2));
  call.answer.Set("giving_food_result", verdict);
  call.answer.Set("before_affection", rise.before);
  call.answer.Set("after_affection", rise.after);
  call.answer.Set("affection_reward_group_ids", rise.reward_groups);
  WriteAffectionStories(call);
  call.ledger.Write(call.answer);
  KeepMealAnswer(call, "last_meal");
}

void TellTheHouse(Call& call) {
  const Json& dish = KitchenOf(call)["cooking_data"];
  call.answer.Set("cooking_tutorial_status", dish["tutorial_status"]);
  call.answer.Set("cooking_status", dish["status"]);
}

void GrantCookwareExp(Call& call) {
  constexpr int kMost = 1'000'000;
  const int id = call.body.Get<int>("cookware_id");
  RefuseUnless(id >= 1 && id <= 3);
  Json& cookware = KitchenOf(call)["cookware"].Items().at(id - 1);
  cookware.Set("exp",
               std::clamp(cookware.Get<int>("exp") + std::min(call.body.Get<int>("exp"), kMost), 0, kMost));
}

void MakeAllHungry(Call& call) {
  for (Json& guest : KitchenOf(call)["cooking_char_info"].Items()) guest.Set("satiety_degree", 0);
}

const Rules registered{
    {"game/cookingInfo", OpenKitchen, Rule::kOwnAnswer},
    {"game/cookingEnd", Cook, Rule::kOwnAnswer},
    {"game/eatCookedFood", Eat, Rule::kOwnAnswer},
    After("game/wizardsHouseInfo", TellTheHouse),
    {"debug/addCookwareExp", GrantCookwareExp},
    {"debug/changeCharHungry", MakeAllHungry},
    {"debug/finishCookingTutorial",
     [](Call& call) { KitchenOf(call)["cooking_data"].Set("tutorial_status", kTutorialEaten); }},
};

}  // namespace
}  // namespace velumen::sample
