#pragma once

#include <map>
#include <vector>

#include "engine/values/DateTime.h"
#include "game/data/DataManager.h"
#include "game/data/Ids.h"
#include "game/data/ItemType.h"

namespace velumen {

class Json;
class Label;

struct ItemInfo {
  ItemID id{0};
  int count = 0;
  DateTime end_time;  ///< when they expire; not set if they never do
};

/// What the player holds of each item. It also keeps the labels that show counts up to date; a new record has
/// none, so screens register theirs again after a home answer.
class MyItem {
 public:
  MyItem() = default;
  /// Of whatever holds "items" and perhaps "items_end_time".
  explicit MyItem(const Json& data);

  /// "items" of an answer, if it has them: what the player holds now.
  void UpdateItemInfo(const Json& data);
  void SetItemCount(ItemID id, int count);
  void AddItemCount(ItemID id, int count) { SetItemCount(id, GetitemCount(id) + count); }

  /// An item that is not held gives the id 0.
  ItemInfo GetInfo(ItemID id) const;
  int GetitemCount(ItemID id) const { return GetInfo(id).count; }
  /// By id, also those of which none is left.
  std::vector<ItemInfo> GetAllItems() const;
  std::vector<ItemInfo> GetItemByType(ItemType type) const;

  /// An item has one label; a second takes its place.
  void SetItemText(ItemID id, Ref<Label> text);
  /// The counters of mana stones (ishi), free and paid together, and of coins (en).
  void SetManaIshiText(Ref<Label> text);
  void SetEnText(Ref<Label> text);

 private:
  void Take(ItemID id, int count);
  void RefreshTexts(ItemID id) const;

  std::map<ItemID, Ref<Label>> item_text_refesh_dict;
  Ref<Label> mana_ishi_text;
  Ref<Label> en_text;
  std::map<ItemID, ItemInfo> item_dict;
  std::map<ItemID, DateTime> item_date_dict;
};

namespace DataManager {
inline MyItem& my_item() { return Record<MyItem>(); }
}  // namespace DataManager

}  // namespace velumen
