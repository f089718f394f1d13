#pragma once

#include "game/ui/filters/CollectionFilterWindow.h"

namespace velumen {

/// Asks what the tower's sorts compare first among equals.
class RovoraEventShiboriInfoWin : public QxWindow {
 public:
  void Init(Callback<SortAddStatus> changed, SortAddStatus status);

 private:
  void Select(SortAddStatus status);
  void Confirm();

  Link<QxTabButton> PowerButton{this, "byPower"}, HPButton{this, "byHp"};
  Operation select{this, "Select", &RovoraEventShiboriInfoWin::Select};
  Operation confirm{this, "Confirm", &RovoraEventShiboriInfoWin::Confirm};

  SortAddStatus selectType{};
  Callback<SortAddStatus> changeAction;
};

/// The filter (shibori) window of every list of mini characters. It puts its choice into
/// `mission_shibori_info`; saving that is the list's business.
class KakuseiShiboriWin : public CollectionFilterWindow {
 public:
  /// Opens it.
  void Init(Callback<> end_callback, int tab_id);

 private:
  void Commit() override;
  void ShowDraft() override;
  void ResetSort() override;
  void OpenExtraKey();

  Links<QxTabButton> rovora_sort_type_tab{this, "towerSort"};
  /// Rows that mean nothing in the tower.
  Links<Object> removeObj{this, "notInTower"};
  Operation open_extra_key{this, "OpenExtraKey", &KakuseiShiboriWin::OpenExtraKey};

  SortAddStatus sort_add_status{};
};

}  // namespace velumen
