#pragma once

#include <vector>

#include "engine/time/Routine.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class QxButton;
class SugarRow;
class UsedUpCards;

/// Asks before a farewell (wakare), posts it, and shows the sugar before and after.
class PartnerWakareCheckWin : public QxWindow {
 public:
  /// Opens it. `after_api_cb` gets the rows that are gone, as soon as they are.
  void Init(std::vector<int> selected_row_ids, Callback<const std::vector<int>&> after_api_cb);

 private:
  /// A panel's own "Dismiss" would take only that panel away.
  void Leave() { Dismiss(); }
  void ConfirmWakare() { Start(Sell()); }
  Routine Sell();

  Link<QxWindow> check_win{this, "check_win"}, result_win{this, "result_win"};
  Link<UsedUpCards> cards{this, "usedUp"};
  Link<SugarRow> sugar{this, "sugar"};
  Link<QxButton> OkButton{this, "okButton"};
  /// For each country: the labels "before" and "after".
  Links<Object> stocks{this, "stock"};
  Operation leave{this, "Leave", &PartnerWakareCheckWin::Leave};
  Operation confirm{this, "ConfirmWakare", &PartnerWakareCheckWin::ConfirmWakare};

  std::vector<int> row_ids;
  Callback<const std::vector<int>&> result_call_back;
};

}  // namespace velumen
