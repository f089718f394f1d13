#pragma once

#include "game/data/filters/SortKinds.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class Label;
class QxTabButton;

enum class AutoHenseiView { card, mini_kyara };

/// Asks what an automatic formation (hensei) is to favour; the caller forms the party. The last choice is
/// remembered for each kind of party.
class PartnerKyaraAutoHenseiWin : public QxWindow {
 public:
  /// `chosen` gets the parameter, and whether event bonuses come first. `closed` comes either way.
  void Init(bool card_party, Callback<SortBonus, bool> chosen, AutoHenseiView view, Callback<> closed = {});

 private:
  void OpenTab(SortBonus bonus);
  void SelectEventBonus(bool first);
  void Decide();
  void Cancel();

  Link<Label> sub_title{this, "subTitle"};
  /// The five parameters, then all of them.
  Links<QxTabButton> point{this, "favour"};
  Link<QxTabButton> yesEventPoint{this, "eventFirst"}, noEventPoint{this, "eventAlike"};
  Operation open_tab{this, "OpenTab", &PartnerKyaraAutoHenseiWin::OpenTab};
  Operation select_event{this, "SelectEventBonus", &PartnerKyaraAutoHenseiWin::SelectEventBonus};
  Operation decide{this, "Decide", &PartnerKyaraAutoHenseiWin::Decide};
  Operation cancel{this, "Cancel", &PartnerKyaraAutoHenseiWin::Cancel};

  bool isCardParty = false;
  SortBonus selected_bonus = SortBonus::none;
  bool eventBonus = false;
  Callback<SortBonus, bool> select_call_back;
  Callback<> closeCallback;
};

}  // namespace velumen
