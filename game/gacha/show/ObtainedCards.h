#pragma once

#include <vector>

#include "engine/objects/Callback.h"
#include "game/data/Ids.h"

namespace velumen {

/// Presents cards that the player has won, over the scene that he is in. `done` comes when that is to be seen
/// again. Call it before the cards enter his album, or none of them is new.
void ShowObtainedCards(std::vector<CardId> cards, Callback<> done);

}  // namespace velumen
