#pragma once

#include <map>
#include <optional>

#include "game/ui/buttons/QxTabButton.h"
#include "game/ui/dialogs/QxWindow.h"
#include "game/ui/filters/FilterDraft.h"

namespace velumen {

/// What all filter (shibori) windows of cards and mini characters share: a tab of filters, one of sorts, and
/// a second panel with the characters. Nothing counts until it is confirmed. Its template is a
/// `FilterPanels`.
class FilterWindow : public QxWindow {
 public:
  static constexpr int kFilterTab = 0, kSortTab = 1;

 protected:
  /// Shows the `draft` and opens. `confirmed` comes after `Commit`.
  void Begin(Callback<> confirmed, int tab_id);
  /// Puts the `draft` where the list reads it.
  virtual void Commit() = 0;
  /// After every change. An override calls this first.
  virtual void ShowDraft();
  virtual void ResetSort() { draft.ResetSort(); }

  template <auto kChange, class... Slot>
  void Edit(Slot... slot) {
    (draft.*kChange)(slot...);
    ShowDraft();
  }

  /// Another panel takes the place of the main one, until `ClosePanel`. Cancelling it undoes what it changed.
  void OpenPanel(const Ref<QxWindow>& panel);

  /// Without a list, all are offered.
  template <class Kind>
  static bool Offers(const std::optional<std::vector<Kind>>& kinds, Kind kind) {
    return !kinds || std::ranges::count(*kinds, kind) > 0;
  }

  /// Lights each chip by its flag.
  template <class Ticks>
  static void ShowTicks(const std::vector<Ref<QxTabButton>>& chips, const Ticks& ticks) {
    for (std::size_t i = 0; i < std::min(chips.size(), ticks.size()); ++i) chips[i]->SetTab(ticks[i]);
  }

  FilterDraft draft;
  Links<QxTabButton> tab{this, "tab"};
  /// By `SortType`.
  Links<QxTabButton> sort_type_tab{this, "sort"};

 private:
  void OpenTab(int tab_num);
  void Confirm();
  void Cancel();
  void CancelPanel();
  void ClosePanel();

  void TapGetKyara();
  void TapGetKyaraSubete();
  void ResetShiborikomi();

  void MakeKyaraPanel();
  void OpenKyaraWin();

  Link<QxWindow> main_win{this, "main_win"};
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
  Operation sort{this, "TapSortType", &FilterWindow::Edit<&FilterDraft::TapSortType, SortType>};
  Operation every_rarity{this, "TapRaritySubete", &FilterWindow::Edit<&FilterDraft::TapRaritySubete>};
  Operation one_rarity{this, "TapRarity", &FilterWindow::Edit<&FilterDraft::TapRarity, int>};
  Operation every_kuni{this, "TapKuniSubete", &FilterWindow::Edit<&FilterDraft::TapKuniSubete>};
  Operation one_kuni{this, "TapKuni", &FilterWindow::Edit<&FilterDraft::TapKuni, int>};
  Operation owned_or_not{this, "TapGetKyaraSubete", &FilterWindow::TapGetKyaraSubete};
  Operation owned_only{this, "TapGetKyara", &FilterWindow::TapGetKyara};
  Operation open_kyara{this, "OpenKyaraWin", &FilterWindow::OpenKyaraWin};
  Operation reset_kyara{this, "ResetKyara", &FilterWindow::Edit<&FilterDraft::ResetKyara>};
  Operation cancel_panel{this, "CancelPanel", &FilterWindow::CancelPanel};
  Operation confirm_panel{this, "ConfirmPanel", &FilterWindow::ClosePanel};

  Callback<> end_callback;
  int actual_tab = kFilterTab;
  Ref<QxWindow> open_panel;
  FilterDraft before_panel;
};

}  // namespace velumen
