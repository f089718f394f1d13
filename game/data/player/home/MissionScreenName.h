#pragma once

namespace velumen {

/// The parts of the screen "Mission".
enum class MissionScreenName : int { MissionTop, VisitationStageSelect, TrainingStageSelect };

}  // namespace velumen
