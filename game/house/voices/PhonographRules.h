#pragma once

#include <string>
#include <vector>

#include "engine/values/OrderedMap.h"
#include "game/data/Ids.h"
#include "game/data/player/cards/MyCard.h"

/// What the voice player (phonograph) decides without a screen.
namespace velumen::Phonograph {

/// The row of the card that stands there at first: a rare one with a high id. 0 without cards.
int DefaultCardRow(const MyCard::List& cards);

struct Line {
  std::string file, text;
};
/// The chosen voice, unless the card shows a grown form; else the card's own, or its character's.
Line LineOf(CardId card, PhonographId chosen);

struct FavoriteChanges {
  std::vector<PhonographId> added, deleted;
};
FavoriteChanges CompareFavorites(const OrderedMap<PhonographId, bool>& saved,
                                 const OrderedMap<PhonographId, bool>& edited);

}  // namespace velumen::Phonograph
