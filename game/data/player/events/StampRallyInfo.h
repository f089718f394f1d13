#pragma once

#include <span>
#include <vector>

#include "game/data/DataManager.h"

namespace velumen {

/// The stamps that reading the main story earns. No list names a stamp twice.
struct StampRallyInfo {
  int calledPageCount = -1;  ///< how many pages were active when the server was last asked for all stamps
  std::vector<int> alreadyGetStampIds;
  std::vector<int> newStampIds;      ///< not yet shown; one that is in both lists counts as new
  std::vector<int> storyReadStamps;  ///< earned just now, and still to be announced

  bool AlreadyStampIdContain(int id) const;
  bool NewStampIdContain(int id) const;
  /// It shows on its card.
  bool IsCleared(int id) const { return AlreadyStampIdContain(id) && !NewStampIdContain(id); }

  void SetAlreadyGetStampIds(std::span<const int> ids);
  void SetNewStampIds(std::span<const int> ids, bool by_reading);
};

namespace DataManager {
/// A reward of the rally waits to be received.
inline bool& stamp_rally_present_flag() { return Record<bool, struct StampRallyPresentFlag>(); }
inline StampRallyInfo& stamp_rally_info() { return Record<StampRallyInfo>(); }
}  // namespace DataManager

}  // namespace velumen
