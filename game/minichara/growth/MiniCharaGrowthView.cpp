/*
 * Opens the growth window for the chosen character, unless it can't grow, and brings the list up
 * to date when that window closes.
 */
#include "game/minichara/growth/MiniCharaGrowthView.h"

#include "game/minichara/cells/MiniCharaContent.h"
#include "game/minichara/data/PartyMiniCharaDataManager.h"
#include "game/minichara/growth/MiniCharaKyokaWindow.h"
#include "game/minichara/list/PartyMiniCharaBaseWindow.h"

namespace velumen {
namespace {

const Registered<MiniCharaGrowthView> registered;

}  // namespace

void MiniCharaGrowthView::NormalClick(int rowid) {
  if (MiniCharaData().CannotGrow(*DataManager::my_mini().GetCardInfo(rowid))) return;
  const auto closed = [this] {
    // Reads the flag and clears it in one go, so one update leads to one full rebuild; without an
    // update, redrawing the cells is enough.
    const bool grown = std::exchange(DataManager::my_mini().isUpdateCardFull, false);
    grown ? baseWindow->Rebuild() : baseWindow->contentLoop->RedrawCells();
  };
  Instantiate<MiniCharaKyokaWindow>(&Node())->InitMiniCharaKyokaWindow(rowid, {this, closed});
}

}  // namespace velumen
