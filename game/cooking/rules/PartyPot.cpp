/*
 * Turns the chosen ingredients into value, servings, minutes and a gauge, and limits what can
 * still be added. The map of counts is the one state kept here; the rest is worked out on each
 * call from the tables, the player's stock and the pot's endurance, so it follows when these
 * change. `Take` asks `Allows` first and then moves the count.
 */
#include "game/cooking/rules/PartyPot.h"

#include <algorithm>

#include "engine/values/OrderedMap.h"
#include "game/data/player/MyItem.h"
#include "game/data/player/cooking/PartyCookingInfo.h"
#include "game/data/tables/cooking/CookingTables.h"
#include "game/data/tables/rewards/ItemTable.h"

namespace velumen {
namespace {

int ValuePerServing() { return DataManager::cooking_global_table().oneServingsNum; }

int Endurance() { return DataManager::party_mode_cooking_info().cookingData.enduranceValue; }

int ValueOfOne(ItemID id) {
  return FindOr(DataManager::cooking_global_table().ingredientValueDic,
                DataManager::item_table().GetInfo(id).rarity);
}

}  // namespace

bool PartyPot::Allows(Step step, ItemID id) const {
  const int count = GetIngredientsCount(id);
  if (step == Step::down || step == Step::down10) return count > 0;
  // The test for a value above 0 also keeps the division in `Take` from dividing by zero.
  return !IsFull() && ValueOfOne(id) > 0 && count < DataManager::my_item().GetitemCount(id);
}

void PartyPot::Take(Step step, ItemID id) {
  if (!Allows(step, id)) return;
  int& count = ingredientDic[id];
  if (step == Step::down || step == Step::down10) {
    count -= step == Step::down ? 1 : 10;
    // Removes the entry rather than leaving 0 or less, so 10 down from 4 simply clears the
    // ingredient.
    if (count < 1) ingredientDic.erase(id);
    return;
  }
  // Rounds up, so the last piece may overshoot: with 50 missing and 20 a piece, (50 + 19) / 20 =
  // 3. Ten up then adds 3, or fewer if the stock ends sooner.
  const std::int64_t needed = (Missing() + ValueOfOne(id) - 1) / ValueOfOne(id);
  const std::int64_t wanted = step == Step::up ? 1 : step == Step::up10 ? 10 : needed;
  count = static_cast<int>(
      std::min<std::int64_t>(count + std::min(wanted, needed), DataManager::my_item().GetitemCount(id)));
}

int PartyPot::GetIngredientsCount(ItemID id) const { return FindOr(ingredientDic, id); }

int PartyPot::GetServingsCount() const {
  return ValuePerServing() > 0
             ? static_cast<int>(std::min<std::int64_t>(Endurance(), Value() / ValuePerServing()))
             : 0;
}

int PartyPot::Minutes() const {
  return GetServingsCount() * DataManager::cooking_global_table().oneServingsMinutes;
}

float PartyPot::GaugeFill() const {
  if (IsFull() || ValuePerServing() <= 0) return 1;
  const auto rest = static_cast<float>(Value() % ValuePerServing());
  // At an exact multiple the remainder is 0, which means either a serving just reached or an empty
  // pot. With 100 to a serving, 200 gives 1, 0 gives 0 and 250 gives 0.5.
  if (rest == 0) return GetServingsCount() > 0 ? 1 : 0;
  return rest / static_cast<float>(ValuePerServing());
}

std::int64_t PartyPot::Value() const {
  std::int64_t value = 0;
  for (const auto& [id, count] : ingredientDic) value += std::int64_t{ValueOfOne(id)} * count;
  return value;
}

// Goes below 0 when the last piece overshoots, which is why `IsFull` tests for 0 or less. Worked
// in 64 bits, as are the sums in `Value`.
std::int64_t PartyPot::Missing() const { return std::int64_t{ValuePerServing()} * Endurance() - Value(); }

}  // namespace velumen
