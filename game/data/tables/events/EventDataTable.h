#pragma once

#include "game/data/tables/Table.h"

namespace velumen {

enum class EventType : int;

/// The kind of each event, and the item in which it counts its points.
class EventDataTable {
 public:
  static constexpr int kIndex = 92;

  void Read(const CSV& csv);

  ItemID GetEventPointItemID(EventId id) const { return rows.Get(id).ItemId; }
  EventType GetEventType(EventId id) const { return rows.Get(id).type; }

 private:
  struct Info {
    EventType type{1};
    ItemID ItemId = ItemID::none;
  };

  RowMap<EventId, Info> rows;
};

namespace DataManager {
inline const EventDataTable& eventDataTable() { return Table<EventDataTable>(); }
}  // namespace DataManager

}  // namespace velumen
