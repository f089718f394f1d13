/*
 * Puts together the record of a meal from the dish in hand and the last answer, and keeps the
 * tutorial's meal in the preferences as seven numbers joined by '#'. KeepForTutorial writes it,
 * OfTutorial reads it back, and EndTutorial removes it.
 */
#include "game/data/player/cooking/Meal.h"

#include <vector>

#include "engine/values/Strings.h"
#include "game/core/preferences/PPKeys.h"
#include "game/core/preferences/Preferences.h"
#include "game/data/player/cooking/CookingInfo.h"

namespace velumen {

Meal Meal::JustEaten(CharaId eater, CookResult rank) {
  const CookingData& dish = DataManager::CookedDish();
  const EatCookedFoodInfo& eaten = DataManager::eat_cooked_food_info();
  return {eater,
          dish.food_id,
          dish.taste,
          rank,
          eaten.giving_food_result,
          eaten.before_affection,
          eaten.after_affection,
          dish.birthday_chara_id};
}

std::optional<Meal> Meal::OfTutorial() {
  const std::string kept = Util::LoadString(PPKeys::COOKING_TUTORIAL_BEHAVE_DATA);
  if (kept.empty()) return std::nullopt;
  const std::vector<std::string_view> fields = Split(kept, '#');
  std::vector<int> n;
  for (const std::string_view field : fields) {
    if (const std::optional<int> number = TryParseInt(field)) n.push_back(*number);
  }
  // Both counts are needed: "1#2#x#4#5#6#7" has seven fields but six numbers, and a stray eighth
  // word would leave seven numbers. An eater of 0 is valid and means the player.
  if (fields.size() != 7 || n.size() != 7 || n[0] < 0 || n[0] > kMainCharaCount) {
    EndTutorial();
    return std::nullopt;
  }
  return Meal{CharaId{n[0]}, FoodId{n[1]}, Taste{n[2]}, CookResult{n[3]}, EatResultType{n[4]}, n[5], n[6]};
}

void Meal::KeepForTutorial() const {
  // This order is the stored format; OfTutorial() reads the fields by position, so both must
  // change together.
  const int fields[] = {ToInt(eater),   ToInt(food),      ToInt(taste),   ToInt(rank),
                        ToInt(verdict), before_affection, after_affection};
  Util::SaveString(PPKeys::COOKING_TUTORIAL_BEHAVE_DATA, Join(fields, "#"));
  Util::Save();
}

void Meal::EndTutorial() {
  Util::Delete(PPKeys::COOKING_TUTORIAL_BEHAVE_DATA);
  Util::Save();
}

}  // namespace velumen
