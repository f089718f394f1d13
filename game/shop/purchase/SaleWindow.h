#pragma once

#include "engine/values/DateTime.h"
#include "game/data/Ids.h"
#include "game/data/tables/shops/ManaShopTables.h"

namespace velumen {

/// From when to when a product is sold. Neither end belongs to it; an empty one has no moment.
struct SaleWindow {
  DateTime start, end;

  bool Holds(DateTime moment) const { return start < moment && moment < end; }
};

/// The first event of the table that is announced or under way now.
EventId RunningEventId();
/// Event passes are sold until 48 hours before its end.
SaleWindow EventPassWindow(EventId event);
/// The calendar month of the server's clock.
SaleWindow ThisMonth();
/// By the product's kind of limit. A monthly one has only its own dates: the server counts its month.
SaleWindow SaleWindowOf(const ManaShopTable::Info& product);

}  // namespace velumen
