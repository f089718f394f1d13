#pragma once

#include <vector>

#include "game/data/DataManager.h"
#include "game/data/Ids.h"
#include "game/data/filters/Flags.h"
#include "game/data/filters/SortKinds.h"

namespace velumen {

/// The filter of an album (zukan), which lists all that is released. It works like `ShiboriInfo`, but is not
/// saved.
struct ZukanShibori {
  bool jun_direction = true;
  ZukanSortType type_sort = ZukanSortType::zukan_num;
  bool rarity_subete = true;
  Flags<4> rarity_shibori;
  bool kuni_subete = true;
  Flags<6> kuni_shibori;
  bool kyara_subete = true;  ///< for the filter window alone
  Flags<22> kyara_shibori;
  bool get_kyara = false;  ///< only what the player has got
  bool shibori_check = false;

  void ResetShibori() { *this = {.jun_direction = jun_direction, .type_sort = type_sort}; }
  void ResetSort() {
    jun_direction = true;
    type_sort = ZukanSortType::zukan_num;
  }
  void SetShiboriCheck() {
    shibori_check = rarity_shibori.Any() || kuni_shibori.Any() || kyara_shibori.Any() || get_kyara;
  }

  /// The album of partner cards, and that of mini characters.
  std::vector<CardId> SortInfoIkusei() const;
  std::vector<MissionCharaId> SortInfoMission() const;
};

namespace DataManager {
inline ZukanShibori& kyara_zukan_shibori() { return Record<ZukanShibori, struct CardAlbumFilter>(); }
inline ZukanShibori& mission_zukan_shibori() { return Record<ZukanShibori, struct MiniAlbumFilter>(); }
}  // namespace DataManager

}  // namespace velumen
