/*
 * Fills a card list window from `IkuData()`, keeps its bar in step and passes taps on to the
 * window that uses it. Opening, filtering, turning the order round and a full redraw all lead to
 * `ShowRows`, which fetches the rows for the current view anew. A light redraw touches only the
 * bar and the visible marks. `Init` has to come before `Open`, since the cells get their tap
 * actions when they are built.
 */
#include "game/cards/list/IkuseiCardListView.h"

#include "game/cards/cells/IkuseiCardContent.h"
#include "game/cards/data/PartyIkuseiDataManager.h"
#include "game/cards/list/CardListBar.h"
#include "game/data/filters/ShiboriInfo.h"
#include "game/resources/language/Localized.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/lists/CellList.h"

namespace velumen {
namespace {

const Registered<IkuseiCardListView> registered;

}  // namespace

void IkuseiCardListView::Init(CardAction cardClick, CardAction longClickCard, Callback<> closeCallback,
                              bool showCharacterCountText, Callback<> redrawSortCallback,
                              bool doCloseCallbackWithoutCloseWin) {
  // The order counts: the tap comes first and the long press second, and the cells get the pair as
  // it stands.
  cardButtonAction = {std::move(cardClick), std::move(longClickCard)};
  on_close = std::move(closeCallback);
  shows_count = showCharacterCountText;
  only_reports_back = doCloseCallbackWithoutCloseWin;
  bar->OnTurnedRound.Replace(this, [this] { ShowRows(/*keep_place=*/false); });
  bar->OnFiltered.Replace(this, [this, redrawSortCallback] {
    ShowRows(/*keep_place=*/false);
    redrawSortCallback();
  });
}

void IkuseiCardListView::Open(Callback<> callback) {
  ShowRows(/*keep_place=*/false);
  Window()->Open(std::move(callback));
}

void IkuseiCardListView::RedrawContentLoop(bool needRefresh) {
  // An empty list has no place to keep and is built from the start.
  if (needRefresh) return ShowRows(/*keep_place=*/cards->Count() > 0);
  RedrawBar();
  cards->Redraw();
}

void IkuseiCardListView::RedrawBar() {
  bar->Redraw(shows_count ? PartyIkuseiDataManager::GetCharacterCount() : "");
}

void IkuseiCardListView::ShowRows(bool keep_place) {
  RedrawBar();
  std::vector<IkuseiCardInfo> rows = IkuData().GetDisplayPartyCard();
  // A list with nothing but the remove row counts as empty, and so does one with no rows at all.
  const bool is_empty =
      std::ranges::all_of(rows, [](const auto& row) { return row.rowId == row.kRemoveRow; });
  noRefinedCharaTextObj->SetActive(is_empty && DataManager::shibori_info().shibori_check);
  noHaveCharaTextObj->SetActive(is_empty && !DataManager::shibori_info().shibori_check);
  // `Change` swaps the rows only; the cells keep the setup from the last `Show`, so one must have
  // come before.
  if (keep_place) return cards->Change(std::move(rows));
  cards->Show<IkuseiCardContent>(std::move(rows), [this](IkuseiCardContent& cell, const IkuseiCardInfo& row) {
    // The name lets a cell be found by its card, such as "card1040".
    cell.Node().name = Format("card{0}", row.rowId);
    cell.Init(cardButtonAction);
    cell.Show(row);
  });
}

void IkuseiCardListView::Back() { only_reports_back ? on_close() : Close(); }

void IkuseiCardListView::Close(Callback<> callback, bool isDestroy) {
  // A window that is already going does not report its closing again.
  if (Window()->IsDismissed()) return;
  // `on_close` may destroy the window. The reference is taken before it and tested after it, and
  // if the window is gone, `callback` does not run.
  const Ref<QxWindow> window = Window();
  on_close();
  if (window) isDestroy ? window->Dismiss(std::move(callback)) : window->Close(std::move(callback));
}

Ref<IkuseiCardContent> IkuseiCardListView::BringIntoView(int rowId) {
  const std::vector<IkuseiCardInfo>& rows = cards->Rows<IkuseiCardInfo>();
  // An id that is not listed gives the index past the last row, which equals the count.
  const int row = static_cast<int>(std::ranges::find(rows, rowId, &IkuseiCardInfo::rowId) - rows.begin());
  if (row == cards->Count()) return nullptr;
  cards->JumpTo(row);
  const Ref<Object> cell = cards->CellOf(row);
  return cell ? cell->Find<IkuseiCardContent>() : nullptr;
}

void IkuseiCardListView::OpenCancelScenarioExitWin() {
  ShowOkNotice(Localized("HOME_GAME_PARTY_PARTNER_IKUSEI_CARD_CANT_REMOVE"));
}

void IkuseiCardListView::OpenScenarioBanCardWin(const std::string& name) {
  ShowOkNotice(Localized("HOME_GAME_PARTY_PARTNER_IKUSEI_CARD_BAN", name));
}

}  // namespace velumen
