#pragma once

#include <string>

namespace velumen::sample {

/// An event as news, banners and plates tell of it: by its name, with the pictures of its number. Where the
/// player chooses among old plays, none is on by itself.
struct Announced {
  std::string name;
  int picture = 0;

  static Announced Of(int event_id);
};

/// The number of the news that it has begun. The pages behind them are made from the tables.
inline int NewsOfEvent(int event_id) { return 320 + event_id; }
inline int NewsOfDraw(int draw_id) { return 400 + draw_id; }

}  // namespace velumen::sample
