#pragma once

#include "game/data/CharaId.h"
#include "game/data/Ids.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class CostumePage;
class Label;
class SimpleCardListView;

/// What a wizard is to wear in his room: the clothes of one of the player's cards, a costume, or his usual
/// ones. It changes nothing itself.
class MagicalHouseWearSelectWin : public QxWindow {
 public:
  /// Opens it. `chosen` gets a card or a costume and 0 for the other, two 0 for his usual clothes; the back
  /// button does not call it.
  void Init(CharaId chara, Callback<CardId, CostumeId> chosen);

 private:
  void Choose(CardId card, CostumeId costume);

  Link<SimpleCardListView> cardListView{this, "cardList"};
  Link<CostumePage> costumePage{this, "costumePage"};
  Link<Label> costumeCountText{this, "costumeCount"};

  Callback<CardId, CostumeId> closeCallback;
};

}  // namespace velumen
