#pragma once

#include <memory>
#include <source_location>
#include <utility>

#include "engine/objects/Callback.h"
#include "engine/time/Ease.h"
#include "engine/time/Time.h"

namespace velumen {

class Motion;
class Scope;

enum class Loop {
  Restart,       ///< from the start again
  ThereAndBack,  ///< every second time backwards
  AddingUp,      ///< each from where the last one ended
};

/// What becomes of a tween when its scope is cancelled.
enum class OnCancel { Stop, Complete };

/// Something that takes its time: a value on its way, a sequence of them, or a mere delay. Plan one, say how
/// it is to go, and forget it or keep it:
///
///     MoveToX(panel, 120, 0.3f).With(Ease::OutBack).Then({this, &Menu::Opened});
///
/// It starts in the same frame, after the call that planned it. It goes on while its target is inactive and
/// ends without a word when the target is destroyed. Copies mean the same tween. All deeds are harmless on
/// one that is over.
class Tween {
 public:
  Tween() = default;
  explicit Tween(std::shared_ptr<Motion> motion) : motion(std::move(motion)) {}

  Tween With(Ease ease) const;
  /// The end is then start + curve(1) × distance.
  Tween With(Curve curve) const;
  Tween Delayed(float seconds) const;
  /// `times` below 0: without end.
  Tween Looping(int times, Loop kind = Loop::Restart) const;
  /// The target is a distance from wherever the value is when the tween starts.
  Tween Relative() const;
  /// Unmoved by the game's time scale.
  Tween InRealTime() const;
  Tween In(const Scope& scope, OnCancel on_cancel = OnCancel::Stop) const;
  /// Runs when it has come to its end, or was completed. The tween counts as over by then.
  Tween Then(Callback<> deed) const;

  bool IsOver() const;
  /// Over, and it came to its end.
  bool HasFinished() const;

  /// Jumps to the end and runs the end action inside the call. Actions between the steps of a sequence are
  /// left out. One that loops without end is stopped instead.
  void Complete() const;
  /// Stops it where it is; nothing runs.
  void Kill() const;
  void Pause() const;
  void Resume() const;
  /// From its beginning, also when it is over already.
  void Restart() const;

 protected:
  friend class Sequence;
  friend class Tweens;
  std::shared_ptr<Motion> motion;
};

/// Tweens, waits and actions on one timeline. It runs straight; only its steps have the default ease. With an
/// ease of its own, all times on it bend.
///
///     Sequence(this).Append(FadeTo(title, 1, 0.4f)).Wait(1.5f).Call({this, &Splash::Next});
class Sequence : public Tween {
 public:
  /// Ends without a word when its owner is destroyed.
  template <class Owner>
  explicit Sequence(const Owner* owner) : Sequence(owner->Life()) {}
  template <class Owner>
  explicit Sequence(const Ref<Owner>& owner) : Sequence(&*owner) {}

  /// Behind everything so far.
  Sequence Append(const Tween& step) const;
  /// Together with the step added last; a delay of its own counts from their common start.
  Sequence Join(const Tween& step) const;
  Sequence Insert(float at, const Tween& step) const;
  Sequence Wait(float seconds) const;
  Sequence Call(Callback<> deed) const;
  Sequence CallAt(float at, Callback<> deed) const;

 private:
  explicit Sequence(LifeId owner);
};

/// A value that can be on its way. One object moves many values at a time, each with its own tween.
class Moving {
 public:
  virtual ~Moving() = default;
  /// Reads where the value is now.
  virtual void Begin(bool relative) = 0;
  /// `way`: 0 at the start, 1 at the target; some eases go beyond.
  virtual void Show(float way) = 0;
  /// Start and target move on by so many times the distance.
  virtual void Shift(int times) = 0;
};

Tween PlanMove(LifeId target, std::unique_ptr<Moving> value, float seconds);

/// Tweens anything that has a getter and a setter. `T` can be added, subtracted and multiplied by a float.
template <class Target, class T, class Get, class Set>
Tween Animate(const Ref<Target>& target, Get get, Set set, T to, float seconds) {
  struct Value final : Moving {
    Value(Get get, Set set, T to) : get(std::move(get)), set(std::move(set)), to(to) {}
    void Begin(bool relative) override {
      from = get();
      if (relative) to = from + to;
    }
    void Show(float way) override { set(way == 0 ? from : way == 1 ? to : from + (to - from) * way); }
    void Shift(int times) override {
      const T distance = (to - from) * static_cast<float>(times);
      from = from + distance;
      to = to + distance;
    }
    Get get;
    Set set;
    T from{}, to;
  };
  if (!target) throw GoneError(typeid(Target));
  return PlanMove(target.Life(), std::make_unique<Value>(std::move(get), std::move(set), to), seconds);
}

/// Those that move this object or component. Sequences have no target: they go by handle or by scope.
void CompleteTweens(LifeId target);
void KillTweens(LifeId target);
template <class Target>
void CompleteTweens(const Ref<Target>& target) {
  CompleteTweens(target.Life());
}
template <class Target>
void KillTweens(const Ref<Target>& target) {
  KillTweens(target.Life());
}

/// Counts from one number to another and calls `step` with each one shown, at last with `to` itself.
Tween Count(float from, float to, float seconds, Callback<float> step);

/// Plans a call. It never comes inside the call that plans it, not even after 0 s; equal times run in the
/// order planned. Killing the tween cancels the call.
Tween After(float seconds, Callback<> deed);
/// Counts frames. After 0 or fewer the deed is done at once.
Tween AfterFrames(int frames, Callback<> deed);

}  // namespace velumen
