#pragma once

#include <span>
#include <string>
#include <vector>

#include "game/data/Ids.h"
#include "game/data/tables/Rows.h"
#include "game/data/tables/Table.h"

namespace velumen {

// The skills that partner cards bring into a training run, level by level. A level that a skill lacks reads
// as its first.

/// The category by which lists are filtered, from 1 to 10.
enum class IkuSkillType : int {};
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
enum class IkuEffectType : int {};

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

namespace DataManager {
inline const TrainingSkillDataTable& training_skill_data_table() { return Table<TrainingSkillDataTable>(); }
inline const TrainingSkillEffectTable& training_skill_effect_table() {
  return Table<TrainingSkillEffectTable>();
}
}  // namespace DataManager

}  // namespace velumen
