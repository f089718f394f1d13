/*
 * Carries the server's answers about exploring over into the player's records. Saving a party,
 * starting and stopping take the slot from the data that was sent, since the handlers get it from
 * there and not from the answer. Collecting touches the most: the result for the result screen,
 * the collection count, items, presents, sympathy and tasks.
 */
#include "game/rovora/explore/ExploreEndpoints.h"

#include "game/core/endpoints/Gains.h"
#include "game/data/AnswerReaders.h"
#include "game/data/player/MyItem.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/rovora/beast/BeastContactEndpoints.h"
#include "game/rovora/state/EventRovoraEventInfo.h"

namespace velumen {

// The two sympathy values fall back to 0 when the answer lacks them; the other values are read
// without a default.
RovoraExploreResultInfo::RovoraExploreResultInfo(const Json& answer)
    : info{.mp_boost_flag = answer.Get<bool>("mp_boost_flag"),
           .user_rank_exp = answer.Get<int>("user_rank_exp"),
           .rovora_key_count = answer.Get<int>("rovora_key_count"),
           .drop_items = {},
           .before_sympathy_exp = answer.Get("before_sympathy_exp", 0),
           .after_sympathy_exp = answer.Get("after_sympathy_exp", 0)} {
  for (const Json& drop : answer["drop_items"].Items())
    info.drop_items.push_back(DataManager::ParseRewardInfo(drop));
}

// The answer is not used: once the request has succeeded, the party that was sent becomes the
// recorded one.
void RovoraExplorePartyUpdateAPI::SetResponse(const Json&) {
  DataManager::eventRovoraEventInfo().UpdateRovoraExplorePartyInfo(
      senddata.Get<int>("slot_id"), senddata.Get<std::vector<int>>("explore_party"));
}

// The finish time is the server's, so the device does not reckon it from its own clock; slot,
// duration and boost are those of the request.
void RovoraExploreStartAPI::SetResponse(const Json& answer) {
  DataManager::main_info().UpdateParamData(answer["user"]["params"]);
  DataManager::eventRovoraEventInfo().UpdateRovoraExploreSlotFinishTime(
      senddata.Get<int>("slot_id"), senddata.Get<int>("slot_time_no"), senddata.Get<bool>("mp_boost_flag"),
      answer.Get<DateTime>("explore_finish_time"));
}

void RovoraExploreStopAPI::SetResponse(const Json&) {
  DataManager::eventRovoraEventInfo().RemoveRovoraExploreSlotFinishTime(senddata.Get<int>("slot_id"));
}

// Unlike stopping, this leaves the slot's finish time in place. It does raise the slot's
// collection count by one, which lowers what ExploreSlot::CollectionsLeft returns.
void RovoraExploreEndAPI::SetResponse(const Json& answer) {
  RovoraInfo& tower = DataManager::rovora_info();
  DataManager::main_info().UpdateParamData(answer["user"]["params"]);
  DataManager::rovoraExploreResultInfo() = RovoraExploreResultInfo(answer);
  tower.AddExploreGetRewardCount(senddata.Get<int>("slot_id"));
  DataManager::my_item().UpdateItemInfo(answer["user"]);
  Gains::TakePresents(answer, {"box_presents", "item_max_presents"});
  // Looks for the key itself rather than using the parsed result, where a missing value has become
  // 0 and would overwrite the current sympathy.
  if (const Json* trust = answer.Find("after_sympathy_exp")) tower.ReflectCurrentSympathy(trust->As<int>());
  tower.TaskUpdate(answer);
}

}  // namespace velumen
