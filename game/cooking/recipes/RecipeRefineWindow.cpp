/*
 * Lets the player change the recipe filter on a copy and writes it back only on confirmation. Init
 * copies the shared filter into `draft`; a tap on a chip changes `draft` and then calls Draw,
 * which sets the chips anew from it. Until OnOkButton runs, the recipe list's filter stays as it
 * was.
 */
#include "game/cooking/recipes/RecipeRefineWindow.h"

#include "engine/templates/Registered.h"
#include "game/cooking/guests/WizardRoster.h"
#include "game/cooking/rules/RecipeFilter.h"
#include "game/data/tables/characters/CharacterInfoTable.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/buttons/QxTabButton.h"

namespace velumen {
namespace {

const Registered<RecipeRefineWindow> registered;

// Needs kCount + 1 chips, as value n has chips[n] and chips[0] means "all". An open group lights
// chips[0] alone, though it may admit each value.
template <std::size_t kCount>
void DrawGroup(const std::vector<Ref<QxTabButton>>& chips, const Flags<kCount>& group) {
  chips[0]->SetTab(IsOpen(group));
  for (std::size_t value = 1; value <= kCount; ++value)
    chips[value]->SetTab(!IsOpen(group) && group.Admits(value));
}

}  // namespace

void RecipeRefineWindow::Init(Callback<> saved) {
  onOK = std::move(saved);
  draft = DataManager::cooking_recipe_shibori();
  roster->Fill(WizardRoster::For::Filter, {this, [this](CharaId wizard) {
                                             TapWizard(draft, wizard);
                                             Draw();
                                           }});
  for (const KuniType country : kWizardCountries) {
    roster->ChipOf(country)->Button()->OnClick.Add(this, [this, country] {
      TapCountry(draft, country);
      Draw();
    });
  }
  Draw();
  OnTabButton(kCharacters);
  Present();
}

// A whole country lights its own chip, and its wizards lose their marks in `singles` so that they
// do not light as well. With everybody admitted the country chips stay dark too. The test for a
// whole country reads `draft`, so clearing `singles` cannot sway it.
void RecipeRefineWindow::Draw() {
  RecipeShibori singles = draft;  // those who are chosen by themselves, not with their country
  for (const KuniType country : kWizardCountries) {
    const bool is_whole = HasWholeCountry(draft, country);
    roster->ChipOf(country)->SetTab(is_whole && !HasEverybody(draft));
    // Ids start at 1 and indexes at 0, so wizard 1 is at index 0; Admits takes the id itself.
    for (const CharaId wizard : WizardsOf(country))
      singles.kyara_shibori[static_cast<int>(wizard) - 1] &= !is_whole;
  }
  roster->Mark([&](CharaId wizard) { return singles.kyara_shibori.Admits(wizard); });
  DrawGroup(tasteButtons, draft.taste_shibori);
  DrawGroup(cooktoolButtons, draft.cooktook_shibori);
  DrawGroup(cooktypeButtons, draft.cooktday_shibori);
}

void RecipeRefineWindow::OnTabButton(Tab tab) {
  // OnResetButton goes by this, so a reset clears the page in view and leaves the other's choices.
  saveTabId = tab;
  for (const Tab each : {kCharacters, kRecipe}) {
    selectTab[each]->SetTab(each == tab);
    pages[each]->SetActive(each == tab);
  }
}

void RecipeRefineWindow::SetTaste(int value) {
  TapValue(draft.taste_shibori, value);
  Draw();
}

void RecipeRefineWindow::SetCookware(int value) {
  TapValue(draft.cooktook_shibori, value);
  Draw();
}

void RecipeRefineWindow::SetDay(int value) {
  TapValue(draft.cooktday_shibori, value);
  Draw();
}

void RecipeRefineWindow::OnResetButton() {
  saveTabId == kCharacters ? draft.ResetCharacters() : draft.ResetRecipe();
  Draw();
}

void RecipeRefineWindow::OnOkButton() {
  // The shared filter is set before onOK, because the list's callback draws from it, and Dismiss
  // comes last, as it has the list opened again.
  DataManager::cooking_recipe_shibori() = draft;
  draft.SaveShibori();
  onOK();
  Dismiss();
}

}  // namespace velumen
