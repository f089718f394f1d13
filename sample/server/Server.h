#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/values/DateTime.h"
#include "sample/server/Failure.h"
#include "sample/server/Messages.h"

namespace velumen {
class Json;
}

namespace velumen::sample {

/// The game server and the content server of the sample world, on one port of 127.0.0.1. It answers from the
/// moment it is made until it ends, on threads of its own, and needs no engine.
///
///     sample::Server server;
///     const std::string uid = server.BindSampleAccount(device_id);
///     server.Fail({.how = Failure::Status, .path = "game/home", .code = 90000});
///     …
///     EXPECT_EQ(server.Requests("game/home").size(), 1u);
class Server {
 public:
  struct Options {
    int port = 0;               ///< 0: any that is free
    std::string accounts_file;  ///< where the accounts stay between starts; empty: nowhere
    bool real_clock = false;    ///< else the clock stands at 2026-12-26 12:00:00 until `SetNow`
    bool watch_content =
        false;               ///< home sends to the download whoever has older content than `sample/` holds
    bool record = true;      ///< for `Requests`
    bool real_dice = false;  ///< else they fall alike each time, until `SeedDice`
    /// The list and the game lie below a folder that only `ServerListUrl` tells: whoever else is on this
    /// machine could play with the accounts.
    bool hidden = false;
  };
  static Options ForPlaying(std::string accounts_file);

  /// As tests want it.
  Server();
  /// Throws if the port is taken.
  explicit Server(Options options);
  ~Server();

  /// "http://127.0.0.1:PORT/": the base of content ("Files/…") and, unless it is hidden, of requests
  /// ("game/home").
  std::string Url() const;
  std::string ServerListUrl() const;

  /// Begins to make what the way to home needs, before it is asked for. Once; "cht" or "chs".
  void DrawAhead(std::string_view language_code);

  /// Gives the sample account (rank 27, past all tutorials) to the device with this id. Returns its user id.
  std::string BindSampleAccount(std::string_view device_id);
  void SetNow(DateTime now);
  void SeedDice(std::uint64_t seed);
  /// What the rules' next draws give.
  void ScriptDice(std::initializer_list<int> results);

  /// The "user" of that player's home answer, as the server holds it now.
  Json UserOf(std::string_view uid) const;
  /// Changes it behind the client's back: a full bag, an empty purse.
  void EditUser(std::string_view uid, const std::function<void(Json& user)>& edit);

  /// Where several fit a request, the oldest counts.
  void Fail(Failure failure);
  /// Requests that are being held go on, too; those that stall break off.
  void StopFailing();
  /// From now on pictures and figures come clear and all music short, which is much quicker: for tests that
  /// neither draw nor listen.
  void SendStandIns();
  /// From now on, whatever path ends so is answered with these bytes: a file, or a game answer as JSON.
  void Serve(std::string path_ending, Bytes bytes);

  /// Those received so far whose path holds this text, the oldest first.
  std::vector<Request> Requests(std::string_view path = "") const;

 private:
  struct Inner;
  std::unique_ptr<Inner> inner;
};

}  // namespace velumen::sample
