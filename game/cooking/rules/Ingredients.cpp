/*
 * Decides what may go into the cookware's slots and what a recipe would put there. `Admits` weighs
 * one more item against both the player's stock and the slots' contents, and `Put` follows it
 * without checking again. `RecipeIngredients` joins a recipe's terms with the last cooking, and
 * `Held` cuts that list down to the stock. Nothing here takes from the stock: `my_item` is read
 * afresh for each count.
 */
#include "game/cooking/rules/Ingredients.h"

#include <algorithm>

#include "game/data/player/MyItem.h"
#include "game/data/player/cooking/CookingInfo.h"
#include "game/data/tables/Period.h"
#include "game/data/tables/cooking/CookingTables.h"
#include "game/data/tables/rewards/ItemTable.h"

namespace velumen {
namespace {

const CookingIngredientTable::Info& IngredientOf(ItemID id) {
  return DataManager::cookingIngredientTable().GetInfo(id);
}

}  // namespace

std::vector<ItemID> GetItemByCookType(Taste taste) {
  std::vector<ItemID> items;
  for (const ItemTable::Info& item : DataManager::item_table().GetAllItem()) {
    if (item.type == ItemType::cook && HasStarted(item.start) && IngredientOf(item.id).taste == taste)
      items.push_back(item.id);
  }
  // Items with the same number keep the order of the item table, since the sort is stable.
  std::ranges::stable_sort(items, {}, [](ItemID id) { return IngredientOf(id).ingredient_no; });
  return items;
}

int IngredientSlots::GetSetStuffCount(ItemID id) const {
  return static_cast<int>(std::ranges::count(slots, id));
}

// Holding 3 with 2 in the slots gives 1, so the stock itself stays untouched while the player
// chooses.
int IngredientSlots::GetShowStuffCount(ItemID id) const {
  return DataManager::my_item().GetitemCount(id) - GetSetStuffCount(id);
}

bool IngredientSlots::Admits(ItemID id, CharaId guest) const {
  if (GetShowStuffCount(id) <= 0 || Filled() == kCount) return false;
  ItemID birthday_item = kEmpty;
  EventId event = EventId::none;
  // One birthday item and one event are enough to remember: as long as `Admits` came before each
  // `Put`, the slots can't hold two different ones.
  for (const ItemID placed : slots) {
    const CookingIngredientTable::Info& row = IngredientOf(placed);
    if (row.birthday_chara_id != CharaId::none) {
      birthday_item = placed;
    } else if (row.event_id != EventId::none) {
      event = row.event_id;
    }
  }
  const CookingIngredientTable::Info& row = IngredientOf(id);
  if (row.birthday_chara_id != CharaId::none)
    return row.birthday_chara_id == guest && event == EventId::none &&
           (birthday_item == kEmpty || birthday_item == id);
  if (row.event_id == EventId::none) return true;
  return birthday_item == kEmpty && (event == EventId::none || event == row.event_id);
}

void IngredientSlots::Put(ItemID id) {
  if (const auto slot = std::ranges::find(slots, kEmpty); slot != slots.end()) *slot = id;
}

void IngredientSlots::TakeOutOthersBirthdays(CharaId guest) {
  for (ItemID& slot : slots) {
    const CharaId owner = IngredientOf(slot).birthday_chara_id;
    if (owner != CharaId::none && owner != guest) slot = kEmpty;
  }
}

RecipeIngredients::RecipeIngredients(FoodId food, Taste taste) {
  const CookingInfo& info = DataManager::cooking_info();
  const auto add = [this](ItemID id) {
    if (std::ssize(items) < IngredientSlots::kCount) items.push_back(id);
  };
  if (info.IsReleasedRecipe(food)) {
    for (const auto& term : DataManager::cooking_ingredient_terms_table().GetInfoList(food)) {
      if (term.request) add(term.itemId);
    }
  }
  // Taken before the last ingredients are added, so it marks where the recipe's own terms end. It
  // is 0 for a recipe not yet released.
  required = static_cast<int>(items.size());
  const std::vector<ItemID> last = info.GetCookedRecipeInfo(food, taste).last_ingredients;
  // Tops up by count, not by presence: terms A, B and last time A, A, C give A, B, A, C. `add`
  // drops whatever would go past the five slots.
  for (const ItemID id : last) {
    if (std::ranges::count(items, id) < std::ranges::count(last, id)) add(id);
  }
}

// With items A, A, B and one of each held, this gives A, B. `required` counts places in `items`,
// so it doesn't fit this shorter list.
std::vector<ItemID> RecipeIngredients::Held() const {
  std::vector<ItemID> held;
  for (const ItemID id : items) {
    if (std::ranges::count(held, id) < DataManager::my_item().GetitemCount(id)) held.push_back(id);
  }
  return held;
}

}  // namespace velumen
