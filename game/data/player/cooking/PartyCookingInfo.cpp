/*
 * Takes the party mode's state out of each home answer and holds it in records that are replaced
 * as a whole, so nothing from an earlier answer lingers. The listener at the top starts this; the
 * constructors below it then read the pot, the finished dish, the cookware limits and the
 * affections. The outcome of a party meal has a separate record, read from its own answer with the
 * same affection reader.
 */
#include "game/data/player/cooking/PartyCookingInfo.h"

#include "engine/values/Json.h"
#include "engine/values/OrderedMap.h"
#include "engine/values/Strings.h"
#include "game/data/AnswerReaders.h"
#include "game/data/LooseJson.h"
#include "game/data/player/PlayerEvents.h"
#include "game/data/tables/Period.h"

namespace velumen {
namespace {

// A namespace-scope object, so it is set up without a call from elsewhere; its callback subscribes
// to the home answer.
const PlayerEvents::Listener party_listener([](PlayerEvents& events) {
  events.OnHomeAnswer.Add(&events, [](const Json& answer) {
    const Json& user = answer["user"];
    DataManager::party_mode_data() = {user.Get("cooking_party_mode_released_flag", false),
                                      user.Get("cooking_party_mode_cookware_already_bought_flag", false)};
    DataManager::party_mode_cooking_info() = PartyModeCookingInfo(user);
  });
});

}  // namespace

PartyModeCookingData::PartyModeCookingData(const Json& data)
    : status(data.Get("status", PartyModeStatus::NotCooking)),
      cookwareId(data.Get("cookware_id", 0)),
      enduranceValue(data.Get("endurance_value", 0)),
      startTime(data.Get("start_time", DateTime::Min())),
      endTime(data.Get("finish_time", DateTime::Max())) {}

PartyModeCookingResult::PartyModeCookingResult(const Json& data)
    : foodId(data.Get("food_id", FoodId{})),
      foodTaste(data.Get("food_taste", Taste{})),
      foodCount(data.Get("food_count", 0)) {}

PartyModeCookwareInfo::PartyModeCookwareInfo(const Json& list) {
  // Null is accepted as an empty list, and every limit is then 0.
  if (list.IsNull()) return;
  for (const Json& each : list.Items()) dic.emplace(each.Get("item_id", ItemID{}), each.Get("limit", 0));
}

int PartyModeCookwareInfo::GetBuyLimit(ItemID id) const { return FindOr(dic, id); }

// The member names are wizard ids as text, such as "3" for CharaId 3. A missing member gives an
// empty map.
Affections ReadAffections(const Json& holder, std::string_view key) {
  Affections affections;
  for (const auto& [chara, value] : DataManager::OptionalMembers(holder, key))
    affections.emplace(CharaId{ParseInt(chara)}, LooseInt(value));
  return affections;
}

PartyModeCookingInfo::PartyModeCookingInfo(const Json& data)
    : charAffectionDic(ReadAffections(data, "cooking_char_affections")),
      maxUpInfo(data),
      helpFlag(data.Get("cooking_party_mode_help_flag", false)) {
  // Each part is optional, and one that is absent keeps its default, which for the pot is
  // NotCooking.
  if (const Json* pot = data.Find("cooking_data_party_mode")) cookingData = PartyModeCookingData(*pot);
  if (const Json* dish = data.Find("cooking_result_party_mode")) result = PartyModeCookingResult(*dish);
  if (const Json* limits = data.Find("cookware_party_mode")) cookwareInfo = PartyModeCookwareInfo(*limits);
}

bool PartyModeCookingInfo::IsFinish() const {
  // The status is asked first, so an idle pot is never finished, whatever its end time says.
  return cookingData.status != PartyModeStatus::NotCooking && HasPassed(cookingData.endTime);
}

PartyModeEatCookedFoodInfo::PartyModeEatCookedFoodInfo(const Json& answer)
    : beforeAffectionsDic(ReadAffections(answer, "before_affections")),
      afterAffectionsDic(ReadAffections(answer, "after_affections")),
      unlockedAffectionScenarioIds(OptionalLooseInts(answer, "unlocked_affection_scenario_ids")),
      unreadAffectionScenarioIds(OptionalLooseInts(answer, "unread_affection_scenario_ids")) {
  // One list of voices for each wizard, again with the id as the member name.
  for (const auto& [chara, voices] : DataManager::OptionalMembers(answer, "unlock_voice_ids"))
    unlockVoiceIds.emplace(CharaId{ParseInt(chara)}, LooseInts<PhonographId>(voices));
}

}  // namespace velumen
