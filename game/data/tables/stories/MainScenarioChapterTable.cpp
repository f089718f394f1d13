/*
 * Reads the main story's chapters into an ordered map from part to chapters and tells which parts
 * have begun. Read cuts the table into runs of equal part ids and counts them on the way. Whether
 * a part has begun is not stored here: it is worked out at each call from the episodes in
 * MainScenarioTable, so that table must be loaded too.
 */
#include "game/data/tables/stories/MainScenarioChapterTable.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "game/data/tables/Period.h"
#include "game/data/tables/Search.h"
#include "game/data/tables/stories/MainScenarioTable.h"
#include "game/resources/language/Localized.h"

namespace velumen {
namespace {

const RegisterTable<MainScenarioChapterTable> registered;

// An empty cell means part 1. The id becomes a map key, and NaN would break the map's ordering, so
// a value that is not finite is refused.
float PartId(Cell cell) {
  const float id = cell.Optional(1.0f);
  if (!std::isfinite(id)) cell.Refuse("it is not the number of a part");
  return id;
}

}  // namespace

void MainScenarioChapterTable::Read(const CSV& csv) {
  // The rows of a part stand together. If a part comes again, its later run replaces the earlier.
  std::vector<MainScenarioChapter> run;
  for (const SingleRow row : csv.Enabled(1)) {
    MainScenarioChapter chapter{
        .id = row[0],
        .title = row[2],
        .sub_title = row[3],
        .part_id = PartId(row[4]),
        .final_flag = row[5].Optional(),
    };
    // Counts runs, not distinct parts: rows of parts 2, 1, 2, 2 give a count of 3, though the map
    // ends with two keys.
    if (chapter.part_id != latestPartId) {
      // At the first row latestPartId is still 0 and there is no run to store. The exchange leaves
      // run empty for the next part.
      if (latestPartId != 0) parts[latestPartId] = std::exchange(run, {});
      ++part_count;
      latestPartId = chapter.part_id;
    }
    run.push_back(std::move(chapter));
  }
  // No change of part follows the last run, so it is stored here.
  parts[latestPartId] = std::move(run);
}

std::span<const MainScenarioChapterTable::MainScenarioChapter>
MainScenarioChapterTable::GetScenarioPartChapterList(float part_id) const {
  const auto part = parts.find(part_id);
  if (part == parts.end()) return {};
  return part->second;
}

const MainScenarioChapterTable::MainScenarioChapter& MainScenarioChapterTable::GetSingleScenarioChapter(
    float part_id, MainScenarioChapterId id) const {
  return FirstWhere(GetScenarioPartChapterList(part_id), Is(&MainScenarioChapter::id, id));
}

const MainScenarioChapterTable::MainScenarioChapter& MainScenarioChapterTable::GetSingleScenarioChapter(
    MainScenarioChapterId id) const {
  const MainScenarioChapter* chapter = Find(id);
  return chapter ? *chapter : EmptyRow<MainScenarioChapter>();
}

// NumberWhere gives 0 for a chapter outside the part; max lifts that to 1.
int MainScenarioChapterTable::GetSeasonChapterId(float part_id, MainScenarioChapterId id) const {
  return std::max(1, NumberWhere(GetScenarioPartChapterList(part_id), Is(&MainScenarioChapter::id, id)));
}

// Looks at the first episode of the part's first chapter. A part without chapters, or whose first
// chapter has no episodes, has not started.
bool MainScenarioChapterTable::IsPartStart(float part_id) const {
  const std::span<const MainScenarioChapter> chapters = GetScenarioPartChapterList(part_id);
  if (chapters.empty()) return false;
  const auto episodes = DataManager::main_scenario_table().GetScenarioChapterList(chapters.front().id);
  return !episodes.empty() && IsReleased(episodes.front());
}

// The map runs in ascending order, so the last part that has started is the largest; a part not
// yet started in between does not end the search.
float MainScenarioChapterTable::GetLargestPart() const {
  float largest = 0;
  for (const auto& [part_id, chapters] : parts) {
    if (IsPartStart(part_id)) largest = part_id;
  }
  return largest;
}

const MainScenarioChapterTable::MainScenarioChapter* MainScenarioChapterTable::Find(
    MainScenarioChapterId id) const {
  for (const auto& [part_id, chapters] : parts) {
    if (const auto* chapter = FindWhere(chapters, Is(&MainScenarioChapter::id, id))) return chapter;
  }
  return nullptr;
}

// Part 2 gets the localized prefix, part 1.5 keeps its title as it is. A prologue is known by its
// title being equal to the localized one, so both texts must match exactly.
std::string ChapterName(const std::string& title, float part_id) {
  const bool is_whole = part_id == std::floor(part_id);
  if (!is_whole || title == Localized("HOME_GAME_STORY_MAIN_CHAPTER_BUTTON_PROLOGUE_TITLE_COMPARE"))
    return title;
  return Localized("HOME_GAME_STORY_MAIN_CHAPTER_BUTTON_PART_TEXT") + title;
}

}  // namespace velumen
