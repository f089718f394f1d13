/*
 * Two dialogs for selling items for coins, one for the amount of a single item and one for the
 * whole selection. The first keeps its state in `chosen`: `Init` fills it, `Step` changes it, and
 * `UpdateWindow` draws it anew each time. OK there hands item and count to the caller and closes.
 * The second lists what it is given and leaves both the trade and its own closing to its caller.
 */
#include "game/house/exchange/ExchangeDialogs.h"

#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "game/core/words/SharedIds.h"
#include "game/core/words/Texts.h"
#include "game/data/player/MyItem.h"
#include "game/data/tables/rewards/ItemTable.h"
#include "game/house/exchange/ExchangeItem.h"
#include "game/resources/language/Localized.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/deals/ShopDialog.h"
#include "game/ui/items/ItemRewardTable.h"
#include "game/ui/items/PresentItem.h"
#include "game/ui/lists/CellList.h"

namespace velumen {
namespace {

const Registered<ItemExchangeCountSelectWindow> registered_count;
const Registered<ItemExchangeConfirmWindow> registered_confirm;

}  // namespace

// A count of 0 means that the item is not chosen yet, and the window then starts at 1; an earlier
// choice of 5 starts at 5.
void ItemExchangeCountSelectWindow::Init(ItemID item, int count, std::int64_t rest_en,
                                         Callback<ItemID, int> decided) {
  const ItemTable::Info& row = DataManager::item_table().GetInfo(item);
  const int held_en = DataManager::my_item().GetitemCount(Util::en);
  saveItemID = item;
  decideCallback = std::move(decided);
  // `other_en` joins the coins already held with those of the rest of the selection, so the limit
  // is judged on the whole sale: 200 held and 300 from other items make 500 before this item adds
  // anything.
  chosen = {.count = count == 0 ? 1 : count,
            .held = DataManager::my_item().GetitemCount(item),
            .price = row.trade_en,
            .other_en = rest_en + held_en,
            .most_en = DataManager::item_table().GetInfo(Util::en).max_num};
  ShowItemIn(*icon, item);
  itemName->SetText(row.name);
  price->SetText(Util::Get3DigitSring(row.trade_en));
  heldRow->SetRewardItemTable(item, -1);
  UpdateWindow();
  Present();
}

// Needs `chosen` and the row set by `SetRewardItemTable`, so `Init` calls it after both.
void ItemExchangeCountSelectWindow::UpdateWindow() {
  countText->SetText(Util::Get3DigitSring(chosen.count));
  heldRow->ChangeRewardItemNum(chosen.count);
  coins->Show(Localized("WORKSHOP_COINS"), Util::en,
              Util::Get3DigitSring(DataManager::my_item().GetitemCount(Util::en)),
              chosen.IsLimitEn() ? "MAX!" : Util::Get3DigitSring(chosen.AfterEn()));
  // The mask lies over a button that can't be used, so it is on when `lit` is false.
  const auto light = [](const Ref<QxButton>& button, bool lit) {
    button->Node().Child("mask")->SetActive(!lit);
  };
  light(resetButton, chosen.CanStep(-1));
  light(minusButton, chosen.CanStep(-1));
  light(plusButton, chosen.CanStep(1));
  light(plus100Button, chosen.CanStep(100));
  light(okButton, !chosen.IsLimitEn());
}

// A step that `CanStep` refuses changes nothing. Reset comes here too, with minus the count: from
// 3 it is a step of -3, down to 0.
void ItemExchangeCountSelectWindow::Step(int by) {
  if (chosen.CanStep(by)) chosen.count += by;
  UpdateWindow();
}

void ItemExchangeCountSelectWindow::OnOKButton() {
  // A sale that reaches the coin limit is refused here as well as masked, so `decideCallback`
  // never gets such a count.
  if (chosen.IsLimitEn()) return;
  decideCallback(saveItemID, chosen.count);
  Dismiss();
}

void ItemExchangeConfirmWindow::Init(const ExchangeSelection& selection, Callback<> agreed) {
  using Sold = std::pair<ItemID, int>;
  okAction = std::move(agreed);
  getEnText->SetText("+" + Util::Get3DigitSring(GetTotalEn(selection)));
  // The selection is copied into a vector of plain pairs, one for each cell, so the list doesn't
  // hold on to the caller's map.
  list->Show<ExchangeItem>(
      std::vector<Sold>(selection.begin(), selection.end()),
      [](ExchangeItem& cell, const Sold& sold) { cell.SetSold(sold.first, sold.second); });
  Present();
}

}  // namespace velumen
