/*
 * Runs coroutines frame by frame, each inside a `Run` that owns the outermost one; the children it
 * awaits hang below it in a chain of waits. `Start` runs the body to its first wait, and later
 * `Routines::Advance` asks that wait once a frame whether it is over. Ending takes two steps: a
 * promise is marked as `ending`, then `FreeEnded` destroys its frame, at once or, if the run is on
 * the call stack, when `Proceed` gets control back.
 */
#include "engine/time/Routines.h"

#include "engine/Engine.h"
#include "engine/base/Guard.h"
#include "engine/base/Log.h"
#include "engine/time/Routine.h"
#include "engine/time/Scope.h"

namespace velumen {

/// One routine that was started, with all those it waits for.
struct Run {
  detail::Coroutine root;
  // Read only while `root` still holds a coroutine. A `Running` handle may keep the rest of the
  // run for longer than the host lives.
  const Component& host;
  std::optional<LifeId> scope;
  std::source_location from;
  bool finished = false;
  bool busy = false;  // it is on the call stack: its frames may be told to end, but not be freed
  std::uint64_t advanced_in = 0;

  bool IsOver() const { return !root.promise; }
};

namespace detail {

Coroutine::~Coroutine() {
  if (promise) promise->frame.destroy();
}

bool Coroutine::Advance() {
  if (!promise || promise->frame.done()) return true;
  try {
    if (promise->wait && !promise->wait->IsOver()) return false;
  } catch (...) {
    // A wait that throws counts as a throw from the body: it is reported, and the caller's
    // `FreeEnded` then removes the frame without resuming it.
    promise->unhandled_exception();
    promise->ending = true;
  }
  // Tested after the wait was asked, because asking can advance other routines, and one of those
  // may have ended this one.
  if (promise->ending) return false;
  promise->wait = nullptr;
  promise->frame.resume();
  return promise->frame.done();
}

void Coroutine::FreeEnded() {
  if (!promise || promise->frame.done()) return;
  if (promise->ending) {
    // Out of reach before its clean-up runs: that may end other things, and so come here again.
    const Coroutine gone = std::move(*this);
  } else if (promise->wait) {
    promise->wait->FreeEnded();
  }
}

bool Coroutine::HasFinished() const { return promise && promise->frame.done() && !promise->failed; }

CoroutinePromise::~CoroutinePromise() {
  // A coroutine that was never started or awaited has no run and is not in the list.
  if (run) std::erase(Engine::Get().routines.entered, this);
}

void CoroutinePromise::Enter(Run& in) {
  run = &in;
  Engine::Get().routines.entered.push_back(this);
}

void CoroutinePromise::unhandled_exception() {
  failed = true;
  ReportException(run->from);
}

}  // namespace detail

// ---- Routines ----

bool detail::CoroutinePromise::MustEnd() const {
  return self.IsEnding() || run->host.IsEnding() || (!goes_on_inactive && !run->host.Node().IsActive());
}

Running Routines::Start(Component& host, detail::Coroutine routine, std::optional<LifeId> scope,
                        std::source_location from) {
  const auto run = std::make_shared<Run>(std::move(routine), host, scope, from);
  // Must come before `MustEnd`, which reads the host through the run.
  run->root.promise->Enter(*run);
  if (run->root.promise->MustEnd()) {
    log::Warning("a routine was not started, because '" + host.Node().Path() + "' is inactive", from);
    run->root = {};
  } else {
    // Listed before its first stretch runs, so that `EndScope` finds it even when the body cancels
    // its own scope there.
    runs.push_back(run);
    Proceed(run);
  }
  return Running(run);
}

void Routines::Proceed(const std::shared_ptr<Run>& run) {
  run->busy = true;
  const bool at_end = run->root.Advance();
  run->busy = false;
  if (at_end) {
    // Read before the frame is freed, since `HasFinished` needs the promise. A routine that threw
    // is over but has not finished.
    run->finished = run->root.HasFinished();
    run->root = {};
  } else {
    FreeEnded(run);
  }
}

void Routines::FreeEnded(const std::shared_ptr<Run>& run) {
  if (!run->busy) run->root.FreeEnded();
}

void Routines::Advance(const std::shared_ptr<Run>& run) {
  const std::uint64_t frame = Engine::Get().time.frame;
  // Stops two routines that wait for each other from recursing without end, and keeps one that was
  // already advanced by a waiting routine from getting a second turn in this frame.
  if (run->busy || run->IsOver() || run->advanced_in == frame) return;
  run->advanced_in = frame;
  if (run->scope && !IsAlive(*run->scope)) run->root.promise->ending = true;
  Proceed(run);
}

void Routines::Advance() {
  for (std::size_t i = 0, count = runs.size(); i < count; ++i) Advance(std::shared_ptr(runs[i]));
  std::erase_if(runs, [](const auto& run) { return run->IsOver(); });
}

void Routines::EndWhatMustNotGoOn() {
  bool any = false;
  // Marks them all before freeing any: destroying a frame takes its promises out of `entered` and
  // would upset this loop.
  for (detail::CoroutinePromise* promise : entered) {
    if (promise->MustEnd()) any = promise->ending = true;
  }
  if (!any) return;
  for (const auto& run : std::vector(runs)) FreeEnded(run);
}

void Routines::EndScope(LifeId scope) {
  for (const auto& run : std::vector(runs)) {
    if (run->scope != scope || run->IsOver()) continue;
    run->root.promise->ending = true;
    FreeEnded(run);
  }
}

Running Component::Start(Routine routine, std::source_location from) {
  return Engine::Get().routines.Start(*this, std::move(routine), std::nullopt, from);
}
Running Component::Start(Task task, std::source_location from) {
  return Engine::Get().routines.Start(*this, std::move(task), std::nullopt, from);
}
Running Component::Start(Task task, const Scope& scope, std::source_location from) {
  return Engine::Get().routines.Start(*this, std::move(task), scope.Life(), from);
}

bool Running::IsOver() const { return !run || run->IsOver(); }
bool Running::HasFinished() const { return run && run->finished; }

void Running::Stop() const {
  if (IsOver()) return;
  run->root.promise->ending = true;
  Routines::FreeEnded(run);
}

// ---- Waits ----

bool Seconds::Begin(Run&) {
  end = Engine::Get().time.On(clock) + length;
  return false;
}

// Ten frames of 0.1 s add up to 0.9999999999999999, so without the hair a wait of 1 s would last
// an eleventh frame.
bool Seconds::IsOver() { return Engine::Get().time.On(clock) >= end - kHair; }

bool RunningWait::IsOver() {
  // It may stand behind us in the order: its turn comes now, so that we go on in the frame in which it ends.
  if (running.run) Engine::Get().routines.Advance(running.run);
  return running.IsOver();
}

bool ChildWait::Begin(Run& run) {
  if (!child.promise) return true;
  child.promise->Enter(run);
  // Its component may be going already, and all others of that have been told.
  child.promise->ending = child.promise->MustEnd();
  // A child that runs through without waiting gives true here, so the parent goes on without
  // losing a frame.
  return !child.promise->ending && child.Advance();
}

}  // namespace velumen
