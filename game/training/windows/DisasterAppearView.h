#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/data/player/missions/MissionSelectInfo.h"

namespace velumen {
class Camera;
class CanvasGroup;
class Image;
class Label;
class QxButton;
class QxMiniKyara;
}  // namespace velumen

namespace velumen::Ikusei {

/// A Disaster (yakusai) turns up, in a run or after a mission: a band crosses the screen and opens into a
/// window on it, with the choice to put it off, to let it go or to fight it.
class DisasterAppearView : public Component {
 public:
  struct Handlers {
    Callback<> onClickPostpone;
    Callback<> onClickDiscontinue;  ///< after the player was asked
    Callback<> onClickSubjugation;
  };

  void Build() override;
  void Initialize(Handlers handlers);
  /// `onHide` comes after `Hide`, or at once if there is no such Disaster; `showFinish` when the window has
  /// been open for a second.
  void Show(const MissionSelectInfo::YakusaiInfo& info, Callback<> onHide, bool canTap = true,
            Callback<> showFinish = {});
  /// Gives the buttons back, when declining by itself has failed.
  void SetCanTap(bool canTap);
  void Hide(bool isDiscontinue, Callback<> onFinish = {});

 private:
  void OpenWindow(Callback<> showFinish);
  void Blur(float amount);
  Routine SetLimitTimeCo();
  void ShowRefusalWindow();
  void Postpone() { handlers.onClickPostpone(); }
  void Subjugate() { handlers.onClickSubjugation(); }

  Link<CanvasGroup> cutIn{this, "cutIn"};
  Link<Image> band{this, "band"};
  Link<Label> bandTitle{this, "bandTitle"};
  Link<Object> scenery{this, "scenery"};
  Link<Image> baseImage{this, "baseImage"};
  Link<Object> disasterParent{this, "disasterParent"};
  Link<Object> cameraman{this, "cameraman"};
  Link<Camera> cam{this, "cam"};
  Link<Image> rawImage{this, "rawImage"};
  Link<Object> canvasObject{this, "canvasObject"};
  Link<Label> classText{this, "classText"};
  Link<Label> nameAndLevelText{this, "nameAndLevelText"};
  Link<Label> limitTimeText{this, "limitTimeText"};
  Link<Image> positionImage{this, "positionImage"};
  PictureList positionSprite{this, "positionSprite"};  // sky, land, marine
  Link<QxButton> subjugationButton{this, "subjugationButton"};
  Link<Object> unTapCurtain{this, "unTapCurtain"};
  Operation postpone{this, "Postpone", &DisasterAppearView::Postpone};
  Operation refuse{this, "Refuse", &DisasterAppearView::ShowRefusalWindow};
  Operation subjugate{this, "Subjugate", &DisasterAppearView::Subjugate};

  Handlers handlers;
  Callback<> onHide;
  MissionSelectInfo::YakusaiInfo info;
  Ref<QxMiniKyara> disaster;
  Running countdown;
  Tween moving;
  int showings = 0;
};

}  // namespace velumen::Ikusei
