/*
 * Visits four icons of the menu in turn, checks that each one's window covers the icon, goes back,
 * and ends on the main screen once the training button is there.
 */
#include "game/workbench/Stretch.h"

namespace velumen {
namespace {

const Stretch registered({.name = "menu"}, [](Visit& visit) {
  visit.Tap("screenButton4");
  visit.See("menu");
  for (const auto& [icon, window] : {std::pair{"menuProfile", "profile"},
                                     {"menuLibrary", "library"},
                                     {"menuItems", "items"},
                                     {"menuOptions", "options"}}) {
    visit.Tap(icon);
    visit.Pause(2.5);
    visit.See(window);
    visit.Expect(!player::CanTouch(icon), "a window lies over the menu");
    visit.Back();
  }
  visit.Tap("screenButton0");
  visit.WaitFor("trainingButton");
});

}  // namespace
}  // namespace velumen
