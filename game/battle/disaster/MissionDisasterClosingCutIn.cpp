/*
 * Ends a Disaster's scene in one of two ways: it is knocked down and fades away, or it changes
 * into its next form. Initialize stores the type and prepares only what that type needs, and
 * PlayAnimation lays out both courses in one list of cues, with falls and changes choosing between
 * them. Both begin with the same hit and the same darkening. With type None both methods return at
 * once and nothing is shown.
 */
#include "game/battle/disaster/MissionDisasterClosingCutIn.h"

#include "engine/draw/Fades.h"
#include "engine/templates/Registered.h"
#include "game/battle/model/BattleDisaster.h"
#include "game/battle/rig/CloseUps.h"
#include "game/battle/rig/Digits.h"
#include "game/battle/rig/Magic.h"
#include "game/battle/rig/Timeline.h"

namespace velumen {
namespace {

const Registered<MissionDisasterClosingCutIn, MissionDisasterDamageNum> registered;

}  // namespace

void MissionDisasterDamageNum::Initialize(int damage) {
  constexpr float kWidest = 520, kLargest = 1.45f;
  // A negative damage means that there is none to show, while 0 is still shown.
  is_shown = damage >= 0;
  digits->SetNumber(damage);
  // Fits the number into a width of 520 without making it larger than 1.45. A row of 400 is scaled
  // by 1.3, one of 200 stops at 1.45 and one of 800 shrinks to 0.65. The lower bound of 1 keeps an
  // empty row from dividing by zero.
  digits->Node().place.SetScale(std::min(kLargest, kWidest / std::max(1.0f, digits->Width())));
}

void MissionDisasterDamageNum::PlayAnimation() {
  if (!is_shown) return;
  Node().SetActive(true);
  digits->FlyIn();
  PlayCues(this, {{28_f, [this] { FadeTo(numImagesParent, 0, 10_f); }},
                  {65_f, [this] { Node().SetActive(false); }}});
}

void MissionDisasterClosingCutIn::Initialize(const BattleDisaster& shown) {
  type = shown.DisappearCutin();
  if (type == DisasterDisappearCutinType::None) return;
  data = shown.Closing();
  ShowBackdropOf(shown, *curtain);
  cameraman->Look({}, baseCameraSize);
  afterDisaster->Initialize(shown, shown.afterForm);
  damageNum->Initialize(shown.Damage());
  damageSound = shown.damageSound;
  particle = InstantiateParticles(data.particleName, particleParent);
  // A knock-down needs a single figure, so the old form and the switching particle are made for a
  // change only.
  if (type != DisasterDisappearCutinType::NextForm) return;
  beforeDisaster->Initialize(shown, shown.currentForm);
  switchingParticle =
      InstantiateParticle(GetParticleResource(shown.Current().switchingParticleName), &whole->Node());
}

void MissionDisasterClosingCutIn::PlayAnimation() {
  using MissionUtil::PlaySE;
  if (type == DisasterDisappearCutinType::None) return;
  constexpr Color kShadow{0.09f, 0.06f, 0.18f};
  const bool falls = type == DisasterDisappearCutinType::KnockDown, changes = !falls;
  // The figure that takes the hit. In a knock-down that is afterDisaster, since beforeDisaster was
  // not initialized.
  const Ref<DisasterCloseUp> first = falls ? afterDisaster : beforeDisaster;

  Node().SetActive(true);
  PlayParticles(particle);
  cameraman->PlayKeys(GetCutInPositionInfo(data.cameraPosText), GetCutInSizeInfo(data.cameraSizeText),
                      baseCameraSize);
  // The shadow starts at 1 and is full at 2, where the courses part. A fall then clears it and
  // fades the whole picture from 3 to 3.4. A change swaps the figures at 2, while both are in full
  // shadow, and lights up the new one.
  PlayCues(this, {
                     {1_f, [=] { first->Node().SetActive(true); }},
                     {13_f,
                      [=, this] {
                        damageNum->PlayAnimation();
                        first->Play(MiniKyaraAnimation::damage);
                        if (!damageSound.empty()) PlaySE(damageSound);
                        PlaySE(MissionUtil::SENameDisasterDamage);
                      }},
                     {1, [=, this] { TintTo(kShadow, 1); }},

                     {2, falls, [=, this] { TintTo(kShadow.WithAlpha(0), 0.5f); }},
                     {2, falls,
                      [this] {
                        PlayParticle(remains);
                        PlaySE(MissionUtil::SENameDisasterDown);
                      }},
                     {3, falls, [this] { FadeTo(whole, 0, 0.4f); }},
                     {3.4f, falls, [this] { Node().SetActive(false); }},

                     {FrameTime(data.switchingParticleStartFrame), changes,
                      [this] {
                        PlayParticle(switchingParticle);
                        PlaySE(MissionUtil::SENameDisasterAppearance1);
                      }},
                     {2, changes,
                      [this] {
                        beforeDisaster->Node().SetActive(false);
                        afterDisaster->Node().SetActive(true);
                        TintTo({}, 0.5f);
                      }},
                     {2.5f, changes,
                      [this] {
                        afterDisaster->Play(MiniKyaraAnimation::attack);
                        PlaySE(MissionUtil::SENameDisasterAppearance2);
                      }},
                     {4, changes, [this] { FadeTo(whole, 0, 10_f).With(Ease::Linear); }},
                     {130_f, changes, [this] { Node().SetActive(false); }},
                 });
}

void MissionDisasterClosingCutIn::TintTo(Color to, float seconds) {
  // Both figures get each step, so the form that appears at the swap already wears the old one's
  // shade.
  const auto set = [this](Color now) {
    tint = now;
    beforeDisaster->SetTint(tint);
    afterDisaster->SetTint(tint);
  };
  // Finishes a tint that is still running, so that two tweens never write the colour at once and
  // the new one sets out from the old one's goal. This matters at 2, where one tint ends and the
  // next begins.
  CompleteTweens(Life());
  Animate(Ref<Component>(this), [this] { return tint; }, set, to, seconds).With(Ease::Linear);
}

}  // namespace velumen
