/*
 * Holds the ids of the owned backgrounds, read from "background_ids" in the user's data; reading,
 * lookup and adding are all left to OwnedIds, and only the names are given here.
 */
#pragma once

#include "engine/values/Json.h"
#include "game/data/DataManager.h"
#include "game/data/player/OwnedIds.h"

namespace velumen {

/// The backgrounds that the player owns.
class BackgroundInfo : public OwnedIds<BackgroundId> {
 public:
  BackgroundInfo() = default;
  explicit BackgroundInfo(const Json& user) : OwnedIds(user, "background_ids") {}

  bool HasBackground(BackgroundId id) const { return Has(id); }
  void AddBackground(BackgroundId id) { Add(id); }
};

namespace DataManager {
inline BackgroundInfo& background_info() { return Record<BackgroundInfo>(); }
}  // namespace DataManager

}  // namespace velumen
