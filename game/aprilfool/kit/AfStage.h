#pragma once

namespace velumen {

/// The three levels of the ghost hunt and of the sea fight.
enum class AfStage { Easy = 1, Normal, Hard };

/// The three older games move by so much a step, whatever the screen's frame rate.
inline constexpr float kAfStep = 1.0f / 60;

}  // namespace velumen
