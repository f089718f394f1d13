#pragma once

#include <memory>

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/data/player/training/PartResultInfo.h"
#include "game/training/model/Definitions.h"

namespace velumen {
class CanvasGroup;
class Image;
class QxButton;
class Texture;
}  // namespace velumen

namespace velumen::Ikusei {

class RunEarnings;

/// The end of a run: what it has earned, then the awakening (kakusei) of its mini character, whom the player
/// keeps or says farewell (owakare) to. From a third of a second after "OK" its own stage covers the screen.
class ScenarioResultView : public Component {
 public:
  enum class FinishButtonType { OK = 1, Owakare };

  struct Handlers {
    Callback<MissionCharaId> onMiniCharaMotion;
    Callback<> onShownKakuseiCharaWindow;
    Callback<> onFinishedInfoAnimation;
    Callback<> onClickOKButton;
  };

  void Initialize(Handlers handlers);
  /// Once in a scene. `onOK` has to start `AnimateKakusei`; `onClear` comes when the earnings have faded.
  void Show(std::shared_ptr<Texture> miniCharaTexture, MissionCharaId id,
            const PartResultInfo::FinalInfo& info, const std::vector<DropItemType>& dropItemTypeList,
            Callback<> onOK, Callback<> onClear, Callback<FinishButtonType> onFinish);
  Routine AnimateKakusei();

  // ---- For places and tutorials ----
  Ref<Object> GetInfoTransform() const { return infoSheet; }
  Ref<Object> GetKakuseiKyaraWindowTransform() const { return kakuseiCharaWindow; }
  Ref<Object> GetUserRankObject() const { return userRankObject; }
  Ref<Object> GetCardExpObject() const { return cardExpObject; }
  Ref<Object> GetOKButtonTransform() const { return okButton; }
  Ref<Object> GetKakuseiWindowOKButtonTransform() const { return kakuseiCharaWindowOKButton; }
  /// The paper behind the rank (0) or the cards (1).
  void SetActiveTutorialWhiteImage(int idx, bool isActive);

 private:
  void OnTouchScreen();
  void OnClickOK();
  void OnClickMiniChara();
  void Finish(FinishButtonType type) { onFinish(type); }
  void ShowDetails();
  void Best3Callback();

  Link<CanvasGroup> canvasGroup{this, "canvasGroup"};
  Link<CanvasGroup> infoCanvasGroup{this, "infoCanvasGroup"};
  Link<Object> infoPanel{this, "infoPanel"};
  Link<RunEarnings> earnings{this, "earnings"};
  Link<Object> infoSheet{this, "infoSheet"};
  Link<Object> userRankObject{this, "userRankObject"};
  Link<Object> cardExpObject{this, "cardExpObject"};
  Links<Object> tutorialWhiteImage{this, "tutorialWhiteImage"};
  Link<Object> heading{this, "heading"};
  Link<Object> touchScreen{this, "touchScreen"};
  Link<Object> okButton{this, "okButton"};

  Link<Object> awakening{this, "awakening"};
  Link<Object> stage{this, "stage"};
  Link<Image> litWindow{this, "litWindow"};
  PictureList litWindows{this, "litWindows"};  // R, SR, SSR
  Link<Image> miniCharaRawImage{this, "miniCharaRawImage"};
  Link<Object> kakuseiCharaWindow{this, "kakuseiCharaWindow"};
  Link<Object> detailParent{this, "detailParent"};
  Link<Object> kakuseiCharaWindowOKButton{this, "kakuseiCharaWindowOKButton"};
  Link<QxButton> kakuseiCharaWindowOwakareButton{this, "kakuseiCharaWindowOwakareButton"};
  Link<Object> miniCharaMotionButton{this, "miniCharaMotionButton"};

  Operation touch{this, "Skip", &ScenarioResultView::OnTouchScreen};
  Operation ok{this, "OK", &ScenarioResultView::OnClickOK};
  Operation motion{this, "Motion", &ScenarioResultView::OnClickMiniChara};
  Operation finish{this, "Finish", &ScenarioResultView::Finish};

  Handlers handlers;
  Callback<> onOK, onClear;
  Callback<FinishButtonType> onFinish;
  MissionCharaId missionCharaId{};
  int miniCharaRowId = 0;
  bool isActiveOKButton = true;
  Tween infoSeq;
};

}  // namespace velumen::Ikusei
