/*
 * Loads the effects of the home screen and lists those whose period includes the present, by
 * priority. The daily hours stay as text in each row; GetLimitTime turns such a text into a moment
 * of the current server day.
 */
#include "game/data/tables/home/HomeEffectTable.h"

#include <algorithm>

#include "engine/values/Strings.h"
#include "game/data/ServerClock.h"
#include "game/data/tables/Period.h"
#include "game/data/tables/Search.h"

namespace velumen {
namespace {

const RegisterTable<HomeEffectTable> registered;

}  // namespace

void HomeEffectTable::Read(const CSV& csv) {
  rows.Read(csv.FilledAndEnabled(1), [](SingleRow row) {
    return Info{
        .id = row[0].MayBeEmpty(),
        .start_time = row[2].MayBeEmpty(),
        .end_time = row[3].MayBeEmpty(),
        .effect_file_name = row[4],
        .background_id = row[5],
        .limit_time_start = row[6],
        .limit_time_end = row[7],
        .priority_group_no = row[8].MayBeEmpty(),
    };
  });
}

std::vector<HomeEffectTable::Info> HomeEffectTable::GetList() const {
  std::vector<Info> effects = Where(rows, [](const Info& effect) {
    // An end that is not set means no end, so it is replaced before the comparison; taken as a
    // date, it would lie in the past.
    return InPeriod(effect.start_time, OrNever(effect.end_time), Including::BothEnds);
  });
  // The sort is stable so that equal priorities keep table order: priorities 3, 5, 3 in rows 1, 2,
  // 3 give 2, 1, 3.
  std::ranges::stable_sort(effects, std::greater{}, &Info::priority_group_no);
  return effects;
}

DateTime HomeEffectTable::GetLimitTime(std::string_view time_of_day) {
  const auto parts = Split(time_of_day, ':');
  // This guards the three indexes below: "07:30" has two parts and gives a time that is not set.
  if (parts.size() < 3) return {};
  std::vector<int> numbers;
  for (const auto& part : parts) numbers.push_back(ParseInt(part));
  const DateTime today = DataManager::GetAcutalServerTime();
  return DateTime(today.Year(), today.Month(), today.Day(), numbers[0], numbers[1], numbers[2]);
}

}  // namespace velumen
