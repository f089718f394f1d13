/*
 * Handles the stories of events, logins and the tower, which can open either by the player's own
 * unlock or through a campaign. IsUnlocked asks about the first, IsReadable accepts either, and
 * IsLent, where it is overridden, lets Next lead from one campaign story to another. The
 * CampaignOpens helpers put the campaign question for a chapter, and the event version first finds
 * the chapter of the event. The constants at the end register themselves when constructed.
 */
#include "game/core/words/ResourceNames.h"
#include "game/data/player/home/CampaignInfo.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/home/StoryScreenName.h"
#include "game/data/player/stories/ScenarioSelectInfo.h"
#include "game/data/tables/Search.h"
#include "game/data/tables/events/EventTables.h"
#include "game/data/tables/stories/EventScenarioTables.h"
#include "game/resources/language/Localized.h"
#include "game/story/kinds/StoryKind.h"

namespace velumen {
namespace {

using namespace DataManager;

/// What a campaign names the lists of a chapter by.
enum class EventList { Stories, Logins };

bool CampaignOpens(int chapter, EventList list) {
  return campaign_info().IsOpenCampaignEventStoryChapterIdAndType(chapter, ToInt(list));
}
// Asks about the Stories list; logins go by their own chapter and the Logins list through the
// version above.
bool CampaignOpens(EventId event) {
  return CampaignOpens(event_scenario_chapter_table().GetSingleChapterInfo(event).event_scenario_chapter_id,
                       EventList::Stories);
}

/// The stories that an event's points open.
class EventStories : public StoryKind {
 public:
  using StoryKind::StoryKind;

  StoryEntry Find(int id) const override {
    const auto& row = event_scenario_table().GetSingleScenario(id);
    return {.exists = row.id != 0,
            .script = Format(Util::event_story_script_name, row.event_id, row.no),
            .title = row.sub_title,
            .number = EpisodeNumber(row.no)};
  }
  std::string LabelOf(const StoryEntry&) const override {
    return Localized("HOME_GAME_STORY_FAVORITE_SCENARIO_SLOT_EVENT_TITLE");
  }
  std::string BookmarkTitle(const StoryEntry& story) const override {
    return Localized("HOME_GAME_STORY_BOOKMARK_EVENT_TITLE", story.title,
                     event_scenario_table().GetSingleScenario(story.id).no);
  }
  std::string OfferText(int id) const override {
    const auto& row = event_scenario_table().GetSingleScenario(id);
    // The place in the event's list, counted from 1; an id that is missing gives 0, and Offer then
    // leaves the number out.
    return Offer(row.sub_title, NumberWhere(event_scenario_table().GetScenarioChapterList(row.event_id),
                                            Is(&EventScenarioTable::Info::id, id)));
  }

  bool IsUnlocked(int id) const override { return scenario_select_info().EventStoryIsUnlocked(id); }
  bool IsRead(int id) const override { return scenario_select_info().EventStoryIsRead(id); }
  bool IsLent(int id) const override { return scenario_select_info().EventCampaignIsUnlocked(id); }
  bool IsReadable(int id) const override {
    // The campaign is looked up only for a story the player has not unlocked.
    return IsUnlocked(id) || CampaignOpens(event_scenario_table().GetSingleScenario(id).event_id);
  }
  std::string LockedText(const StoryEntry& story) const override {
    return Localized("HOME_GAME_STORY_BOOKMARK_WINDOW_EVENT_STORY_LOCK_MESSAGE", story.title,
                     event_scenario_table().GetSingleScenario(story.id).no);
  }
  StoryLock LockOf(int id) const override {
    const auto& row = event_scenario_table().GetSingleScenario(id);
    // Filled by position, so the order must match the fields of StoryLock; IsKeyOpen later judges
    // the date.
    return {row.event_id, row.need_key_count, row.key_open_date};
  }
  std::optional<CampaignType> Campaign() const override { return CampaignType::OpeenEventStory; }

  RewardGroupId FirstReadingReward(int id) const override {
    return event_scenario_table().GetSingleScenario(id).rewardGroupId;
  }
  std::optional<NextStory> Next(int id) const override {
    const EventId event = event_scenario_table().GetSingleScenario(id).event_id;
    const auto rows = event_scenario_table().GetScenarioChapterList(event);
    const int number = NumberWhere(rows, Is(&EventScenarioTable::Info::id, id));
    // `number` is counted from 1, so rows[number] is the following row. With four rows, the third
    // has number 3 and leads to rows[3], whose script is numbered 4; the fourth has number 4,
    // equal to the size, and stops here, as does 0 for an id not in the list.
    if (number == 0 || number == std::ssize(rows)) return {};
    const int next = rows[number].id;
    // A timed opening is not enough by itself to offer the story.
    const bool is_open = IsUnlocked(next) && !scenario_select_info().EventStoryIsTimedOpen(next);
    // Both ends must be lent: after a story that is not lent, a next one that is only lent is not
    // offered.
    if (!is_open && !(IsLent(id) && IsLent(next))) return {};
    return NextStory{next, Format(Util::event_story_script_name, event, number + 1)};
  }
  StoryScreenName ReturnScreen() const override { return StoryScreenName::EventStory; }
};

// Login stories form a chain through GetNextId instead of a numbered list, and their entries,
// titles and offers carry no number.
class LoginStories : public StoryKind {
 public:
  using StoryKind::StoryKind;

  StoryEntry Find(int id) const override {
    const auto& row = login_story_table().GetSingleLoginStoryInfo(id);
    return {.exists = row.id != 0, .script = Util::Named(Util::login_story_script, id), .title = row.title};
  }
  std::string LabelOf(const StoryEntry&) const override {
    return Localized("HOME_GAME_STORY_FAVORITE_SCENARIO_SLOT_LOGIN_STORY_TITLE");
  }
  std::string BookmarkTitle(const StoryEntry& story) const override {
    return Localized("HOME_GAME_STORY_BOOKMARK_LOGIN_STORY_TITLE", story.title);
  }
  std::string OfferText(int id) const override {
    return Offer(login_story_table().GetSingleLoginStoryInfo(id).title);
  }

  bool IsUnlocked(int id) const override { return scenario_select_info().LoginStoryIsUnlocked(id); }
  bool IsRead(int id) const override { return scenario_select_info().LoginStoryIsRead(id); }
  bool IsLent(int id) const override { return scenario_select_info().LoginStoryCampaignIsUnlocked(id); }
  bool IsReadable(int id) const override {
    // The campaign is asked by the row's own chapter, so no event has to be looked up.
    const int chapter = login_story_table().GetSingleLoginStoryInfo(id).event_scenario_chapter_id;
    return IsUnlocked(id) || CampaignOpens(chapter, EventList::Logins);
  }
  StoryLock LockOf(int id) const override {
    const auto& row = login_story_table().GetSingleLoginStoryInfo(id);
    // No event goes into the lock; the key count and date still come from the row.
    return {EventId::none, row.unlock_key_count, row.key_open_date};
  }
  std::optional<CampaignType> Campaign() const override { return CampaignType::OpeenEventStory; }

  // One that the home scene plays at a login has no list behind it.
  bool IsReportDue(int id) const override {
    // Outside story select no report is due even for an unread story, and the read state is not
    // asked then.
    return homeScreenDisplayInfo().IsMoveStorySelect() && !IsRead(id);
  }
  std::optional<NextStory> Next(int id) const override {
    const int next = login_story_table().GetNextId(id);
    // Tested before the unlock state, so that 0, the end of the chain, is not asked about.
    if (!homeScreenDisplayInfo().IsMoveStorySelect() || next == 0) return {};
    if (!IsUnlocked(next) && !(IsLent(id) && IsLent(next))) return {};
    return NextStory{next, Util::Named(Util::login_story_script, next)};
  }
  StoryScreenName ReturnScreen() const override { return StoryScreenName::LoginStory; }
};

/// The stories of the tower.
class TowerStories : public StoryKind {
 public:
  using StoryKind::StoryKind;

  StoryEntry Find(int id) const override {
    const auto& row = event_rovora_table().GetSingleRovoraScenario(id);
    // `number` and `chara` are not set, so they keep their defaults in a tower entry.
    return {.exists = row.id != 0,
            .script = Format(Util::rovora_story_script_name, row.event_id, row.no),
            .title = row.sub_title};
  }
  std::string LabelOf(const StoryEntry&) const override {
    return Localized("HOME_GAME_STORY_EVENT_STORY_SCENARIO_SELECT_ROVORA_STORY_TITLE");
  }
  std::string BookmarkTitle(const StoryEntry& story) const override {
    const EventId event = event_rovora_table().GetSingleRovoraScenarioEventId(story.id);
    return Localized("HOME_GAME_STORY_BOOKMARK_PROLOGUE_STORY_TITLE", event_table().GetInfo(event).event_name,
                     story.title);
  }
  std::string OfferText(int id) const override {
    return Offer(event_rovora_table().GetSingleRovoraScenario(id).sub_title);
  }

  bool IsUnlocked(int id) const override { return scenario_select_info().RovoraStoryIsUnlocked(id); }
  // The prologue plays before any list has it.
  bool IsRead(int id) const override {
    // A story not yet unlocked counts as unread, whatever RovoraStoryIsRead would say.
    return IsUnlocked(id) && scenario_select_info().RovoraStoryIsRead(id);
  }
  bool IsReadable(int id) const override {
    // The tower shares the campaign lookup of the event stories, through its event.
    return IsUnlocked(id) || CampaignOpens(event_rovora_table().GetSingleRovoraScenarioEventId(id));
  }
  StoryLock LockOf(int id) const override {
    const auto& row = event_rovora_table().GetSingleRovoraScenario(id);
    return {row.event_id, row.need_key_count, row.key_open_date};
  }
  std::optional<CampaignType> Campaign() const override { return CampaignType::OpeenEventStory; }

  std::optional<NextStory> Next(int id) const override {
    // Offers belong to the tower's own screen: played from another one, a tower story has no
    // successor.
    if (homeScreenDisplayInfo().story_screen_name != ReturnScreen()) return {};
    const EventId event = event_rovora_table().GetSingleRovoraScenarioEventId(id);
    const auto rows = event_rovora_table().GetRovoraScenarioChapterList(event);
    const int number = NumberWhere(rows, Is(&EventRovoraTable::Info::id, id));
    // The last test indexes rows, so it must stay behind the two bounds tests. A campaign does not
    // help here: the next story must be unlocked itself.
    if (number == 0 || number == std::ssize(rows) || !IsUnlocked(rows[number].id)) return {};
    return NextStory{rows[number].id, Format(Util::rovora_story_script_name, event, number + 1)};
  }
  StoryScreenName ReturnScreen() const override { return StoryScreenName::RovoraStory; }
};

const EventStories event_stories(StoryType::Event);
const LoginStories login_stories(StoryType::LoginStory);
const TowerStories tower_stories(StoryType::Rovora);

}  // namespace
}  // namespace velumen
