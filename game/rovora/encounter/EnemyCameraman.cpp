/*
 * Puts a battle's Disaster figures in front of a camera and plays their entrance and their change
 * of form as timed steps. InstantiateDisaster fills a dictionary from file name to figure, and
 * ShowModel picks by name which of them is active. The SetUp methods store the cut-in data, and
 * the matching Play methods turn it into camera moves and deeds queued through At. So figures and
 * data must be in place before a cut-in is played, and the picture size before its zooms run.
 */
#include "game/rovora/encounter/EnemyCameraman.h"

#include "engine/figures/Figure.h"
#include "engine/templates/Registered.h"
#include "game/battle/rig/Cameraman.h"
#include "game/battle/rig/Magic.h"
#include "game/battle/rig/Timeline.h"
#include "game/resources/characters/QxMiniKyara.h"
#include "game/rovora/encounter/BattleEnemyCutIn.h"

namespace velumen {
namespace {

const Registered<EnemyCameraman> registered;

}  // namespace

void EnemyCameraman::SetCameraTexture(const Ref<Object>& frame, float orthographicSize) {
  Node().SetParent(frame, Object::Keep::LocalValues);
  _orthographicSize = orthographicSize;
  cam->Look({}, orthographicSize);
}

void EnemyCameraman::InstantiateDisaster(const std::string& current, const std::string& after) {
  _currentDisasterFileName = current;
  if (!after.empty()) _afterDisasterFileName = after;
  for (const std::string& file : {current, after}) {
    // The lookup itself adds a null entry for a new name, which the creation then fills. If both
    // names are the same, the second pass finds the figure and makes no other. An entry that is
    // still null is tried again on the next call.
    if (!file.empty() && !_disasterDic[file])
      _disasterDic[file] = InstantiateMiniKyaraDirect(file, models, 1);
  }
  ShowModel("");
  Node().SetActive(false);
}

// Moves only the figures that already hang under `models`, so it has to follow
// InstantiateDisaster.
void EnemyCameraman::SetDisasterTransform(Vec2 position, float scale) {
  for (const Ref<Object>& model : models->Children()) {
    model->place.SetAnchored(position);
    model->place.SetScale(scale);
  }
}

void EnemyCameraman::SetTint(Color tint) {
  for (const auto& [file, model] : _disasterDic) {
    if (model) model->GetFigure()->SetColor(tint);
  }
}

Ref<QxMiniKyara> EnemyCameraman::ShowModel(const std::string& file) {
  Ref<QxMiniKyara> shown;
  for (const auto& [name, model] : _disasterDic) {
    if (model) model->Node().SetActive(name == file);
    if (name == file) shown = model;
  }
  return shown;
}

void EnemyCameraman::PlayBattleConfirmDisasterCutIn() {
  Node().SetActive(true);
  ShowModel(_currentDisasterFileName);
}

// The skip is tested when the step falls due, not when it is queued. Steps queued before a skip
// therefore stay queued but do nothing.
void EnemyCameraman::At(float seconds, std::function<void()> deed) {
  After(seconds, {this,
                  [this, deed = std::move(deed)] {
                    if (cutIn && !cutIn->IsSkip()) deed();
                  }})
      .InRealTime();
}

void EnemyCameraman::PlayKeys(const std::string& places, const std::string& sizes, float origin) {
  for (const CutInPositionInfo& key : GetCutInPositionInfo(places))
    At(origin + FrameTime(key.timing),
       [this, key] { cam->PanTo(key.pos, FrameTime(key.duration)).With(key.ease); });
  // Key sizes are factors of the size given to SetCameraTexture: with 5, a key of 0.5 zooms to
  // 2.5. `origin` is in seconds, while timing and duration pass through FrameTime first.
  for (const CutInScaleInfo& key : GetCutInSizeInfo(sizes))
    At(origin + FrameTime(key.timing),
       [this, key] { cam->ZoomTo(key.scale * _orthographicSize, FrameTime(key.duration)).With(key.ease); });
}

void EnemyCameraman::SetUpStartDisasterCutIn(const DisasterCutInData& data) {
  _cutInData = data;
  _innerCutInParticle = InstantiateParticles(data.startData.innerCutInParticleName, innerParent);
}

void EnemyCameraman::PlayStartDisasterCutIn(const Ref<BattleEnemyCutIn>& enemyCutIn) {
  constexpr float kCameraWork = 12_f;
  const DisasterStartData& start = _cutInData.startData;
  cutIn = enemyCutIn;
  Node().SetActive(true);
  PlayParticles(_innerCutInParticle);
  PlayKeys(start.cameraPosText, start.cameraSizeText, kCameraWork);
  // The figure appears frozen at speed 0 and is set going together with the shake below.
  At(kCameraWork + 1_f, [this] {
    if (const Ref<QxMiniKyara> model = ShowModel(_currentDisasterFileName)) model->SetAnimatorSpeed(0);
  });
  At(kCameraWork + FrameTime(start.shakeFrame), [this] {
    cam->Shake(0.005f, 10_f, 8);
    if (const Ref<QxMiniKyara> model = _disasterDic[_currentDisasterFileName]) model->SetAnimatorSpeed(1);
  });
  At(116_f, [this] { Node().SetActive(false); });
}

void EnemyCameraman::SetUpPlayCloseDisasterCutIn(const DisasterCutInData& data) {
  _cutInData = data;
  Node().SetActive(false);
}

void EnemyCameraman::PlayCloseDisasterCutIn(DisasterFormType beforeForm, DisasterFormType afterForm,
                                            const Ref<BattleEnemyCutIn>& enemyCutIn) {
  if (beforeForm == afterForm || enemyCutIn->IsSkip()) return;
  const bool falls = afterForm == DisasterFormType::Third;
  cutIn = enemyCutIn;
  Node().SetActive(true);
  PlayKeys(_cutInData.closingData.cameraPosText, _cutInData.closingData.cameraSizeText, 0);
  // On a change to Third only the new figure is shown, and it goes at 2.5 s. Otherwise the current
  // one comes first, the new one replaces it at 1 s, and the picture goes at 3.5 s.
  if (!falls) At(1_f, [this] { ShowModel(_currentDisasterFileName); });
  At(falls ? 1_f : 1, [this] { ShowModel(_afterDisasterFileName); });
  At(falls ? 2.5f : 3.5f, [this] { Node().SetActive(false); });
}

}  // namespace velumen
