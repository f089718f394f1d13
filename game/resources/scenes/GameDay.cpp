#include "game/resources/scenes/GameDay.h"

#include "game/core/words/GameDays.h"

namespace velumen {

bool GameDay::CheckDate(DateTime now) {
  if (!noted) noted = now;
  // Not "!=": each answer sets the clock, which may step back over 04:00 a little.
  const bool changed = GameDayOf(now) > GameDayOf(*noted);
  if (changed) noted = now;
  return changed;
}

}  // namespace velumen
