#pragma once

#include "engine/values/DateTime.h"

/// Days of the sample world's calendar, for the showings, the walk and the tests.
namespace velumen::EventDays {

inline const DateTime kNormal(2027, 5, 3, 12), kNormalOver(2027, 5, 9, 12);
inline const DateTime kVote(2027, 5, 10, 12), kVoteInterim(2027, 5, 13, 12), kVoteDecided(2027, 5, 16, 20);
inline const DateTime kBox(2027, 5, 17, 12), kRerun(2027, 5, 24, 12), kChoice(2027, 5, 31, 12);
inline const DateTime kBingo(2027, 6, 7, 12), kOldRerun(2027, 6, 14, 12), kScore(2027, 6, 21, 12);

}  // namespace velumen::EventDays
