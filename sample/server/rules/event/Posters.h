#pragma once

namespace velumen::sample {

/// The number of the news that it has begun. The pages behind them are made from the tables.
inline int NewsOfEvent(int event_id) { return 320 + event_id; }
inline int NewsOfDraw(int draw_id) { return 400 + draw_id; }

}  // namespace velumen::sample
