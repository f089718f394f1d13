#pragma once

#include <span>
#include <string>
#include <vector>

#include "game/data/Ids.h"
#include "game/data/TrainingKinds.h"
#include "game/data/tables/Rows.h"
#include "game/data/tables/Table.h"

namespace velumen {

// The skills that partner cards bring into a training run, level by level. A level that a skill lacks reads
// as its first.

/// The category by which lists are filtered; no rule reads it.
enum class IkuSkillType : int {
  none,
  stamina,
  parameter,
  tokusei,  ///< traits
  taicho,   ///< the condition
  rest,
  comyu_effect,
  epi_show_per,
  success_perc,
  partecipate_per,
  other,
};
/// An active one shows a cut-in.
enum class IkuSkillActivateType : int { active_skill = 1, passive_skill };
enum class IkuSkillTriggerTime : int {
  part_start = 1,
  turn_start,
  before_action,
  before_action_report,
  after_action_report,
  after_atoepi,
  turn_finish,
  part_finish,
  after_scenario,
  before_scenario,
};

/// What an effect does with its two values. "Joined": only in a lesson that the skill's partner joins.
/// Numbers without a name do nothing.
enum class IkuEffectType : int {
  Stamina = 1,                ///< + value1
  Condition = 2,              ///< from value1 (0: any) to value2
  Parameter = 3,              ///< parameter value1 (7: all) + value2
  Trait = 4,                  ///< trait value2; for -1 any of colour value1
  TraitUpToRank = 5,          ///< any of colour value2 and at most of rank value1
  LessonGain = 6,             ///< of lesson value1, + value2 percent
  JoinChance = 7,             ///< of every partner for lesson value1, + value2
  ConditionFactor = 8,        ///< + value1 percent
  JoinedStaminaCost = 9,      ///< value1 less
  JoinedLove = 10,            ///< + value1 for all who join
  JoinedGreatSuccess = 11,    ///< a further chance of value1
  JoinedMissChance = 12,      ///< - value1
  JoinedLessonGain = 13,      ///< of lesson value1 (7: any), + value2 percent
  JoinedGiftChance = 14,      ///< + value2; value1 says whose: 1 the others', 2 the own, 3 everybody's
  SubEpisodeChance = 15,      ///< of the kind value1, + value2
  EpisodeWeight = 16,         ///< of episode value1, + value2
  RestChance = 17,            ///< of a great rest, + value1
  ParameterGain = 18,         ///< every gain of parameter value1 (7: any), + value2 percent
  TurnStartStamina = 19,      ///< + value1
  StaminaByPartners = 23,     ///< after a lesson, + value1 by the number who joined
  LateJoinedGiftChance = 27,  ///< as 14, drawn after those have acted
};

/// What a skill asks for before it is drawn. Numbers without a name never hold.
enum class IkuTermType : int {
  Turn = 1,  ///< the trap: `value_max` is its first turn and `value_min` its last
  Matches = 2,
  MatchesNot = 3,
  Love = 4,
  Spot = 5,
  JoinedPartners = 7,
};

class TrainingSkillDataTable {
 public:
  static constexpr int kIndex = 39;

  struct Info {
    IkuSkillId id{};
    int level = 0;
    std::string skill_name;
    std::string description;  ///< with marks for `GetValueReplacedDescription`
    IkuSkillType type{};
    IkuSkillActivateType activate_type{};
    IkuSkillTriggerTime trigger_time{};
    int probability = 0;                 ///< in percent
    std::vector<int> probability_array;  ///< in its place, by the number of partners who have joined
    int turn = 0;                        ///< how long it lasts
    int limit = 0;                       ///< how often in a run; 0 for any number of times
  };

  void Read(const CSV& csv);

  std::span<const Info> GetSkillinfo(IkuSkillId id) const { return rows.Get(id); }
  const Info& GetSkillinfoByLevelt(IkuSkillId id, int level) const;

 private:
  RowGroups<IkuSkillId, Info> rows;
};

class TrainingSkillEffectTable {
 public:
  static constexpr int kIndex = 40;

  struct Info {
    IkuSkillId id{};
    int level = 0;
    IkuEffectType effect_type{};
    int value1 = 0;
    std::vector<int> value1_array;  ///< in its place, by the number of partners who have joined
    int value2 = 0;
  };

  void Read(const CSV& csv);

  std::span<const Info> GetSkillinfoByLevelt(IkuSkillId id, int level) const;

  /// Fills "#1", "#2" … with the two values of each effect in turn. What stands between "<1=" and ">" is
  /// coloured, if that is asked for.
  static std::string GetValueReplacedDescription(std::string description, std::span<const Info> effects,
                                                 bool color);

 private:
  NestedRowGroups<IkuSkillId, int, Info> rows;
};

class TrainingSkillTermsTable {
 public:
  static constexpr int kIndex = 41;

  struct Info {
    IkuSkillId id{};
    int level = 0;
    IkuTermType term_type{};
    IkuKeyParamType param_type{};
    // Entry by entry; one entry that holds is enough.
    std::vector<int> code;
    std::vector<int> value_min;
    std::vector<int> value_max;
  };

  void Read(const CSV& csv);

  std::span<const Info> GetSkillinfoByLevelt(IkuSkillId id, int level) const;

 private:
  NestedRowGroups<IkuSkillId, int, Info> rows;
};

namespace DataManager {
inline const TrainingSkillTermsTable& training_skill_terms_table() {
  return Table<TrainingSkillTermsTable>();
}
inline const TrainingSkillDataTable& training_skill_data_table() { return Table<TrainingSkillDataTable>(); }
inline const TrainingSkillEffectTable& training_skill_effect_table() {
  return Table<TrainingSkillEffectTable>();
}
}  // namespace DataManager

}  // namespace velumen
