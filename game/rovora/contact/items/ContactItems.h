#pragma once

#include <optional>
#include <vector>

#include "game/data/player/MyItem.h"

namespace velumen {

/// The items that hurry the beast's recovery, by the type of their first effect.
enum class ContactItemKind { RecoveryPointType = 501, ResetSatietyDegreeType = 502 };

/// Those that the player has or has had, the first to expire first.
std::vector<ItemInfo> HeldContactItems(ContactItemKind kind);
/// The first that is held, or else the one to tell the player of.
ItemID SatietyResetItem();
/// What one of them gives or takes; 0 without an effect.
float ContactItemEffect(ItemID item);
/// The count that first makes up for what is `lacking`, as far as they are held. One is always offered.
int MostContactItemsToUse(float effect, int lacking, int held);

}  // namespace velumen
