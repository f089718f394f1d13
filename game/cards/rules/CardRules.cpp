/*
 * Computes, from the tables and the player's cards, what a partner card is worth: its level and
 * bonuses, what growing it gives and costs, and the sugar for letting it go. Nothing here changes
 * the player's data; each result is a fresh value. `PreviewGrowth` first adds up its materials in
 * a `Gain` and then reads limit breaks, level cap and level from the sums, in that order. Cards
 * are passed as row ids of held cards, whose records are read without a check for a missing one.
 */
#include "game/cards/rules/CardRules.h"

#include "engine/values/Numbers.h"
#include "game/data/filters/ShiboriInfo.h"
#include "game/data/filters/Sorting.h"
#include "game/data/player/MyItem.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/player/cards/MyCardLastCheckLevel.h"
#include "game/data/player/training/UserTrainingData.h"
#include "game/data/tables/GlobalInfo.h"
#include "game/data/tables/cards/CardGrownListTable.h"
#include "game/data/tables/cards/CardLevelTable.h"
#include "game/data/tables/rewards/ItemEffectTable.h"

namespace velumen::CardRules {
namespace {

using Row = CharacterCardTable::Info;

// Points are percentages of a limit break: every full 100 is a certain one.
constexpr float kPointsPerLimitBreak = 100;

const Row& RowOf(CardId id) { return DataManager::character_card_table().GetInfo(id); }
// The cap after all limit breaks the card can have, not those it has now: 40 levels and a
// `release` of 4 give 60.
int FinalLevel(const Row& row) { return row.max_level + kLevelsPerLimitBreak * row.release; }

/// `levels` over those from 1 to `top`; 0 for a card that has only one.
float OverLevels(int levels, int top) {
  // The casts keep this from being an integer division, which would drop the fraction.
  return top > 1 ? static_cast<float>(levels) / static_cast<float>(top - 1) : 0;
}

// Sums over all materials, kept as floats and truncated only once by `PreviewGrowth`, so that
// fractions of single materials are not lost.
struct Gain {
  float exp = 0, money = 0, points = 0;

  void AddCard(const Row& target, const CardCopy& material) {
    const GlobalInfo& global = DataManager::global_info();
    const Row& row = RowOf(material.card_id);
    const float base = global.GetBaseExp(row.rarity), breaks = material.limit_break_count;
    const float country = row.kuni == target.kuni ? global.GrowthCountryBonus + 1 : 1;
    // At level 1 the level factor is 1 and at the material's own cap it is 3 + 1 = 4. A capped
    // card with one limit break from another country thus gives 2 * 4 = 8 times the base.
    // Regrouping the factors can shift the rounding and with it the truncated result.
    const float own =
        country * (breaks + 1) * ((OverLevels((material.level - 1) * 3, material.max_level) + 1) * base);
    exp += own;
    // Only experience above the base costs extra, so a level 1 card from another country without
    // limit breaks costs just the base money.
    money += global.GrowthMoneyMag * (own - base) + global.GetBaseMoney(row.rarity);
    // Other characters give experience and cost money, but bring no limit break nearer.
    if (row.chara_id != target.chara_id) return;
    const float rate =
        row.id == target.id ? kPointsPerLimitBreak : global.GetReleaseRate(target.rarity, row.rarity);
    // Each limit break of the material adds a fifth of the rate: a copy of the same card with two
    // gives 100 + 40 = 140 points.
    points += rate + rate * breaks * 0.2f;
  }

  void AddItem(ItemID id, float count) {
    for (const auto& effect : DataManager::item_effect_table().GetInfo(id)) {
      if (effect.effect_type == power_up_item_type) exp += effect.effect_value * count;
      if (effect.effect_type == limit_up_item_type) points += kPointsPerLimitBreak * count;
      // Charged for every effect row of the item, whatever its type, so an item with two rows
      // costs the sum of both.
      money += effect.key_value * count;
    }
  }
};

}  // namespace

CardCopy CardOfValues(CardId id, int exp, int limit_break_count) {
  const Row& row = RowOf(id);
  // A negative `exp` is looked up as 0 but stored as it came. `max_level` is the cap before limit
  // breaks, whatever `limit_break_count` says.
  CardCopy card{
      .card_id = id,
      .exp = exp,
      .level = DataManager::card_level_table().GetInfoByExp(std::max(exp, 0), ToInt(row.rarity)).level,
      .max_level = row.max_level,
      .limit_break_count = limit_break_count,
      .commu_bonus_rates = row.bonus_rate};
  if (card.level < 2) return card;
  for (const auto& step : DataManager::card_grown_list_table().GetInfo(id, card.level)) {
    // `type_id` counts from 1. A 0 wraps round to a huge index, which the size check below
    // rejects.
    const std::size_t lesson = step.type_id - 1;
    if (step.type == CardGrownType::commu_bairitsu && lesson < card.commu_bonus_rates.size())
      card.commu_bonus_rates[lesson] += TruncateToInt(step.value);
  }
  return card;
}

int BonusOf(const CardCopy& card, SortBonus bonus) {
  return TruncateToInt(BonusKey(card.commu_bonus_rates, bonus));
}

std::vector<int> StartParameters(const CardCopy& card) {
  const Row& row = RowOf(card.card_id);
  // Level 1 gives the first values and the final level the limit values. With a final level of 41,
  // level 21 lies at 20 / 40, halfway. The card's present cap plays no part.
  const float way = OverLevels(card.level - 1, FinalLevel(row));
  std::vector<int> values;
  for (std::size_t i = 0; i < std::min(row.first_iku_MIN.size(), row.limit_iku_MIN.size()); ++i) {
    values.push_back(TruncateToInt(Lerp(row.first_iku_MIN[i], row.limit_iku_MIN[i], way)));
  }
  return values;
}

// Home, lent and voice player are matched by row, so a second copy of the same card is not kept on
// their account.
bool IsKept(const CardCopy& card) {
  const UserTrainingData& training = DataManager::user_training_data();
  return card.lock_ || card.favorite || card.row_id == training.home_card_id ||
         card.row_id == training.lend_card_id ||
         card.row_id == DataManager::main_info().phonograph_card_row_id;
}

bool HasRareCard(std::span<const int> row_ids) {
  return std::ranges::any_of(row_ids, [](int row_id) {
    return RowOf(DataManager::my_card().GetCardInfo(row_id)->card_id).rarity >= Rarity::sr;
  });
}

MyCard::List RarestFirst(std::span<const int> row_ids) {
  MyCard::List cards;
  for (const int row_id : row_ids) cards.push_back(DataManager::my_card().GetCardInfo(row_id));
  // A new `ShiboriInfo` with only the sort order set, so that no filter the player has chosen
  // takes part.
  return ShiboriInfo{.type_sort = SortType::rearity}.SortInfo(std::move(cards));
}

GrownCardInfo PreviewGrowth(const CardCopy& target, std::span<const int> material_row_ids,
                            std::span<const std::pair<ItemID, int>> items) {
  const Row& row = RowOf(target.card_id);
  Gain gain;
  for (const int row_id : material_row_ids) gain.AddCard(row, *DataManager::my_card().GetCardInfo(row_id));
  for (const auto& [id, count] : items) gain.AddItem(id, count);

  GrownCardInfo grown{.amountGetExp = TruncateToInt(gain.exp),
                      .limitBreakSuccessPer = TruncateToInt(std::min(gain.points, kPointsPerLimitBreak)),
                      .growCostEn = TruncateToInt(gain.money)};
  // With 3 limit breaks, 250 points and a `release` of 4, `breaks` is 3 + 2 = 5: the count stops
  // at 4, and 1 is reported as above the limit.
  const int breaks = target.limit_break_count + TruncateToInt(gain.points / kPointsPerLimitBreak);
  grown.limitBreakCount = std::min(breaks, row.release);
  grown.isMaxLimitBreak = breaks >= row.release;
  grown.above_the_limit = breaks - grown.limitBreakCount;
  // Must follow the limit breaks, since those gained now already raise the cap that the level is
  // held to.
  grown.maxLv = row.max_level + kLevelsPerLimitBreak * grown.limitBreakCount;

  const CardLevelTable& levels = DataManager::card_level_table();
  // The 1.0 makes this sum a double, so adding the two ints cannot overflow.
  const int rarity = ToInt(row.rarity), exp = TruncateToInt(1.0 * target.exp + grown.amountGetExp);
  const CardLevelTable::LevelInfo& reached = levels.GetInfoByExp(exp, rarity);
  grown.lv = std::min(reached.level, grown.maxLv);
  grown.isMaxLevel = grown.lv == grown.maxLv;
  grown.lvBarFillAmount = grown.isMaxLevel ? 1 : levels.GetExpPercentual(exp, rarity);
  // At the cap, what counts as waste is the experience beyond the start of that level, which is
  // where the level before it ends: 5300 against 5000 wastes 300. Level 1 starts at 0.
  // `notEnoughExp` stays 0 here, as `above_exp` does in the other branch.
  if (grown.isMaxLevel) {
    grown.above_exp =
        exp - (grown.maxLv > 1 ? levels.GetInfoByRank(grown.maxLv - 1, rarity).next_lv_exp_sum : 0);
  } else {
    grown.notEnoughExp = reached.next_lv_exp_sum - exp;
  }
  return grown;
}

bool HasEffect(ItemID item, int effect_type) {
  return std::ranges::count(DataManager::item_effect_table().GetInfo(item), effect_type,
                            &ItemEffectTable::Info::effect_type) > 0;
}

std::vector<ItemID> GrowthItemsFor(CardId id) {
  const Row& row = RowOf(id);
  // A limit break item serves rarities up to its code: code 3 suits rarity 3 but not 4. For
  // experience items the code is a country, and 0 suits them all. One unsuitable effect rules out
  // the whole item.
  const auto is_for_others = [&](const ItemEffectTable::Info& effect) {
    if (effect.effect_type == limit_up_item_type) return effect.effect_code < ToInt(row.rarity);
    return effect.effect_type == power_up_item_type && effect.effect_code != 0 &&
           effect.effect_code != ToInt(row.kuni);
  };
  std::vector<ItemID> items;
  for (const ItemInfo& item : DataManager::my_item().GetItemByType(ItemType::power_up)) {
    if (item.count > 0 &&
        std::ranges::none_of(DataManager::item_effect_table().GetInfo(item.id), is_for_others))
      items.push_back(item.id);
  }
  return items;
}

// A card at its present cap with limit breaks still to come is not fully grown.
bool IsFullyGrown(const CardCopy& card) { return card.level >= FinalLevel(RowOf(card.card_id)); }

bool HasUnseenGrowth(const CardCopy& card) {
  if (card.row_id == CardCopy::kNoRow) return false;
  const int seen = DataManager::my_card_last_check_level().GetLastCheckLevel(card.row_id);
  // Steps count from just above the level last seen up to the present one: seen at 10 and now 20,
  // those of 11 to 20. The type test is a range, so it depends on the order of the values in
  // `CardGrownType`.
  return std::ranges::any_of(
      DataManager::card_grown_list_table().GetAllInfo(card.card_id), [&](const auto& step) {
        return step.type >= CardGrownType::commu_bairitsu && step.type <= CardGrownType::skill &&
               step.level > seen && step.level <= card.level;
      });
}

Sugar SugarFor(std::span<const int> row_ids) {
  Sugar sugar{};
  for (const int row_id : row_ids) {
    const auto card = DataManager::my_card().GetCardInfo(row_id);
    const Row& row = RowOf(card->card_id);
    // Countries count from 1. A 0 wraps round to a huge index and is skipped below, like any
    // country past the fifth.
    const std::size_t country = ToInt(row.kuni) - 1;
    if (country >= sugar.size()) continue;
    const float way = OverLevels(card->level - 1, card->MaxLevel());
    // A card at its own cap with five limit breaks gives 2 * 1.2 = 2.4 times its base. Truncation
    // is per card, before adding: two cards of 10.6 give 20, not 21.
    sugar[country] += TruncateToInt((card->limit_break_count * 0.2f + 1) * (way * 0.2f + 1) * row.base_sugar);
  }
  return sugar;
}

}  // namespace velumen::CardRules
