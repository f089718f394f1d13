/*
 * Filters the voices by owning, favourites and year of release, and keeps the settings in a single
 * file. LoadView loads them and then works out shibori_check, while Shibori tests the voices
 * without reading that flag.
 */
#include "game/data/filters/PhonographShibori.h"

#include "game/data/filters/SavedFilter.h"
#include "game/data/player/house/PhonographVoiceInfo.h"
#include "game/data/tables/house/PhonographTables.h"

namespace velumen {
namespace {

constexpr char kVoiceFilterFile[] = "/phonograph_path.sh";

// Tick 0 admits those that have it and tick 1 those that do not, so both together admit
// everything.
bool Admits(const Flags<2>& ticks, bool has) { return !ticks.Any() || ticks[has ? 0 : 1]; }

}  // namespace

void PhonographShibori::LoadView() {
  LoadShibori();
  SetShiboriCheck();
}

void PhonographShibori::LoadShibori() {
  if (auto saved = ReadFilter<PhonographShibori>(kVoiceFilterFile)) {
    *this = std::move(*saved);
  } else {
    Reset();
  }
}

void PhonographShibori::SeveShibori(const PhonographShibori& info) { WriteFilter(kVoiceFilterFile, info); }

void PhonographShibori::DeleteShiboriInfo() {
  RemoveFilter(kVoiceFilterFile);
  DataManager::phonographShibori().Reset();
}

// A new object starts with year_subete false, so when there is no saved file it is this call that
// opens the list to all years.
void PhonographShibori::Reset() {
  get = favorite = {};
  for (auto year = year_shibori.begin(); year != year_shibori.end(); ++year) year.value() = false;
  year_subete = true;
}

std::vector<PhonographId> PhonographShibori::Shibori(std::vector<PhonographId> voices,
                                                     const OrderedMap<PhonographId, bool>& favorites) const {
  std::erase_if(voices, [&](PhonographId id) {
    return !(
        Admits(favorite, FindOr(favorites, id)) &&
        Admits(get, DataManager::phonographVoiceInfo().IsVoice(id)) &&
        (year_subete || FindOr(year_shibori, DataManager::phonographVoiceTable().GetInfo(id).release_year)));
  });
  return voices;
}

}  // namespace velumen
