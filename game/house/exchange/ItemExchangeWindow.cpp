/*
 * Lets the player gather items from two tabs and sell them for coins in one trade. A tap on a cell
 * opens the count dialog, whose answer comes back through `UpdateWindow` into `dummyExchangeDict`;
 * `ShowSelection` then redraws all that depends on it. The exchange button leads through the
 * confirmation to `OpenGetEnWindow`, which posts the trade and shows the coins before and after.
 * Once the result window calls back, the list is fetched anew and the selection emptied.
 */
#include "game/house/exchange/ItemExchangeWindow.h"

#include <algorithm>
#include <ranges>

#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "game/core/requests/Posted.h"
#include "game/core/start/Environment.h"
#include "game/core/words/SharedIds.h"
#include "game/core/words/Texts.h"
#include "game/data/player/MyItem.h"
#include "game/house/exchange/ExchangeDialogs.h"
#include "game/house/exchange/ExchangeItem.h"
#include "game/house/workshop/IndoorTrainingPlaceController.h"
#include "game/house/workshop/IndoorTrainingResultWindow.h"
#include "game/house/workshop/WorkshopTabs.h"
#include "game/resources/language/Localized.h"
#include "game/ui/buttons/TouchBlock.h"
#include "game/ui/lists/CellList.h"
#include "game/ui/tutorials/MiniTutorialController.h"

namespace velumen {
namespace {

const Registered<ItemExchangeWindow> registered;

int ChosenOf(const ExchangeSelection& selection, ItemID item) {
  const auto found = selection.find(item);
  return found == selection.end() ? 0 : found->second;
}

}  // namespace

// The tab comes first, as it fills the list that `ShowSelection` redraws.
void ItemExchangeWindow::Init(Callback<> closed) {
  OnDismiss.Add(std::move(closed));
  OnTabButton(kTrainingTab);
  ShowSelection();
  Open({this, &ItemExchangeWindow::OpenTutorial});
}

void ItemExchangeWindow::OnTabButton(int tab) {
  // `std::exchange` stores the new tab and returns the old one, so a tap on the open tab ends here
  // without building the list again.
  if (std::exchange(saveTabId, tab) == tab) return;
  tabs->Select(tab);
  list->Show<ExchangeItem>(ExchangeableItems(tab),
                           [this](ExchangeItem& cell, const ItemID& item) {
                             // The count is looked up when a cell is filled, not when the list is
                             // made, so a later fill shows the selection of that moment.
                             cell.SetItemInfo(item, ChosenOf(dummyExchangeDict, item));
                           },
                           {this, &ItemExchangeWindow::OpenItemExchangeWindow});
}

// The total leaves this item out, since the dialog adds its own count; otherwise an item chosen
// before would count twice towards the coin limit.
void ItemExchangeWindow::OpenItemExchangeWindow(const ItemID& item) {
  Instantiate<ItemExchangeCountSelectWindow>(&Node())->Init(item, ChosenOf(dummyExchangeDict, item),
                                                            GetTotalEn(dummyExchangeDict, item),
                                                            {this, &ItemExchangeWindow::UpdateWindow});
}

// An item with count 0 is erased, so an empty map means that nothing is chosen. The badges, the
// mask and the guard in `OnItemExchangeButton` rely on this.
void ItemExchangeWindow::UpdateWindow(ItemID item, int count) {
  dummyExchangeDict[item] = count;
  if (count == 0) dummyExchangeDict.erase(item);
  ShowSelection();
}

void ItemExchangeWindow::ShowSelection() {
  // The badge counts kinds of item, not pieces: 3 of one and 2 of another in the same tab give 2.
  for (const int tab : {kTrainingTab, kMissionTab})
    tabs->SetBadge(
        tab, static_cast<int>(std::ranges::count(std::views::keys(dummyExchangeDict), tab, WorkshopTabOf)));
  itemExchangeButtonMask->SetActive(dummyExchangeDict.empty());
  exchangeEnText->SetText("+" + Util::Get3DigitSring(GetTotalEn(dummyExchangeDict)));
  list->Redraw();
}

void ItemExchangeWindow::OnResetButton() {
  dummyExchangeDict.clear();
  ShowSelection();
}

void ItemExchangeWindow::OnItemExchangeButton() {
  if (dummyExchangeDict.empty()) return;
  // The window is kept in a member because it stays open during the trade and `OpenGetEnWindow`
  // has to close it.
  openedConfirmWindow = Instantiate<ItemExchangeConfirmWindow>(&Node());
  openedConfirmWindow->Init(dummyExchangeDict, {this, [this] { Start(OpenGetEnWindow()); }});
}

Routine ItemExchangeWindow::OpenGetEnWindow() {
  // Read before the trade, because the result window needs the old number beside the new one.
  const int before = DataManager::my_item().GetitemCount(Util::en);
  const Counts<ItemID> sold(dummyExchangeDict.begin(), dummyExchangeDict.end());
  // Lives until the routine ends, on failure too, and so spans the wait for the answer.
  const TouchBlock block;
  // After a failed trade the confirmation stays open and the selection is kept.
  if (!co_await Posted(ItemTradeAPI(sold))) co_return;
  if (openedConfirmWindow) openedConfirmWindow->Dismiss();
  // The trade changes what is held, so the items are fetched again for the open tab before the
  // selection is cleared and redrawn.
  const auto begin_anew = [this] {
    list->Change(ExchangeableItems(saveTabId));
    OnResetButton();
  };
  Instantiate<IndoorTrainingResultWindow>(&Node())->ExchangeInit(
      before, DataManager::my_item().GetitemCount(Util::en), {this, begin_anew});
}

// While the tutorial is under way, its step is posted first and the window closes in the callback
// of that post.
void ItemExchangeWindow::OnBackButton() {
  if (!IndoorTrainingPlaceController::NeedsTutorial()) return Dismiss();
  Post(IndoorTrainingPlaceController::TutorialStepDone(), {this, [this] { Dismiss(); }});
}

// The second line closes through `OnBackButton`, so the end of the tutorial also reports its step
// and leaves this window.
void ItemExchangeWindow::OpenTutorial() {
  const auto guide = MiniTutorialController::Instance();
  if (!guide || !IndoorTrainingPlaceController::NeedsTutorial()) return;
  const auto line = [](int number) {
    return LocalizedGroup("HOME_GAME_MAGIC_HOUSE_INDOOR_TRAIN_EXCHANGE_ITEM_TUTORIAL_SERIFU_{0}", number);
  };
  guide->AddInfo({{.serifu = line(0),
                   .show_curtain = false,
                   .mini_pos = {-220, Util::IsIphoneX() ? -717.9f : -583.f},
                   .serifu_pos_ref = PosRef::up,
                   .return_all_images = true},
                  {.serifu = line(1),
                   .animation = MiniKyaraAnimation::win,
                   .return_all_images = true,
                   .close_callback = {this, &ItemExchangeWindow::OnBackButton}}});
  guide->SkipToNextPass();
}

}  // namespace velumen
