/*
 * Fills the bodies of the developers' requests that take more than a line, and stores the few
 * answers that change something on the device at once. Scenario favorites, the house and the
 * storage credentials each go to their own shared record.
 */
#include "game/core/endpoints/DebugEndpoints.h"

#include "engine/storage/Preferences.h"
#include "engine/values/Random.h"
#include "game/data/ServerClock.h"
#include "game/data/player/house/WizardsHouseInfo.h"
#include "game/data/player/stories/ScenarioFavoritesInfo.h"
#include "game/data/tables/missions/MissionCharacterTable.h"

namespace velumen {
namespace {

constexpr int kCredentialMinutes = 45;

// 0 and below become null, which leaves the choice to the server; the overload below does the same
// for an empty list.
Json OrNull(int level) { return level > 0 ? Json(level) : Json(); }

template <class T>
Json OrNull(const std::vector<T>& values) {
  return values.empty() ? Json() : Json(values);
}

Json WishedMini(int id, const CheatMini::Wish& wish) {
  return Json::Object({{"mission_char_id", id},
                       {"basic_params", OrNull(wish.paramArray)},
                       {"leader_skill_lv", OrNull(wish.leaderLv)},
                       {"mission_skill_lv", OrNull(wish.missionSkillLv)},
                       {"acquired_positions", OrNull(wish.acquiredPositions)},
                       {"acquired_characteristics", OrNull(wish.acquiredCharacteristicIds)}});
}

}  // namespace

using namespace DataManager;

CheatMini::CheatMini(const Wish& wish) : Endpoint("debug/addMissionChar") {
  const int biggest = mission_character_table().GetBiggestCardId();
  Json& minis = senddata.Set("mission_chars", Json::Array());
  if (wish.all) {
    // The empty wish makes every field but the id null, so levels given along with `all` are
    // dropped.
    for (int id = 1; id <= biggest; ++id) minis.Add(WishedMini(id, {}));
    return;
  }
  // The draw is made anew for each piece, so a `count` of 2 can give ids 5 and 9. A `count` of 0
  // sends an empty list.
  for (int i = 0; i < wish.count; ++i)
    minis.Add(WishedMini(wish.id == kRandom ? Service<Random>().Range(1, biggest) : wish.id, wish));
}

void DebugAddScenarioFavoritesAPI::SetResponse(const Json& answer) {
  scenario_favorites_info().UpdateInfo(answer);
}

void DebugResetScenarioFavoritesAPI::SetResponse(const Json& answer) {
  scenario_favorites_info().UpdateInfo(answer);
}

void CheatResetItemMark::SetResponse(const Json& answer) { wizards_house_info().UpdateItemMarks(answer); }

// The answer is not read; that it came is enough to set the status.
void FinishPracticeGroundTutorial::SetResponse(const Json&) {
  wizards_house_info().UpdateTutorialStatus(IndoorTrainingTutorialStatus::Finish);
}

void S3SecretAPI::SetResponse(const Json& answer) {
  ProtectedPreferences& store = Service<ProtectedPreferences>();
  store.SetText("AWSSessionToken", answer.Get<std::string>("st"));
  store.SetText("AWSAccessKey", answer.Get<std::string>("aki"));
  store.SetText("AWSSecretKey", answer.Get<std::string>("sak"));
  store.Save();
  // Counted from the server's time when the answer is taken in: at 12:00 this stores 12:45.
  s3TokenExpirationTime() = GetAcutalServerTime().AddMinutes(kCredentialMinutes);
}

}  // namespace velumen
