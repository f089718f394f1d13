#pragma once

#include <vector>

#include "engine/values/OrderedMap.h"
#include "game/data/DataManager.h"
#include "game/data/StoryType.h"

namespace velumen {

class Json;

/// The stories that the player has given a heart, and the changes that the server has not heard of yet.
struct ScenarioFavoritesInfo {
  struct Info {
    StoryType type{};
    int id = 0;

    friend bool operator==(const Info&, const Info&) = default;
  };
  using Changes = OrderedMap<StoryType, std::vector<int>>;

  std::vector<Info> list;
  Changes addDict, deleteDict;
  int failures = 0;  ///< how often in a row the changes did not get through

  /// "scenario_favorites" of an answer takes the place of the list; the changes that wait are made to it
  /// again. Those that have failed twice are given up, for a story waits until they are through.
  void UpdateInfo(const Json& data);
  /// The server has heard of these. A change that was taken back meanwhile waits as its opposite.
  void ResetSaveDict(const Changes& added, const Changes& deleted);

  bool HasHeart(StoryType type, int id) const;
  /// Gives or takes it, in `list` at once. False, and nothing changes, if there is no room for another.
  bool ToggleHeart(StoryType type, int id);
  bool IsLimitFavorite() const { return list.size() >= 500; }
  bool IsChangeFavorite() const { return !addDict.empty() || !deleteDict.empty(); }
};

namespace DataManager {
inline ScenarioFavoritesInfo& scenario_favorites_info() { return Record<ScenarioFavoritesInfo>(); }
}  // namespace DataManager

}  // namespace velumen
