#include "game/data/tables/shops/GachaTables.h"

#include "game/data/tables/Search.h"

namespace velumen {
namespace {

const RegisterTable<GachaTable> registered_draws;
const RegisterTable<GachaButtonTable> registered_buttons;

}  // namespace

void GachaTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(1), KeyAt{0}, Repeated::FirstWins,
            [](SingleRow row) { return Info{.gacha_name = row[2], .flag_type = row[6]}; });
}

void GachaButtonTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(1), KeyAt{2}, [](SingleRow row) {
    return Info{.id = row[0], .card_count = row[4], .only_unowned_gacha_flag = row[19].Optional()};
  });
}

GachaButtonTable::Info GachaButtonTable::GetSingleGachaButton(GachaId gacha_id, GachaButtonId id) const {
  return FirstWhere(GetList(gacha_id), Is(&Info::id, id));
}

GachaButtonId GachaButtonTable::GetFirstButtonId(GachaId gacha_id) const {
  return GetList(gacha_id).empty() ? GachaButtonId{} : GetList(gacha_id).front().id;
}

}  // namespace velumen
