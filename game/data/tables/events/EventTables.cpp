/*
 * Loads the events, the re-runs of past events and the help pages of those re-runs, and answers
 * questions about them by key. Each Read takes the enabled rows and files them by the first
 * column; the look-ups work on what it stored. Events and re-runs keep one row for each key, the
 * first. Help pages need several rows for one key, so their repeats are sorted out run by run
 * before the rows are stored.
 */
#include "game/data/tables/events/EventTables.h"

#include <set>

#include "engine/values/Strings.h"
#include "game/data/tables/Period.h"
#include "game/data/tables/Search.h"

namespace velumen {
namespace {

const RegisterTable<EventTable> events;
const RegisterTable<MultipleReplayDataTable> replays;
const RegisterTable<MultipleReplayHelpTable> replay_help;

std::vector<int> SlideNumbers(Cell cell) {
  return DataManager::DivideCSVDataSafe(cell.Optional().As<std::string>());
}

// The length is checked before the cell is read, so a row that ends before column 9 has no
// backgrounds. A cell "a#b" gives two names.
std::vector<std::string> BackgroundNames(SingleRow row) {
  constexpr int kColumn = 9;
  if (row.RowsLength() <= kColumn) return {};
  const auto names = Split(row[kColumn].Text(), '#');
  return {names.begin(), names.end()};
}

}  // namespace

std::vector<CSV> RunsOfKeys(const CSV& csv) {
  std::vector<CSV> runs;
  for (const SingleRow row : csv.Enabled(1)) {
    // Only neighbours are compared, so a key that comes back later starts a new run: keys 1, 1, 2,
    // 1 give three runs. The empty check must come first, as there is no last run to look at for
    // the first row.
    if (runs.empty() || runs.back().back()[0].As<int>() != row[0].As<int>()) runs.emplace_back();
    runs.back().push_back(row);
  }
  return runs;
}

void EventTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(1), KeyAt{0}, Repeated::FirstWins, [](SingleRow row) {
    return Info{
        .event_name = row[2],
        .start_date = row[3],
        .event_start = row[4],
        .event_end = row[5],
        .help_num = row[7].MayBeEmpty(),
        .top_slide_no = SlideNumbers(row[8]),
        .event_top_background = BackgroundNames(row),
    };
  });
}

bool EventTable::IsEventDates(EventId id) const {
  return InPeriod(GetInfo(id).event_start, GetInfo(id).event_end, Including::BothEnds);
}

bool EventTable::IsEventDatesAndMore(EventId id) const {
  return InPeriod(GetInfo(id).start_date, GetInfo(id).event_end, Including::BothEnds);
}

const std::string& EventTable::GetLotteryEventTopBackgroundName(EventId id) const {
  return RandomWhere(GetEventTopBackgroundName(id), [](const std::string&) { return true; });
}

void MultipleReplayDataTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(1), KeyAt{0}, Repeated::FirstWins, [](SingleRow row) {
    return Info{.replay_event_id = row[2],
                .event_name = row[3],
                .top_slide_no = SlideNumbers(row[6]),
                .tab = row[7].Optional(ReprintEventTabStatus::constancy)};
  });
}

// NumberWhere counts from 1 and gives 0 for no match, hence the step back by one: a match in the
// third row is number 3 and key index 2.
MultipleReplayEventId MultipleReplayDataTable::GetMultipleReplayEventId(EventId event) const {
  const int number = NumberWhere(rows, Is(&Info::replay_event_id, event));
  return number > 0 ? rows.Keys()[number - 1] : MultipleReplayEventId::none;
}

void MultipleReplayHelpTable::Read(const CSV& csv) {
  CSV first_runs;
  std::set<int> keys;
  for (const CSV& run : RunsOfKeys(csv)) {
    // Only the first run of a key is kept, with all its pages. For keys 1, 1, 2, 1 the last row is
    // dropped, and re-run 1 keeps two pages.
    if (keys.insert(run.front()[0].As<int>()).second)
      first_runs.insert(first_runs.end(), run.begin(), run.end());
  }
  rows.Read(first_runs, KeyAt{0}, [](SingleRow row) { return row[3].As<std::string>(); });
}

std::vector<std::string> MultipleReplayHelpTable::GetHelpNames(MultipleReplayEventId id) const {
  const auto names = rows.Get(id);
  return {names.begin(), names.end()};
}

}  // namespace velumen
