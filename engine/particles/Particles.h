#pragma once

#include <optional>
#include <vector>

#include "engine/draw/Graphic.h"
#include "engine/draw/Sprite.h"
#include "engine/particles/ParticleSettings.h"
#include "engine/values/Random.h"

namespace velumen {

/// One source of particles. They are drawn in the one order like any graphic, grow and shrink with the
/// objects above, and run on the game's clock. An effect made of several is steered by `ParticleEffect`.
///
///     <Particles sprite="spark" light="true" looping="false" burst="24" speed="200 420" drag="3"
///     atEnd="destroy"/>
///
/// Without a sprite each is a soft dot.
class Particles : public Graphic {
 public:
  void ReadTemplate(Attributes& attributes) override;
  void CopyLook(const Component& original) override;
  void Build() override;
  void OnEnable() override;
  void OnDisable() override;

  /// What is changed here counts for the particles that are born from then on.
  ParticleSettings settings;
  void SetSprite(Sprite to);
  /// Takes the other's seed; one that has none gets one first. With the same settings the two look the same.
  void SeedLike(Particles& other);

  /// Goes on after a pause; else begins a first cycle, unless it is giving off particles already.
  void Play();
  /// No more are born; those that are there live on.
  void Stop() { emitting = paused = false; }
  /// All stands still and stays to be seen.
  void Pause() { paused = true; }
  /// Takes those away that are there.
  void Clear();
  /// So many at once, besides those of the cycle.
  void Emit(int count);

  bool IsEmitting() const { return emitting; }
  /// There are particles, or more will come.
  bool IsAlive() const { return emitting || !particles.empty(); }
  std::size_t Count() const { return particles.size(); }

  /// Draws it in this layer, at `number` plus the order number that its template gave it.
  void SetBaseOrder(Layer layer, int number) { SetOrder({layer, number + own_number}); }

 protected:
  void BuildMesh(Mesh& mesh, const Rect& bounds) override;

 private:
  friend class ParticleClock;

  /// Where it is follows from its age alone, so it flies the same way at every frame rate.
  struct Particle {
    float age, life;
    Vec2 source;  // where the object was at its birth, in the world
    Vec2 from, velocity;
    float width, tilt, spin, phase;
    Color color;
  };

  void Seed(std::uint64_t to) { random.Seed(seed.emplace(to)); }
  void Advance(float seconds);
  void RunCycle(float seconds);
  void LeaveTrail();
  void Bear(float age, Vec2 source);
  Vec2 BirthPlace();
  Vec2 PlaceOf(const Particle& particle) const;
  float Pick(ParticleSettings::Range range) { return random.Between(range.x, range.y); }

  Sprite sprite;
  bool has_own_sprite = false;
  int own_number = 0;
  Random random;
  std::optional<std::uint64_t> seed;
  std::vector<Particle> particles;
  bool emitting = false, paused = false;
  bool fresh = false;  // no time has passed since `Play`
  bool burst_is_due = false;
  float waited = 0, cycle_time = 0;
  float owed = 0;                 // the part of a particle that the rate has added up to
  std::optional<Vec2> trail_end;  // in the world
};

}  // namespace velumen
