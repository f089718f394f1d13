#pragma once

#include <mutex>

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

 private:
  Json& LogIn(const Request& request);
  Json Apply(const Rule& rule, const Request& request, Json sample, DateTime now);

  std::mutex mutex;
  Accounts accounts;
};

Response JsonResponse(const Json& answer);

}  // namespace velumen::sample
