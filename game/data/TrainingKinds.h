#pragma once

namespace velumen {

// What tables and requests know of a training run.

/// How the main character feels.
enum class ConditionType : int { None, Normal, Good, VeryGood, Cold, Injury };

/// How a lesson (commu) went.
enum class CommuResultType : int { None, Success, GreatSuccess, Failed };

enum class PartnerConditionType : int { Normal = 1, Cold };

/// The actions that a run counts. It has a counter for the unnamed 6 too.
enum class KeyActionType : int {
  None = 0,
  CommuPassion = 1,
  CommuHappy = 2,
  CommuRelax = 3,
  CommuCool = 4,
  CommuPride = 5,
  Special = 7,
  Rest = 8,
  Walk = 9,
};

/// What a condition of an episode or a skill asks about.
enum class IkuKeyParamType : int {
  parameter = 1,
  feeling,
  physical_condition,
  stamina,
  charactaristic,
  epi_read,
  selection,
  action,
};

/// The place whose rules a run follows.
enum class SpecialCommandId : int {
  None = 0,
  Talk = 1,
  Dance = 2,
  Prophecy = 3,
  Dreaming = 4,
  Sagasu = 5,
  Garden = 6,
  Hirameki = 7,
  Hunt = 8,
  Report = 9,
  Potion = 10,
  Chousa = 11,
  Adventure = 12,
  InstructBook = 13,
  Ship = 14,
  Memories = 15,
  Osasoi = 16,
  Assembly = 17,
  Omotenashi = 18,
  Teaparty = 19,
  Fishing = 20,
  Houboku = 21,
  MagicalHouseGarden = 22,
  LimitedSpot = 100,
};

}  // namespace velumen
