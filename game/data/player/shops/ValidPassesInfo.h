#pragma once

#include <vector>

#include "engine/time/Routine.h"
#include "engine/values/DateTime.h"
#include "game/data/DataManager.h"
#include "game/data/RewardInfo.h"
#include "game/data/tables/shops/ManaShopTables.h"

namespace velumen {

class Json;

/// The passes that the player holds, as the server last told them.
struct ValidPassesInfo {
  struct Info {
    int id = -1;    ///< in the stone shop
    DateTime time;  ///< when it expires
  };

  ValidPassesInfo() = default;
  /// Of whatever holds "valid_passes".
  explicit ValidPassesInfo(const Json& data);

  /// The one that expires first comes first.
  const std::vector<Info>& GetInfo() const { return infoList; }
  /// One that is not held has the id -1.
  Info GetInfo(int id) const;
  /// Both lesser event passes together count as the one for all.
  ManaShopProductType GetProductType() const { return eventPassProductType; }
  bool IsEventLimitedPass() const;

  std::vector<Info> infoList;
  ManaShopProductType eventPassProductType = ManaShopProductType::None;
};

/// What the passes have delivered with the last answer.
struct PassPresentsInfo {
  PassPresentsInfo() = default;
  explicit PassPresentsInfo(const Json& data);

  const std::vector<RewardInfo>& GetPassPresentsInfo() const { return pass_presents_info; }

  std::vector<RewardInfo> pass_presents_info;
};

namespace DataManager {
inline ValidPassesInfo& valid_passes_info() { return Record<ValidPassesInfo>(); }
inline PassPresentsInfo& passPresentsInfo() { return Record<PassPresentsInfo>(); }
}  // namespace DataManager

}  // namespace velumen
