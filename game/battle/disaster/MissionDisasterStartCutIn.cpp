/*
 * Plays a Disaster's entrance from one list of cues, timed in frames of a thirtieth of a second.
 * Initialize copies the current form's start data and makes the particles beforehand;
 * PlayAnimation then only switches on, plays and moves what is there, so Initialize has to come
 * first. Some cue times are fixed and others come from the data, which places both flashes of
 * Switch and the moment of Stir.
 */
#include "game/battle/disaster/MissionDisasterStartCutIn.h"

#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "game/battle/model/BattleDisaster.h"
#include "game/battle/rig/CloseUps.h"
#include "game/battle/rig/Magic.h"
#include "game/battle/rig/Timeline.h"

namespace velumen {
namespace {

const Registered<MissionDisasterStartCutIn> registered;

}  // namespace

void MissionDisasterStartCutIn::Initialize(const BattleDisaster& shown) {
  data = shown.Current().startData;
  ShowBackdropOf(shown, *curtain);
  disaster->Initialize(shown, shown.currentForm);
  cameraman->Look({}, baseCameraSize);
  innerCutInParticle = InstantiateParticles(data.innerCutInParticleName, innerParent);
  switchingParticle =
      InstantiateParticle(GetParticleResource(shown.Current().switchingParticleName), &Node());
  nameText->SetText(shown.name);
}

void MissionDisasterStartCutIn::PlayAnimation() {
  // One offset serves the camera keys, the reveal and the shake, so changing it moves all three.
  // The data's shakeFrame counts from it: a value of 20 stirs at frame 32.
  constexpr float kCameraWork = 12_f;
  Node().SetActive(true);
  PlayParticles(innerCutInParticle);
  cameraman->PlayKeys(GetCutInPositionInfo(data.cameraPosText), GetCutInSizeInfo(data.cameraSizeText),
                      baseCameraSize, kCameraWork);
  PlayCues(this, {
                     {FrameTime(data.switchingParticleStartFrame1), [this] { Switch(); }},
                     {FrameTime(data.switchingParticleStartFrame2), [this] { Switch(); }},
                     {10_f, [this] { cameraman->Node().SetActive(true); }},
                     {kCameraWork + 1_f,
                      [this] {
                        disaster->Node().SetActive(true);
                        // Stopped in the same cue that shows it, so it stands still until Stir
                        // sets the speed back to 1.
                        disaster->SetAnimatorSpeed(0);
                      }},
                     {kCameraWork + FrameTime(data.shakeFrame), [this] { Stir(); }},
                     {37_f, [this] { tag->SetActive(true); }},
                     {42_f, [] { MissionUtil::PlaySE(MissionUtil::SENameDisasterAppearance2); }},
                     {86_f, [this] { cameraman->Node().SetActive(false); }},
                     {116_f, [this] { Node().SetActive(false); }},
                 });
}

void MissionDisasterStartCutIn::Switch() {
  PlayParticle(switchingParticle);
  MissionUtil::PlaySE(MissionUtil::SENameDisasterAppearance1);
}

void MissionDisasterStartCutIn::Stir() {
  cameraman->Shake(0.005f, 10_f, 8);
  disaster->SetAnimatorSpeed(1);
  disaster->Play(MiniKyaraAnimation::attack);
}

}  // namespace velumen
