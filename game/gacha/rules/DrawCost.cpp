/*
 * Works out what a draw costs, which slot each of its buttons takes and which draws the top screen
 * lists. The cost comes from the server's entry and the player's items. ButtonSlots pairs server
 * entries with table rows and asks DrawCost which of them takes paid stones. ShownGachas merges
 * two id lists, drops the draws that HasData refuses and sorts the rest.
 */
#include "game/gacha/rules/DrawCost.h"

#include <algorithm>

#include "engine/values/Format.h"
#include "game/core/words/SharedIds.h"
#include "game/data/player/MyItem.h"
#include "game/data/player/shops/SelectiveGachaInfo.h"
#include "game/data/player/shops/Stones.h"
#include "game/data/tables/rewards/ItemTable.h"
#include "game/resources/language/Localized.h"

namespace velumen {
namespace {

bool HasData(GachaId id) {
  switch (DataManager::gacha_table().GetInfo(id).flag_type) {
    case GachaFlagType::selective_gacha:
    case GachaFlagType::unpossessive_gacha:
      return true;
    // Hidden until the player holds enough of the item that opens it.
    case GachaFlagType::limited_selective_gacha: {
      const SelectiveGachaInfo::Info info = DataManager::selective_gacha_info().GetInfo(id);
      return DataManager::my_item().GetitemCount(info.open_item_id) >= info.open_item_count;
    }
    default:
      // Other draws need buttons both in the table and from the server, and must not be limited.
      return !DataManager::gacha_button_table().GetList(id).empty() &&
             !DataManager::gacha_info().GetGachaButton(id).empty() &&
             !DataManager::gacha_info().IsLimitedGacha(id);
  }
}

}  // namespace

DrawCost DrawCost::Of(const GachaInfo::Info& button) {
  // A priority item replaces the price whatever its count is: one item is taken.
  if (GachaInfo::IsPriorityCostItem(button)) return {button.priority_cost_item_id, 1, true};
  return {button.cost_item_id, button.cost_count};
}

int DrawCost::Held() const { return Spendable(item); }

std::string UnitOfItem(ItemID id) {
  switch (DataManager::item_table().GetInfo(id).type) {
    case ItemType::normal:
      return Localized("ITEM_UNIT_NORMAL");
    case ItemType::gacha_ticket:
      return Localized("ITEM_UNIT_GACHA_TICKET");
    case ItemType::gacha_point:
      return "pt";
    case ItemType::selectable_gacha_ticket:
      return Localized("ITEM_UNIT_SELECTABLE_GACHA_TICKET");
    case ItemType::priorty_consumption_gacha_item:
      return Localized("ITEM_UNIT_PRIORITY_CONSUMPTION_GACHA_ITEM");
    default:
      // Other types get no unit, so the bare number is shown.
      return {};
  }
}

std::string BonusIconName(ItemID id) {
  constexpr ItemID kAnyPremiumStone{20000};
  const bool is_premium = DataManager::item_table().GetInfo(id).type == ItemType::premium_stone;
  return Format("item_icon-{0}", is_premium ? kAnyPremiumStone : id);
}

DrawButton DrawButton::Of(GachaId gacha_id, GachaButtonId id) {
  return {DataManager::gacha_button_table().GetSingleGachaButton(gacha_id, id),
          DataManager::gacha_info().GetSingleGachaButton(gacha_id, id)};
}

std::array<std::optional<DrawButton>, 4> ButtonSlots(GachaId gacha_id) {
  std::array<std::optional<DrawButton>, 4> slots;
  const std::span<const GachaInfo::Info> offered = DataManager::gacha_info().GetGachaButton(gacha_id);
  // Slot 0 is kept free for the button for paid stones, so at most three entries are read, and
  // entry 0 aims at slot 1.
  for (std::size_t place = 0; place < std::min(offered.size(), slots.size() - 1); ++place) {
    const DrawButton button = DrawButton::Of(gacha_id, offered[place].id);
    // An entry whose row has another id is left out, and its slot stays empty.
    if (button.row.id != button.entry.id) continue;
    // Only the first such button goes in front; a second one keeps its usual slot. The cost counts
    // as it stands now, so a button that a priority item pays for goes by that item.
    const bool goes_first = !slots[0] && DrawCost::Of(button.entry).item == Util::mana_ishi_paid;
    slots[goes_first ? 0 : place + 1] = button;
  }
  // With no button in front the others move up by one: "-12-" becomes "12--". With one in front
  // its old slot stays as a gap, so paid then free gives "1-2-".
  if (!slots[0]) std::ranges::rotate(slots, slots.begin() + 1);
  return slots;
}

std::vector<GachaId> ShownGachas() {
  std::vector<GachaId> ids = DataManager::gacha_info().GetGachaIdList();
  for (const GachaId id : DataManager::selective_gacha_info().GetSelectiveGachaIdList()) {
    // The same id may be in both lists and must appear once.
    if (!std::ranges::count(ids, id)) ids.push_back(id);
  }
  std::erase_if(ids, std::not_fn(HasData));
  // Highest no first; among equal ones the higher id, so the order is fixed.
  std::ranges::sort(ids, std::greater(),
                    [](GachaId id) { return std::pair(DataManager::gacha_table().GetInfo(id).no, id); });
  return ids;
}

}  // namespace velumen
