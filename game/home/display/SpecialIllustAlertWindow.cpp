/*
 * Opens the notice only while its stored setting is 0. A box ticked at closing stores 1 and so
 * ends it for good; an unticked one stores nothing, and the notice comes again.
 */
#include "game/home/display/SpecialIllustAlertWindow.h"

#include "engine/controls/Toggle.h"
#include "game/core/preferences/PPKeys.h"
#include "game/core/preferences/Preferences.h"

namespace velumen {
namespace {

const Registered<SpecialIllustAlertWindow> registered;

}  // namespace

void SpecialIllustAlertWindow::OpenIfWanted(const Ref<Object>& parent) {
  if (Util::LoadInt(PPKeys::OpenSpecialIllustAlertWindow) == 0)
    Instantiate<SpecialIllustAlertWindow>(parent)->Open();
}

void SpecialIllustAlertWindow::CloseWindow() {
  if (checkButton->IsOn()) {
    Util::SaveInt(PPKeys::OpenSpecialIllustAlertWindow, 1);
    Util::Save();
  }
  Dismiss();
}

}  // namespace velumen
