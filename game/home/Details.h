#pragma once

#include "game/data/SharedWindows.h"
#include "game/home/Features.h"

namespace velumen {

// The details (shosai) of a card and of a mini character.

inline void OpenDetails(const SharedWindows::CardRequest& card) {
  DataManager::shared_windows().ShowCardShosai.Fire(card);
}

/// A card as it is at level 1, whatever the player's copies are.
inline void OpenPlainDetails(CardId card) {
  OpenDetails(SharedWindows::CardRequest{.card_id = card, .exp = 1, .is_default = true, .is_own = true});
}

inline void OpenDetails(const SharedWindows::MiniRequest& mini) {
  DataManager::shared_windows().ShowMiniShousai.Fire(mini);
}

}  // namespace velumen
