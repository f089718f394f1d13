#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/training/prep/spots/Spots.h"

namespace velumen {

class Image;
class Label;
class QxButton;

/// On the spot of the open run: a lantern that bobs, and dots that come one by one.
class InTrainingMark : public Component {
 public:
  void OnEnable() override;

 private:
  Routine TrainingDotAnimation();

  Link<Object> trainingIcon{this, "trainingIcon"};
  Links<Object> trainingDots{this, "dot"};
};

/// A spot's pin on the map.
class ResinIcon : public Component {
 public:
  void SetInfo(const Spots::Spot& info, bool isRecommend, Callback<> clickResinIcon, bool selectingResin);
  void SelectResin(bool select);
  /// Its light lies there, below all pins and their labels.
  void LayLightOn(const Ref<Object>& ground);
  /// Lights the ground under it, if it is the selected one.
  void SetActiveParticle();
  void ResetInfo();
  static std::string GetLimitTimeText(TimeSpan left);

  ResinId Id = ResinId::none;

 private:
  Link<QxButton> resinIconCollision{this, "button"};
  Link<Object> body{this, "body"}, chosen{this, "chosen"}, nameObject{this, "nameObject"};
  Link<Image> pin{this, "pin"}, resinIcon{this, "resinIcon"}, selectParticle{this, "selectParticle"};
  Link<Label> nameText{this, "nameText"}, limitText{this, "limitText"}, lockText{this, "lockText"};
  Link<Object> newObject{this, "newObject"}, limitObject{this, "limitObject"},
      recommendObject{this, "recommendObject"}, eventObject{this, "eventObject"},
      lockObject{this, "lockObject"}, trainingMaskObj{this, "trainingMaskObj"};
  bool currentSelecting = false;
};

/// A spot's row in the list below the map.
class ResinBanner : public Component {
 public:
  void SetInfo(const Spots::Spot& info, Callback<> bannerClick, Callback<> detailClick, bool selectingResin);
  void SelectResin(bool selectingResin);
  void ResetInfo();

  ResinId Id = ResinId::none;

 private:
  Link<QxButton> banner{this, "button"}, detailButton{this, "detailButton"};
  Link<Image> spotIcon{this, "spotIcon"}, countryIcon{this, "countryIcon"};
  Link<Label> resinNameText{this, "resinNameText"}, commandNameText{this, "commandNameText"},
      readCompletedText{this, "readCompletedText"}, tpText{this, "tpText"},
      lockResinText{this, "lockResinText"};
  Link<Object> newMark{this, "newMark"}, eventMark{this, "eventMark"},
      lockResinMaskObj{this, "lockResinMaskObj"}, trainingMaskObj{this, "trainingMaskObj"};
  PictureList countryIconSprites{this, "countryIcons"};
};

}  // namespace velumen
