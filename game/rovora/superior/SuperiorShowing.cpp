/*
 * Registers a showing that stages a won battle, with 104,260 damage against 100,000 HP, and plays
 * it on until the skip button can be touched.
 */
#include "engine/templates/Showing.h"
#include "game/rovora/climbing/StagedClimb.h"
#include "game/rovora/superior/RovoraSuperiorDisasterBattle.h"
#include "game/rovora/superior/SuperiorSamples.h"

namespace velumen {
namespace {

const Showing tower_battle("TowerBattle", [](Object& stage) {
  const SampleLastBattle fought(100'000, 104'260);
  Instantiate<RovoraSuperiorDisasterBattle>(&stage)->Battle(fought.info, fought.result,
                                                            fought.info.charaRowIdList, {});
  // In the game the curtain hides its preparation.
  PlayClimbUntilTouchable("skipButton");
});

}  // namespace
}  // namespace velumen
