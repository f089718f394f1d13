/*
 * Loads four event story tables from CSV and answers look-ups on them. Chapters stay in a plain
 * list, as they are sought both by event and by chapter id; the other three tables are grouped at
 * the load, login stories by chapter, the rest by event. The IsKeyOpen methods share one path:
 * find the row by id, then test its key date against the clock. Nothing is written after Read, so
 * Read must run before a look-up.
 */
#include "game/data/tables/stories/EventScenarioTables.h"

#include "game/data/tables/Period.h"
#include "game/data/tables/Search.h"

namespace velumen {
namespace {

// Nothing refers to these four constants by name; they are here for what their construction does.
const RegisterTable<EventScenarioChapterTable> registered_event_scenario_chapter;
const RegisterTable<EventScenarioTable> registered_event_scenario;
const RegisterTable<LoginStoryTable> registered_login_story;
const RegisterTable<EventRovoraTable> registered_event_rovora;

}  // namespace

// The special mark is true for any text in column 7, so even "0" sets it; only an empty or absent
// cell leaves it false.
void EventScenarioChapterTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(1), [](SingleRow row) {
    return EventScenarioChapter{
        .event_scenario_chapter_id = row[0],
        .id = row[3].MayBeEmpty(),
        .start_time = row[4].MayBeEmpty(),
        .kuni = row[5],
        .chara = row[6],
        .event_special_epi = !row[7].Optional().As<std::string>().empty(),
    };
  });
}

const EventScenarioChapterTable::EventScenarioChapter& EventScenarioChapterTable::GetSingleChapterInfo(
    EventId event_id) const {
  return FirstWhere(rows, Is(&EventScenarioChapter::id, event_id));
}

const EventScenarioChapterTable::EventScenarioChapter&
EventScenarioChapterTable::GetSingleChapterInfoByChapterId(int chapter_id) const {
  return FirstWhere(rows, Is(&EventScenarioChapter::event_scenario_chapter_id, chapter_id));
}

// Both conditions must hold in the same row, so an unknown chapter id gives false instead of
// passing for a campaign.
bool EventScenarioChapterTable::IsCampaignScenarioChapter(int chapter_id) const {
  return AnyWhere(rows, [&](const EventScenarioChapter& chapter) {
    return chapter.event_scenario_chapter_id == chapter_id && chapter.id == EventId::none;
  });
}

// The key in column 3 is the event, which is also stored in the row, so a story found by its id
// still tells its event.
void EventScenarioTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(1), KeyAt{3}, [](SingleRow row) {
    return Info{
        .id = row[0],
        .sub_title = row[2],
        .event_id = row[3],
        .item_id = row[4],
        .need_item_count = row[5],
        .need_key_count = row[6],
        .rewardGroupId = row[7],
        .no = row[8],
        .key_open_date = row[9].Optional(),
        .timed_open_date = row[10].Optional(),
        .secret_open_date = row[11].Optional(),
    };
  });
}

std::span<const EventScenarioTable::Info> EventScenarioTable::GetScenarioChapterList(EventId event_id) const {
  return rows.Get(event_id);
}

const EventScenarioTable::Info& EventScenarioTable::GetSingleScenario(int id) const {
  return LastWhere(rows, Is(&Info::id, id));
}

// Takes the number of the group's last row, not the greatest one, so the rows of an event must
// stand in ascending order.
int EventScenarioTable::GetLastNoByEventId(EventId event_id) const {
  const std::span<const Info> stories = rows.Get(event_id);
  return stories.empty() ? 0 : stories.back().no;
}

// OrNever turns a missing date into one that never comes: without a key date, keys do not open the
// story.
bool EventScenarioTable::IsKeyOpen(int id) const {
  return HasPassed(OrNever(GetSingleScenario(id).key_open_date));
}

// The group key is the chapter in column 6. The look-ups below do not compare start_date or
// end_date with the clock.
void LoginStoryTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(1), KeyAt{6}, [](SingleRow row) {
    return Info{
        .id = row[0],
        .start_date = row[2],
        .end_date = row[3],
        .title = row[4],
        .key_open_date = row[5].MayBeEmpty(),
        .event_scenario_chapter_id = row[6],
        .unlock_key_count = row[7].Optional(),
    };
  });
}

std::span<const LoginStoryTable::Info> LoginStoryTable::GetLoginStoryListByChapterId(int chapter_id) const {
  return rows.Get(chapter_id);
}

const LoginStoryTable::Info& LoginStoryTable::GetSingleLoginStoryInfo(int id) const {
  return FirstWhere(rows, Is(&Info::id, id));
}

// The number of the last story is the size of the group, since stories are numbered by their place
// in it and not by a column.
int LoginStoryTable::GetLoginStoryLastNumByChapterId(int chapter_id) const {
  return static_cast<int>(rows.Get(chapter_id).size());
}

int LoginStoryTable::GetLoginStoryNum(int chapter_id, int id) const {
  return NumberWhere(rows.Get(chapter_id), Is(&Info::id, id));
}

// Relies on consecutive ids within a chapter. With stories 1 and 2 in chapter 8 and 3 in chapter
// 9, id 1 gives 2, but id 2 gives 0, because 3 has no place in chapter 8.
int LoginStoryTable::GetNextId(int id) const {
  return GetLoginStoryNum(GetSingleLoginStoryInfo(id).event_scenario_chapter_id, id + 1) ? id + 1 : 0;
}

bool LoginStoryTable::HasLoginStory(int chapter_id) const { return !rows.Get(chapter_id).empty(); }

bool LoginStoryTable::IsKeyOpen(int id) const {
  return HasPassed(OrNever(GetSingleLoginStoryInfo(id).key_open_date));
}

void EventRovoraTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(1), KeyAt{3}, [](SingleRow row) {
    return Info{
        .id = row[0],
        .sub_title = row[2],
        .event_id = row[3],
        .need_key_count = row[4],
        .no = row[5],
        .key_open_date = row[6].MayBeEmpty(),
    };
  });
}

std::span<const EventRovoraTable::Info> EventRovoraTable::GetRovoraScenarioChapterList(
    EventId event_id) const {
  return rows.Get(event_id);
}

const EventRovoraTable::Info& EventRovoraTable::GetSingleRovoraScenario(int id) const {
  return LastWhere(rows, Is(&Info::id, id));
}

bool EventRovoraTable::IsKeyOpen(int id) const {
  return HasPassed(OrNever(GetSingleRovoraScenario(id).key_open_date));
}

}  // namespace velumen
