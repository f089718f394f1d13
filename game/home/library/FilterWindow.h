#pragma once

#include <map>

#include "game/home/library/FilterDraft.h"
#include "game/ui/buttons/QxTabButton.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

/// What the filter (shibori) windows of the albums and of the card pickers share: a tab of filters, one of
/// sorts, and a second panel with the characters. Nothing counts until it is confirmed.
class FilterWindow : public QxWindow {
 public:
  static constexpr int kFilterTab = 0, kSortTab = 1;

 protected:
  /// Shows the `draft` and opens. `confirmed` comes after `Commit`.
  void Begin(Callback<> confirmed, int tab_id);
  /// Puts the `draft` where the list reads it.
  virtual void Commit() = 0;

  FilterDraft draft;
  /// By `SortType`.
  Links<QxTabButton> sort_type_tab{this, "sort"};

 private:
  void OpenTab(int tab_num);
  void Confirm();
  void Cancel();
  void ShowDraft();

  template <auto kChange, class... Slot>
  void Edit(Slot... slot) {
    (draft.*kChange)(slot...);
    ShowDraft();
  }
  void TapSortType(SortType type);
  void TapGetKyara();
  void TapGetKyaraSubete();
  void ResetShiborikomi();

  void MakeKyaraPanel();
  void OpenKyaraWin();
  void CancelKyara();
  void ConfirmKyara();

  Link<QxWindow> main_win{this, "main_win"};
  Links<QxTabButton> tab{this, "tab"};
  Links<Object> tab_content{this, "page"};
  Link<QxTabButton> rarity_subete{this, "everyRarity"};
  Links<QxTabButton> rarity_tab{this, "rarity"};
  Link<QxTabButton> kuni_subete{this, "everyKuni"};
  Links<QxTabButton> kuni_tab{this, "kuni"};
  Link<QxTabButton> kyara_open_button{this, "kyaraButton"};
  OptionalLink<QxTabButton> get_kyara_subete{this, "ownedOrNot"};
  OptionalLink<QxTabButton> get_kyara_tab{this, "ownedOnly"};

  Link<QxWindow> kyara_win{this, "kyara_win"};
  /// For each country: its part of the panel, the button for all of it, and where its faces go.
  Links<Object> kyara_groups{this, "group"};
  Links<QxTabButton> kyara_kuni_subete{this, "wholeKuni"};
  Links<Object> kyara_faces{this, "faces"};
  TemplateLink face{this, "face"};
  /// By slot.
  std::map<int, Ref<Object>> kyara_select_img;

  Operation open_tab{this, "OpenTab", &FilterWindow::OpenTab};
  Operation confirm{this, "Confirm", &FilterWindow::Confirm};
  Operation cancel{this, "Cancel", &FilterWindow::Cancel};
  Operation reset{this, "ResetShiborikomi", &FilterWindow::ResetShiborikomi};
  Operation sort{this, "TapSortType", &FilterWindow::TapSortType};
  Operation every_rarity{this, "TapRaritySubete", &FilterWindow::Edit<&FilterDraft::TapRaritySubete>};
  Operation one_rarity{this, "TapRarity", &FilterWindow::Edit<&FilterDraft::TapRarity, int>};
  Operation every_kuni{this, "TapKuniSubete", &FilterWindow::Edit<&FilterDraft::TapKuniSubete>};
  Operation one_kuni{this, "TapKuni", &FilterWindow::Edit<&FilterDraft::TapKuni, int>};
  Operation owned_or_not{this, "TapGetKyaraSubete", &FilterWindow::TapGetKyaraSubete};
  Operation owned_only{this, "TapGetKyara", &FilterWindow::TapGetKyara};
  Operation open_kyara{this, "OpenKyaraWin", &FilterWindow::OpenKyaraWin};
  Operation reset_kyara{this, "ResetKyara", &FilterWindow::Edit<&FilterDraft::ResetKyara>};
  Operation cancel_kyara{this, "CancelKyara", &FilterWindow::CancelKyara};
  Operation confirm_kyara{this, "ConfirmKyara", &FilterWindow::ConfirmKyara};

  Callback<> end_callback;
  int actual_tab = kFilterTab;
  FilterDraft before_kyara_win;
};

}  // namespace velumen
