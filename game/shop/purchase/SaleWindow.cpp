/*
 * Works out between which two moments a product may be bought, reading the server's clock and the
 * event table. SaleWindowOf picks the rule, and BuyMana tests the result before it orders.
 */
#include "game/shop/purchase/SaleWindow.h"

#include "game/data/ServerClock.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/tables/events/EventTables.h"

namespace velumen {

EventId RunningEventId() {
  const DateTime now = DataManager::GetAcutalServerTime();
  for (const EventId id : DataManager::event_table().Ids()) {
    const EventTable::Info& event = DataManager::event_table().GetInfo(id);
    if (event.start_date < now && now < event.event_end) return id;
  }
  return EventId::none;
}

SaleWindow EventPassWindow(EventId event) {
  if (event == EventId::none) return {};
  const EventTable::Info& info = DataManager::event_table().GetInfo(event);
  // An event ending on the 10th at 12:00 sells its pass until the 8th at 12:00. One of 48 hours or
  // less yields a window that holds no moment.
  return {info.start_date, info.event_end.AddHours(-48)};
}

SaleWindow ThisMonth() {
  const DateTime now = DataManager::GetAcutalServerTime();
  const DateTime first(now.Year(), now.Month(), 1);
  // For April this runs from the 1st at 00:00:00 to the 30th at 23:59:59.
  return {first, first.AddMonths(1).AddSeconds(-1)};
}

SaleWindow SaleWindowOf(const ManaShopTable::Info& product) {
  if (product.IsEventPass()) return EventPassWindow(RunningEventId());
  if (product.limitTimeType == ManaShopLimitTimeType::NewUser) {
    const DateTime start = DataManager::main_info().play_start_day;
    // The time of day is dropped first: whoever began on 1 March at 15:00 has until 29 March at
    // 03:59.
    return {start, start.Date().AddDays(28).AddHours(3).AddMinutes(59)};
  }
  if (product.has_limit_date()) return {product.start_date, product.end_date};
  return {DateTime::Min(), DateTime::Max()};
}

}  // namespace velumen
