#include "game/data/tables/rewards/ItemTypeTable.h"

#include <algorithm>
#include <limits>

#include "game/data/tables/Search.h"

namespace velumen {
namespace {

const RegisterTable<ItemTypeTable> registered;

constexpr int kLast = std::numeric_limits<int>::max();

}  // namespace

void ItemTypeTable::Read(const CSV& csv) {
  rows.Read(csv, KeyAt{0}.MayBeEmpty(), Repeated::Refused, [](SingleRow row) {
    return Info{
        .type = row[0].MayBeEmpty(),
        .tab = row[1].MayBeEmpty(),
        .order = row[2].MayBeEmpty(kLast),
        .useCode = row[3].MayBeEmpty(),
        .link = row[4].MayBeEmpty(),
    };
  });
}

std::vector<ItemType> ItemTypeTable::GetItemTypeListByTab(ItemTab tab) const {
  std::vector<ItemType> types = FieldWhere(rows, &Info::type, Is(&Info::tab, tab));
  std::ranges::stable_sort(types, {}, [&](ItemType type) { return rows.Get(type).order; });
  return types;
}

ItemUseCode ItemTypeTable::GetUseCode(ItemType type) const { return rows.Get(type).useCode; }

}  // namespace velumen
