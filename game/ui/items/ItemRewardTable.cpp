#include "game/ui/items/ItemRewardTable.h"

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/core/words/ResourceNames.h"
#include "game/core/words/Texts.h"
#include "game/data/player/MyItem.h"
#include "game/resources/content/ShowPicture.h"

namespace velumen {
namespace {

const Registered<ItemRewardTable> registered;

}  // namespace

void ItemRewardTable::SetRewardItemTable(ItemID id, int amount_per_unit) {
  ShowPicture(item_icon, Util::Named(Util::item_icon, id));
  add_value = amount_per_unit;
  actual_posses_count = DataManager::my_item().GetitemCount(id);
  before_num->SetText(Util::Get3DigitSring(actual_posses_count));
  ChangeRewardItemNum(0);
}

void ItemRewardTable::ChangeRewardItemNum(int select_count) {
  after_num->SetText(Format("{0:#,0}", actual_posses_count + std::int64_t{select_count} * add_value));
}

}  // namespace velumen
