/*
 * Sends what the player does with stories and stamps, and writes the answers into the matching
 * stores. Most requests have their body from the constructor on, but the favourites build theirs
 * when it is asked for, out of the changes waiting at that moment. Where an answer does not say
 * what it was about, the record keeps that itself.
 */
#include "game/core/endpoints/StoryEndpoints.h"

#include "engine/values/Format.h"
#include "game/core/endpoints/Gains.h"
#include "game/data/player/events/StampRallyInfo.h"
#include "game/data/player/stories/MainScenarioShareRewardReceiveInfo.h"
#include "game/data/player/stories/ScenarioFavoritesInfo.h"
#include "game/data/player/stories/ScenarioSelectInfo.h"
#include "game/data/tables/MasterData.h"

namespace velumen {
namespace {

// One object for each story: type 1 with ids 3 and 5 becomes {1, 3} and {1, 5}.
Json StoryList(const ScenarioFavoritesInfo::Changes& changes) {
  Json stories = Json::Array();
  for (const auto& [type, ids] : changes) {
    for (const int id : ids) stories.Add(Json::Object({{"type", type}, {"id", id}}));
  }
  return stories;
}

}  // namespace

using namespace DataManager;

void ScenarioReadApi::SetResponse(const Json& answer) {
  if (!Service<MasterData>().end_loadMasterData) return;  // the home answer that loads them will tell
  scenario_select_info().UpdateInfo(answer);
  mainScenarioShareRewardReceiveInfo() = MainScenarioShareRewardReceiveInfo(answer);
}

void ScenarioUnlockAPI::SetResponse(const Json& answer) {
  scenario_select_info().UpdateInfo(answer);
  Gains::TakeItems(answer);
}

std::string ScenarioFavoritesAPI::GetDataToSend() {
  // Copies, because the player may change more favourites while the request is under way.
  // SetResponse then settles just what was sent, and later changes go on waiting.
  added = scenario_favorites_info().addDict;
  deleted = scenario_favorites_info().deleteDict;
  Json body = Json::Object();
  if (!added.empty()) body.Set("scenarios_to_add", StoryList(added));
  if (!deleted.empty()) body.Set("scenarios_to_delete", StoryList(deleted));
  return body.Dump();
}

void ScenarioFavoritesAPI::SetResponse(const Json& answer) {
  scenario_favorites_info().ResetSaveDict(added, deleted);
  scenario_favorites_info().UpdateInfo(answer);
}

MainScenarioShareRewardReceiveApi::MainScenarioShareRewardReceiveApi(float part_id)
    : Endpoint("game/mainScenarioShareRewardReceive", {{"main_scenario_part_id", ToText(part_id)}}),
      part_id(part_id) {}

// The answer is not read; the part comes from the constructor's argument, kept as a number beside
// the text that was sent.
void MainScenarioShareRewardReceiveApi::SetResponse(const Json&) {
  mainScenarioShareRewardReceiveInfo().UpdateReceiveInfo(part_id);
}

StampRallyApi::StampRallyApi(bool getKey) : Endpoint("game/stampRally") {
  if (getKey) senddata.Set("info", true);
}

void StampRallyApi::SetResponse(const Json& answer) {
  // A missing list is read as empty, so each answer sets both lists anew.
  stamp_rally_info().SetAlreadyGetStampIds(answer.Get("info", std::vector<int>()));
  stamp_rally_info().SetNewStampIds(answer.Get("new", std::vector<int>()), /*by_reading=*/false);
}

}  // namespace velumen
