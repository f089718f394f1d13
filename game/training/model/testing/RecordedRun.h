#pragma once

#include <string>

#include "game/training/model/testing/HeadlessRun.h"

namespace velumen::Ikusei {

// One run whose end is written down. A test plays it with the sanitizers and the benchmark optimised, so both
// builds compute the same numbers. Whoever changes a rule or a sample table on purpose writes the new end
// here.

inline constexpr SpecialCommandId kRecordedPlace = SpecialCommandId::MagicalHouseGarden;
inline constexpr int kRecordedSeed = 2;
inline constexpr char kRecordedOutcome[] = "331 311 296 387 289, score 3299, c3e3b950f355df8b";

/// Its parameters and its score, and a digest of every number that was shown on the way.
std::string OutcomeOf(const IkuseiDataManager& run, const HeadlessRun& driver);

}  // namespace velumen::Ikusei
