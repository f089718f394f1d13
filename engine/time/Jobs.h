#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <source_location>
#include <type_traits>

#include "engine/Engine.h"

namespace velumen {

/// Threads for work that is too long for a frame, as many as there are cores. Use `RunJob`.
class Jobs : public Living {
 public:
  Jobs();
  /// Waits for the jobs that have begun and drops the others.
  ~Jobs();

  /// `done` comes on the main thread and hears false if the work threw; that is logged.
  void Run(std::function<void()> work, Callback<bool> done, std::source_location from);

 private:
  struct Pool;
  std::unique_ptr<Pool> pool;
};

/// Does `work` on another thread and hands its result to `done` at the start of a later frame: none if it
/// threw. The work must own all that it touches and leave objects, handles and services alone; it is done
/// even if the owner of `done` goes meanwhile. The test clock stands still until `done` has run.
///
///     RunJob([packed] { return Decode(packed); }, {this, [this](std::optional<Picture> picture) { … }});
template <class Work, class Result = std::invoke_result_t<Work&>>
  requires(!std::is_void_v<Result>)
void RunJob(Work work, std::type_identity_t<Callback<std::optional<Result>>> done,
            std::source_location from = std::source_location::current()) {
  const auto result = std::make_shared<std::optional<Result>>();
  Jobs& jobs = Service<Jobs>();
  jobs.Run([result, work = std::make_shared<Work>(std::move(work))] { result->emplace((*work)()); },
           {&jobs, [result, done = std::move(done)] { done(std::move(*result)); }}, from);
}

/// For work without a result: `done` hears whether it ran to its end.
template <class Work>
  requires std::is_void_v<std::invoke_result_t<Work&>>
void RunJob(Work work, Callback<bool> done, std::source_location from = std::source_location::current()) {
  Service<Jobs>().Run([work = std::make_shared<Work>(std::move(work))] { (*work)(); }, std::move(done), from);
}

}  // namespace velumen
