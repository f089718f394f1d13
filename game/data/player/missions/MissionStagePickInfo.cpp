/*
 * Describes the field of a battle. Of reads it from an answer, for instance the "evaluation" of a
 * disaster; the other methods derive from it the trait that counts most and the name of the
 * background picture. They change nothing.
 */
#include "game/data/player/missions/MissionStagePickInfo.h"

#include "engine/values/Json.h"
#include "game/data/tables/cards/CharacteristicTable.h"

namespace velumen {

MissionStagePickInfo MissionStagePickInfo::Of(const Json& data) {
  MissionStagePickInfo stage{.weather = data.Get<int>("weather"),
                             .place = data.Get<int>("place"),
                             .hint_id = data.Get<int>("hint_id")};
  // Without this key the five zeros of the default stay.
  stage.magnification = data.Get("magnification", stage.magnification);
  if (const Json* traits = data.Find("characteristic")) {
    for (const Json& trait : traits->Items()) {
      stage.evaluationCharacteristics.push_back({trait.Get<CharacteristicId>("characteristic_id"),
                                                 trait.Get<int>("param"), trait.Get<int>("score")});
    }
  }
  return stage;
}

int MissionStagePickInfo::GetHighScoreCharacteristic() const {
  constexpr int kOfAnEvent = 6;
  // The smaller pair is the better one: the negated score puts the highest first, and equal scores
  // go to the lower id. With 30 points each, id 3 beats id 7.
  const auto rank = [](const EvaluationCharacteristic& trait) {
    return std::pair(-trait.score, trait.tokusei_id);
  };
  const EvaluationCharacteristic* best = nullptr;
  for (const EvaluationCharacteristic& trait : evaluationCharacteristics) {
    if (static_cast<int>(DataManager::characteristic_table().GetInfo(trait.tokusei_id).type) == kOfAnEvent)
      continue;
    if (!best || rank(trait) < rank(*best)) best = &trait;
  }
  return best ? ToInt(best->tokusei_id) : -1;
}

std::string MissionStagePickInfo::GetBGName() const {
  constexpr const char* kPlaces[] = {"ruin",   "cave",        "cemetery", "woods",
                                     "meadow", "riverbridge", "lake",     "church"};
  constexpr int kPictureOfWeather[] = {4, 1, 5, 6, 7, 8, 9, 10, 11};
  // Place 7 and weather 6 give "lake_bg_8". Numbers out of range fall back separately, so 0 and 0
  // give "church_bg_1".
  return std::string(place >= 1 && place <= 8 ? kPlaces[place - 1] : "church") + "_bg_" +
         std::to_string(weather >= 1 && weather <= 9 ? kPictureOfWeather[weather - 1] : 1);
}

}  // namespace velumen
