/*
 * Loads, saves and applies the settings for the list of event story chapters. `LoadView` and
 * `ResetShibori` both end by filling in the years and working out `shibori_check`. Whoever changes
 * a setting directly must call `SetShiboriCheck` before listing, or the list still goes by the old
 * flag. Listing leaves out chapters that have not started, tests the rest against the settings and
 * sorts them.
 */
#include "game/data/filters/EventScenarioShibori.h"

#include "game/data/filters/SavedFilter.h"
#include "game/data/filters/Sorting.h"
#include "game/data/player/home/CampaignInfo.h"
#include "game/data/player/stories/ScenarioSelectInfo.h"
#include "game/data/tables/Period.h"

namespace velumen {
namespace {

using Chapter = EventScenarioShibori::Chapter;

constexpr char kFile[] = "/event_scenario_chapter.sh";

std::span<const Chapter> AllChapters() {
  return DataManager::event_scenario_chapter_table().GetScenarioChapterList();
}

bool HasUnread(const Chapter& chapter) {
  // The member pointer lets three kinds of story share one loop. A chapter without stories has
  // nothing unread.
  const auto any_unread = [](const auto& stories, bool (ScenarioSelectInfo::*is_read)(int) const) {
    return std::ranges::any_of(stories, [&](const auto& story) {
      return !(DataManager::scenario_select_info().*is_read)(story.id);
    });
  };
  // Event and Rovora stories are found by the event's id, login stories by the chapter's own. The
  // two ids are not interchangeable.
  return any_unread(DataManager::event_scenario_table().GetScenarioChapterList(chapter.id),
                    &ScenarioSelectInfo::EventStoryIsRead) ||
         any_unread(
             DataManager::login_story_table().GetLoginStoryListByChapterId(chapter.event_scenario_chapter_id),
             &ScenarioSelectInfo::LoginStoryIsRead) ||
         any_unread(DataManager::event_rovora_table().GetRovoraScenarioChapterList(chapter.id),
                    &ScenarioSelectInfo::RovoraStoryIsRead);
}

bool Admits(const EventScenarioShibori& filter, const Chapter& chapter) {
  // Country and character are alternatives, while the other criteria must all hold. A chapter
  // without an event id belongs to a campaign and uses type tick 1. The unread test stands last,
  // so stories are searched only for chapters that pass the rest.
  return (filter.kuni_subete || filter.kuni_shibori.AdmitsAny(chapter.kuni) ||
          filter.chara_shibori.AdmitsAny(chapter.chara)) &&
         (filter.year_subete || FindOr(filter.year_shibori, chapter.start_time.Year())) &&
         (filter.type_subete || filter.type_shibori[chapter.id == EventId::none ? 1 : 0]) &&
         (!filter.is_unread || HasUnread(chapter));
}

std::vector<Chapter> LatestFirst(std::vector<Chapter> chapters) {
  return SortedBy(std::move(chapters),
                  [](const Chapter& chapter) { return SortKeys{-Key(chapter.start_time)}; });
}

}  // namespace

void EventScenarioShibori::LoadView() {
  const std::optional<EventScenarioShibori> saved = ReadFilter<EventScenarioShibori>(kFile);
  if (!saved) return ResetShibori();
  *this = *saved;
  // Without this, neither type would be ticked and `Admits` would refuse every chapter.
  if (!type_shibori.Any()) type_subete = true;  // files from before there were types
  SetYearShiboriData();
}

void EventScenarioShibori::SaveShibori(const EventScenarioShibori& info) { WriteFilter(kFile, info); }

void EventScenarioShibori::DeleteShiboriInfo() { RemoveFilter(kFile); }

void EventScenarioShibori::ResetShibori() {
  *this = {.kuni_subete = true, .year_subete = true, .type_subete = true};
  // The assignment above has emptied the map of years, so it is filled again.
  SetYearShiboriData();
}

void EventScenarioShibori::SetYearShiboriData() {
  // `try_emplace` keeps the ticks that were loaded: a ticked 2024 stays ticked, and a year new to
  // the map is added without a tick.
  for (const Chapter& chapter : AllChapters()) year_shibori.try_emplace(chapter.start_time.Year(), false);
  SetShiboriCheck();
}

void EventScenarioShibori::SetShiboriCheck() {
  shibori_check = !kuni_subete || chara_shibori.Any() || !year_subete || !type_subete || is_unread;
}

std::vector<Chapter> EventScenarioShibori::ShiboriInfoEventChapter(std::span<const Chapter> chapters) const {
  std::vector<Chapter> listed;
  for (const Chapter& chapter : chapters) {
    // The start is tested even when no filter is set.
    if (IsReleased(chapter) && (!shibori_check || Admits(*this, chapter))) listed.push_back(chapter);
  }
  return LatestFirst(std::move(listed));
}

std::vector<Chapter> EventScenarioShibori::ShiboriOpenEventChapter() {
  constexpr auto kId = &Chapter::event_scenario_chapter_id;
  const std::span<const Chapter> all = AllChapters();
  std::vector<Chapter> opened;
  for (const CampaignInfo::Info& campaign : DataManager::campaign_info().GetOpenEventStoryList()) {
    const auto chapter = std::ranges::find(all, campaign.value2, kId);
    // `value2` names a chapter, not an event. One that matches no chapter is skipped, and one
    // named by two campaigns is added once.
    if (chapter != all.end() && std::ranges::count(opened, campaign.value2, kId) == 0)
      opened.push_back(*chapter);
  }
  return LatestFirst(std::move(opened));
}

bool EventScenarioShibori::IsNoEventStory(EventId event_id) const {
  // Also true for an event whose chapters have not started, since the list leaves those out.
  return std::ranges::count(ShiboriInfoEventChapter(AllChapters()), event_id, &Chapter::id) == 0;
}

}  // namespace velumen
