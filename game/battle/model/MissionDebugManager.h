#pragma once

#include <array>
#include <optional>

#include "game/battle/model/BattleDisaster.h"
#include "game/battle/model/MissionCharacterInfo.h"

namespace velumen {

/// A battle that no server has fought, for those who work on its look: `Service<MissionDebugManager>()`.
/// A showing or a test sets it up and then opens the scene "Mission"; it only needs the tables and one mini
/// character of the player's, whose parameters all members get.
struct MissionDebugManager {
  struct MemberCharacterInfo {
    int missionCharaId = 0;  ///< one that the table lacks becomes 11
    CharaId charaId{};       ///< none: that of the mini character
    bool activateSkill = false;
    BuffType buff = BuffType::ParameterUp;  ///< what that skill gives its position
    bool weakensRival = false;              ///< it takes as much from the rival instead
    /// Camera work to try out. Without a `positionText` the table's is used.
    std::string positionText, sizeText, magicCircleScaleText, auraFadeText, magicCirclePosText;
    int shakeTiming = 0, flashTiming = 0;
  };
  struct OrderMember {
    MemberCharacterInfo Sky, Land, Marine;
  };
  struct LeaderCharacterInfo {
    int missionCharaId = 0;
    CharaId charaId{};
    bool skillMotionTrigger = false;
  };
  struct DisasterInfo {
    int fileId = 1;
    DisasterFormType startForm = DisasterFormType::First, endForm = DisasterFormType::First;
    std::optional<DisasterCutInData> cutInData;  ///< to try out, in place of the content server's
  };

  /// None of this counts until it is set.
  bool isFirstScene = false;
  StartTiming startTiming = StartTiming::Default;
  OrderMember leftMember, centerMember, rightMember;
  LeaderCharacterInfo Leader, RivalLeader;
  ModeType mode = ModeType::Training;
  DisasterInfo disaster;
  std::optional<bool> isWin;  ///< else a coin is tossed
  bool isHighScore = false;

  const LeaderCharacterInfo& GetLeaderCharacterInfo(CampType camp) const {
    return camp == CampType::Own ? Leader : RivalLeader;
  }
  /// An empty one for the leader.
  MemberCharacterInfo GetMemberCharacterInfo(PositionType position, PositionOrderType order) const;
  CharaId GetMemberCharaId(PositionType position, PositionOrderType order, CampType camp) const;
  bool IsActivateMemberSkill(PositionType position, PositionOrderType order) const {
    return GetMemberCharacterInfo(position, order).activateSkill;
  }

  /// Of a member that knows its camp and slot.
  void Fill(MissionCharacterInfo& member) const;
  BattleDisaster Disaster() const;
};

}  // namespace velumen
