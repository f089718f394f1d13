// Everything the player has, as time has left it; and the profile.

#include <algorithm>

#include "sample/server/Calendar.h"
#include "sample/server/Rules.h"

namespace velumen::sample {
namespace {

constexpr int kFullMp = 5;
constexpr int kMinutesATp = 5, kMinutesAnMp = 60;

/// One point every so many minutes, up to `full`.
void Recover(Json& params, const char* points, const char* next_time, int minutes, int full, DateTime now) {
  if (!params.Find(next_time)) return;
  int held = params.Get<int>(points);
  DateTime next = params.Get<DateTime>(next_time);
  for (; held < full && next <= now; next = next.AddMinutes(minutes)) ++held;
  params.Set(points, held);
  params.Set(next_time, held < full ? Json(next.ToString()) : Json());
}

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

/// Those of a day or a week begin again; others that are over are gone.
void RenewTasks(Json& tasks, DateTime now) {
  const Json beginner = SampleAnswer("home-new", now).value();
  for (const Json& fresh : beginner["user"]["tasks"].Items()) {
    if (!IsOver(fresh, "achieved_end_time", now.AddDays(7))) continue;
    for (Json& task : tasks.Items()) {
      if (task["task_id"] == fresh["task_id"] && IsOver(task, "achieved_end_time", now)) task = fresh;
    }
  }
  std::erase_if(tasks.Items(), [&](const Json& task) { return IsOver(task, "achieved_end_time", now); });
}

/// The world stays in season: its news are fresh and its campaigns run, on whatever day it is played.
void BeginDay(const Account& account, DateTime now) {
  const Json fresh = account.FreshHome();
  for (const char* key : {"news", "news_banners", "home_banners", "campaigns", "campaign_page_titles",
                          "events", "gachas", "mission_stages"}) {
    if (fresh.Has(key)) account.Home().Set(key, fresh[key]);
  }
  Json& user = account.User();
  RenewTasks(user["tasks"], now);
  std::erase_if(user["present_box"].Items(),
                [&](const Json& present) { return IsOver(present, "end_time", now); });
  if (Json& league = user["sage_league_status"]; IsOver(league, "week_end_time", now)) {
    league.Set("week_end_time", fresh["user"]["sage_league_status"]["week_end_time"]);
    league.Set("league_score", 0);
  }
}

/// With the first home of each day, once the tutorial is over. The sample account has its first in its file.
void AddLoginBonus(const Account& account, DateTime now) {
  Json& record = account.record;
  if (account.User().Get<TutorialStatus>("force_tutorial_status") < TutorialStatus::End) return;
  if (record.Get("bonus_day", DateTime::Min()) >= GameDay(now)) return;
  if (!account.Home().Has("login_bonus")) {
    Json daily = SampleAnswer("home", now).value()["login_bonus"]["daily"];
    daily.Set("new_login_day", record.Get("login_days", 0) + 1);
    account.Home().Set("login_bonus", Json::Object({{"daily", daily}}));
  }
  const Json days = account.Home()["login_bonus"]["daily"]["new_login_day"];
  record.Set("login_days", days);
  record.Set("bonus_day", GameDay(now).ToString());
}

void ForgetWhatIsToldOnce(Json& home) {
  for (const char* key : {"login_bonus", "!title", "!task"}) home.Remove(key);
  for (const char* key : {"main_scenario_compensation", "exchange_item_info", "rovora_explore_reward"}) {
    home["user"].Remove(key);
  }
  home["user"]["params"].Remove("max_chara_slot_present");
}

void Home(Call& call) {
  const Account account = call.Player();
  if (account.record.Has("home") && account.record.Get<DateTime>("home_day") != GameDay(call.now)) {
    BeginDay(account, call.now);
  }
  account.record.Set("home_day", GameDay(call.now).ToString());
  NoteTutorials(call.body, account);
  AddLoginBonus(account, call.now);

  Json& home = account.Home();
  RecoverStamina(home["user"]["params"], call.now);
  if (home.Has("disaster") && IsOver(home["disaster"], "limit_time", call.now)) home.Remove("disaster");
  call.answer = home;
  ForgetWhatIsToldOnce(home);
}

void UpdateSearchable(Call& call) {
  for (const char* flag : {"searchable_id", "searchable_nickname"}) {
    call.Player().User()["data"].Set(flag, call.body.Get<bool>(flag));
  }
}

void UpdateProfile(Call& call) {
  constexpr int kAdultAge = 18, kMinorsCredit = 20'000, kNoLimit = -1;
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
  if (call.body.Has("purchase_birthdate")) {
    const bool is_adult = call.body.Get<DateTime>("purchase_birthdate").AddYears(kAdultAge) <= call.now;
    data.Set("purchase_birthdate_set", true);
    call.Player().User()["mana_shop"].Set("credit",
                                          call.answer.Set("credit", is_adult ? kNoLimit : kMinorsCredit));
  }
  call.answer.Set("user_data", data);
}

}  // namespace

void RecoverStamina(Json& params, DateTime now) {
  Recover(params, "stamina_tp", "tp_next_recover_time", kMinutesATp,
          params.Get<int>("stamina_tp_recover_max"), now);
  Recover(params, "stamina_mp", "mp_next_recover_time", kMinutesAnMp, kFullMp, now);
}

void AddHomeRules(Rules& rules) {
  rules["game/home"] = {.apply = Home, .own_answer = true};
  rules["game/followUpdate"] = {UpdateSearchable};
  rules["game/profileUpdate"] = {.apply = UpdateProfile, .own_answer = true};
}

}  // namespace velumen::sample
