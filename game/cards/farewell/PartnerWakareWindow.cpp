/*
 * Joins the card list and the farewell bar over a choice that IkuData() keeps. A tap, a clear or a
 * return from the details changes that choice first, and RedrawView then draws list and bar from
 * it, so the two agree. Init must come before Open, as it finds the list and wires the events.
 */
#include "game/cards/farewell/PartnerWakareWindow.h"

#include "game/cards/data/PartyIkuseiDataManager.h"
#include "game/cards/farewell/FarewellBar.h"
#include "game/cards/list/IkuseiCardListView.h"

namespace velumen {
namespace {

const Registered<PartnerWakareWindow> registered;

}  // namespace

void PartnerWakareWindow::Init(Callback<> closeCallback) {
  cardAllView = Node().Find<IkuseiCardListView>();
  cardAllView->Init({this, &PartnerWakareWindow::CardClick}, {this, &PartnerWakareWindow::LongCardClick},
                    std::move(closeCallback));
  // Clearing leaves the same cards in the list; after a sale some are gone, so only then is a
  // refresh asked for.
  bar->OnClear.Add(this, [this] { ClearSelect(false); });
  bar->OnSold.Add(this, [this] { ClearSelect(true); });
}

void PartnerWakareWindow::Open() {
  cardAllView->Open(
      {this, [this] { bar->OpenWakareTutorial("HOME_GAME_PARTY_PARTNER_SELL_WINDOW_TUTORIAL_TEXT"); }});
  RedrawView(false);
}

void PartnerWakareWindow::CardClick(const IkuseiCardInfo& info) {
  IkuData().UpdateSelectWakareCard(info.rowId);
  RedrawView(false);
}

void PartnerWakareWindow::LongCardClick(const IkuseiCardInfo& info) {
  // The row id is copied because the callback runs later, when `info` may no longer exist. A card
  // locked in the details then leaves the choice.
  IkuData().ShowShosai(info.rowId, {this, [this, rowId = info.rowId] {
                                      IkuData().CheckSelectWakareCard(rowId);
                                      RedrawView(false);
                                    }});
}

void PartnerWakareWindow::ClearSelect(bool needRefresh) {
  IkuData().ClearSelectWakareCard();
  RedrawView(needRefresh);
}

void PartnerWakareWindow::RedrawView(bool needRefresh) {
  cardAllView->RedrawContentLoop(needRefresh);
  bar->Show(IkuData().wakareCardRowIds);
}

}  // namespace velumen
