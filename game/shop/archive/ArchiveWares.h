#pragma once

#include <vector>

#include "game/data/Ids.h"
#include "game/data/tables/shops/ArchiveShopTables.h"
#include "game/shop/common/Ware.h"

namespace velumen {

/// A product of the shops of past events: an episode, a whole chapter, or a group of prizes.
struct ArchiveWare {
  ArchiveShopItemTable::Info row;

  bool IsStory() const { return row.EventScenarioChapterId != 0; }
  /// A chapter costs what its locked episodes do.
  int GetPrice() const;
  /// The player has all of it, from here or elsewhere.
  bool IsOwned() const;
  int Left() const;
  bool IsOnSale() const { return !IsOwned() && (IsStory() || Left() > 0); }
  Ware Shown() const;
};

/// What the shop offers now. A product whose prizes no table knows is left out.
std::vector<ArchiveWare> ArchiveWaresOf(ArchiveShopId shop);
/// The shops that are open, as their banners stand: by their order, the sold-out ones last.
std::vector<ArchiveShopTable::Info> OpenArchiveShops();
bool IsSoldOut(ArchiveShopId shop);

}  // namespace velumen
