/*
 * Keeps the lists of new and already received stamps, and looks an id up in a list before
 * appending it, so neither of the two gets a repeat.
 */
#include "game/data/player/events/StampRallyInfo.h"

#include <algorithm>

namespace velumen {

bool StampRallyInfo::AlreadyStampIdContain(int id) const {
  return std::ranges::count(alreadyGetStampIds, id) > 0;
}

bool StampRallyInfo::NewStampIdContain(int id) const { return std::ranges::count(newStampIds, id) > 0; }

void StampRallyInfo::SetAlreadyGetStampIds(std::span<const int> ids) {
  for (const int id : ids) {
    std::erase(newStampIds, id);
    if (!AlreadyStampIdContain(id)) alreadyGetStampIds.push_back(id);
  }
}

// An id that is still new is skipped whole, so reading it again doesn't queue a second
// announcement.
void StampRallyInfo::SetNewStampIds(std::span<const int> ids, bool by_reading) {
  for (const int id : ids) {
    if (NewStampIdContain(id)) continue;
    newStampIds.push_back(id);
    if (by_reading) storyReadStamps.push_back(id);
  }
}

}  // namespace velumen
