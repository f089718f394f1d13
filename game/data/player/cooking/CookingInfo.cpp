/*
 * Builds the player's cooking records from server answers and answers questions about them. The
 * constructors sort the answer's lists into maps by id, and the getters look them up through
 * FindOr, so an unknown key yields an empty value instead of an error. Levels are not stored: they
 * are worked out from the cookware's experience through the level table, and the release of
 * recipes rests on them in turn. The results of a mini game and of a meal are records of their own
 * and do not alter CookingInfo here.
 */
#include "game/data/player/cooking/CookingInfo.h"

#include <algorithm>

#include "engine/values/Json.h"
#include "engine/values/OrderedMap.h"
#include "game/data/AnswerReaders.h"
#include "game/data/player/cooking/Meal.h"
#include "game/data/tables/cooking/CookingTables.h"

namespace velumen {
namespace {

using DataManager::OptionalItems;

/// The member must be there, if only as null.
template <class T>
T Required(const Json& data, std::string_view key) {
  return data[key].IsNull() ? T{} : data.Get<T>(key);
}

/// The member may be missing, but not null.
template <class T>
T IfPresent(const Json& data, std::string_view key) {
  return data.Has(key) ? data.Get<T>(key) : T{};
}

std::map<CharaId, CookingChara> ReadWizards(const Json& answer) {
  std::map<CharaId, CookingChara> wizards;
  for (const Json& each : OptionalItems(answer, "cooking_char_info")) {
    const CookingChara wizard{each.Get<CharaId>("char_id"), each.Get<int>("affection"),
                              each.Get<FoodId>("feeling_food_id"), each.Get<Taste>("feeling_food_taste"),
                              each.Get<SatietyType>("satiety_degree")};
    // If a wizard is listed twice, the first entry stays.
    wizards.emplace(wizard.chara_id, wizard);
  }
  return wizards;
}

// The first list is taken by value because it is used up: each known wizard strikes out at most
// one entry, and one that is not in it changes nothing. With 1, 2, 3 in all and 2, 9 known, two
// remain.
int CountUnknown(std::vector<CharaId> all, const std::vector<CharaId>& known) {
  for (const CharaId chara : known) {
    if (const auto found = std::ranges::find(all, chara); found != all.end()) all.erase(found);
  }
  return static_cast<int>(all.size());
}

}  // namespace

CookingData::CookingData(const Json& data)
    : status(data.Get("status", 0)),
      tutorial_status(data.Get("tutorial_status", 0)),
      food_id(data.Get("food_id", FoodId{})),
      taste(data.Get("food_taste", Taste{})),
      success_rank(data.Get("success_rank", CookResult{})),
      event_food_id(data.Get("event_food_id", FoodId{})),
      birthday_chara_id(data.Get("birthday_char_id", CharaId{})),
      select_chara_id(data.Get("select_char_id", CharaId{})),
      cookware_id(data.Get("cookware_id", Cooktool{})),
      before_cookware_exp(data.Get("before_cookware_exp", 0)),
      after_cookware_exp(data.Get("after_cookware_exp", 0)),
      cookware_recipe_ids(data.Get("cookware_recipe_ids", std::vector<FoodId>())) {}

// The meal kept on the device counts even after the status has reached kTutorialOver, so that its
// playback can be finished. Below that status the device is not asked. Asking can also delete a
// damaged record, so this query may write to the preferences.
bool CookingData::NeedTutorial() const { return tutorial_status < kTutorialOver || Meal::OfTutorial(); }

CookingInfo::MaxUpInfo::MaxUpInfo(const Json& holder) {
  const Json* data = holder.Find("max_up_info");
  if (!data) return;
  for (const Json& each : OptionalItems(*data, "affection")) {
    AffectionInfo info{.level = Required<int>(each, "affection_lv"),
                       .chara_ids = Required<std::vector<CharaId>>(each, "char_ids"),
                       .reward_group_id = Required<RewardGroupId>(each, "reward_group_id")};
    // The voices are read only for a level without a reward group; then the member has to be
    // there. This needs reward_group_id to be filled in first.
    if (!info.isRewardGroup())
      info.reward_phonograph_ids = Required<std::vector<PhonographId>>(each, "phonograph_ids");
    affection_info_list.push_back(std::move(info));
  }
  for (const Json& each : OptionalItems(*data, "recipe")) {
    recipe_info_list.push_back({Required<Cooktool>(each, "cookware_id"),
                                Required<int>(each, "cookware_level"), Required<FoodId>(each, "food_id")});
  }
}

CookingInfo::CookingInfo(const Json& answer)
    : max_up_info(answer),
      cooking_party_mode_released_flag(answer.Get("cooking_party_mode_released_flag", false)),
      cooking_char_info_dict(ReadWizards(answer)) {
  // Without this member the status stays 0, so IsWaiting() is false and CookedDish() turns to the
  // mini game's result.
  if (const Json* data = answer.Find("cooking_data")) cooking_data = CookingData(*data);
  for (const Json& each : OptionalItems(answer, "cookware"))
    cookware_exp_dict.emplace(each.Get<Cooktool>("id"), each.Get<int>("exp"));
  for (const Json& each : OptionalItems(answer, "cooking_recipe")) {
    const CookingRecipe recipe{each.Get("food_id", FoodId{}), each.Get("food_taste", Taste{}),
                               each.Get("last_ingredients", std::vector<ItemID>()),
                               each.Get("favorite_char_ids", std::vector<CharaId>()),
                               each.Get("like_char_ids", std::vector<CharaId>())};
    // The key is food and taste together, so one food cooked in two tastes has two entries, each
    // with its own wizards.
    cooking_recipe_dict.emplace(std::pair(recipe.food_id, recipe.taste), recipe);
  }
  for (const Json& each : OptionalItems(answer, "ingredient_places")) {
    CookingIngredientPlace place{.item_id = each.Get("item_id", ItemID{}),
                                 .drop_spots = each.Get("drop_spots", std::vector<ResinId>()),
                                 .drop_stages = each.Get("drop_stages", std::vector<MissionStageId>())};
    // Without a disaster model_no stays 0, which ExistsDrop() takes as no such place.
    if (const Json* disaster = each.Find("event_disaster"))
      place.drop_event_disaster = {Required<int>(*disaster, "model_no"),
                                   Required<std::string>(*disaster, "model_name")};
    ingredient_places_dict.emplace(place.item_id, place);
  }
}

int CookingInfo::GetCookwareExp(Cooktool tool) const { return FindOr(cookware_exp_dict, tool); }

int CookingInfo::GetCookwareLevel(Cooktool tool) const {
  // A tool without an entry is looked up with 0 experience.
  return DataManager::cookware_level_table().GetInfoByExp(GetCookwareExp(tool)).level;
}

float CookingInfo::GetCookwarePercentual(Cooktool tool) const {
  return DataManager::cookware_level_table().GetExpPercentual(GetCookwareExp(tool));
}

CookingInfo::CookingRecipe CookingInfo::GetCookedRecipeInfo(FoodId food, Taste taste) const {
  return FindOr(cooking_recipe_dict, {food, taste});
}

CookingChara CookingInfo::GetCookingCharaInfo(CharaId chara) const {
  return FindOr(cooking_char_info_dict, chara);
}

CookingInfo::CookingIngredientPlace CookingInfo::GetIngredientPlaces(ItemID item) const {
  return FindOr(ingredient_places_dict, item);
}

bool CookingInfo::IsReleasedRecipe(FoodId food) const {
  const CookingFoodBasicTable::Info& dish = DataManager::cookingFoodBasicTable().GetInfo(food);
  // A dish for one tool is held against that tool's level alone, a dish for All against each until
  // one suffices. With key_level 5 and levels 3, 5 and 2, a dish for All is released, but one tied
  // to the first tool is not.
  return std::ranges::any_of(kCooktools, [&](Cooktool tool) {
    return (dish.tool == Cooktool::All || dish.tool == tool) && GetCookwareLevel(tool) >= dish.key_level;
  });
}

std::vector<FoodId> CookingInfo::GetReleasedFoodList() const {
  std::vector<FoodId> foods = DataManager::cookingFoodBasicTable().GetAllFoodIdList();
  // Striking out the locked ones keeps the table's order for the rest.
  std::erase_if(foods, [this](FoodId food) { return !IsReleasedRecipe(food); });
  return foods;
}

int CookingInfo::GetUnknownCharaNum(FoodId food, Taste taste) const {
  const CookingFoodTable::Info& dish = DataManager::cookingFoodTable().GetInfo(food, taste);
  const CookingRecipe cooked = GetCookedRecipeInfo(food, taste);
  // Those who love it and those who like it are counted apart and added. With three favorites of
  // whom one is found, and four likes with none found, the result is 2 + 4 = 6. For a dish never
  // cooked the known lists are empty, so everybody counts.
  return CountUnknown(dish.favorite, cooked.favorite_chara_ids) +
         CountUnknown(dish.like, cooked.like_chara_ids);
}

CookingEndInfo::CookingEndInfo(const Json& answer)
    : cooking_data(answer["cooking_data"]), cooking_char_info_dict(ReadWizards(answer)) {
  // CookingData has a fallback for each field, so an empty dish could otherwise pass for a result.
  // Throwing in the constructor means that no such record comes to exist.
  if (!answer["cooking_data"].IsObject()) throw JsonError("cooking_data is no object");
}

EatCookedFoodInfo::EatCookedFoodInfo(const Json& answer)
    : recovered_tp(IfPresent<int>(answer, "recovered_tp")),
      giving_food_result(IfPresent<EatResultType>(answer, "giving_food_result")),
      before_affection(IfPresent<int>(answer, "before_affection")),
      after_affection(IfPresent<int>(answer, "after_affection")),
      affection_reward_group_ids(answer.Get("affection_reward_group_ids", std::vector<RewardGroupId>())) {}

}  // namespace velumen
