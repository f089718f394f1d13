/*
 * Registers the reward window's class; its content is filled in from outside.
 */
#include "game/event/rewards/MissionEventScoreRewardWindow.h"

#include "engine/text/Label.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen {
namespace {

const Registered<MissionEventScoreRewardWindow> registered;

}  // namespace

}  // namespace velumen
