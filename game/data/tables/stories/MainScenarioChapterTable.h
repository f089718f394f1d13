#pragma once

#include <map>

#include "game/data/tables/Table.h"

namespace velumen {

/// The chapters of the main story, by part. A part's id need not be whole: 1.5 is one.
class MainScenarioChapterTable {
 public:
  static constexpr int kIndex = 18;

  struct MainScenarioChapter {
    MainScenarioChapterId id{};  ///< they run on from part to part without a gap
    std::string title;
    std::string sub_title;
    float part_id = 0;
    int final_flag = 0;  ///< not 0: no chapter is to follow
  };
  using Parts = std::map<float, std::vector<MainScenarioChapter>>;

  void Read(const CSV& csv);

  const Parts& GetScenarioAllChapterDictionary() const { return parts; }
  std::span<const MainScenarioChapter> GetScenarioPartChapterList(float part_id) const;
  const MainScenarioChapter& GetSingleScenarioChapter(float part_id, MainScenarioChapterId id) const;
  const MainScenarioChapter& GetSingleScenarioChapter(MainScenarioChapterId id) const;
  bool IsChapter(MainScenarioChapterId id) const { return Find(id) != nullptr; }
  /// The chapter's number within its part, from 1; 1 also if it is not in that part.
  int GetSeasonChapterId(float part_id, MainScenarioChapterId id) const;

  /// Whether its very first episode has started.
  bool IsPartStart(float part_id) const;
  /// Of those that have started; 0 if none has.
  float GetLargestPart() const;
  int GetPartCount() const { return part_count; }
  /// That of the table's last row.
  float GetLatestPartId() const { return latestPartId; }

 private:
  const MainScenarioChapter* Find(MainScenarioChapterId id) const;

  Parts parts;
  int part_count = 0;
  float latestPartId = 0;
};

/// "第 3 章", as lists and stamps write it. The titles of whole parts lack the first word; a prologue needs
/// none.
std::string ChapterName(const std::string& title, float part_id);

namespace DataManager {
inline const MainScenarioChapterTable& main_scenario_chapter_table() {
  return Table<MainScenarioChapterTable>();
}
}  // namespace DataManager

}  // namespace velumen
