/*
 * Builds the requests that save parts of the profile or refill a gauge, and carries their answers
 * into the player's data. The three profile constructors post to one path, each with its own
 * members alone, so a birthday goes out without the names. Their shared answer updates `main_info`
 * and at times the purchase allowance. A recovery is made by one of three factories, and its
 * answer brings the new gauges to `main_info` and the items to `Gains`.
 */
#include "game/core/endpoints/ProfileEndpoints.h"

#include "engine/values/Format.h"
#include "game/core/endpoints/Gains.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/player/shops/PurchaseAllowance.h"

namespace velumen {
namespace {

constexpr const char* kProfileUpdate = "game/profileUpdate";

// Sent as the request's `type`, so the order counts: 1 for items, 2 for MP, 3 for TP.
enum class Recovery { Items = 1, Mp, Tp };

}  // namespace

ProfileUpdateApi::ProfileUpdateApi() : Endpoint(kProfileUpdate) {
  const PlayerMainInfo& player = DataManager::main_info();
  senddata = Json::Object({{"first_name", player.FirstName},
                           {"last_name", player.LastName},
                           {"player_name", player.NickName},
                           {"comment", player.comment},
                           {"title_id", player.title_id},
                           {"title_id2", player.title_id2},
                           {"gender_id", player.gender_id},
                           {"background_id", player.background_id},
                           {"bgm_id", player.bgm_id},
                           {"card_auto_lock", player.card_auto_lock},
                           {"card_auto_lock_new", player.card_auto_lock_new},
                           {"card_auto_lock_rarity", player.card_auto_lock_rarity}});
}

ProfileUpdateApi::ProfileUpdateApi(BackgroundId background_id, int card_row_id, PhonographId voice_id)
    : Endpoint(kProfileUpdate, {{"phonograph_background_id", background_id},
                                {"phonograph_card_row_id", card_row_id},
                                {"phonograph_voice_id", voice_id}}) {}

// The parts are joined without padding: 2001, 5 and 6 give "2001-5-6".
ProfileUpdateApi::ProfileUpdateApi(int year, int month, int day)
    : Endpoint(kProfileUpdate, {{"purchase_birthdate", Format("{0}-{1}-{2}", year, month, day)}}) {}

void ProfileUpdateApi::SetResponse(const Json& answer) {
  DataManager::main_info().UpdateUserData(answer["user_data"]);
  // Only an answer that has `credit` touches the allowance; after any other it stays as it was.
  if (answer.Find("credit")) DataManager::purchase_allowance().UpdateCredit(answer);
}

StaminaRecoverApi StaminaRecoverApi::WithItems(ItemID id, int count) {
  return StaminaRecoverApi{{"type", Recovery::Items}, {"item", id}, {"count", count}};
}

StaminaRecoverApi StaminaRecoverApi::OfMp(int mp_count) {
  return StaminaRecoverApi{{"type", Recovery::Mp}, {"mp", mp_count}};
}

StaminaRecoverApi StaminaRecoverApi::OfTp() { return StaminaRecoverApi{{"type", Recovery::Tp}}; }

void StaminaRecoverApi::SetResponse(const Json& answer) {
  DataManager::main_info().UpdateParamData(answer["params"]);
  Gains::TakeItems(answer);
}

}  // namespace velumen
