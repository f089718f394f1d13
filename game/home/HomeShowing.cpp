#include "engine/templates/Showing.h"
#include "engine/templates/Template.h"
#include "game/data/player/HomeScreenDisplayInfo.h"

namespace velumen {
namespace {

void OpenHome(Object& stage) { Instantiate("HomeScene", stage.Parent()); }

const Showing home("Home", OpenHome);

}  // namespace
}  // namespace velumen
