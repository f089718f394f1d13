#pragma once

#include <array>

#include "game/battle/model/BattleTypes.h"

namespace velumen {

class MissionData;

/// How the gauges of a training fill: each blow and each skill adds its share of its position's power.
class GaugeBalance {
 public:
  GaugeBalance() = default;
  explicit GaugeBalance(const MissionData& battle);

  /// The own member there has attacked (`Own`), or has met the rival's shot (`Rival`).
  void AddSmallAttack(PositionType position, PositionOrderType order, CampType camp);
  /// Gives whether that member's skill touches this camp at all.
  bool AddSkill(PositionType position, PositionOrderType order, CampType camp);
  /// From 0 to 1.
  float Ratio(PositionType position, CampType camp) const;

  /// The own camp's share of all power; a half if there is none.
  float ownRatio = 0.5f;
  /// Where the leaders' bar goes in their tug of war, one after the other.
  std::array<float, 3> TugOfWar() const;

 private:
  struct Side {
    std::array<float, kCampSlots> blow{}, skill{};
    std::array<bool, kCampSlots> has_skill{};
    std::array<float, 3> ratio{};
  };
  Side& SideOf(CampType camp) { return camp == CampType::Own ? own : rival; }

  Side own, rival;
};

}  // namespace velumen
