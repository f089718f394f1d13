/*
 * Turns grades and countries into text for the player.
 */
#include "game/data/Names.h"

#include <iterator>

#include "game/data/Ids.h"
#include "game/resources/language/Localized.h"

namespace velumen::DataManager {

std::string GetKyaraRankStr(MissionCharaRank rank) {
  // Indexed by the grade's number, so it must keep the enum's order: `S_plus` is 4 and gives "S+".
  constexpr const char* kNames[] = {"C", "B", "A", "S", "S+", "SS", "SS+", "SSS", "X"};
  const int number = ToInt(rank);
  return number >= 0 && number < std::ssize(kNames) ? kNames[number] : std::to_string(number);
}

std::string GetCountryName(KuniType country) {
  return LocalizedGroup("DATA_MANAGER_COUNTRY_NAME_{0}", ToInt(country));
}

}  // namespace velumen::DataManager
