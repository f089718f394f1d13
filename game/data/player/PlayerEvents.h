#pragma once

#include <string>

#include "engine/objects/Event.h"

namespace velumen {

class Json;

/// What the player's records tell the features above them: `Service<PlayerEvents>()`. Listeners stay when the
/// records are replaced.
struct PlayerEvents : Living {
  /// For a feature that listens from the start of the program, as `SharedWindows::Listener` does.
  struct Listener {
    explicit Listener(void (*listen)(PlayerEvents&));
  };
  PlayerEvents();

  /// A home answer has been applied. It is handed over whole, for the records that a feature keeps itself.
  Event<const Json&> OnHomeAnswer;
  /// The events are being read, and this one is the tower's. `event_info_list` is still the old one.
  Event<const Json&> OnTowerEvent;
  /// Names, friend code and options of `main_info` have come anew.
  Event<> OnProfileRefreshed;
  /// So have its rank, gauges and limits.
  Event<> OnParamsRefreshed;
};

}  // namespace velumen
