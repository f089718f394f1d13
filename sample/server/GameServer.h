#pragma once

#include <mutex>

#include "engine/values/Random.h"
#include "sample/server/Accounts.h"
#include "sample/server/Messages.h"

namespace velumen::sample {

struct Rule;

/// Answers the game's requests, one at a time, whichever thread brings them.
class GameServer {
 public:
  explicit GameServer(std::string accounts_file) : accounts(std::move(accounts_file)) {}

  /// A player whose content is older than `content_version` is sent to fetch the new; nobody if it is 0.
  Response Answer(const Request& request, DateTime now, int content_version);

  void BindSampleAccount(std::string_view device_id);
  /// Between two requests. Throws if there is no such account.
  void Edit(std::string_view uid, DateTime now, const std::function<void(const Account&)>& edit);
  void LoadDice(const std::function<void(RandomSource&)>& load);

 private:
  Json& LogIn(const Request& request);
  void BeginDay(Json& caller, DateTime now);
  Json Apply(const Rule& rule, const Request& request, Json sample, DateTime now);

  std::mutex mutex;
  Accounts accounts;
  Dice dice;
};

Response JsonResponse(const Json& answer);

}  // namespace velumen::sample
