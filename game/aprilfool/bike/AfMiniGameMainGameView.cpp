/*
 * Puts a `BikeRun` on the screen and feeds it the player's drags. `Open` makes a new run and
 * starts `Play`, which counts down, waits for the run to end and then fires `OnEnd` with the
 * score. Meanwhile `OnStep` advances the run, reacts to what was hit and redraws everything from
 * the run's state. `stopFlag` joins the two: while it is set, no step reaches the run.
 */
#include "game/aprilfool/bike/AfMiniGameMainGameView.h"

#include <algorithm>
#include <cmath>

#include "engine/Engine.h"
#include "engine/draw/Image.h"
#include "engine/templates/Registered.h"
#include "engine/values/Format.h"
#include "game/core/start/Environment.h"
#include "game/resources/sound/AudioManager.h"
#include "game/ui/widgets/PauseWindow.h"

namespace velumen {
namespace {

const Registered<AfMiniGameMainGameView> registered;

constexpr int kScoreDigits = 6;
constexpr int kSceneryRepeat = 1560;
/// In each step: town, road, trees.
constexpr int kScenerySpeeds[] = {4, 10, 15};
// By `Tiredness`, so the gauge changes its look at the same limits at which the steering slows.
constexpr const char* kGauges[] = {"gauge_good", "gauge_stamina", "gauge_enemy"};

}  // namespace

void AfMiniGameMainGameView::Open(CharaId id, int best) {
  run.emplace(Table<AF2021Global>(), Table<AF2021ItemMotionTable>().infos, Util::IsIphoneX());
  Node().SetActive(true);
  AfPlayBgm("event_bgm_33-2");
  puppet->Show(id);
  high_score->ShowNumber(best, kScoreDigits);
  player->place.SetAngle(0);
  SetStopped(true);
  // While stopped, `OnStep` draws nothing; this gives the countdown its picture.
  Draw();
  Start(Play(id));
}

Routine AfMiniGameMainGameView::Play(CharaId id) {
  co_await CountDown(id);
  // A pause does not disturb this wait, since a run that gets no steps cannot end.
  co_await Until([this] { return run->IsOver(); });
  SetStopped(true);
  co_await Seconds(1);
  AfPlaySe("lithograph_rainbow_se");
  co_await banner->Say("april_finish", 4);
  OnEnd.Fire(run->score);
}

// Serves both the start and the return from a pause. The ride is released last, after the start
// call has been shown.
Routine AfMiniGameMainGameView::CountDown(CharaId caller) {
  AfPlaySe("af_minigame_start_count_se");
  co_await banner->CountThree(1, "");
  if (caller != CharaId::none) AudioManager::Instance()->PlayVoice(Format("voice_{0}_89_1", ToInt(caller)));
  co_await banner->Say("april_start", 1);
  AfPlaySe("af_minigame_start_2021_se");
  SetStopped(false);
}

void AfMiniGameMainGameView::SetStopped(bool on) {
  stopFlag = on;
  puppet->SetFlag("IDLE_BIKE", true);
  puppet->SetFlag("RUN_BIKE", !on);
}

void AfMiniGameMainGameView::OnStep() {
  // Taken before the check, so that a drag made while stopped is used up and does not move the
  // rider later.
  const Vec2 drag = pad->TakeMove();
  if (stopFlag) return;
  for (const ObstacleType type : run->Step(drag, Service<Dice>())) React(type);
  // Leans 15% of the way to the target in each step: a drag of 5 aims at -10 degrees, and from 0
  // the first step reaches -1.5. Without a drag the rider straightens up again.
  player->place.SetAngle(std::lerp(player->place.Angle(), std::clamp(-2 * drag.x, -18.0f, 18.0f), 0.15f));
  Draw();
}

void AfMiniGameMainGameView::Draw() {
  // The speeds 4, 10 and 15 all divide 1560, so each strip wraps at a whole step. At step 400 the
  // town has gone 1600 and stands at -40.
  for (std::size_t i = 0; i < scenery.size(); ++i)
    scenery[i]->place.SetAnchoredY(-static_cast<float>(run->steps * kScenerySpeeds[i] % kSceneryRepeat));
  for (const BikeRun::Obstacle& obstacle : run->obstacles) DrawObstacle(obstacle);
  // Both layers are finished after the last `Put` of this picture.
  obstacles->Finish();
  birds->Finish();
  player->place.SetAnchored(run->rider);
  hpImage->SetSprite(kGauges[run->Tiredness()]);
  hpImage->SetFillAmount(static_cast<float>(run->hp) / BikeRun::kFullHp);
  score->ShowNumber(run->score, kScoreDigits);
}

void AfMiniGameMainGameView::DrawObstacle(const BikeRun::Obstacle& obstacle) {
  const float age = run->PlayTime() - obstacle.start, sway = std::sin(age * 6);
  // Cycle and animal share one angle, so they sway as a pair.
  const auto ride = [&](const char* cycle, const char* animal) {
    obstacles->Put(cycle, obstacle.at, {.scale = 0.7f, .angle = 5 * sway});
    obstacles->Put(animal, obstacle.at + Vec2{0, 26}, {.scale = 0.78f, .angle = 5 * sway});
  };
  switch (obstacle.type) {
    case ObstacleType::hurdle:
      return obstacles->Put("ride_hurdle", obstacle.at, {.scale = 0.8f, .angle = 4 * sway});
    case ObstacleType::heart:
      return obstacles->Put("ride_heart", obstacle.at, {.scale = 1 + 0.1f * sway});
    case ObstacleType::rightBard:
    case ObstacleType::leftBard:
      // The wings change every 0.15 seconds: at age 0.4 the remainder is 0.1, so they are up.
      return birds->Put(std::fmod(age, 0.3f) < 0.15f ? "ride_swallow_up" : "ride_swallow_down", obstacle.at,
                        {.scale = 0.8f, .mirrored = obstacle.type == ObstacleType::leftBard});
    case ObstacleType::shakingSlowBike:
    case ObstacleType::shakingBike:
      return ride("ride_bike_plum", "owl");
    case ObstacleType::bike:
      return ride("ride_bike_sea", "cat_normal");
    case ObstacleType::fastBike:
    case ObstacleType::downFastBike:
      return ride("ride_bike_moss", "frog");
  }
}

void AfMiniGameMainGameView::React(ObstacleType type) {
  if (type == ObstacleType::heart) {
    AfPop(effects, "ride_heart", run->rider + Vec2{0, 120}, 1.6f, 0.5f);
    AfSparks(effects, run->rider);
    puppet->Trigger("CATCH");
    return AfPlaySe("af_minigame_heart_se");
  }
  AfPop(effects, "april_hit", run->rider, 1.2f);
  puppet->Trigger("DAMAGE");
  const bool is_bird = type == ObstacleType::rightBard || type == ObstacleType::leftBard;
  AfPlaySe(is_bird ? "af_minigame_bird_se" : "af_minigame_obstacle_se");
}

// Ignored during the countdown and after the end, where `stopFlag` is already set. Going on passes
// through `CountDown`, which clears the flag.
void AfMiniGameMainGameView::Pause() {
  if (stopFlag || run->IsOver()) return;
  SetStopped(true);
  Instantiate<PauseWindow>(&Node())->Init({this, [this] { OnGiveUp.Fire(); }},
                                          {this, [this] { Start(CountDown(CharaId::none)); }});
}

}  // namespace velumen
