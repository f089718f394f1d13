/*
 * Turns what the player holds into remedies with a price and an effect, for the recovery windows
 * to list and count. HeldRemedies collects the items and builds each entry with RemedyOf, and
 * MostUses later limits the chooser.
 */
#include "game/shop/recovery/Remedy.h"

#include <algorithm>

#include "game/core/words/SharedIds.h"
#include "game/data/ItemType.h"
#include "game/data/player/MyItem.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/player/shops/Stones.h"
#include "game/data/tables/GlobalInfo.h"
#include "game/data/tables/rewards/ItemEffectTable.h"

namespace velumen {

bool Remedy::IsStones() const { return item == Util::mana_ishi || item == Util::mana_ishi_paid; }

int Remedy::MostUses(int value) const {
  // Rounds up: from 20 to 100 with 30 points a use gives 109 / 30, so 3 uses. Without known points
  // a single use is assumed, which avoids a division by zero.
  const int needed = points > 0 ? (GaugeEnd(gauge) - value + points - 1) / points : 1;
  return std::min(needed, held / std::max(cost, 1));
}

int GaugeValue(Stamina gauge) {
  return gauge == Stamina::TP ? DataManager::main_info().tp : DataManager::main_info().mp;
}

int GaugeEnd(Stamina gauge) {
  return gauge == Stamina::TP ? DataManager::main_info().tp_max_val : DataManager::global_info().Default_MP;
}

Remedy RemedyOf(Stamina gauge, ItemID item) {
  Remedy remedy{gauge, item, Spendable(item)};
  if (remedy.IsStones()) {
    const GlobalInfo& global = DataManager::global_info();
    remedy.cost = gauge == Stamina::TP ? global.NeedMana_Recovery_TP : global.NeedMana_Recovery_MP;
    // Stones fill the whole TP gauge in one use, but restore MP point by point.
    remedy.points = gauge == Stamina::TP ? GaugeEnd(gauge) : 1;
  } else if (const auto effects = DataManager::item_effect_table().GetInfo(item); !effects.empty()) {
    const float value = effects.front().effect_value;
    // For TP the effect is a percentage of the gauge, cut to whole points: 25 of a maximum of 130
    // gives 32.
    remedy.points =
        static_cast<int>(gauge == Stamina::TP ? value * static_cast<float>(GaugeEnd(gauge)) / 100 : value);
  }
  return remedy;
}

std::vector<Remedy> HeldRemedies(Stamina gauge) {
  std::vector<Remedy> remedies;
  for (const ItemInfo& item : DataManager::my_item().GetItemByType(
           gauge == Stamina::TP ? ItemType::tp_recover : ItemType::mp_recover)) {
    if (item.count > 0) remedies.push_back(RemedyOf(gauge, item.id));
  }
  std::ranges::stable_partition(remedies, [](const Remedy& remedy) {
    // Ids outside this range move to the front, and each group keeps its order.
    return remedy.item < Util::tp_recover_l || remedy.item > Util::mp_recover_s;
  });
  // One entry stands for paid and free stones together. It appears even if they do not cover the
  // cost, and UseButton then offers the shop.
  if (Stones::Held().Total() > 0) remedies.push_back(RemedyOf(gauge, Util::mana_ishi));
  return remedies;
}

}  // namespace velumen
