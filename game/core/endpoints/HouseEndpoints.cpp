/*
 * Lays the answers from the wizards' house into its records. An answer that describes a whole page
 * replaces the record with a new one, while the answer to a single act updates the record that is
 * there and so builds on what the page brought. Items and overflow go through `Gains`.
 */
#include "game/core/endpoints/HouseEndpoints.h"

#include "game/core/endpoints/Gains.h"
#include "game/data/player/house/BookInfo.h"
#include "game/data/player/house/PhonographVoiceInfo.h"
#include "game/data/player/house/RoomCharaInfo.h"
#include "game/data/player/house/RoomNewRewardInfo.h"
#include "game/data/player/house/SageReportInfo.h"
#include "game/data/player/house/WizardsHouseInfo.h"
#include "game/data/tables/characters/LoveTables.h"

namespace velumen {
namespace {

using namespace DataManager;

void TakeCountOfPeriod(const Json& answer) {
  // A missing count becomes 0; the old one does not stay.
  room_chara_info().understanding_count_per_period = answer.Get("understanding_count_per_period", 0);
}

}  // namespace

WizardsHouseInfoAPI::WizardsHouseInfoAPI(int tutorial_status) : Endpoint("game/wizardsHouseInfo") {
  // Status 0 is left out of the request altogether, not sent as a number.
  if (tutorial_status != 0) senddata.Set("current_tutorial_status", tutorial_status);
}

void WizardsHouseInfoAPI::SetResponse(const Json& answer) { wizards_house_info() = WizardsHouseInfo(answer); }

void TapItemMarkAPI::SetResponse(const Json& answer) {
  wizards_house_info().UpdateItemMarks(answer);
  wizards_house_info().UpdateUnderstandingResetCount(answer);
  // The new stock is taken before `TellOverflow` may open its dialog about what did not fit.
  Gains::TakeItems(answer);
  Gains::TellOverflow(answer);
}

void WizardRoomInfoAPI::SetResponse(const Json& answer) {
  room_chara_info() = RoomCharaInfo(answer);
  room_new_reward_info() = RoomNewRewardInfo(answer);
  phonographVoiceInfo() = PhonographVoiceInfo(answer);
}

void UpUnderstandingAPI::SetResponse(const Json& answer) {
  room_chara_info().UpdateRoomCharaInfo(answer);
  Gains::TakeItems(answer);
  // The house's tutorial is kept outside the room's record, so a touch in a room has to update
  // both.
  wizards_house_info().UpdateTutorialStatus(answer);
  Gains::TellOverflow(answer);
  TakeCountOfPeriod(answer);
}

void UpUnderstandingWithItemAPI::SetResponse(const Json& answer) {
  room_chara_info().UpdateRoomCharaInfoByDroplet(answer);
  Gains::TakeItems(answer);
}

void ResetUnderstandingAPI::SetResponse(const Json& answer) {
  wizards_house_info().UpdateUnderstandingResetCount(answer);
  TakeCountOfPeriod(answer);
}

ChangeCostumeAPI::ChangeCostumeAPI(CharaId chara_id, CardId card_id, CostumeId costume_id)
    : Endpoint("game/changeCostume", {{"char_id", chara_id}}) {
  // Just one of the two members is sent. When a card is given, `costume_id` is ignored.
  card_id != CardId::none ? senddata.Set("card_id", card_id) : senddata.Set("costume_id", costume_id);
}

void ChangeCostumeAPI::SetResponse(const Json& answer) { room_chara_info().UpdateRoomCharaInfo(answer); }

void phonographUnlockVoice::SetResponse(const Json& answer) {
  Gains::TakeItems(answer);
  phonographVoiceInfo().UpdatePhonographVoiceInfo(answer);
}

void phonographFavorites::SetResponse(const Json& answer) { phonographVoiceInfo().UpdateFavorite(answer); }

void SageBookInfoAPI::SetResponse(const Json& answer) { book_info() = BookInfo(answer); }

void OpenSageBookTextApi::SetResponse(const Json& answer) { book_info().UpdateBookInfo(answer); }

void SageReportInfoAPI::SetResponse(const Json& answer) {
  // Refreshed before the report is built, so that whatever reads the table from then on finds the
  // current list.
  loveLevelTable().RefreshStartedList();
  sageReportInfo() = SageReportInfo(answer);
}

}  // namespace velumen
