#pragma once

#include <optional>
#include <span>

#include "game/battle/model/BattleDisaster.h"
#include "game/battle/model/MissionCharacterInfo.h"
#include "game/data/DataManager.h"
#include "game/data/RewardInfo.h"
#include "game/data/player/missions/MissionResults.h"
#include "game/data/player/missions/StageNames.h"

namespace velumen {

class RandomSource;

/// The battle that the scene "Mission" replays: a training (kunren) against a rival, or a visit to a Disaster
/// (yakusai). The server has decided all of it; this only works out how it is staged. The scene builds it
/// anew with `Initialize`; its views and the result screens read it.
class MissionData {
 public:
  static constexpr float LeaderBattleDelay = 12.5f / 30;
  static constexpr float BattlePhaseStartTime = 9.9f, OnePhaseTime = 4.3f;
  static constexpr float DisasterAppearCutInDuration = 3;

  /// Lets every own member's skill fire, where the debug tools are on. It outlasts `Initialize`.
  bool IsSuperKakuseiMode = false;
  bool NeedMissionTutorial = false;

  /// From the stored answer of the battle that `story_to_read().miss_info` names, or `MissionDebugManager`.
  void Initialize();

  ModeType Mode() const { return mode; }
  bool IsTraining() const { return mode == ModeType::Training; }
  bool IsDisaster() const { return mode == ModeType::Disaster; }
  bool IsUseDebugData() const { return uses_debug_data; }
  bool IsCalledMissionStartAPI() const { return !uses_debug_data; }
  bool CanSkip() const { return can_skip; }

  // ---- The outcome ----
  bool IsWin = false;
  bool IsHighScore = false;  ///< no answer tells it yet
  int FinalScore = 0, LastExp = 0, NextExp = 0, GetMP = 0;
  std::vector<RewardInfo> DropItems, BonusDropItems;
  int BeforeSageClass = 0, CurrentSageClass = 0;
  int LeagueScore = 0, BeforeLeagueScore = 0;
  int NextLeagueScore = 0, NextLeagueScoreBefore = 0;  ///< where the next class begins: now, and before
  int WinBonus = 0, ConsecutiveWinBonus = 0;
  std::optional<float> BonusExpRate;

  /// Against a Disaster all positions have the figures of the whole battle.
  int GetPositionPower(PositionType position, CampType camp) const;
  int GetPositionScore(PositionType position) const { return LaneAt(position).score; }
  bool IsPositionWin(PositionType position) const { return LaneAt(position).won; }

  // ---- Where, and against whom ----
  MissionStagePickInfo stage;
  BattleDisaster disaster;  ///< empty in a training
  /// The stage's name, or that of the Disaster that waits now.
  std::string Country() const;
  /// Empty for a number that has no name.
  std::string Weather() const { return WeatherNameOf(stage); }
  std::string Place() const { return PlaceNameOf(stage); }
  std::string GetResultYakusaiText() const;
  void SetDisasterCutInData();

  // ---- The camps. Against a Disaster the rival's is empty. ----
  const MissionCharacterInfo& GetSlotInfo(int slot, CampType camp) const { return Camp(camp).at(slot); }
  const MissionCharacterInfo& GetLeaderInfo(CampType camp) const { return GetSlotInfo(0, camp); }
  const MissionCharacterInfo& GetMemberInfo(int index, CampType camp) const {
    return GetSlotInfo(index + 1, camp);
  }
  const MissionCharacterInfo& GetMemberInfo(PositionType position, PositionOrderType order,
                                            CampType camp) const {
    return GetSlotInfo(SlotOf(position, order), camp);
  }
  /// All nine, or the three of a position.
  std::span<const MissionCharacterInfo> GetMembers(CampType camp) const {
    return std::span(Camp(camp)).subspan(1);
  }
  std::span<const MissionCharacterInfo> GetMemberInfoList(PositionType position, CampType camp) const;

  // ---- The schedule (ReplaySchedule.cpp). The n-th skill that fires in a position does so in phase n. ----
  BattlePhaseType LastCutInPhaseType{};
  int TotalPhaseNum() const { return std::max(1, static_cast<int>(LastCutInPhaseType)); }
  float PhaseSkipOmmissionTime() const;
  std::vector<MissionCharacterInfo> GetActivateSkillCharaInfoList(PositionType position, CampType camp) const;
  std::vector<MissionCharacterInfo> GetActivateSkillCharaInfoList(BattlePhaseType phase, CampType camp) const;
  bool IsActivatedSkill(PositionType position, BattlePhaseType phase, CampType camp) const;
  BuffType GetCastedBuff(int index, BattlePhaseType phase) const;
  bool IsBuffParticle(PositionType position, BattlePhaseType phase) const;
  PositionPowerDiffType GetPowerDiff(PositionType position) const;
  static BuffType JudgePriorityBuff(BuffType first, BuffType second);

  // ---- The clock. The views write their times as in a training of three phases; these move such a time to
  // where it lies in this battle. Each adds to the one before it. ----
  bool PlayBaseCamp = true, PlayBattleField = true, PlayLeaderBattle = true;
  float StartTimingAdjustTime = 0;
  float AtStart(float time) const { return StartTimingAdjustTime + time; }
  float AfterEntrance(float time) const;  ///< of the Disaster
  float InPhase(int phase, float time) const;
  float AfterPhases(float time) const { return AfterEntrance(time) - PhaseSkipOmmissionTime(); }
  float AfterDuel(float time) const { return AfterPhases(time) + LeaderBattleDelay; }
  float AfterClosing(float time) const;  ///< the Disaster's fall or change of form

 private:
  using Slots = std::array<MissionCharacterInfo, kCampSlots>;
  struct Lane {
    int own_power = 0, rival_power = 0, score = 0;
    bool won = false;
  };

  const Slots& Camp(CampType camp) const { return camp == CampType::Own ? own : rival; }
  const Lane& LaneAt(PositionType position) const { return lanes[std::max(0, LaneOf(position))]; }

  void TakeTraining();
  void TakeDisaster();
  void TakeDebugData();
  void TakeOutcome(const MissionOutcome& result);
  void ApplyEffect(const MissionResultInfo::EffectLog& effect);
  void SetSkillCutInInfo();

  void SetupAttackInfo(RandomSource& random);
  void SetSkillActivatePhase();
  void SetBuffMarks();
  void SetActions(PositionType position, RandomSource& random);

  ModeType mode = ModeType::Training;
  bool uses_debug_data = false, can_skip = false;
  Slots own, rival;
  std::array<Lane, 3> lanes;
};

inline MissionData& Battle() { return DataManager::Record<MissionData>(); }

}  // namespace velumen
