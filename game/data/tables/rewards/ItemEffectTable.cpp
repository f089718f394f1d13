#include "game/data/tables/rewards/ItemEffectTable.h"

namespace velumen {
namespace {

const RegisterTable<ItemEffectTable> registered;

}  // namespace

void ItemEffectTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(0), KeyAt{1}, [](SingleRow row) {
    return Info{
        .id = row[1],
        .no = row[2],
        .effect_type = row[3],
        .effect_code = row[4].MayBeEmpty(),
        .effect_value = row[5].MayBeEmpty(),
        .use_type = row[6].MayBeEmpty(),
        .trigger_type = row[7].MayBeEmpty(),
        .key_value = row[8].MayBeEmpty(),
        .key_prob = row[9].MayBeEmpty(),
    };
  });
}

std::span<const ItemEffectTable::Info> ItemEffectTable::GetInfo(ItemID id) const { return rows.Get(id); }

}  // namespace velumen
