/*
 * Shows by their sprites which of the system buttons are on, and blocks or greys them when they
 * may not be used. The mode itself is not kept here, so callers must report each change.
 */
#include "game/training/turn/SystemButtonsView.h"

#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Image.h"
#include "game/training/turn/ActionButtonsView.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen::Ikusei {

namespace {

const Registered<SystemButtonsView> registered;

void LightSystemButton(const QxButton& button, const std::string& icon, bool on) {
  button.TargetImage()->SetSprite(on ? "round_main" : "round_second");
  // The prefix alone tells the two looks apart: "auto" gives ui_ink_auto when on and ui_auto when
  // off.
  button.Node().Child("icon")->Find<Image>()->SetSprite((on ? "ui_ink_" : "ui_") + icon);
}

}  // namespace

void SystemButtonsView::SetAuto(bool isAuto) { LightSystemButton(*autoButton, "auto", isAuto); }
void SystemButtonsView::SetSkip(bool isSkip) { LightSystemButton(*skipButton, "skip", isSkip); }
void SystemButtonsView::SetLog(bool isOpen) { LightSystemButton(*logButton, "log", isOpen); }
void SystemButtonsView::SetTakesTouches(bool on) { Node().Find<CanvasGroup>()->SetTakesTouches(on); }

void SystemButtonsView::SetEnabledAutoButton(bool enabled) {
  autoButton->SetEnabled(enabled);
  SetGrey(autoButton->Node(), !enabled);
}

}  // namespace velumen::Ikusei
