/*
 * Runs the lift ride as a chain of timed tweens, with waits, lengths and targets read from
 * settings. OnStart sets the scene and starts Ride, which waits, lets SwingHand finish and then
 * begins a slow Approach; that sequence calls ZoomUp at a set time, and a second, faster-growing
 * Approach brings in the cover. No camera moves: the whole node is scaled up while the doors slide
 * apart.
 */
#include "engine/draw/Fades.h"
#include "engine/objects/Moves.h"
#include "engine/particles/ParticleEffect.h"
#include "engine/templates/Link.h"
#include "engine/time/Routine.h"

namespace velumen {

/// The effect "elevator_ec", a ride in a lift: the hand (hari) of the floor dial (sekiban) swings over, the
/// doors open, and the view rushes through them into the light. It stays lit until the script takes it away.
class StoryElevatorAnimationController : public Component {
 public:
  void OnStart() override {
    Node().place.SetLocal({});
    // Hidden until SwingHand shows it at the start of its own turn.
    hariShadowPos->Node().SetActive(false);
    airParticleObj.Make(particles);
    sekibanParticleObj.Make(particles);
    Start(Ride());
  }

 private:
  // Awaiting the hand's sequence holds the doors back until its last part is over, so whichever of
  // its steps ends latest decides when they open.
  Routine Ride() {
    co_await Seconds(*startWaitTime);
    co_await SwingHand();
    hariShadowPos->Node().SetActive(false);
    // The setting is called a size difference, but it goes in as the target scale itself.
    // zoomUpStartWaitTime counts from the start of this approach, not from its end.
    Approach(slowlyZoomUpCameraSizeDiff, slowlyZoomUpDoorPosition, slowlyZoomUpAnimationTime)
        .CallAt(zoomUpStartWaitTime, {this, &StoryElevatorAnimationController::ZoomUp})
        .With(Ease::InOutSine);
  }

  // The times given to CallAt and Insert count from the start of the sequence, not from the step
  // before: a wait of 1 and a time of 2 would turn the hand from second 1 to second 3. Changing
  // the wait of one step therefore does not shift the others.
  Tween SwingHand() {
    const auto sparkle = [this] {
      const Ref<Object> sparks = hariParticleObj.Make(particles);
      sparks->place.SetLocalY(hariParticlePos);
      // Kept for a second beyond the effect's own length, so that the last sparks are not cut off.
      sparks->Destroy(ParticleEffect(sparks).Duration() + 1);
    };
    return Sequence(this)
        .CallAt(doorParticlePlayStartWaitTime, {this, [this] { doorParticleObj.Make(particles); }})
        .Insert(hariAnimationStartWaitTime,
                SpinTo(hariPos, hariAnimationRotate, hariAnimationTime).With(Ease::InOutQuad))
        .CallAt(hariParticleAnimationStartWaitTime, {this, sparkle})
        .CallAt(hariShadowAnimationStartWaitTime, {this, [this] { hariShadowPos->Node().SetActive(true); }})
        .Insert(hariShadowAnimationStartWaitTime,
                SpinTo(&hariShadowPos->Node(), hariShadowAnimationRotate, hariShadowAnimationTime)
                    .With(Ease::InOutQuad))
        .Insert(hariShadowFadeOutStartWaitTime, FadeTo(hariShadowPos, 0, hariShadowFadeOutTime));
  }

  // doors_apart is the distance of either door from x = 0, not the gap: 300 sends the left one to
  // -300 and the right one to 300, which is 600 apart.
  Sequence Approach(float scale, float doors_apart, float seconds) {
    return Sequence(this)
        .Append(ScaleTo(&Node(), {scale, scale}, seconds))
        .Join(MoveToX(leftDoorPos, -doors_apart, seconds))
        .Join(MoveToX(rightDoorPos, doors_apart, seconds));
  }

  void ZoomUp() {
    // The cover has to be active for its fade to be seen. It is left active at alpha 1, which
    // keeps the view lit afterwards.
    cover->Node().SetActive(true);
    Approach(zoomUpAnimationCameraSize, zoomUpAnimationDoorPosition, zoomUpAnimationTime)
        .Join(MoveLocalToY(&Node(), zoomUpAnimationCameraPosition, zoomUpAnimationTime))
        .Insert(coverFadeStartTime, FadeTo(cover, 1, coverFadeTime))
        .With(Ease::InCubic);
  }

  Link<Object> leftDoorPos{this, "leftDoorPos"}, rightDoorPos{this, "rightDoorPos"}, hariPos{this, "hariPos"},
      particles{this, "particles"};
  Link<Image> hariShadowPos{this, "hariShadowPos"}, cover{this, "cover"};
  TemplateLink doorParticleObj{this, "doorParticleObj"}, airParticleObj{this, "airParticleObj"},
      sekibanParticleObj{this, "sekibanParticleObj"}, hariParticleObj{this, "hariParticleObj"};
  Setting<float> startWaitTime{this, "startWaitTime"};
  Setting<float> doorParticlePlayStartWaitTime{this, "doorParticlePlayStartWaitTime"};
  Setting<float> hariAnimationStartWaitTime{this, "hariAnimationStartWaitTime"};
  Setting<float> hariAnimationRotate{this, "hariAnimationRotate"};
  Setting<float> hariAnimationTime{this, "hariAnimationTime"};
  Setting<float> hariParticleAnimationStartWaitTime{this, "hariParticleAnimationStartWaitTime"};
  Setting<float> hariParticlePos{this, "hariParticlePos"};
  Setting<float> hariShadowAnimationStartWaitTime{this, "hariShadowAnimationStartWaitTime"};
  Setting<float> hariShadowAnimationRotate{this, "hariShadowAnimationRotate"};
  Setting<float> hariShadowAnimationTime{this, "hariShadowAnimationTime"};
  Setting<float> hariShadowFadeOutStartWaitTime{this, "hariShadowFadeOutStartWaitTime"};
  Setting<float> hariShadowFadeOutTime{this, "hariShadowFadeOutTime"};
  Setting<float> slowlyZoomUpAnimationTime{this, "slowlyZoomUpAnimationTime"};
  Setting<float> slowlyZoomUpCameraSizeDiff{this, "slowlyZoomUpCameraSizeDiff"};
  Setting<float> slowlyZoomUpDoorPosition{this, "slowlyZoomUpDoorPosition"};
  Setting<float> zoomUpStartWaitTime{this, "zoomUpStartWaitTime"};
  Setting<float> zoomUpAnimationTime{this, "zoomUpAnimationTime"};
  Setting<float> zoomUpAnimationCameraSize{this, "zoomUpAnimationCameraSize"};
  Setting<float> zoomUpAnimationCameraPosition{this, "zoomUpAnimationCameraPosition"};
  Setting<float> zoomUpAnimationDoorPosition{this, "zoomUpAnimationDoorPosition"};
  Setting<float> coverFadeStartTime{this, "coverFadeStartTime"};
  Setting<float> coverFadeTime{this, "coverFadeTime"};
};

namespace {
const Registered<StoryElevatorAnimationController> registered;
}

}  // namespace velumen
