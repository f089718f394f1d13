/*
 * Lets the player edit a copy of an album's filter: Init fills the draft from the album's record,
 * and Commit writes it back. Until then the record stays untouched. Init must come first, since
 * Commit finds the record by the zukan_type stored there.
 */
#include "game/home/library/ZukanShiboriWin.h"

#include "game/data/filters/ZukanShibori.h"

namespace velumen {
namespace {

const Registered<ZukanShiboriWin> registered;

/// All but the sort, whose kinds the albums count alike in a type of their own.
template <class Filter>
auto AlbumFieldsOf(Filter& filter) {
  // A tuple of references, so assigning one to another copies field by field, and one list serves
  // both directions.
  return std::tie(filter.jun_direction, filter.rarity_subete, filter.rarity_shibori, filter.kuni_subete,
                  filter.kuni_shibori, filter.kyara_shibori, filter.get_kyara);
}

}  // namespace

ZukanShibori& FilterOfAlbum(ZukanType type) {
  return type == ZukanType::Mission ? DataManager::mission_zukan_shibori()
                                    : DataManager::kyara_zukan_shibori();
}

void ZukanShiboriWin::Init(Callback<> end_callback, int tab_id, ZukanType type) {
  zukan_type = type;
  ZukanShibori& filter = FilterOfAlbum(type);
  AlbumFieldsOf(draft) = AlbumFieldsOf(filter);
  // Cast by number, here and back in Commit, so both enums must give the same kind the same value.
  draft.type_sort = static_cast<SortType>(filter.type_sort);
  draft.isOtherKuniShow = type == ZukanType::Ikusei && FilterDraft::HasMetOthers();
  Begin(std::move(end_callback), tab_id);
}

void ZukanShiboriWin::Commit() {
  ZukanShibori& filter = FilterOfAlbum(zukan_type);
  AlbumFieldsOf(filter) = AlbumFieldsOf(draft);
  filter.type_sort = static_cast<ZukanSortType>(draft.type_sort);
  filter.SetShiboriCheck();
}

}  // namespace velumen
