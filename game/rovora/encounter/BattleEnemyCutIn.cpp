/*
 * Runs a Disaster's entrance and its closing as lists of timed steps. A setup makes the effects
 * and sets the colours; the play that follows keeps the caller's callback and plans its steps,
 * fades and tints into one scope, so that a skip can cancel them together. The entrance must be
 * set up first, since it supplies the camera that the closing also tints. Finished, skipped or cut
 * short, a cut-in reports through End, and a skipped entrance makes the closing end at once.
 */
#include "game/rovora/encounter/BattleEnemyCutIn.h"

#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Fades.h"
#include "engine/draw/Image.h"
#include "engine/particles/ParticleEffect.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "game/battle/rig/Magic.h"
#include "game/battle/rig/MissionUtil.h"
#include "game/battle/rig/Timeline.h"
#include "game/rovora/continuous/RovoraBattleInfo.h"
#include "game/rovora/encounter/EnemyCameraman.h"
#include "game/rovora/tables/DungeonTables.h"

namespace velumen {
namespace {

const Registered<BattleEnemyCutIn> registered;

constexpr float kWholeScreen = 5;

/// The closing effects are timed for a cut-in that begins a second earlier than this one.
void BringForward(const Object& effect) {
  // Changes the effect in place and goes down through its children, so it must run once per effect
  // and before the effect plays. A delay of 1.5 becomes 0.5, while 0.6 stays, as it would fall
  // below zero.
  const Ref<Particles> source = effect.Find<Particles>();
  if (source && source->settings.delay >= 1) source->settings.delay -= 1;
  effect.EachChild(BringForward);
}

}  // namespace

// Seconds count from this call, not from the step planned before it.
void BattleEnemyCutIn::At(float seconds, std::function<void()> deed) {
  After(seconds, {this, std::move(deed)}).In(planned);
}

// The callback leaves the field before it runs, so it runs once at most, and may itself start a
// play that sets the next one.
void BattleEnemyCutIn::End() { std::exchange(on_end, {})(); }

void BattleEnemyCutIn::Switch() {
  PlayParticle(_switchingParticle);
  MissionUtil::PlaySE(MissionUtil::SENameDisasterAppearance1);
}

void BattleEnemyCutIn::ShowPicture(bool on) {
  curtain->Node().SetActive(on);
  rawImage->Node().SetActive(on);
  nameTag->SetActive(false);
}

void BattleEnemyCutIn::SetUpStartCutIn(const DisasterCutInData& data, const Ref<EnemyCameraman>& camera) {
  // Steps left from an earlier run must go before Clear destroys the effects they would touch.
  planned.Cancel();
  Clear();
  cameraman = camera;
  cameraman->SetCameraTexture(&rawImage->Node(), kWholeScreen);
  cameraman->SetTint({});
  // Both closings fade the picture to 0, so a new entrance has to bring it back.
  rawImage->SetAlpha(1);
  _switchingParticle = InstantiateParticle(GetParticleResource(data.switchingParticleName), particles);
  nameText->SetText(DataManager::dungeonEnemyTable().GetName(DataManager::continuousBattleInfo().EnemyId));
  ShowPicture(false);
  overCurtain->Node().SetActive(false);
  curtain->SetColor(data.backgroundColor);
  // It goes on while the cut-in is hidden.
  _resultBattleEffect = resultBattleEffectPrefab.Make(Node().Parent());
  // Only here is a skip forgotten; the closing setup leaves _isSkip alone so that
  // PlayCloseAnimation can still see it.
  is_closing = _isSkip = false;
  on_end = {};
  skipButton->SetActive(true);
  Node().SetActive(false);
}

void BattleEnemyCutIn::PlayStartAnimation(const DisasterCutInData& data, Callback<> end) {
  on_end = std::move(end);
  Node().SetActive(true);
  for (const int frame :
       {data.startData.switchingParticleStartFrame1, data.startData.switchingParticleStartFrame2})
    At(FrameTime(frame), [this] { Switch(); });
  At(10_f, [this] { ShowPicture(true); });
  // ShowPicture turns the name tag off whichever way it is called, so the tag has to come on in a
  // later step.
  At(37_f, [this] { nameTag->SetActive(true); });
  At(42_f, [] { MissionUtil::PlaySE(MissionUtil::SENameDisasterAppearance2); });
  // The battle effect hangs from this object's parent, so it plays on when the cut-in hides
  // itself.
  At(72_f, [this] {
    ShowPicture(false);
    PlayParticle(_resultBattleEffect);
    Node().SetActive(false);
    End();
  });
}

void BattleEnemyCutIn::SetUpClosingCutIn(const DisasterCutInData& before, const DisasterCutInData& after,
                                         bool switchForm) {
  _closeBattleEffect = InstantiateParticles(after.closingData.particleName, particles);
  // The entrance's switching effect has served. A change of form plays a new one, so it needs
  // switchForm; a fall never calls Switch and can do without.
  if (_switchingParticle) _switchingParticle->Destroy();
  if (switchForm)
    _switchingParticle = InstantiateParticle(GetParticleResource(after.switchingParticleName), particles);
  curtain->SetColor(before.backgroundColor);
  overCurtain->SetAlpha(1);
  overCurtain->Node().SetActive(true);
}

void BattleEnemyCutIn::PlayCloseAnimation(const DisasterCutInData& before, DisasterFormType beforeForm,
                                          DisasterFormType afterForm, Callback<> end) {
  on_end = std::move(end);
  is_closing = true;
  Node().SetActive(true);
  if (_resultBattleEffect) ParticleEffect(_resultBattleEffect).Stop();
  // With no new form to show, or after a skip, the caller gets its callback before this method
  // returns, and nothing is planned.
  if (beforeForm == afterForm || _isSkip) {
    HideClosing();
    return End();
  }
  for (const Ref<Object>& effect : _closeBattleEffect) {
    if (effect) BringForward(*effect);
  }
  PlayParticles(_closeBattleEffect);
  FadeTo(overCurtain, 0, 1).In(planned);
  ShowPicture(true);
  // The figure darkens to black within the first second, as the over-curtain clears; PlayFall and
  // PlayChange both time their next step for when it is dark.
  TintPicture(1, 0, 1);
  afterForm == DisasterFormType::Third ? PlayFall()
                                       : PlayChange(before.closingData.switchingParticleStartFrame);
}

void BattleEnemyCutIn::TintPicture(float from, float to, float seconds) {
  Count(from, to, seconds, {cameraman, [this](float light) { cameraman->SetTint({light, light, light, 1}); }})
      .With(Ease::Linear)
      .In(planned);
}

void BattleEnemyCutIn::PlayFall() {
  At(1, [this] {
    FadeTo(rawImage, 0, 0.5f).With(Ease::Linear).In(planned);
    MissionUtil::PlaySE(MissionUtil::SENameDisasterDown);
  });
  // End comes as the curtain starts to fade, so the caller goes on 0.4 s before this object hides
  // itself.
  At(2, [this] {
    FadeTo(curtain, 0, 0.4f).In(planned).Then({this, [this] { Node().SetActive(false); }});
    skipButton->SetActive(false);
    End();
  });
}

// Thirty frames make the second that is taken off: frame 45 is played at 15, half a second in. A
// frame below 30 has no second to give and stays as it is.
void BattleEnemyCutIn::PlayChange(int switching_frame) {
  // The data counts from a second before this cut-in begins.
  At(FrameTime(switching_frame >= 30 ? switching_frame - 30 : switching_frame), [this] { Switch(); });
  At(1, [this] { TintPicture(0, 1, 0.5f); });
  At(1.5f, [] { MissionUtil::PlaySE(MissionUtil::SENameDisasterAppearance2); });
  At(3, [this] {
    FadeTo(rawImage, 0, 10_f).With(Ease::Linear).In(planned);
    FadeTo(curtain, 0, 10_f).With(Ease::Linear).In(planned);
  });
  // Frame 95 falls inside the fades begun at 3 s, which is frame 90, and they run on to frame 100.
  // The object therefore stays active here.
  At(95_f, [this] {
    HideClosing();
    End();
  });
}

void BattleEnemyCutIn::HideClosing() {
  // Switching and closing effects are both made under this parent, so one loop reaches them all.
  for (const Ref<Object>& particle : particles->Children()) HideParticle(particle);
  overCurtain->Node().SetActive(false);
  skipButton->SetActive(false);
}

void BattleEnemyCutIn::OnClickSkipButton() {
  // Further taps do nothing until the next entrance is set up.
  if (std::exchange(_isSkip, true)) return;
  planned.Cancel();
  ShowPicture(false);
  HideClosing();
  // A skipped closing leaves the object active and hides the battle effect; a skipped entrance has
  // not played that effect yet and hides the object instead.
  if (is_closing) {
    HideParticle(_resultBattleEffect);
  } else {
    Node().SetActive(false);
  }
  End();
}

void BattleEnemyCutIn::Clear() {
  for (const Ref<Object>& particle : particles->Children()) particle->Destroy();
  _closeBattleEffect.clear();
  // This effect is not among the children above, so it needs its own removal.
  if (_resultBattleEffect) _resultBattleEffect->Destroy();
}

}  // namespace velumen
