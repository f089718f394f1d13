#pragma once

#include "game/data/tables/Table.h"

namespace velumen {

/// The episodes (scenarios) of the main story.
class MainScenarioTable {
 public:
  static constexpr int kIndex = 19;

  /// What `GetNextChapterId` gives after the last episode.
  static constexpr int kNoNextEpisode = 99999999;

  struct Info {
    int id = 0;
    int num = 0;  ///< a chapter begins at 1, or counts on from the chapter before
    std::string title;
    MainScenarioChapterId chapterId{};
    int keyRank = 0;                ///< compare with `key_rank()`, not with this
    RewardGroupId rewardGroupid{};  ///< for the first reading
    DateTime start_time;
    int key_exp_id = 0;  ///< a row of `MainScenarioKeyExpTable`, or 0
    std::string endMovieName;

    /// The player's rank that opens it, with the override now in force.
    int key_rank() const;
  };

  void Read(const CSV& csv);

  const RowMap<int, Info>& GetAllInfo() const { return rows; }
  std::vector<Info> GetScenarioChapterList(MainScenarioChapterId chapter_id) const;
  std::vector<Info> GetScenarioPartList(float part_id) const;
  const Info& GetSingleScenario(int id) const;
  MainScenarioChapterId GetChapterIdByScenarioid(int id) const { return GetSingleScenario(id).chapterId; }
  /// Empty for an episode that the table lacks.
  std::string GetSingleScenarioScriptName(int id) const;
  /// The id of the next episode, in this chapter or the next.
  int GetNextChapterId(int id) const;

  /// Whether the start of its first episode has passed.
  bool IsOpenChapter(MainScenarioChapterId chapter_id) const;
  /// All its episodes are read.
  bool GetScenarioIsReadByChapterId(MainScenarioChapterId chapter_id) const;
  /// One of them is unlocked.
  bool GetScenarioIsUnlockByChapterId(MainScenarioChapterId chapter_id) const;
  /// All that are unlocked are read.
  bool GetScenarioIsUnlockAndIsReadByChapterId(MainScenarioChapterId chapter_id) const;
  /// All episodes of the part are unlocked and read.
  bool GetScenarioIsReadByPartId(float part_id) const;

 private:
  RowMap<int, Info> rows;
};

namespace DataManager {
inline const MainScenarioTable& main_scenario_table() { return Table<MainScenarioTable>(); }
}  // namespace DataManager

}  // namespace velumen
