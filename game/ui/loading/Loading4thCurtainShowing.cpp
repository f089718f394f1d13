/*
 * Registers a showing of the closed curtain.
 */
#include "engine/templates/Showing.h"
#include "engine/templates/Template.h"
#include "game/ui/loading/Loading4thCurtain.h"

namespace velumen {
namespace {

const Showing curtain("Loading4thCurtain", [](Object& stage) {
  const Ref<Loading4thCurtain> veil = Instantiate<Loading4thCurtain>(&stage);
  // Has to exist before `Show`, which looks for the instance and otherwise starts no particles.
  Instantiate<LoadingView>(&stage);
  veil->Show();
});

}  // namespace
}  // namespace velumen
