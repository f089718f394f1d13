#pragma once

#include <span>
#include <tuple>
#include <vector>

#include "engine/values/OrderedMap.h"
#include "game/data/DataManager.h"
#include "game/data/filters/Flags.h"
#include "game/data/tables/stories/EventScenarioTables.h"

namespace velumen {

/// The filter of the list of event stories. Begin with `LoadView`: a new one admits nothing.
struct EventScenarioShibori {
  using Chapter = EventScenarioChapterTable::EventScenarioChapter;

  bool is_unread = false;    ///< only chapters with something unread
  bool kuni_subete = false;  ///< for countries and characters together
  Flags<5> kuni_shibori;
  Flags<21> chara_shibori;
  bool year_subete = false;
  OrderedMap<int, bool> year_shibori;  ///< each year in which a chapter starts
  bool type_subete = false;
  Flags<2> type_shibori;  ///< the chapters of events; those of campaigns

  bool shibori_check = false;

  auto Fields() {
    return std::tie(is_unread, kuni_subete, kuni_shibori, chara_shibori, year_subete, year_shibori,
                    type_subete, type_shibori);
  }

  void LoadView();
  static void SaveShibori(const EventScenarioShibori& info);
  static void DeleteShiboriInfo();
  void ResetShibori();
  void SetShiboriCheck();

  /// Those that have started and pass, the latest first.
  std::vector<Chapter> ShiboriInfoEventChapter(std::span<const Chapter> chapters) const;
  /// Those that a campaign opens now, whatever the settings; the latest first.
  static std::vector<Chapter> ShiboriOpenEventChapter();
  /// No chapter of that event is in the list as it is filtered now.
  bool IsNoEventStory(EventId event_id) const;

 private:
  void SetYearShiboriData();
};

namespace DataManager {
inline EventScenarioShibori& event_scenario_shibori() { return Record<EventScenarioShibori>(); }
}  // namespace DataManager

}  // namespace velumen
