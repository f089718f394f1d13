#pragma once

#include "engine/time/Routine.h"
#include "game/rovora/explore/ExploreSlot.h"
#include "game/rovora/party/TowerPartyWindow.h"

namespace velumen {

/// Chooses who goes to one slot. Leaving it saves the party.
class ExploreCharacterSelectView : public TowerPartyWindow {
 public:
  /// `closed` comes when it has gone.
  void Open(ExploreSlot of, int position, Callback<> closed);

 private:
  void HandOverParty() override;
  bool CanTapMiniCharaIcon(int row_id) const override;
  void SaveOrganization() { Start(SaveAndClose()); }
  void Save() override { SaveOrganization(); }
  Task SaveAndClose();

  Link<Label> conditionsText{this, "conditions"};
  Operation save{this, "Save", &ExploreCharacterSelectView::SaveOrganization};
  ExploreSlot slot;
  Callback<> _callback;
};

}  // namespace velumen
