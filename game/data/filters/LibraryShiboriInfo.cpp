/*
 * Filters and sorts the player's cards for the library's views and keeps a saved set of settings
 * for them. SetView comes first: it fixes the view, which chooses the file, then loads the
 * settings and works out shibori_check. SortInfo relies on that flag: it drops cards through
 * Admits only while the flag is set, and then orders the rest by KeysOf.
 */
#include "game/data/filters/LibraryShiboriInfo.h"

#include "game/data/filters/Criteria.h"
#include "game/data/filters/SavedFilter.h"
#include "game/data/filters/Sorting.h"

namespace velumen {
namespace {

bool Admits(const LibraryShiboriInfo& filter, const CardCopy& copy) {
  const auto& card = DataManager::character_card_table().GetInfo(copy.card_id);
  return (filter.rarity_subete || filter.rarity_shibori.Admits(card.rarity)) &&
         (filter.kuni_subete || AdmitsOrigin(filter.kuni_shibori, filter.chara_shibori, card));
}

// Smaller keys come first, and later keys break ties. A true jun_direction makes dir negative, so
// large values lead, while -time puts the newest copy first in either direction.
SortKeys KeysOf(const LibraryShiboriInfo& filter, const CardCopy& copy) {
  const auto& card = DataManager::character_card_table().GetInfo(copy.card_id);
  const double dir = Direction(filter.jun_direction);
  const double rarity = Key(card.rarity), id = Key(copy.card_id), time = Key(copy.get_time);
  switch (filter.type_sort) {
    case SortType::rearity:
      return {dir * rarity, dir * id, -time};
    case SortType::kyara:
      return {dir * Key(card.chara_id), -rarity, dir * id, -time};
    case SortType::zukan_num:
      // Copies of one card tie when jun_direction is true; otherwise the newest of them leads.
      return {dir * id, filter.jun_direction ? 0 : -time};
    case SortType::get_time:
      return {dir * copy.row_id};
    default:
      return {};
  }
}

}  // namespace

void LibraryShiboriInfo::SetView(LibraryViewMode view) {
  actual_view = view;
  LoadShibori();
  SetShiboriCheck();
}

void LibraryShiboriInfo::LoadShibori() {
  if (auto saved = ReadFilter<LibraryShiboriInfo>(GetPath(actual_view))) {
    Fields() = saved->Fields();
  } else {
    ShiboriKomiReset();
    SetDefaultValue();
  }
}

void LibraryShiboriInfo::SaveShibori(const LibraryShiboriInfo& info) const {
  WriteFilter(GetPath(actual_view), info);
}

std::string_view LibraryShiboriInfo::GetPath(LibraryViewMode view) {
  switch (view) {
    case LibraryViewMode::home:
      return "/lib_home.sh";
    case LibraryViewMode::kisekae:
      return "/lib_kisekae.sh";
    case LibraryViewMode::phonograph:
      return "/lib_phonograph.sh";
    default:
      return "/t.sh";
  }
}

void LibraryShiboriInfo::DeleteShiboriInfo() {
  RemoveFilter(GetPath(LibraryViewMode::home));
  RemoveFilter(GetPath(LibraryViewMode::kisekae));
  DataManager::library_shibori_info().ShiboriKomiReset();
}

// The right side is built from the old values before it is assigned. Members that are not named
// fall back to their defaults, so the ticks go and the subete flags return to true.
void LibraryShiboriInfo::ShiboriKomiReset() {
  *this = {.jun_direction = jun_direction,
           .type_sort = type_sort,
           .actual_view = actual_view,
           .shibori_check = shibori_check};
}

void LibraryShiboriInfo::SetDefaultValue() {
  jun_direction = true;
  type_sort = SortType::zukan_num;
}

MyCard::List LibraryShiboriInfo::SortInfo(MyCard::List cards) const {
  if (shibori_check) std::erase_if(cards, [&](const auto& card) { return !Admits(*this, *card); });
  return SortedBy(std::move(cards), [&](const auto& card) { return KeysOf(*this, *card); });
}

}  // namespace velumen
