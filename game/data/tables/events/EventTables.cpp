#include "game/data/tables/events/EventTables.h"

#include "game/data/tables/Period.h"

namespace velumen {
namespace {

const RegisterTable<EventTable> events;
const RegisterTable<MultipleReplayDataTable> replays;
const RegisterTable<MultipleReplayHelpTable> replay_help;

std::vector<int> SlideNumbers(Cell cell) {
  return DataManager::DivideCSVDataSafe(cell.Optional().As<std::string>());
}

}  // namespace

void EventTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(1), KeyAt{0}, Repeated::FirstWins, [](SingleRow row) {
    return Info{
        .event_name = row[2],
        .start_date = row[3],
        .event_start = row[4],
        .event_end = row[5],
        .help_num = row[7].MayBeEmpty(),
        .top_slide_no = SlideNumbers(row[8]),
    };
  });
}

bool EventTable::IsEventDates(EventId id) const {
  return InPeriod(GetInfo(id).event_start, GetInfo(id).event_end, Including::BothEnds);
}

void MultipleReplayDataTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(1), KeyAt{0}, Repeated::FirstWins, [](SingleRow row) {
    return Info{.replay_event_id = row[2], .event_name = row[3], .top_slide_no = SlideNumbers(row[6])};
  });
}

void MultipleReplayHelpTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(1), KeyAt{0}, [](SingleRow row) { return row[3].As<std::string>(); });
}

std::vector<std::string> MultipleReplayHelpTable::GetHelpNames(MultipleReplayEventId id) const {
  const auto names = rows.Get(id);
  return {names.begin(), names.end()};
}

}  // namespace velumen
