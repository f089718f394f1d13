#pragma once

#include "engine/values/Json.h"
#include "game/data/DataManager.h"
#include "game/data/player/OwnedIds.h"

namespace velumen {

/// The paintings for the home screen that the player owns.
class SpecialIllustInfo : public OwnedIds<SpecialIllustId> {
 public:
  SpecialIllustInfo() = default;
  /// Drops the ids that the table lacks.
  explicit SpecialIllustInfo(const Json& user);

  bool HasSpecialIllust(SpecialIllustId id) const { return Has(id); }
  void AddSpecialIllust(SpecialIllustId id) { Add(id); }
};

namespace DataManager {
inline SpecialIllustInfo& special_illust_info() { return Record<SpecialIllustInfo>(); }
}  // namespace DataManager

}  // namespace velumen
