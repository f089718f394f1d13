#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "engine/values/OrderedMap.h"
#include "game/data/Ids.h"

namespace velumen {

class CanvasGroup;
class CharacterZoom;
class DoubleTapCatcher;
class Gramophone;
class Image;
class MagicalHouseLive2DController;
class Slider;

/// The voice player (phonograph) in the house's store room: one of the player's cards stands before a
/// background of his choice, and says the voice that he has chosen. "Fukidashi" is its bubble.
class PhonographController : public Component {
 public:
  enum class ViewStatus { nomal, charaExpand, charaView };

  /// The first opening; it switches itself on when its character stands. `closed` comes after each close.
  void Init(Callback<> closed);
  void Open();
  void Close(Callback<> then = {});

  ViewStatus GetViewStatus() const { return viewStatus; }

 private:
  Task Prepare();
  CardId ShownCard() const;
  void CreateCharacter();
  void ShowCharacter();
  void PlayVoiceAndAnimation();
  void SetBackground(const std::string& name);

  void SetViewStatus(ViewStatus to);
  void KeepSize();
  void OnExpandButton() { SetViewStatus(ViewStatus::charaExpand); }
  void OnUiOffButton();
  void ShowAllUi() { SetViewStatus(ViewStatus::nomal); }
  void OnCharaTapButton();
  void FukidashiFadeIn();
  void FukidashiFadeOut();
  void OnFukidashiButton() { fukidashiClose->SetActive(true); }
  void OnCloseButton() { Close(); }
  void OnHomeButton();
  void OnHelpButton();

  void OnSelectVoiceButton();
  /// The list wants to close: saves what has changed first.
  Task SelectVoiceCallBack(Callback<> close_list);
  void OnselectCharaButton();
  void SelectCharaCallBack(bool changed, int row_id);
  void OnSelectBackgroundButton();

  // PhonographTutorial.cpp
  void PlayTutorial();
  void PlayTextTutorial();
  Task EndTutorial();

  Link<Image> background{this, "background"};
  Link<MagicalHouseLive2DController> live2DController{this, "character"};
  Link<CharacterZoom> charaTapAreaObj{this, "touchAreas"};
  Link<Gramophone> gramophone{this, "gramophone"};
  Link<DoubleTapCatcher> otherCharacterButton{this, "catcher"};
  Link<Slider> slider{this, "zoomSlider"};
  Link<CanvasGroup> fadeUi{this, "controls"}, sliderGroup{this, "zoomPanel"}, fukidashi{this, "speech"};
  Link<Object> fukidashiButton{this, "bubbleButton"}, fukidashiClose{this, "bubbleClose"};
  Link<Object> charaButton{this, "charaButton"}, voiceButton{this, "voiceButton"};
  Link<Object> backgroundButton{this, "backgroundButton"}, selectVoiceMaskObj{this, "voiceMask"};
  Link<Object> showUiKey{this, "showUiKey"}, winParent{this, "windows"};
  Operation expand{this, "OnExpandButton", &PhonographController::OnExpandButton};
  Operation ui_off{this, "OnUiOffButton", &PhonographController::OnUiOffButton};
  Operation ui_on{this, "ShowAllUi", &PhonographController::ShowAllUi};
  Operation touch{this, "OnCharaTapButton", &PhonographController::OnCharaTapButton};
  Operation bubble_tap{this, "OnFukidashiButton", &PhonographController::OnFukidashiButton};
  Operation bubble_close{this, "FukidashiFadeOut", &PhonographController::FukidashiFadeOut};
  Operation close{this, "OnCloseButton", &PhonographController::OnCloseButton};
  Operation home{this, "OnHomeButton", &PhonographController::OnHomeButton};
  Operation help{this, "OnHelpButton", &PhonographController::OnHelpButton};
  Operation voices{this, "OnSelectVoiceButton", &PhonographController::OnSelectVoiceButton};
  Operation cards{this, "OnselectCharaButton", &PhonographController::OnselectCharaButton};
  Operation backgrounds{this, "OnSelectBackgroundButton", &PhonographController::OnSelectBackgroundButton};

  Callback<> closeCallback;
  ViewStatus viewStatus = ViewStatus::nomal;
  int selectCharaRowId = 0;
  BackgroundId selectBackgroundId{};
  /// The player's voices with their stars as he has set them, also before the server knows.
  OrderedMap<PhonographId, bool> voiceDic;
  int creations = 0;
};

}  // namespace velumen
