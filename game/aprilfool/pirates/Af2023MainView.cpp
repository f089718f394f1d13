/*
 * Runs one sea battle on the screen: OnFrame hands the player's drag and the frame time to
 * `fight`, plays what happened as sounds and effects, and draws the new state. `state` gates all
 * of this, so the rules and their clock stand still during the entrance, the count, a pause and
 * the end. A win is reported through one callback, after which the owner runs ShowClear; leaving
 * or running out of time ends in the other callback and destroys the view.
 */
#include "game/aprilfool/pirates/Af2023MainView.h"

#include <algorithm>
#include <cmath>

#include "engine/Engine.h"
#include "engine/draw/Image.h"
#include "engine/objects/Moves.h"
#include "engine/templates/Registered.h"
#include "game/core/requests/ErrorManager.h"
#include "game/core/words/Dates.h"
#include "game/resources/language/Localized.h"
#include "game/ui/dialogs/ErrorWinInfo.h"
#include "game/ui/widgets/PauseWindow.h"

namespace velumen {
namespace {

const Registered<Af2023MainView> registered;

using Aprilfool2023::Bullet;
using Aprilfool2023::Drifter;
using Aprilfool2023::Fire;
using Aprilfool2023::SeaFight;

constexpr float kFlipTime = 0.35f;
constexpr float kHudAway = 200, kHudTime = 0.4f;
constexpr float kTrailLength = 320;
constexpr double kHintAfter = 7;

void PlaySeaSe(const char* what) { AfPlaySe(Format("af_minigame_4th_{0}_se", what)); }
void Fill(const Object& gauge, double amount) {
  gauge.Child("fill")->Find<Image>()->SetFillAmount(static_cast<float>(amount));
}

}  // namespace

std::string AfStopwatchText(int milliseconds) {
  // 83450 ms gives 01:23:45. The minutes start again at 00 after 99, which keeps the text at eight
  // characters.
  const auto [minutes, seconds, hundredths] = Util::ConvertMsToMinutes(milliseconds);
  return Format("{0:D2}:{1:D2}:{2:D2}", minutes % 100, seconds, hundredths);
}

// Builds the rules before the first Draw, which reads them. `state` is still Starting here, so
// taps and frames do nothing until CountDown has ended.
void Af2023MainView::InitOpen(CharaId id, AfStage stage, Callback<int> finished, Callback<> cancelled) {
  charaId = id;
  stageId = stage;
  finishCallBack = std::move(finished);
  cancelCallBack = std::move(cancelled);
  fight.emplace(Table<Af2023StageTable>().GetStageInfo(stage),
                Table<Af2023TimetableInfoTable>().GetGroupInfoArray(stage));
  sky->SetSprite(Format("pirate_sky_{0}", ToInt(stage)));
  isles->SetSprite(Format("pirate_isles_{0}", ToInt(stage)));
  deck->SetSprite(Format("pirate_deck_{0}", ToInt(stage)));
  ship_image->SetSprite(Format("pirate_ship_{0}", ToInt(stage)));
  puppet->Show(id);
  pad->OnTap.Add(this, [this] {
    if (state == MainState::Game) fight->Tap();
  });
  Draw();
  Start(Opening());
}

// The three tweens run side by side, and only the ship's move is waited for. OnFrame does not draw
// yet, so nothing else sets the ship's place meanwhile.
Routine Af2023MainView::Opening() {
  hud->place.SetAnchoredY(kHudAway);
  MoveToY(hud, 0, kHudTime);
  ship->place.SetAnchoredX(-600);
  ship->place.SetScale(0.7f);
  ScaleTo(ship, {1, 1}, 1.4f);
  co_await MoveToX(ship, 0, 1.4f);
  co_await CountDown(/*isRestart=*/false);
}

// Serves both the first start and the return from a pause. Setting Game is what lets the clock run
// again, so it comes after the count; the character speaks only at the first start.
Routine Af2023MainView::CountDown(bool isRestart) {
  co_await banner->CountThree(0.7f, "af_minigame_4th_start_count_se");
  PlaySeaSe("start");
  co_await banner->Say("april_start", 0.7f);
  state = MainState::Game;
  AfHoldStill(*player, false);
  if (!isRestart) AfPlaySe(Format("minigame_start_af_4th_{0}", ToInt(charaId)));
}

void Af2023MainView::OnFrame() {
  // Taken in every state, so that a drag made during the count or a pause does not move the player
  // when play goes on.
  const Vec2 drag = pad->TakeMove();
  if (state != MainState::Game) return;
  fight->Drag(drag.x);
  fight->Advance(Engine::Get().time.delta, Service<Dice>());
  for (const SeaFight::Happening& happening : fight->TakeHappenings()) React(happening);
  // Set before Draw, so that the last picture has no shots or fire in it. It also stops further
  // frames, so the finish is reported once and the time stays as it is.
  if (fight->IsCleared()) state = MainState::Clear;
  Draw();
  // Checked before the time limit: a ship beaten in the very frame in which time runs out still
  // counts as a win.
  if (fight->IsCleared()) return finishCallBack(fight->Milliseconds());
  if (fight->IsTimeUp()) TimeUp();
}

void Af2023MainView::Draw() {
  const auto now = static_cast<float>(fight->PlayTime);
  ship->place.SetAnchoredX(fight->ship.x);
  ship->place.SetAngle(3 * std::sin(now * 1.7f));
  if (state == MainState::Game && std::exchange(faces_left, fight->ship.heads_left) != faces_left)
    ScaleToX(ship, faces_left ? -1 : 1, kFlipTime);
  // The lower bound of 1 keeps a stage without stamina from dividing by zero. With 30 of 120 left
  // the bar is a quarter full.
  Fill(*hp_bar, static_cast<double>(fight->ship.hp) / std::max(fight->stageInfo.EnemyStamina, 1));
  DrawSea();
  DrawPlayer();
  time->Show(AfStopwatchText(fight->Milliseconds()));

  // The deck smoulders as the grades slip away.
  const AfGrade grade = Table<Af2023ResultTable>().GradeOf(stageId, fight->Milliseconds());
  // The first damage appears once the grade is S or lower, the second once it is A or lower. One
  // that is already on is passed over, so its effect plays once.
  for (const auto& [damage, from] : {std::pair{damages[0], AfGrade::S}, {damages[1], AfGrade::A}}) {
    if (grade == AfGrade::None || grade > from || damage->IsSwitchedOn()) continue;
    damage->SetActive(true);
    AfPop(&time->Node(), "april_hit", {}, 1.4f, 0.5f);
  }
}

// Puts the sprites of this frame into their layers and then finishes every layer, also those that
// got nothing. All swaying goes by the play time and not by the real clock.
void Af2023MainView::DrawSea() {
  const double now = fight->PlayTime;
  const auto swing = [now](double speed, double phase) {
    return static_cast<float>(std::sin(now * speed + phase));
  };
  // Whole units: a strip is then copied, not resampled.
  for (std::size_t i = 0; i < strips.size(); ++i)
    strips[i]->place.SetAnchoredX(std::round(60 * swing(0.5, 2.6 * i)));
  for (const Drifter& drifter : fight->drifters) {
    if (!drifter.shown) continue;
    AfSpriteLayer& lane = *lanes[drifter.Lane()];
    if (!drifter.is_chest) {
      lane.Put(Format("pirate_wave_{0}", ToInt(stageId)), drifter.at,
               {.scale = 0.72f, .mirrored = drifter.ComesFromRight()});
    } else if (drifter.isOpen) {
      lane.Put("chest_open", drifter.at + Vec2{0, 16}, {.scale = 0.6f});
    } else {
      lane.Put("pirate_chest", drifter.at + Vec2{0, 10}, {.angle = 8 * swing(3, 0)});
    }
  }
  for (const auto& lane : lanes) lane->Finish();

  const Fire& fire = fight->fire;
  if (state != MainState::Clear) {
    if (fire.state == Fire::State::MoveStart)
      shots->Put("puppet_shadow", Fire::kSpots[fire.position] + Vec2{0, -76},
                 {.scale = 1.3f + 0.2f * swing(14, 0)});
    if (fire.state != Fire::State::Idle) {
      // Matters only in Exit, where it fades the fire: with half of kExitTime left, alpha is 0.5.
      // The clamp holds it in range if nextTime has passed.
      const float left = static_cast<float>((fire.nextTime - now) / Fire::kExitTime);
      shots->Put("pirate_fire", fire.At(now),
                 {.scale = 0.95f + 0.06f * swing(16, 0),
                  .alpha = fire.state == Fire::State::Exit        ? std::clamp(left, 0.0f, 1.0f)
                           : fire.state == Fire::State::Attacking ? 0.7f
                                                                  : 1});
    }
    for (const Bullet& bullet : fight->bullets) {
      const Vec2 at = bullet.GetPosition(now);
      if (bullet.kind == Bullet::MiniCharNormal) {
        // The angle follows the height, so the ball rolls as it flies.
        shots->Put("pirate_ball", at, {.angle = at.y});
        continue;
      }
      if (bullet.kind == Bullet::ShipSpecial) {
        // The trail grows with the way flown up to its full length. At 160 units from the start
        // its scale is 0.5 and its centre lies 50 below the star, as the 30 pushes it up under the
        // star.
        const float length = std::min(at.y - bullet.startPosition.y, kTrailLength);
        shots->Put("pirate_trail", at - Vec2{0, length / 2 - 30}, {.scale = length / kTrailLength});
      }
      shots->Put("april_star_shot", at, {.scale = bullet.kind == Bullet::ShipSpecial ? 1.5f : 1});
    }
  }
  shots->Finish();
}

void Af2023MainView::DrawPlayer() {
  const Aprilfool2023::MiniChar& mini = fight->mini;
  // Negative while the cannon reloads, then the seconds it has stood ready without a shot.
  const double now = fight->PlayTime, loaded_for = now - mini.nextAttackTime;
  const bool plays = state != MainState::Clear, stunned = plays && fight->IsStunned();
  // A move counts for a tenth of a second, so that a frame without a drag does not stop the run at
  // once.
  const bool runs = plays && !stunned && mini.lastMoveTime > now - 0.1;
  player->place.SetAnchoredX(mini.x);
  puppet->SetFlag("AF2023_DAMAGE", stunned);
  puppet->SetFlag("RUN", runs);
  puppet->SetFlag("IDLE", plays && !stunned && !runs);
  // Blinks by the time left: dim at 0.20 s, full at 0.10 s. The last 0.12 s are always full, so
  // the blinking ends without a jump.
  puppet->SetAlpha(stunned && std::fmod(mini.stopTime - now, 0.24) > 0.12 ? 0.35f : 1);
  power_up->SetActive(plays && fight->IsPoweredUp());
  burning->SetActive(stunned && mini.burning);
  reload->SetActive(plays && loaded_for < 0);
  // The gauge covers the last second of the reload: a quarter of a second before the next shot it
  // is at 0.75.
  Fill(*reload, loaded_for + 1);
  tap_hint->SetActive(plays && loaded_for > kHintAfter);
}

void Af2023MainView::React(const SeaFight::Happening& happening) {
  using enum SeaFight::Happening::Kind;
  switch (happening.kind) {
    case Shot:
    case SpecialShot:
      // Shots can follow each other faster than the 0.3 s of the recoil, and an older tween would
      // pull against the new one.
      KillTweens(Ref<Object>(cannon));
      cannon->place.SetScale({1.12f, 0.8f});
      ScaleTo(cannon, {1, 1}, 0.3f).With(Ease::OutBack);
      return PlaySeaSe(happening.kind == Shot ? "minichara_cannon" : "minichara_strong_attack");
    case ShipFires:
      AfPop(effects, "particle_puff", happening.at, 1);
      return PlaySeaSe("enemy_cannon");
    case ShipHit:
      AfPop(effects, "april_hit", happening.at, 0.8f);
      // Tilts the image and not `ship`, whose angle Draw sets anew in each frame.
      ship_image->Node().place.SetAngle(7);
      TurnTo(&ship_image->Node(), 0, 0.25f);
      return PlaySeaSe("enemy_damage");
    case Splash:
      AfPop(effects, "pirate_splash", happening.at + Vec2{0, 50}, 1, 0.6f);
      return PlaySeaSe("vanish");
    case ChestOpens:
      AfSparks(effects, happening.at);
      PlaySeaSe("open_treasure_box");
      PlaySeaSe("power_up");
      return AfPlaySe(Format("minigame_skill_af_4th_{0}", ToInt(charaId)));
    case CannonStun:
    case FireStun:
      AfPop(effects, "april_hit", happening.at, 1.1f);
      puppet->Trigger("DAMAGE");
      return PlaySeaSe(happening.kind == FireStun ? "fire_damage" : "cannon_damage");
    case FireThrown:
      return PlaySeaSe("enemy_fire");
    case FireLeaves:
      // The spelling has to match the name in the controller's list of files to load.
      return PlaySeaSe("vanish_fiire");
  }
}

// The owner starts this after the finish callback and keeps the view alive until it ends, a little
// over three seconds later. The wipe closes in around the player's place, waits for the cheer,
// then shrinks almost to nothing.
Routine Af2023MainView::ShowClear() {
  ship_image->SetSprite(Format("pirate_wreck_{0}", ToInt(stageId)));
  // Stops a turn that is still running. The new scale is positive, so the ship faces right, the
  // way it flees, whichever way it was heading.
  KillTweens(Ref<Object>(ship));
  ScaleTo(ship, {0.7f, 0.7f}, kFlipTime);
  MoveTo(ship, {620, 260}, 1.6f).With(Ease::InQuad);
  PlaySeaSe("finish");
  banner->Show("word_win");
  co_await Seconds(1);
  puppet->Trigger("WIN");
  AfSparks(player, {0, -420});
  wipeOut->place.SetAnchoredX(fight->mini.x);
  wipeOut->place.SetScale(8);
  wipeOut->SetActive(true);
  MoveToY(hud, kHudAway, kHudTime).Then({this, [this] { hud->SetActive(false); }});
  ScaleTo(wipeOut, {0.95f, 0.95f}, 0.7f);
  co_await Seconds(1.8);
  banner->Hide();
  co_await ScaleTo(wipeOut, {0.02f, 0.02f}, 0.35f).With(Ease::InCubic);
}

void Af2023MainView::Pause() {
  // Also keeps a second window from opening, as the state stays Pause until the count after it has
  // ended.
  if (state != MainState::Game) return;
  state = MainState::Pause;
  AfHoldStill(*player, true);
  Instantiate<PauseWindow>(&Node())->Init({this, &Af2023MainView::Leave},
                                          {this, [this] { Start(CountDown(/*isRestart=*/true)); }});
}

void Af2023MainView::Leave() {
  // The callback is a member of this view, so it is called before the view is destroyed.
  cancelCallBack();
  Node().Destroy();
}

void Af2023MainView::TimeUp() {
  // Stops OnFrame, so the window opens once. Its button leads to Leave, and the battle ends
  // without a result.
  state = MainState::Pause;
  ErrorManager::Instance()->InstanceWindow({.func1 = {this, &Af2023MainView::Leave},
                                            .Button1Text = Localized("CLOSE_BUTTON"),
                                            .Button1TextColor = WinButtonTextColor::black,
                                            .Button1Color = WinButtonColor::white,
                                            .Button1SE = CommonSE::af2023_cancel_se,
                                            .wintext = Localized("APRIL_2023_TIME_UP"),
                                            .titleText = Localized("CONFIRM_TITLE"),
                                            .closeFuncNo = 1});
}

}  // namespace velumen
