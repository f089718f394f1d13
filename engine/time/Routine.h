#pragma once

#include <concepts>
#include <coroutine>
#include <memory>
#include <source_location>
#include <string_view>
#include <tuple>
#include <type_traits>
#include <utility>

#include "engine/objects/Component.h"
#include "engine/time/Time.h"
#include "engine/time/Tween.h"

namespace velumen {

struct Run;

/// What a routine can wait for. It is asked once a frame until it is over.
class Wait {
 public:
  /// The routine has come to this wait. Gives whether it may go on without waiting.
  virtual bool Begin(Run&) { return false; }
  virtual bool IsOver() = 0;
  /// Takes away the routines in it that were told to end.
  virtual void FreeEnded() {}
  /// What `co_await` gives. False: it was stopped, killed or destroyed before its end.
  bool Result() const { return true; }

 protected:
  ~Wait() = default;
};

namespace detail {

class CoroutinePromise;

/// Owns the frame of a coroutine.
class Coroutine {
 public:
  Coroutine() = default;
  Coroutine(Coroutine&& other) noexcept : promise(std::exchange(other.promise, nullptr)) {}
  Coroutine& operator=(Coroutine&& other) noexcept {
    std::swap(promise, other.promise);
    return *this;
  }
  ~Coroutine();

  /// Goes on if what it waits for is over. Gives whether it is at its end.
  bool Advance();
  void FreeEnded();
  bool HasFinished() const;

  CoroutinePromise* promise = nullptr;
};

class CoroutinePromise {
 public:
  CoroutinePromise(const Component& self, bool goes_on_inactive)
      : self(self), goes_on_inactive(goes_on_inactive) {}
  CoroutinePromise(const CoroutinePromise&) = delete;
  ~CoroutinePromise();

  void Enter(Run& in);
  bool MustEnd() const;

  std::suspend_always initial_suspend() const noexcept { return {}; }
  std::suspend_always final_suspend() const noexcept { return {}; }
  void return_void() const noexcept {}
  void unhandled_exception();

  template <class Subject>
  auto await_transform(Subject&& subject);

  const Component& self;
  const bool goes_on_inactive;
  std::coroutine_handle<> frame;
  Run* run = nullptr;
  Wait* wait = nullptr;
  bool ending = false;
  bool failed = false;
};

/// A coroutine outlives the call that makes it, and with it every reference among its parameters or captures.
template <class Self, class... Args>
inline constexpr bool kMayBeRoutine =
    std::is_lvalue_reference_v<Self> && std::derived_from<std::remove_cvref_t<Self>, Component> &&
    (... && !(std::is_reference_v<Args> || std::same_as<Args, std::string_view>));

template <class Kind, bool kGoesOnInactive>
class PromiseOf : public CoroutinePromise {
 public:
  template <class... Args>
  explicit PromiseOf(const Component& self, const Args&...) : CoroutinePromise(self, kGoesOnInactive) {}

  Kind get_return_object() {
    frame = std::coroutine_handle<PromiseOf>::from_promise(*this);
    Kind made;
    made.promise = this;
    return made;
  }
};

}  // namespace detail

/// Steps that span frames: a member function of a component that waits with `co_await`.
///
///     Routine Splash::Show() {
///       co_await Seconds(0.2f);
///       if (!co_await FadeTo(logo, 1, 0.4f)) co_return;  // false: somebody stopped the fade
///       co_await Download();                             // another routine
///     }
///
/// `Start(Show())` runs it. It ends when its component is destroyed, or when the object of the component that
/// started it is switched off. Every wait ends; what a routine waits for ends with it, what it started does
/// not.
class [[nodiscard]] Routine : public detail::Coroutine {};

/// A routine that goes on while its object is inactive.
class [[nodiscard]] Task : public detail::Coroutine {};

/// A routine that was started.
class Running {
 public:
  Running() = default;
  explicit Running(std::shared_ptr<Run> run) : run(std::move(run)) {}

  bool IsOver() const;
  /// Over, and it came to its end.
  bool HasFinished() const;
  /// One that stops itself runs on to its next wait and ends there.
  void Stop() const;

 private:
  friend class RunningWait;
  std::shared_ptr<Run> run;
};

// ---- Waits ----

/// A pause; at least until the routines' turn comes again.
class Seconds : public Wait {
 public:
  explicit Seconds(double seconds, Clock clock = Clock::Game) : length(seconds), clock(clock) {}
  bool Begin(Run&) override;
  bool IsOver() override;

 private:
  double length;
  Clock clock;
  double end = 0;
};

class RealSeconds : public Seconds {
 public:
  explicit RealSeconds(double seconds) : Seconds(seconds, Clock::Real) {}
};

class Frames : public Seconds {
 public:
  explicit Frames(int count) : Seconds(count < 1 ? 1 : count, Clock::Frames) {}
};

class NextFrame : public Frames {
 public:
  NextFrame() : Frames(1) {}
};

/// Until a condition holds; it is asked every frame.
template <std::predicate Condition>
class Until : public Wait {
 public:
  explicit Until(Condition condition) : condition(std::move(condition)) {}
  bool IsOver() override { return condition(); }

 private:
  Condition condition;
};

class TweenWait : public Wait {
 public:
  explicit TweenWait(Tween tween) : tween(std::move(tween)) {}
  bool Begin(Run&) override { return IsOver(); }
  bool IsOver() override { return tween.IsOver(); }
  bool Result() const { return tween.HasFinished(); }

 private:
  Tween tween;
};

class RunningWait : public Wait {
 public:
  explicit RunningWait(Running running) : running(std::move(running)) {}
  bool Begin(Run&) override { return running.IsOver(); }
  bool IsOver() override;
  bool Result() const { return running.HasFinished(); }

 private:
  Running running;
};

class ChildWait : public Wait {
 public:
  explicit ChildWait(detail::Coroutine child) : child(std::move(child)) {}
  bool Begin(Run& run) override;
  bool IsOver() override { return child.Advance(); }
  void FreeEnded() override { child.FreeEnded(); }
  bool Result() const { return child.HasFinished(); }

 private:
  detail::Coroutine child;
};

inline TweenWait AsWait(const Tween& tween) { return TweenWait(tween); }
inline RunningWait AsWait(const Running& running) { return RunningWait(running); }
inline ChildWait AsWait(Routine&& child) { return ChildWait(std::move(child)); }
inline ChildWait AsWait(Task&& child) { return ChildWait(std::move(child)); }
template <std::derived_from<Wait> W>
W AsWait(W wait) {
  return wait;
}

/// Until all of them are over. Gives whether each came to its end.
template <class... Waits>
class AllOfWait : public Wait {
 public:
  explicit AllOfWait(Waits... waits) : waits(std::move(waits)...) {}
  bool Begin(Run& run) override {
    return Ask([&run](Wait& wait) { return wait.Begin(run); });
  }
  bool IsOver() override {
    return Ask([](Wait& wait) { return wait.IsOver(); });
  }
  void FreeEnded() override {
    std::apply([](Waits&... each) { (each.FreeEnded(), ...); }, waits);
  }
  bool Result() const {
    return std::apply([](const Waits&... each) { return (... && each.Result()); }, waits);
  }

 private:
  bool Ask(auto question) {
    std::size_t at = 0;
    const auto ask = [&](Wait& wait) {
      over[at] = over[at] || question(wait);
      return over[at++];
    };
    return std::apply([&](Waits&... each) { return (ask(each) & ...); }, waits);
  }

  std::tuple<Waits...> waits;
  bool over[sizeof...(Waits)] = {};
};

/// Until one of them is over; gives which, counted from 0. Routines among the others end.
template <class... Waits>
class FirstOfWait : public Wait {
 public:
  explicit FirstOfWait(Waits... waits) : waits(std::move(waits)...) {}
  bool Begin(Run& run) override {
    return Ask([&run](Wait& wait) { return wait.Begin(run); });
  }
  bool IsOver() override {
    return Ask([](Wait& wait) { return wait.IsOver(); });
  }
  void FreeEnded() override {
    std::apply([](Waits&... each) { (each.FreeEnded(), ...); }, waits);
  }
  std::size_t Result() const { return first; }

 private:
  bool Ask(auto question) {
    first = 0;
    return std::apply([&](Waits&... each) { return (... || (question(each) || (++first, false))); }, waits);
  }

  std::tuple<Waits...> waits;
  std::size_t first = 0;
};

auto AllOf(auto&&... subjects) {
  return AllOfWait<decltype(AsWait(std::forward<decltype(subjects)>(subjects)))...>(
      AsWait(std::forward<decltype(subjects)>(subjects))...);
}

auto FirstOf(auto&&... subjects) {
  return FirstOfWait<decltype(AsWait(std::forward<decltype(subjects)>(subjects)))...>(
      AsWait(std::forward<decltype(subjects)>(subjects))...);
}

template <class Subject>
auto detail::CoroutinePromise::await_transform(Subject&& subject) {
  using W = decltype(AsWait(std::forward<Subject>(subject)));
  struct Awaiter {
    CoroutinePromise& promise;
    W wait;
    bool await_ready() { return !promise.ending && wait.Begin(*promise.run) && !promise.ending; }
    void await_suspend(std::coroutine_handle<>) noexcept { promise.wait = &wait; }
    auto await_resume() const { return wait.Result(); }
  };
  return Awaiter{*this, AsWait(std::forward<Subject>(subject))};
}

}  // namespace velumen

template <class... Args>
struct std::coroutine_traits<velumen::Routine, Args...> {
  static_assert(velumen::detail::kMayBeRoutine<Args...>,
                "a routine is a member function of a component and takes its parameters by value");
  using promise_type = velumen::detail::PromiseOf<velumen::Routine, false>;
};

template <class... Args>
struct std::coroutine_traits<velumen::Task, Args...> {
  static_assert(velumen::detail::kMayBeRoutine<Args...>,
                "a task is a member function of a component and takes its parameters by value");
  using promise_type = velumen::detail::PromiseOf<velumen::Task, true>;
};
