#pragma once

#include <optional>

#include "engine/values/DateTime.h"
#include "game/core/requests/Endpoint.h"
#include "game/core/requests/Traits.h"
#include "game/data/DataManager.h"
#include "game/data/Ids.h"

namespace velumen {

// For the developers' tools; a server for players refuses them. What most of them give shows with the next
// home answer.

// ---- Things ----

struct CheatItem : Endpoint {
  CheatItem() : Endpoint("debug/addAllItem") {}
};

struct CheatAddAnyItem : Endpoint {
  CheatAddAnyItem(int id, int count)
      : Endpoint("debug/addItem", {{"items", Json::Object({{std::to_string(id), count}})}}) {}
};

struct CheatCard : Endpoint {
  explicit CheatCard(int id) : Endpoint("debug/addCharacterCards", {{"cards", std::vector{id}}}) {}
};

/// Mini characters. What is left empty or 0 the server chooses.
struct CheatMini : Endpoint {
  static constexpr int kRandom = -1;

  struct Wish {
    bool all = false;  ///< one of each, and nothing else counts
    int id = kRandom;
    int count = 1;
    std::vector<int> paramArray;
    int leaderLv = 0;
    int missionSkillLv = 0;
    std::vector<bool> acquiredPositions;
    std::vector<int> acquiredCharacteristicIds;
  };

  explicit CheatMini(const Wish& wish);
};

/// Without an id, all of them.
struct CheatBackground : Endpoint {
  explicit CheatBackground(std::optional<BackgroundId> id = std::nullopt)
      : Endpoint("debug/addBackground", {{"background_id", id ? Json(*id) : Json()}}) {}
};

struct CheatAddRankExp : Endpoint {
  explicit CheatAddRankExp(int exp) : Endpoint("debug/addRankExp", {{"exp", exp}}) {}
};

struct MaximizeCardAndCharSlotApi : Endpoint {
  MaximizeCardAndCharSlotApi() : Endpoint("debug/maximizeCardAndCharSlot") {}
};

// ---- Stories and stages ----

struct CheatAllUnlock : Endpoint {
  CheatAllUnlock() : Endpoint("debug/scenarioDebug") {}
};

struct OpenAffectionScenarioAPI : Endpoint {
  OpenAffectionScenarioAPI() : Endpoint("debug/openAffectionScenario") {}
};

struct CheatCharaSubEpiAll : Endpoint {
  CheatCharaSubEpiAll() : Endpoint("debug/openCharEpiAll") {}
};

struct DebugAddScenarioFavoritesAPI : Endpoint {
  explicit DebugAddScenarioFavoritesAPI(int add) : Endpoint("debug/addScenarioFavorites", {{"count", add}}) {}
  void SetResponse(const Json& answer) override;
};

struct DebugResetScenarioFavoritesAPI : Endpoint {
  DebugResetScenarioFavoritesAPI() : Endpoint("debug/resetScenarioFavorites") {}
  void SetResponse(const Json& answer) override;
};

struct ChaetStageChance : Endpoint {
  ChaetStageChance() : Endpoint("debug/cheatStageChance") {}
};

// ---- The wizards' house ----

struct ChangeCharHungryAPI : Endpoint {
  ChangeCharHungryAPI() : Endpoint("debug/changeCharHungry") {}
};

struct CheatResetItemMark : Endpoint {
  CheatResetItemMark() : Endpoint("debug/resetItemMark") {}
  void SetResponse(const Json& answer) override;
};

struct MaximizeUnderstandingResetAPI : Endpoint {
  MaximizeUnderstandingResetAPI() : Endpoint("debug/maximizeUnderstandingReset") {}
};

struct ChangeUnderstandingCountAPI : Endpoint {
  ChangeUnderstandingCountAPI(int char_id, int count)
      : Endpoint("debug/changeUnderstandingCount", {{"char_id", char_id}, {"count", count}}) {}
};

// ---- Past the tutorials ----

struct FinishPracticeGroundTutorial : Endpoint {
  FinishPracticeGroundTutorial() : Endpoint("debug/finishPracticeGroundTutorial") {}
  void SetResponse(const Json& answer) override;
};

struct FinishNewComerTasks : Endpoint {
  FinishNewComerTasks() : Endpoint("debug/finishNewComerTasks") {}
};

struct FinishWizardsHouseTutorialAPI : Endpoint {
  FinishWizardsHouseTutorialAPI() : Endpoint("debug/finishWizardsHouseTutorial") {}
};

struct FinishCookingTutorialAPI : Endpoint {
  FinishCookingTutorialAPI() : Endpoint("debug/finishCookingTutorial") {}
};

// ---- The servers themselves ----

/// A line for the sandbox server's log.
struct LogAPI : Endpoint {
  explicit LogAPI(const std::string& message) : Endpoint("extra/sandbox/log", {{"message", message}}) {}
};

/// Fetches credentials for the content storage into the `ProtectedPreferences`. They must never be logged.
struct S3SecretAPI : Endpoint, dont_check_api, dont_show_popup_api {
  S3SecretAPI() : Endpoint("debug/getAuthToken") {}
  void SetResponse(const Json& answer) override;
};

namespace DataManager {
/// When those run out.
inline DateTime& s3TokenExpirationTime() { return Record<DateTime, S3SecretAPI>(); }
}  // namespace DataManager

}  // namespace velumen
