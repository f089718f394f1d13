/*
 * Declares the act that plays the lift scene, as one public routine over private steps. A step
 * hands back either a Routine to co_await or a Tween, a timeline that its caller still has to wait
 * on; Pass takes such a Tween. Scene objects, effect templates, timings and easing curves come in
 * through members bound by name, so the look can be tuned apart from the code. The last members
 * hold state that outlasts a single step.
 */
#pragma once

#include "engine/time/Scope.h"
#include "game/gacha/show/stage/GachaStage.h"

namespace velumen {

class Graphic;
class Image;

/// The opening of a draw. In a hall the player lights a stone tablet (sekiban), whose colour hints at his
/// best card; the needle (hari) of a lift swings round, the bell rings, and the doors open.
class GachaElevatorAnimationController : public GachaAct {
 public:
  /// It ends behind the white screen.
  Routine ElevatorAnimation(bool is_night, Sekiban light);

 private:
  void Init(bool is_night);
  Routine PlayFirstAnimation();
  void PlaySecondAnimation();
  // Hands back the timeline instead of waiting on it, so the caller decides how it is played, for
  // example through Pass.
  Tween PlayThirdAnimation();
  Routine LightTablet(Sekiban light);
  Tween PlayForthAnimation();
  Tween PlayFifthAnimation();
  /// Only the skip button hurries the lift.
  Routine Pass(Tween timeline);
  void Dress(const char* object, std::string_view pattern, std::string_view word);

  // Each link is bound by the string beside it, which need not match the member's name:
  // sekibanImage goes with "tablet" and hariImage with "needle". Renaming a member changes nothing
  // in the scene, but changing a string does.
  Link<Object> hall{this, "hall"};
  Link<Graphic> low_hall{this, "hallLow"};
  Link<Object> sekibanImage{this, "tablet"};
  Link<Graphic> signs{this, "signs"};
  Link<Object> rays{this, "rays"};
  Link<Object> door_rays{this, "doorRays"};
  Link<Graphic> cabin{this, "cabin"};
  Link<Graphic> leak{this, "leak"};
  Link<Graphic> guest{this, "guest"};
  Link<Object> leftDoorImage{this, "leftDoor"}, rightDoorImage{this, "rightDoor"};
  Link<Object> hariImage{this, "needle"};
  Link<Graphic> hariShadowImage{this, "needleShadow"};
  Link<Object> bell{this, "bell"};
  Link<Object> chandelierImage{this, "chandelier"};
  Link<Graphic> tapScreenImage{this, "tapPrompt"};
  // These are patterns for effects, not objects that stand in the scene; GachaAct::Effect wraps
  // such a template in a callback that a timeline can call at a set time.
  TemplateLink gathering{this, "gathering"}, tap_burst{this, "tapBurst"}, landing{this, "landing"};
  TemplateLink syokakuObject{this, "rising"}, doorParticleObj{this, "doorSparks"},
      hariParticleObj{this, "needleSparks"};

  using Number = Setting<float>;
  Number firstCameraPositionDiff{this, "firstCameraPositionDiff"}, firstFadeInTime{this, "firstFadeInTime"},
      firstFadeInWhiteBgTime{this, "firstFadeInWhiteBgTime"},
      tapScreenFadeInStartTime{this, "tapScreenFadeInStartTime"},
      tapScreenFadeInTime{this, "tapScreenFadeInTime"},
      eleStarStartAnimationPosition{this, "eleStarStartAnimationPosition"},
      eleStarStartAnimationTime{this, "eleStarStartAnimationTime"};
  Number screenTapCameraPositionDiff{this, "screenTapCameraPositionDiff"},
      screenTapBlackBgTime{this, "screenTapBlackBgTime"},
      screenTapNextAnimationStartTime{this, "screenTapNextAnimationStartTime"},
      tapScreenFadeOutTime{this, "tapScreenFadeOutTime"},
      tapScreenFadeOutPosition{this, "tapScreenFadeOutPosition"};
  Number stoneBoardZoomUpCameraPosition{this, "stoneBoardZoomUpCameraPosition"},
      stoneBoardZoomUpTime{this, "stoneBoardZoomUpTime"},
      stoneBoardZoomUpCameraHeight{this, "stoneBoardZoomUpCameraHeight"},
      stoneBoardZoomUpShakeStartTime{this, "stoneBoardZoomUpShakeStartTime"},
      stoneBoardZoomBackTime{this, "stoneBoardZoomBackTime"}, shakeTime{this, "shakeTime"};
  /// For the white, the gold and the rainbow tablet.
  Setting<std::vector<float>> shakeStrengths{this, "shakeStrengths"};
  // The strings repeat the members' spelling exactly, uneven capitals included (elevatorhari here,
  // elevatorHari below), so a spelling tidied on one side only would break the match with the
  // stored setting.
  Number elevatorhariAnimationStartWaitTime{this, "elevatorhariAnimationStartWaitTime"},
      elevatorHariAnimationTime{this, "elevatorHariAnimationTime"},
      elevatorHariAnimationRotate{this, "elevatorHariAnimationRotate"},
      elevatorHariShadowDelay{this, "elevatorHariShadowDelay"},
      elevatorBellSePlayWaitTime{this, "elevatorBellSePlayWaitTime"};
  Setting<Ease> elevatorHariSetEase{this, "elevatorHariSetEase"},
      elevatorZoomUpSetEase{this, "elevatorZoomUpSetEase"};
  Number slowlyZoomUpCameraPositionDiff{this, "slowlyZoomUpCameraPositionDiff"},
      slowlyZoomUpTime{this, "slowlyZoomUpTime"}, slowlyZoomUpDoorPosition{this, "slowlyZoomUpDoorPosition"},
      elevatorZoomUpCameraPosition{this, "elevatorZoomUpCameraPosition"},
      elevatorZoomUpCameraHeight{this, "elevatorZoomUpCameraHeight"},
      elevatorZoomUpTime{this, "elevatorZoomUpTime"},
      elevatorZoomUpDoorPosition{this, "elevatorZoomUpDoorPosition"},
      elevatorZoomUpWhiteBgStartTime{this, "elevatorZoomUpWhiteBgStartTime"},
      elevatorZoomUpWhiteBgTime{this, "elevatorZoomUpWhiteBgTime"};

  // A view does not own its text, so it must point at something that outlives the act's use of it,
  // such as a literal.
  std::string_view light_name;
  Sound nowSekibanSe;
  Scope moves;
};

}  // namespace velumen
