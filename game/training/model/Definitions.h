#pragma once

#include <string>

#include "game/data/Ids.h"
#include "game/data/TrainingKinds.h"

/// Training (ikusei). A commu is a lesson, a characteristic or tokusei a trait, a resin a spot, and kakusei
/// the awakening of the mini character that a run makes. The numbers of the enums here are stored in saved
/// runs, sent to the server and written in tables: never change one.
namespace velumen::Ikusei {

namespace IkuseiDefine {
inline constexpr int ParamTypeNum = 5;
inline constexpr int PartnerCharacterConditionTypeNum = 2;
inline constexpr int PartnerCharacterTypeNum = 5;
inline constexpr int KeyActionTypeNum = 9;
inline constexpr int ParamUpTypeNum = 5;
inline constexpr int MainCharaNum = 21;
}  // namespace IkuseiDefine

/// One of the five parameters, and also the lesson that trains it.
enum class ParamType : int { None, Passion, Happy, Relax, Cool, Pride };
/// Where a gain came from.
enum class ParamUpType : int { Commu = 1, Episode, Characteristic, Skill, Special };
enum class ParamRankType : int { C = 1, B, A, S, SPlus };
/// Yaruki is eager.
enum class FeelingType : int { Normal = 1, Happy, Yaruki, Sad, Anger, Lonely };
/// What the player can do in a turn.
enum class CommandType : int { Commu = 1, Special, Rest, See };
/// A partner's slot. They are filled without gaps, the support card last.
enum class PartnerType : int { None, Partner1, Partner2, Partner3, Partner4, Partner5 };
enum class CharacteristicRank : int { N = 1, R, SR, SSR };
enum class DropItemType : int { None, Normal, Rare };
enum class ItemStateType : int { UnUsed = 1, InUse, Used, CannotUse };
enum class BottomAreaType : int { None, CharaMessage, SystemMessage, ActionButtons, CommuButtons };
/// The buttons with which bonus points are shared out.
enum class CalcAction : int { PlusOne = 1, PlusTen = 10, MinusOne = -1, Reset = 0 };

/// Episodes without a row; these stand in for their ids.
enum class UnusuallyEpiType : int {
  Kegadeyasumi = -1,  ///< an injury forces a rest
  RecoveryInjury = -2,
  SagasuLostMainChara = -3,
  SagasuFindMainChara = -4,
};

/// The step with which a saved run goes on.
enum class ComebackTimingType : int {
  None = 0,
  OnStartTurn = 1,
  OnStartBeforeFrameEpisode = 2,
  OnEndBeforeFrameEpisode = 3,
  OnStartActionSelect = 4,
  OnTheWayActionSelect = 5,
  OnEndActionSelect = 6,
  OnStartAfterFrameEpisode = 7,
  OnEndAfterFrameEpisode = 8,
  OnStartScenario = 9,
  OnStartPart = 10,
  OnEndTurn = 11,
  OnSubTurn = 12,
  OnEndPart = 13,
  OnEndScenario = 14,
  ShowPartResult = 15,
  CallPartResultAPIAndEndFinish = 16,
  ShowPartSelect = 17,
};

/// Turns are numbered through the whole run, with so many numbers for each part however many turns it has.
inline constexpr int kSerialsPerPart = 15;
constexpr int TurnSerial(int part_no, int turn_no) { return (part_no - 1) * kSerialsPerPart + turn_no; }

/// "Talk"; the number for one without a name.
std::string NameOf(SpecialCommandId id);

}  // namespace velumen::Ikusei
