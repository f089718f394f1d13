/*
 * Sums up a finished headless run in one line, to be compared with a recorded one.
 */
#include "game/training/model/testing/RecordedRun.h"

#include "engine/storage/Crypto.h"
#include "engine/storage/Encodings.h"
#include "engine/values/Format.h"
#include "engine/values/Strings.h"

namespace velumen::Ikusei {

std::string OutcomeOf(const IkuseiDataManager& run, const HeadlessRun& driver) {
  constexpr int kDigits = 16;
  std::vector<int> numbers;
  for (const NoticeInfo& notice : driver.shown) {
    numbers.insert(numbers.end(), {ToInt(notice.type), notice.value1, notice.value2, notice.value3,
                                   notice.value4, notice.value5});
  }
  // The order of the notices counts, their texts do not. Sixteen hex digits keep the first 64 bits
  // of the hash.
  return Format("{0}, score {1}, {2}", Join(run.GetCurrentParam().ToList(), " "), run.GetTotalScore(),
                ToHex(Sha256(Join(numbers, " "))).substr(0, kDigits));
}

}  // namespace velumen::Ikusei
