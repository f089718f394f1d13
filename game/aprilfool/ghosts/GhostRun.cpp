/*
 * Simulates the ghost hunt in fixed steps, with no drawing or sound. Step lets timers, arrivals,
 * movement, shots and collisions follow one another and returns what happened, for a view to show.
 * Ghosts go from `waiting` to `enemies`, and from there to `dying` when shot or back to `waiting`
 * when they leave the screen, so that they have to be killed before the boss comes. Hits fill the
 * gauge, and a full one halts everything for a cut-in and then gives a boost. The random source is
 * passed in by the caller.
 */
#include "game/aprilfool/ghosts/GhostRun.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <span>
#include <utility>

namespace velumen::Aprilfool2022 {
namespace {

constexpr float kPi = std::numbers::pi_v<float>;

constexpr float kFirstEnemyTime = 3, kEnemyLifeTime = 10, kLaneWidth = 200, kLaneMoveWidth = 40;
constexpr float kFirstShotWait = 0.6f, kShakeTime = 0.2f;
constexpr int kScheduleLength = 30;
constexpr Vec2 kEnemyMuzzle{0, -110}, kPlayerMuzzle{0, 195};
constexpr float kAttackInterval = 0.75f, kInvincibleTime = 1.5f;
/// In each step.
constexpr float kEnemyBulletSpeed = 15, kPlayerBulletSpeed = 25, kBossBulletSpeed = 20, kDropSpeed = 2;
constexpr float kScreenOutMaxY = 1500, kScreenOutX = 500;

constexpr float kBossWait = 3, kBossScreenInTime = 2, kBossStartMoveTime = 3, kBossY = 300;
constexpr float kBossLaneMoveWidth = 200, kBossMoveWaveTime = 10, kBossAttackInterval = 1;
constexpr float kThreeShots[] = {240, 270, 300}, kFourShots[] = {250, 260, 280, 290};

struct Pace {
  int least_ms, most_ms;  ///< between two ghosts
  float enemyAttackInterval;
};
/// By stage.
constexpr Pace kPaces[] = {{2000, 3000, 3.2f}, {1500, 3000, 2.6f}, {1500, 2000, 2.2f}};

Rect BoxOf(const PlayerInfo& player) { return Rect::Around(player.at, {70, 170}); }
Rect BoxOf(const EnemyInfo& enemy) {
  return Rect::Around(enemy.at, enemy.enemyType == EnemyType::Boss ? Vec2{300, 320} : Vec2{130, 150});
}
Rect BoxOf(const Drop& drop) { return Rect::Around(drop.at, {110, 110}); }
Rect OwnShotBox(const BulletInfo& shot) {
  return Rect::Around(shot.at, shot.isBoost ? Vec2{70, 70} : Vec2{50, 50});
}
Rect TheirShotBox(const BulletInfo& shot) {
  return Rect::Around(shot.at, shot.isBoss ? Vec2{60, 80} : Vec2{30, 40});
}

// Stops at exactly 0, which the tests for a timer still running rely on.
void RunDown(float& seconds) { seconds = std::max(seconds - kAfStep, 0.0f); }

}  // namespace

// A hit is an upper corner of either box lying in the other, so the order of the two does not
// matter.
bool HitCheck(const Rect& a, const Rect& b) {
  const auto corner_in = [](const Rect& one, const Rect& other) {
    return other.Contains(one.max) || other.Contains(Vec2{one.min.x, one.max.y});
  };
  return corner_in(a, b) || corner_in(b, a);
}

GhostRun::GhostRun(AfStage stage, AF2022StageTable::Info row, AF2022Global global, bool tall)
    : stage(stage),
      row(row),
      global(global),
      movement_area(tall ? Rect{{-230, -650}, {230, 400}} : Rect{{-250, -495}, {250, 320}}),
      lane_top(tall ? 664 : 570),
      screenOutMinY(tall ? -850 : -1200),
      screenInEnemyPosY(tall ? 610 : 530) {
  // A negative amount counts as none; as an unsigned count it would be enormous.
  waiting.insert(waiting.end(), std::max(row.enemyType1Amount, 0), EnemyType::Enemy1);
  waiting.insert(waiting.end(), std::max(row.enemyType2Amount, 0), EnemyType::Enemy2);
  // One more for the boss: 5 and 3 ghosts make 9.
  needKillEnemyCount = static_cast<int>(waiting.size()) + 1;
}

// For his first 2 + 3 = 5 seconds the boss neither fires nor takes shots, and the player holds his
// fire.
bool GhostRun::IsEntering(const EnemyInfo& enemy) const {
  return enemy.enemyType == EnemyType::Boss &&
         playTime - enemy.appearTime <= kBossScreenInTime + kBossStartMoveTime;
}

// At a third of his hp, rounded: of 50, from 17 down.
bool GhostRun::LooksHurt(const EnemyInfo& boss) const { return boss.hp <= std::lround(row.bossHp / 3.0); }

std::vector<GhostRun::Happening> GhostRun::Step(Vec2 drag, RandomSource& dice) {
  if (IsOver()) return {};
  // The full gauge is spent here, and the step ends with nothing moved. The next 59 steps also
  // return early; the 60th sets the boost time and plays on.
  if (player.boostGauge == PlayerInfo::maxBoostGauge) {
    player.boostGauge = 0;
    player.isBoost = true;
    cut_in_steps = 60;
    return {{Happening::CutIn}};
  }
  if (InCutIn()) {
    if (--cut_in_steps > 0) return {};
    // A duration of 0 leaves RunTimers nothing to count down, so `isBoost` stays on.
    player.boostTime = global.boost_duration;
    happened.push_back({Happening::Boost});
  }
  // Time moves only outside the cut-in, so ages and intervals measured by `playTime` do not jump
  // over it.
  playTime += kAfStep;
  RunTimers(dice);
  Appear(dice);
  player.at = {std::clamp(player.at.x + drag.x, movement_area.min.x, movement_area.max.x),
               std::clamp(player.at.y + drag.y, movement_area.min.y, movement_area.max.y)};
  MoveEnemies();
  MoveShotsAndDrops();
  FirePlayer();
  FireEnemies();
  Collide(dice);
  return std::exchange(happened, {});
}

void GhostRun::RunTimers(RandomSource& dice) {
  RunDown(player.invincibleTime);
  RunDown(player.attackSpeedUpTime);
  if (player.isBoost && player.boostTime > 0) {
    RunDown(player.boostTime);
    player.isBoost = player.boostTime > 0;
  }
  for (EnemyInfo& enemy : dying) {
    // Comparing the time before and after finds the one step that crosses kFadeBegins, so
    // EnemyGone comes once for each ghost.
    const float before = std::exchange(enemy.dead_for, enemy.dead_for + kAfStep);
    if (before < kFadeBegins && enemy.dead_for >= kFadeBegins)
      happened.push_back({Happening::EnemyGone, enemy.at});
    // The same test as in the erasing below, so that a ghost draws for a drop just once.
    if (enemy.dead_for >= kFadeEnds) RandomDropItem(row.itemDropProb, enemy.at, dice);
  }
  std::erase_if(dying, [](const EnemyInfo& enemy) { return enemy.dead_for >= kFadeEnds; });
}

/// A lane comes twice running once in seven times. Every thirtieth is drawn without regard to the last.
void GhostRun::DrawNextLane(RandomSource& dice) {
  constexpr int kAfter[3][7] = {{0, 1, 1, 1, 2, 2, 2}, {0, 0, 0, 1, 2, 2, 2}, {0, 0, 0, 1, 1, 1, 2}};
  next_lane = lanes_drawn++ % kScheduleLength == 0 ? dice.Range(0, 3) : kAfter[next_lane][dice.Range(0, 7)];
  const Pace& pace = kPaces[ToInt(stage) - 1];
  // The upper end of Range is left out, hence the + 1: 2000 and 3000 give 2 to 3 seconds, both
  // included.
  next_interval = dice.Range(pace.least_ms, pace.most_ms + 1) / 1000.0f;
}

void GhostRun::Appear(RandomSource& dice) {
  if (playTime < kFirstEnemyTime) return;
  // With one kill left only the boss remains. He waits 3 seconds from the last kill.
  if (!bossAppeared && Remaining() <= 1 && playTime - nearDeathEnemyTime >= kBossWait) {
    bossAppeared = true;
    const Vec2 at{0, lane_top};
    enemies.push_back(
        {.enemyType = EnemyType::Boss, .hp = row.bossHp, .initialPos = at, .at = at, .appearTime = playTime});
    return;
  }
  if (lanes_drawn == 0) DrawNextLane(dice);
  if (waiting.empty() || playTime < nearAppearEnemyTime + next_interval) return;
  const auto drawn = waiting.begin() + dice.Range(0, static_cast<int>(waiting.size()));
  const Vec2 at{(next_lane - 1) * kLaneWidth, lane_top};
  enemies.push_back({.enemyType = *drawn,
                     .hp = *drawn == EnemyType::Enemy1 ? 1 : 2,
                     .initialPos = at,
                     .at = at,
                     .moveAnimCurve = dice.Range(0, 2),
                     .appearTime = playTime});
  waiting.erase(drawn);
  nearAppearEnemyTime = playTime;
  DrawNextLane(dice);
}

void GhostRun::MoveEnemies() {
  for (EnemyInfo& enemy : enemies) {
    // A shaken enemy stands still. TakeShots adds the same time to `damageAnimTime`, so that the
    // path goes on from where it stopped.
    if (enemy.shaking > 0) {
      RunDown(enemy.shaking);
      continue;
    }
    const float age = playTime - enemy.appearTime;
    if (enemy.enemyType != EnemyType::Boss) {
      // Runs from 0 to 1 in 10 seconds. At 0.5 the ghost has gone 0.5 * (0.45 + 0.55 * 0.25),
      // about 29% of the way down.
      const float u = (age - enemy.damageAnimTime) / kEnemyLifeTime;
      // Slow at first, so that it is long within reach.
      enemy.at = {
          enemy.initialPos.x + (enemy.moveAnimCurve ? -1 : 1) * kLaneMoveWidth * std::sin(8 * kPi * u),
          std::lerp(enemy.initialPos.y, screenOutMinY, u * (0.45f + 0.55f * u * u))};
    } else if (age < kBossScreenInTime) {
      enemy.at.y = std::lerp(enemy.initialPos.y, kBossY, std::sin(kPi / 2 * age / kBossScreenInTime));
    } else if (!IsEntering(enemy)) {
      // Begins at 0 when the entrance ends, so the boss swings off from the middle without a jump.
      const float swing =
          (age - kBossScreenInTime - kBossStartMoveTime - enemy.damageAnimTime) / kBossMoveWaveTime;
      enemy.at.x = enemy.initialPos.x + kBossLaneMoveWidth * std::sin(2 * kPi * swing);
    }
  }
  std::erase_if(enemies, [this](const EnemyInfo& enemy) {
    if (enemy.at.y > screenOutMinY) return false;
    // A ghost that got away queues again, as it still counts in `needKillEnemyCount`.
    waiting.push_back(enemy.enemyType);
    return true;
  });
}

void GhostRun::MoveShotsAndDrops() {
  for (Drop& drop : drops) drop.at.y -= kDropSpeed;
  std::erase_if(drops, [this](const Drop& drop) { return drop.at.y <= screenOutMinY; });
  for (BulletInfo& shot : enemyBullets) {
    // The boss's shots gather speed.
    shot.at = shot.at + (shot.isBoss ? Vec2{std::cos(shot.rad), std::sin(shot.rad)} *
                                           ((playTime - shot.appearTime) * kBossBulletSpeed)
                                     : Vec2{0, -kEnemyBulletSpeed});
  }
  std::erase_if(enemyBullets, [this](const BulletInfo& shot) {
    return shot.at.y <= screenOutMinY || std::abs(shot.at.x) > kScreenOutX;
  });
  for (BulletInfo& shot : playerBullets) shot.at.y += kPlayerBulletSpeed;
  std::erase_if(playerBullets, [](const BulletInfo& shot) { return shot.at.y >= kScreenOutMaxY; });
}

void GhostRun::FirePlayer() {
  // The boss arrives last, so `back` is the boss whenever he is there.
  if (!enemies.empty() && IsEntering(enemies.back())) return;
  if (playTime - player.nearAttackTime <
      (player.attackSpeedUpTime > 0 ? kAttackInterval / 2 : kAttackInterval))
    return;
  player.nearAttackTime = playTime;
  playerBullets.push_back({.at = player.at + kPlayerMuzzle, .isBoost = player.isBoost});
  happened.push_back({player.isBoost ? Happening::BoostShot : Happening::Shot});
}

void GhostRun::FireEnemies() {
  for (EnemyInfo& enemy : enemies) {
    const Vec2 muzzle = enemy.at + kEnemyMuzzle;
    if (enemy.enemyType != EnemyType::Boss) {
      // With an interval of 3.2 the shots fall due at ages 0.6, 3.8 and 7.
      const float due = kFirstShotWait + kPaces[ToInt(stage) - 1].enemyAttackInterval * enemy.attackedCount;
      if (playTime - enemy.appearTime < due) continue;
      enemyBullets.push_back({.at = muzzle});
    } else {
      if (IsEntering(enemy) || playTime - enemy.nearAttackTime < kBossAttackInterval) continue;
      // Easy gets three shots each time, Normal three and four by turns, and otherwise there are
      // four.
      const bool three = stage == AfStage::Easy || (stage == AfStage::Normal && enemy.attackedCount % 2 == 0);
      for (const float degrees : three ? std::span<const float>(kThreeShots) : kFourShots)
        enemyBullets.push_back(
            {.at = muzzle, .isBoss = true, .appearTime = playTime, .rad = degrees * kPi / 180});
      enemy.nearAttackTime = playTime;
    }
    ++enemy.attackedCount;
  }
}

void GhostRun::Collide(RandomSource& dice) {
  for (EnemyInfo& enemy : enemies) {
    // Enemies still above this height can neither touch the player nor be shot.
    if (enemy.at.y > screenInEnemyPosY) continue;
    if (player.invincibleTime <= 0 && HitCheck(BoxOf(player), BoxOf(enemy))) HitPlayer();
    if (!IsEntering(enemy)) TakeShots(enemy, dice);
  }
  std::erase_if(enemies, [this](const EnemyInfo& enemy) {
    if (enemy.hp > 0) return false;
    ++killEnemyCount;
    boss_beaten = enemy.enemyType == EnemyType::Boss;
    happened.push_back({boss_beaten ? Happening::BossDown : Happening::EnemyDown, enemy.at});
    // The boss is not put in `dying`, so no fade and no last drop follow for him.
    if (!boss_beaten) dying.push_back(enemy);
    nearDeathEnemyTime = playTime;
    return true;
  });
  for (const BulletInfo& own : playerBullets) {
    // Boost shots wipe out the enemy shots they meet and fly on.
    if (!own.isBoost) continue;
    std::erase_if(enemyBullets,
                  [&](const BulletInfo& shot) { return HitCheck(OwnShotBox(own), TheirShotBox(shot)); });
  }
  if (player.invincibleTime <= 0) {
    // Two that arrive in the same step both count.
    auto hits = std::erase_if(
        enemyBullets, [this](const BulletInfo& shot) { return HitCheck(BoxOf(player), TheirShotBox(shot)); });
    while (hits-- > 0) HitPlayer();
  }
  std::erase_if(drops, [this](const Drop& drop) {
    if (!HitCheck(BoxOf(player), BoxOf(drop))) return false;
    PickUp(drop);
    return true;
  });
}

void GhostRun::TakeShots(EnemyInfo& enemy, RandomSource& dice) {
  std::erase_if(playerBullets, [&](const BulletInfo& shot) {
    // Shots left over after the killing one are kept and can hit the next enemy.
    if (enemy.hp <= 0 || !HitCheck(OwnShotBox(shot), BoxOf(enemy))) return false;
    enemy.hp -= shot.isBoost ? 2 : 1;
    ++enemy.hitCount;
    // The gauge stands still during a boost, so one boost cannot feed the next.
    if (!player.isBoost) player.boostGauge = std::min(player.boostGauge + 1, PlayerInfo::maxBoostGauge);
    if (enemy.hp > 0) {
      enemy.shaking = kShakeTime;
      enemy.damageAnimTime += kShakeTime;
      happened.push_back({Happening::EnemyHit, shot.at});
    }
    // `hitCount` counts shots, not damage: a boost shot takes 2 hp but is one hit.
    if (enemy.enemyType == EnemyType::Boss && enemy.hitCount % 5 == 0)
      RandomDropItem(row.bossItemProb, enemy.at, dice);
    return true;
  });
}

void GhostRun::HitPlayer() {
  if (player.invincibleTime <= 0) player.invincibleTime = kInvincibleTime;
  --player.hp;
  player.attackSpeedUpTime = 0;
  happened.push_back({Happening::PlayerHit, player.at});
}

void GhostRun::PickUp(const Drop& drop) {
  const bool is_flower = drop.itemType == DropItem::Flower;
  if (is_flower) {
    player.hp = std::min(player.hp + 1, PlayerInfo::maxHp);
  } else {
    // Set, not added: a second helping starts the time again.
    player.attackSpeedUpTime = global.attackSpeedUpTime;
  }
  happened.push_back({is_flower ? Happening::Flower : Happening::Dumplings, player.at});
}

void GhostRun::RandomDropItem(int prob, Vec2 at, RandomSource& dice) {
  // A `prob` of 30 passes for draws 0 to 30, which is 31 in 101.
  if (prob < dice.Range(0, 101)) return;
  drops.push_back({dice.Range(0, 2) == 0 ? DropItem::Flower : DropItem::Dumplings, at});
}

}  // namespace velumen::Aprilfool2022
