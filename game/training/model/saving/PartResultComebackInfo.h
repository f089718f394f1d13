#pragma once

#include <optional>
#include <vector>

#include "game/data/RewardInfo.h"

namespace velumen::Ikusei {

/// The figures of a part's result, for a screen that wants to show them again after a restart. Its file is
/// "/partresult": JSON in UTF-16, enciphered with the `part_result_key` of the settings.
struct PartResultComebackInfo {
  int lastExp = 0;
  int plusExp = 0;
  int plusExpBonus = 0;
  bool isRankUp = false;
  int plusEn = 0;
  int plusEnBonus = 0;
  std::optional<std::vector<RewardInfo>> itemInfoList;

  friend bool operator==(const PartResultComebackInfo&, const PartResultComebackInfo&) = default;
};

/// Neither throws; a failure is logged.
void SavePartResultComebackData(const PartResultComebackInfo& info);
/// All zero with an empty list if there is no file; all zero without a list if it cannot be read.
PartResultComebackInfo LoadPartResultComebackData();

}  // namespace velumen::Ikusei
