/*
 * Joins the card list to the details view: a tap and a long press both open the details of the
 * row.
 */
#include "game/cards/list/PartnerIchiranWindow.h"

#include "game/cards/data/PartyIkuseiDataManager.h"
#include "game/cards/list/IkuseiCardListView.h"

namespace velumen {
namespace {

const Registered<PartnerIchiranWindow> registered;

}  // namespace

void PartnerIchiranWindow::Init(Callback<> closeCallback) {
  const Ref<IkuseiCardListView> cardAllView = Node().Find<IkuseiCardListView>();
  const IkuseiCardListView::CardAction show_details{
      cardAllView, [cardAllView](IkuseiCardInfo row) {
        // A change made in the details alters no more than the marks on the cells, so the rows are
        // not fetched again.
        IkuData().ShowShosai(row.rowId,
                             {cardAllView, [cardAllView] { cardAllView->RedrawContentLoop(false); }});
      }};
  cardAllView->Init(show_details, show_details, std::move(closeCallback));
}

void PartnerIchiranWindow::Open() { Node().Find<IkuseiCardListView>()->Open(); }

}  // namespace velumen
