/*
 * Lets the player edit the chapter filter in a draft and puts it into force only on
 * OnDecideButton. Init copies the current filter and builds the year and character cells, which
 * have to exist before Refresh can light them. Each tap handler changes the draft, brings its
 * group back to a consistent state and redraws everything through Refresh. The character window
 * works on the same draft, with a snapshot to go back to.
 */
#include "game/storyselect/events/EventStoryRefineWindow.h"

#include <algorithm>

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "game/core/words/ResourceNames.h"
#include "game/data/tables/characters/CharacterInfoTable.h"
#include "game/resources/content/ShowPicture.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/buttons/QxTabButton.h"

namespace velumen {
namespace {

const Registered<EventStoryRefineWindow> registered;

bool AllTicked(const auto& flags) { return std::ranges::count(flags, false) == 0; }

}  // namespace

void EventStoryRefineWindow::Init(Callback<> decided) {
  closeCallback = std::move(decided);
  draft = DataManager::event_scenario_shibori();
  MakeYears();
  MakeFaces();
  Refresh();
  Present();
}

void EventStoryRefineWindow::MakeYears() {
  // The first pass only collects the different years as keys. The map sorts them, so the second
  // pass makes the buttons in ascending order.
  for (const auto& chapter : DataManager::event_scenario_chapter_table().GetScenarioChapterList())
    yearShiboriButtons[chapter.start_time.Year()];
  for (auto& [year, button] : yearShiboriButtons) {
    button = yearShiboriButton.Make<QxTabButton>(everyYear->Node().Parent());
    button->Node().name = "year" + std::to_string(year);
    button->Node().FindBelow<Label>()->SetText(std::to_string(year));
    button->Button()->OnClick.Add(this, [this, year] { TapYearButton(year); });
  }
}

void EventStoryRefineWindow::MakeFaces() {
  for (int kuni = 0; kuni < std::ssize(faces); ++kuni) {
    for (const CharaId id : WizardsOf(kWizardCountries[kuni])) {
      const Ref<Object> cell = face.Make(faces[kuni]);
      cell->name = "face" + std::to_string(ToInt(id));
      ShowPictureFromSheet(cell->Child("portrait")->Find<Image>(), Util::log_icon_sheet,
                           Util::log_icon + std::to_string(ToInt(id)));
      cell->FindBelow<Label>()->SetText(DataManager::chara_info_table().GetCharaInfo(id).chara_name);
      cell->Find<QxButton>()->OnClick.Add(this, [this, id] { TapChara(id); });
      chara_select_img[id] = cell->Child("mark");
    }
  }
}

void EventStoryRefineWindow::Refresh() {
  everyKuni->SetTab(draft.kuni_subete);
  for (int kuni = 0; kuni < std::ssize(countryButtons); ++kuni) {
    // The whole group outranks its single flags: while it is chosen, a flag that is still set does
    // not light its button.
    countryButtons[kuni]->SetTab(draft.kuni_shibori[kuni] && !draft.kuni_subete);
    wholeCountries[kuni]->SetTab(draft.kuni_shibori[kuni]);
  }
  for (const auto& [id, mark] : chara_select_img) mark->SetActive(draft.chara_shibori.Admits(id));
  chara_open_button->SetTab(draft.chara_shibori.Any() && !draft.kuni_subete);
  everyYear->SetTab(draft.year_subete);
  for (const auto& [year, button] : yearShiboriButtons)
    button->SetTab(draft.year_shibori[year] && !draft.year_subete);
  everyType->SetTab(draft.type_subete);
  for (int type = 0; type < std::ssize(type_shibori_buttons); ++type)
    type_shibori_buttons[type]->SetTab(draft.type_shibori[type] && !draft.type_subete);
  readOrNot->SetTab(!draft.is_unread);
  unreadButton->SetTab(draft.is_unread);
}

// ---- Countries and characters ----

void EventStoryRefineWindow::TapKuniSubete() {
  draft.kuni_subete = true;
  draft.kuni_shibori = {};
  draft.chara_shibori = {};
  Refresh();
}

void EventStoryRefineWindow::TapKuni(int kuni) {
  // The first tap after the whole group starts from an empty choice, so it selects just this
  // country.
  if (std::exchange(draft.kuni_subete, false)) draft.kuni_shibori = {};
  draft.kuni_shibori[kuni] ^= true;
  // The country now answers for all its characters, so their single ticks are dropped. Character
  // ids count from 1, the flags from 0.
  for (const CharaId id : WizardsOf(kWizardCountries[kuni])) draft.chara_shibori[ToInt(id) - 1] = false;
  !draft.kuni_shibori.Any() || AllTicked(draft.kuni_shibori) ? TapKuniSubete() : Refresh();
}

void EventStoryRefineWindow::TapChara(CharaId chara) {
  if (std::exchange(draft.kuni_subete, false)) draft.kuni_shibori = {};
  const int kuni = ToInt(DataManager::chara_info_table().GetCharaInfo(chara).kuni) - 1;
  const std::vector<CharaId> wizards = WizardsOf(kWizardCountries[kuni]);
  draft.chara_shibori[ToInt(chara) - 1] ^= true;
  // A country is kept either as a whole or by single characters. With two of three wizards chosen,
  // tapping the third ticks the country and clears all three flags; tapping a character of a
  // ticked country leaves only that character.
  draft.kuni_shibori[kuni] =
      std::ranges::all_of(wizards, [this](CharaId id) { return draft.chara_shibori.Admits(id); });
  if (draft.kuni_shibori[kuni]) {
    for (const CharaId id : wizards) draft.chara_shibori[ToInt(id) - 1] = false;
  }
  draft.kuni_subete = !draft.kuni_shibori.Any() && !draft.chara_shibori.Any();
  Refresh();
}

void EventStoryRefineWindow::OpenCharaWin() {
  // The character window changes the draft directly, so CancelChara needs this copy to undo its
  // taps.
  before_characters = draft;
  chara_win->Open();
  main_win->Close();
}

void EventStoryRefineWindow::CancelChara() {
  draft = before_characters;
  ConfirmChara();
}

void EventStoryRefineWindow::ConfirmChara() {
  Refresh();
  chara_win->Close();
  main_win->Open();
}

// ---- The other groups ----

void EventStoryRefineWindow::TapYearSubete() {
  draft.year_subete = true;
  for (const auto& [year, button] : yearShiboriButtons) draft.year_shibori[year] = false;
  Refresh();
}

void EventStoryRefineWindow::TapYearButton(int year) {
  if (draft.year_subete) TapYearSubete();
  draft.year_subete = false;
  draft.year_shibori[year] ^= true;
  // Only years that have a button are counted. Of three years, one or two chosen stay as they are;
  // none or all three turn back into the whole group. With a single year, its button always ends
  // there.
  const auto chosen = std::ranges::count_if(
      yearShiboriButtons, [this](const auto& each) { return draft.year_shibori[each.first]; });
  chosen == 0 || chosen == std::ssize(yearShiboriButtons) ? TapYearSubete() : Refresh();
}

void EventStoryRefineWindow::TapTypeSubete() {
  draft.type_subete = true;
  draft.type_shibori = {};
  Refresh();
}

void EventStoryRefineWindow::TapType(int type) {
  if (std::exchange(draft.type_subete, false)) draft.type_shibori = {};
  draft.type_shibori[type] ^= true;
  // There are two types, so equal flags mean none or both, and either way the whole group.
  draft.type_shibori[0] == draft.type_shibori[1] ? TapTypeSubete() : Refresh();
}

void EventStoryRefineWindow::TapUnreadSubete() {
  draft.is_unread = false;
  Refresh();
}

void EventStoryRefineWindow::TapUnread() {
  draft.is_unread ^= true;
  Refresh();
}

void EventStoryRefineWindow::ResetShiborikomi() {
  draft.ResetShibori();
  Refresh();
}

void EventStoryRefineWindow::OnDecideButton() {
  // The check must be settled before the copy, as the chapter screen lights its filter button by
  // it. The copy in turn comes before the callback, which saves and applies the player's filter.
  draft.SetShiboriCheck();
  DataManager::event_scenario_shibori() = draft;
  closeCallback();
  Dismiss();
}

}  // namespace velumen
