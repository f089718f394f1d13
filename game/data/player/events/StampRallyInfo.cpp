#include "game/data/player/events/StampRallyInfo.h"

#include <algorithm>

namespace velumen {

void StampRallyInfo::SetAlreadyGetStampIds(std::span<const int> ids) {
  for (const int id : ids) {
    std::erase(newStampIds, id);
    if (std::ranges::count(alreadyGetStampIds, id) == 0) alreadyGetStampIds.push_back(id);
  }
}

void StampRallyInfo::SetNewStampIds(std::span<const int> ids, bool by_reading) {
  for (const int id : ids) {
    if (std::ranges::count(newStampIds, id) > 0) continue;
    newStampIds.push_back(id);
    if (by_reading) storyReadStamps.push_back(id);
  }
}

}  // namespace velumen
