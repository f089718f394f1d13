/*
 * Lets the player pick one wizard from a roster and reports the pick only on OK. Init and ReInit
 * both go through Fill, which hands the roster a tap handler; a tap merely moves the mark and
 * `saveCharaId`. `isReInit` decides whether OK also dismisses the window.
 */
#include "game/cooking/guests/CharacterSelectWindow.h"

#include "engine/templates/Registered.h"
#include "game/cooking/common/CookingTutorial.h"
#include "game/cooking/common/DishViews.h"
#include "game/cooking/guests/WizardRoster.h"
#include "game/resources/language/Localized.h"

namespace velumen {
namespace {

const Registered<CharacterSelectWindow> registered;

}  // namespace

void CharacterSelectWindow::Init(CharaId chara, Callback<CharaId> chosen) {
  Fill(chara, std::move(chosen));
  Present();
}

void CharacterSelectWindow::ReInit(CharaId chara, FoodId food, Taste taste, Callback<CharaId> chosen,
                                   Callback<> closing) {
  isReInit = true;
  // Hung on the dismissal rather than on OK, so the opener hears of it however the window goes.
  OnDismiss.Add(std::move(closing));
  reSelectView->SetActive(true);
  fans->ShowFans(food, taste);
  Fill(chara, std::move(chosen));
  Open({this, &CharacterSelectWindow::OpenTutorial});
}

void CharacterSelectWindow::Fill(CharaId chara, Callback<CharaId> chosen) {
  executeCallback = std::move(chosen);
  roster->Fill(WizardRoster::For::Meal, {this, [this](CharaId tapped) {
                                           CookingTutorial::Advance();
                                           SetCharaid(tapped);
                                         }});
  // Has to follow the roster's Fill, because Mark reaches only cells that exist.
  SetCharaid(chara);
}

void CharacterSelectWindow::SetCharaid(CharaId chara) {
  saveCharaId = chara;
  roster->Mark([chara](CharaId each) { return each == chara; });
}

void CharacterSelectWindow::OnOkButton() {
  // The choice is reported before the dismissal, so `chosen` has run by the time `closing` comes.
  executeCallback(saveCharaId);
  if (isReInit) Dismiss();
}

void CharacterSelectWindow::OpenTutorial() {
  using namespace CookingTutorial;
  if (!IsDue()) return;
  // CellOf needs a filled roster, which ReInit sees to before it opens the window.
  const Ref<Object> guest = roster->CellOf(CharaId::roland);
  Continue({{.serifu = Localized("COOKING_MINIGAME_CHARACTER_SELECT_SERIFU"),
             .mini_pos = {-214, -572},
             .arrow_pos = Below(guest),
             .serifu_pos_ref = PosRef::up,
             .highlight_images = {guest},
             .restrict_tap_highlight = true},
            {.arrow_pos = Above(okButton),
             .arrow_pos_ref = PosRef::down,
             .highlight_images = {okButton},
             .return_all_images = true,
             .restrict_tap_highlight = true}},
           Node());
}

}  // namespace velumen
