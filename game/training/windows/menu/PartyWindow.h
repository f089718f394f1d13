#pragma once

#include "game/data/player/cards/MyCard.h"
#include "game/data/tables/cards/CardGiveCharacteristicTable.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {
class Label;
}

namespace velumen::Ikusei {

/// The partners of the open run, and what they add to each lesson.
class PartyWindow : public QxWindow {
 public:
  /// For each partner, the traits that he can give.
  using Gifts = std::vector<std::vector<CardGiveCharacteristicTable::Info>>;

  void Initialize(Callback<> onClose, Callback<> onClickPartyDetail);
  void Show();
  void ShowPartyDetailWindow(const Gifts& characteristicInfoList);

 private:
  void Fill();
  void OnClickClose();
  void OnClickDetail() { onClickPartyDetail(); }

  Link<Label> partyName{this, "partyName"};
  Link<Object> noPartyText{this, "noPartyText"};
  Links<Label> partyCommuBonus{this, "partyCommuBonus"};
  Link<Object> cardParent{this, "cardParent"};
  TemplateLink card_cell{this, "card"};
  Operation close_party{this, "CloseParty", &PartyWindow::OnClickClose};
  Operation detail{this, "Detail", &PartyWindow::OnClickDetail};

  Callback<> onClose, onClickPartyDetail;
  MyCard::List cards;
  bool initializedPartyWindow = false;
};

}  // namespace velumen::Ikusei
