/*
 * Drives layers of animation by a clock, transitions and direct calls. In each Animation step the
 * clock advances the active animators: each takes at most one transition, then moves all its
 * layers. Changes end in `Moved`, which marks the values stale, and `Values` mixes them again when
 * next asked.
 */
#include "engine/animation/Animator.h"

#include <cmath>

#include "engine/Engine.h"
#include "engine/base/Log.h"

namespace velumen {

/// Moves all animators in the frame's step for animations.
class AnimationClock : public Living {
 public:
  AnimationClock() { Engine::Get().At(Engine::Step::Animation).Add(this, &AnimationClock::Tick); }

  std::vector<Ref<Animator>> animators;

 private:
  void Tick() {
    // Animators do not sign off here; the reference to one that is gone turns empty and is swept
    // out.
    std::erase_if(animators, [](const Ref<Animator>& animator) { return !animator; });
    // By index: one that switches an object on runs hooks, which may make others.
    for (std::size_t i = 0, count = animators.size(); i < count; ++i) {
      if (animators[i] && animators[i]->IsActive()) animators[i]->Advance(Engine::Get().time.delta);
    }
  }
};

void Animator::Build() { Service<AnimationClock>().animators.emplace_back(this); }

void Animator::Use(std::shared_ptr<const AnimationSet> to, std::string first) {
  // The layers may still point into the old set until `Restart` clears them, so nothing may read
  // them in between.
  set = std::move(to);
  first_state = std::move(first);
  transitions.clear();
  layers.resize(1);
  Restart();
}

void Animator::AddTransition(Transition transition) {
  // Names are checked against the present set, so transitions are added after `Use`, which also
  // clears the earlier ones.
  if (Has(transition.to) && (transition.from.empty() || Has(transition.from))) {
    transitions.push_back(std::move(transition));
  }
}

void Animator::AddLayer(AnimationLayer::Blend blend, float weight) {
  AnimationLayer& layer = layers.emplace_back();
  layer.blend = blend;
  layer.weight = weight;
}

void Animator::Restart() {
  // Comes before `Moved`, whose listeners may call `Play` and would set off a second restart.
  restart_due = false;
  triggers.clear();
  flags.clear();
  for (AnimationLayer& layer : layers) layer.Clear();
  if (Has(first_state)) layers[0].Play(*set->Find(first_state), 0);
  Moved();
}

void Animator::RestartIfDue() {
  // The first call after switching off makes the fresh start. Later calls and `OnEnable` find
  // nothing due, and so keep what was told meanwhile.
  if (restart_due) Restart();
}

const AnimationState* Animator::StateFor(std::string_view name, int layer) {
  RestartIfDue();
  const AnimationState* state = set && layer >= 0 && layer < LayerCount() ? set->Find(name) : nullptr;
  if (!state) log::Warning("'" + Node().Path() + "' cannot play '" + std::string(name) + "'");
  return state;
}

void Animator::Play(std::string_view name, int layer, float normalized_time) {
  const AnimationState* state = StateFor(name, layer);
  if (!state) return;
  layers[layer].Play(*state, normalized_time);
  Moved();
}

void Animator::CrossFade(std::string_view name, float seconds, int layer) {
  const AnimationState* state = StateFor(name, layer);
  if (!state) return;
  layers[layer].CrossFade(*state, seconds);
  Moved();
}

void Animator::SetTrigger(std::string_view name) {
  RestartIfDue();
  triggers.emplace(name);
}

void Animator::SetBool(std::string_view name, bool on) {
  RestartIfDue();
  if (on) {
    flags.emplace(name);
  } else {
    flags.erase(std::string(name));
  }
}

void Animator::SetSpeed(float to) { speed = std::isfinite(to) ? to : 0; }

void Animator::SetLayerWeight(int layer, float weight) {
  // Unlike `Play`, a layer that there is not throws here.
  if (std::exchange(layers.at(layer).weight, weight) != weight) Moved();
}

std::span<const float> Animator::Values() {
  if (std::exchange(values_are_stale, false)) {
    values.clear();
    if (!set) return values;
    for (const Channel& channel : set->channels) values.push_back(channel.rest);
    for (const AnimationLayer& layer : layers) layer.Apply(set->channels, values);
  }
  return values;
}

void Animator::Moved() {
  values_are_stale = true;
  OnMoved.Fire();
}

void Animator::Advance(float seconds) {
  // Comes first, so that a state just entered already moves in this frame.
  FollowTransitions();
  bool moved = false;
  for (AnimationLayer& layer : layers) moved |= layer.Advance(seconds * speed);
  if (moved) Moved();
}

void Animator::FollowTransitions() {
  // During a fade the state it leads to counts as the present one, so transitions start from
  // there.
  const PlayingState now = layers[0].Latest();
  for (const Transition& transition : transitions) {
    if (!Holds(transition, now)) continue;
    // Only the transition that is taken uses up its trigger; otherwise it would fire again in the
    // next frame.
    if (transition.when == Transition::When::Trigger) triggers.erase(transition.name);
    return CrossFade(transition.to, transition.fade);
  }
}

bool Animator::Holds(const Transition& transition, const PlayingState& now) const {
  if (!transition.from.empty() && transition.from != now.Name()) return false;
  switch (transition.when) {
    case Transition::When::Trigger:
      return triggers.contains(transition.name);
    case Transition::When::FlagOn:
      // Without the first check a flag that stays on would begin the state anew in every frame.
      return transition.to != now.Name() && GetBool(transition.name);
    case Transition::When::FlagOff:
      return transition.to != now.Name() && !GetBool(transition.name);
    case Transition::When::Ended:
      // Time counts on past the length, so a loop also holds from its first end onwards. At speed
      // 0 nothing ends, even if it was placed at its end.
      return speed > 0 && now.second + kHair >= now.length && !GetBool(transition.name);
  }
  return false;
}

}  // namespace velumen
