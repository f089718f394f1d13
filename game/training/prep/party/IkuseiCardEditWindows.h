#pragma once

#include "engine/templates/Link.h"
#include "game/cards/data/IkuseiCardInfo.h"

namespace velumen {

class IkuseiCardContent;
class IkuseiCardListView;
class LessonBonuses;
class QxTabButton;

/// The list from which one place of a party is filled. It destroys itself.
class IkuseiCardEditSimpleWindow : public Component {
 public:
  /// `setPartner` gets a row id, or -1 to empty the place.
  void Open(PartnerNo editPartnerNo, Callback<int> setPartner, Callback<> closeCallback);

 private:
  void ClickCard(IkuseiCardInfo row);
  void Choose(int rowId);

  Link<IkuseiCardListView> cardAllView{this, "cardAllView"};
  Callback<int> setPartner;
};

/// A whole party over the list: a tapped card goes into the place that has the frame, which then moves on. It
/// changes `IkuData()` itself, and destroys itself.
class IkuseiCardEditMultiWindow : public Component {
 public:
  void Open(Callback<> closeCallback);

 private:
  void SetPartyTab(int tabIdx);
  void ClickCard(IkuseiCardInfo row);
  void ClickPartyCard(IkuseiCardInfo row);
  void LongClickCard(IkuseiCardInfo row);
  /// The former scenario card takes its place in the party, if it had one.
  void MakeScenarioCard(int rowId);
  void Placed();
  void RedrawParty();

  Link<IkuseiCardListView> cardAllView{this, "cardAllView"};
  Links<IkuseiCardContent> places{this, "place"};  // the scenario card's first
  Links<QxTabButton> partyTabs{this, "partyTab"};
  Link<LessonBonuses> bonusParamTexts{this, "bonusParamTexts"};
  Operation set_tab{this, "SetPartyTab", &IkuseiCardEditMultiWindow::SetPartyTab};
};

}  // namespace velumen
