#pragma once

#include "game/data/tables/Table.h"

namespace velumen {

/// The limited-time events.
class EventTable {
 public:
  static constexpr int kIndex = 58;

  struct Info {
    std::string event_name;
    DateTime start_date;  ///< announced from then on
    DateTime event_start;
    DateTime event_end;
    int help_num = 0;
    std::vector<int> top_slide_no;  ///< the help pages that the event's top screen shows
    std::vector<std::string> event_top_background;
  };

  void Read(const CSV& csv);

  const Info& GetInfo(EventId id) const { return rows.Get(id); }
  /// In table order.
  std::span<const EventId> Ids() const { return rows.Keys(); }
  /// It runs now; both ends count.
  bool IsEventDates(EventId id) const;
  /// The same from the day on which it is announced.
  bool IsEventDatesAndMore(EventId id) const;
  const std::string& GetEventName(EventId id) const { return GetInfo(id).event_name; }
  DateTime GetStartDate(EventId id) const { return GetInfo(id).start_date; }
  DateTime GetEventStart(EventId id) const { return GetInfo(id).event_start; }
  DateTime GetEventEnd(EventId id) const { return GetInfo(id).event_end; }
  int GetHelpNum(EventId id) const { return GetInfo(id).help_num; }
  const std::vector<int>& GetTopSlideNo(EventId id) const { return GetInfo(id).top_slide_no; }
  const std::vector<std::string>& GetEventTopBackgroundName(EventId id) const {
    return GetInfo(id).event_top_background;
  }
  /// One of those, by chance; empty if there is none.
  const std::string& GetLotteryEventTopBackgroundName(EventId id) const;

 private:
  RowMap<EventId, Info> rows;
};

enum class ReprintEventTabStatus : int { constancy = 1, limited = 2 };

/// The past events of which the player may pick one to play again.
class MultipleReplayDataTable {
 public:
  static constexpr int kIndex = 88;

  struct Info {
    EventId replay_event_id{};
    std::string event_name;
    std::vector<int> top_slide_no;  ///< places in its list of help pages, from 1
    ReprintEventTabStatus tab{};
  };

  void Read(const CSV& csv);

  const Info& GetInfo(MultipleReplayEventId id) const { return rows.Get(id); }
  /// In table order.
  std::span<const MultipleReplayEventId> GetMultipleReplayEventId() const { return rows.Keys(); }
  /// The first that repeats this event, or 0.
  MultipleReplayEventId GetMultipleReplayEventId(EventId event) const;
  int GetEventCount() const { return rows.size(); }
  const std::string& GetEventName(MultipleReplayEventId id) const { return GetInfo(id).event_name; }
  EventId GetReplayEventId(MultipleReplayEventId id) const { return GetInfo(id).replay_event_id; }
  ReprintEventTabStatus GetTabId(MultipleReplayEventId id) const { return GetInfo(id).tab; }
  const std::vector<int>& GetTopSlideNo(MultipleReplayEventId id) const { return GetInfo(id).top_slide_no; }

 private:
  RowMap<MultipleReplayEventId, Info> rows;
};

/// The enabled rows, cut wherever the key in the first column changes.
std::vector<CSV> RunsOfKeys(const CSV& csv);

/// The help pages of each of those.
class MultipleReplayHelpTable {
 public:
  static constexpr int kIndex = 93;

  void Read(const CSV& csv);

  std::vector<std::string> GetHelpNames(MultipleReplayEventId id) const;

 private:
  RowGroups<MultipleReplayEventId, std::string> rows;
};

namespace DataManager {
inline const EventTable& event_table() { return Table<EventTable>(); }
inline const MultipleReplayDataTable& multipleReplayDataTable() { return Table<MultipleReplayDataTable>(); }
inline const MultipleReplayHelpTable& multipleReplayHelpTable() { return Table<MultipleReplayHelpTable>(); }
}  // namespace DataManager

}  // namespace velumen
