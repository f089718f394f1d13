#pragma once

#include "engine/objects/Event.h"
#include "engine/objects/SingletonComponent.h"
#include "engine/time/Routine.h"
#include "engine/values/DateTime.h"

namespace velumen {

struct BeastInteractionData;

enum class RecoveryType { ContactPoint, Satiety };

/// Takes every step of that kind that is due by `now`: contact points rise to their natural limit, satiety
/// falls to 0. Gives whether there was one.
bool CreditDueRecoveries(BeastInteractionData& data, RecoveryType type, DateTime now);

/// Between two answers the beast recovers on the device. This keeps `rovora_info()` in step with the server's
/// clock for as long as the tower's screens are open, so a pause of the program loses nothing.
class CountdownRecoveryTimeKeeperManager : public SingletonComponent<CountdownRecoveryTimeKeeperManager> {
 public:
  /// Catches up, and ticks from now on. For whoever has new values from the server.
  void StartCountDown();

  /// The record has changed.
  Event<RecoveryType> OnReachedNextRecoveryTime;
  Event<> OnEverySecondElapsed;

 private:
  Task Tick();

  Running ticking;
};

}  // namespace velumen
