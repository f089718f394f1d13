#pragma once

#include <map>
#include <string>

#include "engine/values/Json.h"
#include "sample/server/Accounts.h"

/// What the game server does with a request. A path without a rule is answered with its file of
/// sample/answers, and nothing changes. A feature's rules stand in a file of its name in `rules`:
///
///     void Rename(Call& call) {
///       call.Player().User()["data"].Set("player_name", call.body.Get<std::string>("name"));
///       call.answer.Set("user_data", call.Player().User()["data"]);
///     }
///     void AddProfileRules(Rules& rules) { rules["game/rename"] = {Rename}; }
namespace velumen::sample {

enum class Status {
  BadRequest = 10001,
  UnknownDevice = 10007,
  NewContent = 90002,
  AccountDeleted = 90006,
};

/// How far a new player has come.
enum class TutorialStatus { Begun = 0, AfterDraw = 30, AfterFirstRun = 60, End = 100 };

/// A rule throws this to refuse; a body that lacks what the rule reads is refused, too. The player's record
/// is then as it was before.
struct Refusal {
  Status status;
};

struct Call {
  const Json& body;
  std::string device_id;
  DateTime now;
  Accounts& accounts;
  Json* caller;  ///< the record of who has logged in; null for a path that is open to all
  Json answer;   ///< begins as the path's sample file

  Account Player() const { return {*caller, now}; }
};

struct Rule {
  void (*apply)(Call& call) = nullptr;
  bool open_to_all = false;  ///< else user id and device id must belong together
  bool own_answer = false;   ///< `answer` begins as a bare status
};

using Rules = std::map<std::string, Rule>;

/// Brings the gauges in a user's "params" up to this moment. A rule does so before it spends from them.
void RecoverStamina(Json& params, DateTime now);

void AddAccountRules(Rules& rules);
void AddDebugRules(Rules& rules);
void AddHomeRules(Rules& rules);
void AddPartyRules(Rules& rules);
void AddTrainingRules(Rules& rules);
void AddTutorialRules(Rules& rules);

/// Those of all features.
const Rules& AllRules();

}  // namespace velumen::sample
