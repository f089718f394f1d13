#include "game/workbench/Visit.h"

namespace velumen {
namespace {

// On his way home a player skips the stories that he meets.
const Visit::Guide guide([](Visit& visit) {
  return Visit::IsIn("Story") && visit.TapAny({"rewardOkButton", "lantern1", "menu_button"});
});

}  // namespace
}  // namespace velumen
