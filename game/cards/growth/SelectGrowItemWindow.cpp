/*
 * Joins a card list, the target card and the growth desk into one window. Taps on the list become
 * changes of the shared choice, passed through the desk, which answers with OnRedraw; the window
 * then draws target and list from the data again. When the desk reports a finished result, the
 * list is closed.
 */
#include "game/cards/growth/SelectGrowItemWindow.h"

#include "game/cards/cells/IkuseiCardContent.h"
#include "game/cards/data/PartyIkuseiDataManager.h"
#include "game/cards/grown/CardTutorialController.h"
#include "game/cards/growth/GrowthDesk.h"
#include "game/cards/list/IkuseiCardListView.h"

namespace velumen {
namespace {

const Registered<SelectGrowItemWindow> registered;

}  // namespace

void SelectGrowItemWindow::Init(Callback<> closeCallback) {
  const IkuseiCardListView::CardAction show_details{this, &SelectGrowItemWindow::LongCardClick};
  cardAllView = Node().Find<IkuseiCardListView>();
  cardAllView->Init({this, &SelectGrowItemWindow::CardClick}, show_details, std::move(closeCallback),
                    /*showCharacterCountText=*/false);
  targetCard = Instantiate<IkuseiCardContent>(desk->targetPlace);
  targetCard->Init({show_details, show_details});
  // The listeners are added before the desk's Init, so that a redraw fired from there would find
  // them.
  desk->OnRedraw.Add(this, &SelectGrowItemWindow::RedrawCards);
  desk->OnFinished.Add(this, &SelectGrowItemWindow::Finished);
  desk->Init(PartyScreenManager::Instance()->ikuData, cardAllView->cardPage);
}

void SelectGrowItemWindow::Open(Callback<> callback) { cardAllView->Open(std::move(callback)); }

void SelectGrowItemWindow::RedrawCards(bool needRefresh) {
  const auto target = IkuData().GetMyCardInfo(IkuData().growTargetCardRowId);
  targetCard->SetInfo(IkuData().ConversionPartyCardInfo(*target));
  targetCard->ShowCardIcon();
  targetCard->face->SetLevel(target->level);
  targetCard->SetMiniIconAnimation(*target);
  cardAllView->RedrawContentLoop(needRefresh);
}

void SelectGrowItemWindow::CardClick(const IkuseiCardInfo& info) {
  desk->Change([&] { IkuData().UpdateSelectKyaraRowId(info.rowId); });
}

void SelectGrowItemWindow::LongCardClick(const IkuseiCardInfo& info) {
  // The row is copied, since the check runs after the details close and the reference may be gone
  // by then. It goes through the desk because a card locked meanwhile drops out of the choice.
  const auto check = [this, rowId = info.rowId] { desk->Change([&] { IkuData().CheckSelectCard(rowId); }); };
  IkuData().ShowShosai(info.rowId, {this, check});
}

void SelectGrowItemWindow::Finished() {
  cardAllView->Close();
  if (const auto tutorial = CardTutorialController::Running()) tutorial->TutorialBackHome6();
}

}  // namespace velumen
