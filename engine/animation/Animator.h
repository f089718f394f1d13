#pragma once

#include <memory>
#include <set>

#include "engine/animation/AnimationLayer.h"
#include "engine/objects/Event.h"
#include "engine/objects/Object.h"

namespace velumen {

/// When the first layer goes from one state to another by itself.
struct Transition {
  enum class When { Trigger, FlagOn, FlagOff, Ended };

  std::string from;  ///< empty: from any state
  std::string to;
  When when = When::Ended;  ///< a loop has `Ended` after its first round
  std::string name;         ///< of the trigger or flag. With `Ended`: of a flag that holds it back, if any
  float fade = 0;
};

/// Plays the states of an `AnimationSet` on game time, and so gives a value for each channel. What the values
/// mean is up to those who read them: a `Figure`, an `EffectAnimator`.
///
/// Switched off and on again, it starts afresh. What it is told while it is off counts for that new start.
class Animator : public Component {
 public:
  void Build() override;
  void OnEnable() override { RestartIfDue(); }
  void OnDisable() override { restart_due = true; }

  /// Forgets transitions and further layers. Without a state `first`, all is at rest.
  void Use(std::shared_ptr<const AnimationSet> set, std::string first);
  /// The first that holds is taken. One whose states there are not is left out.
  void AddTransition(Transition transition);
  /// Above those that there are.
  void AddLayer(AnimationLayer::Blend blend, float weight = 1);
  /// To the first state, without triggers and flags. The speed stays.
  void Restart();

  bool Has(std::string_view state) const { return set && set->Find(state); }
  /// It shows at once, also at speed 0. A state or layer that there is not is logged and changes nothing.
  void Play(std::string_view state, int layer = 0, float normalized_time = 0);
  void CrossFade(std::string_view state, float seconds, int layer = 0);

  /// A trigger stays set until a transition has taken it.
  void SetTrigger(std::string_view name);
  void SetBool(std::string_view name, bool on);
  bool GetBool(std::string_view name) const { return flags.contains(name); }

  void SetSpeed(float to);

  int LayerCount() const { return static_cast<int>(layers.size()); }
  void SetLayerWeight(int layer, float weight);
  PlayingState Current(int layer = 0) const { return layers.at(layer).Current(); }
  PlayingState Next(int layer = 0) const { return layers.at(layer).Next(); }

  /// One for each channel. They are worked out when somebody asks.
  std::span<const float> Values();
  /// The values are others now.
  Event<> OnMoved;

 protected:
  virtual void Moved();

 private:
  friend class AnimationClock;
  void Advance(float seconds);
  void FollowTransitions();
  bool Holds(const Transition& transition, const PlayingState& now) const;
  const AnimationState* StateFor(std::string_view name, int layer);
  void RestartIfDue();

  std::shared_ptr<const AnimationSet> set;
  std::string first_state;
  std::vector<Transition> transitions;
  std::vector<AnimationLayer> layers{1};
  std::set<std::string, std::less<>> triggers, flags;
  float speed = 1;
  bool restart_due = false;

  std::vector<float> values;
  bool values_are_stale = true;
};

}  // namespace velumen
