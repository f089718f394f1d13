#pragma once

#include <string>

#include "game/training/model/testing/HeadlessRun.h"

namespace velumen::Ikusei {

// One run whose end is written down. A test plays it with the sanitizers and the benchmark optimised, so both
// builds compute the same numbers. Whoever changes a rule or a sample table on purpose writes the new end
// here.

inline constexpr SpecialCommandId kRecordedPlace = SpecialCommandId::MagicalHouseGarden;
inline constexpr int kRecordedSeed = 2;
inline constexpr char kRecordedOutcome[] = "304 321 363 343 327, score 3478, f55e7c2db2d5e97c";

/// Its parameters and its score, and a digest of every number that was shown on the way.
std::string OutcomeOf(const IkuseiDataManager& run, const HeadlessRun& driver);

}  // namespace velumen::Ikusei
