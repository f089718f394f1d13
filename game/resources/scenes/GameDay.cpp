#include "game/resources/scenes/GameDay.h"

namespace velumen {
namespace {

constexpr int kFirstHour = 4;

}  // namespace

bool GameDay::CheckDate(DateTime now) {
  if (!noted) noted = now;
  const bool changed =
      now.Hour() >= kFirstHour && (noted->Hour() < kFirstHour || noted->Date() != now.Date());
  if (changed) noted = now;
  return changed;
}

}  // namespace velumen
