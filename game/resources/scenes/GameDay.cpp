#include "game/resources/scenes/GameDay.h"

#include "game/core/words/GameDays.h"

namespace velumen {

bool GameDay::CheckDate(DateTime now) {
  if (!noted) noted = now;
  const bool changed = now.TimeOfDay() >= kGameDayBegins && GameDayOf(now) != GameDayOf(*noted);
  if (changed) noted = now;
  return changed;
}

}  // namespace velumen
