#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>

#include "game/workbench/Visit.h"

namespace velumen {

/// One part of the walk: a player uses a feature from its button to its end. It stands in a file …Walk.cpp
/// beside the feature, and has a device and a server of its own. `./play --walk --only options` runs this
/// one:
///
///     const Stretch registered({.name = "options", .date = DateTime(2027, 4, 1, 12)}, [](Visit& visit) {
///       visit.Tap("screenButton4");
///       visit.See("menu");
///       visit.Expect(player::CanTouch("menuOptions"), "the menu has the options");
///     });
class Stretch {
 public:
  enum class Start {
    Home,         ///< the sample account at home, with no tutorial or notice due
    FirstVisits,  ///< the same, but the features' own tutorials are still to come
    NewPlayer,    ///< at home at rank 1, after the registration and the forced tutorial
    NewDevice,    ///< at the splash
  };
  struct Setting {
    std::string name;
    Start start = Start::Home;
    std::optional<DateTime> date;  ///< of the server's clock
  };
  using Way = std::function<void(Visit& visit)>;
  Stretch(Setting setting, Way way);

  static const std::map<std::string, const Stretch*>& All();

  /// Throws where the player gets stuck, and if the game logs an error.
  void Walk(Visit::Options options) const;

 private:
  Setting setting;
  Way way;
};

}  // namespace velumen
