#pragma once

#include "engine/time/Routine.h"
#include "game/rovora/party/RovoraEventPartyAuto.h"
#include "game/rovora/party/TowerPartyWindow.h"
#include "game/rovora/state/RovoraEventParty.h"

namespace velumen {

class Dropdown;

/// Chooses the three that climb the tower. A changed party goes to the server when it closes.
class RovoraEventCharacterSelectView : public TowerPartyWindow {
 public:
  /// `closeCallback` comes when the party is stored and the window begins to close.
  void Init(Callback<> closeCallback) { closed = std::move(closeCallback); }
  void Open(ContinuousBattlePartyPos selectPos);

 private:
  void HandOverParty() override;
  void RedrawPartyParam() override;
  void InitDisplayChoice();
  void OpenAuto();
  void OnAutoSelect(RovoraEventPartyAuto::Choice choice);
  void Save() override;
  Task SaveAndClose();

  Link<Label> powerSumText{this, "sum/value"}, powerText{this, "power/value"}, hpText{this, "hp/value"};
  Link<Dropdown> displayChangeDropDown{this, "displayChoice"};
  Operation open_auto{this, "OpenAuto", &RovoraEventCharacterSelectView::OpenAuto};
  Operation save{this, "Save", &RovoraEventCharacterSelectView::Save};

  RovoraEventPartyAuto::Choice auto_choice;
  Callback<> closed;
  Running saving;
};

/// The place of the bonus that counts: the first of the highest. -1 if nobody has one.
int LeadingBonusPlace(const std::vector<int>& party);

}  // namespace velumen
