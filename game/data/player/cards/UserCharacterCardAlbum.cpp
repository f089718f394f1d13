/*
 * Keeps one time for each card id, where the first one entered wins, both on loading and on
 * adding.
 */
#include "game/data/player/cards/UserCharacterCardAlbum.h"

#include "game/data/AnswerReaders.h"
#include "game/data/ServerClock.h"

namespace velumen {

UserCharacterCardAlbum::UserCharacterCardAlbum(const Json& data) {
  for (const Json& entry : DataManager::OptionalItems(data, "character_card_album")) {
    dict.emplace(entry.Get<CardId>("card_id"), entry.Get("created_time", DateTime()));
  }
}

// The check comes first because at() throws for an unknown id.
DateTime UserCharacterCardAlbum::GetTime(CardId id) const { return HasKyara(id) ? dict.at(id) : DateTime(); }

void UserCharacterCardAlbum::InnerAddKyara(CardId id) {
  // A card already in the album keeps its earlier time.
  dict.try_emplace(id, DataManager::GetAcutalServerTime());
}

}  // namespace velumen
