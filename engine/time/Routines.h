#pragma once

#include <memory>
#include <optional>
#include <source_location>
#include <vector>

#include "engine/objects/Life.h"

namespace velumen {

class Component;
class Running;
struct Run;
namespace detail {
class Coroutine;
class CoroutinePromise;
}  // namespace detail

/// All routines and tasks under way. Components start them with `Component::Start`.
class Routines {
 public:
  Running Start(Component& host, detail::Coroutine routine, std::optional<LifeId> scope,
                std::source_location from);

  /// In the order they were started.
  void Advance();
  /// Ends, at once, all whose component is going or whose object was switched off.
  void EndWhatMustNotGoOn();
  void EndScope(LifeId scope);

 private:
  friend class detail::CoroutinePromise;
  friend class Running;
  friend class RunningWait;
  void Advance(const std::shared_ptr<Run>& run);
  static void Proceed(const std::shared_ptr<Run>& run);
  static void FreeEnded(const std::shared_ptr<Run>& run);

  std::vector<std::shared_ptr<Run>> runs;
  std::vector<detail::CoroutinePromise*> entered;  // all that are in a run, also the ones others wait for
};

}  // namespace velumen
