#pragma once

#include "engine/time/Routine.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class CountChooser;
class Label;
class QxButton;

/// Sells more room (waku) for partner cards or for mini characters, in steps, for mana stones (ishi).
class CardExpandWin : public QxWindow {
 public:
  /// Both open it. `callback` comes as it begins to close, whether anything was bought or not.
  void InitCardExpand(Callback<> callback) { CommonInit(true, std::move(callback)); }
  void InitMiniExpand(Callback<> callback) { CommonInit(false, std::move(callback)); }

 private:
  /// A panel's own "Dismiss" would take only that panel away.
  void Leave() { Dismiss(); }
  void CommonInit(bool for_cards, Callback<> callback);
  int Room() const;
  void SetManaIshiCount();
  void Expand() { Start(Buy()); }
  Routine Buy();
  void OnTransactionButton();

  Link<QxWindow> main_win{this, "main_win"}, result_win{this, "result_win"};
  Link<Label> win_desc{this, "description"}, result_desc{this, "resultDescription"};
  Link<CountChooser> up_count{this, "steps"};
  // Before and after.
  Links<Label> mana_ishi_use{this, "stones"};
  Links<Label> mana_ishi_kinds{this, "kinds"};
  Links<Label> waku_num_text{this, "room"};
  Links<Label> result_value{this, "result"};
  Link<QxButton> expand_button{this, "expand"};
  Link<Object> expand_button_mask{this, "expandMask"};
  Operation leave{this, "Leave", &CardExpandWin::Leave};
  Operation figures{this, "SetManaIshiCount", &CardExpandWin::SetManaIshiCount};
  Operation expand{this, "Expand", &CardExpandWin::Expand};
  Operation transaction{this, "OnTransactionButton", &CardExpandWin::OnTransactionButton};

  bool is_card = true;
  int actual_waku_count = 0;
  int max_expand_count = 0;
};

}  // namespace velumen
