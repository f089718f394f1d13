/*
 * Finds the names of a field's place and weather in the word lists of Util.
 */
#include "game/data/player/missions/StageNames.h"

#include "game/core/words/LocalizeKey.h"

namespace velumen {
namespace {

/// They count from 1.
std::string NameAmong(const std::vector<std::string>& names, int number) {
  // Of three names, number 3 gives names[2]; 0 and 4 give an empty text.
  return number >= 1 && number <= std::ssize(names) ? names[number - 1] : "";
}

}  // namespace

std::string PlaceNameOf(const MissionStagePickInfo& stage) {
  return NameAmong(Util::placeList(), stage.place);
}

std::string WeatherNameOf(const MissionStagePickInfo& stage) {
  return NameAmong(Util::weatherList(), stage.weather);
}

}  // namespace velumen
