#include "game/event/rewards/MissionEventScoreRewardWindow.h"

#include "engine/text/Label.h"

namespace velumen {
namespace {

const Registered<MissionEventScoreRewardWindow> registered;

}  // namespace

}  // namespace velumen
