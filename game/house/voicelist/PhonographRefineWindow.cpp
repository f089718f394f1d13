/*
 * Edits the voice list's filter on a private copy and hands it over only on OK. Init builds a chip
 * for each release year, takes the copy and shows it; each tap changes the copy and ends in
 * ResetTab, which repaints the buttons from it. Leaving without OK therefore drops the ticks.
 */
#include "game/house/voicelist/PhonographRefineWindow.h"

#include <algorithm>
#include <set>

#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "game/data/tables/house/PhonographTables.h"
#include "game/resources/language/Localized.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/buttons/QxTabButton.h"

namespace velumen {
namespace {

const Registered<PhonographRefineWindow> registered;

constexpr float kRoundTheBody = 264;

// A set gives each year once and in ascending order, which is also the order in which the chips
// are made. Rows with year 0 add none.
std::set<int> ReleaseYears() {
  std::set<int> years;
  for (const PhonographVoiceTable::Info& row : DataManager::phonographVoiceTable().GetDict()) {
    if (row.release_year != 0) years.insert(row.release_year);
  }
  return years;
}

}  // namespace

void PhonographRefineWindow::Init(Callback<> confirmed, bool yearActive) {
  detailCallback = std::move(confirmed);
  yearButtonObj->SetActive(yearActive);
  for (const int year : yearActive ? ReleaseYears() : std::set<int>()) {
    const auto chip = yearShiboriButtons[year] =
        yearShiboriButton.Make<QxTabButton>(allyearTabButton->Node().Parent());
    chip->Node().name = Format("year{0}", year);
    chip->Node().FindBelow<Label>()->SetText(
        Localized("HOME_GAME_MAGIC_HOUSE_PHONOGRAPH_RELEASE_YEAR", year));
    chip->Button()->OnClick.Add(this, [=, this] { OnYearButton(year); });
    DataManager::phonographShibori().SetYearDic(year);
  }
  // Copied after the loop, so that the copy includes what SetYearDic did for each year on offer.
  cacheShiboriInfo = DataManager::phonographShibori();
  ResetTab();
  sheet->place.SetHeight(body->place.Size().y + kRoundTheBody);
  Present();
}

void PhonographRefineWindow::ResetTab() {
  for (const int i : {0, 1}) {
    getButtons[i]->SetTab(cacheShiboriInfo.get[i]);
    favoriteButtons[i]->SetTab(cacheShiboriInfo.favorite[i]);
  }
  allyearTabButton->SetTab(cacheShiboriInfo.year_subete);
  for (const auto& [year, chip] : yearShiboriButtons) chip->SetTab(cacheShiboriInfo.year_shibori[year]);
}

// At most one of the pair is on, and both may be off. From {true, false}, a tap on index 1 gives
// {false, true}; a second tap gives {false, false}.
void PhonographRefineWindow::Toggle(Flags<2>& pair, int index) {
  pair[index] = !pair[index];
  if (pair[index]) pair[1 - index] = false;
  ResetTab();
}

// Every year, and none, are the same as "all". Only the years on offer count: a saved filter may name others.
void PhonographRefineWindow::OnYearButton(int year) {
  OrderedMap<int, bool>& ticks = cacheShiboriInfo.year_shibori;
  const bool tick = ticks[year] = !ticks[year];
  // With years 1 and 2 on offer, ticking 1 and then 2 makes both true and ends in "all"; so does
  // unticking the only ticked one.
  if (std::ranges::all_of(yearShiboriButtons, [&](const auto& other) { return ticks[other.first] == tick; }))
    return OnAllYearButton();
  cacheShiboriInfo.year_subete = false;
  ResetTab();
}

void PhonographRefineWindow::OnAllYearButton() {
  OrderedMap<int, bool>& ticks = cacheShiboriInfo.year_shibori;
  // Clears years without a chip as well, so no unseen tick of a saved filter survives.
  for (auto year = ticks.begin(); year != ticks.end(); ++year) year.value() = false;
  cacheShiboriInfo.year_subete = true;
  ResetTab();
}

void PhonographRefineWindow::OnResetButton() {
  cacheShiboriInfo.Reset();
  ResetTab();
}

void PhonographRefineWindow::OnOkButton() {
  // The filter must be in place before the callback, because the voice list rebuilds itself from
  // it there.
  DataManager::phonographShibori() = cacheShiboriInfo;
  detailCallback();
  Dismiss();
}

}  // namespace velumen
