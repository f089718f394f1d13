#pragma once

#include <map>
#include <string>
#include <vector>

#include "game/data/CharaId.h"
#include "game/data/CookingKinds.h"
#include "game/data/DataManager.h"
#include "game/data/Ids.h"

namespace velumen {

class Json;

/// The dish that was cooked last, and how far the kitchen's tutorial has come.
struct CookingData {
  static constexpr int kTutorialOver = 2;

  int status = 0;
  int tutorial_status = 0;
  FoodId food_id{};
  Taste taste{};
  CookResult success_rank{};
  FoodId event_food_id{};
  CharaId birthday_chara_id{};  ///< a birthday dish goes to nobody else
  CharaId select_chara_id{};
  Cooktool cookware_id{};
  int before_cookware_exp = 0;
  int after_cookware_exp = 0;
  std::vector<FoodId> cookware_recipe_ids;  ///< what the cookware's new level has released

  CookingData() = default;
  explicit CookingData(const Json& data);

  /// It has not been served yet.
  bool IsWaiting() const { return status == 1; }
  bool NeedTutorial() const;
};

/// One wizard at table.
struct CookingChara {
  CharaId chara_id{};
  int affection = 0;
  FoodId feeling_food_id{};  ///< what the wizard feels like today
  Taste feeling_food_taste{};
  SatietyType satiety_degree{};

  bool IsHungry() const { return ToInt(satiety_degree) < 3; }
};

/// All that the server knows of the player's cooking for one. What it has no entry for is the empty record.
class CookingInfo {
 public:
  /// A dish in one taste that the player has cooked, with those who were found to love or like it.
  struct CookingRecipe {
    FoodId food_id{};
    Taste taste{};
    std::vector<ItemID> last_ingredients;
    std::vector<CharaId> favorite_chara_ids, like_chara_ids;
  };

  /// Where an ingredient can be found.
  struct CookingIngredientPlace {
    struct Disaster {
      int model_no = 0;
      std::string model_name;
    };

    ItemID item_id{};
    Disaster drop_event_disaster;
    std::vector<ResinId> drop_spots;
    std::vector<MissionStageId> drop_stages;

    bool ExistsDrop() const {
      return !drop_spots.empty() || !drop_stages.empty() || drop_event_disaster.model_no != 0;
    }
  };

  /// Limits that were raised since the last visit, and are to be announced.
  struct MaxUpInfo {
    /// A level brings a reward group or voices.
    struct AffectionInfo {
      int level = 0;
      std::vector<CharaId> chara_ids;
      RewardGroupId reward_group_id{};
      std::vector<PhonographId> reward_phonograph_ids;

      bool isRewardGroup() const { return reward_group_id != RewardGroupId::none; }
    };
    struct RecipeInfo {
      Cooktool tool{};
      int tool_level = 0;
      FoodId food_id{};
    };

    std::vector<AffectionInfo> affection_info_list;
    std::vector<RecipeInfo> recipe_info_list;

    MaxUpInfo() = default;
    /// Of whatever may hold "max_up_info".
    explicit MaxUpInfo(const Json& holder);
  };

  CookingData cooking_data;
  std::map<std::pair<FoodId, Taste>, CookingRecipe> cooking_recipe_dict;
  MaxUpInfo max_up_info;
  bool cooking_party_mode_released_flag = false;

  CookingInfo() = default;
  explicit CookingInfo(const Json& answer);

  int GetCookwareExp(Cooktool tool) const;
  int GetCookwareLevel(Cooktool tool) const;
  float GetCookwarePercentual(Cooktool tool) const;
  CookingRecipe GetCookedRecipeInfo(FoodId food, Taste taste) const;
  bool IsCooked(FoodId food, Taste taste) const { return cooking_recipe_dict.contains({food, taste}); }
  CookingChara GetCookingCharaInfo(CharaId chara) const;
  CookingIngredientPlace GetIngredientPlaces(ItemID item) const;

  /// By the level of its cookware; for a dish that any will do for, by the best of the three.
  bool IsReleasedRecipe(FoodId food) const;
  std::vector<FoodId> GetReleasedFoodList() const;
  /// How many who love or like it the player has not found yet.
  int GetUnknownCharaNum(FoodId food, Taste taste) const;

 private:
  std::map<Cooktool, int> cookware_exp_dict;
  std::map<CharaId, CookingChara> cooking_char_info_dict;
  std::map<ItemID, CookingIngredientPlace> ingredient_places_dict;
};

/// What came of a mini game.
struct CookingEndInfo {
  CookingData cooking_data;
  std::map<CharaId, CookingChara> cooking_char_info_dict;

  CookingEndInfo() = default;
  explicit CookingEndInfo(const Json& answer);
};

/// What came of a meal.
struct EatCookedFoodInfo {
  int recovered_tp = 0;  ///< when the player has eaten it
  EatResultType giving_food_result{};
  int before_affection = 0;
  int after_affection = 0;
  std::vector<RewardGroupId> affection_reward_group_ids;

  EatCookedFoodInfo() = default;
  explicit EatCookedFoodInfo(const Json& answer);
};

/// What the kitchen remembers from one load of its scene to the next.
struct CookingScreenDisplayInfo {
  Cooktool useCooktool = Cooktool::All;
  bool MagicalHouseOpen = false;  ///< the player comes from outside, and is greeted
};

namespace DataManager {
inline CookingInfo& cooking_info() { return Record<CookingInfo>(); }
inline CookingEndInfo& cooking_end_info() { return Record<CookingEndInfo>(); }
inline EatCookedFoodInfo& eat_cooked_food_info() { return Record<EatCookedFoodInfo>(); }
inline CookingScreenDisplayInfo& cookingScreenDisplayInfo() { return Record<CookingScreenDisplayInfo>(); }

/// The dish in hand: the one that waited when the kitchen opened, else the one that was just cooked.
inline const CookingData& CookedDish() {
  return cooking_info().cooking_data.IsWaiting() ? cooking_info().cooking_data
                                                 : cooking_end_info().cooking_data;
}
}  // namespace DataManager

}  // namespace velumen
