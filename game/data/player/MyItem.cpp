/*
 * Keeps the player's item counts and pushes each change to the labels that show them. Answers come
 * in through Take, which leaves out expired items; game code sets counts through SetItemCount.
 * Both end in RefreshTexts, so a label is never refreshed by the screens themselves. End times are
 * read once, in the constructor, and serve later updates too.
 */
#include "game/data/player/MyItem.h"

#include "engine/text/Label.h"
#include "engine/values/OrderedMap.h"
#include "engine/values/Strings.h"
#include "game/core/words/SharedIds.h"
#include "game/core/words/Texts.h"
#include "game/data/AnswerReaders.h"
#include "game/data/tables/Period.h"
#include "game/data/tables/rewards/ItemTable.h"

namespace velumen {
namespace {

void Show(const Ref<Label>& label, std::int64_t count) {
  if (label) label->SetText(Util::Get3DigitSring(count));
}

}  // namespace

MyItem::MyItem(const Json& data) {
  // End times come first, because Take looks them up for each item.
  for (const auto& [id, end_time] : DataManager::OptionalMembers(data, "items_end_time")) {
    item_date_dict.emplace(ItemID(ParseInt(id)), end_time.As<DateTime>());
  }
  for (const auto& [id, count] : data["items"].Members()) Take(ItemID(ParseInt(id)), count.As<int>());
}

void MyItem::UpdateItemInfo(const Json& data) {
  const Json* items = data.Find("items");
  // An empty "items" changes nothing, also when it comes as [] instead of an object.
  if (!items || items->Size() == 0) return;
  for (const auto& [id, count] : items->Members()) Take(ItemID(ParseInt(id)), count.As<int>());
}

void MyItem::Take(ItemID id, int count) {
  const DateTime end_time = FindOr(item_date_dict, id);
  // An item without an end time never expires. An expired one is not taken in, but one that is
  // already held still gets its new count, so the record follows the server.
  if (!HasPassed(OrNever(end_time)) || item_dict.contains(id)) item_dict[id] = {id, count, end_time};
  RefreshTexts(id);
}

void MyItem::SetItemCount(ItemID id, int count) {
  // The end time of the held item is carried over, since the whole entry is replaced.
  item_dict[id] = {id, count, GetInfo(id).end_time};
  RefreshTexts(id);
}

ItemInfo MyItem::GetInfo(ItemID id) const { return FindOr(item_dict, id); }

std::vector<ItemInfo> MyItem::GetAllItems() const {
  std::vector<ItemInfo> items;
  for (const auto& [id, item] : item_dict) items.push_back(item);
  return items;
}

std::vector<ItemInfo> MyItem::GetItemByType(ItemType type) const {
  std::vector<ItemInfo> items = GetAllItems();
  std::erase_if(
      items, [&](const ItemInfo& item) { return DataManager::item_table().GetInfo(item.id).type != type; });
  return items;
}

void MyItem::SetItemText(ItemID id, Ref<Label> text) {
  // None leaves the present label in place, unlike the two counters below, where it removes the
  // label.
  if (!text) return;
  item_text_refesh_dict[id] = text;
  RefreshTexts(id);
}

void MyItem::SetManaIshiText(Ref<Label> text) {
  mana_ishi_text = text;
  RefreshTexts(Util::mana_ishi);
}

void MyItem::SetEnText(Ref<Label> text) {
  en_text = text;
  RefreshTexts(Util::en);
}

// Labels that are none or destroyed are skipped, and an item that is not held shows as 0.
void MyItem::RefreshTexts(ItemID id) const {
  Show(FindOr(item_text_refesh_dict, id), GetitemCount(id));
  if (id == Util::en) Show(en_text, GetitemCount(Util::en));
  if (id == Util::mana_ishi || id == Util::mana_ishi_paid) {
    // Free and paid stones share one counter, so a change of either redraws it: 900 and 200 show
    // as 1,100. The sum is made in 64 bits, as two int counts could overflow.
    Show(mana_ishi_text, std::int64_t{GetitemCount(Util::mana_ishi)} + GetitemCount(Util::mana_ishi_paid));
  }
}

}  // namespace velumen
