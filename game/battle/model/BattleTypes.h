#pragma once

#include <array>
#include <utility>

// The words of a battle. Each camp has ten slots: 0 is the leader, 1 to 3 stand in the sky, 4 to 6 on land,
// 7 to 9 at sea. A member's index is its slot less one.
namespace velumen {

enum class CampType { Own = 1, Rival };
enum class PositionType { Leader, Sky, Land, Marine };
enum class PositionOrderType { Leader, First, Second, Third };
enum class BattlePhaseType { Leader, First, Second, Third };
/// `Offset`: both sides shoot, and the shots meet.
enum class BattleActionType { None, Attack, Defense, Offset };
enum class ModeType { Training, Disaster };
enum class StartTiming { Default, BattleField, LeaderBattle, Result };
enum class PositionPowerDiffType { Overwhelm, Thrashed, NarrowMargin };
/// It has the numbers of `EffectType`.
enum class BuffType { None, ParameterUp, SKillUp, ItemDrop, ScoreUp, Disabled };
enum class EffectSourceType {
  StageEvaluation = 1,
  StageCharacteristic,
  Item,
  OwnPartySkill,
  RivalPartySkill,
  EventSpecialAttack
};
enum class EffectType { None, ParamUp, SkillProb, ItemDropProb, ScoreUp, InvalidDebuff };
/// `Third` is knocked down.
enum class DisasterFormType { First = 1, Second, Third };
enum class DisasterDisappearCutinType { None, KnockDown, NextForm };
enum class SmallAttackMoveType { Normal, Stop };

inline constexpr int kCampSlots = 10;
inline constexpr std::array kBattlePositions{PositionType::Sky, PositionType::Land, PositionType::Marine};
inline constexpr std::array kPositionOrders{PositionOrderType::First, PositionOrderType::Second,
                                            PositionOrderType::Third};

constexpr bool IsCampSlot(int slot) { return slot >= 0 && slot < kCampSlots; }

/// What is no member's slot counts as the leader's.
constexpr PositionType GetPosition(int slot) {
  return IsCampSlot(slot) && slot > 0 ? PositionType((slot - 1) / 3 + 1) : PositionType::Leader;
}
constexpr PositionOrderType GetOrder(int slot) {
  return IsCampSlot(slot) && slot > 0 ? PositionOrderType((slot - 1) % 3 + 1) : PositionOrderType::Leader;
}
constexpr int SlotOf(PositionType position, PositionOrderType order) {
  if (position == PositionType::Leader || order == PositionOrderType::Leader) return 0;
  return 3 * (static_cast<int>(position) - 1) + static_cast<int>(order);
}
/// 0 for the sky, 1 for the land, 2 for the sea.
constexpr int LaneOf(PositionType position) { return static_cast<int>(position) - 1; }

}  // namespace velumen
