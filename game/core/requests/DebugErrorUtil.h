#pragma once

#include <string>
#include <string_view>

#include "engine/base/TypeName.h"
#include "engine/objects/Callback.h"

/// Faults in the content, such as a row that a table lacks. They are logged; developers also get a message
/// box.
namespace velumen::DebugErrorUtil {

enum class ErrorNumber {
  StoryLoadError = 9,
  ResourceError = 23,
  AssetFileError = 198,
  MasterData = 199,
  RankError = 221,
  CharacterInfoError = 222,
  PayError = 560,
  APIManager_1 = 1003,
  NotEnoughMemory = 1007,
  APIManager_2 = 1101,
  NullReference = 1113,
  APIManager_3 = NullReference,
  GetStruct = 1981,
  NotFoundPrefab = 2001,
  OutOfRange = 2002,
  OufOfRangeScenario = 2003,
  APIError = 2004,
  LoginBonusAssets = 2005,
  NullIKUSEI = 7426,
  APIManager_4 = 9376,
  AccountCreateError = 9378,
  ErrorWindowError = 23984,
};

void OpenErrorWindow(ErrorNumber number, std::string_view message, Callback<> closeFunc = {});

/// The entry for an integer or an id. Without one: the empty value, and a report unless that is allowed.
template <class Map>
typename Map::mapped_type GetStruct(const Map& map, typename Map::key_type key, bool allowNull = false) {
  if (const auto found = map.find(key); found != map.end()) return found->second;
  if (!allowNull) {
    OpenErrorWindow(ErrorNumber::GetStruct, "Not found " + TypeName(typeid(typename Map::mapped_type)) +
                                                " : " + std::to_string(static_cast<int>(key)) +
                                                ", in : " + TypeName(typeid(Map)));
  }
  return {};
}

}  // namespace velumen::DebugErrorUtil
