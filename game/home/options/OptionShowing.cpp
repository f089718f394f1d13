/*
 * Registers two showings of the settings window: as it opens, and with its list scrolled to
 * vertical position 0.
 */
#include "engine/lists/ScrollView.h"
#include "engine/templates/Showing.h"
#include "game/home/Features.h"

namespace velumen {
namespace {

const Showing top("OptionWindow", [](Object& stage) { OpenHomeWindow("OptionWindow", &stage); });

const Showing foot("OptionWindowFoot", [](Object& stage) {
  OpenHomeWindow("OptionWindow", &stage)->Node().FindBelow<ScrollView>()->SetVerticalPosition(0);
});

}  // namespace
}  // namespace velumen
