#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/values/DateTime.h"
#include "game/data/CharaId.h"
#include "game/data/CookingKinds.h"
#include "game/data/Rarity.h"
#include "game/data/tables/Table.h"

namespace velumen {

/// The levels of a cookware. It answers from those that had started at its last refresh.
class CookwareLevelTable {
 public:
  static constexpr int kIndex = 67;

  struct Info {
    int level = 0;
    int need_next_exp = 0;
    DateTime start;
    int total_exp = 0;  ///< at which this level ends
  };

  void Read(const CSV& csv);
  void RefreshStartedLevelInfo();

  /// Beyond the started levels both give the highest of them.
  const Info& GetInfoByExp(int actual_exp) const;
  const Info& GetInfoByLevel(int level) const;
  int GetMaxLevel() const { return OrHighest(nullptr).level; }
  /// The share of the level's way that lies behind, at most 1.
  float GetExpPercentual(int actual_exp) const;

 private:
  const Info& OrHighest(const Info* found) const;

  RowList<Info> levelInfo;
  std::vector<Info> startedLevelInfo;
};

/// The dishes, whatever their taste.
class CookingFoodBasicTable {
 public:
  static constexpr int kIndex = 61;

  struct Info {
    FoodId food_id{};
    std::string name;
    std::string description;
    Cooktool tool{};
    int key_level = 0;  ///< of the cookware, that releases the recipe
    DateTime start;
    DateTime end;
    Cookday day{};

    bool Exist() const;
  };

  void Read(const CSV& csv);

  const Info& GetInfo(FoodId id) const { return rows.Get(id); }
  /// Those that exist now.
  std::vector<FoodId> GetAllFoodIdList() const;

 private:
  RowMap<FoodId, Info> rows;
};

/// Each dish in each taste, and who likes it.
class CookingFoodTable {
 public:
  static constexpr int kIndex = 62;

  struct Info {
    FoodId id{};
    Taste taste{};
    std::string name;
    std::string name_br;  ///< with its line breaks
    std::vector<CharaId> favorite, like, dislike;
    std::string hint_text;  ///< what a wizard says who feels like it
  };

  void Read(const CSV& csv);

  const Info& GetInfo(FoodId id, Taste taste) const;
  std::span<const Info> GetInfoList(FoodId id) const { return rows.Get(id); }

 private:
  RowGroups<FoodId, Info> rows;
};

/// What goes into each dish.
class CookingIngredientTermsTable {
 public:
  static constexpr int kIndex = 63;

  struct Info {
    FoodId id{};
    bool request = false;  ///< it must
    ItemID itemId{};
  };

  void Read(const CSV& csv);

  std::span<const Info> GetInfoList(FoodId id) const { return rows.Get(id); }

 private:
  RowGroups<FoodId, Info> rows;
};

/// What the kitchen knows of an item.
class CookingIngredientTable {
 public:
  static constexpr int kIndex = 68;

  struct Info {
    ItemID item_id{};
    Taste taste{};
    EventId event_id{};
    CharaId birthday_chara_id{};
    int back_color = 0;     ///< of an event's ingredient, from 1
    int ingredient_no = 0;  ///< lists go by it
  };

  void Read(const CSV& csv);

  const Info& GetInfo(ItemID id) const { return rows.Get(id); }

 private:
  RowMap<ItemID, Info> rows;
};

/// Where each wizard eats.
class CookingBackgroundTable {
 public:
  static constexpr int kIndex = 165;

  struct Info {
    int id = 0;
    std::vector<CharaId> character_id;
    BackgroundId background_id{};
    DateTime start_time;
    DateTime end_time;  ///< not set: no end
    int priority_group_no = 0;
  };

  void Read(const CSV& csv);

  /// Those in force now, the highest priority first.
  std::vector<Info> GetList() const;
  BackgroundId GetBackgroundId(CharaId chara) const;

 private:
  RowList<Info> rows;
};

/// The numbers of party cooking.
struct CookingGlobalTable {
  static constexpr int kIndex = 128;

  void Read(const CSV& csv);

  std::map<Rarity, int> ingredientValueDic;
  int oneServingsNum = 0;  ///< the value of ingredients that makes a serving
  int oneServingsMinutes = 0;
  int cauldronPrice = 0;
  int releaseLevel = 0;
  FoodId id{};  ///< the party's dish
};

namespace DataManager {
inline CookwareLevelTable& cookware_level_table() { return Table<CookwareLevelTable>(); }
inline const CookingFoodBasicTable& cookingFoodBasicTable() { return Table<CookingFoodBasicTable>(); }
inline const CookingFoodTable& cookingFoodTable() { return Table<CookingFoodTable>(); }
inline const CookingIngredientTermsTable& cooking_ingredient_terms_table() {
  return Table<CookingIngredientTermsTable>();
}
inline const CookingIngredientTable& cookingIngredientTable() { return Table<CookingIngredientTable>(); }
inline const CookingBackgroundTable& cooking_background_table() { return Table<CookingBackgroundTable>(); }
inline const CookingGlobalTable& cooking_global_table() { return Table<CookingGlobalTable>(); }
}  // namespace DataManager

}  // namespace velumen
