#pragma once

#include <span>

#include "engine/sound/Sound.h"
#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/data/tables/cards/CharacterCardTable.h"
#include "game/gacha/rules/ShowPatterns.h"

namespace velumen {

class Graphic;

/// What all acts of the presentation share: the camera, the white screen, the two buttons, and whether the
/// player is in a hurry.
class GachaStage : public Component, public SkipState {
 public:
  static constexpr Color kWhite{1, 1, 1, 1}, kBlack{0, 0, 0, 1};
  /// Canvas units in one unit of the camera.
  static constexpr float kUnit = 128;

  // ---- The camera. Its size is half of what it sees from top to bottom: less is nearer. ----
  float DefaultSize() const { return cameraSize; }
  void SetCamera(float size, Vec2 at = {});
  Tween ZoomCamera(float size, float seconds);
  Tween MoveCamera(Vec2 at, float seconds);

  /// Curtain, flash and fade in one. Whoever writes last has it.
  Link<Graphic> WhiteBg{this, "white"};
  void SetWhite(Color color);
  Tween FadeWhite(float alpha, float seconds);

  /// What the next tap anywhere does; it counts once. It takes the place of the one before.
  void SetScreenButtonAction(Callback<> action);
  void RemoveScreenButtonAction();
  /// A tap cuts the stage short.
  void LetTapSkip();
  Link<Object> skipButtonObj{this, "skipButton"};

  /// Until the timeline is over, or a skip stops it where it stands.
  Routine Play(Tween timeline);

  /// An effect that a skip and the next card fade out.
  Sound PlaySe(std::string name);
  void AllStopSe();
  /// The files of all effects that the acts play.
  static std::span<const char* const> SoundNames();

 private:
  void OnScreenButton();
  void OnSkipButton();

  Link<Object> view{this, "view"};
  Link<Object> screenButtonObj{this, "screenButton"};
  Setting<float> cameraSize{this, "cameraSize", 5};
  Operation tap{this, "OnScreenButton", &GachaStage::OnScreenButton};
  Operation skip{this, "OnSkipButton", &GachaStage::OnSkipButton};

  float camera_size = 5;
  Vec2 camera_at;
  Callback<> tap_action;
  std::vector<Sound> sounds;
};

/// One act. It stands below the stage, and its times and places stand in its template.
class GachaAct : public Component {
 public:
  /// Destroys the effects that it has made.
  void DeleteParticles();

 protected:
  GachaStage& Stage() const { return *Node().FindAbove<GachaStage>(); }
  Ref<Object> AddEffect(const Template& effect) const { return effect.Make(particleObjTrans); }
  /// Steps for a timeline.
  Callback<> Effect(const Template& effect);
  Callback<> Se(std::string name);

  /// The picture of a list that begins with the first rarity or country. Empty beyond it.
  static std::string_view PictureAt(const std::vector<std::string>& pictures, int from_one);
  /// "north"; empty for a country that has no pictures of its own.
  static std::string_view LandName(KuniType kuni);

 private:
  Link<Object> particleObjTrans{this, "effects"};
};

}  // namespace velumen
