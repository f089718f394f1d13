#pragma once

#include "engine/values/Json.h"
#include "game/data/DataManager.h"
#include "game/data/player/OwnedIds.h"

namespace velumen {

/// The titles (shougou) that the player owns.
class ShougouInfo : public OwnedIds<ShougouId> {
 public:
  ShougouInfo() = default;
  explicit ShougouInfo(const Json& user) : OwnedIds(user, "titles") {}

  bool HasTitle(ShougouId id) const { return Has(id); }
  void AddTitle(ShougouId id) { Add(id); }
};

namespace DataManager {
inline ShougouInfo& shougou_info() { return Record<ShougouInfo>(); }
}  // namespace DataManager

}  // namespace velumen
