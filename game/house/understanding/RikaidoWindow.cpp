/*
 * Asks how many chances to spend and reports the answer to the callback given to `Ask`. `Ask`
 * clears what an earlier opening left, lets the virtual `Begin` set the first count and opens the
 * window; `SetData` then fills it for each count.
 */
#include "game/house/understanding/RikaidoWindow.h"

#include <algorithm>

#include "engine/draw/Screen.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "game/core/words/TextColors.h"
#include "game/data/player/house/WizardsHouseInfo.h"
#include "game/resources/language/Localized.h"
#include "game/resources/sound/AudioManager.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/deals/ShopDialog.h"
#include "game/ui/widgets/CountChooser.h"

namespace velumen {
namespace {

const Registered<RikaidoWindow, RikaidoWindow2> registered;

}  // namespace

int RikaidoWindow::HeldChances() { return DataManager::wizards_house_info().understanding_reset_count; }

void RikaidoWindow::Ask(Callback<int> use) {
  on_use = std::move(use);
  on_cancel = {};
  isRikaidoTutorial = false;
  Begin();
  Open();
}

void RikaidoWindow::OpenInTutorial() {
  Ask({});
  // Set after `Ask`, which clears it.
  isRikaidoTutorial = true;
}

void RikaidoWindow::AllowCancel(Callback<> cancelled) { on_cancel = std::move(cancelled); }

Vec2 RikaidoWindow::CancelPoint() const { return ToScreen(*cancelButton); }

void RikaidoWindow::SetData(int chances) {
  useItemCount = chances;
  // With 1 held and 1 wanted, 0 are left and the button is lit. With none held, -1 are left: the
  // line shows a red 0 and the button is not lit.
  const int left = HeldChances() - chances;
  detailText->SetText(Localized("RIKAIDO_UPDATE_MESSAGE", chances));
  heldLine->Show(Localized("HOUSE_REFILLS_HELD"), HeldChances(), std::max(left, 0));
  if (left < 0) heldLine->Node().Child("after")->Find<Label>()->SetText(Util::ToRed("0"));
  LightButton(useButton, left >= 0);
}

void RikaidoWindow::OnUse() {
  if (isRikaidoTutorial) return;
  Close();
  on_use(useItemCount);
}

void RikaidoWindow::OnCancel() {
  // In the guide this waits for `AllowCancel`; the curtain stays without effect even then.
  if (isRikaidoTutorial && !on_cancel.OwnerLives()) return;
  isRikaidoTutorial = false;
  Close();
  // Emptied before the call, so it comes once and may itself set a new one.
  std::exchange(on_cancel, {})();
}

void RikaidoWindow::OnTapCurtain() {
  if (isRikaidoTutorial) return;
  AudioManager::Instance()->PlaySe(CommonSE::cancel);
  OnCancel();
}

void RikaidoWindow2::Begin() {
  chooser->SetRange(1, std::min(remainUseCount, HeldChances()));
  chooser->SetValue(1);
  SetData(1);
}

void RikaidoWindow2::SetData(int chances) {
  RikaidoWindow::SetData(chances);
  raisesLine->Show(Localized("HOUSE_RAISES_LEFT"), 0, chances);
}

void RikaidoWindow2::OnTapPlusMinusButton() { SetData(chooser->Value()); }

}  // namespace velumen
