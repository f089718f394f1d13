#pragma once

#include <algorithm>
#include <vector>

#include "engine/values/Json.h"
#include "game/data/DataManager.h"
#include "game/data/Ids.h"

namespace velumen {

/// The cards that the album still lists though the player holds no copy any more.
struct RemovedCardInfo {
  std::vector<CardId> list;
  bool IsInit = false;

  RemovedCardInfo() = default;
  explicit RemovedCardInfo(const Json& user)
      : list(user.Get("removed_character_card_ids", std::vector<CardId>())), IsInit(true) {}

  bool HasId(CardId id) const { return std::ranges::find(list, id) != list.end(); }
  /// The player has got that card again.
  void UpdateRemoveCardInfo(CardId id) { std::erase(list, id); }
};

namespace DataManager {
inline RemovedCardInfo& removeCardInfo() { return Record<RemovedCardInfo>(); }
}  // namespace DataManager

}  // namespace velumen
