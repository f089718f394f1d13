#pragma once

#include <atomic>
#include <cstdint>
#include <functional>
#include <future>
#include <memory>
#include <optional>

#include "engine/network/HttpMessages.h"

namespace velumen {

/// What the main thread and the network thread share of one request.
struct Exchange {
  HttpRequest request;
  std::atomic<bool> begun = false;  ///< it no longer waits for its turn
  std::atomic<bool> called_off = false;
  std::atomic<std::uint64_t> received = 0;
  std::atomic<std::uint64_t> expected = 0;
  std::optional<std::promise<HttpAnswer>> awaited;  ///< only for those with endless patience
};

/// The network thread. It knows nothing of frames and clocks; use `Http`.
class Wire {
 public:
  /// Called on the network thread.
  using Arrival = std::function<void(std::shared_ptr<Exchange>, HttpAnswer)>;

  explicit Wire(Arrival arrival);
  /// Drops what is still under way.
  ~Wire();

  void Send(std::shared_ptr<Exchange> exchange);
  /// Has it look at `called_off` now.
  void Wake();

 private:
  struct Line;
  std::unique_ptr<Line> line;
};

}  // namespace velumen
