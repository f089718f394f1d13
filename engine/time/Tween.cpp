/*
 * Moves values, timelines and delayed calls along their clocks. A `Tween` is a handle to a shared
 * `Motion`, which `Plan` stamps with a start time and puts into the list of `Tweens`. Once a frame
 * `Tweens::Advance` calls `Step`, which turns the clock into seconds since the start; `GoTo` turns
 * those into a loop and a part of it, and `Show` applies them. A `Timeline` hands the same `GoTo`
 * on to its steps, which leave the list once they belong to it. `Complete`, `Kill` and `Restart`
 * raise `turn`, by which loops further up the call stack notice that they must stop.
 */
#include "engine/time/Tween.h"

#include <algorithm>
#include <climits>
#include <cmath>
#include <stdexcept>

#include "engine/Engine.h"
#include "engine/base/Guard.h"
#include "engine/time/Motion.h"
#include "engine/time/Scope.h"

namespace velumen {
namespace {

double Now(Clock clock) { return Engine::Get().time.On(clock); }

Tween Plan(std::shared_ptr<Motion> motion) {
  motion->start = Now(motion->clock);
  Engine::Get().tweens.Add(motion);
  return Tween(std::move(motion));
}

/// One value on its way.
class ValueMotion final : public Motion {
 public:
  ValueMotion(LifeId target, std::unique_ptr<Moving> value) : Motion(target), value(std::move(value)) {
    // The base class gets the same id as the owner. `target` is set in addition so that
    // `WithTarget` finds this motion; timelines and planned calls leave it unset.
    this->target = target;
  }
  void Shift(int times) override { value->Shift(times); }

 private:
  void Begin() override { value->Begin(relative); }
  void Show(float part, bool) override {
    if (!IsOrphaned()) value->Show(Way(part, Ease::OutQuad));
  }
  void NextLoop(bool) override {
    // With 0 to 100 three times over, the passes run 0 to 100, 100 to 200 and 200 to 300.
    if (loop_kind == Loop::AddingUp) value->Shift(1);
  }
  void PreviousLoop() override {
    if (loop_kind == Loop::AddingUp) value->Shift(-1);
  }

  std::unique_ptr<Moving> value;
};

class Timeline final : public Motion {
 public:
  using Motion::Motion;

  void Insert(double at, std::shared_ptr<Motion> motion) {
    if (motion->IsEndless()) throw std::logic_error("a tween without end can't be a step of a sequence");
    // From now on the list drops it and `Step` ignores it, so that the sequence alone moves it.
    motion->is_step = true;
    // The step's delay and loops count here as they are now. Set them before adding it, or the
    // sequence keeps the old length.
    length = std::max(length, static_cast<float>(at + motion->FullLength()));
    last_at = at;
    Insert(Item{at, std::move(motion), {}});
  }

  void Insert(double at, Callback<> deed) {
    length = std::max(length, static_cast<float>(at));
    Insert(Item{at, nullptr, std::move(deed)});
  }

  double LastAt() const { return last_at; }

  void Shift(int times) override {
    for (const Item& item : items) {
      if (item.motion) item.motion->Shift(times);
    }
  }

  void BeginAnew() override {
    Motion::BeginAnew();
    BeginLoop();
  }

 private:
  struct Item {
    double at;
    std::shared_ptr<Motion> motion;  // or, without one:
    Callback<> deed;
  };

  static bool MayMove(const Motion& step) { return step.state != State::Killed && !step.IsOrphaned(); }

  void Insert(Item item) {
    // The upper bound puts an item behind those with the same time, which keeps them in the order
    // added.
    items.insert(std::ranges::upper_bound(items, item.at, {}, &Item::at), std::move(item));
  }

  void Show(float part, bool act) override {
    // An ease may overshoot, but a timeline has nothing outside its ends, hence the clamp. With
    // InQuad over 2 s, half the time gives 0.25, which is 0.5 s along the line.
    MoveTo(std::clamp(Way(part, Ease::Linear), 0.0f, 1.0f) * static_cast<double>(length), act);
  }

  bool RunsBackwards() const { return loop_kind == Loop::ThereAndBack && loop % 2 != 0; }

  void NextLoop(bool act) override {
    const int before = turn;
    // Plays what is left of this pass first, so that a long frame skips none of its actions.
    // There-and-back then turns round where it stands, while the other kinds prepare their steps
    // for a new pass.
    MoveTo(RunsBackwards() ? 0 : length, act);
    if (turn != before || loop_kind == Loop::ThereAndBack) return;
    if (loop_kind == Loop::AddingUp) {
      Shift(1);
    } else {
      // Puts the steps back without running actions, so that the new pass starts from the old
      // values.
      MoveTo(0, false);
    }
    BeginLoop();
  }

  void BeginLoop() {
    position = kBeforeStart;
    for (const Item& item : items) {
      if (item.motion) item.motion->BeginAnew();
    }
  }

  void PreviousLoop() override {
    // Undoes `NextLoop`: back to where this pass began, then to the end of the one before it.
    MoveTo(RunsBackwards() ? length : 0, false);
    if (loop_kind == Loop::ThereAndBack) return;
    if (loop_kind == Loop::AddingUp) Shift(-1);
    MoveTo(length, false);
  }

  void MoveTo(double to, bool act) {
    const double from = std::exchange(position, to);
    const int before = turn;
    if (to >= from) {
      for (std::size_t i = 0; i < items.size() && items[i].at <= to + kHair && turn == before; ++i) {
        const Item item = items[i];  // a copy: actions may add to the sequence
        if (!item.motion) {
          // Runs what lies after `from`, up to and including `to`. An action at the point where
          // the last move stopped has had its turn and is not repeated.
          if (act && item.at > from + kHair) item.deed();
          continue;
        }
        const double end = item.at + item.motion->FullLength();
        // A step that was already over at `from` is left alone, so its end actions don't run
        // again. One that ends between `from` and `to` is still taken to its very end.
        if (!MayMove(*item.motion) || end <= from + kHair) continue;
        item.motion->GoTo(to - item.at, act);
        if (end > to + kHair || turn != before) continue;
        item.motion->state = State::Finished;
        if (act) item.motion->RunEnds();
      }
    } else {
      // Last to first, because steps may share a value. Take x to 100 and then back to 0, 1 s each
      // and linear: going from 1.5 s to 0.5 s, the second step shows its start, 100, and then the
      // first shows 50. The other way round, 100 would stay.
      for (std::size_t i = items.size(); i-- > 0 && turn == before;) {
        const Item item = items[i];
        if (!item.motion) {
          if (act && item.at < from - kHair && item.at >= to - kHair) item.deed();
        } else if (MayMove(*item.motion) && item.at < from && item.at + item.motion->FullLength() > to) {
          item.motion->GoTo(std::max(0.0, to - item.at), act);
        }
      }
    }
  }

  // Lies before 0 so that an action or an empty step at time 0 still counts as ahead when a pass
  // begins.
  static constexpr double kBeforeStart = -1;
  std::vector<Item> items;  // by time, then in the order added
  double position = kBeforeStart;
  double last_at = 0;
};

Timeline& TimelineOf(const std::shared_ptr<Motion>& motion) { return static_cast<Timeline&>(*motion); }

}  // namespace

// ---- Motion ----

float Motion::Way(float part, Ease without) const {
  return curve ? curve->At(part) : Eased(ease == Ease::Unset ? without : ease, part);
}

void Motion::GoTo(double seconds, bool act) {
  double t = seconds - delay;
  // Nothing is read or shown during the delay, so the value may still be changed by others until
  // it is over.
  if (t < -kHair && !begun) return;
  t = std::max(t, 0.0);
  if (!begun) {
    begun = true;
    Begin();
  }
  const int last = IsEndless() ? INT_MAX : std::max(loops, 1) - 1;
  int wanted = IsEndless() ? loop : last;
  double part = 1;
  if (length > 0) {
    const double loops_done = t / length;
    wanted = static_cast<int>(std::min<double>(last, loops_done));
    // With three loops of 1 s, 1.25 s is loop 1 at part 0.25. At 3 s, `wanted` stays at 2 and the
    // part is 1, so the last loop stands at its end instead of a fourth one at its start.
    part = std::min(1.0, loops_done - wanted);
  }
  const int before = turn;
  // One loop at a time, since each may have actions to run or a value to shift. If such an action
  // completes, kills or restarts this motion, the rest of this call is out of date.
  for (; loop < wanted && turn == before; ++loop) NextLoop(act);
  for (; loop > wanted && turn == before; --loop) PreviousLoop();
  if (turn != before) return;
  const bool back = loop_kind == Loop::ThereAndBack && loop % 2 != 0;
  Show(static_cast<float>(back ? 1 - part : part), act);
}

void Motion::Step(const Time& time) {
  has_stepped = true;
  stepped_in = time.frame;
  if (state != State::Running || is_step) return;
  if (IsOrphaned()) return Kill();
  const auto at_end = [&] { return !IsEndless() && time.On(clock) - start >= FullLength() - kHair; };
  // What counts as over within a hair shows its very end, not a hair less.
  const double passed = at_end() ? FullLength() : time.On(clock) - start;
  if (!Guarded("a tween", [&] { GoTo(passed, true); })) return Kill();
  // Asked again because actions inside `GoTo` may have paused or killed it, or added to the
  // sequence and so moved its end.
  if (state == State::Running && at_end()) Finish();
}

void Motion::Finish() {
  // Set before the end actions run, so a `Complete` from inside one of them returns at once
  // instead of running them again.
  state = State::Finished;
  RunEnds();
}

void Motion::RunEnds() const {
  for (const Callback<>& deed : std::vector(ends)) deed();
}

void Motion::Complete() {
  if (IsOver()) return;
  if (IsEndless()) return Kill();
  // Stops a `GoTo` of this motion that is under way when one of its own actions completes it.
  ++turn;
  if (!Guarded("a tween", [&] { GoTo(FullLength(), false); })) return Kill();
  Finish();
}

void Motion::Kill() {
  ++turn;
  // One that came to its end keeps that state, so `HasFinished` stays true after a late `Kill`.
  if (state != State::Finished) state = State::Killed;
}

void Motion::Restart() {
  if (IsOrphaned() || is_step) return;
  ++turn;
  // Takes the value back before the beginning is read anew. Halfway to 100, a start read at 50
  // would show 55 after a tenth of the time instead of 10.
  if (begun) GoTo(0, false);
  BeginAnew();
  start = Now(clock);
  state = State::Running;
  if (!is_listed) Engine::Get().tweens.Add(shared_from_this());
}

// ---- Handles ----

Tween Tween::With(Ease ease) const {
  motion->ease = ease;
  return *this;
}

Tween Tween::With(Curve curve) const {
  motion->curve = std::move(curve);
  return *this;
}

Tween Tween::Delayed(float seconds) const {
  motion->delay = seconds;
  return *this;
}

Tween Tween::Looping(int times, Loop kind) const {
  motion->loops = times;
  motion->loop_kind = kind;
  return *this;
}

Tween Tween::Relative() const {
  motion->relative = true;
  return *this;
}

Tween Tween::InRealTime() const {
  motion->clock = Clock::Real;
  // The start was taken on another clock and can't be compared with this one.
  motion->start = Now(Clock::Real);
  return *this;
}

Tween Tween::In(const Scope& scope, OnCancel on_cancel) const {
  motion->scope = scope.Life();
  motion->on_cancel = on_cancel;
  return *this;
}

Tween Tween::Then(Callback<> deed) const {
  motion->ends.push_back(std::move(deed));
  return *this;
}

bool Tween::IsOver() const { return !motion || motion->IsOver(); }
bool Tween::HasFinished() const { return motion && motion->state == Motion::State::Finished; }

void Tween::Complete() const {
  if (motion) motion->Complete();
}

void Tween::Kill() const {
  if (motion) motion->Kill();
}

void Tween::Pause() const {
  if (IsOver() || motion->state == Motion::State::Paused) return;
  motion->state = Motion::State::Paused;
  motion->paused_at = Now(motion->clock);
}

void Tween::Resume() const {
  if (IsOver() || motion->state != Motion::State::Paused) return;
  motion->state = Motion::State::Running;
  // Moves the start by the length of the pause. Paused after 0.25 s for 5 s, it goes on at 0.25 s.
  motion->start += Now(motion->clock) - motion->paused_at;
}

void Tween::Restart() const {
  if (motion) motion->Restart();
}

Sequence::Sequence(LifeId owner) : Tween(Plan(std::make_shared<Timeline>(owner))) {}

Sequence Sequence::Append(const Tween& step) const { return Insert(motion->length, step); }
// `LastAt` follows steps only, so an action or wait added in between does not change where this
// one starts.
Sequence Sequence::Join(const Tween& step) const {
  return Insert(static_cast<float>(TimelineOf(motion).LastAt()), step);
}

Sequence Sequence::Insert(float at, const Tween& step) const {
  TimelineOf(motion).Insert(at, step.motion);
  return *this;
}

Sequence Sequence::Wait(float seconds) const {
  motion->length += seconds;
  return *this;
}

Sequence Sequence::Call(Callback<> deed) const { return CallAt(motion->length, std::move(deed)); }
Sequence Sequence::CallAt(float at, Callback<> deed) const {
  TimelineOf(motion).Insert(at, std::move(deed));
  return *this;
}

// ---- Planning ----

Tween PlanMove(LifeId target, std::unique_ptr<Moving> value, float seconds) {
  auto motion = std::make_shared<ValueMotion>(target, std::move(value));
  motion->length = std::max(0.0f, seconds);
  return Plan(std::move(motion));
}

Tween Count(float from, float to, float seconds, Callback<float> step) {
  struct Number final : Moving {
    Number(float from, float to, Callback<float> step) : from(from), to(to), step(std::move(step)) {}
    void Begin(bool relative) override { to += relative ? from : 0; }
    void Show(float way) override { step(way == 1 ? to : from + (to - from) * way); }
    void Shift(int times) override {
      const float distance = (to - from) * static_cast<float>(times);
      from += distance;
      to += distance;
    }
    float from, to;
    Callback<float> step;
  };
  // Read before `step` is moved away; the order in which arguments are evaluated is not fixed.
  const LifeId owner = step.Owner();
  return PlanMove(owner, std::make_unique<Number>(from, to, std::move(step)), seconds);
}

Tween After(float seconds, Callback<> deed) {
  auto motion = std::make_shared<Motion>(deed.Owner());
  // Keeps it out of `TakeFirstSteps`, so even a call after 0 s waits for the next
  // `Tweens::Advance`.
  motion->is_call = true;
  motion->length = std::max(0.0f, seconds);
  motion->ends.push_back(std::move(deed));
  return Plan(std::move(motion));
}

Tween AfterFrames(int frames, Callback<> deed) {
  auto motion = std::make_shared<Motion>(deed.Owner());
  motion->is_call = true;
  // Set before `Plan`, which takes the start time from this clock.
  motion->clock = Clock::Frames;
  motion->length = static_cast<float>(frames);
  motion->ends.push_back(std::move(deed));
  if (frames > 0) return Plan(std::move(motion));
  motion->Finish();
  return Tween(std::move(motion));
}

void CompleteTweens(LifeId target) {
  for (const auto& motion : Engine::Get().tweens.WithTarget(target)) motion->Complete();
}

void KillTweens(LifeId target) {
  for (const auto& motion : Engine::Get().tweens.WithTarget(target)) motion->Kill();
}

// ---- All of them ----

void Tweens::Add(std::shared_ptr<Motion> motion) {
  motion->is_listed = true;
  motion->has_stepped = false;
  any_new = true;
  all.push_back(std::move(motion));
}

Tweens::Motions Tweens::WithTarget(LifeId target) const {
  Motions found;
  std::ranges::copy_if(all, std::back_inserter(found), [target](const auto& motion) {
    return motion->target == target && !motion->is_step && !motion->IsOver();
  });
  return found;
}

Tweens::Motions Tweens::InScope(LifeId scope) const {
  Motions found;
  std::ranges::copy_if(all, std::back_inserter(found), [scope](const auto& motion) {
    return motion->scope == scope && !motion->is_step && !motion->IsOver();
  });
  return found;
}

void Tweens::Advance(const Time& time) {
  if (all.empty()) return;
  std::erase_if(all, [](const auto& motion) {
    if (!motion->IsOver() && !motion->is_step) return false;
    motion->is_listed = false;
    return true;
  });
  // By index: what is planned on the way stands behind these and waits.
  const std::size_t count = all.size();
  std::vector<std::pair<double, std::size_t>> ending;
  for (std::size_t i = 0; i < count; ++i) {
    const Motion& motion = *all[i];
    if (motion.state != Motion::State::Running || motion.IsEndless()) continue;
    // How far off the end is, negative when overdue. In a frame of 0.02 s, a call after 0 s stands
    // at -0.02 and one after 0.01 s at -0.01, so the first runs earlier even if planned later. The
    // stable sort keeps equal ones in the order planned.
    const double due = motion.start + motion.FullLength() - time.On(motion.clock);
    if (due <= kHair) ending.emplace_back(due, i);
  }
  std::ranges::stable_sort(ending, {}, &std::pair<double, std::size_t>::first);
  for (const auto& [due, i] : ending) std::shared_ptr(all[i])->Step(time);
  for (std::size_t i = 0; i < count; ++i) {
    const std::shared_ptr<Motion> motion = all[i];
    // Calls act only at their end, and those due have been stepped above.
    if (motion->stepped_in != time.frame && !motion->is_call) motion->Step(time);
  }
}

bool Tweens::TakeFirstSteps(const Time& time) {
  // Cleared before the loop, so that tweens planned by these first steps set it again and a
  // further call picks them up.
  if (!std::exchange(any_new, false)) return false;
  bool any = false;
  for (std::size_t i = 0, count = all.size(); i < count; ++i) {
    const std::shared_ptr<Motion> motion = all[i];
    if (motion->has_stepped || motion->is_call || motion->is_step || motion->IsOver()) continue;
    motion->Step(time);
    any = true;
  }
  return any;
}

}  // namespace velumen
