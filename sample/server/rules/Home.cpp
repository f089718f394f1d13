// Everything the player has, as time has left it; and the profile.

#include <algorithm>

#include "sample/server/Calendar.h"
#include "sample/server/Rules.h"
#include "sample/server/rules/loginbonus/Bonuses.h"

namespace velumen::sample {
namespace {

void NoteTutorials(const Json& body, const Account& account) {
  const auto raise = [&](const char* flag, const char* status, TutorialStatus to) {
    if (body.Get(flag, false))
      account.User().Set(status, std::max(to, account.User().Get(status, TutorialStatus::Begun)));
  };
  raise("finish_ikusei_tutorial_flag", "force_tutorial_status", TutorialStatus::AfterFirstRun);
  raise("finish_forced_tutorial_flag", "force_tutorial_status", TutorialStatus::End);
  raise("finish_individual_ikusei_tutorial_flag", "ikusei_tutorial_status", TutorialStatus::End);
  raise("finish_mission_tutorial_flag", "mission_tutorial_status", TutorialStatus::End);
  Json::ItemList& finished = account.record["individual_tutorials"].Items();
  for (Json kind : body.Get("finished_individual_tutorials", std::vector<int>())) {
    if (std::ranges::find(finished, kind) == finished.end()) finished.push_back(kind);
  }
}

bool IsOver(const Json& thing, const char* end, DateTime now) {
  return thing.Get(end, DateTime::Max()) <= now;
}

/// The world stays in season: its news are fresh and its campaigns run, on whatever day it is played.
void BeginDay(Call& call) {
  const Account account = call.Player();
  const DateTime now = call.now;
  const Json fresh = account.FreshHome();
  for (const char* key : {"news", "news_banners", "home_banners", "mission_stages"})
    account.Home().Set(key, fresh[key]);
  // A newcomer gets what is on for everybody once he has been shown round.
  const bool is_shown_round =
      account.User().Get("force_tutorial_status", TutorialStatus::Begun) == TutorialStatus::End;
  const Json season = is_shown_round ? SampleAnswer("home", now).value() : fresh;
  for (const char* key : {"campaigns", "campaign_page_titles", "home_news_images"}) {
    if (season.Has(key)) account.Home().Set(key, season[key]);
  }
  Json& user = account.User();
  user.Set("items_end_time", fresh["user"]["items_end_time"]);
  std::erase_if(user["items_end_time"].Members(), [&](const Json::Member& item) {
    const bool has_expired = item.value.As<DateTime>() <= now;
    if (has_expired) user["items"].Remove(item.key);
    return has_expired;
  });
}

void ForgetWhatIsToldOnce(Json& home) {
  for (const char* key : {"login_bonus", "!title", "!task"}) home.Remove(key);
  for (const char* key :
       {"main_scenario_compensation", "exchange_item_info", "rovora_explore_reward", "rovora_epilogue_id"}) {
    home["user"].Remove(key);
  }
  home["user"]["params"].Remove("max_chara_slot_present");
}

void Home(Call& call) {
  const Account account = call.Player();
  NoteTutorials(call.body, account);
  AddLoginBonus(call);
  call.ledger.Params();

  Json& home = account.Home();
  if (home.Has("disaster") && IsOver(home["disaster"], "limit_time", call.now)) home.Remove("disaster");
  call.answer = home;
  ForgetWhatIsToldOnce(home);
}

void UpdateProfile(Call& call) {
  Json& data = call.Player().User()["data"];
  for (const auto& [key, value] : call.body.Members()) {
    const bool is_the_servers =
        key == "friend_id" || key == "play_start_day" || key.starts_with("transfer_") || key == "auth";
    if (is_the_servers || !data.Has(key)) continue;
    if (value.IsText() != data[key].IsText() || value.IsInt() != data[key].IsInt() ||
        value.IsBool() != data[key].IsBool()) {
      throw Refusal{Status::BadRequest};
    }
    data.Set(key, value);
  }
  call.answer.Set("user_data", data);
}

const Rules registered{
    EachDay(BeginDay),
    {"game/home", Home, Rule::kOwnAnswer},
    {"game/profileUpdate", UpdateProfile, Rule::kOwnAnswer},
};

}  // namespace
}  // namespace velumen::sample
