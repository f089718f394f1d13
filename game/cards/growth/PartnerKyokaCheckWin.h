#pragma once

#include <vector>

#include "engine/time/Routine.h"
#include "game/core/endpoints/BodyParts.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class Label;
class QxButton;
class UsedUpCards;

/// Asks before a growth (kyoka), and posts it. After a success it stays, without taking input, until its
/// opener dismisses it; after a failure it goes by itself.
class PartnerKyokaCheckWin : public QxWindow {
 public:
  /// Gets the rows that were used up, and whether it was a great success.
  using Grown = Callback<const std::vector<int>&, bool>;

  /// Opens it.
  void Init(int _kyoka_card_row, std::vector<int> selected_row_ids, Counts<ItemID> _items, int en_cost,
            Grown after_api_cb);

  Link<QxButton> OkButton{this, "okButton"};

 private:
  void ConfirmKyoka();
  Routine Grow();

  Link<UsedUpCards> materials{this, "usedUp"};
  Link<Label> MoneyCost{this, "price"};
  Operation confirm{this, "ConfirmKyoka", &PartnerKyokaCheckWin::ConfirmKyoka};

  int kyoka_card_row = 0;
  std::vector<int> row_ids;
  Counts<ItemID> items;
  Grown result_call_back;
  bool isTap = false;
};

}  // namespace velumen
