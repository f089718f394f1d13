#pragma once

#include <array>

#include "engine/objects/Event.h"
#include "game/data/Ids.h"
#include "game/data/ItemType.h"

namespace velumen {

/// The three items that are to be taken along to a run or a mission. There are four sets of them: one that
/// begins empty each time, and three presets that the device keeps.
class ItemSelectSetData {
 public:
  static constexpr int kSlotCount = 3, kSetCount = 4;
  using Items = std::array<ItemID, kSlotCount>;
  static constexpr Items kEmpty{ItemID::none, ItemID::none, ItemID::none};
  enum class SlotState { Empty, Ready, NotEnough, Unequipable };

  ItemSelectSetData(ItemType itemType, ResinId resinId) : itemType(itemType), resinId(resinId) {}

  /// 0 is the one that is not kept.
  int CurrentSet() const { return currentSet; }
  /// By one, forward or back, and round again.
  void ChangeSet(int step);
  ItemID GetItemId(int slot) const { return itemIds[slot]; }
  /// False, and nothing changes, if the player has none left for that slot.
  bool ChangeItem(int slot, ItemID id);
  SlotState StateOf(int slot) const;
  /// Only those that can really come along; none in the place of the others.
  Items Chosen() const;

  /// The held items that belong here.
  std::vector<ItemID> Offered() const;
  bool IsUsable(ItemID id) const;
  /// What is held beyond what the slots take.
  int CountLeft(ItemID id) const;

  Event<> OnChanged;

 private:
  std::string KeyOf(int slot) const;
  ItemID Saved(int slot) const;

  ItemType itemType;
  ResinId resinId;
  int currentSet = 0;
  Items itemIds = kEmpty, defaultItemIds = kEmpty;
};

}  // namespace velumen
