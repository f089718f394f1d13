/*
 * Puts every delayed call into one shared scope, so that one kill drops the planned cues of all
 * owners at once.
 */
#include "game/battle/rig/Timeline.h"

#include "engine/Engine.h"
#include "engine/time/Scope.h"
#include "engine/time/Tween.h"

namespace velumen {
namespace {

struct PlannedCues : Scope {};

}  // namespace

void PlayCues(Component* owner, const std::vector<Cue>& cues) {
  for (const Cue& cue : cues) {
    // The condition is read while planning, not when the time comes.
    if (cue.when) MissionUtil::DelayedCall(cue.at, {owner, cue.deed});
  }
}

void MissionUtil::DelayedCall(float waitTime, Callback<> action) {
  After(waitTime, std::move(action)).In(Service<PlannedCues>());
}

void MissionUtil::StopAllDelayedCall() { Service<PlannedCues>().KillTweens(); }

}  // namespace velumen
