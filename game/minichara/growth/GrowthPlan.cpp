/*
 * Keeps a draft of growth for one mini character and prices it. The constructor takes a snapshot
 * of values, caps, owned points and limit items; after that, only the step counts and the planned
 * item counts change. Costs, planned caps and totals are worked out from those counts at each
 * call, so nothing has to be kept in step by hand. `Spending` finally turns the draft into the
 * lists that the request carries.
 */
#include "game/minichara/growth/GrowthPlan.h"

#include "game/core/words/SharedIds.h"
#include "game/data/player/MyItem.h"
#include "game/data/tables/GlobalInfo.h"
#include "game/data/tables/missions/MissionGrowthTables.h"
#include "game/data/tables/rewards/ItemEffectTable.h"

namespace velumen {
namespace {

int ItemBorder() { return DataManager::global_info().MAX_MIssionCharacter_Growing_Item_Border; }

// An index past the end counts as 0, so a short or empty list gives a parameter with value 0 and
// cap 0 instead of a read out of range.
int ElementOrZero(const std::vector<int>& values, std::size_t index) {
  return index < values.size() ? values[index] : 0;
}

}  // namespace

GrowthPlan::GrowthPlan(const MiniCopy& mini)
    : rarity(RowOf(mini).rarity), owned(DataManager::my_item().GetitemCount(Util::mission_point)) {
  // The order of these pushes is the numbering of the targets: parameters from 0, then
  // `kMissionSkill`, `kLeaderSkill`, and the rest from `kFirstUnlockable`.
  for (int i = 0; i < kMiniParams; ++i)
    targets.push_back({ElementOrZero(mini.commu_bonus, i), ElementOrZero(mini.commu_limit, i)});
  targets.push_back({mini.normal_skill_lv, mini.skill_lv_max});
  targets.push_back({mini.leader_skill_lv, mini.skill_lv_max});
  ungained = UnlockablesOf(mini);
  std::erase_if(ungained, std::mem_fn(&Unlockable::IsGained));
  for (const Unlockable& one : ungained) targets.push_back({one.points, one.need});
  // Has to come after the targets are filled, because it reads `Cap`.
  CheckLimitReleaseItem(mini);
}

void GrowthPlan::CheckLimitReleaseItem(const MiniCopy& mini) {
  for (const ItemInfo& held : DataManager::my_item().GetItemByType(ItemType::growth_limit_release_item)) {
    const auto effects = DataManager::item_effect_table().GetInfo(held.id);
    if (effects.empty()) continue;
    const int parameter = effects.front().effect_code - 1,
              step = static_cast<int>(effects.front().effect_value);
    // Codes count from 1, so code 1 is parameter 0. A step below 1 is refused because the next
    // lines divide by it.
    if (parameter < 0 || parameter >= kMiniParams || step < 1) continue;
    const int uses_left = effects.front().key_value - ElementOrZero(mini.commu_limit_up, parameter);
    // Rounded up, so that a last, partly used item still counts: with a border of 1000, a cap of
    // 930 and a step of 50, (70 + 49) / 50 gives 2.
    const int to_border = (ItemBorder() - Cap(parameter) + step - 1) / step;
    items[parameter] = {.id = held.id,
                        .step = step,
                        .held = held.count,
                        .usable = std::min({uses_left, to_border, held.count})};
  }
}

// The border clips only a cap raised by items: 930 with two items of 50 gives 1000, not 1030. With
// none planned the cap is returned as it is.
int GrowthPlan::PlannedCap(int target) const {
  if (!IsParameter(target) || items[target].planned == 0) return Cap(target);
  return std::min(ItemBorder(), Cap(target) + items[target].step * items[target].planned);
}

// A step costs at least 1, so a plan with steps has points on it and `IsEmpty` can go by the
// total. Only the skills are priced by the level reached, `to`.
int GrowthPlan::StepCost(int target, int to) const {
  const MissionCharacterNeedPointTable& costs = DataManager::mission_chara_need_point_table();
  if (IsParameter(target)) return std::max(1, costs.GetParamNeedPoint(rarity, target + 1));
  if (target == kMissionSkill) return std::max(1, costs.GetMissionSkillNeedPoint(rarity, to));
  if (target == kLeaderSkill) return std::max(1, costs.GetLeaderSkillNeedPoint(rarity, to));
  return 1;
}

// Skill levels differ in price, so they are added one by one: from level 2 with two steps, the
// prices of levels 3 and 4. Other targets have one price for each step.
int GrowthPlan::PointsOn(int target) const {
  if (target != kMissionSkill && target != kLeaderSkill)
    return targets.at(target).steps * GetNeedMissionPoint(target);
  int points = 0;
  for (int level = Value(target) + 1; level <= Planned(target); ++level) points += StepCost(target, level);
  return points;
}

int GrowthPlan::TotalPoints() const {
  int points = 0;
  for (int target = 0; target < std::ssize(targets); ++target) points += PointsOn(target);
  return points;
}

// A plan with only limit items costs no points, yet there is something to send.
bool GrowthPlan::IsEmpty() const { return TotalPoints() == 0 && std::ranges::none_of(items, &Item::planned); }

bool GrowthPlan::CanRaise(int target) const {
  return Planned(target) < PlannedCap(target) && GetNeedMissionPoint(target) <= owned - TotalPoints();
}

void GrowthPlan::Raise(int target) { targets.at(target).steps += CanRaise(target); }

void GrowthPlan::Lower(int target) { targets.at(target).steps -= CanLower(target); }

void GrowthPlan::RaiseToMost(int target) {
  // The budget is read once and then paid down. A `break` skips the loop's increment, so the step
  // that can't be paid is not taken: with 25 points left at 10 each, two steps are added.
  for (int left = owned - TotalPoints(); Planned(target) < PlannedCap(target); ++targets[target].steps) {
    left -= GetNeedMissionPoint(target);
    if (left < 0) break;
  }
}

void GrowthPlan::Clear() {
  for (Target& target : targets) target.steps = 0;
  for (Item& item : items) item.planned = 0;
}

// Counts from the planned value, not the current one. At 180 planned, a border of 200 and 3 points
// a step, 60 are missing; if the planned cap is 190, there is no rank and the answer is 30.
GrowthPlan::NextRank GrowthPlan::NextRankOf(int parameter) const {
  const GlobalInfo& global = DataManager::global_info();
  const MissionCharaRank next{ToInt(global.GetMissionKyaraRankByParam(Planned(parameter))) + 1};
  const int border = next == MissionCharaRank::X ? global.MissionCharacter_ParamBorder_X
                                                 : global.GetMissionChaaracterParamBorder(ToInt(next));
  const bool within_reach = next <= MissionCharaRank::X && border <= PlannedCap(parameter);
  const int steps = (within_reach ? border : PlannedCap(parameter)) - Planned(parameter);
  const std::int64_t points = std::int64_t{steps} * GetNeedMissionPoint(parameter);
  return {within_reach ? std::optional(next) : std::nullopt,
          static_cast<int>(std::min<std::int64_t>(points, std::numeric_limits<int>::max()))};
}

// Stays true once the last held item is planned, so that it can still be taken back.
bool GrowthPlan::IsUseGrowthLimitItem(int target) const {
  return IsParameter(target) && items[target].usable > 0 && (ItemsLeft(target) > 0 || CanRemoveItem(target));
}

void GrowthPlan::AddItem(int parameter) { items.at(parameter).planned += CanAddItem(parameter); }

void GrowthPlan::RemoveItem(int parameter) {
  items.at(parameter).planned -= CanRemoveItem(parameter);
  Target& target = targets[parameter];
  // Uses the cap after the removal. With value 90, cap 100 and one item of 20, 25 steps shrink to
  // 10. The inner `max` keeps steps from going negative if the value is above the cap.
  target.steps = std::min(target.steps, std::max(0, PlannedCap(parameter) - target.value));
}

MissionCharacterGrow::Spending GrowthPlan::Spending() const {
  MissionCharacterGrow::Spending spending{.mission_skill_mp = PointsOn(kMissionSkill),
                                          .leader_skill_mp = PointsOn(kLeaderSkill),
                                          .position_mp = {0, 0}};
  for (int i = 0; i < kMiniParams; ++i) {
    spending.params_mp.push_back(PointsOn(i));
    spending.params_max_up_item.push_back(items[i].planned);
  }
  for (int target = kFirstUnlockable; const Unlockable& one : ungained) {
    // The number must advance for every entry, even one without points, since `ungained` and the
    // targets past the skills share one order.
    const int points = PointsOn(target++);
    if (one.position != MissionCharaPosition::none) {
      spending.position_mp[one.position_index] = points;
    } else if (points > 0) {
      spending.characteristics_mp.emplace_back(one.trait, points);
    }
  }
  return spending;
}

}  // namespace velumen
