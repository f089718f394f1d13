/*
 * Works out what an event's or campaign's chapter lists, whether it is read, and how many keys
 * open its locked stories. The constructor turns a chapter id into the event, start time and key
 * item that the other methods build on; an event of `none` makes it a campaign. `Tabs` chooses the
 * lists and `Rows` fills one of them from the tables and the player's progress. The open-all
 * methods then go over those rows and ask each story's lock for its price and time. Event lists
 * are looked up by event, login stories by chapter id.
 */
#include "game/storyselect/events/EventChapter.h"

#include <algorithm>

#include "engine/values/Format.h"
#include "game/core/words/ResourceNames.h"
#include "game/core/words/SharedIds.h"
#include "game/data/player/MyItem.h"
#include "game/data/player/events/EventInfo.h"
#include "game/data/player/home/CampaignInfo.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/home/StoryScreenName.h"
#include "game/data/player/stories/ScenarioSelectInfo.h"
#include "game/data/tables/Period.h"
#include "game/data/tables/events/EventDataTable.h"
#include "game/data/tables/rewards/ItemTable.h"
#include "game/data/tables/stories/EventScenarioTables.h"
#include "game/data/tables/stories/MainScenarioChapterTable.h"
#include "game/rovora/tables/RovoraMiniTalkTable.h"
#include "game/storyselect/events/RunningEvent.h"
#include "game/training/model/tables/EpisodeTables.h"

namespace velumen {
namespace {

/// The guest event, which has a key of its own.
constexpr EventId kVeloriEventID{27};

const ScenarioSelectInfo& Progress() { return DataManager::scenario_select_info(); }

// Builds a row for a story that keys can open. Waiting for its date outweighs being unlocked: with
// both set, the row takes no heart. A campaign row is neither masked nor marked as new, even if
// the story itself is still locked.
EpisodeRow KeyedRow(StoryType type, int id, bool looks_open, bool waits, bool in_campaign) {
  EpisodeRow row = EpisodeRow::Of(type, id, looks_open);
  row.time_locked = waits;
  row.takes_heart = looks_open && !waits;
  row.campaign = in_campaign;
  row.campaign_unlocked = in_campaign && StoryKind::Of(type).IsLent(id);
  if (in_campaign) row.masked = row.is_new = false;
  return row;
}

}  // namespace

EventChapter::EventChapter(int chapter_id) : id(chapter_id) {
  const auto& row = DataManager::event_scenario_chapter_table().GetSingleChapterInfoByChapterId(id);
  event = row.id;
  start_time = row.start_time;
  key = event == kVeloriEventID ? Util::only_event_open_key : Util::event_open_key;
  // A snapshot from the moment of construction. If 170 is unlocked by then and 171 later, `Rows`
  // shows 170 as locked and 171 as open. A new chapter object takes a new snapshot.
  if (event == kFirstAnniversary) open_before = Progress().event_unlocked_ids;
}

int EventChapter::ReturnedTo() {
  using namespace DataManager;
  const int story = homeScreenDisplayInfo().actual_story_id;
  // Turns an event into its chapter id. An episode that belongs to no event gives 0, which callers
  // read as no chapter.
  const auto of_event = [](EventId event) {
    return event == EventId::none
               ? 0
               : event_scenario_chapter_table().GetSingleChapterInfo(event).event_scenario_chapter_id;
  };
  if (story == 0) return 0;
  // The story id has a meaning only together with the screen name, which tells the table it
  // belongs to.
  switch (homeScreenDisplayInfo().story_screen_name) {
    case StoryScreenName::EventStory:
      return of_event(event_scenario_table().GetSingleScenario(story).event_id);
    case StoryScreenName::SpecialIkuseiMainStory:
    case StoryScreenName::SpecialIkuseiSubStory:
      return of_event(iku_epi_table().GetInfo(IkuEpiId{story}).event_id);
    case StoryScreenName::LoginStory:
      // Login stories carry their chapter id directly. Going through the event would give 0 for a
      // campaign, which has none.
      return login_story_table().GetSingleLoginStoryInfo(story).event_scenario_chapter_id;
    case StoryScreenName::RovoraStory:
      return of_event(event_rovora_table().GetSingleRovoraScenarioEventId(story));
    default:
      return 0;
  }
}

bool EventChapter::HasMoved() const {
  return event == kFirstAnniversary &&
         !DataManager::main_scenario_chapter_table().GetScenarioPartChapterList(1.5f).empty();
}

// Only stories that are unlocked and unread count, so a chapter with nothing unlocked passes as
// read. Training episodes and mini conversations are not looked at.
bool EventChapter::IsRead() const {
  using namespace DataManager;
  // Takes the two checks as member pointers, so that one loop serves all three kinds of story.
  const auto has_unread = [](const auto& stories, auto is_unlocked, auto is_read) {
    return std::ranges::any_of(stories, [&](const auto& row) {
      return (Progress().*is_unlocked)(row.id) && !(Progress().*is_read)(row.id);
    });
  };
  using Stories = ScenarioSelectInfo;
  return !has_unread(event_scenario_table().GetScenarioChapterList(event), &Stories::EventStoryIsUnlocked,
                     &Stories::EventStoryIsRead) &&
         !has_unread(event_rovora_table().GetRovoraScenarioChapterList(event),
                     &Stories::RovoraStoryIsUnlocked, &Stories::RovoraStoryIsRead) &&
         !has_unread(login_story_table().GetLoginStoryListByChapterId(id), &Stories::LoginStoryIsUnlocked,
                     &Stories::LoginStoryIsRead);
}

std::string EventChapter::Background() const {
  // A campaign has no event number, so its picture goes by the chapter id.
  return IsCampaign() ? Format("campaign_main_bg_{0}", id) : Format("event_main_bg_{0}", event);
}

// ---- The lists ----

std::vector<EventTab> EventChapter::Tabs() const {
  using namespace DataManager;
  if (IsCampaign()) return {EventTab::Login};
  const EventType type = eventDataTable().GetEventType(event);
  const bool is_tower = type == EventType::RovoraEvent || type == EventType::ReplayRovoraEvent;
  // The first tab is either Rovora or Event, not both. A tower event with login stories and no
  // special episodes gives Rovora, MiniConverastion, Login.
  std::vector<EventTab> tabs{is_tower || type == EventType::continuousBattle ? EventTab::Rovora
                                                                             : EventTab::Event};
  if (is_tower) tabs.push_back(EventTab::MiniConverastion);
  if (login_story_table().HasLoginStory(id)) tabs.push_back(EventTab::Login);
  if (iku_epi_table().HasEpiByEventId(event, EpisodeType::SpotMain))
    tabs.push_back(EventTab::SpecialSpotMain);
  if (iku_epi_table().HasEpiByEventId(event, EpisodeType::SpotSub)) tabs.push_back(EventTab::SpecialSpotSub);
  return tabs;
}

// Whatever is not named here counts as a login story, the special training tabs included. The
// open-all methods therefore return for those two tabs before they ask for a lock.
StoryType EventChapter::TypeOf(EventTab tab) {
  return tab == EventTab::Event              ? StoryType::Event
         : tab == EventTab::Rovora           ? StoryType::Rovora
         : tab == EventTab::MiniConverastion ? StoryType::MiniConversation
                                             : StoryType::LoginStory;
}

std::vector<EpisodeRow> EventChapter::Rows(EventTab tab) const {
  using namespace DataManager;
  const bool in_campaign = campaign_info().IsOpenCampaignEventStoryChapterIdAndType(id, ToInt(tab));
  std::vector<EpisodeRow> rows;
  switch (tab) {
    case EventTab::Event:
      for (const auto& story : event_scenario_table().GetScenarioChapterList(event)) {
        const bool looks_open =
            Progress().EventStoryIsUnlocked(story.id) && !std::ranges::count(open_before, story.id);
        EpisodeRow& row = rows.emplace_back(KeyedRow(StoryType::Event, story.id, looks_open,
                                                     !HasStarted(story.timed_open_date), in_campaign));
        // Counted after the row has been added, so the first story gets 1. The script name below
        // uses the same position and not the story's id, which makes the table's order matter.
        row.number = EpisodeNumber(std::ssize(rows));
        row.script = Format(Util::event_story_script_name, event, rows.size());
      }
      break;
    case EventTab::Login:
      for (const auto& story : login_story_table().GetLoginStoryListByChapterId(id)) {
        const bool waits = !HasStarted(story.start_date);
        // A story that still waits for its date is passed as not open, even if the player's
        // progress has it unlocked.
        rows.push_back(KeyedRow(StoryType::LoginStory, story.id,
                                Progress().LoginStoryIsUnlocked(story.id) && !waits, waits, in_campaign));
      }
      break;
    case EventTab::Rovora:
      for (const auto& story : event_rovora_table().GetRovoraScenarioChapterList(event)) {
        rows.push_back(EpisodeRow::Of(StoryType::Rovora, story.id));
        rows.back().script = Format(Util::rovora_story_script_name, event, rows.size());
      }
      break;
    case EventTab::MiniConverastion:
      for (const auto& talk : rovoraMiniTalkTable().GetInfoList(event))
        rows.push_back(EpisodeRow::Of(StoryType::MiniConversation, talk.Id));
      break;
    default:
      const bool is_main = tab == EventTab::SpecialSpotMain;
      for (const auto& episode : iku_epi_table().GetInfoListByEventId(event)) {
        if (episode.type != (is_main ? EpisodeType::SpotMain : EpisodeType::SpotSub)) continue;
        // The first anniversary's main episodes count as unseen here even when they have been
        // read.
        const bool seen =
            Progress().CheckResinEpiRead(ToInt(episode.id)) && !(is_main && event == kFirstAnniversary);
        rows.push_back(EpisodeRow::Of(StoryType::Ikusei, ToInt(episode.id), seen));
        // Only unseen sub episodes hide their title; unseen main ones keep it.
        if (!seen && !is_main) rows.back().title = EpisodeRow::kUntold;
      }
  }
  return rows;
}

// ---- Keys ----

bool EventChapter::IsReplayed() const {
  return RunningEvent::IsReplay() && DataManager::event_info_list().GetReplayEventId() == event;
}

bool EventChapter::IsEventFinish() const {
  // An event counts as finished when the running one has ended, or when it is neither the replayed
  // event nor the current one.
  return RunningEvent::HasEnded() || !(IsReplayed() || event == DataManager::event_info_list().GetEventId());
}

bool EventChapter::IsOnlyEventOnTime() const {
  const ItemTable::Info& item = DataManager::item_table().GetInfo(key);
  // Both ends of the key item's own period belong to it.
  return event == kVeloriEventID && InPeriod(item.start, item.end, Including::BothEnds);
}

bool EventChapter::OffersOpenAll(EventTab tab) const {
  if (IsCampaign()) {
    const auto stories = DataManager::login_story_table().GetLoginStoryListByChapterId(id);
    // The check for an empty list must come first, as `back()` needs an element. The offer begins
    // once the end date of the last story has come.
    return !stories.empty() && HasStarted(stories.back().end_date);
  }
  if (HasMoved()) return tab != EventTab::Event && tab != EventTab::SpecialSpotMain;
  if (tab == EventTab::SpecialSpotMain || tab == EventTab::SpecialSpotSub) return false;
  // From here on the tab is an ordinary one: outside a replay the offer waits for the event's end,
  // and in a replay for every story's key time. Login stories in a replay need no such wait, and
  // an empty list passes.
  if (!IsReplayed()) return IsEventFinish();
  return tab == EventTab::Login || std::ranges::all_of(Rows(tab), [tab](const EpisodeRow& row) {
           return LockOf(tab, row.id).IsKeyOpen();
         });
}

EventChapter::OpenAll EventChapter::CalculateEventOpenAllCost(EventTab tab) const {
  if (tab == EventTab::SpecialSpotMain || tab == EventTab::SpecialSpotSub) return {};
  // While the event still runs, only login stories have a price here.
  if (tab != EventTab::Login && !IsEventFinish() && !IsReplayed()) return {};
  const int held = DataManager::my_item().GetitemCount(key);
  // During its item's period the guest event's key opens event and login stories before their own
  // key time.
  const bool any_time = (tab == EventTab::Event || tab == EventTab::Login) && IsOnlyEventOnTime();
  OpenAll all;
  for (const EpisodeRow& row : Rows(tab)) {
    if (row.unlocked) continue;
    const StoryLock lock = LockOf(tab, row.id);
    // Stops at the first locked story that is too dear or too early and does not skip it, so no
    // gap is left. With 5 keys and prices 2, 2, 2, the third finds 1 key left, and the result is
    // two stories for 4 keys.
    if (lock.keys > held - all.keys || !(any_time || lock.IsKeyOpen())) break;
    all.keys += lock.keys;
    all.ids.push_back(row.id);
  }
  return all;
}

}  // namespace velumen
