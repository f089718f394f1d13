#pragma once

#include <optional>
#include <vector>

#include "game/core/endpoints/MiniEndpoints.h"
#include "game/minichara/data/MiniFacts.h"

namespace velumen {

/// How the player means to spend mission points and limit items on one mini character. It never holds more
/// than he has, nor anything beyond a limit.
///
/// Its targets are numbered: the five parameters, the two skills, then the traits and positions that are not
/// gained yet. Each goes up in steps: a point of a parameter, a level, a mission point.
class GrowthPlan {
 public:
  static constexpr int kMissionSkill = 5, kLeaderSkill = 6, kFirstUnlockable = 7;
  static bool IsParameter(int target) { return target < kMiniParams; }

  GrowthPlan() : GrowthPlan(MiniCopy()) {}
  /// With the points and items that the player holds now.
  explicit GrowthPlan(const MiniCopy& mini);

  /// The first of them is the target `kFirstUnlockable`.
  const std::vector<Unlockable>& Ungained() const { return ungained; }

  int Value(int target) const { return targets.at(target).value; }
  int Planned(int target) const { return Value(target) + targets.at(target).steps; }
  int Cap(int target) const { return targets.at(target).cap; }
  /// With the planned items.
  int PlannedCap(int target) const;
  /// Of the next step.
  int GetNeedMissionPoint(int target) const { return StepCost(target, Planned(target) + 1); }
  int PointsOn(int target) const;

  int OwnedPoints() const { return owned; }
  int TotalPoints() const;
  bool IsEmpty() const;

  bool CanRaise(int target) const;
  bool CanLower(int target) const { return targets.at(target).steps > 0; }
  /// What can't be done is left undone.
  void Raise(int target);
  void Lower(int target);
  void RaiseToMost(int target);
  void Reset(int target) { targets.at(target).steps = 0; }
  /// The items too.
  void Clear();

  struct NextRank {
    /// None if the limit comes first; the points are then counted up to that.
    std::optional<MissionCharaRank> rank;
    int missing_points = 0;
  };
  NextRank NextRankOf(int parameter) const;

  // ---- The items that raise a parameter's limit ----

  ItemID LimitItem(int parameter) const { return items.at(parameter).id; }
  int ItemsLeft(int parameter) const { return items.at(parameter).held - items.at(parameter).planned; }
  bool IsUseGrowthLimitItem(int target) const;
  bool CanAddItem(int parameter) const { return items.at(parameter).planned < items.at(parameter).usable; }
  bool CanRemoveItem(int parameter) const { return items.at(parameter).planned > 0; }
  void AddItem(int parameter);
  /// Points beyond the lower limit are taken back.
  void RemoveItem(int parameter);

  MissionCharacterGrow::Spending Spending() const;

 private:
  struct Target {
    int value = 0;
    int cap = 0;
    int steps = 0;
  };
  struct Item {
    ItemID id = ItemID::none;
    int step = 0;
    int held = 0;
    int usable = 0;
    int planned = 0;
  };

  void CheckLimitReleaseItem(const MiniCopy& mini);
  int StepCost(int target, int to) const;

  Rarity rarity{};
  int owned = 0;
  std::vector<Target> targets;
  std::vector<Unlockable> ungained;
  std::array<Item, kMiniParams> items;
};

}  // namespace velumen
