#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/data/KuniType.h"
#include "game/training/model/Records.h"

namespace velumen {
class CanvasGroup;
class Image;
class Label;
}  // namespace velumen

namespace velumen::Ikusei {

/// The word of a lesson that failed, under a heart that tears.
class CommuFailedCutIn : public Component {
 public:
  static constexpr float kDuration = 2.6f;

  void Play();
  void SkipAnimation() { playing.Complete(); }

 private:
  Link<CanvasGroup> canvasGroup{this, "canvasGroup"};
  Links<CanvasGroup> letters{this, "letter"};
  Links<Image> hearts{this, "heart"};  // left, right
  Tween playing;
};

/// The opening of a run: curtains part on the spot while its name slides through.
class ScenarioStartCutIn : public Component {
 public:
  Task Show(std::string bgName, KuniType kuni, std::string spotName);

 private:
  Link<Image> bg{this, "bg"};
  Links<Object> curtains{this, "curtain"};  // the rear two first
  Links<Object> lines{this, "line"};
  Link<Label> spotText{this, "spotText"};
  Link<Image> emblem{this, "emblem"};
};

/// The banners and bursts that mark the rhythm of a run. Places put their own cut-ins below it.
class CutInView : public Component {
 public:
  Link<ScenarioStartCutIn> scenarioStart{this, "scenarioStart"};
  Link<CommuFailedCutIn> commuFailed{this, "commuFailed"};

  Task ShowTurnStartCutIn(int remainingTurn, float showDuration);
  Task ShowSubTurnStartCutIn(float showDuration);
  /// The first part has none.
  Task ShowPartStart(int partNum);
  Task ShowPartEnd(int partNum);

  /// The circle turns behind the partner; his skill's name gives way to what it does.
  void AnimateSkillCutIn(const SkillCutInInfo& skill);
  void SetSkillCutInPaused(bool paused);
  void HideSkillCutIn();

  /// The fan snaps open and its word lands.
  void ShowSuccess(bool great);
  /// Also ends the failure's cut-in.
  void HideResultCutIn();

 private:
  Task ShowBanner(std::string text, float showDuration);
  Task ShowPartBreak(int partNum, std::string key);

  Link<CanvasGroup> turnStartCutIn{this, "turnStartCutIn"};
  Link<Label> turnStartCutInText{this, "turnStartCutInText"};

  Link<CanvasGroup> partBreak{this, "partBreak"};
  Link<Object> partRosette{this, "partRosette"};
  Link<Label> partNumText{this, "partNumText"};
  Link<Label> partWord{this, "partWord"};

  Link<CanvasGroup> skillParticle{this, "skillParticle"};
  Link<Image> magicCircle{this, "magicCircle"};
  Link<CanvasGroup> skillTextParent{this, "skillTextParent"};
  Link<Label> skillNameText{this, "skillNameText"};
  Link<Label> skillDescriptionText{this, "skillDescriptionText"};
  Tween skillCutInSeq;

  Link<CanvasGroup> success{this, "success"};
  Link<Object> greatGlory{this, "greatGlory"};
  Link<Image> fan{this, "fan"};
  Link<Image> word{this, "word"};
  Tween successSeq;
};

}  // namespace velumen::Ikusei
