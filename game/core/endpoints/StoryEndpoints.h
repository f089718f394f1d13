#pragma once

#include "engine/objects/Callback.h"
#include "game/core/requests/Endpoint.h"
#include "game/core/requests/Traits.h"
#include "game/data/StoryType.h"
#include "game/data/player/stories/ScenarioFavoritesInfo.h"

namespace velumen {

/// Asks whether a story that is open only for a time may still be read.
class CheckScenarioReadApi : public Endpoint {
 public:
  CheckScenarioReadApi(StoryType story_type, int story_id, Callback<bool> callback)
      : Endpoint("game/checkScenarioRead", {{"type", story_type}, {"id", story_id}}),
        callback(std::move(callback)) {}
  void SetResponse(const Json& answer) override { callback(answer.Get<bool>("ok")); }

 private:
  Callback<bool> callback;
};

/// It has been read to its end.
struct ScenarioReadApi : Endpoint {
  ScenarioReadApi(StoryType story_type, int story_id)
      : Endpoint("game/scenarioRead", {{"type", story_type}, {"id", story_id}}) {}
  void SetResponse(const Json& answer) override;
};

/// Opens a story with keys; with `isAll`, `id` names a whole chapter.
struct ScenarioUnlockAPI : Endpoint {
  ScenarioUnlockAPI(StoryType type, int id, bool isAll)
      : Endpoint("game/scenarioUnlock", {{"type", type}, {isAll ? "chapter_id" : "scenario_id", id}}) {}
  void SetResponse(const Json& answer) override;
};

/// Sends the changes that wait in `scenario_favorites_info`. They wait until the answer is here.
struct ScenarioFavoritesAPI : Endpoint, dont_show_popup_api {
  ScenarioFavoritesAPI() : Endpoint("game/scenarioFavorites") {}
  std::string GetDataToSend() override;
  void SetResponse(const Json& answer) override;
  void OnFailure() override { ++DataManager::scenario_favorites_info().failures; }

 private:
  ScenarioFavoritesInfo::Changes added, deleted;  // as they were sent
};

/// The player has shared a part of the main story: 1, 1.5, 2 …
class MainScenarioShareRewardReceiveApi : public Endpoint {
 public:
  explicit MainScenarioShareRewardReceiveApi(float part_id);
  void SetResponse(const Json& answer) override;

 private:
  float part_id;
};

struct StampRallyApi : Endpoint {
  /// With `getKey` it asks for all stamps.
  explicit StampRallyApi(bool getKey);
  /// The player has seen these pages.
  explicit StampRallyApi(const std::vector<int>& readPageIds) : StampRallyApi(false) {
    senddata.Set("page_ids", readPageIds);
  }
  void SetResponse(const Json& answer) override;
};

}  // namespace velumen
