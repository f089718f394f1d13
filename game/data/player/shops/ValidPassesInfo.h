#pragma once

#include "game/data/DataManager.h"

namespace velumen {

/// The passes that the player holds.
struct ValidPassesInfo {
  static constexpr int kRateAndPointPass = 2, kAllInOnePass = 3, kNoPass = 8;
  int eventPassProductType = kNoPass;

  bool IsEventLimitedPass() const {
    return eventPassProductType == kRateAndPointPass || eventPassProductType == kAllInOnePass;
  }
};

namespace DataManager {
inline ValidPassesInfo& valid_passes_info() { return Record<ValidPassesInfo>(); }
}  // namespace DataManager

}  // namespace velumen
