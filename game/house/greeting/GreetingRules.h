#pragma once

#include "game/data/VoiceType.h"

namespace velumen {

class RandomSource;

/// Whether somebody greets this time. The draw is as fine as `percent` has decimals.
bool CheckShowGreeting(float percent, RandomSource& dice);

/// By the hour of the player's own clock.
VoiceType GreetingVoiceType(int hour);

}  // namespace velumen
