/*
 * Ties three named operations to three help types, each of which opens its slides through the
 * shared help window, while the window's own opening and closing are left as `HomeGameWindow` has
 * them.
 */
#include "engine/templates/Registered.h"
#include "game/home/HomeGameWindow.h"
#include "game/ui/tutorials/HelpWindow.h"

namespace velumen {

/// Leads to the three sets of slides on training (ikusei).
class IkuseHelpWindow : public HomeGameWindow {
  void OpenGuide() { Util::OpenHelpWindow(Util::HelpType::IkuseiGuide); }
  void OpenSetting() { Util::OpenHelpWindow(Util::HelpType::IkuseiGuideSetting); }
  void OpenTips() { Util::OpenHelpWindow(Util::HelpType::IkuseiGuideTips); }

  Operation guide{this, "OpenGuide", &IkuseHelpWindow::OpenGuide};
  Operation setting{this, "OpenSetting", &IkuseHelpWindow::OpenSetting};
  Operation tips{this, "OpenTips", &IkuseHelpWindow::OpenTips};
};

namespace {

const Registered<IkuseHelpWindow> registered;

}  // namespace
}  // namespace velumen
