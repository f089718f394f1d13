#pragma once

#include "engine/templates/Link.h"
#include "game/data/player/missions/MissionSelectInfo.h"

namespace velumen {

class Image;
class Label;

class DisasterFacts;

/// The part of the mission area that lists the Disaster that waits, below the banner of its event.
class VisitationStageSelectController : public Component {
 public:
  void InitVisitationStageSelect();
  /// Also the return record's place in the mission area.
  void ResetVisitationStageSelect();

 private:
  void TapBanner();

  Link<Image> bannerImg{this, "eventBanner"};
  Link<Object> eventParent{this, "disasters"}, emptyLine{this, "noDisaster"};
  TemplateLink stageObject{this, "row"};
  Operation tap_banner{this, "TapBanner", &VisitationStageSelectController::TapBanner};
};

/// One Disaster of that list. A tap sets out for it.
class VisitationStageController : public Component {
 public:
  void InitEventVisitationStage(const MissionSelectInfo::YakusaiInfo& info);

 private:
  void OnVisitationStage();

  Link<DisasterFacts> facts{this, "facts"};
  Link<Label> stageNameText{this, "disasterName"}, levelText{this, "level"};
  Link<Object> nowBattleObj{this, "hurt"}, stand{this, "stand"};
  Link<Image> bgImage{this, "picture"};
  Operation tap{this, "OnVisitationStage", &VisitationStageController::OnVisitationStage};
  int yakusaiId = 0;
};

}  // namespace velumen
