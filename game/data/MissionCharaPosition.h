#pragma once

namespace velumen {

/// Where a mini character stands in a mission.
enum class MissionCharaPosition : int { none, sky, land, marine, leader };

}  // namespace velumen
