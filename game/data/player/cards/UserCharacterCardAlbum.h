#pragma once

#include <unordered_map>

#include "engine/values/DateTime.h"
#include "game/data/DataManager.h"
#include "game/data/Ids.h"

namespace velumen {

class Json;

/// Every card that the player has ever held, and since when.
class UserCharacterCardAlbum {
 public:
  UserCharacterCardAlbum() = default;
  /// Of the home answer's user, or the login answer.
  explicit UserCharacterCardAlbum(const Json& data);

  bool HasKyara(CardId id) const { return dict.contains(id); }
  /// Not set for a card that is not in the album.
  DateTime GetTime(CardId id) const;
  void InnerAddKyara(CardId id);

 private:
  std::unordered_map<CardId, DateTime> dict;
};

namespace DataManager {
inline UserCharacterCardAlbum& user_card_album() { return Record<UserCharacterCardAlbum>(); }
}  // namespace DataManager

}  // namespace velumen
