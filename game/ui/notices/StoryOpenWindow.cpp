/*
 * Turns story ids into the subtitle and lines of a notice, choosing table and wording by the kind
 * of story. `Pages` splits a long list first, and the caller then gives `Init` one page at a time.
 * `Init` takes the subtitle from the first id and asks `Line` for each id; an empty string from
 * there means that the story is left out.
 */
#include "game/ui/notices/StoryOpenWindow.h"

#include <algorithm>

#include "engine/text/Label.h"
#include "engine/values/Strings.h"
#include "game/data/tables/cards/CharacterCardTable.h"
#include "game/data/tables/stories/CharaScenarioTables.h"
#include "game/data/tables/stories/EventScenarioTables.h"
#include "game/data/tables/stories/MainScenarioChapterTable.h"
#include "game/data/tables/stories/MainScenarioTable.h"
#include "game/resources/language/Localized.h"

namespace velumen {
namespace {

using namespace DataManager;

const Registered<StoryOpenWindow> registered;

// The part is found in two steps, from story to chapter and from chapter to part. It is a float
// because parts can lie between whole numbers, such as 1.5.
float PartOf(int main_story_id) {
  const MainScenarioChapterId chapter = main_scenario_table().GetChapterIdByScenarioid(main_story_id);
  return main_scenario_chapter_table().GetSingleScenarioChapter(chapter).part_id;
}

std::string SubTitle(StoryType type, int first_id) {
  switch (type) {
    case StoryType::MainStory:
      // The first story can speak for the whole page because `Pages` never mixes parts. The other
      // kinds do not use `first_id`.
      return Localized("HOME_GAME_STORY_OPEN_WINDOW_MAIN_STORY_SUB_TITLE", PartOf(first_id));
    case StoryType::Kyara:
      return Localized("HOME_GAME_STORY_OPEN_WINDOW_CARD_STORY");
    case StoryType::Manga:
      return Localized("HOME_GAME_STORY_OPEN_WINDOW_MANGA");
    case StoryType::Event:
      return Localized("HOME_GAME_STORY_OPEN_WINDOW_EVENT_STORY");
    case StoryType::Rovora:
      return Localized("HOME_GAME_STORY_OPEN_WINDOW_ROVORA_STORY");
    default:
      return {};
  }
}

std::string MainStoryLine(int id) {
  constexpr float kPartWithoutChapters = 1.5f;
  const MainScenarioTable::Info& story = main_scenario_table().GetSingleScenario(id);
  // A story without a chapter gets no line, and leaving here keeps chapter 0 out of the lookup in
  // `PartOf`.
  if (ToInt(story.chapterId) == 0) return {};
  const float part = PartOf(id);
  // Comparing floats with `==` works here because 1.5 has an exact binary form. This part is named
  // by title and number alone, without the season chapter that the other parts show.
  if (part == kPartWithoutChapters) {
    return Localized("HOME_GAME_STORY_OPEN_WINDOW_EVENT_STORY_INFO", story.title, story.num);
  }
  return Localized("HOME_GAME_STORY_OPEN_WINDOW_MAIN_STORY_INFO",
                   main_scenario_chapter_table().GetSeasonChapterId(part, story.chapterId), story.num,
                   story.title);
}

std::string CardStoryLine(int id) {
  constexpr const char* kRarities[] = {"N", "R", "SR", "SSR"};
  const CharaScenarioTable::Info& story = chara_scenario_table().GetSingleScenario(id);
  const CharacterCardTable::Info& card = character_card_table().GetInfo(story.cardId);
  // The clamp keeps the index within the four names even for a rarity outside that range: anything
  // below `n` reads as N, anything above `ssr` as SSR. It relies on the rarities being numbered in
  // a row, in the order of the names.
  const char* rarity = kRarities[ToInt(std::clamp(card.rarity, Rarity::n, Rarity::ssr)) - ToInt(Rarity::n)];
  return Localized("HOME_GAME_STORY_OPEN_WINDOW_CARD_STORY_INFO", rarity, card.name, story.sub_title,
                   story.num);
}

std::string EventStoryLine(int id) {
  const EventScenarioTable& table = event_scenario_table();
  const auto stories = table.GetScenarioChapterList(table.GetSingleScenario(id).event_id);
  const auto found = std::ranges::find(stories, id, &EventScenarioTable::Info::id);
  if (found == stories.end()) return {};
  // The number shown is the story's place in its event's list, counted from one, so a story found
  // at index 2 is number 3. Reordering that list changes the numbers.
  return Localized("HOME_GAME_STORY_OPEN_WINDOW_EVENT_STORY_NOTITLE_INFO", "",
                   static_cast<int>(found - stories.begin()) + 1);
}

/// Empty for a story that is not listed.
std::string Line(StoryType type, int id) {
  switch (type) {
    case StoryType::MainStory:
      return MainStoryLine(id);
    case StoryType::Kyara:
      return CardStoryLine(id);
    case StoryType::Manga:
      return mission_character_manga_table().GetSingleScenario(id).title;
    case StoryType::Event:
      return EventStoryLine(id);
    case StoryType::Rovora:
      return event_rovora_table().GetSingleRovoraScenario(id).sub_title;
    default:
      return {};
  }
}

}  // namespace

std::vector<std::vector<int>> StoryOpenWindow::Pages(StoryType type, std::span<const int> ids) {
  constexpr std::size_t kPerPage = 5;
  std::vector<std::vector<int>> pages;
  for (const int id : ids) {
    // `pages.empty()` has to be tested first, since `back()` needs an existing page. Seven manga
    // ids give pages of 5 and 2. Main stories are compared only with the last id on the page, and
    // order is kept, so parts 1, 2, 1 give three pages. No ids give no pages.
    if (pages.empty() || pages.back().size() == kPerPage ||
        (type == StoryType::MainStory && PartOf(id) != PartOf(pages.back().back()))) {
      pages.emplace_back();
    }
    pages.back().push_back(id);
  }
  return pages;
}

void StoryOpenWindow::Init(StoryType type, std::span<const int> ids, Callback<> callback) {
  // `front()` is not allowed on an empty span, so 0 stands in for the missing id.
  subTitleText->SetText(SubTitle(type, ids.empty() ? 0 : ids.front()));
  std::vector<std::string> lines;
  for (const int id : ids) {
    // Stories without a line are dropped here, so that `Join` leaves no blank rows between the
    // others.
    if (std::string line = Line(type, id); !line.empty()) lines.push_back(std::move(line));
  }
  informationText->SetText(Join(lines, "\n"));
  Present(std::move(callback));
}

}  // namespace velumen
