/*
 * Shows a draft of the filter on chips and character faces, and hands it over only on
 * confirmation. Taps change the draft and then call `ShowDraft`, which sets the chips anew from
 * it, so no chip keeps a state of its own. A second panel edits the same draft; a copy taken when
 * it opens lets it be cancelled alone.
 */
#include "game/ui/filters/FilterWindow.h"

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "game/core/words/ResourceNames.h"
#include "game/data/tables/characters/CharacterInfoTable.h"
#include "game/resources/content/ShowPicture.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/buttons/Tabs.h"

namespace velumen {

void FilterWindow::Begin(Callback<> confirmed, int tab_id) {
  end_callback = std::move(confirmed);
  // The last group's state also tells `MakeKyaraPanel` whether to make its faces.
  kuni_tab.back()->Node().SetActive(draft.isOtherKuniShow);
  kyara_groups.back()->SetActive(draft.isOtherKuniShow);
  ShowDraft();
  OpenTab(tab_id);
  Open();
}

void FilterWindow::OpenTab(int tab_num) {
  actual_tab = tab_num;
  ChooseTab(tab, tab_content, tab_num);
}

void FilterWindow::Confirm() {
  // The callback may read the filter, so it has to be stored first.
  Commit();
  end_callback();
  Cancel();
}

void FilterWindow::Cancel() { Dismiss(); }

void FilterWindow::ShowDraft() {
  for (int i = 0; i < std::ssize(sort_type_tab); ++i)
    sort_type_tab[i]->SetTab(SortType{i} == draft.type_sort);

  rarity_subete->SetTab(draft.rarity_subete);
  ShowTicks(rarity_tab, draft.rarity_shibori);

  kuni_subete->SetTab(draft.kuni_subete);
  for (int i = 0; i < std::ssize(kuni_tab); ++i) {
    // A saved filter may hold ticks under its "all"; the main panel doesn't light them.
    kuni_tab[i]->SetTab(draft.kuni_shibori[i] && !draft.kuni_subete);
    kyara_kuni_subete[i]->SetTab(draft.kuni_shibori[i]);
  }
  kyara_open_button->SetTab(!draft.kuni_subete && draft.kyara_shibori.Any());
  for (const auto& [slot, mark] : kyara_select_img) mark->SetActive(draft.kyara_shibori[slot]);

  // Windows without this chip end here.
  if (!get_kyara_tab) return;
  get_kyara_subete->SetTab(!draft.get_kyara);
  get_kyara_tab->SetTab(draft.get_kyara);
}

void FilterWindow::OpenPanel(const Ref<QxWindow>& panel) {
  open_panel = panel;
  // Copied before the panel can change anything; `CancelPanel` puts the whole draft back.
  before_panel = draft;
  ShowDraft();
  panel->Open();
  main_win->Close();
}

void FilterWindow::CancelPanel() {
  draft = before_panel;
  ClosePanel();
}

void FilterWindow::ClosePanel() {
  ShowDraft();
  open_panel->Close();
  main_win->Open();
}

void FilterWindow::TapGetKyara() {
  draft.get_kyara = !draft.get_kyara;
  ShowDraft();
}

void FilterWindow::TapGetKyaraSubete() {
  draft.get_kyara = false;
  ShowDraft();
}

void FilterWindow::ResetShiborikomi() {
  // Only the open tab is reset. The sorts go through the virtual `ResetSort`, as a window may have
  // its own default.
  actual_tab == kFilterTab ? draft.ResetShibori() : ResetSort();
  ShowDraft();
}

// ---- The characters ----

void FilterWindow::MakeKyaraPanel() {
  for (int kuni = 0; kuni < std::ssize(kyara_faces); ++kuni) {
    if (!kyara_groups[kuni]->IsSwitchedOn()) continue;
    for (const int slot : FilterDraft::KyaraOf(kuni)) {
      const std::string id = std::to_string(slot + 1);
      const Ref<Object> cell = face.Make(kyara_faces[kuni]);
      cell->name = "kyara" + id;
      cell->FindBelow<Label>()->SetText(
          DataManager::chara_info_table().GetCharaInfo(CharaId{slot + 1}).chara_name);
      ShowPictureFromSheet(cell->Child("portrait")->Find<Image>(), Util::log_icon_sheet, Util::log_icon + id);
      cell->Find<QxButton>()->OnClick.Add(this, [this, slot] { Edit<&FilterDraft::TapKyara>(slot); });
      kyara_select_img[slot] = cell->Child("mark");
    }
  }
}

void FilterWindow::OpenKyaraWin() {
  // The faces are made once, on the first opening, and before `OpenPanel`, whose `ShowDraft` sets
  // their marks.
  if (kyara_select_img.empty()) MakeKyaraPanel();
  OpenPanel(kyara_win);
}

}  // namespace velumen
