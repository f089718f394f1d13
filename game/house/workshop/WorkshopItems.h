#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <span>
#include <vector>

#include "game/data/Ids.h"

namespace velumen {

class PresentItem;
class RandomSource;

// What the workshop takes of the player's items. Both of its lists have two tabs: training and mission items.

inline constexpr int kTrainingTab = 0, kMissionTab = 1;

int WorkshopTabOf(ItemID item);
/// Held, and of rarity R at most.
std::vector<ItemID> SynthesisMaterials(int tab);
/// One of each kind: so many at random, or all in their order if there are fewer.
std::vector<ItemID> PickMaterials(std::vector<ItemID> kinds, std::size_t wanted, RandomSource& random);
/// The first hourglass that is held, else a free stone, else a paid one.
std::optional<ItemID> TimeShorteningItem();

std::vector<ItemID> ExchangeableItems(int tab);
using ExchangeSelection = std::map<ItemID, int>;
std::int64_t GetTotalEn(const ExchangeSelection& selection, ItemID without = ItemID::none);

/// How many of one item are to be sold. A step up may pass the limit of coins; from there it only goes down.
struct ExchangeCount {
  int count = 0, held = 0, price = 0;
  std::int64_t other_en = 0;  ///< held now, and from the rest of the selection
  std::int64_t most_en = 0;

  std::int64_t AfterEn() const { return other_en + std::int64_t{count} * price; }
  bool IsLimitEn() const { return AfterEn() > most_en; }
  bool CanStep(int by) const { return by < 0 ? count + by >= 0 : count + by <= held && !IsLimitEn(); }
};

/// Frame and picture, and the count if it is above 0.
void ShowItemIn(PresentItem& cell, ItemID item, int count = 0);
/// A long press on the cell opens the item's details.
void OfferItemDetails(PresentItem& cell, ItemID item);

}  // namespace velumen
