/*
 * Carries the player from the title to the login. The title's answer leaves the service term in
 * `title_info`, where the sign-up reads it; the sign-up's answer brings the "uid" that is adopted
 * and saved. The login's answer then fills the player's type, the login offers and a select gacha
 * that is still open.
 */
#include "game/core/endpoints/LoginEndpoints.h"

#include "game/core/preferences/Preferences.h"
#include "game/core/start/DeviceData.h"
#include "game/core/start/Identity.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/player/cards/UserCharacterCardAlbum.h"
#include "game/data/player/daily/LoginOffers.h"
#include "game/data/player/daily/UnseenBonus.h"
#include "game/data/player/home/TitleInfo.h"
#include "game/data/player/shops/SelectGachaInfo.h"

namespace velumen {
namespace {

/// A select gacha that was drawn but not decided goes on after the login, with the card picked so far.
void ResumeSelectGacha(const Json& answer) {
  SelectGachaInfo& gacha = DataManager::select_gacha_info();
  // Read before the assignment below replaces the whole record. Without an open select gacha the
  // pick falls back to the default id.
  const CardId picked = gacha.isSelectGacha ? gacha.selectCardId : CardId{};
  gacha = SelectGachaInfo(answer, SelectGachaInfo::Scene::Title);
  gacha.selectCardId = picked;
  if (gacha.isSelectGacha) DataManager::user_card_album() = UserCharacterCardAlbum(answer);
}

}  // namespace

void TitleAPI::SetResponse(const Json& answer) { DataManager::title_info() = TitleInfo(answer); }

SignUpApi::SignUpApi(int birth_month, int birth_day, int gender_id, const std::string& first_name,
                     const std::string& last_name, const std::string& player_name, const std::string& did)
    : Endpoint("game/signup", {{"birth_month", birth_month},
                               {"birth_day", birth_day},
                               {"gender_id", gender_id},
                               {"first_name", first_name},
                               {"last_name", last_name},
                               {"player_name", player_name}}) {
  // Set before `AddDeviceMembers`, so that the members can already draw on it, and saved at once,
  // so that it is kept even if no answer comes.
  Util::SetDid(did);
  Util::Save();
  Util::AddDeviceMembers(senddata);
  const std::optional<ServiceTerm>& terms = DataManager::title_info().service_term;
  senddata.Set("service_term_id", terms ? Json(terms->id) : Json());
}

void SignUpApi::SetResponse(const Json& answer) {
  Util::AdoptAccount(answer["uid"].As<std::string>());
  Util::Save();
}

void LogInApi::SetResponse(const Json& answer) {
  PlayerMainInfo& player = DataManager::main_info();
  player.CheckOldPlayer(answer.Get("last_login_time", DateTime::Min()));
  player.user_type_code = answer.Get("user_type_code", player.user_type_code);

  const auto keep = [&]<class Record>(const char* key, Record& record) {
    // A key that is missing leaves the record as it was.
    if (const Json* offer = answer.Find(key)) record = Record(*offer);
  };
  LoginOffers& offers = DataManager::login_offers();
  keep("first_anniv_logbo", offers.anniv_logbo_info);
  keep("second_anniv_logbo", offers.anniv_2nd_logbo_info);
  const auto keep_until_seen = [&](const char* key, AnnivDayLoginBonusInfo& record, UnseenBonus unseen) {
    keep(key, record);
    if (const Json* offer = answer.Find(key)) {
      // An offer in the answer is also put aside. If the app is closed before the player sees it
      // and the next login's answer lacks the key, the copy put aside fills the record instead.
      unseen.Keep(*offer);
    } else if (const std::optional<Json> left = unseen.Take()) {
      record = AnnivDayLoginBonusInfo(*left);
    }
  };
  keep_until_seen("third_anniv_logbo", offers.anniv_3rd_logbo_info, kUnseenThirdAnniversary);
  keep_until_seen("fourth_anniv_logbo", offers.anniv_4th_logbo_info, kUnseenFourthAnniversary);
  ResumeSelectGacha(answer);
  keep("login_bonus_selections", offers.selection_login_bonus_info);
}

}  // namespace velumen
