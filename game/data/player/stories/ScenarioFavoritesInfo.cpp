/*
 * Keeps the list of hearts as the player sees it, together with the changes still to be sent.
 * `ToggleHeart` changes both at once, `ResetSaveDict` strikes off what got through, and
 * `UpdateInfo` lays the remaining changes over a fresh list.
 */
#include "game/data/player/stories/ScenarioFavoritesInfo.h"

#include <algorithm>

#include "game/data/AnswerReaders.h"

namespace velumen {
namespace {

using HeartChanges = ScenarioFavoritesInfo::Changes;

// An id in `sent` that no longer waits was toggled back meanwhile. If a heart for story 7 is sent
// and then taken back, 7 is gone from `addDict`, so it goes into `deleteDict`.
void StrikeOff(const HeartChanges& sent, HeartChanges& waiting, HeartChanges& opposite) {
  for (const auto& [type, ids] : sent) {
    for (const int id : ids) {
      const bool was_taken_back = std::erase(waiting[type], id) == 0;
      if (was_taken_back && std::ranges::count(opposite[type], id) == 0) opposite[type].push_back(id);
    }
    // Empty lists must go, since `IsChangeFavorite` only asks whether the maps are empty.
    if (waiting[type].empty()) waiting.erase(type);
  }
}

}  // namespace

void ScenarioFavoritesInfo::UpdateInfo(const Json& data) {
  list.clear();
  for (const Json& story : DataManager::OptionalItems(data, "scenario_favorites"))
    list.push_back({story.Get<StoryType>("type"), story.Get<int>("id")});
  // This comes before the changes are laid over the list, so that the server's list then stands
  // alone.
  if (failures >= 2) {
    addDict = deleteDict = {};
    failures = 0;
  }
  for (const auto& [type, ids] : deleteDict) {
    for (const int id : ids) std::erase(list, Info{type, id});
  }
  for (const auto& [type, ids] : addDict) {
    for (const int id : ids) {
      if (std::ranges::count(list, Info{type, id}) == 0) list.push_back({type, id});
    }
  }
}

bool ScenarioFavoritesInfo::HasHeart(StoryType type, int id) const {
  return std::ranges::count(list, Info{type, id}) > 0;
}

bool ScenarioFavoritesInfo::ToggleHeart(StoryType type, int id) {
  const bool gives = std::erase(list, Info{type, id}) == 0;
  // The limit stops only a new heart; with 500 in the list one can still be taken back.
  if (gives && IsLimitFavorite()) return false;
  if (gives) list.push_back({type, id});
  // It takes back the opposite change if that still waits, and else waits itself.
  StrikeOff({{type, {id}}}, gives ? deleteDict : addDict, gives ? addDict : deleteDict);
  return true;
}

void ScenarioFavoritesInfo::ResetSaveDict(const Changes& added, const Changes& deleted) {
  failures = 0;
  StrikeOff(added, addDict, deleteDict);
  StrikeOff(deleted, deleteDict, addDict);
}

}  // namespace velumen
