// Title, sign-up, login, and moving an account to another device.

#include "sample/server/Questions.h"
#include "sample/server/Rules.h"

namespace velumen::sample {
namespace {

/// Raise it with a change of the page, and everybody is asked again. The sample account has accepted the
/// first.
constexpr int kTermsId = 1;
constexpr const char* kTermsPage = "terms_of_service";

void Title(Call& call) {
  const Json* known = call.accounts.Find(
      [&](Json& record) { return Account(record, call.now).HasSecret("device", call.device_id); });
  if (known && known->Get("service_term_id", 1) >= kTermsId) return;
  call.answer.Set("service_term", Json::Object({{"id", kTermsId}, {"html_name", kTermsPage}}));
}

void AcceptTerms(Call& call) { call.caller->Set("service_term_id", call.body.Get<int>("service_term_id")); }

void SignUp(Call& call) {
  if (call.device_id.empty()) throw Refusal{Status::BadRequest};
  Json told;
  for (const char* key : {"first_name", "last_name", "player_name"})
    told.Set(key, call.body.Get<std::string>(key));
  for (const char* key : {"birth_month", "birth_day", "gender_id"}) told.Set(key, call.body.Get<int>(key));
  const int terms = call.body.Get("service_term_id", 0);

  // A request that comes again because its answer was lost makes no second account.
  Json* record = call.accounts.Find([&](Json& record) {
    return !record.Has("last_login") && record.Has("service_term_id") &&
           Account(record, call.now).HasSecret("device", call.device_id);
  });
  const Account account(record ? *record : call.accounts.Add(), call.now);
  account.SetSecret("device", call.device_id);
  account.record.Set("service_term_id", terms);
  Json& data = account.User()["data"];
  for (const auto& [key, value] : told.Members()) data.Set(key, value);
  for (const char* key : {"friend_id", "transfer_id"}) data.Set(key, account.Uid());
  call.answer.Set("uid", account.Uid());
}

void LogIn(Call& call) {
  if (const Json* last = call.caller->Find("last_login")) {
    call.answer.Set("last_login_time", *last);
  } else if (!IsSampleAccount(call)) {
    call.answer.Remove("last_login_time");
  }
  call.caller->Set("last_login", call.now.ToString());
}

void Delete(Call& call) {
  const Json kept = *call.caller;
  *call.caller = Json::Object({{"deleted", true}});
  for (const char* key : {"uid", "begins_as", "device", "individual_tutorials"})
    call.caller->Set(key, kept[key]);
}

void SetPassword(Call& call) {
  call.Player().SetSecret("password", call.body.Get<std::string>("pw"));
  call.Player().User()["data"].Set("transfer_pw", true);
  call.ledger.Count({IraiType::transfer});
}

Json* ByPassword(const Call& call) {
  Json* record = call.accounts.FindByUid(call.body.Get<std::string>("transfer_id"));
  return record && Account(*record, call.now).HasSecret("password", call.body.Get<std::string>("pw"))
             ? record
             : nullptr;
}

/// An outside account, as one text.
std::string TieOf(const Json& body) {
  if (body.Get<std::string>("auth_id").empty()) throw Refusal{Status::BadRequest};
  return body.Get<std::string>("platform") + " " + body.Get<std::string>("auth_id");
}

Json* ByTie(const Call& call) {
  const std::string tie = TieOf(call.body);
  return call.accounts.Find([&](Json& record) { return Account(record, call.now).HasSecret("tie", tie); });
}

void CutTie(const Account& account) {
  account.record.Remove("tie");
  account.User()["data"].Remove("auth");
}

void Tie(Call& call) {
  const Json auth = Json::Object({{"id", call.body["auth_id"]},
                                  {"platform", call.body["platform"]},
                                  {"email", call.body.Get("email", "")}});
  if (Json* former = ByTie(call)) CutTie({*former, call.now});
  call.Player().SetSecret("tie", TieOf(call.body));
  call.Player().User()["data"].Set("auth", auth);
}

/// Tells whose account it is, before the player takes it over.
void Describe(Call& call, Json* record) {
  if (!record) return call.answer.Remove("data");
  const Account account(*record, call.now);
  const Json& user = account.User();
  Json& data = call.answer["data"];
  data.Set("user_id", account.Uid());
  if (data.Has("friend_id")) data.Set("friend_id", user["data"]["friend_id"]);
  data.Set("player_name", user["data"]["player_name"]);
  data.Set("rank", user["params"]["rank"]);
  data.Set("free_mana", user["items"].Get("2", 0));
  data.Set("paid_mana", user["items"].Get("3", 0));
}

/// From now on the old device is refused.
void TakeOver(Call& call, Json* record) {
  if (!record || call.device_id.empty()) throw Refusal{Status::BadRequest};
  const Account account(*record, call.now);
  account.SetSecret("device", call.device_id);
  call.answer.Set("uid", account.Uid());
  for (auto& [key, value] : call.answer.Members()) {
    if (key.ends_with("_tutorial_status")) value = account.User()[key];
  }
  call.answer.Set("individual_tutorials", (*record)["individual_tutorials"]);
}

const Rules registered{
    {"game/checkAppVersion", nullptr, Rule::kOpenToAll},
    {"extra/sandbox/log", nullptr, Rule::kOpenToAll},
    {"debug/getAuthToken", nullptr, Rule::kOpenToAll},
    {"game/title", Title, Rule::kOpenToAll},
    {"game/signup", SignUp, Rule::kOpenToAll},
    {"game/login", LogIn},
    {"game/acceptServiceTerm", AcceptTerms},
    {"game/accountDelete", Delete},

    {"game/transferSet", SetPassword},
    {"game/transferCheck", [](Call& call) { Describe(call, ByPassword(call)); }, Rule::kOpenToAll},
    {"game/transferExec", [](Call& call) { TakeOver(call, ByPassword(call)); }, Rule::kOpenToAll},

    {"game/authBinding", Tie},
    {"game/removeAppleAuthBinding", [](Call& call) { CutTie(call.Player()); }},
    {"game/authBindingCheck", [](Call& call) { Describe(call, ByTie(call)); }, Rule::kOpenToAll},
    {"game/authLogin", [](Call& call) { TakeOver(call, ByTie(call)); }, Rule::kOpenToAll},
};

}  // namespace
}  // namespace velumen::sample
