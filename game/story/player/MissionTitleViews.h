#pragma once

#include "engine/templates/Link.h"

/// The title card and the header of a mission's story. No command shows them yet; whoever makes one fills it.
namespace velumen {

class CanvasGroup;
class Image;
class Label;

/// For the templates "MissionHeaderObj" and "MissionPartyHeaderObj".
class MissionHeaderObj : public Component {
 public:
  /// And is gone.
  void FadeMissionHeader();

  Link<CanvasGroup> bodyCanvas{this, "bodyCanvas"};
  Link<Label> areaNameText{this, "areaNameText"}, countryNameText{this, "countryNameText"},
      weatherNameText{this, "weatherNameText"};
  Link<Image> weatherImage{this, "weatherImage"};
};

class MissionTitleObj : public Component {
 public:
  bool isTap = false;

  Link<CanvasGroup> bodyCanvas{this, "bodyCanvas"};
  Link<Label> stageNameText{this, "stageNameText"}, areaNameText{this, "areaNameText"},
      weatherNameText{this, "weatherNameText"};
  Link<Image> stageIconImage{this, "stageIconImage"}, weatherImage{this, "weatherImage"},
      placeImage{this, "placeImage"}, stampImage{this, "stampImage"};

 private:
  void OnTapScreen();

  Link<Object> tapScreenObj{this, "tapScreenObj"};
  Operation tap{this, "OnTapScreen", &MissionTitleObj::OnTapScreen};
};

}  // namespace velumen
