#pragma once

namespace velumen::DataManager {

// The records' share of the wipes in `UserData.h`.

/// Another account takes this one's place: its rows mean other cards there, so what was unsent is dropped.
void ForgetUnsentChanges();
/// For the same reason: the levels and medals that the player has seen, which are noted by row.
void ForgetMarksOfRows();
/// The other marks of what is new and the saved filters, in memory and on the disk.
void ForgetMarksAndFilters();

}  // namespace velumen::DataManager
