#pragma once

#include "game/data/CharaId.h"
#include "game/data/KuniType.h"
#include "game/data/tables/Table.h"

namespace velumen {

// The stories (scenarios) of events. `IsKeyOpen` tells whether keys can open one by now.

/// One chapter for each event or campaign.
class EventScenarioChapterTable {
 public:
  static constexpr int kIndex = 23;

  struct EventScenarioChapter {
    int event_scenario_chapter_id = 0;
    EventId id{};  ///< `none` for a campaign
    DateTime start_time;
    std::vector<KuniType> kuni;
    std::vector<CharaId> chara;
    bool event_special_epi = false;
  };

  void Read(const CSV& csv);

  std::span<const EventScenarioChapter> GetScenarioChapterList() const { return rows; }
  const EventScenarioChapter& GetSingleChapterInfo(EventId event_id) const;
  const EventScenarioChapter& GetSingleChapterInfoByChapterId(int chapter_id) const;
  bool GetEventSpecialEpi(EventId event_id) const { return GetSingleChapterInfo(event_id).event_special_epi; }
  bool IsCampaignScenarioChapter(int chapter_id) const;

 private:
  RowList<EventScenarioChapter> rows;
};

/// The episodes that an event's points open.
class EventScenarioTable {
 public:
  static constexpr int kIndex = 24;

  struct Info {
    int id = 0;
    std::string sub_title;
    EventId event_id{};
    ItemID item_id{};  ///< whose count opens it
    int need_item_count = 0;
    int need_key_count = 0;
    RewardGroupId rewardGroupId{};  ///< for the first reading
    int no = 0;
    DateTime key_open_date;
    DateTime timed_open_date;   ///< until then it waits
    DateTime secret_open_date;  ///< until then it is secret
  };

  void Read(const CSV& csv);

  std::span<const Info> GetScenarioChapterList(EventId event_id) const;
  const Info& GetSingleScenario(int id) const;
  /// 0 for an event without stories.
  int GetLastNoByEventId(EventId event_id) const;
  bool IsKeyOpen(int id) const;

 private:
  RowGroups<EventId, Info> rows;
};

/// The episodes that come with a login.
class LoginStoryTable {
 public:
  static constexpr int kIndex = 90;

  struct Info {
    int id = 0;
    DateTime start_date;
    DateTime end_date;
    std::string title;
    DateTime key_open_date;
    int event_scenario_chapter_id = 0;
    int unlock_key_count = 0;
  };

  void Read(const CSV& csv);

  std::span<const Info> GetLoginStoryListByChapterId(int chapter_id) const;
  const Info& GetSingleLoginStoryInfo(int id) const;
  int GetLoginStoryLastNumByChapterId(int chapter_id) const;
  /// Its number within the chapter, from 1; 0 if it is not in it.
  int GetLoginStoryNum(int chapter_id, int id) const;
  /// The next id if the same chapter has it; else 0.
  int GetNextId(int id) const;
  bool HasLoginStory(int chapter_id) const;
  bool IsKeyOpen(int id) const;

 private:
  RowGroups<int, Info> rows;
};

/// The episodes of the tower (Rovora) events.
class EventRovoraTable {
 public:
  static constexpr int kIndex = 124;

  struct Info {
    int id = 0;
    std::string sub_title;
    EventId event_id{};
    int need_key_count = 0;
    int no = 0;
    DateTime key_open_date;
  };

  void Read(const CSV& csv);

  std::span<const Info> GetRovoraScenarioChapterList(EventId event_id) const;
  const Info& GetSingleRovoraScenario(int id) const;
  EventId GetSingleRovoraScenarioEventId(int id) const { return GetSingleRovoraScenario(id).event_id; }
  bool IsKeyOpen(int id) const;

 private:
  RowGroups<EventId, Info> rows;
};

namespace DataManager {
inline const EventScenarioChapterTable& event_scenario_chapter_table() {
  return Table<EventScenarioChapterTable>();
}
inline const EventScenarioTable& event_scenario_table() { return Table<EventScenarioTable>(); }
inline const LoginStoryTable& login_story_table() { return Table<LoginStoryTable>(); }
inline const EventRovoraTable& event_rovora_table() { return Table<EventRovoraTable>(); }
}  // namespace DataManager

}  // namespace velumen
