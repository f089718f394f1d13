/*
 * Fills two dialogs for hurrying a pot: one asks for consent and shows what would be spent, the
 * other tells that the mana stones fall short. The confirm window picks its item once, in `Init`,
 * and shows either that item's count or the stones. OK hands the same item to the caller's
 * callback. Both windows call `Present` last, when their texts are set.
 */
#include "game/house/synthesis/TimeShorteningWindows.h"

#include <algorithm>

#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "game/core/words/SharedIds.h"
#include "game/core/words/Texts.h"
#include "game/data/SharedWindows.h"
#include "game/data/player/MyItem.h"
#include "game/data/player/shops/Stones.h"
#include "game/data/tables/rewards/ItemTable.h"
#include "game/home/Features.h"
#include "game/house/workshop/WorkshopItems.h"
#include "game/resources/language/Localized.h"
#include "game/ui/deals/ShopDialog.h"
#include "game/ui/items/PresentItem.h"

namespace velumen {
namespace {

const Registered<TimeShorteningConfirmWindow> registered_confirm;
const Registered<NoManaIshiConfirmWindow> registered_no_stones;

// Pads both counts on the left to 16 characters, so paid and free stones line up: a count of five
// characters gets 11 spaces. `std::min` keeps the unsigned subtraction from wrapping round when
// the text is longer than that.
std::string StoneLines(std::string_view key, Stones stones) {
  const auto padded = [](int count) {
    constexpr std::size_t kWidth = 16;
    const std::string digits = Util::Get3DigitSring(count);
    return std::string(kWidth - std::min(kWidth, digits.size()), ' ') + digits;
  };
  return Localized(key, padded(stones.paid), padded(stones.free));
}

}  // namespace

void TimeShorteningConfirmWindow::Init(TimeSpan remaining, Callback<ItemID> ok) {
  okAction = std::move(ok);
  item = TimeShorteningItem();
  // With nothing to use, the window shows the price in stones, while `item` stays empty for
  // `OnOkButton` to see.
  const ItemID shown = item.value_or(Util::mana_ishi);
  if (shown == Util::mana_ishi || shown == Util::mana_ishi_paid) {
    ShowStones();
  } else {
    const int count = DataManager::my_item().GetitemCount(shown);
    ShowItemIn(*icon, shown);
    description->SetText(
        Localized("TIME_SHORTENING_CONFIRM_DESC", DataManager::item_table().GetInfo(shown).name, 1));
    // One piece is spent: with 3 held it shows 3 and 2.
    held->Show(Localized("HOUSE_HELD"), shown, count, count - 1);
  }
  okMask->SetActive(!item);
  constexpr char kTimeText[] = "{0:D2}：{1:D2}";
  // Hours are taken from the whole span and do not wrap at a day: 26 hours and 5 minutes read
  // 26：05.
  time->Show(Localized("WORKSHOP_TIME_LEFT"), ItemID::none,
             Format(kTimeText, remaining.ticks / TimeSpan::kHour, remaining.Minutes()),
             Format(kTimeText, 0, 0));
  Present();
}

void TimeShorteningConfirmWindow::ShowStones() {
  const Stones before = Stones::Held(), after = before.After(1);
  sheet->place.SetHeight(*heightWithStones);
  stoneGroup->SetActive(true);
  ShowItemIn(*icon, Util::mana_ishi);
  description->SetText(Localized("TIME_SHORTENING_CONFIRM_DESC", Localized("MANA_STONE"), 1));
  held->Show(Localized("HOUSE_HELD"), Util::mana_ishi, before.Total(), after.Total());
  stonesBefore->SetText(StoneLines("ITEM_BEFORE_MANA_SEPARATE_TEXT", before));
  stonesAfter->SetText(StoneLines("ITEM_AFTER_MANA_SEPARATE_TEXT", after));
}

void TimeShorteningConfirmWindow::OnOkButton() {
  if (!item) return;
  // The callback comes before `Dismiss`, while the window is still open.
  okAction(*item);
  Dismiss();
}

void TimeShorteningConfirmWindow::OpenTransactionWebview() { OpenLegalNotice(); }

void NoManaIshiConfirmWindow::Init(int need) {
  const Stones stones = Stones::Held();
  description->SetText(Localized("HOME_GAME_MAGIC_HOUSE_INDOOR_TRAIN_MANA_NOT_ENOUGH_MESSAGE", need));
  heldCount->SetText(std::to_string(stones.Total()));
  countLine->SetText(
      Localized("HOME_GAME_MAGIC_HOUSE_INDOOR_TRAIN_MANA_CUR_COUNT", stones.paid, stones.free));
  useCount->SetText(std::to_string(need));
  Present();
}

void NoManaIshiConfirmWindow::GoToShop() {
  OpenStoneShop(ManaShopTabType::Normal);
  Dismiss();
}

}  // namespace velumen
