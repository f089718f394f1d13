#pragma once

#include <memory>

#include "engine/objects/Life.h"

namespace velumen {

namespace sample {
class Server;
}

/// The game on the sample world, without its splash and title: `Service<SampleGame>()`. Tests (through
/// `GameFixture`) and ./look stand on it. Each step takes those before it, plays the frames that it needs,
/// and throws if it does not get there; so call them between frames, not from a hook.
class SampleGame : public Living {
 public:
  /// Starts a server of its own. The game speaks Traditional Chinese.
  SampleGame();
  ~SampleGame();

  /// The managers are awake and know where the servers are. The device is new: it has no account.
  void Boot();
  /// The device holds the sample account (rank 27, past the forced tutorial) and has its content up to date.
  void UseSampleAccount();
  /// The tables are loaded and the home answer is applied: the sample account's, unless the device has one.
  void LogIn();
  /// After `LogIn`: the player has seen every tutorial and every notice, so nothing is due at home, and
  /// what waits for a tutorial (the house, the kitchen) is open.
  void SkipFirstVisits();
  /// Instead a player who has just signed up and stands at the first step of the tutorial.
  void SignUp();

  sample::Server& Server() const { return *server; }
  /// For those who keep it beyond the engine's end.
  std::shared_ptr<sample::Server> SharedServer() const { return server; }

 private:
  template <class Api>
  void MustPost(Api api);

  std::shared_ptr<sample::Server> server;
  bool booted = false;
};

}  // namespace velumen
