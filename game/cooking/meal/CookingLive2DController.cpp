/*
 * Drives the wizard's model during the meal: gaze, voice and poses. InitLive2D creates the model
 * and remembers the wizard, and the other methods work on those two. When no model comes of it,
 * gaze and poses are left out but the voice still sounds. PlayVoice shares `audioSource` among its
 * calls, so a new voice cuts off the one before.
 */
#include "game/cooking/meal/CookingLive2DController.h"

#include "engine/Engine.h"
#include "engine/draw/Screen.h"
#include "engine/templates/Registered.h"
#include "engine/time/Called.h"
#include "engine/values/Random.h"
#include "game/data/tables/house/WizardsHouseCharaMotionTable.h"
#include "game/resources/characters/Live2DControllerQx.h"
#include "game/resources/characters/Live2DManager.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/sound/AudioManager.h"

namespace velumen {
namespace {

const Registered<CookingLive2DController> registered;

struct BadMoodPose {
  const char* expression;
  const char* motion;
};

// In the order of the wizards' numbers, which start at 1. A new wizard needs an entry in the same
// place, as one left out would hold null pointers.
constexpr BadMoodPose kBadMoods[kMainCharaCount] = {
    {"exp_angry01", "ac_koutei01"},   {"exp_trouble01", "ac_jushin01"}, {"exp_trouble01", "ac_hitei01"},
    {"exp_angry01", "ac_hitei01"},    {"exp_trouble01", "ac_hitei01"},  {"exp_trouble01", "ac_hitei01"},
    {"exp_angry02", "ac_hitei01"},    {"exp_trouble01", "ac_hitei02"},  {"exp_angry01", "ac_jushin03"},
    {"exp_trouble01", "ac_koutei02"}, {"exp_angry01", "ac_jushin02"},   {"exp_trouble01", "ac_hitei01"},
    {"exp_trouble01", "ac_jushin01"}, {"exp_trouble01", "ac_hitei01"},  {"exp_cry01", "ac_jushin01"},
    {"exp_trouble01", "ac_jushin02"}, {"exp_cry01", "ac_jushin02"},     {"exp_surprise01", "ac_relax01"},
    {"exp_trouble02", "ac_jushin02"}, {"exp_cry01", "ac_koutei02"},     {"exp_trouble01", "ac_jushin01"}};

}  // namespace

void CookingLive2DController::InitLive2D(CharaId chara, const std::string& file) {
  saveCharaId = chara;
  live2d = Live2DManager::Instance()->GenerateLive2D(file, &Node(), {}, Live2DScene::cooking);
  if (!live2d) return;
  live2d->Fade(1, 0.3f);
  live2d->AddLookFunction({0, 0.35f});
}

void CookingLive2DController::LookOff() {
  if (live2d) live2d->RemoveLookFunction();
}

void CookingLive2DController::SetLookFunctionPos(Vec2 offset) {
  if (live2d) live2d->SetLookFunctionPlusVec(offset, Service<Screen>().Size());
}

Routine CookingLive2DController::BadMood() {
  co_await Seconds(Service<Random>().Range(10, 16));
  // Tested after the wait, so what counts is whether there is a model by then. A number above the
  // table's size has no pose: with 21 entries, 21 reads index 20 and 22 leaves.
  if (!live2d || ToInt(saveCharaId) > kMainCharaCount) co_return;
  const BadMoodPose& pose = kBadMoods[ToInt(saveCharaId) - 1];
  live2d->PlayAnimation(pose.motion);
  live2d->PlayExpression(pose.expression);
  live2d->PlayTere("");
}

// `voice` is taken by value because the routine outlives the call that starts it.
Routine CookingLive2DController::PlayVoiceAndAnimation(std::string voice) {
  // Playing has to wait for the loading. PlayVoice loads nothing itself, so a repeat relies on
  // this having been done.
  co_await Called([&](Callback<> loaded) { ResourceManager::Instance()->LoadObjectbyList({voice}, loaded); });
  PlayVoice(voice);
  const auto rows = DataManager::wizards_house_chara_motion_table().GetInfo(voice);
  float now = 0;
  // The loop walks its own copy of the rows, which lasts through the waits.
  for (const auto& pose : std::vector(rows.begin(), rows.end())) {
    // Start times count from the beginning of the voice: 0, 1.5 and 4 give waits of 0, 1.5 and 2.5
    // seconds. Rows must therefore be in rising order; one that goes back ends the poses, though
    // not the voice.
    if (!live2d || pose.start_time < now) co_return;
    co_await Seconds(pose.start_time - now);
    now = pose.start_time;
    live2d->PlayAnimation(pose.motion);
    live2d->PlayExpression(pose.face);
    live2d->PlayTere(pose.tere);
  }
}

void CookingLive2DController::PlayVoice(const std::string& voice) {
  audioSource.Stop();
  audioSource = live2d ? live2d->PlayVoice(voice) : AudioManager::Instance()->PlayVoice(voice);
}

}  // namespace velumen
