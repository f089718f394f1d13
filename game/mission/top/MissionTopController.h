/*
 * Declares the controller of the mission area's top screen. Outside code can show it, stop its
 * animations or begin the tutorial, and the rest is reached through the named operations that the
 * buttons use. The links tie members to objects of the screen by name, and the few plain fields at
 * the end hold what lasts between calls.
 */
#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "engine/time/Tween.h"
#include "game/data/Ids.h"

namespace velumen {

class Image;
class Label;
class MiniStand;
class QxButton;

class QxMiniKyara;

/// The first part of the mission area: the two roads, and the player's standing in the week's league.
class MissionTopController : public Component {
 public:
  /// Each time it is shown.
  void InitMissionTop();
  // Public so that the bubbles can also be stopped from outside. Calling it when nothing is
  // running does no harm.
  void StopAnimations();
  /// The beginning of the guide to the first battle.
  void OpenTutorial(const Ref<Object>& parent);

 private:
  void ShowRoads();
  void ShowLeague();
  void LayOutLeague();
  Routine CountDownLeague();
  // `chance` is a default id when no rival chance was looked up.
  void MoveToStages(MissionStageId chance);

  void OnVisitation();
  void OnTraining();
  void ChangeLeagueField();
  void OnLeagueRewardButton();
  void HelpButton();
  void LeagueRuleButton();

  Link<QxButton> visitationButton{this, "visitationButton"};
  Link<Object> sparringButton{this, "sparringButton"}, visitationMask{this, "visitationMask"};
  Link<Object> moth{this, "moth"}, mothStand{this, "mothStand"}, roads{this, "roads"};
  Link<Image> mothBooth{this, "mothBooth"};
  Link<Label> mothNews{this, "mothNews"};
  Link<MiniStand> champion{this, "champion"};
  Links<Image> fukidashiObjects{this, "bubble"};

  // `defaultObj` is visible only while the panel is unfolded, and `smallClassImage` only while it
  // is folded.
  Link<Object> leagueTrans{this, "league"}, defaultObj{this, "unfolded"}, leagueTriangle{this, "triangle"};
  Link<Object> scorePos{this, "score"}, scoreGauge{this, "scoreGauge"},
      leagueRewardButtonPos{this, "leagueRewardButton"};
  Link<Image> leagueCrownImage{this, "crown"}, smallClassImage{this, "smallClass"}, scoreBar{this, "fill"};
  Link<Label> classText{this, "classText"}, smallClassText{this, "smallClassText"},
      scoreText{this, "scoreText"};
  // `leagueFinishTimeText` and `aggregatingText` exclude each other: the countdown shows the first
  // until the week ends, then the second.
  Link<Label> nextScoreText{this, "nextScore"}, leagueFinishTimeText{this, "finishTime"};
  Link<Object> aggregatingText{this, "aggregating"};

  // The text and the method pointer are separate, so renaming a method doesn't rename the
  // operation.
  Operation visit{this, "OnVisitation", &MissionTopController::OnVisitation};
  Operation spar{this, "OnTraining", &MissionTopController::OnTraining};
  Operation fold{this, "ChangeLeagueField", &MissionTopController::ChangeLeagueField};
  Operation rewards{this, "OnLeagueRewardButton", &MissionTopController::OnLeagueRewardButton};
  Operation help{this, "HelpButton", &MissionTopController::HelpButton};
  Operation rules{this, "LeagueRuleButton", &MissionTopController::LeagueRuleButton};

  bool isDefault = true;  ///< the league's panel is unfolded
  // The bubbles' endless loops, kept because they stop only when killed. ShowRoads refills the
  // list after emptying it.
  std::vector<Tween> zoomAnimationList;
  // The handle of the one countdown routine, needed to stop it before another starts.
  Running countdown;
};

}  // namespace velumen
