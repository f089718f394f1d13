/*
 * Draws the panel of the Adventure place and the window that swaps a book. AdventureTerminal keeps
 * no selection: it fires OnBook with a slot, and its owner calls Show with the run and the new
 * selection, from which everything is drawn again. AdventureReplaceWindow does hold its own
 * choice, and passes it to a callback when the OK button is clicked.
 */
#include "game/training/places/adventure/AdventureTerminal.h"

#include "engine/draw/Image.h"
#include "engine/templates/Style.h"
#include "engine/text/Label.h"
#include "game/resources/language/Localized.h"
#include "game/training/model/IkuseiScreenUtil.h"
#include "game/training/model/IkuseiSoundManager.h"
#include "game/training/places/kit/PlaceWidgets.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen::Ikusei {

namespace {
const Registered<AdventureBook, AdventureBonuses, AdventureTerminal, AdventureReplaceWindow> registered;
}

std::string CoverOf(AdventureDataManager::BookType type) { return Format("tale_book_{0}", ToInt(type)); }

void AdventureBook::Show(AdventureDataManager::BookType type, int pages, int most) {
  cover->SetSprite(CoverOf(type));
  pageImage->SetSprite(pages == most ? "row_chosen" : "row_night_plain");
  pageText->SetText(Localized("ADVENTURE_PAGES", pages, most));
  pageText->SetColor(StyleColor(pages == most ? "inkOnAmber" : "cream"));
}

void AdventureBook::SetSelected(bool on) {
  selectingImage->SetActive(on);
  // A chosen book stands 36 units higher than the others.
  cover->Node().place.SetAnchoredY(on ? 56 : 20);
}

void AdventureBonuses::Show(const AdventureDataManager::Bonuses& bonuses) {
  none->SetActive(bonuses.empty());
  // The cells of the previous selection go first, or each Show would add to them.
  for (const Ref<Object>& old : row->Children()) old->Destroy();
  for (const auto& [type, points] : bonuses) {
    const Ref<Object> cell = bonus.Make(row);
    const bool is_trait = type == ParamType::None;
    cell->FindBelow<Image>()->SetSprite(is_trait ? "thing_jewel"
                                                 : IkuseiUtil::LessonPicture("lesson_", type));
    cell->FindBelow<Label>()->SetText(is_trait ? Localized("ADVENTURE_TRAIT") : Format("+{0}", points));
  }
}

void AdventureTerminal::Build() {
  // 500 by 100 makes five segments. Checking the size means that a repeated Build adds none.
  while (std::ssize(segments) <
         AdventureDataManager::MaxExpressionGauge / AdventureDataManager::kGaugePerEffect)
    segments.push_back(hundred.Make(hundreds));
  for (int slot = 0; slot < std::ssize(books); ++slot)
    books[slot]->Node().Find<QxButton>()->OnClick.Add(this, [this, slot] { OnBook.Fire(slot); });
}

void AdventureTerminal::Show(const AdventureDataManager& run,
                             const AdventureDataManager::Selection& selection) {
  const int gauge = run.GetAfterExpressionNum(selection);
  const bool is_special = run.IsActiveExpression500Effect();
  for (int i = 0; i < std::ssize(segments); ++i) {
    // Each segment shows its own hundred. A gauge of 250 gives 2.5, 1.5, 0.5, -0.5 and -1.5, so
    // two are full, the third is half full and the rest are empty.
    segments[i]
        ->Child("bar/fill")
        ->Find<Image>()
        ->SetFillAmount(static_cast<float>(gauge) / AdventureDataManager::kGaugePerEffect - i);
    // Hundreds count from 1 and segments from 0. The special period lights all of them.
    segments[i]->Child("glow")->Find<Image>()->SetSprite(
        is_special || run.IsEffectRunning(i + 1) ? "flame_on" : "flame_off");
  }
  bool has_empty_book = false;
  for (int slot = 0; slot < std::ssize(books); ++slot) {
    books[slot]->Show(run.TypeOf(slot), run.Pages(slot), run.MaxPages(run.TypeOf(slot)));
    books[slot]->SetSelected(std::ranges::count(selection, slot) > 0);
    // Pages gives 0 for a completed book too, so this only decides whether the replace button is
    // shown; CanReplace decides whether it is available.
    has_empty_book |= run.Pages(slot) == 0;
  }
  prompt->Node().SetActive(selection.empty());
  prompt->SetText(Localized(is_special ? "ADVENTURE_OVERFLOWS" : "ADVENTURE_PICK"));
  completeBonus->Node().SetActive(!selection.empty());
  specialBonus->Node().SetActive(!selection.empty());
  completeBonus->Show(run.CompleteBonuses(selection));
  specialBonus->Show(run.SpecialBonuses(selection));

  const auto panel = Node().Find<PlacePanel>();
  panel->SetGauge(gauge, AdventureDataManager::MaxExpressionGauge);
  SetAvailable(*panel->mainButton, run.CanComplete(selection));
  SetAvailable(*panel->secondButton, run.CanReplace(selection));
  // Without a selection there is nothing to price, so an empty cost is shown and CompleteCost is
  // not asked.
  ShowCost(*panel->mainButton, selection.empty() ? CommandCost() : run.CompleteCost(selection));
  ShowCost(*panel->secondButton, run.ReplaceCost());
  panel->secondButton->Node().SetActive(has_empty_book);
}

void AdventureReplaceWindow::Show(const AdventureDataManager& run, int slot,
                                  Callback<AdventureDataManager::BookType> replace) {
  using enum AdventureDataManager::BookType;
  std::vector offered = {Small, Middle, Big};
  // Leaves the two other sizes in rising order: a middle book is offered small and big.
  std::erase(offered, run.TypeOf(slot));
  oldBook->Show(run.TypeOf(slot), 0, run.MaxPages(run.TypeOf(slot)));
  // The old book is only there to compare, so its button must not react.
  oldBook->Node().Find<QxButton>()->SetEnabled(false);
  for (int i = 0; i < std::ssize(newBooks); ++i) {
    newBooks[i]->Show(offered.at(i), 0, run.MaxPages(offered[i]));
    newBooks[i]->Node().Find<QxButton>()->OnClick.Add(this, [this, i] { Choose(i); });
  }
  SetAvailable(*okButton, false);
  // The sizes and the callback are copied, as the click comes after Show has returned. A chosen of
  // -1 has no entry, hence the button is unavailable until Choose sets one.
  okButton->OnClick.Add(this, [this, offered, replace] {
    replace(offered.at(chosen));
    Dismiss();
  });
  Present();
}

void AdventureReplaceWindow::Choose(int index) {
  IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameInteractionChoice);
  // Choosing the same book again takes the choice back.
  chosen = chosen == index ? -1 : index;
  for (int i = 0; i < std::ssize(newBooks); ++i) newBooks[i]->SetSelected(i == chosen);
  SetAvailable(*okButton, chosen >= 0);
}

}  // namespace velumen::Ikusei
