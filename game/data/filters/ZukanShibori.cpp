/*
 * Builds the two album lists from the master tables: take the ids of a table, drop those that the
 * filter refuses, and sort the rest by keys. Both public methods run the same template `Album`, in
 * which the type of the id picks the matching overload of `Admits` and `ByTime`, and with it the
 * player's records that are asked.
 */
#include "game/data/filters/ZukanShibori.h"

#include "game/data/filters/Criteria.h"
#include "game/data/filters/Sorting.h"
#include "game/data/player/cards/MiniZukanData.h"
#include "game/data/player/cards/MyCard.h"
#include "game/data/player/cards/RemovedCardInfo.h"
#include "game/data/player/cards/UserCharacterCardAlbum.h"
#include "game/data/tables/missions/MissionCharacterTable.h"

namespace velumen {
namespace {

// A group whose `…_subete` switch is on passes whatever its ticks say. With `get_kyara` the card
// must be in the player's album and must not be noted as removed.
bool Admits(const ZukanShibori& filter, CardId id) {
  const auto& card = DataManager::character_card_table().GetInfo(id);
  return (filter.rarity_subete || filter.rarity_shibori.Admits(card.rarity)) &&
         (filter.kuni_subete || AdmitsOrigin(filter.kuni_shibori, filter.kyara_shibori, card)) &&
         (!filter.get_kyara ||
          (DataManager::user_card_album().HasKyara(id) && !DataManager::removeCardInfo().HasId(id)));
}

// The groups are joined by "and", but a ticked country or a ticked character is enough within
// theirs.
bool Admits(const ZukanShibori& filter, MissionCharaId id) {
  const auto& mini = DataManager::mission_character_table().GetInfo(id);
  return (filter.rarity_subete || filter.rarity_shibori.Admits(mini.rarity)) &&
         (filter.kuni_subete || filter.kuni_shibori.Admits(mini.kuni) ||
          filter.kyara_shibori.Admits(mini.chara_id)) &&
         (!filter.get_kyara || DataManager::mini_zukan_info().HasKyara(id));
}

/// Cards of one draw came at one time; their rows tell them apart.
SortKeys ByTime(CardId id, double dir) {
  // A card can be held in several rows, so the one that comes first in the chosen direction stands
  // for it. With rows 3 and 8, descending takes 8 and gives the key -8, while ascending takes 3
  // and gives 3.
  const std::vector<int> rows = DataManager::my_card().GetHasCard(id);
  const int row = rows.empty() ? CardCopy::kNoRow : dir < 0 ? std::ranges::max(rows) : std::ranges::min(rows);
  return {dir * Key(DataManager::user_card_album().GetTime(id)), dir * row};
}

SortKeys ByTime(MissionCharaId id, double dir) {
  return {dir * Key(DataManager::mini_zukan_info().GetTime(id))};
}

template <class Table>
auto Album(const ZukanShibori& filter, const Table& table) {
  auto ids = table.GetInfoList();
  // The ticks count only while `shibori_check` is set, so `SetShiboriCheck` has to run after a
  // change to them.
  if (filter.shibori_check) std::erase_if(ids, [&](auto id) { return !Admits(filter, id); });
  const double dir = Direction(filter.jun_direction);
  return SortedBy(std::move(ids), [&](auto id) -> SortKeys {
    switch (filter.type_sort) {
      case ZukanSortType::rearity:
        // The id is not multiplied by `dir`: cards of one rarity stand by ascending id in both
        // directions.
        return {dir * Key(table.GetInfo(id).rarity), Key(id)};
      case ZukanSortType::kyara:
        return {dir * Key(table.GetInfo(id).chara_id), Key(id)};
      case ZukanSortType::zukan_num:
        return {dir * Key(id)};
      case ZukanSortType::get_time:
        return ByTime(id, dir);
      default:
        // Equal keys for all rows, which leaves the table's own order.
        return {};
    }
  });
}

}  // namespace

std::vector<CardId> ZukanShibori::SortInfoIkusei() const {
  return Album(*this, DataManager::character_card_table());
}

std::vector<MissionCharaId> ZukanShibori::SortInfoMission() const {
  return Album(*this, DataManager::mission_character_table());
}

}  // namespace velumen
