#include "sample/server/GameServer.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/values/Strings.h"
#include "sample/Language.h"
#include "sample/server/Calendar.h"
#include "sample/server/LooseNumbers.h"
#include "sample/server/Rules.h"

namespace velumen::sample {
namespace {

/// The last word of a path. A dash marks files that no path has: "home-new".
std::string SampleName(const std::string& path) {
  const std::size_t slash = path.rfind('/');
  const std::string folder = path.substr(0, slash);
  const bool known = folder == "game" || folder == "debug" || folder == "extra/sandbox";
  return known && !Contains(path, "-") ? path.substr(slash + 1) : "";
}

/// The testers' time machine names the time that a request is to go by.
DateTime TimeOf(const Request& request, DateTime now) {
  const std::optional<Json> body =
      Contains(request.body, "_setTime") ? Json::TryParse(request.body) : std::nullopt;
  const Json* time = body && body->IsObject() ? body->Find("_setTime") : nullptr;
  return time ? DateTime::TryParse(time->ToText()).value_or(now) : now;
}

/// Puts the world's own texts into the caller's language. What players wrote stays as they wrote it.
void TranslateTexts(Json& value, Language language) {
  constexpr std::string_view kPlayersWords[] = {"player_name",    "user_name", "first_name",
                                                "last_name",      "comment",   "training_parties",
                                                "mission_parties"};
  if (value.IsText()) {
    value = Translate(value.As<std::string>(), language);
  } else if (value.IsArray()) {
    for (Json& item : value.Items()) TranslateTexts(item, language);
  } else if (value.IsObject()) {
    for (auto& [key, member] : value.Members()) {
      if (std::ranges::count(kPlayersWords, key) == 0) TranslateTexts(member, language);
    }
  }
}

/// What an answer begins as: the path's sample file, or a bare status. None if nobody answers there.
std::optional<Json> FirstAnswer(const std::string& path, const Rule* rule, DateTime now) {
  std::optional<Json> sample;
  if (!rule || !(rule->options & Rule::kOwnAnswer)) sample = SampleAnswer(SampleName(path), now);
  return sample || !rule ? sample : Json::Object({{"status", 0}});
}

/// The accounts could not be written. All are then as they were before.
struct NoRoom {};

Response Refuse(Status status) {
  Response response = JsonResponse(Json::Object({{"status", status}}));
  if (status == Status::BadRequest) response.code = 400;
  return response;
}

}  // namespace

Response JsonResponse(const Json& answer) { return {.body = answer.Dump(), .type = "application/json"}; }

Response GameServer::Answer(const Request& request, DateTime now, int content_version) {
  now = TimeOf(request, now);
  const std::vector<Rule> own = FindRules(Rule::When::Asked, request.path);
  const Rule rule = own.empty() ? Rule{} : own[0];
  auto sample = FirstAnswer(request.path, own.empty() ? nullptr : &rule, now);
  if (!sample) {
    log::Warning("The sample server has no rule and no answer for " + request.path);
    return {.code = 404};
  }

  const std::lock_guard lock(mutex);
  charges_again = false;
  try {
    if (request.path == "game/home" && content_version > 0 &&
        TryParseInt(request.Header("x-filever")).value_or(0) < content_version) {
      LogIn(request);
      return Refuse(Status::NewContent);
    }
    Json answer = Apply(rule, request, std::move(*sample), now);
    if (const auto language = LanguageOfCode(request.Header("language")); language == Language::Simplified)
      TranslateTexts(answer, *language);
    Response response = JsonResponse(answer);
    if (charges_again) response.headers["x-charges-again"] = "1";
    return response;
  } catch (const NoRoom&) { return {.code = 507}; } catch (const Refusal& refusal) {
    return Refuse(refusal.status);
  } catch (const JsonError& error) {
    log::Warning("The sample server refuses " + request.path + ": " + error.what());
    return Refuse(Status::BadRequest);
  }
}

Json& GameServer::LogIn(const Request& request) {
  Json* record = accounts.FindByUid(request.Header("x-uid"));
  if (!record || !Account(*record, {}).HasSecret("device", request.Header("x-did")))
    throw Refusal{Status::UnknownDevice};
  if (record->Get("deleted", false)) throw Refusal{Status::AccountDeleted};
  return *record;
}

void GameServer::BeginDay(Json& caller, DateTime now) {
  if (caller.Get("day", DateTime::Min()) == GameDay(now)) return;
  caller.Set("day", GameDay(now).ToString());
  const Json no_body = Json::Object();
  Call call{no_body, "", now, accounts, dice, &caller, Json::Object()};
  for (const Rule& rule : FindRules(Rule::When::EachDay)) rule.apply(call);
  call.ledger.Close();
}

Json GameServer::Apply(const Rule& rule, const Request& request, Json sample, DateTime now) {
  Json* caller = rule.options & Rule::kOpenToAll ? nullptr : &LogIn(request);
  const Json body = Json::Parse(request.body);
  RefuseUnless(body.IsObject());

  std::vector<Rule> steps = FindRules(Rule::When::Before, request.path);
  if (rule.apply) steps.push_back(rule);
  std::ranges::copy(FindRules(Rule::When::After, request.path), std::back_inserter(steps));
  if (steps.empty()) return sample;

  const Json first = watches_payments ? sample : Json();
  Call call{body, request.Header("x-did"), now, accounts, dice, caller, std::move(sample)};
  Json before = accounts.All();
  try {
    if (caller) BeginDay(*caller, now);
    for (const Rule& step : steps) step.apply(call);
    call.ledger.Close();
    if (accounts.All() != before && !accounts.Save()) throw NoRoom{};
  } catch (...) {
    accounts.PutBack(std::move(before));
    throw;
  }
  charges_again = watches_payments && caller && call.ledger.HasPaid() && PaysForEcho(steps, call, first);
  if (caller && caller->Get("numbers_as_texts", false)) WriteNumbersAsTexts(call.answer);
  return std::move(call.answer);
}

bool GameServer::PaysForEcho(const std::vector<Rule>& steps, const Call& call, const Json& first) {
  Json caller = *call.caller;
  Dice luck = dice;
  Call echo{call.body, call.device_id, call.now, accounts, luck, &caller, first};
  try {
    for (const Rule& step : steps) step.apply(echo);
    return echo.ledger.HasPaid();
  } catch (...) { return false; }  // it is refused
}

void GameServer::Edit(std::string_view uid, DateTime now, const std::function<void(const Account&)>& edit) {
  const std::lock_guard lock(mutex);
  Json* record = accounts.FindByUid(uid);
  if (!record) throw std::invalid_argument("The sample server has no account " + std::string(uid));
  edit({*record, now});
}

void GameServer::LoadDice(const std::function<void(RandomSource&)>& load) {
  const std::lock_guard lock(mutex);
  load(dice);
}

void GameServer::BindSampleAccount(std::string_view device_id) {
  const std::lock_guard lock(mutex);
  Json& record = *accounts.FindByUid(Accounts::kSampleUid);
  record.Remove("deleted");
  Account(record, {}).SetSecret("device", device_id);
  if (!accounts.Save()) log::Warning("The sample account's device is known until this server ends");
}

}  // namespace velumen::sample
