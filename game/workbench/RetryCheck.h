#pragma once

#include <set>
#include <string>

#include "engine/objects/Life.h"

namespace velumen {

namespace sample {
class Server;
}

/// Hears what the game posts, and finds the requests that a player may send again although he would pay
/// twice: their records lack `dont_retry_api`. `GameFixture` and the walks ask it at their end.
class RetryCheck : public Living {
 public:
  /// In each engine anew.
  void Listen();
  /// Their paths, if any.
  std::string PaidTwice(const sample::Server& server) const;

 private:
  std::set<std::string> offered_again;
};

}  // namespace velumen
