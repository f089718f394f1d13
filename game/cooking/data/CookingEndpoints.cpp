/*
 * Builds the bodies of the kitchen's requests and stores their answers in the player's data, where
 * the windows read them. Some answers replace a whole record, others just a part, so what an
 * answer doesn't touch stays as it was. Where levels may have changed, the tables' started lists
 * are refreshed last.
 */
#include "game/cooking/data/CookingEndpoints.h"

#include "game/core/endpoints/Gains.h"
#include "game/data/player/MyItem.h"
#include "game/data/player/cooking/PartyCookingInfo.h"
#include "game/data/player/stories/ScenarioSelectInfo.h"
#include "game/data/tables/characters/LoveTables.h"
#include "game/data/tables/cooking/CookingTables.h"

namespace velumen {
namespace {

void RefreshStartedLevels() {
  DataManager::loveLevelTable().RefreshStartedList();
  DataManager::love_reward_tabel().RefreshStartedDict();
  DataManager::cookware_level_table().RefreshStartedLevelInfo();
}

// Replaces the pot's state alone; the dish, the cookware and the affections of the party stay.
void TakePot(const Json& answer) {
  DataManager::party_mode_cooking_info().cookingData =
      PartyModeCookingData(answer["cooking_data_party_mode"]);
}

void TakePartyDish(const Json& answer) {
  DataManager::party_mode_cooking_info().result = PartyModeCookingResult(answer["cooking_result_party_mode"]);
}

}  // namespace

void CookingInfoApi::SetResponse(const Json& answer) {
  DataManager::cooking_info() = CookingInfo(answer);
  DataManager::my_item() = MyItem(answer);
  // Comes after the new data is stored, so that the lists are refreshed with it in place.
  RefreshStartedLevels();
}

CookingEndApi::CookingEndApi(Cooktool cooktool, std::span<const ItemID> item_ids, CookResult result,
                             CharaId select_char_id)
    : Endpoint("game/cookingEnd", {{"cookware_id", cooktool},
                                   {"ingredients", Json::Array()},
                                   {"success_rank", result},
                                   {"select_char_id", select_char_id}}) {
  for (const ItemID id : item_ids) {
    // Slots are filtered but not merged: 3036, 0, 3036 is sent as 3036 twice.
    if (id != ItemID{0}) senddata["ingredients"].Add(id);
  }
}

void CookingEndApi::SetResponse(const Json& answer) {
  DataManager::cooking_end_info() = CookingEndInfo(answer);
  RefreshStartedLevels();
}

void CookEatApi::SetResponse(const Json& answer) {
  Gains::TakeUserParams(answer);
  DataManager::eat_cooked_food_info() = EatCookedFoodInfo(answer);
  DataManager::scenario_select_info().UpdateAffectionInfo(answer);
  RefreshStartedLevels();
}

void CookingPartyModeInfoApi::SetResponse(const Json& answer) {
  // Replaces the whole party record, so references into the old cookingData or result must not be
  // relied on for their former values.
  DataManager::party_mode_cooking_info() = PartyModeCookingInfo(answer);
  DataManager::my_item().UpdateItemInfo(answer);
  DataManager::loveLevelTable().RefreshStartedList();
}

void CookingPartyModeCookwareBuy::SetResponse(const Json& answer) {
  TakePot(answer);
  DataManager::party_mode_cooking_info().cookwareInfo = PartyModeCookwareInfo(answer["cookware_party_mode"]);
  DataManager::my_item().UpdateItemInfo(answer);
  DataManager::party_mode_data().isCookwareAlreadyBought =
      answer.Get("cooking_party_mode_cookware_already_bought_flag", false);
}

CookingPartyModeStart::CookingPartyModeStart(const std::map<ItemID, int>& ingredients)
    : Endpoint("game/cookingPartyModeStart", {{"ingredients", Json::Object()}}) {
  // Keys of a JSON object are text, so two of item 3036 become "3036": 2.
  for (const auto& [id, count] : ingredients) senddata["ingredients"].Set(std::to_string(ToInt(id)), count);
}

void CookingPartyModeStart::SetResponse(const Json& answer) { TakePot(answer); }

// The pot, the finished dish and the guests' affections arrive together, so the result window can
// be filled without another request.
void CookingPartyModeEnd::SetResponse(const Json& answer) {
  TakePot(answer);
  TakePartyDish(answer);
  DataManager::party_mode_cooking_info().charAffectionDic = ReadAffections(answer, "cooking_char_affections");
}

// The pot's status isn't taken from this answer; PartyCookingResultWindow::Serve sets it to
// NotCooking after success.
void EatPartyModeCookedFood::SetResponse(const Json& answer) {
  Gains::TakeItems(answer);
  TakePartyDish(answer);
  DataManager::party_mode_eat_cooke_food_info() = PartyModeEatCookedFoodInfo(answer);
}

}  // namespace velumen
