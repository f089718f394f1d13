#pragma once

#include <string>
#include <vector>

namespace velumen::Util {

/// The keys of texts that several features show.
namespace LocalizeKey {
inline constexpr char TEXT_MAN[] = "MANAGER_UTIL_TEXT_MAN";
inline constexpr char TEXT_WOMAN[] = "MANAGER_UTIL_TEXT_WOMAN";
inline constexpr char TEXT_YOU_MAN[] = "MANAGER_UTIL_TEXT_YOU_MAN";
inline constexpr char TEXT_YOU_WOMAN[] = "MANAGER_UTIL_TEXT_YOU_WOMAN";
inline constexpr char NOT_RECOMMEND_OPENGL_VERSION_TITLE[] =
    "MANAGER_UTIL_NOT_RECOMMEND_OPENGL_VERSION_TITLE";
inline constexpr char NOT_RECOMMEND_OPENGL_VERSION_TEXT[] = "MANAGER_UTIL_NOT_RECOMMEND_OPENGL_VERSION_TEXT";
inline constexpr char WEATHER_TEXT_GROUP[] = "MANAGER_UTIL_WEATHER_TEXT_{0}";
inline constexpr char PLACE_TEXT_GROUP[] = "MANAGER_UTIL_PLACE_TEXT_{0}";
}  // namespace LocalizeKey

/// The names of a mission's weathers and terrains, by their numbers, in the language of the moment.
std::vector<std::string> weatherList();
std::vector<std::string> placeList();

}  // namespace velumen::Util
