#pragma once

#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class SimpleCardListView;

/// Whose card stands at the voice player.
class PhonographCharaSelectWin : public QxWindow {
 public:
  /// Opens it. `chosen` gets whether it is another card, which the server knows by then, and its row.
  void Init(Callback<bool, int> chosen);

 private:
  void SelectClose(int row_id);

  Link<SimpleCardListView> cardListView{this, "cardList"};
  Callback<bool, int> closeCallback;
};

}  // namespace velumen
