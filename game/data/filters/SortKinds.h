#pragma once

namespace velumen {

// What lists can be sorted by. The numbers stand in the players' saved filters.

/// Partner cards. `zukan_num` is the card's number in the album.
enum class SortType : int { rearity, kyara, zukan_num, get_time, level, limit_count, none = 255 };

/// The albums (zukan).
enum class ZukanSortType : int { rearity, kyara, zukan_num, get_time };

/// One of the five parameters, or their sum.
enum class SortBonus : int { passion, happy, relax, cool, pride, all = 6, none = 255 };

/// Mini characters. `tokkou` is the bonus in the current event.
enum class MissionSortType : int {
  rearity,
  kyara,
  zukan_num,
  get_time,
  score,
  tokkou,
  rovoraHp,
  rovoraRearity,
  rovoraKyara,
  rovoraTokkou = 10,
  hp,
  power,
  none = 255,
};

/// What the sorts of the tower compare first among equals.
enum class SortAddStatus : int { none, power, hp };

/// The value that is shown under the icons of mini characters.
enum class IconDisplayType : int {
  Rarity,
  Rank,
  AllVal,
  PaVal,
  HaVal,
  ReVal,
  CoVal,
  PrVal,
  Hp,
  Power,
  None = 255
};

/// The lists of partner cards: party, inventory (ichiran), farewell (wakare) and growth (kyoka).
enum class KyaraViewMode : int { none, party, ichiran, wakare, kyoka, kyoka_select, party_scenario };

/// The lists of mini characters; `ikkatsu_select` chooses many at once.
enum class MissionViewMode : int {
  none = 1,
  ichiran,
  wakare,
  ikkatsu_select,
  kyoka_select,
  RovoraEvent,
  RovoraEventTowerExplore,
};

/// The card pickers: home partner, dress-up (kisekae) and voice player.
enum class LibraryViewMode : int { home, kisekae, phonograph };

}  // namespace velumen
