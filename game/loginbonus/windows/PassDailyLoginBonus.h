#pragma once

#include <string>
#include <vector>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "game/data/RewardInfo.h"

namespace velumen {

/// What a pass has given: each day as a notice, and in the shop when it is bought. It destroys itself.
class PassDailyLoginBonus : public Component {
 public:
  /// `callback` comes once, as it begins to close.
  void Init(const std::string& productName, std::vector<RewardInfo> rewards, Callback<> callback);
};

}  // namespace velumen
