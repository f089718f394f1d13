#pragma once

#include "game/training/cutins/CutInView.h"
#include "game/training/episodes/Live2dCharacterView.h"
#include "game/training/lessons/CommuButtonsView.h"
#include "game/training/lessons/PartnerCharacterView.h"
#include "game/training/turn/ActionButtonsView.h"
#include "game/training/turn/BasicInfoView.h"
#include "game/training/turn/SystemButtonsView.h"
#include "game/training/turn/TouchManager.h"

namespace velumen::Ikusei {

class BackgroundView;
class CharaMessageView;
class ChoiceView;
class CommuPlayingView;
class DisasterAppearView;
class EpisodeImageView;
class EpisodeStartCutInView;
class EpisodeTitleView;
class IkuseiWebView;
class KakuseiHintWindow;
class LogView;
class MenuView;
class MiniCharaView;
class ParamGetView;
class PartResultView;
class ScenarioResultView;
class SeeView;
class SystemMessageView;
class TokusyuHintView;

/// The views of the training screen, and what takes several of them at once. Whatever one view does by itself
/// is asked of that view: `view->actionButtons->SetUnableButton(CommandType::Special)`.
class IkuseiViewManager : public Component {
 public:
  Link<TouchManager> touch{this, "touch"};
  Link<BackgroundView> background{this, "background"};
  Link<Live2dCharacterView> live2dCharacter{this, "live2dCharacter"};
  Link<CutInView> cutIn{this, "cutIn"};
  Link<BasicInfoView> basicInfo{this, "basicInfo"};
  Link<ActionButtonsView> actionButtons{this, "actionButtons"};
  Link<SystemButtonsView> systemButtons{this, "systemButtons"};

  Link<CommuButtonsView> commuButtons{this, "commuButtons"};
  Link<CommuInfoView> commuInfo{this, "commuInfo"};
  Link<CommuSerifView> commuSerif{this, "commuSerif"};
  Link<PartnerCharacterView> partnerCharacter{this, "partnerCharacter"};
  Link<CommuPlayingView> commuPlaying{this, "commuPlaying"};
  Link<ParamGetView> paramGet{this, "paramGet"};

  Link<CharaMessageView> charaMessage{this, "charaMessage"};
  Link<SystemMessageView> systemMessage{this, "systemMessage"};
  Link<ChoiceView> choice{this, "choice"};
  Link<EpisodeStartCutInView> episodeStartCutIn{this, "episodeStartCutIn"};
  Link<EpisodeTitleView> episodeTitle{this, "episodeTitle"};
  Link<EpisodeImageView> episodeImage{this, "episodeImage"};

  Link<MenuView> menu{this, "menu"};
  Link<LogView> log{this, "log"};
  Link<SeeView> see{this, "see"};
  Link<TokusyuHintView> tokusyuHint{this, "tokusyuHint"};
  Link<IkuseiWebView> webView{this, "webView"};
  Link<DisasterAppearView> disasterAppear{this, "disasterAppear"};
  Link<PartResultView> partResult{this, "partResult"};
  Link<ScenarioResultView> scenarioResult{this, "scenarioResult"};
  Link<MiniCharaView> miniChara{this, "miniChara"};
  Link<KakuseiHintWindow> kakuseiHint{this, "kakuseiHint"};

  // ---- The bottom area shows one thing at a time ----

  /// Also when it stays the same.
  Event<BottomAreaType> OnChangeBottomArea;
  BottomAreaType BottomArea() const { return bottomArea; }
  /// Hides the others; the caller has shown this one, or is about to.
  void SetBottomArea(BottomAreaType type, bool isAnimate = true);
  void ClearBottomArea(bool isAnimate = true) { SetBottomArea(BottomAreaType::None, isAnimate); }
  /// The lessons with all that stands round them.
  void HideCommuSelect();

  // ---- Header and system buttons ----
  Task MoveIn(bool isAnimate);
  void MoveOut(bool isAnimate);
  /// The signs of auto play. That of training keeps fingers off the commands.
  void SetAutoInProgress(bool inProgressScenarioAuto, bool inProgressIkuseiAuto);

  // ---- Episodes ----
  /// A painting fills the screen, or no longer does.
  void ChangeStillScreen(bool isStill);
  void SetEpisodeSkip(bool skip);
  void ClearEpisode();

  // ---- What several windows show ----
  void SetUnUseItemNum(int num);
  void AddCharacteristic(CharacteristicId id);
  void DeleteCharacteristic(CharacteristicId id);
  void CloseAllWindow();

 private:
  /// On a painting the player can put all else away.
  void SetStillAlone(bool alone);

  Link<Object> apron{this, "apron"};
  Link<Object> autoEpisodeCurtain{this, "autoEpisodeCurtain"};
  Link<Object> autoIkuseiCurtain{this, "autoIkuseiCurtain"};
  Link<Object> stillOffButton{this, "stillOffButton"};
  Link<Object> stillOnButton{this, "stillOnButton"};
  Operation still_alone{this, "StillAlone", &IkuseiViewManager::SetStillAlone};
  BottomAreaType bottomArea = BottomAreaType::None;
};

}  // namespace velumen::Ikusei
