#pragma once

#include <vector>

#include "engine/base/Rect.h"
#include "engine/values/Random.h"
#include "game/aprilfool/ghosts/Af2022Data.h"

namespace velumen::Aprilfool2022 {

enum class EnemyType { Enemy1, Enemy2, Boss };
enum class DropItem { None, Flower, Dumplings };

struct PlayerInfo {
  static constexpr int maxHp = 5, maxBoostGauge = 10;

  Vec2 at{0, -275};
  int hp = maxHp;
  int boostGauge = 0;  ///< a step for each hit outside a boost
  bool isBoost = false;
  float invincibleTime = 0, boostTime = 0, attackSpeedUpTime = 0;  ///< seconds left
  float nearAttackTime = 0;
};

struct EnemyInfo {
  EnemyType enemyType{};
  int hp = 0;
  Vec2 initialPos{}, at{};
  int moveAnimCurve = 0;
  int hitCount = 0, attackedCount = 0;
  float appearTime = 0, nearAttackTime = 0;
  float damageAnimTime = 0;  ///< all that it has spent shaking
  float shaking = 0;         ///< seconds left; it stands still meanwhile
  float dead_for = 0;
};

struct BulletInfo {
  Vec2 at{};
  bool isBoost = false, isBoss = false;
  float appearTime = 0, rad = 0;  ///< of a boss's shot
};

struct Drop {
  DropItem itemType{};
  Vec2 at;
};

/// Whether two boxes meet. It compares upper edges only, so some overlaps pass.
bool HitCheck(const Rect& a, const Rect& b);

/// One ghost hunt, without a screen. The player fires upwards without pause; ghosts come down three lanes,
/// and those that get through come again; when all are beaten the boss comes.
class GhostRun {
 public:
  struct Happening {
    enum Kind {
      Shot,
      BoostShot,
      EnemyHit,
      EnemyDown,
      EnemyGone,
      BossDown,
      PlayerHit,
      Flower,
      Dumplings,
      CutIn,
      Boost
    };
    Kind kind{};
    Vec2 at{};
  };

  static constexpr float kFadeBegins = 0.5f, kFadeEnds = 0.6f;

  GhostRun(AfStage stage, AF2022StageTable::Info row, AF2022Global global, bool tall);

  /// `drag`: how far the finger has moved.
  std::vector<Happening> Step(Vec2 drag, RandomSource& dice);

  bool IsCleared() const { return boss_beaten; }
  bool IsOver() const { return boss_beaten || player.hp < 1; }
  /// The boss counts.
  int Remaining() const { return needKillEnemyCount - killEnemyCount; }
  /// It glides in and waits: shots pass it, and the player holds his fire.
  bool IsEntering(const EnemyInfo& enemy) const;
  bool LooksHurt(const EnemyInfo& boss) const;
  /// The field stands still for the second before a boost.
  bool InCutIn() const { return cut_in_steps > 0; }

  AfStage stage;
  float playTime = 0;
  PlayerInfo player;
  std::vector<EnemyInfo> enemies;  ///< on the field, in the order they came
  std::vector<EnemyInfo> dying;
  std::vector<BulletInfo> playerBullets, enemyBullets;
  std::vector<Drop> drops;

 private:
  void RunTimers(RandomSource& dice);
  void Appear(RandomSource& dice);
  void DrawNextLane(RandomSource& dice);
  void MoveEnemies();
  void MoveShotsAndDrops();
  void FirePlayer();
  void FireEnemies();
  void Collide(RandomSource& dice);
  void TakeShots(EnemyInfo& enemy, RandomSource& dice);
  void HitPlayer();
  void PickUp(const Drop& drop);
  void RandomDropItem(int prob, Vec2 at, RandomSource& dice);

  AF2022StageTable::Info row;
  AF2022Global global;
  Rect movement_area;
  float lane_top, screenOutMinY, screenInEnemyPosY;

  std::vector<EnemyType> waiting;
  int needKillEnemyCount = 0, killEnemyCount = 0;
  bool bossAppeared = false, boss_beaten = false;
  float nearAppearEnemyTime = 0, nearDeathEnemyTime = 0;
  int next_lane = -1, lanes_drawn = 0;
  float next_interval = 0;
  int cut_in_steps = 0;
  std::vector<Happening> happened;
};

}  // namespace velumen::Aprilfool2022
