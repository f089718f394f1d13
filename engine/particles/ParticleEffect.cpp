/*
 * Collects the sources once, when it is made, and passes each call on to them. Sources added later
 * are not steered, and those destroyed since are skipped. A copy holds references to the same
 * sources, which lets `DestroyWhenOver` carry itself from frame to frame.
 */
#include "engine/particles/ParticleEffect.h"

#include <functional>

#include "engine/time/Tween.h"

namespace velumen {
namespace {

void Gather(const Object& object, std::vector<Ref<Particles>>& sources) {
  if (const Ref<Particles> source = object.Find<Particles>()) sources.push_back(source);
  object.EachChild([&](const Object& child) { Gather(child, sources); });
}

}  // namespace

ParticleEffect::ParticleEffect(const Ref<Object>& root) : root(root) { Gather(*root, sources); }

template <class Deed>
void ParticleEffect::ForEach(Deed deed) const {
  for (const Ref<Particles>& source : sources) {
    if (source) std::invoke(deed, *source);
  }
}

void ParticleEffect::Play() const { ForEach(&Particles::Play); }
void ParticleEffect::Stop() const { ForEach(&Particles::Stop); }
void ParticleEffect::Pause() const { ForEach(&Particles::Pause); }
void ParticleEffect::Clear() const { ForEach(&Particles::Clear); }

void ParticleEffect::Restart() const {
  // `Play` does nothing to a source that is still emitting, so `Stop` has to come first.
  Stop();
  Clear();
  Play();
}

void ParticleEffect::SetLooping(bool on) const {
  ForEach([=](Particles& source) { source.settings.looping = on; });
}

void ParticleEffect::SetStartColor(Color color) const {
  ForEach([=](Particles& source) { source.settings.start_color = color; });
}

void ParticleEffect::SetBaseOrder(Layer layer, int number) const {
  ForEach([=](Particles& source) { source.SetBaseOrder(layer, number); });
}

float ParticleEffect::Duration() const {
  float longest = 0;
  ForEach([&](Particles& source) {
    longest = std::max(longest, source.settings.delay + source.settings.duration);
  });
  return longest;
}

bool ParticleEffect::IsAlive() const {
  bool alive = false;
  // An inactive source is not advanced by the clock, so waiting for its particles could go on
  // forever.
  ForEach([&](Particles& source) { alive |= source.IsActive() && source.IsAlive(); });
  return alive;
}

void ParticleEffect::DestroyWhenOver() const {
  if (!root) return;
  if (!IsAlive()) return root->Destroy();
  // The callback holds its own copy, so the effect may be a temporary, as in `Particles::Advance`.
  AfterFrames(1, {root, [effect = *this] { effect.DestroyWhenOver(); }});
}

}  // namespace velumen
