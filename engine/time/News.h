#pragma once

#include <memory>
#include <mutex>
#include <vector>

#include "engine/objects/Callback.h"

namespace velumen {

/// Held while something is under way outside the frame loop: a request, a load, a job on another thread. In
/// tests the clock stands still for as long as anyone holds one; so capture it in the callback that brings
/// the result, and it is let go when that has run.
using Errand = std::shared_ptr<void>;

/// What comes in from outside the frame loop. Every other thread hands over its results here.
class News {
 public:
  News() = default;
  News(const News&) = delete;
  ~News();

  /// Any thread. The callback runs on the main thread at the start of the next frame, in the order of
  /// arrival.
  void Post(Callback<> callback);

  [[nodiscard]] Errand BeginErrand();
  bool AnyUnderWay() const;

  /// Waits until there is news, at most this long. For the test clock.
  void WaitForNews(double seconds) const;

 private:
  friend class Engine;
  void Deliver();

  struct Inbox;
  std::shared_ptr<Inbox> inbox = MakeInbox();
  static std::shared_ptr<Inbox> MakeInbox();
};

}  // namespace velumen
