#pragma once

#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class CardIllustration;
class Label;

/// Shows the card in a party's place beside the one that is to replace it, and asks.
class PartnerKyaraChangeCheckWin : public QxWindow {
 public:
  /// Opens it. On OK `_callback` gets `row_id2`, the new card's.
  void Init(Callback<int> _callback, int row_id1, int row_id2);

 private:
  void Accept();
  void CalculateSurplus(int lesson, int before, int after);

  Links<CardIllustration> cards{this, "card"};
  Links<Label> Lv_text{this, "level"}, Limit_text{this, "limit"};
  Link<Object> arrow{this, "arrow"};
  /// For each lesson: the labels "before", "after" and "surplus".
  Links<Object> rates{this, "rate"};
  Operation accept{this, "Accept", &PartnerKyaraChangeCheckWin::Accept};

  Callback<int> callback;
  int select_id = -1;
};

}  // namespace velumen
