#pragma once

#include <vector>

#include "engine/particles/Particles.h"

namespace velumen {

/// All sources of particles on an object and below it, steered as one.
///
///     ParticleEffect(sparks).SetBaseOrder(Layer::UI, 81);
class ParticleEffect {
 public:
  explicit ParticleEffect(const Ref<Object>& root);

  void Play() const;
  /// From its beginning, without the particles that are there.
  void Restart() const;
  /// No more are born; those that are there live on.
  void Stop() const;
  void Pause() const;
  void Clear() const;
  /// Off: the cycles under way are the last.
  void SetLooping(bool on) const;

  void SetStartColor(Color color) const;
  /// Each is drawn in this layer, at `number` plus its own.
  void SetBaseOrder(Layer layer, int number) const;

  /// Until the first cycle of the last source ends. Its particles live on beyond that.
  float Duration() const;
  bool IsAlive() const;
  /// Destroys the object once no source has anything left to show.
  void DestroyWhenOver() const;

 private:
  template <class Deed>
  void ForEach(Deed deed) const;

  Ref<Object> root;
  std::vector<Ref<Particles>> sources;
};

}  // namespace velumen
