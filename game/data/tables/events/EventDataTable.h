#pragma once

#include "game/data/tables/Table.h"

namespace velumen {

/// The item in which each event counts its points.
class EventDataTable {
 public:
  static constexpr int kIndex = 92;

  void Read(const CSV& csv);

  ItemID GetEventPointItemID(EventId id) const { return rows.Get(id).ItemId; }

 private:
  struct Info {
    ItemID ItemId = ItemID::none;
  };

  RowMap<EventId, Info> rows;
};

namespace DataManager {
inline const EventDataTable& eventDataTable() { return Table<EventDataTable>(); }
}  // namespace DataManager

}  // namespace velumen
