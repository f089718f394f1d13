#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "engine/objects/Callback.h"
#include "engine/time/Tween.h"

namespace velumen {

/// What a `Tween` is a handle to: how long, how often, how far it is. By itself it is a delay and moves
/// nothing.
class Motion : public std::enable_shared_from_this<Motion> {
 public:
  explicit Motion(LifeId owner) : owner(owner) {}
  virtual ~Motion() = default;

  enum class State { Running, Paused, Finished, Killed };

  bool IsOver() const { return state == State::Finished || state == State::Killed || IsOrphaned(); }
  /// It ends with its owner and with its scope.
  bool IsOrphaned() const { return !IsAlive(owner) || (scope && !IsAlive(*scope)); }
  /// From its start, with its delay and all loops.
  double FullLength() const { return delay + static_cast<double>(length) * loops; }
  bool IsEndless() const { return loops < 0; }

  /// Shows how things stand so many seconds after the start. `act`: run the actions on the way.
  void GoTo(double seconds, bool act);
  void Step(const Time& time);
  void Complete();
  void Kill();
  void Restart();
  /// Counts as finished before its end actions run: they may replace the very sequence that called them.
  void Finish();
  void RunEnds() const;

  /// Start and target move on by so many times the distance.
  virtual void Shift(int) {}
  /// The next picture is that of a new beginning: actions at its very start run again.
  virtual void BeginAnew() { loop = 0; }

  const LifeId owner;
  LifeId target;
  std::optional<LifeId> scope;
  OnCancel on_cancel = OnCancel::Stop;

  Clock clock = Clock::Game;
  double start = 0;
  double paused_at = 0;
  float delay = 0;
  float length = 0;
  int loops = 1;
  Loop loop_kind = Loop::Restart;
  Ease ease = Ease::Unset;
  std::optional<Curve> curve;
  bool relative = false;
  std::vector<Callback<>> ends;

  State state = State::Running;
  bool is_call = false;    // a planned call: it has no first picture to show
  bool is_step = false;    // a sequence moves it
  bool is_listed = false;  // among the tweens under way
  bool has_stepped = false;
  std::uint64_t stepped_in = 0;  // frame

 protected:
  virtual void Begin() {}
  /// `part` of the time of one loop is over.
  virtual void Show(float /*part*/, bool /*act*/) {}
  virtual void NextLoop(bool /*act*/) {}
  virtual void PreviousLoop() {}
  float Way(float part, Ease without) const;

  int loop = 0;
  /// Changes when somebody completes, kills or restarts it: whoever is in the midst of moving it stops then.
  int turn = 0;

 private:
  bool begun = false;
};

}  // namespace velumen
