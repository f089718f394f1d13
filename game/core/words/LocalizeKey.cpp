/*
 * Builds the lists of weather and place names by looking up each numbered text of a group anew on
 * every call.
 */
#include "game/core/words/LocalizeKey.h"

#include "game/resources/language/Localized.h"

namespace velumen::Util {
namespace {

constexpr int kWeathers = 9;
constexpr int kPlaces = 8;

std::vector<std::string> WholeGroup(std::string_view group_key, int count) {
  std::vector<std::string> texts;
  // Numbers start at 0, so an entry's index is its number: weathers run from 0 to 8.
  for (int index = 0; index < count; ++index) texts.push_back(LocalizedGroup(group_key, index));
  return texts;
}

}  // namespace

std::vector<std::string> weatherList() { return WholeGroup(LocalizeKey::WEATHER_TEXT_GROUP, kWeathers); }
std::vector<std::string> placeList() { return WholeGroup(LocalizeKey::PLACE_TEXT_GROUP, kPlaces); }

}  // namespace velumen::Util
