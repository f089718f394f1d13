/*
 * Reads partner card skills from three tables, for the skill itself, its effects and its terms,
 * which share skill id and level as keys. The first gives a single row for a level; the other two
 * are grouped by id and then by level, as a level may have several rows there. The effects found
 * for a level can be passed on to fill the marks in the skill's description.
 */
#include "game/data/tables/training/TrainingSkillTables.h"

#include "engine/values/Strings.h"
#include "game/data/tables/Search.h"

namespace velumen {
namespace {

const RegisterTable<TrainingSkillDataTable> skills;
const RegisterTable<TrainingSkillEffectTable> effects;
const RegisterTable<TrainingSkillTermsTable> terms;

// The two halves of a cell that holds one number or a list.
int IfOne(Cell cell) { return TryParseInt(cell.Text()).value_or(0); }
// A cell of 30 gives the number 30 and an empty list; a cell that is not a single number gives 0
// and its list. A list with entries thus tells that the number does not count.
std::vector<int> IfSeveral(Cell cell) {
  return TryParseInt(cell.Text()) ? std::vector<int>() : cell.As<std::vector<int>>();
}

template <class Info>
std::span<const Info> OfLevelOrFirst(const RowGroups<int, Info>& levels, int level) {
  const std::span<const Info> found = levels.Get(level);
  // The test for a skill without levels guards front(), which needs a key. If the keys are 1 to 5
  // in order, asking for 7 gives the rows of 1.
  return found.empty() && !levels.empty() ? levels.Get(levels.Keys().front()) : found;
}

}  // namespace

void TrainingSkillDataTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(2), KeyAt{0}, [](SingleRow row) {
    return Info{
        .id = row[0],
        .level = row[1],
        .skill_name = row[3],
        .description = row[4],
        .type = row[5],
        .activate_type = row[6],
        .trigger_time = row[7],
        .probability = IfOne(row[8]),
        .probability_array = IfSeveral(row[8]),
        .turn = row[9],
        .limit = row[10],
    };
  });
}

const TrainingSkillDataTable::Info& TrainingSkillDataTable::GetSkillinfoByLevelt(IkuSkillId id,
                                                                                 int level) const {
  const std::span<const Info> levels = rows.Get(id);
  if (const Info* found = FindWhere(levels, Is(&Info::level, level))) return *found;
  // An id without rows has no first level to fall back on, so it gets an empty row.
  return levels.empty() ? EmptyRow<Info>() : levels.front();
}

void TrainingSkillEffectTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(1), KeyAt{2}, KeyAt{3}, [](SingleRow row) {
    return Info{
        .id = row[2],
        .level = row[3],
        .effect_type = row[4],
        .value1 = IfOne(row[5]),
        .value1_array = IfSeveral(row[5]),
        .value2 = row[6],
    };
  });
}

std::span<const TrainingSkillEffectTable::Info> TrainingSkillEffectTable::GetSkillinfoByLevelt(
    IkuSkillId id, int level) const {
  return OfLevelOrFirst(rows.Get(id), level);
}

std::string TrainingSkillEffectTable::GetValueReplacedDescription(std::string description,
                                                                  std::span<const Info> effects, bool color) {
  // The count runs on across the effects, and both values use up a mark even where the text shows
  // only one: the second effect fills "#3" and "#4".
  int mark = 0;
  for (const Info& effect : effects) {
    for (const int value : {effect.value1, effect.value2}) {
      description = ReplaceAll(description, "#" + std::to_string(++mark), std::to_string(value));
    }
  }
  // The closing marks must go first, because the opening colour tag itself ends in ">" and would
  // be broken by this step. Without colour and with a first value of 5, "<1=+#1>" becomes "+5".
  description = ReplaceAll(description, ">", color ? "</color>" : "");
  return ReplaceAll(description, "<1=", color ? "<color=#ff1568>" : "");
}

void TrainingSkillTermsTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(1), KeyAt{2}, KeyAt{3}, [](SingleRow row) {
    return Info{
        .id = row[2],
        .level = row[3],
        .term_type = row[4],
        .param_type = row[5],
        .code = row[6],
        .value_min = row[7],
        .value_max = row[8],
    };
  });
}

std::span<const TrainingSkillTermsTable::Info> TrainingSkillTermsTable::GetSkillinfoByLevelt(
    IkuSkillId id, int level) const {
  // Empty only if the skill has no rows here at all, since its first level stands in for a lacking
  // one.
  return OfLevelOrFirst(rows.Get(id), level);
}

}  // namespace velumen
