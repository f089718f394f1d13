/*
 * Turns the objects written under an animator into an animation set, and puts the values it yields
 * onto the objects that the tracks name. Each track reads and checks itself first; Build then
 * gathers the sound ones into states and gives each distinct pair of object and property one
 * channel. A channel's number is also its place in `targets`, and through that Moved knows where
 * each value goes.
 */
#include "engine/animation/EffectAnimator.h"

#include <algorithm>

#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Graphic.h"
#include "engine/templates/Link.h"

namespace velumen {

using Moves = EffectAnimator::Moves;

class EffectState : public Component {
 public:
  /// It only describes, so it takes no room in a row.
  void Build() override { Node().SetActive(false); }

  Setting<bool> loop{this, "loop"};
  Setting<std::string> then{this, "then"};
};

class EffectTrack : public Component {
 public:
  void ReadTemplate(Attributes& attributes) override {
    target.object = attributes.FindObject("target");
    attributes.ReadChoice("moves", target.moves,
                          {"x", "y", "scale", "scaleX", "scaleY", "angle", "alpha", "active"});
    if (bool even = false; attributes.Read("even", even) && even) track.pace = Track::Pace::Even;
    // Comes after `even` so that it wins: Write takes anything but 0 as active, so a value gliding
    // from 1 to 0 would switch off only at its very end.
    if (target.moves == Moves::Active) track.pace = Track::Pace::Jumps;

    std::vector<float> numbers;
    attributes.Read("keys", numbers);
    // Of "0 1 2" only the pair (0, 1) becomes a key; the odd count then makes the whole track
    // unsound below.
    for (std::size_t i = 0; i + 1 < numbers.size(); i += 2)
      track.keys.push_back({numbers[i], numbers[i + 1]});
    is_sound = target.object && !numbers.empty() && numbers.size() % 2 == 0 &&
               std::ranges::is_sorted(track.keys, {}, &Track::Key::second);
    if (!is_sound)
      attributes.Complain("a track needs a target, and keys in pairs of rising second and value");
  }

  EffectAnimator::Target target;
  Track track;
  bool is_sound = false;
};

namespace {

const Registered<EffectAnimator, EffectState, EffectTrack> registered;

float Read(const Object& object, Moves moves) {
  switch (moves) {
    case Moves::X:
      return object.place.Anchored().x;
    case Moves::Y:
      return object.place.Anchored().y;
    case Moves::Scale:
    case Moves::ScaleX:
      return object.place.Scale().x;
    case Moves::ScaleY:
      return object.place.Scale().y;
    case Moves::Angle:
      return object.place.Angle();
    case Moves::Alpha:
      // The group goes before the graphic here and in Write alike, so the value at rest is read
      // from the same place that is written later.
      if (const auto group = object.Find<CanvasGroup>()) return group->Alpha();
      if (const auto graphic = object.Find<Graphic>()) return graphic->Alpha();
      return 1;
    case Moves::Active:
      return object.IsSwitchedOn();
  }
  return 0;
}

void Write(Object& object, Moves moves, float value) {
  switch (moves) {
    case Moves::X:
      return object.place.SetAnchoredX(value);
    case Moves::Y:
      return object.place.SetAnchoredY(value);
    case Moves::Scale:
      return object.place.SetScale(value);
    case Moves::ScaleX:
      return object.place.SetScaleX(value);
    case Moves::ScaleY:
      return object.place.SetScaleY(value);
    case Moves::Angle:
      return object.place.SetAngle(value);
    case Moves::Alpha:
      if (const auto group = object.Find<CanvasGroup>()) return group->SetAlpha(value);
      if (const auto graphic = object.Find<Graphic>()) graphic->SetAlpha(value);
      return;
    case Moves::Active:
      return object.SetActive(value != 0);
  }
}

}  // namespace

void EffectAnimator::Build() {
  Animator::Build();
  const auto made = std::make_shared<AnimationSet>();
  std::vector<Ref<EffectState>> written;
  for (const Ref<Object>& child : Node().Children()) {
    if (const auto state = child->Find<EffectState>()) written.push_back(state);
  }
  for (const Ref<EffectState>& each : written) {
    AnimationState state{each->Node().name, each->loop};
    for (const Ref<Object>& child : each->Node().Children()) {
      const Ref<EffectTrack> track = child->Find<EffectTrack>();
      // A faulty track is passed over alone; its state still plays the others.
      if (!track || !track->is_sound) continue;
      state.tracks.emplace_back(track->track).channel = ChannelFor(track->target, *made);
    }
    made->states.push_back(std::move(state));
  }
  Use(made, written.empty() ? "" : written[0]->Node().name);

  for (const Ref<EffectState>& state : written) {
    const std::string& name = state->Node().name;
    AddTransition({.to = name, .when = Transition::When::Trigger, .name = name});
    // `then` is matched by name, so one that names no state adds nothing. With appear's
    // then="turn", the pass for "turn" adds the way from appear to turn.
    for (const Ref<EffectState>& before : written) {
      if (*before->then == name) AddTransition({.from = before->Node().name, .to = name});
    }
  }
}

// Tracks that move the same property of the same object share a channel, in whatever state they
// stand. The value read at the first use, before anything has played, goes into the channel as
// what the template says. Both lists must grow together, or the numbers would no longer fit
// `targets`.
int EffectAnimator::ChannelFor(const Target& target, AnimationSet& made) {
  const auto channel = std::ranges::find(targets, target) - targets.begin();
  if (channel == std::ssize(targets)) {
    targets.push_back(target);
    made.channels.push_back({Read(*target.object, target.moves), target.moves == Moves::Active});
  }
  return static_cast<int>(channel);
}

void EffectAnimator::Moved() {
  Animator::Moved();
  for (std::size_t i = 0; i < targets.size(); ++i) {
    if (targets[i].object) Write(*targets[i].object, targets[i].moves, Values()[i]);
  }
}

}  // namespace velumen
