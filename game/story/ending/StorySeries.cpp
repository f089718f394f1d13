/*
 * Answers, for a story given by type and id, whether it is read, what follows it, how an offer
 * names it and what its first reading brings. The public functions switch on the type and pass the
 * id to a helper or straight to that type's table. The successor helpers take the order from the
 * tables and then ask the unlock state; an empty result means there is nothing to offer. The
 * bookmark is the one thing written here.
 */
#include "game/story/ending/StorySeries.h"

#include <algorithm>

#include "engine/values/Strings.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/words/ResourceNames.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/home/StoryScreenName.h"
#include "game/data/player/stories/ScenarioSelectInfo.h"
#include "game/data/tables/stories/CharaScenarioTables.h"
#include "game/data/tables/stories/EventScenarioTables.h"
#include "game/data/tables/stories/MainScenarioChapterTable.h"
#include "game/data/tables/stories/MainScenarioTable.h"
#include "game/data/tables/training/ResinTable.h"
#include "game/resources/language/Localized.h"
#include "game/training/model/tables/EpisodeTables.h"

namespace velumen {
namespace {

const ScenarioSelectInfo& Unlocked() { return DataManager::scenario_select_info(); }

/// Counted from 1, so it is also the index of the row after it. 0 if it is not there.
template <class Rows>
int PlaceOfStory(const Rows& rows, int id) {
  const auto found = std::ranges::find_if(rows, [id](const auto& row) { return row.id == id; });
  // The id at index 2 gives 3, and rows[3] is the story after it, so a caller must rule out the
  // size itself before indexing.
  return found == rows.end() ? 0 : static_cast<int>(found - rows.begin()) + 1;
}

// The value from GetNextChapterId is used as a story id throughout. An empty script name ends the
// search before the unlock state is asked. The parts must match too, so the last story of part 1
// does not lead into part 1.5.
std::optional<NextStory> NextMainStory(int id) {
  const MainScenarioTable& table = DataManager::main_scenario_table();
  const int next = table.GetNextChapterId(id);
  const std::string script = table.GetSingleScenarioScriptName(next);
  if (script.empty() || !Unlocked().MainIsUnlock(next) || MainStoryPart(next) != MainStoryPart(id)) return {};
  return NextStory{next, script};
}

// One pass finds both the row numbered one higher and the last unlocked row of the card. With rows
// 11, 12, 13 and the first two unlocked, reading 11 gives next 12 and last_unlocked 12, so 12 is
// offered; with only 11 unlocked, 11 < 12 and nothing is. The comparison relies on ids that rise
// along the list.
std::optional<NextStory> NextCardStory(int id) {
  const CharaScenarioTable& table = DataManager::chara_scenario_table();
  const CharaScenarioTable::Info& read = table.GetSingleScenario(id);
  std::optional<NextStory> next;
  int last_unlocked = 0;
  for (const CharaScenarioTable::Info& row : table.GetScenarioListByCardId(read.chara_id, read.cardId)) {
    if (row.num == read.num + 1) next = {row.id, Format(Util::card_story_script_name, row.cardId, row.num)};
    if (Unlocked().CharaStoryIsUnlocked(row.id)) last_unlocked = row.id;
  }
  return next && last_unlocked >= next->id ? next : std::nullopt;
}

std::optional<NextStory> NextEventStory(int id) {
  const EventScenarioTable& table = DataManager::event_scenario_table();
  const EventId event = table.GetSingleScenario(id).event_id;
  const auto rows = table.GetScenarioChapterList(event);
  const int place = PlaceOfStory(rows, id);
  // 0 is an id outside the list and the size is its last row; past this test rows[place] exists.
  // Of three rows, the second has place 2, so rows[2] is the third, and its script number is 2 + 1
  // = 3.
  if (place == 0 || place == std::ssize(rows)) return {};
  const int next = rows[place].id;
  const bool is_open = Unlocked().EventStoryIsUnlocked(next) && !Unlocked().EventStoryIsTimedOpen(next);
  // A next story that is unlocked but timed open does not count as open. It, or a locked one, is
  // still offered when the campaign has unlocked both the story just read and the next.
  if (!is_open && !(Unlocked().EventCampaignIsUnlocked(id) && Unlocked().EventCampaignIsUnlocked(next)))
    return {};
  return NextStory{next, Format(Util::event_story_script_name, event, place + 1)};
}

std::vector<int> EpisodesBeside(int id) {
  const IkuEpiTable& table = DataManager::iku_epi_table();
  std::vector<int> episodes;
  // An episode of an event has that event's episodes as its series; the spots are searched only
  // when the row carries no event.
  if (const EventId event = table.GetInfo(IkuEpiId{id}).event_id; event != EventId{}) {
    for (const IkuEpiTable::Info& row : table.GetInfoListByEventId(event)) episodes.push_back(ToInt(row.id));
    return episodes;
  }
  for (const ResinTable::Info& spot : DataManager::resin_table().GetAllResinData()) {
    if (episodes = spot.resin_main_epi(); std::ranges::count(episodes, id) > 0) return episodes;
  }
  // `episodes` may hold the last spot's list by now, which lacks the id, so an empty list is
  // returned instead.
  return {};
}

std::optional<NextStory> NextEpisode(int id) {
  const std::vector<int> episodes = EpisodesBeside(id);
  auto next = std::ranges::find(episodes, id);
  // The order of the tests matters: the iterator may be advanced only once it is known not to be
  // the end. In 5, 7, 9 the id 7 leads to 9, while 9 itself and an id not in the list lead
  // nowhere.
  if (next == episodes.end() || ++next == episodes.end() || !Unlocked().CheckResinEpiRead(*next)) return {};
  return NextStory{*next, Format(Util::ikusei_story_script_name, *next)};
}

std::optional<NextStory> NextLoveStory(int id) {
  const LoveScenarioTable& table = DataManager::love_scenario_table();
  const LoveScenarioTable::Info& read = table.GetSingleScenario(id);
  for (const LoveScenarioTable::Info& row : table.GetScenarioChapterList(read.key_chara_id)) {
    // Goes by the number, not by place, so a gap ends the series: after no 2 only no 3 will do,
    // even if no 4 is unlocked.
    if (row.no == read.no + 1 && Unlocked().AffectionStoryIsUnlocked(row.id))
      return NextStory{row.id, Format(Util::love_story_script_name, row.key_chara_id, row.no)};
  }
  return {};
}

std::optional<NextStory> NextLoginStory(int id) {
  const int next = DataManager::login_story_table().GetNextId(id);
  const bool by_campaign =
      Unlocked().LoginStoryCampaignIsUnlocked(id) && Unlocked().LoginStoryCampaignIsUnlocked(next);
  if (next == 0 || !(Unlocked().LoginStoryIsUnlocked(next) || by_campaign)) return {};
  return NextStory{next, Util::login_story_script + std::to_string(next)};
}

std::optional<NextStory> NextTowerStory(int id) {
  const EventRovoraTable& table = DataManager::event_rovora_table();
  const EventId event = table.GetSingleRovoraScenarioEventId(id);
  const auto rows = table.GetRovoraScenarioChapterList(event);
  const int place = PlaceOfStory(rows, id);
  if (place == 0 || place == std::ssize(rows) || !Unlocked().RovoraStoryIsUnlocked(rows[place].id)) return {};
  return NextStory{rows[place].id, Format(Util::rovora_story_script_name, event, place + 1)};
}

std::string OfferText(std::string_view title, int number = 0) {
  // 0 stands for no number, so a story that PlaceOfStory cannot find is offered by title alone.
  return number == 0 ? Localized("STORY_NEXT_STORY_CONFIRM_WINDOW_NEXT_LOGIN_STORY_INFORMATION", title)
                     : Localized("STORY_NEXT_STORY_CONFIRM_WINDOW_NEXT_STORY_INFORMATION", title, number);
}

std::string MainOfferText(int id) {
  const MainScenarioTable::Info& row = DataManager::main_scenario_table().GetSingleScenario(id);
  const MainScenarioChapterTable& chapters = DataManager::main_scenario_chapter_table();
  const auto& chapter = chapters.GetSingleScenarioChapter(row.chapterId);
  // 1.5 is exact in binary, so comparing the float with == works. That part is announced by its
  // chapter title, the others by what GetSeasonChapterId gives.
  if (chapter.part_id == 1.5f)
    return Localized("STORY_NEXT_STORY_CONFIRM_WINDOW_NEXT_HALF_MAIN_STORY_INFORMATION", chapter.title,
                     row.num, row.title);
  return Localized("STORY_NEXT_STORY_CONFIRM_WINDOW_NEXT_MAIN_STORY_INFORMATION",
                   chapters.GetSeasonChapterId(chapter.part_id, row.chapterId), row.num, row.title);
}

/// The main episodes of a spot have their number in their title.
std::string EpisodeOfferText(const IkuEpiTable::Info& row) {
  const std::string spaced = ReplaceAll(ReplaceAll(row.title, "　", " "),
                                        Localized("STORY_NEXT_STORY_CONFIRM_WINDOW_SPLIT_TEXT"), " ");
  const std::vector<std::string_view> words = Words(spaced);
  const auto number =
      row.type == EpisodeType::SpotMain && words.size() > 1 ? TryParseInt(words[1]) : std::nullopt;
  return number ? OfferText(words[0], *number) : OfferText(row.title);
}

}  // namespace

bool IsStoryRead(StoryType type, int id) {
  switch (type) {
    case StoryType::MainStory:
      return Unlocked().MainIsRead(id);
    case StoryType::Kyara:
      return Unlocked().CharaStoryIsRead(id);
    case StoryType::Event:
      return Unlocked().EventStoryIsRead(id);
    case StoryType::Ikusei:
      return Unlocked().CheckResinEpiRead(id);
    case StoryType::Love:
      return Unlocked().AffectionStoryIsRead(id);
    // One that the home scene plays at a login has no list behind it.
    case StoryType::LoginStory:
      return !DataManager::homeScreenDisplayInfo().IsMoveStorySelect() || Unlocked().LoginStoryIsRead(id);
    // The tower's prologue plays before any list has it.
    case StoryType::Rovora:
      return Unlocked().RovoraStoryIsUnlocked(id) && Unlocked().RovoraStoryIsRead(id);
    default:
      // Other types count as read, so they call for no report.
      return true;
  }
}

std::optional<NextStory> FindNextStory(StoryType type, int id) {
  const HomeScreenDisplayInfo& home = DataManager::homeScreenDisplayInfo();
  if (home.story_screen_name == StoryScreenName::Favorite) return {};
  switch (type) {
    case StoryType::MainStory:
      return NextMainStory(id);
    case StoryType::Kyara:
      return NextCardStory(id);
    case StoryType::Event:
      return NextEventStory(id);
    case StoryType::Ikusei:
      return NextEpisode(id);
    case StoryType::Love:
      return NextLoveStory(id);
    case StoryType::LoginStory:
      return home.IsMoveStorySelect() ? NextLoginStory(id) : std::nullopt;
    case StoryType::Rovora:
      return home.story_screen_name == StoryScreenName::RovoraStory ? NextTowerStory(id) : std::nullopt;
    default:
      return {};
  }
}

std::string StoryOfferText(StoryType type, int id) {
  using namespace DataManager;
  switch (type) {
    case StoryType::MainStory:
      return MainOfferText(id);
    case StoryType::Kyara: {
      const auto& row = chara_scenario_table().GetSingleScenario(id);
      return OfferText(row.sub_title, row.num);
    }
    case StoryType::Event: {
      const auto& row = event_scenario_table().GetSingleScenario(id);
      // The number is the place in the event's list, not one stored in the row, whereas card
      // stories use their num.
      return OfferText(row.sub_title,
                       PlaceOfStory(event_scenario_table().GetScenarioChapterList(row.event_id), id));
    }
    case StoryType::Ikusei:
      return EpisodeOfferText(iku_epi_table().GetInfo(IkuEpiId{id}));
    case StoryType::Love: {
      const auto& row = love_scenario_table().GetSingleScenario(id);
      return OfferText(row.sub_title,
                       PlaceOfStory(love_scenario_table().GetScenarioChapterList(row.key_chara_id), id));
    }
    case StoryType::LoginStory:
      return OfferText(login_story_table().GetSingleLoginStoryInfo(id).title);
    case StoryType::Rovora:
      return OfferText(event_rovora_table().GetSingleRovoraScenario(id).sub_title);
    default:
      return OfferText("");
  }
}

RewardGroupId FirstReadingReward(StoryType type, int id) {
  using namespace DataManager;
  switch (type) {
    case StoryType::MainStory:
      return main_scenario_table().GetSingleScenario(id).rewardGroupid;
    case StoryType::Kyara:
      return chara_scenario_table().GetSingleScenario(id).rewardGroupid;
    case StoryType::Manga:
      return mission_character_manga_table().GetSingleScenario(id).rewardGroupid;
    case StoryType::Event:
      return event_scenario_table().GetSingleScenario(id).rewardGroupId;
    case StoryType::Love:
      return love_scenario_table().GetSingleScenario(id).reward_group_id;
    default:
      // LoginStory, Ikusei and Rovora end up here too and bring no reward group.
      return RewardGroupId::none;
  }
}

float MainStoryPart(int id) {
  const MainScenarioChapterId chapter = DataManager::main_scenario_table().GetChapterIdByScenarioid(id);
  return DataManager::main_scenario_chapter_table().GetSingleScenarioChapter(chapter).part_id;
}

void SetStoryBookmark(StoryType type, int id) {
  // The range test leans on the order of StoryType: a type placed between MainStory and Rovora
  // would be bookmarked unless it is named here like Manga. The type is saved as its number, so
  // renumbering the enum changes what a saved bookmark means.
  if (type < StoryType::MainStory || type > StoryType::Rovora || type == StoryType::Manga) return;
  Util::SaveInt(PPKeys::BookmarkStoryType, static_cast<int>(type));
  Util::SaveInt(PPKeys::BookmarkStoryID, id);
  Util::Save();
}

}  // namespace velumen
