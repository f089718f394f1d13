#pragma once

#include <array>
#include <span>
#include <utility>
#include <vector>

#include "game/data/filters/SortKinds.h"
#include "game/data/player/cards/MyCard.h"

namespace velumen {

/// What growing a card would give and cost.
struct GrownCardInfo {
  int lv = 0;
  int amountGetExp = 0;
  int maxLv = 0;
  bool isMaxLevel = false;
  int limitBreakCount = 0;  ///< those that it has and those that are certain
  bool isMaxLimitBreak = false;
  int limitBreakSuccessPer = 0;  ///< of the next limit break, at most 100
  int notEnoughExp = 0;          ///< to the next level
  int growCostEn = 0;
  float lvBarFillAmount = 0;
  // What would be wasted.
  int above_exp = 0;
  int above_the_limit = 0;
};

/// What the client works out about partner cards. All arithmetic is in single precision, as the server's is.
namespace CardRules {

inline constexpr int kLevelsPerLimitBreak = 5;
/// The effects of growth items.
inline constexpr int power_up_item_type = 201, limit_up_item_type = 202;
inline constexpr int kGrowSelectLimit = 20, kWakareSelectLimit = 40;

/// A card that the player does not hold, with the level and the bonuses that its experience gives it.
CardCopy CardOfValues(CardId id, int exp, int limit_break_count);
/// Its bonus for one lesson, or their sum.
int BonusOf(const CardCopy& card, SortBonus bonus);
/// The least of each parameter with which it starts a run.
std::vector<int> StartParameters(const CardCopy& card);
/// Locked, a favourite, at home, lent, or in the voice player: nothing may use it up.
bool IsKept(const CardCopy& card);
/// SR or better: the player has to tick a box before it goes.
bool HasRareCard(std::span<const int> row_ids);
/// The rarest first, whatever the list's filter says.
MyCard::List RarestFirst(std::span<const int> row_ids);

// ---- Growth ----

GrownCardInfo PreviewGrowth(const CardCopy& target, std::span<const int> material_row_ids,
                            std::span<const std::pair<ItemID, int>> items);
bool HasEffect(ItemID item, int effect_type);
/// The held items that can be fed to that card, by id.
std::vector<ItemID> GrowthItemsFor(CardId id);
bool IsFullyGrown(const CardCopy& card);
/// It has gained something since the player last looked at its list of growth steps.
bool HasUnseenGrowth(const CardCopy& card);

// ---- Farewell ----

/// By country, from the central one to the southern.
using Sugar = std::array<int, 5>;
inline constexpr std::array kSugarItems{ItemID{10}, ItemID{11}, ItemID{12}, ItemID{13}, ItemID{14}};
Sugar SugarFor(std::span<const int> row_ids);

}  // namespace CardRules

}  // namespace velumen
