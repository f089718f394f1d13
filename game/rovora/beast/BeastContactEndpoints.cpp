/*
 * Reads the server's answers about the beast and brings them into the player's data. Using an item
 * takes effect as soon as the answer is here, while the answer to a command is mostly kept as a
 * record for later. Both kinds share the reading of state and item counts through the base record.
 */
#include "game/rovora/beast/BeastContactEndpoints.h"

#include "game/core/endpoints/Gains.h"
#include "game/data/AnswerReaders.h"
#include "game/data/LooseJson.h"
#include "game/data/player/MyItem.h"

namespace velumen {

RovoraBeastInteractionRecoverInfo::RovoraBeastInteractionRecoverInfo(const Json& answer)
    : rovora_common(RovoraCommon::Read(answer["rovora_common"])),
      beast_interaction_data(BeastInteractionData::Read(answer["beast_interaction_data"])) {
  // Keys in JSON are text, so each is wrapped as a value again for `LooseInt` to read: "12"
  // becomes item 12.
  for (const auto& [id, count] : answer["items"].Members())
    items[ItemID{LooseInt(Json(id))}] = LooseInt(count);
}

RovoraBeastInteractionDoCommandInfo::RovoraBeastInteractionDoCommandInfo(const Json& answer)
    : RovoraBeastInteractionRecoverInfo(answer),
      before_sympathy_exp(LooseInt(answer["before_sympathy_exp"])),
      after_sympathy_exp(LooseInt(answer["after_sympathy_exp"])),
      beast_response_id(LooseInt(answer["beast_response_id"])) {
  for (const Json& present : DataManager::OptionalItems(answer, "present_items"))
    present_item.push_back(
        {RewardType{LooseInt(present["type"])}, LooseInt(present["id"]), LooseInt(present["count"])});
}

RovoraBeastInteractionDoCommandApi::RovoraBeastInteractionDoCommandApi(int command_id, ItemID food)
    : Endpoint("game/rovoraBeastInteractionCommand") {
  // Only what was chosen is sent: a command of 0 or less is left out, and so is `kNoFood`.
  if (command_id > 0) senddata.Set("command_id", command_id);
  if (food != kNoFood) senddata.Set("item_id", food);
}

void RovoraBeastInteractionDoCommandApi::SetResponse(const Json& answer) {
  // Reading comes first, so an exception in it leaves the player's data as it was.
  RovoraBeastInteractionDoCommandInfo info(answer);
  Gains::TakePresents(answer, {"box_presents", "item_max_presents"});
  DataManager::rovora_info().TaskUpdate(answer);
  DataManager::rovora_beast_interaction_command_info() = std::move(info);
}

void BeastItemEndpoint::SetResponse(const Json& answer) {
  const RovoraBeastInteractionRecoverInfo info(answer);
  // The counts are totals and replace the old ones: with 5 held and 3 in the answer, 3 remain.
  for (const auto& [id, count] : info.items) DataManager::my_item().SetItemCount(id, count);
  DataManager::rovora_info().rovora_common = info.rovora_common;
  DataManager::rovora_info().beast_interaction_data = info.beast_interaction_data;
}

}  // namespace velumen
