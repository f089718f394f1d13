/*
 * Shows the player's cards as a grid with a filter, a sort order and an optional count. The rows
 * come from the owner's function, while the filter lives in a shared record. A change of filter or
 * direction therefore takes one path: save the record, redraw the buttons, fetch the rows again.
 */
#include "game/home/display/SimpleCardListView.h"

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "game/data/filters/LibraryShiboriInfo.h"
#include "game/home/library/LibraryShiboriWin.h"
#include "game/resources/language/Localized.h"
#include "game/ui/buttons/QxTabButton.h"

namespace velumen {
namespace {

const Registered<SimpleCardListView> registered;

LibraryShiboriInfo& Filter() { return DataManager::library_shibori_info(); }

}  // namespace

void SimpleCardListView::Init(Setup to) {
  setup = std::move(to);
  // The marks must be set before the first rows are drawn, as each cell asks for them.
  cardContentLoopVertical->SetFunc(setup.marks);
  cardContentLoopVertical->Init({}, {setup.click, setup.long_click});
  RefreshInfoList(true);
  ShowFilter();
}

void SimpleCardListView::RefreshInfoList(bool needRefresh) {
  std::vector<IkuseiCardInfo> rows = setup.getDisplayCardList();
  // An empty list has one of two reasons, and at most one text shows: with the filter on nothing
  // matched, with it off there are no cards.
  if (noRefinedCharaTextObj) noRefinedCharaTextObj->SetActive(rows.empty() && Filter().shibori_check);
  if (noHaveCharaTextObj) noHaveCharaTextObj->SetActive(rows.empty() && !Filter().shibori_check);
  if (characterCountText && setup.getDisplayCardCount)
    characterCountText->SetText(setup.getDisplayCardCount());
  // Without a refresh the new rows serve only the texts above; the grid redraws the cells it has.
  needRefresh ? cardContentLoopVertical->RefreshInfoList(std::move(rows))
              : cardContentLoopVertical->RedrawCells();
}

void SimpleCardListView::OpenRefineAndSortWindow(int tab) {
  const auto window = Instantiate<LibraryShiboriWin>(setup.popup_parent);
  window->Init({this, &SimpleCardListView::FilterChanged}, tab, setup.refineType, setup.sortType,
               setup.isOtherChara);
}

void SimpleCardListView::ChangeSortJun() {
  Filter().jun_direction = !Filter().jun_direction;
  FilterChanged();
}

void SimpleCardListView::FilterChanged() {
  Filter().SaveShibori(Filter());
  ShowFilter();
  RefreshInfoList(true);
}

void SimpleCardListView::ShowFilter() {
  // An unset sort is labelled as zukan_num, while the stored value stays none.
  const SortType sort = Filter().type_sort == SortType::none ? SortType::zukan_num : Filter().type_sort;
  refineButton->SetTab(Filter().shibori_check);
  sortButtonText->SetText(LocalizedGroup("CARD_SORT_TYPE_{0}", ToInt(sort)));
  sortDirectionIcon->SetSprite(sortSprite[Filter().jun_direction ? 0 : 1]);
}

}  // namespace velumen
