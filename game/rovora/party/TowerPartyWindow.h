#pragma once

#include <utility>
#include <vector>

#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class Label;
class MiniStand;
class PartyMiniCharaBaseWindow;

/// One place of a party that is being chosen, with whoever stands there.
class TowerPartyPlace : public Component {
 public:
  void Show(int row_id, bool is_chosen);
  /// 0 shows none. One that does not count is dimmed.
  void ShowBonus(float percent, bool counts);

 private:
  Link<MiniStand> model{this, "model"};
  Link<Object> empty{this, "empty"}, ground{this, "placeShadow"}, sparkle{this, "sparkle"};
  Link<Object> bonus{this, "bonus"}, bonus_mask{this, "bonusMask"};
  Link<Label> bonus_text{this, "bonusText"};
};

/// What the tower's party windows share: one or three places (the piece `TowerPartyGround`) above a
/// `MiniListPanel` named "list". A tap in the list fills the chosen place. It edits a copy of the party.
class TowerPartyWindow : public QxWindow {
 public:
  /// The program's end leaves the window, too.
  void OnPause(bool) override;

 protected:
  /// Opens it. `MiniCharaData()` must be fresh, and have its view mode and this party.
  void Begin(std::vector<int> row_ids, int position);
  /// Shows `party` anew after a change, and moves on to the first empty place.
  void PartyChanged();

  /// After a refused save: whether to close all the same, with the stored party. That is so from the second
  /// time on, for an event that has ended takes no other.
  bool GivesUpSaving() { return std::exchange(was_refused, true); }

  /// Sends the party, and closes.
  virtual void Save() = 0;
  /// Tells `MiniCharaData()` of `party`.
  virtual void HandOverParty() = 0;
  /// Beyond what the list itself refuses.
  virtual bool CanTapMiniCharaIcon(int /*row_id*/) const { return true; }
  /// The party or the chosen place is another.
  virtual void RedrawPartyParam() {}

  std::vector<int> party;  ///< row ids; -1 is an empty place
  Links<TowerPartyPlace> places{this, "place"};
  Link<PartyMiniCharaBaseWindow> list{this, "list"};

 private:
  void ChoosePlace(int position);
  void CardNormalClick(int row_id);
  void CardLongClick(int row_id);

  bool was_refused = false;
};

/// The party with `row_id` at `position`. If it stood at another, the two change places.
std::vector<int> WithMemberAt(std::vector<int> party, int position, int row_id);

}  // namespace velumen
