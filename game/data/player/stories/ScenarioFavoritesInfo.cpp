#include "game/data/player/stories/ScenarioFavoritesInfo.h"

#include "game/data/AnswerReaders.h"

namespace velumen {

void ScenarioFavoritesInfo::UpdateInfo(const Json& data) {
  list.clear();
  for (const Json& story : DataManager::OptionalItems(data, "scenario_favorites"))
    list.push_back({story.Get<StoryType>("type"), story.Get<int>("id")});
}

void ScenarioFavoritesInfo::ResetSaveDict() {
  addDict.clear();
  deleteDict.clear();
}

}  // namespace velumen
