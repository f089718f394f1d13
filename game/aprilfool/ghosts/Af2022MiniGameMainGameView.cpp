/*
 * Plays one hunt on the screen: it feeds the drags to a GhostRun, draws the state it finds there
 * and turns what happened in a step into sounds and effects. GameStart builds the run and starts
 * Play, which counts down, waits for the end, shows the outcome and fires OnEnd. OnStep goes on
 * beside it and advances the run only while `pauseFlag` is off. CountDown clears that flag, both
 * at the start and after a pause.
 */
#include "game/aprilfool/ghosts/Af2022MiniGameMainGameView.h"

#include <algorithm>
#include <cmath>

#include "engine/Engine.h"
#include "engine/objects/Moves.h"
#include "engine/templates/Registered.h"
#include "engine/touch/Input.h"
#include "engine/values/Format.h"
#include "game/core/start/Environment.h"
#include "game/resources/sound/AudioManager.h"

namespace velumen {
namespace {

const Registered<Af2022MiniGameMainGameView> registered;

using Aprilfool2022::EnemyInfo;
using Aprilfool2022::EnemyType;
using Aprilfool2022::GhostRun;
using Aprilfool2022::PlayerInfo;

void PlayHuntSe(std::string_view what) { AfPlaySe(Format("af_minigame_3rd_{0}_se", std::string(what))); }

}  // namespace

void Af2022MiniGameMainGameView::GameStart(CharaId id, AfStage stage) {
  charaId = id;
  // Built anew for each hunt, so nothing of the last one carries over.
  run.emplace(stage, Table<AF2022StageTable>().GetStageInfo(stage), Table<AF2022Global>(), Util::IsIphoneX());
  pauseFlag = true;
  Node().SetActive(true);
  puppet->Show(id);
  cut_in_puppet->Show(id);
  // Drawn once by hand, as OnStep draws nothing during the countdown.
  Draw();
  Start(Play());
}

Routine Af2022MiniGameMainGameView::Play() {
  co_await CountDown();
  // A pause does not disturb this wait, since a run that is not stepped cannot end.
  co_await Until([this] { return run->IsOver(); });
  pauseFlag = true;
  co_await ShowOutcome();
  OnEnd.Fire(run->IsCleared());
}

Routine Af2022MiniGameMainGameView::CountDown() {
  banner->SetDimmed(true);
  co_await Seconds(1);
  co_await banner->CountThree(1.1f, "af_minigame_3rd_start_count_se");
  PlayHuntSe("start");
  co_await banner->Say("april_start", 1.1f);
  banner->Hide();
  co_await Seconds(1);
  AfPlayBgm("event_bgm_55-2");
  // Last, so that the run stands still until the banner has gone and the tune plays.
  pauseFlag = false;
}

Routine Af2022MiniGameMainGameView::ShowOutcome() {
  const bool cleared = run->IsCleared();
  puppet->Show(charaId);
  // The last Draw may have left the puppet faint from blinking.
  puppet->SetAlpha(1);
  field->Finish();
  if (cleared) {
    // Eight bursts, a quarter of a second apart, wind outwards from where the boss fell: the first
    // is on the spot, the last 16 * 7 = 112 away.
    for (int i = 0; i < 8; ++i) {
      const Vec2 at = boss_fell_at + Vec2{std::sin(i * 2.4f), std::cos(i * 2.4f)} * (16.0f * i);
      AfPop(effects, "april_hit", at, 1.6f, 0.5f);
      AfSparks(effects, at);
      co_await Seconds(0.25);
    }
  } else {
    AudioManager::Instance()->StopBgm();
  }
  banner->SetDimmed(true);
  banner->Show(cleared ? "word_win" : "word_lose");
  PlayHuntSe(cleared ? "win" : "lose");
  co_await Seconds(0.375);
  if (cleared) AfSparks(&banner->Node(), {0, 110});
  // A finger that has been down since the fight does not skip it.
  co_await FirstOf(Seconds(4), Until([pressed = false]() mutable {
                     pressed |= Service<Input>().WentDown();
                     return pressed && Service<Input>().WentUp();
                   }));
  banner->Hide();
}

void Af2022MiniGameMainGameView::OnStep() {
  // Taken even while paused, so that a drag made then is dropped and does not move the player
  // afterwards.
  const Vec2 drag = pad->TakeMove();
  if (pauseFlag) return;
  for (const GhostRun::Happening& happening : run->Step(drag, Service<Dice>())) React(happening);
  puppet->SetFlag("RUN", Service<Input>().IsHeld() && !run->InCutIn());
  Draw();
}

void Af2022MiniGameMainGameView::Draw() {
  for (const auto& drop : run->drops) {
    field->Put("april_gift_disc", drop.at, {});
    field->Put(drop.itemType == Aprilfool2022::DropItem::Flower ? "haunt_flower" : "haunt_dumplings", drop.at,
               {});
  }
  for (const EnemyInfo& enemy : run->dying) DrawEnemy(enemy);
  for (const EnemyInfo& enemy : run->enemies) DrawEnemy(enemy);
  for (const auto& shot : run->enemyBullets)
    field->Put("haunt_wisp", shot.at, {.scale = shot.isBoss ? 1.25f : 0.85f});
  for (const auto& shot : run->playerBullets)
    field->Put("april_star_shot", shot.at, {.scale = shot.isBoost ? 1.5f : 0.9f});
  field->Finish();

  player->place.SetAnchored(run->player.at);
  // Blinks while invincible: 1.35 seconds left give a remainder of 0.15 and 0.3 alpha, 1.25 give
  // 0.05 and full alpha. At 0 it stays full.
  puppet->SetAlpha(std::fmod(run->player.invincibleTime, 0.2f) > 0.1f ? 0.3f : 1);
  aura->SetActive(run->player.isBoost || run->player.attackSpeedUpTime > 0);
  cut_in->SetActive(run->InCutIn());
  DrawHud();
}

void Af2022MiniGameMainGameView::DrawEnemy(const EnemyInfo& enemy) {
  const float age = run->playTime - enemy.appearTime;
  const bool is_boss = enemy.enemyType == EnemyType::Boss;
  const char* kind = is_boss                                ? (run->LooksHurt(enemy) ? "boss_hurt" : "boss")
                     : enemy.enemyType == EnemyType::Enemy1 ? "ghost"
                                                            : "brolly";
  AfSpriteLayer::Look look{
      .scale = 0.85f, .angle = (is_boss ? 4 : 10) * std::sin(age * 2.5f), .alpha = std::min(age * 3, 1.0f)};
  if (run->IsEntering(enemy)) look.alpha *= 0.7f + 0.3f * std::cos(age * 6.283f);
  // These are the ones in `dying`: they spin, shrink and, from kFadeBegins to kFadeEnds, fade out.
  if (enemy.hp <= 0) {
    look.angle = enemy.dead_for * 600;
    look.scale *= 1 - enemy.dead_for;
    look.alpha = std::min(
        (GhostRun::kFadeEnds - enemy.dead_for) / (GhostRun::kFadeEnds - GhostRun::kFadeBegins), 1.0f);
  }
  // Dies away with `shaking`: 0.2 seconds left swing it by 30, 0.1 by 15.
  const Vec2 shake = Vec2{std::sin(age * 95), std::cos(age * 71)} * (150 * enemy.shaking);
  field->Put(Format("haunt_{0}_{1}", kind, ToInt(run->stage)), enemy.at + shake, look);
}

void Af2022MiniGameMainGameView::DrawHud() {
  // The third heart lies at 0, the first at -88. React places its pop by the same spacing.
  for (int i = 0; i < PlayerInfo::maxHp; ++i)
    hud->Put(i < run->player.hp ? "heart_on" : "heart_off", {44.0f * (i - 2), 0}, {.scale = 1.1f});
  hud->Finish();
  for (int i = 0; i < PlayerInfo::maxBoostGauge; ++i)
    gauge->Put(i < run->player.boostGauge ? "flame_on" : "flame_off", {19.0f * i, 0}, {.scale = 0.7f});
  gauge->Finish();
  remaining->ShowNumber(run->Remaining(), run->Remaining() < 10 ? 1 : 2);
}

void Af2022MiniGameMainGameView::React(const GhostRun::Happening& happening) {
  using enum GhostRun::Happening::Kind;
  switch (happening.kind) {
    case Shot:
      return PlayHuntSe("minichara_attack");
    case BoostShot:
      return PlayHuntSe("boostattack");
    case EnemyHit:
      return AfPop(effects, "april_hit", happening.at, 0.6f);
    case EnemyDown:
      AfSparks(effects, happening.at);
      return AfPop(effects, "april_hit", happening.at, 1);
    case EnemyGone:
      return PlayHuntSe("enemy_defeat");
    case BossDown:
      // Kept for ShowOutcome, as a beaten boss is in neither list of the run any more.
      boss_fell_at = happening.at;
      return PlayHuntSe("boss_defeat");
    case PlayerHit:
      puppet->Trigger("DAMAGE");
      // The hp has been lowered already, so it is the index of the heart just lost: with 3 left,
      // the fourth at 44. Two hits in one step can bring it below 0.
      AfPop(&hud->Node(), "april_hit", {44.0f * (std::max(run->player.hp, 0) - 2), 0}, 0.5f);
      return PlayHuntSe("damage");
    case Flower:
    case Dumplings:
      AfPop(player, happening.kind == Flower ? "haunt_flower" : "haunt_dumplings", {0, 120}, 2, 0.6f);
      AfSparks(player, {});
      return PlayHuntSe("minichara_item");
    case CutIn:
      AudioManager::Instance()->PlayVoice(Format("minigame_skill_af_3rd_{0}", ToInt(charaId)));
      cut_in->place.SetScaleY(0);
      ScaleToY(cut_in, 1, 0.15f);
      return cut_in_puppet->Trigger("SKILL");
    case Boost:
      return puppet->Trigger("ATTACK");
  }
}

void Af2022MiniGameMainGameView::OpenPauseWindow() {
  // Refused during the countdown as well, when the flag is on; a second CountDown would otherwise
  // run beside the first.
  if (pauseFlag || run->IsOver()) return;
  pauseFlag = true;
  AfAskWhilePaused({this, [this] { OnGiveUp.Fire(); }}, {this, [this] { Start(CountDown()); }});
}

}  // namespace velumen
