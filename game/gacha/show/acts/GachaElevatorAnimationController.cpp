/*
 * Plays the opening of a draw in five timed steps: a wait for a tap, a flash, a close view of the
 * tablet, the light going into the lift, and the way through its doors into white.
 * ElevatorAnimation runs them in order, while the flash, the lights and the bell go on beside it
 * in moves, which is cancelled at the end. LightTablet leaves its light in light_name, from which
 * the last two steps choose their pictures. From the lights on, SuperSkip cuts the steps short.
 */
#include "game/gacha/show/acts/GachaElevatorAnimationController.h"

#include "engine/draw/Fades.h"
#include "engine/draw/Image.h"
#include "engine/objects/Moves.h"
#include "engine/time/Called.h"
#include "engine/values/Format.h"
#include "game/resources/sound/AudioManager.h"

namespace velumen {
namespace {

const Registered<GachaElevatorAnimationController> registered;

// The value of a light is the index here and in the times and shakes; the word goes into the names
// of pictures and sounds.
constexpr std::string_view kLights[] = {"white", "gold", "rainbow"};
/// How long each light stands before the next thing happens.
constexpr float kLightTimes[] = {1.33f, 1.886667f, 1.17f};
// Half transparent, so the hall is darkened but still seen.
constexpr Color colorBlack{0, 0, 0, 0.5f};
constexpr Vec2 noonSekibanPos{111, -310}, nightSekibanPos{81, -367};
constexpr Vec2 noonChandelierPivot{0.568f, 1}, nightChandelierPivot{0.53f, 1};
/// Where a shake goes, in fifths of its range.
const std::vector<Vec2> kFirstShake{{-1, 1}, {1, 1}, {1, 3}, {-1, 3}};
const std::vector<Vec2> kRareShake{{1, 0}, {-1, -1}, {0, 0}, {1, -1}, {-1, 1}};

}  // namespace

Routine GachaElevatorAnimationController::ElevatorAnimation(bool is_night, Sekiban light) {
  Init(is_night);
  co_await PlayFirstAnimation();
  // Not awaited: it runs on in moves, and the line below decides when the close view begins.
  PlaySecondAnimation();
  co_await Seconds(screenTapNextAnimationStartTime);
  co_await PlayThirdAnimation();
  // The light climbs by grades. With a light of value 2, step 0 merely waits 1.33, since the third
  // animation has lit the white one; step 1 lights gold and waits 1.886667, step 2 rainbow and
  // waits 1.17.
  for (int step = 0; step <= ToInt(light) && !Stage().SuperSkip; ++step) {
    if (step > 0) co_await LightTablet(static_cast<Sekiban>(step));
    co_await Pass(Sequence(this).Wait(kLightTimes[step]));
  }
  if (!Stage().SuperSkip) co_await Pass(PlayForthAnimation());
  if (!Stage().SuperSkip) co_await Pass(PlayFifthAnimation());
  // Reached on both ways, played out or skipped, so leftover tweens end and the next act starts
  // from white in either case.
  moves.Cancel();
  Stage().SetWhite(GachaStage::kWhite);
  DeleteParticles();
}

// Looks at SuperSkip in every frame, so a skip takes hold in the middle of a timeline; Kill then
// stops what is left of it.
Routine GachaElevatorAnimationController::Pass(Tween timeline) {
  while (!timeline.IsOver() && !Stage().SuperSkip) co_await NextFrame();
  timeline.Kill();
}

// The object is a path below the hall, and the word fills the pattern: "lift_door_left_{0}" with
// "night" gives "lift_door_left_night".
void GachaElevatorAnimationController::Dress(const char* object, std::string_view pattern,
                                             std::string_view word) {
  hall->Child(object)->Find<Image>()->SetSprite(Format(pattern, word));
}

void GachaElevatorAnimationController::Init(bool is_night) {
  // The first entry names std::pair to give the list its type; the others may then be bare braces.
  for (const auto& [object, pattern] : {std::pair{"walls", "lift_hall_{0}"},
                                        {"hallLow", "lift_hall_{0}_low"},
                                        {"doorway/leftDoor", "lift_door_left_{0}"},
                                        {"doorway/rightDoor", "lift_door_right_{0}"},
                                        {"cage", "lift_cage_{0}"},
                                        {"tablet", "lift_tablet_{0}"},
                                        {"wings", "lift_wings_{0}"},
                                        {"chandelier", "lift_chandelier_{0}"}}) {
    Dress(object, pattern, is_night ? "night" : "noon");
  }
  // The noon and night pictures differ in shape, so tablet and chandelier need their own places.
  sekibanImage->place.SetAnchored(is_night ? nightSekibanPos : noonSekibanPos);
  chandelierImage->place.SetPivot(is_night ? nightChandelierPivot : noonChandelierPivot);
}

// Stars gather over the tablet until the player taps.
Routine GachaElevatorAnimationController::PlayFirstAnimation() {
  GachaStage& stage = Stage();
  stage.SetCamera(stage.DefaultSize() - firstCameraPositionDiff);
  const Ref<Object> stars = AddEffect(gathering);
  // The loop has no end of its own; the stars are destroyed after the tap.
  MoveToY(stars, eleStarStartAnimationPosition, eleStarStartAnimationTime)
      .Relative()
      .With(Ease::InOutQuad)
      .Looping(-1, Loop::ThereAndBack);
  co_await Sequence(this)
      .Insert(0, stage.ZoomCamera(stage.DefaultSize(), firstFadeInTime))
      .Insert(0, stage.FadeWhite(0, firstFadeInWhiteBgTime))
      .Insert(tapScreenFadeInStartTime, FadeTo(tapScreenImage, 1, tapScreenFadeInTime));
  // The routine rests here until the tap calls back, however long that takes.
  co_await Called([&](Callback<> tapped) { stage.SetScreenButtonAction(tapped); });
  AudioManager::Instance()->PlaySe("gacha_tap_se");
  stars->Destroy();
  // Not shown earlier, so the first tap cannot be a skip.
  stage.skipButtonObj->SetActive(true);
}

// A flash, and the hall grows dark.
void GachaElevatorAnimationController::PlaySecondAnimation() {
  GachaStage& stage = Stage();
  stage.SetWhite(GachaStage::kWhite);
  AddEffect(tap_burst);
  // The white turns into half black while the dark hall fades in over the bright one. The bright
  // walls are switched off after that, when they are covered.
  Sequence(this)
      .Insert(0, stage.ZoomCamera(stage.DefaultSize() - screenTapCameraPositionDiff,
                                  screenTapNextAnimationStartTime))
      .Insert(0, TintTo(stage.WhiteBg, colorBlack, screenTapBlackBgTime))
      .Insert(0, FadeTo(tapScreenImage, 0, tapScreenFadeOutTime))
      .Insert(0, MoveToY(&tapScreenImage->Node(), tapScreenFadeOutPosition, tapScreenFadeOutTime))
      .Insert(0, FadeTo(low_hall, 1, screenTapBlackBgTime))
      .Then({this, [this] { hall->Child("walls")->SetActive(false); }})
      .In(moves);
}

// Close to the tablet, on which a star lands.
Tween GachaElevatorAnimationController::PlayThirdAnimation() {
  GachaStage& stage = Stage();
  // The lighting is started rather than awaited, as a callback in a timeline cannot wait; it
  // shakes the hall while the routine goes on.
  const auto land = [this] {
    AudioManager::Instance()->PlaySe("sparkle_in_se");
    Start(LightTablet(Sekiban::white));
  };
  const Ref<Object> star = AddEffect(landing);
  // The star lands at the shake and lives 1.5 seconds longer: landing at 1, it goes at 2.5.
  star->Destroy(stoneBoardZoomUpShakeStartTime + 1.5f);
  return Sequence(this)
      .Insert(0,
              stage.ZoomCamera(stoneBoardZoomUpCameraPosition, stoneBoardZoomUpTime).With(Ease::InOutCubic))
      .Insert(
          0, stage.MoveCamera({0, stoneBoardZoomUpCameraHeight}, stoneBoardZoomUpTime).With(Ease::InOutCubic))
      .Insert(0, stage.FadeWhite(0, stoneBoardZoomUpTime))
      .Insert(
          0, MoveTo(star, signs->Node().place.Anchored(), stoneBoardZoomUpShakeStartTime).With(Ease::InCubic))
      .CallAt(stoneBoardZoomUpShakeStartTime, {this, land});
}

Routine GachaElevatorAnimationController::LightTablet(Sekiban light) {
  const int step = ToInt(light);
  light_name = kLights[step];
  // The sound of the light before would otherwise sound together with the new one.
  AudioManager::Instance()->StopSe(nowSekibanSe);
  nowSekibanSe = AudioManager::Instance()->PlaySe(Format("lithograph_{0}_se", light_name));
  Dress("signs", "lift_signs_{0}", light_name);
  Dress("rays", "lift_rays_{0}", light_name);
  signs->SetAlpha(0);
  FadeTo(signs, 1, shakeTime).In(moves);
  rays->place.SetScale(0.3f);
  // The rays grow with the grade: to 0.7, 0.95 and 1.2.
  ScaleTo(rays, Vec2{1, 1} * (0.7f + 0.25f * step), 0.7f).With(Ease::OutBack).In(moves);
  DeleteParticles();
  AddEffect(tap_burst);
  if (step > 0) AddEffect(syokakuObject);

  for (const Vec2 offset : step == 0 ? kFirstShake : kRareShake) {
    // With a strength of 10 a fifth is 2, so an offset of {1, 3} moves the hall to {2, 6}.
    hall->place.SetAnchored(offset * (shakeStrengths->at(step) / 5));
    // After a skip the higher lights run through their offsets without waiting, and the hall still
    // comes back to its place below.
    if (step == 0 || !Stage().SuperSkip) co_await Seconds(shakeTime / 10);
  }
  hall->place.SetAnchored({});
}

// The light goes into the lift, whose needle swings round to this floor.
Tween GachaElevatorAnimationController::PlayForthAnimation() {
  GachaStage& stage = Stage();
  AudioManager::Instance()->PlaySe("elevator_shine_se");
  // These pictures change at once, when the timeline is built; their objects are faded or scaled
  // in later.
  Dress("doorRays", "lift_rays_{0}", light_name);
  Dress("doorway/cabin", "lift_cabin_{0}", light_name);
  Dress("leak", "lift_leak_{0}", light_name);
  DeleteParticles();
  AddEffect(doorParticleObj);
  const float turn = elevatorhariAnimationStartWaitTime, ring = elevatorBellSePlayWaitTime;
  // Needle and shadow share this swing, and the shadow starts a little later. It fades out around
  // the bell: with the ring at 2 and a delay of 0.1, from 1.8 to 2.1.
  const auto swing = [this](const Ref<Object>& needle) {
    return SpinTo(needle, elevatorHariAnimationRotate, elevatorHariAnimationTime).With(elevatorHariSetEase);
  };
  const auto ring_bell = [this] {
    AudioManager::Instance()->PlaySe("elevator_bell_se");
    AudioManager::Instance()->PlaySe("elevator_open_se");
    const Sequence ringing(this);
    // Seven swings of 0.13 seconds, 0.91 in all, grow smaller and end at 0, so the bell hangs
    // straight again.
    for (const float angle : {18, -18, 16, -14, 10, -6, 0})
      ringing.Append(SpinTo(bell, angle, 0.13f).With(Ease::InOutSine));
    ringing.In(moves);
  };
  return Sequence(this)
      .Insert(0, stage.ZoomCamera(stage.DefaultSize(), stoneBoardZoomBackTime).With(Ease::InOutCubic))
      .Insert(0, stage.MoveCamera({}, stoneBoardZoomBackTime).With(Ease::InOutCubic))
      .Insert(0, ScaleTo(rays, {}, stoneBoardZoomBackTime))
      .Insert(turn / 2, ScaleTo(door_rays, {1, 1}, stoneBoardZoomBackTime))
      .Insert(turn / 2, FadeTo(cabin, 1, stoneBoardZoomBackTime))
      .Insert(turn, FadeTo(leak, 1, elevatorHariAnimationTime).With(Ease::InBounce))
      .Insert(turn, swing(hariImage))
      .Insert(turn + elevatorHariShadowDelay, swing(&hariShadowImage->Node()))
      .Insert(turn, FadeTo(hariShadowImage, 1, elevatorHariShadowDelay))
      .Insert(ring - 2 * elevatorHariShadowDelay, FadeTo(hariShadowImage, 0, 3 * elevatorHariShadowDelay))
      .CallAt(ring, Effect(hariParticleObj))
      .CallAt(ring, {this, ring_bell});
}

// The doors give a little, then slide apart, and the camera goes in.
Tween GachaElevatorAnimationController::PlayFifthAnimation() {
  GachaStage& stage = Stage();
  // The screen colour is still the black of the flash, though faded out. Changing it to clear
  // white shows nothing now, but lets the last fade end in white.
  stage.SetWhite(GachaStage::kWhite.WithAlpha(0));
  // Splits the timeline: until then the doors give slowly, and from then on they slide wide while
  // the camera goes in.
  const float open = slowlyZoomUpTime;
  return Sequence(this)
      .Insert(0, stage.ZoomCamera(stage.DefaultSize() - slowlyZoomUpCameraPositionDiff, open))
      .Insert(0, MoveToX(leftDoorImage, -slowlyZoomUpDoorPosition, open))
      .Insert(0, MoveToX(rightDoorImage, slowlyZoomUpDoorPosition, open))
      .Insert(0, FadeTo(guest, 1, open))
      .CallAt(open, {this, [this] { Dress("leak", "lift_spill_{0}", light_name); }})
      .Insert(open,
              stage.ZoomCamera(elevatorZoomUpCameraPosition, elevatorZoomUpTime).With(elevatorZoomUpSetEase))
      .Insert(
          open,
          stage.MoveCamera({0, elevatorZoomUpCameraHeight}, elevatorZoomUpTime).With(elevatorZoomUpSetEase))
      .Insert(open,
              MoveToX(leftDoorImage, -elevatorZoomUpDoorPosition, elevatorZoomUpTime).With(Ease::OutCubic))
      .Insert(open,
              MoveToX(rightDoorImage, elevatorZoomUpDoorPosition, elevatorZoomUpTime).With(Ease::OutCubic))
      .Insert(open + elevatorZoomUpWhiteBgStartTime, stage.FadeWhite(1, elevatorZoomUpWhiteBgTime))
      .Wait(0.04f);
}

}  // namespace velumen
