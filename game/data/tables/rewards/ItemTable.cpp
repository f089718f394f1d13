#include "game/data/tables/rewards/ItemTable.h"

#include <algorithm>

#include "engine/values/Strings.h"
#include "game/data/tables/Search.h"

namespace velumen {
namespace {

const RegisterTable<ItemTable> registered;

bool IsCooking(SingleRow row) { return row[5].As<ItemType>() == ItemType::cook; }

// In the effect of a cooking item, "<1=…>" marks a pink span and "<2=…>" a blue one.

std::string EffectText(SingleRow row) {
  std::string text = row[4];
  if (!IsCooking(row)) return text;
  for (const char* mark : {"<1=", "<2=", ">"}) text = ReplaceAll(text, mark, "");
  return text;
}

std::string ColoredEffectText(SingleRow row) {
  const std::string closed = ReplaceAll(row[4].Text(), ">", "</color>");
  return ReplaceAll(ReplaceAll(closed, "<1=", "<color=#ff1568>"), "<2=", "<color=#21abfb>");
}

}  // namespace

void ItemTable::Read(const CSV& csv) {
  CSV items = csv.Enabled(1);
  rows.Read(items, KeyAt{0}, Repeated::Refused, [](SingleRow row) {
    return Info{
        .id = row[0],
        .name = row[2],
        .description = row[3],
        .effect_description = EffectText(row),
        .type = row[5],
        .rarity = row[6],
        .start = row[7].MayBeEmpty(),
        .end = row[8].Optional(),
        .max_num = row[9].Optional(9999),
        .trade_en = row[11].Optional(),
    };
  });
  for (const Info& item : rows) {
    if (!std::ranges::count(itemTypes, item.type)) itemTypes.push_back(item.type);
  }
  std::erase_if(items, [](SingleRow row) { return !IsCooking(row); });
  cooking_item_effect_description_dict.Read(items, KeyAt{0}, Repeated::Refused, ColoredEffectText);
}

const ItemTable::Info& ItemTable::GetInfo(ItemID id) const { return rows.Get(id); }

std::vector<ItemTable::Info> ItemTable::GetItemsbyType(ItemType type) const {
  return Where(rows, Is(&Info::type, type));
}

const std::string& ItemTable::GetCookingItemEffectDesc(ItemID id) const {
  return cooking_item_effect_description_dict.Get(id);
}

}  // namespace velumen
