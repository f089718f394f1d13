#pragma once

#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class PartyMiniCharaBaseWindow;

/// What the three lists of the party screen share. The host prepares `MiniCharaData()`, makes the template
/// below a full-screen object, and calls `Init` and `Open`. The back button takes the list away for good.
class MiniCharaTab : public QxWindow {
 public:
  /// `callback` comes as soon as the back button is pressed.
  void Init(Callback<> callback);

 protected:
  virtual void NormalClick(int rowid) { LongClick(rowid); }
  /// The details are closing.
  virtual void Inspected(int rowid);

  Link<PartyMiniCharaBaseWindow> baseWindow{this, "list"};

 private:
  void LongClick(int rowid);
  void Back();

  Operation back{this, "Back", &MiniCharaTab::Back};
  Callback<> close;
};

/// All that the player holds, and the way to more room.
class MiniCharaListView : public MiniCharaTab {
 public:
  void Build() override { ShowExpandButton(); }

 private:
  void ExpandButtonAction();
  void ShowExpandButton();

  Link<Object> expandButton{this, "expandButton"};
  Operation expand{this, "ExpandButtonAction", &MiniCharaListView::ExpandButtonAction};
};

}  // namespace velumen
