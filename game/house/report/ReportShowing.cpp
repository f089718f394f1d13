/*
 * Registers a showing that calls `SkipFirstVisits` on the sample game and then opens the report
 * window on its stage.
 */
#include "engine/Engine.h"
#include "engine/templates/Showing.h"
#include "game/home/Features.h"
#include "game/workbench/SampleGame.h"

namespace velumen {
namespace {

const Showing report("SageReport", [](Object& stage) {
  Service<SampleGame>().SkipFirstVisits();
  OpenHomeWindow("CreateProfileTexture", &stage);
});

}  // namespace

}  // namespace velumen
