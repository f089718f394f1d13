/*
 * Brings the beast's points and satiety up to date with the time that has passed. `TakeDueSteps`
 * counts the due steps and moves the stored time on, and `CreditDueRecoveries` applies them to the
 * record. The task does this for both kinds about once a second and fires its events after the
 * record has changed.
 */
#include "game/rovora/beast/CountdownRecoveryTimeKeeperManager.h"

#include <algorithm>

#include "engine/templates/Registered.h"
#include "game/data/ServerClock.h"
#include "game/data/tables/events/RovoraGlobalTable.h"
#include "game/rovora/state/RovoraInfo.h"

namespace velumen {
namespace {

const Registered<CountdownRecoveryTimeKeeperManager> registered;

/// How many of the `needed` steps are due. `next` moves on to the one after them, or goes with the last.
int TakeDueSteps(std::optional<DateTime>& next, int needed, int minutes, DateTime now) {
  if (!next || *next > now) return 0;
  // An interval of 0 or less counts as one minute, which keeps the division below valid.
  const std::int64_t interval = std::max(minutes, 1) * TimeSpan::kMinute;
  // The + 1 is the step at `next` itself: 15 minutes late at 10 minutes each makes 2.
  const std::int64_t due = (now - *next).ticks / interval + 1;
  // `needed` is below 0 when points are over their limit; the time is then dropped and nothing is
  // taken.
  if (due >= needed) {
    next.reset();
    return std::max(needed, 0);
  }
  // Counts on from the old time, not from `now`, so a step that is partly waited for keeps its
  // progress.
  next = *next + TimeSpan{due * interval};
  return static_cast<int>(due);
}

}  // namespace

bool CreditDueRecoveries(BeastInteractionData& data, RecoveryType type, DateTime now) {
  const RovoraGlobalTable& rules = DataManager::rovora_global_table();
  if (type == RecoveryType::Satiety) {
    const int steps = TakeDueSteps(data.common_command_next_recover_time, data.satiety_degree,
                                   rules.GetRecoverySatietyIntervalMinutes(), now);
    data.satiety_degree -= steps;
    return steps > 0;
  }
  const int steps = TakeDueSteps(data.interaction_point_next_recover_time,
                                 rules.GetNaturalRecoveryMax() - data.interaction_point,
                                 rules.GetRecoveryContactPointIntervalMinutes(), now);
  data.interaction_point += steps;
  return steps > 0;
}

void CountdownRecoveryTimeKeeperManager::StartCountDown() {
  // Without this a second call would leave two tasks ticking.
  ticking.Stop();
  ticking = Start(Tick());
}

Task CountdownRecoveryTimeKeeperManager::Tick() {
  for (;;) {
    for (const RecoveryType type : {RecoveryType::ContactPoint, RecoveryType::Satiety}) {
      if (CreditDueRecoveries(DataManager::rovora_info().beast_interaction_data, type,
                              DataManager::GetAcutalServerTime()))
        OnReachedNextRecoveryTime.Fire(type);
    }
    OnEverySecondElapsed.Fire();
    co_await RealSeconds(1);
  }
}

}  // namespace velumen
