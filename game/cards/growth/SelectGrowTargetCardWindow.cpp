/*
 * Lets the player pick the card to grow and then hands over to a SelectGrowItemWindow. The picked
 * row goes into the shared data before that window is made, because it reads its target from
 * there. This window is only switched off meanwhile, so its list keeps its place for the return.
 */
#include "game/cards/growth/SelectGrowTargetCardWindow.h"

#include "game/cards/data/PartyIkuseiDataManager.h"
#include "game/cards/grown/CardTutorialController.h"
#include "game/cards/growth/GrowthDesk.h"
#include "game/cards/growth/SelectGrowItemWindow.h"
#include "game/cards/list/IkuseiCardListView.h"
#include "game/core/words/SharedIds.h"

namespace velumen {
namespace {

const Registered<SelectGrowTargetCardWindow> registered;

}  // namespace

void SelectGrowTargetCardWindow::Init(Callback<> closeCallback, const Ref<Object>& parent) {
  instantiateParent = parent;
  cardAllView = Node().Find<IkuseiCardListView>();
  cardAllView->Init({this, &SelectGrowTargetCardWindow::CardClick},
                    {this, &SelectGrowTargetCardWindow::LongCardClick}, std::move(closeCallback));
}

void SelectGrowTargetCardWindow::Open() {
  const auto tutorial = CardTutorialController::Running();
  if (!tutorial) return cardAllView->Open();
  // The guide starts from the default filter, set before the list opens.
  PartyIkuseiDataManager::DefaultShiboriInfo();
  cardAllView->Open({tutorial, [tutorial, list = cardAllView] { tutorial->ContinueTutorial1(list); }});
}

void SelectGrowTargetCardWindow::CardClick(const IkuseiCardInfo& info) {
  PartyIkuseiDataManager& data = IkuData();
  if (data.growTargetCardRowId != Util::party_null_card) return;  // the second of two quick taps
  data.SetGrowTargetCard(info.rowId);
  data.InitPartyGrowItemSelectView();

  const auto window = Instantiate<SelectGrowItemWindow>(instantiateParent);
  window->Init({this, &SelectGrowTargetCardWindow::ItemWindowClosed});
  // This list is hidden only when the other window has finished opening, so something is on screen
  // throughout. The guide gets the desk at the same moment.
  window->Open({this, [this, window] {
                  if (const auto tutorial = CardTutorialController::Running())
                    tutorial->TutorialGrowthCard2(window->desk);
                  Node().SetActive(false);
                }});
}

void SelectGrowTargetCardWindow::ItemWindowClosed() {
  // CardClick ignores taps while a target is set, so the data go back to their start before the
  // list is shown again.
  IkuData().InitPartyGrowView();
  Node().SetActive(true);
  // True, as a growth may have used up cards; after mere details false is enough.
  cardAllView->RedrawContentLoop(true);
}

void SelectGrowTargetCardWindow::LongCardClick(const IkuseiCardInfo& info) {
  IkuData().ShowShosai(info.rowId, {this, [this] { cardAllView->RedrawContentLoop(false); }});
}

}  // namespace velumen
