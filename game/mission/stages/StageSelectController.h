#pragma once

#include <span>

#include "engine/templates/Link.h"
#include "engine/time/Tween.h"
#include "game/data/player/missions/MissionSelectInfo.h"

namespace velumen {

class Image;
class Label;

/// One stage, as a lantern. A tap sets out for it.
class StageController : public Component {
 public:
  /// It hangs there, on a thread from beyond the screen.
  void Show(MissionStageId stage, Vec2 at, float scale);
  void ShowChance(bool on);

  MissionStageId StageId() const { return stageId; }
  Link<Object> button{this, "stageButton"};

 private:
  void OnStageButton();

  Link<Image> stageImage{this, "picture"}, lantern{this, "lantern"}, namePlate{this, "plate"};
  Link<Label> stageName{this, "stageName"}, stageTime{this, "stageTime"};
  Link<Object> timeTextObj{this, "time"}, chanceMark{this, "chanceMark"}, chanceGlow{this, "chanceGlow"},
      swinging{this, "swinging"};
  Operation tap{this, "OnStageButton", &StageController::OnStageButton};
  MissionStageId stageId{};
};

/// A page of one to five stages.
class StageSelectController : public Component {
 public:
  void SetStage(std::span<const MissionSelectInfo::Stage> stages, MissionStageId chanceStageId);
  void HideChanceTexts();
  bool Has(MissionStageId stage) const;
  Ref<Object> FirstButton() const { return stageControllers.front()->button; }

 private:
  std::vector<Ref<StageController>> stageControllers;
  Tween chance_to_come;
};

}  // namespace velumen
