#pragma once

#include <tuple>
#include <vector>

#include "engine/values/MessagePack.h"
#include "engine/values/OrderedMap.h"
#include "game/data/DataManager.h"
#include "game/data/Ids.h"
#include "game/data/filters/Flags.h"

namespace velumen {

/// The filter of the voice player's list. A pair of ticks of which neither is set admits everything.
struct PhonographShibori {
  Flags<2> get;                        ///< those that the player owns; the others
  Flags<2> favorite;                   ///< favourites; the others
  OrderedMap<int, bool> year_shibori;  ///< by the year of release, counted from 1
  bool year_subete = false;

  bool shibori_check = false;

  auto Fields() { return std::tie(get, kNoField, favorite, kNoField, year_shibori, year_subete); }

  void LoadView();
  void LoadShibori();
  static void SeveShibori(const PhonographShibori& info);
  static void DeleteShiboriInfo();

  /// The years stay, without their ticks.
  void Reset();
  void SetYearDic(int year) { year_shibori.try_emplace(year, false); }
  void SetShiboriCheck() { shibori_check = get.Any() || favorite.Any() || !year_subete; }

  /// Those that pass, in the order given. The list has favourites of its own until it has posted them.
  std::vector<PhonographId> Shibori(std::vector<PhonographId> voices,
                                    const OrderedMap<PhonographId, bool>& favorites) const;
};

namespace DataManager {
inline PhonographShibori& phonographShibori() { return Record<PhonographShibori>(); }
}  // namespace DataManager

}  // namespace velumen
