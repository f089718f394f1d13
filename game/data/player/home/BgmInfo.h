#pragma once

#include "engine/values/Json.h"
#include "game/data/DataManager.h"
#include "game/data/player/OwnedIds.h"

namespace velumen {

/// The home music that the player owns.
class BgmInfo : public OwnedIds<BgmId> {
 public:
  BgmInfo() = default;
  explicit BgmInfo(const Json& user) : OwnedIds(user, "bgm_ids") {}

  bool HasBgm(BgmId id) const { return Has(id); }
  void AddBgm(BgmId id) { Add(id); }
};

namespace DataManager {
inline BgmInfo& bgm_info() { return Record<BgmInfo>(); }
}  // namespace DataManager

}  // namespace velumen
