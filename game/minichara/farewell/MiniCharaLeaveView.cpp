/*
 * Turns taps on the list into farewells, either one at a time or for a chosen group. The mode and
 * the chosen row ids live in the shared `PartyMiniCharaDataManager`, not in the view, so the
 * methods that change them end with `ShowBulk`, which redraws buttons, hint and cells from there.
 * Both kinds of trade report to `BulkLeaveDecisionCallback`.
 */
#include "game/minichara/farewell/MiniCharaLeaveView.h"

#include "engine/text/Label.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/minichara/cells/MiniCharaContent.h"
#include "game/minichara/data/PartyMiniCharaDataManager.h"
#include "game/minichara/farewell/MiniFarewellQuestion.h"
#include "game/minichara/farewell/MiniKokanWin.h"
#include "game/minichara/list/PartyMiniCharaBaseWindow.h"
#include "game/resources/language/Localized.h"
#include "game/ui/buttons/QxTabButton.h"

namespace velumen {
namespace {

const Registered<MiniCharaLeaveView> registered;

}  // namespace

void MiniCharaLeaveView::Init(int rowId, Callback<> callback) {
  MiniCharaTab::Init(std::move(callback));
  ShowBulk();
  // For a row id that is not held, such as -1, the entry found has another row id, and no trade
  // opens.
  if (DataManager::my_mini().GetCardInfo(rowId)->row_id == rowId) OpenKokanWin(rowId);
}

void MiniCharaLeaveView::NormalClick(int rowid) {
  PartyMiniCharaDataManager& data = MiniCharaData();
  if (data.GetContentClickInfo(rowid)) return;
  if (!data.bulkLeveFlag) return OpenKokanWin(rowid);
  // A tap on a chosen one takes it out, and `erase` then returns 1. Otherwise it is added at the
  // end if there is room: with ten chosen, an eleventh tap adds nothing, but a tap on one of the
  // ten still removes it.
  if (std::erase(data.bulkRowIds, rowid) == 0 && std::ssize(data.bulkRowIds) < data.kMostInBulk)
    data.bulkRowIds.push_back(rowid);
  ShowBulk();
}

// It may have been locked meanwhile.
void MiniCharaLeaveView::Inspected(int rowid) {
  std::erase(MiniCharaData().bulkRowIds, rowid);
  ShowBulk();
}

void MiniCharaLeaveView::OpenKokanWin(int rowid) {
  Instantiate<MiniKokanWin>(&Node())->Init(rowid, {this, &MiniCharaLeaveView::BulkLeaveDecisionCallback});
}

void MiniCharaLeaveView::OnBulkLeave() {
  MiniCharaData().bulkLeveFlag ^= true;
  // A choice does not outlast a change of mode in either direction.
  MiniCharaData().bulkRowIds.clear();
  ShowBulk();
}

void MiniCharaLeaveView::OnBulkLeaveDecision() {
  if (MiniCharaData().bulkRowIds.empty()) return;
  Instantiate<MiniIkkatsuWakareConfirmWindow>(&Node())->Init(
      MiniCharaData().bulkRowIds, {this, [this] { BulkLeaveDecisionCallback(true); }});
}

void MiniCharaLeaveView::BulkLeaveDecisionCallback(bool has_been_sold) {
  // A trade that was closed without a farewell leaves the list and the choice as they are.
  if (!has_been_sold) return;
  HomeScreenDisplayInfo& place = DataManager::homeScreenDisplayInfo();
  place.SetPartyScreen(place.party_show_status, kNoMini);
  // The choice is emptied before the list is rebuilt, so that no cell is drawn from row ids that
  // have left.
  MiniCharaData().bulkRowIds.clear();
  baseWindow->Rebuild();
  ShowBulk();
}

void MiniCharaLeaveView::ShowBulk() {
  const PartyMiniCharaDataManager& data = MiniCharaData();
  bulkLeaveTabButton->SetTab(data.bulkLeveFlag);
  bulkLeaveDecisionButton->SetActive(data.bulkLeveFlag);
  bulkLeaveDecisionButtonMask->SetActive(data.bulkRowIds.empty());
  hint->SetText(data.bulkLeveFlag
                    ? Localized("MINI_FAREWELL_CHOSEN", data.bulkRowIds.size(), data.kMostInBulk)
                    : Localized("MINI_FAREWELL_HINT"));
  baseWindow->contentLoop->RedrawCells();
}

}  // namespace velumen
