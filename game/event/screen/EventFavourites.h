#pragma once

#include <vector>

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"

namespace velumen {

/// The mini characters that the event favours most, on a small stage.
class EventFavourites : public Component {
 public:
  void Show();
  void OnEnable() override { Start(TakeTurns()); }

 private:
  Routine TakeTurns();

  Link<Object> places{this, "places"};
  Setting<float> miniScale{this, "miniScale"};
  std::vector<int> minis;
};

}  // namespace velumen
