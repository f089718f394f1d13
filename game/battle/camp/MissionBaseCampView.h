#pragma once

#include "engine/templates/Link.h"

namespace velumen {

class BattleOutcome;
class CanvasGroup;
class DigitRow;
class Image;
class Label;
class MissionCharactersView;
class MissionDisasterStartCutIn;
class MissionEffectIcon;
class MissionLeaderSkillCutInView;

/// Back in the camp: won, lost or to be continued, and the score.
class MissionBaseCampResultView : public Component {
 public:
  void Initialize();
  void PlayAnimation();

 private:
  Link<BattleOutcome> outcome{this, "outcome"};
  Link<CanvasGroup> score{this, "score"};
  Link<DigitRow> scoreNum{this, "scoreNum"};
  Link<Object> highScore{this, "highScore"};
};

/// The first picture of a battle and its last: the band with the stage, a Disaster's entrance, the leader's
/// skill; and at the end the outcome.
class MissionBaseCampView : public Component {
 public:
  /// "mission_start_butai_3", the picture of the battle's place; empty if it has none.
  static std::string StagePictureName();

  void Initialize(const Ref<MissionCharactersView>& characters);
  void PlayAnimation();
  void SkipToResult();
  void HideBaseCampResult() { baseCampResultView->Node().SetActive(false); }

 private:
  void InitStartBand();
  void PlayStartBand();
  void ShowResult();

  Link<Image> backgroundImage{this, "backgroundImage"},
      leaderSkillBlackCurtainImage{this, "leaderSkillBlackCurtainImage"};
  PictureList backgrounds{this, "backgrounds"};  // by night, and after a win
  Link<Object> opening{this, "opening"}, mahoujinParent{this, "mahoujinParent"};
  Link<MissionLeaderSkillCutInView> leaderSkillCutInView{this, "leaderSkillCutInView"};
  Link<MissionBaseCampResultView> baseCampResultView{this, "baseCampResultView"};
  Link<Object> missionStartBand{this, "missionStartBand"}, firstWord{this, "firstWord"},
      secondWord{this, "secondWord"};
  Link<CanvasGroup> bandPaper{this, "bandPaper"}, stagePicture{this, "stagePicture"},
      infoCanvasGroup{this, "infoCanvasGroup"};
  Link<Image> missionStartStageImage{this, "missionStartStageImage"}, weatherImage{this, "weatherImage"};
  Link<Label> placeText{this, "placeText"}, weatherText{this, "weatherText"};
  Links<MissionEffectIcon> effectIcon{this, "effectIcon"};
  PictureList weatherSprite{this, "weatherSprite"}, paramSprite{this, "paramSprite"};
  Ref<Object> leaderSkillMahoujinParticle;
  Ref<MissionDisasterStartCutIn> disasterStartCutIn;
};

}  // namespace velumen
