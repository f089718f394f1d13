#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/network/HttpMessages.h"
#include "engine/objects/Callback.h"

namespace velumen {

class Wire;

/// A request on its way. Copies mean the same one; forgetting it changes nothing.
class HttpTransfer {
 public:
  HttpTransfer() = default;

  bool IsOver() const;
  std::uint64_t BytesReceived() const;
  /// From 0 to 1; 0 while the server has not said how long its answer is.
  float Progress() const;

 private:
  friend class Http;
  struct State;
  std::shared_ptr<State> state;
};

/// Requests to servers, many at once. Certificates are checked, and plain HTTP goes to this machine only.
///
///     Service<Http>().Send({.url = url}, {this, [this](HttpAnswer answer) { … }});
///
/// A request with a body leaves only when the files that were saved before it are on the disk: what the
/// server has been told, the next start knows. Time limits run on the engine's real-time clock, so tests set
/// them.
class Http : public Living {
 public:
  Http();
  ~Http();

  /// `done` comes exactly once, at the start of a later frame. The request goes out even if its owner does
  /// not live to see the answer. A GET follows redirections to HTTPS; a POST follows none.
  HttpTransfer Send(HttpRequest request, Callback<HttpAnswer> done);

  /// Whether a request with a body is under way: a server is being told something.
  bool IsTelling() const;

  /// For tests, whose clock stands still while a request is under way: it no longer does for those that are
  /// under way now. With a server that is silent on purpose, their time limits then pass in no time.
  void StopWaiting();

 private:
  using Transfer = std::shared_ptr<HttpTransfer::State>;
  void Leave(const Transfer& transfer);
  void WatchClocks();

  std::vector<Transfer> under_way;
  std::unique_ptr<Wire> wire;
};

}  // namespace velumen
