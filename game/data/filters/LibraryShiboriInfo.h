/*
 * Holds the ticks and the sort choice next to two working values, the current view and
 * shibori_check, which Fields leaves out and which are therefore not saved.
 */
#pragma once

#include <string_view>
#include <tuple>

#include "game/data/DataManager.h"
#include "game/data/filters/Flags.h"
#include "game/data/filters/SortKinds.h"
#include "game/data/player/cards/MyCard.h"

namespace velumen {

/// The smaller filter of the card pickers. It works like `ShiboriInfo`.
struct LibraryShiboriInfo {
  bool jun_direction = true;
  SortType type_sort = SortType::none;
  bool rarity_subete = true;
  Flags<4> rarity_shibori;
  bool kuni_subete = true;
  Flags<6> kuni_shibori;
  Flags<22> chara_shibori;

  LibraryViewMode actual_view = LibraryViewMode::home;
  bool shibori_check = false;

  auto Fields() {
    return std::tie(jun_direction, type_sort, rarity_subete, rarity_shibori, kuni_subete, kuni_shibori,
                    chara_shibori);
  }

  void SetView(LibraryViewMode view);
  void LoadShibori();
  void SaveShibori(const LibraryShiboriInfo& info) const;
  static std::string_view GetPath(LibraryViewMode view);
  /// The voice player's file stays.
  static void DeleteShiboriInfo();

  void ShiboriKomiReset();
  void SetDefaultValue();
  // SortInfo filters only while this is true, so call it again after changing ticks. Countries
  // ticked while kuni_subete is true do not count, as Admits ignores them too. Clearing
  // rarity_subete without ticking a rarity does not set it.
  void SetShiboriCheck() { shibori_check = rarity_shibori.Any() || !kuni_subete || chara_shibori.Any(); }

  MyCard::List SortInfo(MyCard::List cards) const;
};

namespace DataManager {
inline LibraryShiboriInfo& library_shibori_info() { return Record<LibraryShiboriInfo>(); }
}  // namespace DataManager

}  // namespace velumen
