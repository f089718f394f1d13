/*
 * Holds the main story's episodes by id and combines them with the player's progress. Chapter and
 * part queries gather copies of the matching episodes, then ask ScenarioSelectInfo whether each is
 * read or unlocked. The chapters of a part come from MainScenarioChapterTable, which in turn asks
 * this table for start times, so both must be loaded before such queries.
 */
#include "game/data/tables/stories/MainScenarioTable.h"

#include <algorithm>
#include <utility>

#include "engine/values/Format.h"
#include "game/data/player/stories/ScenarioSelectInfo.h"
#include "game/data/tables/OverrideTable.h"
#include "game/data/tables/Period.h"
#include "game/data/tables/Search.h"
#include "game/data/tables/stories/MainScenarioChapterTable.h"

namespace velumen {
namespace {

const RegisterTable<MainScenarioTable> registered;

bool IsRead(const MainScenarioTable::Info& episode) {
  return DataManager::scenario_select_info().MainIsRead(episode.id);
}

bool IsUnlocked(const MainScenarioTable::Info& episode) {
  return DataManager::scenario_select_info().MainIsUnlock(episode.id);
}

}  // namespace

// The table's keyRank goes in as the fallback, and the override is asked for at each call, so do
// not keep the result for long.
int MainScenarioTable::Info::key_rank() const {
  return DataManager::override_table().Overridden(TableName::main_scenario, id, "key_rank", keyRank);
}

void MainScenarioTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(1), KeyAt{0}, Repeated::FirstWins, [](SingleRow row) {
    return Info{
        .id = row[0],
        .num = row[2],
        .title = row[3],
        .chapterId = row[4],
        .keyRank = row[5],
        .rewardGroupid = row[6],
        .start_time = row[7].Optional(),
        .key_exp_id = row[9].Optional(),
        .endMovieName = row[10].Optional(),
    };
  });
}

std::vector<MainScenarioTable::Info> MainScenarioTable::GetScenarioChapterList(
    MainScenarioChapterId chapter_id) const {
  return Where(rows, Is(&Info::chapterId, chapter_id));
}

// Episodes follow the order of the part's chapters. An unknown part gives an empty list.
std::vector<MainScenarioTable::Info> MainScenarioTable::GetScenarioPartList(float part_id) const {
  std::vector<Info> episodes;
  for (const auto& chapter : DataManager::main_scenario_chapter_table().GetScenarioPartChapterList(part_id)) {
    std::ranges::move(GetScenarioChapterList(chapter.id), std::back_inserter(episodes));
  }
  return episodes;
}

const MainScenarioTable::Info& MainScenarioTable::GetSingleScenario(int id) const { return rows.Get(id); }

std::string MainScenarioTable::GetSingleScenarioScriptName(int id) const {
  const Info* episode = rows.Find(id);
  return episode ? Format("scenario_main_{0}-{1}", episode->chapterId, episode->num) : "";
}

// Despite its name it returns an episode's id. An unknown id gives kNoNextEpisode, just as the
// last episode does.
int MainScenarioTable::GetNextChapterId(int id) const {
  const Info* episode = rows.Find(id);
  if (!episode) return kNoNextEpisode;
  const int chapter = ToInt(episode->chapterId);
  // The order matters: first the same chapter, then the next one beginning at 1, then the next one
  // counting on. From chapter 1, number 2, it tries 1-3, 2-1 and 2-3. If 2-3 came before 2-1, a
  // chapter that begins again at 1 would be entered in its middle.
  const std::pair<int, int> choices[] = {
      {chapter, episode->num + 1}, {chapter + 1, 1}, {chapter + 1, episode->num + 1}};
  for (const std::pair<int, int>& choice : choices) {
    const Info* next =
        FindWhere(rows, [&](const Info& row) { return std::pair(ToInt(row.chapterId), row.num) == choice; });
    if (next) return next->id;
  }
  return kNoNextEpisode;
}

// A chapter without episodes is not open. The start must lie in the past, so at that exact moment
// the chapter is still closed.
bool MainScenarioTable::IsOpenChapter(MainScenarioChapterId chapter_id) const {
  const Info* first = FindWhere(rows, Is(&Info::chapterId, chapter_id));
  return first && HasPassed(first->start_time);
}

// True for a chapter without episodes as well, as all_of holds for an empty list.
bool MainScenarioTable::GetScenarioIsReadByChapterId(MainScenarioChapterId chapter_id) const {
  return std::ranges::all_of(GetScenarioChapterList(chapter_id), IsRead);
}

bool MainScenarioTable::GetScenarioIsUnlockByChapterId(MainScenarioChapterId chapter_id) const {
  return std::ranges::any_of(GetScenarioChapterList(chapter_id), IsUnlocked);
}

// Locked episodes do not count, so a chapter with nothing unlocked also gives true.
bool MainScenarioTable::GetScenarioIsUnlockAndIsReadByChapterId(MainScenarioChapterId chapter_id) const {
  return std::ranges::none_of(GetScenarioChapterList(chapter_id),
                              [](const Info& episode) { return IsUnlocked(episode) && !IsRead(episode); });
}

// Stricter than the chapter query above: a single locked episode makes it false.
bool MainScenarioTable::GetScenarioIsReadByPartId(float part_id) const {
  return std::ranges::all_of(GetScenarioPartList(part_id),
                             [](const Info& episode) { return IsUnlocked(episode) && IsRead(episode); });
}

}  // namespace velumen
