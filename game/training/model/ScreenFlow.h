#pragma once

#include "engine/objects/Callback.h"
#include "engine/time/Routine.h"
#include "game/training/model/Definitions.h"

namespace velumen::Ikusei {

/// Where the showing of a run stands. It lives with the run, but only the turn engine reads and writes it.
struct ScreenFlow {
  bool DuringPostPartEndApi = false;
  bool IsShowEndReleaseWindow = false;  ///< the player was told that the spot has closed
  bool ForceSkipTouchWait = false;
  BottomAreaType BottomArea = BottomAreaType::None;
  float EpisodePlaySpeed = 1;

  PartnerType SkillCutInPartner = PartnerType::None;
  bool IsFinishedSkillCutIn = false;
  bool IsFinishedParamGetAnimation = false;
  bool IsFinishedCommuResultCutIn = false;
  bool IsFinishedCharacteristicAdd = false;
  CutInState CommuPlayingAnimationState = CutInState::None;
  CutInState EpisodeStartCutInState = CutInState::None;
  Callback<> SpecialCommandSkipCutInPlateAction;

  Running auto_play, skill_cut_in, param_get_animation, commu_result_cut_in;
  Running characteristic_add, commu_playing_animation, episode_start_cut_in, item_use_notice;
};

}  // namespace velumen::Ikusei
