#pragma once

#include <string>
#include <vector>

#include "engine/controls/ChangedBy.h"
#include "engine/objects/SingletonComponent.h"
#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/data/CharaId.h"
#include "game/data/Ids.h"
#include "game/house/room/NadeGesture.h"
#include "game/house/room/RoomVoices.h"

namespace velumen {

class CanvasGroup;
class CharacterZoom;
class DoubleTapCatcher;
class Image;
class Label;
class MagicalHouseLive2DController;
class RoomDroplet;
class RoomTutorial;
class RoomUnderstanding;
class Slider;
class WizardRoomFaceChoicePanel;

/// A visit to a wizard's room. The map makes one and uses it for all wizards. Understanding, droplets and the
/// guide are components of their own. "Kakusyuku" is the zoom, "sisen" the gaze, "hyoujou" the face,
/// "kisekae" the dress-up.
class RoomController : public SingletonComponent<RoomController> {
 public:
  /// Which controls are in sight.
  enum class Mode { Usual, Zoom, Hidden, Faces, Droplet };
  static constexpr float defaultLive2DSize = 0.465f;

  void Build() override;

  /// Loads the room and switches it on. `closed` comes when it is left, and also if it can't be entered.
  void Initialize(CharaId chara, Callback<> closed);
  void Close();

  CharaId Chara() const { return charaId; }
  bool IsAdult() const { return isAdult; }
  Mode GetMode() const { return mode; }
  void SetMode(Mode to, float seconds);

  // ---- For its touch areas ----
  void BeginNade(Vec2 at);
  void AddNade(BodyType part, Vec2 at);
  void EndNade(BodyType part);

  // ---- For its components ----
  /// The player has done something: the minute after which the wizard speaks by himself begins anew.
  void ResetIdle() { countUpTime = 0; }
  /// A value of the slider. It brings no answer, also at 1.
  void SetKakusyukuSize(float value);
  float GetKakusyukuSize() const;

  Link<MagicalHouseLive2DController> live2DController{this, "character"};
  Link<CharacterZoom> live2DTapArea{this, "touchAreas"};
  Link<RoomUnderstanding> understanding{this, "understanding"};
  Link<Object> windowParent{this, "windows"};

 private:
  Task Enter();
  void ShowRoom();
  void StopTimers();
  /// Loads what he wears by his record, and shows it. The model is none if that failed.
  Task InitLive2D();
  std::string GreetingVoice(bool has_changed) const;
  Task CountUp1Minites();

  void React(NadeGesture::Gesture gesture);
  void PlayVoice_And_Anim_And_AddRikaido(std::vector<AccessType> accesses);
  void OnValueChanged_KakusyukuSlider(float value, ChangedBy by);
  void OnTapKakusyuku() { SetMode(Mode::Zoom, 0.3f); }
  void LeaveZoom();
  void OnTapSisen() { SetGaze(!isSisenOn); }
  void SetGaze(bool on);
  void OnTapHideUi();
  void OnTapShowUi() { SetMode(Mode::Usual, 0.25f); }
  void OnTapTwinSwitch();
  void OnTapHelp();
  void OnTapHomeButton();

  // RoomWardrobe.cpp
  void OnTapHyoujouOpen();
  void TryFace(const std::string& face, const std::string& body);
  void KeepFace(const std::string& face, const std::string& body);
  void OnTapKisekae();
  Task SetLive2DWear(CardId card, CostumeId costume);

  Link<Image> bgImage{this, "background"}, hyoujouImage{this, "faceIcon"}, twinSwitchImage{this, "twinIcon"};
  Link<Image> gazeButton{this, "gazeButton"}, gazeIcon{this, "gazeIcon"};
  Link<Label> charaNameText{this, "title"};
  Link<Object> twinSwitch{this, "twinSwitch"}, showUiKey{this, "showUiKey"};
  Link<Slider> resize_slider{this, "zoomSlider"};
  Link<CanvasGroup> fade_ui_canvas_group{this, "controls"}, slider_canvas_group{this, "zoomPanel"};
  Link<CanvasGroup> rikaido_canvas_group{this, "understanding"}, serifFukidashiCg{this, "speech"};
  Link<DoubleTapCatcher> uiOffButtonObj{this, "catcher"};
  Link<WizardRoomFaceChoicePanel> faceChoicePanel{this, "facePanel"};
  Link<RoomDroplet> droplet{this, "droplet"};
  Operation back{this, "OnTapBack", &RoomController::Close};
  Operation help{this, "OnTapHelp", &RoomController::OnTapHelp};
  Operation home{this, "OnTapHomeButton", &RoomController::OnTapHomeButton};
  Operation zoom{this, "OnTapKakusyuku", &RoomController::OnTapKakusyuku};
  Operation leave_zoom{this, "LeaveZoom", &RoomController::LeaveZoom};
  Operation gaze{this, "OnTapSisen", &RoomController::OnTapSisen};
  Operation hide{this, "OnTapHideUi", &RoomController::OnTapHideUi};
  Operation show{this, "OnTapShowUi", &RoomController::OnTapShowUi};
  Operation twin{this, "OnTapTwinSwitch", &RoomController::OnTapTwinSwitch};
  Operation faces{this, "OnTapHyoujouOpen", &RoomController::OnTapHyoujouOpen};
  Operation dress{this, "OnTapKisekae", &RoomController::OnTapKisekae};

  Ref<RoomTutorial> tutorial;
  CharaId charaId{};
  Callback<> closeCallback;
  Mode mode = Mode::Usual;
  NadeGesture nade;
  Running entering, dressing, countUp1MinitesCoroutine;
  Tween bodyReturnSeq;
  int countUpTime = 0;
  bool isAdult = false, isSisenOn = false;
};

}  // namespace velumen
