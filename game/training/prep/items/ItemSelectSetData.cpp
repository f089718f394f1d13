/*
 * Keeps the chosen items of four sets and judges whether they can come along. Set 0 lives in
 * memory and the others in the preferences; ChangeSet loads a set into itemIds, and ChangeItem
 * writes to both itemIds and the store behind it. Both fire OnChanged, after which listeners read
 * the result through StateOf and Chosen.
 */
#include "game/training/prep/items/ItemSelectSetData.h"

#include <algorithm>

#include "engine/values/DateTime.h"
#include "engine/values/Format.h"
#include "game/core/preferences/PPKeys.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/ServerClock.h"
#include "game/data/player/MyItem.h"
#include "game/data/player/cards/MyMini.h"
#include "game/data/player/events/EventInfo.h"
#include "game/data/tables/rewards/ItemTable.h"

namespace velumen {

std::string ItemSelectSetData::KeyOf(int slot) const {
  return Format(PPKeys::ItemSelectSetData, itemType == ItemType::mission ? "mission" : "ikusei", currentSet,
                slot);
}

ItemID ItemSelectSetData::Saved(int slot) const {
  if (currentSet == 0) return defaultItemIds[slot];
  const ItemID id{Util::LoadInt(KeyOf(slot), ToInt(ItemID::none))};
  // A saved id can outlive its item, so one that the table doesn't know, or that is outside its
  // dates, counts as none. A default end date means no end. The stored value stays as it is.
  const ItemTable::Info& item = DataManager::item_table().GetInfo(id);
  const DateTime now = DataManager::GetAcutalServerTime();
  return item.id != id || item.start > now || (item.end != DateTime() && now > item.end) ? ItemID::none : id;
}

void ItemSelectSetData::ChangeSet(int step) {
  // Adding kSetCount keeps the sum from going negative: one back from set 0 gives (0 - 1 + 4) % 4
  // = 3.
  currentSet = (currentSet + step + kSetCount) % kSetCount;
  for (int slot = 0; slot < kSlotCount; ++slot) itemIds[slot] = Saved(slot);
  OnChanged.Fire();
}

bool ItemSelectSetData::ChangeItem(int slot, ItemID id) {
  // The item already in this slot counts as free. With one held and placed in slot 0, slot 0 may
  // take it again (0 + 1), but slot 1 is refused (0 + 0). Emptying always works.
  if (id != ItemID::none && CountLeft(id) + (itemIds[slot] == id) < 1) return false;
  itemIds[slot] = id;
  if (currentSet == 0) {
    defaultItemIds[slot] = id;
  } else {
    Util::SaveInt(KeyOf(slot), ToInt(id));
    Util::Save();
  }
  OnChanged.Fire();
  return true;
}

ItemSelectSetData::SlotState ItemSelectSetData::StateOf(int slot) const {
  const ItemID id = itemIds[slot];
  if (id == ItemID::none) return SlotState::Empty;
  if (!IsUsable(id)) return SlotState::Unequipable;
  // Earlier slots are served first: with one held and placed in slots 0 and 2, slot 0 is Ready and
  // slot 2 is NotEnough.
  const auto taken_before = std::count(itemIds.begin(), itemIds.begin() + slot, id);
  return DataManager::my_item().GetitemCount(id) > taken_before ? SlotState::Ready : SlotState::NotEnough;
}

ItemSelectSetData::Items ItemSelectSetData::Chosen() const {
  Items chosen = itemIds;
  for (int slot = 0; slot < kSlotCount; ++slot) {
    if (StateOf(slot) != SlotState::Ready) chosen[slot] = ItemID::none;
  }
  return chosen;
}

std::vector<ItemID> ItemSelectSetData::Offered() const {
  std::vector<ItemID> ids;
  const auto add = [&ids](ItemType type) {
    for (const ItemInfo& held : DataManager::my_item().GetItemByType(type)) {
      if (held.count > 0) ids.push_back(held.id);
    }
  };
  add(itemType);
  if (itemType == ItemType::ikusei) add(ItemType::super_class_yakusai_appear_up);
  return ids;
}

bool ItemSelectSetData::IsUsable(ItemID id) const {
  constexpr int kMinisForDisasters = 10;
  return DataManager::item_table().GetInfo(id).type != ItemType::super_class_yakusai_appear_up ||
         (DataManager::event_info_list().IsResinEvent(resinId) &&
          !TutorialUtil::NeedKobetsuTutorial(KobetsuType::PreMission) &&
          DataManager::my_mini().GetCardCount() >= kMinisForDisasters);
}

// Goes below zero when a preset asks for more than is held: one held and two placed give -1.
int ItemSelectSetData::CountLeft(ItemID id) const {
  return DataManager::my_item().GetitemCount(id) - static_cast<int>(std::ranges::count(itemIds, id));
}

}  // namespace velumen
