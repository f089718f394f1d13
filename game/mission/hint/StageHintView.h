#pragma once

#include "engine/templates/Link.h"
#include "game/data/player/missions/MissionStagePickInfo.h"

namespace velumen {

class CanvasGroup;
class Image;
class Label;

class StageBuffMarkView;

/// A stage's notice: ground and weather, the parameters that it favours, the trait that counts most.
class StageHintView : public Component {
 public:
  /// Of the battle that `story_to_read` names.
  void Show();

  /// What the guides point at.
  Link<Object> favours{this, "favours"};

 private:
  Link<Image> stageIcon{this, "stageIcon"}, placeImage{this, "placeImage"},
      weatherImage{this, "weatherImage"};
  Link<Image> characteristic{this, "trait"};
  Link<Label> stageNameText{this, "stageName"}, areaNameText{this, "areaName"},
      weatherNameText{this, "weatherName"};
  Link<Label> traitName{this, "traitName"};
  Links<StageBuffMarkView> parameterUpMarks{this, "buff"};
  Links<CanvasGroup> parameterIcon{this, "param"};
};

}  // namespace velumen
