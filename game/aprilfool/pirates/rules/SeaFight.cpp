/*
 * Plays the fight in fixed ticks and collects what happened for whoever shows it. Advance runs the
 * ticks, and each tick moves the ship, lets it fire, steps the fire's states and sweeps the
 * bullets against what they can hit. Damage earns fires, which wait in fire.attackCount until the
 * one before has gone. Tap and Drag act between ticks at the current PlayTime and do nothing while
 * the character is stunned or once the ship is beaten.
 */
#include "game/aprilfool/pirates/rules/SeaFight.h"

#include <algorithm>
#include <cmath>

namespace velumen::Aprilfool2023 {
namespace {

constexpr double kTick = 0.01;
constexpr Rect kField{{-500, -800}, {500, 800}};
constexpr Vec2 kBallSpeed{0, -400}, kShotSpeed{0, 1000}, kUnderfoot{0, -100};
constexpr float kMuzzleY = -270, kGunportY = 190;
constexpr double kReloadTime = 1, kPowerUpTime = 4;
constexpr int kNormalDamage = 5, kSpecialDamage = 3;

}  // namespace

SeaFight::SeaFight(Af2023StageTable::Info stage, const std::vector<Af2023TimetableInfoTable::Info>& timetable)
    : stageInfo(std::move(stage)), drifters(MakeDrifters(timetable)) {
  ship.hp = stageInfo.EnemyStamina;
  ship.next_shot = stageInfo.EnemyCanonInterval;
  // Thresholds at or above full stamina earn their fires at once. With a damage of 0 this cannot
  // clear the fight.
  AddDamage(0);
}

void SeaFight::Advance(double frame_time, RandomSource& dice) {
  if (cleared) return;
  const double end = PlayTime + frame_time;
  if (end >= MaxTime) {
    // The rest of the frame is not played, and later calls end here too.
    PlayTime = MaxTime;
    return;
  }
  // Time comes from a whole count of ticks, so rounding does not add up. The last tick may pass
  // the frame's end: a first frame of 1/60 s runs two ticks, to 0.02, and PlayTime is then set
  // back to 0.0167.
  while (ticks * kTick < end) {
    PlayTime = ++ticks * kTick;
    Tick(dice);
  }
  PlayTime = end;
  ship.Sail(end);
  for (Drifter& drifter : drifters) drifter.Update(end);
  // isMovable starts false, so taps and drags are ignored until the first call has come through
  // here.
  if (IsStunned() || mini.isMovable) return;
  // Who comes to himself over a waiting fire is burnt at once, and that uses it up.
  mini.isMovable = true;
  if (FireCheck(kUnderfoot)) EndAttacking();
  mini.burning = false;
}

void SeaFight::Tick(RandomSource& dice) {
  ship.Sail(PlayTime);
  // An interval of 0 means a ship without cannon. The next shot is counted from the last due time,
  // not from now, which keeps the rhythm even.
  if (stageInfo.EnemyCanonInterval > 0 && PlayTime > ship.next_shot) {
    ship.next_shot += stageInfo.EnemyCanonInterval;
    bullets.push_back({Bullet::MiniCharNormal, {ship.x, kGunportY}, kBallSpeed, PlayTime, PlayTime});
    happened.push_back({Happening::ShipFires, {ship.x, kGunportY}});
  }
  TickFire(dice);
  for (std::size_t i = 0; i < bullets.size();) {
    if (Fly(bullets[i])) {
      bullets.erase(bullets.begin() + i);
    } else {
      ++i;
    }
  }
  for (Drifter& drifter : drifters) drifter.Update(PlayTime);
}

void SeaFight::TickFire(RandomSource& dice) {
  using enum Fire::State;
  if (fire.state == Idle) {
    if (fire.attackCount < 1) return;
    --fire.attackCount;
    fire.position = dice.Range(0, 2);
    fire.from = {ship.x, Ship::kY};
    fire.thrown = false;
    return fire.Enter(MoveStart, PlayTime, Fire::kHoldTime + Fire::kMoveTime);
  }
  // The exchange comes last in the condition, so the throw is marked and reported once, after the
  // hold time.
  if (fire.state == MoveStart && PlayTime > fire.since + Fire::kHoldTime && !std::exchange(fire.thrown, true))
    happened.push_back({Happening::FireThrown});
  if (PlayTime <= fire.nextTime) return;
  switch (fire.state) {
    case MoveStart:
      fire.Enter(Waiting, PlayTime, Fire::kWaitTime);
      // Whoever already stands on the spot is burnt on landing. FireCheck accepts only a waiting
      // fire, so the state has to change first.
      FireCheck(kUnderfoot);
      return;
    case Waiting:
      return EndAttacking();
    case Attacking:
      fire.drifts_off = false;
      return fire.Enter(Exit, PlayTime, Fire::kExitTime + kTick);
    default:
      fire.state = Idle;
  }
}

/// All that lies on this tick's way is offered the hit, so one shot can reach several.
bool SeaFight::Fly(Bullet& bullet) {
  const Vec2 from = bullet.GetPosition(std::exchange(bullet.prevTime, PlayTime)),
             to = bullet.GetPosition(PlayTime);
  bool spent = !kField.Contains(to);
  const auto meets = [&](const Rect& box, Happening::Kind kind) {
    const std::optional<float> part = Sweep(from, to, box);
    if (part) happened.push_back({kind, from + (to - from) * *part});
    spent |= part.has_value();
    return part.has_value();
  };
  for (Drifter& drifter : drifters) {
    if (!drifter.shown || bullet.kind == Bullet::ShipSpecial) continue;
    // A wave stops the normal shots of both sides. A closed chest stops only the player's, and an
    // open one lets everything pass.
    if (!drifter.is_chest) {
      meets(drifter.Box(), Happening::Splash);
    } else if (bullet.kind == Bullet::ShipNormal && !drifter.isOpen &&
               meets(drifter.Box(), Happening::ChestOpens)) {
      drifter.isOpen = true;
      mini.nextAttackTime = PlayTime;
      mini.powerUpEndTime = PlayTime + kPowerUpTime;
    }
  }
  if (bullet.kind != Bullet::MiniCharNormal) {
    if (meets(ship.Box(), Happening::ShipHit))
      AddDamage(bullet.kind == Bullet::ShipSpecial ? kSpecialDamage : kNormalDamage);
  } else if (Sweep(from, to, mini.Box())) {
    spent = true;
    Stun(/*by_fire=*/false);
  }
  return spent;
}

void SeaFight::AddDamage(int damage) {
  ship.hp = std::max(ship.hp - damage, 0);
  cleared |= ship.hp == 0 && damage > 0;
  const std::vector<float>& thresholds = stageInfo.enemySkillStamina;
  // One hit can pass several thresholds, so this is a loop. It stops at the first one below hp,
  // which is why they must descend: with 100 and 50, a hit from 52 to 47 earns the second fire.
  for (; ship.specialAttackCount < thresholds.size() && thresholds[ship.specialAttackCount] >= ship.hp;
       ++ship.specialAttackCount)
    ++fire.attackCount;
}

/// Stuns do not add up.
void SeaFight::Stun(bool by_fire) {
  if (IsStunned()) return;
  mini.stopTime = PlayTime + (by_fire ? stageInfo.EnemySkillPauseTime : stageInfo.EnemyCanonPauseTime);
  mini.isMovable = false;
  mini.burning = by_fire;
  happened.push_back({by_fire ? Happening::FireStun : Happening::CannonStun, mini.DamagePosition()});
}

bool SeaFight::FireCheck(Vec2 way) {
  const Vec2 at = mini.DamagePosition();
  if (fire.state != Fire::State::Waiting || IsStunned() || !Sweep(at, at + way, fire.Box())) return false;
  fire.from = {mini.x, Fire::kSpots[0].y};
  // The fire burns as long as the stun lasts, so both end together.
  fire.Enter(Fire::State::Attacking, PlayTime, stageInfo.EnemySkillPauseTime);
  Stun(/*by_fire=*/true);
  return true;
}

void SeaFight::EndAttacking() {
  // The position depends on the old state and its start, so it is taken before Enter replaces
  // them.
  fire.from = fire.At(PlayTime);
  fire.drifts_off = true;
  fire.Enter(Fire::State::Exit, PlayTime, Fire::kExitTime + kTick);
  happened.push_back({Happening::FireLeaves});
}

void SeaFight::Tap() {
  const bool special = IsPoweredUp();
  if (cleared || !mini.isMovable || (!special && PlayTime <= mini.nextAttackTime)) return;
  // A special shot leaves no reload behind. After a normal one at 4.1 s, the next normal one needs
  // a time past 5.1 s.
  mini.nextAttackTime = PlayTime + (special ? 0 : kReloadTime);
  const Vec2 muzzle{mini.x, kMuzzleY};
  bullets.push_back(
      {special ? Bullet::ShipSpecial : Bullet::ShipNormal, muzzle, kShotSpeed, PlayTime, PlayTime});
  happened.push_back({special ? Happening::SpecialShot : Happening::Shot, muzzle});
}

void SeaFight::Drag(float by) {
  if (by == 0 || cleared || !mini.isMovable) return;
  mini.lastMoveTime = PlayTime;
  // A burn cancels the whole move; the character stays where the drag began.
  if (!FireCheck({by, 0})) mini.x = std::clamp(mini.x + by, -MiniChar::kLimit, MiniChar::kLimit);
}

}  // namespace velumen::Aprilfool2023
