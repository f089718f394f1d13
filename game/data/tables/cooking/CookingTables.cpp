/*
 * Holds the kitchen's data: cookware levels, dishes, their tastes, their ingredients, dining
 * backgrounds and the numbers of party cooking. The level table works on a copy of the started
 * levels, which RefreshStartedLevelInfo must fill after Read. Dishes and backgrounds instead check
 * their periods at each query, so their answers can change between two calls.
 */
#include "game/data/tables/cooking/CookingTables.h"

#include <algorithm>

#include "engine/values/Numbers.h"
#include "engine/values/Strings.h"
#include "game/data/tables/Period.h"
#include "game/data/tables/Search.h"

namespace velumen {
namespace {

const RegisterTable<CookwareLevelTable> registered_levels;
const RegisterTable<CookingFoodBasicTable> registered_dishes;
const RegisterTable<CookingFoodTable> registered_tastes;
const RegisterTable<CookingIngredientTermsTable> registered_terms;
const RegisterTable<CookingIngredientTable> registered_ingredients;
const RegisterTable<CookingBackgroundTable> registered_backgrounds;
const RegisterTable<CookingGlobalTable> registered_numbers;

}  // namespace

void CookwareLevelTable::Read(const CSV& csv) {
  std::int64_t total = 0;
  levelInfo.Read(csv.Enabled(1), [&](SingleRow row) {
    Info info{.level = row[0], .need_next_exp = row[2], .start = row[4].Optional()};
    // The totals are running sums, and the file's last row adds nothing to them. Needs of 100, 150
    // and 200 give 100, 250 and 250.
    if (row != csv.back()) total += info.need_next_exp;
    info.total_exp = static_cast<int>(total);
    return info;
  });
}

void CookwareLevelTable::RefreshStartedLevelInfo() {
  startedLevelInfo = Where(levelInfo, [](const Info& level) { return HasStarted(level.start); });
}

// Finds the first level that ends above the experience, so it needs totals that rise with the
// rows. With ends at 100 and 250, 99 is in the first level and 100 in the second.
const CookwareLevelTable::Info& CookwareLevelTable::GetInfoByExp(int actual_exp) const {
  return OrHighest(
      FindWhere(startedLevelInfo, [&](const Info& level) { return actual_exp < level.total_exp; }));
}

const CookwareLevelTable::Info& CookwareLevelTable::GetInfoByLevel(int level) const {
  return OrHighest(FindWhere(startedLevelInfo, Is(&Info::level, level)));
}

float CookwareLevelTable::GetExpPercentual(int actual_exp) const {
  if (startedLevelInfo.empty()) return 0;
  const Info& info = GetInfoByExp(actual_exp);
  // Also keeps the division below from a zero divisor; a level that needs nothing counts as
  // complete.
  if (info.need_next_exp == 0) return 1;
  const auto missing = static_cast<float>(std::int64_t{info.total_exp} - actual_exp);
  // With an end at 250, a need of 150 and an experience of 175, 75 are missing and the share is
  // 0.5. Past the end the missing part is negative, and the clamp holds the result at 1.
  return Clamp01(1 - missing / static_cast<float>(info.need_next_exp));
}

// A null pointer stands for "not found", which GetMaxLevel uses on purpose to get the last started
// level. Without started levels the result is the empty row.
const CookwareLevelTable::Info& CookwareLevelTable::OrHighest(const Info* found) const {
  if (found) return *found;
  return startedLevelInfo.empty() ? EmptyRow<Info>() : startedLevelInfo.back();
}

// The moment of the start counts as inside, the moment of the end does not.
bool CookingFoodBasicTable::Info::Exist() const { return InPeriod(start, end, Including::Start); }

void CookingFoodBasicTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(1), KeyAt{0}, Repeated::FirstWins, [](SingleRow row) {
    // Read ahead of the row so that its range can be checked: a value outside FryingPan to Oven
    // becomes All. The check relies on the order of the enumerators. An empty end becomes the
    // latest possible time, so Exist needs no special case for it.
    const Cooktool tool = row[4];
    return Info{
        .food_id = row[0],
        .name = row[2],
        .description = row[3],
        .tool = tool >= Cooktool::FryingPan && tool <= Cooktool::Oven ? tool : Cooktool::All,
        .key_level = row[5],
        .start = row[6].MayBeEmpty(),
        .end = row[7].MayBeEmpty(DateTime::Max()),
        .day = row[9].Optional(Cookday::Other),
    };
  });
}

// Tests each dish against the current time, so a list that is kept can go stale.
std::vector<FoodId> CookingFoodBasicTable::GetAllFoodIdList() const {
  return FieldWhere(rows, &Info::food_id, &Info::Exist);
}

// Both names come from column 3. The plain one loses its line breaks and gets no space in their
// place, so a break between two words joins them.
void CookingFoodTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(1), KeyAt{0}, [](SingleRow row) {
    return Info{
        .id = row[0],
        .taste = row[2],
        .name = ReplaceAll(row[3].Text(), "\n", ""),
        .name_br = row[3],
        .favorite = row[4],
        .like = row[5],
        .dislike = row[6],
        .hint_text = row[7],
    };
  });
}

// If a dish has several rows for one taste, the last one counts, unlike the dishes of
// CookingFoodBasicTable, where the first wins.
const CookingFoodTable::Info& CookingFoodTable::GetInfo(FoodId id, Taste taste) const {
  return LastWhere(rows.Get(id), Is(&Info::taste, taste));
}

void CookingIngredientTermsTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(1), KeyAt{0},
            [](SingleRow row) { return Info{.id = row[0], .request = row[2], .itemId = row[3]}; });
}

void CookingIngredientTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(1), KeyAt{0}, Repeated::FirstWins, [](SingleRow row) {
    return Info{
        .item_id = row[0],
        .taste = row[2],
        .event_id = row[9].MayBeEmpty(),
        .birthday_chara_id = row[10].MayBeEmpty(),
        .back_color = row[11].MayBeEmpty(),
        .ingredient_no = row[12].MayBeEmpty(),
    };
  });
}

void CookingBackgroundTable::Read(const CSV& csv) {
  rows.Read(csv.FilledAndEnabled(1), [](SingleRow row) {
    return Info{
        .id = row[0].MayBeEmpty(),
        .character_id = row[2],
        .background_id = row[3].MayBeEmpty(),
        .start_time = row[4].MayBeEmpty(),
        .end_time = row[5].MayBeEmpty(),
        .priority_group_no = row[6].MayBeEmpty(),
    };
  });
}

// Works on a filtered copy, so the sorting leaves the table itself in file order.
std::vector<CookingBackgroundTable::Info> CookingBackgroundTable::GetList() const {
  std::vector<Info> list = Where(rows, [](const Info& row) {
    // Both the first and the last moment count as inside. OrNever turns an end that is not set
    // into no end, which the period test could not tell by itself.
    return InPeriod(row.start_time, OrNever(row.end_time), Including::BothEnds);
  });
  // The comparison puts larger group numbers first. Being stable, the sort keeps file order within
  // a group, which decides between equal priorities in GetBackgroundId.
  std::ranges::stable_sort(list, std::greater(), &Info::priority_group_no);
  return list;
}

// Takes the first row in force that names the character, hence the one of highest priority. The
// list is a temporary, so the background id must be copied out within this one statement.
BackgroundId CookingBackgroundTable::GetBackgroundId(CharaId chara) const {
  return FirstWhere(GetList(),
                    [&](const Info& row) { return std::ranges::count(row.character_id, chara) > 0; })
      .background_id;
}

// A value is known by its row's position alone, and no row is filtered out. A row that is inserted
// or removed shifts the meaning of those after it.
void CookingGlobalTable::Read(const CSV& csv) {
  std::vector<int> values;
  for (const SingleRow row : csv) values.push_back(row[2].As<int>());
  // Pads a short file with zeros, so that the fixed indices up to 8 exist, and cuts a longer one.
  values.resize(9);
  ingredientValueDic = {{Rarity::n, values[0]}, {Rarity::r, values[1]}, {Rarity::sr, values[2]}};
  oneServingsNum = values[3];
  oneServingsMinutes = values[4];
  cauldronPrice = values[6];
  releaseLevel = values[7];
  id = FoodId{values[8]};
}

}  // namespace velumen
