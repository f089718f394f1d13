/*
 * Holds the key experience periods and tells whether one is running for a chapter or a part. A
 * part asks for each of its chapters, a chapter goes through its episodes, and each episode names
 * its period by key_exp_id.
 */
#include "game/data/tables/stories/MainScenarioKeyExpTable.h"

#include <utility>

#include "game/data/tables/Period.h"
#include "game/data/tables/Search.h"
#include "game/data/tables/stories/MainScenarioChapterTable.h"
#include "game/data/tables/stories/MainScenarioTable.h"

namespace velumen {
namespace {

const RegisterTable<MainScenarioKeyExpTable> registered;

}  // namespace

void MainScenarioKeyExpTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(1), KeyAt{0}.MayBeEmpty(), Repeated::LastWins, [](SingleRow row) {
    return Info{
        .key_exp = row[2].MayBeEmpty(),
        .key_scenario_id = row[3].MayBeEmpty(),
        .start_time = row[4].MayBeEmpty(),
        .end_time = row[5].MayBeEmpty(),
    };
  });
}

const MainScenarioKeyExpTable::Info& MainScenarioKeyExpTable::GetInfo(int id) const { return rows.Get(id); }

bool MainScenarioKeyExpTable::IsExpEvent(MainScenarioChapterId chapter_id) const {
  int previous = 0;
  for (const auto& episode : DataManager::main_scenario_table().GetScenarioChapterList(chapter_id)) {
    // Neighbouring episodes often share a period, so a repeated id is looked up once. As previous
    // begins at 0, leading episodes without a period are skipped as well.
    if (std::exchange(previous, episode.key_exp_id) == episode.key_exp_id) continue;
    const Info& period = rows.Get(episode.key_exp_id);
    // Both ends are excluded: at the very moment of start_time the period is not yet running.
    if (InPeriod(period.start_time, period.end_time, Including::NeitherEnd)) return true;
  }
  return false;
}

bool MainScenarioKeyExpTable::IsExpEvent(float part_id) const {
  return AnyWhere(DataManager::main_scenario_chapter_table().GetScenarioPartChapterList(part_id),
                  [&](const auto& chapter) { return IsExpEvent(chapter.id); });
}

}  // namespace velumen
