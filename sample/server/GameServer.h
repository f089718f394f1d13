#pragma once

#include <mutex>

#include "engine/values/Random.h"
#include "sample/server/Accounts.h"
#include "sample/server/Messages.h"

namespace velumen::sample {

struct Call;
struct Rule;

/// Answers the game's requests, one at a time, whichever thread brings them.
class GameServer {
 public:
  /// `watches_payments`: an answer tells in "x-charges-again" if the same request would be charged for again.
  GameServer(std::string accounts_file, bool watches_payments)
      : watches_payments(watches_payments), accounts(std::move(accounts_file)) {}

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
  /// Tries it on a copy of the player who has just made this call.
  bool PaysForEcho(const std::vector<Rule>& steps, const Call& call, const Json& first);

  const bool watches_payments;
  std::mutex mutex;
  bool charges_again = false;  ///< for the last request
  Accounts accounts;
  Dice dice;
};

Response JsonResponse(const Json& answer);

}  // namespace velumen::sample
