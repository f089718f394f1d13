/*
 * Gives birth to particles, ages them and draws them. Once a frame the clock calls `Advance` on
 * the active sources; it ages the particles, drops those past their life and lets `RunCycle` or
 * `LeaveTrail` add new ones through `Bear`. No particle is moved: `BuildMesh` works out each place
 * from the age, so a particle can be born with an age already behind it. `Play` only sets flags,
 * and the cycle begins with the next `Advance`.
 */
#include "engine/particles/Particles.h"

#include <cmath>
#include <numbers>

#include "engine/Engine.h"
#include "engine/particles/ParticleEffect.h"
#include "engine/templates/Attributes.h"
#include "engine/templates/Registered.h"

namespace velumen {

/// Moves all sources in the frame's step for animations.
class ParticleClock : public Living {
 public:
  ParticleClock() { Engine::Get().At(Engine::Step::Animation).Add(this, &ParticleClock::Tick); }

  std::vector<Ref<Particles>> sources;

 private:
  void Tick() {
    std::erase_if(sources, [](const Ref<Particles>& source) { return !source; });
    // By index: one that destroys its object runs hooks, which may make others.
    for (std::size_t i = 0, count = sources.size(); i < count; ++i) {
      // A source may have been destroyed earlier in this loop, so its reference is checked again.
      // Sources added meanwhile lie beyond `count` and wait for the next frame.
      if (sources[i] && sources[i]->IsActive()) sources[i]->Advance(Engine::Get().time.delta);
    }
  }
};

namespace {

const Registered<Particles> registered;

constexpr float kPi = std::numbers::pi_v<float>;
// With a duration of 0 the loop in `RunCycle` would never use up its time.
constexpr float kShortestCycle = 0.01f;
constexpr float kLongestPrewarm = 60;
constexpr int kMost = 1000;  // particles of one source

Vec2 Heading(float degrees) { return {std::cos(degrees * kPi / 180), std::sin(degrees * kPi / 180)}; }

float Length(Vec2 v) { return std::hypot(v.x, v.y); }

struct SoftDot {
  static Picture Paint() {
    constexpr int kSide = 32;
    Picture picture{kSide, kSide};
    for (int i = 0; i < kSide * kSide; ++i) {
      const Vec2 at =
          Vec2{i % kSide + 0.5f, static_cast<float>(i / kSide) + 0.5f} * (2.0f / kSide) - Vec2{1, 1};
      const float inside = std::max(0.0f, 1 - Length(at));
      // All four channels get the same value, which falls smoothly from the middle to the rim:
      // halfway out it is 255 * 0.25 * 2, rounded to 128.
      picture.pixels.append(4, static_cast<char>(std::lround(255 * inside * inside * (3 - 2 * inside))));
    }
    return picture;
  }
  Sprite sprite{"soft dot", Paint()};
};

}  // namespace

void Particles::ReadTemplate(Attributes& attributes) {
  Graphic::ReadTemplate(attributes);
  // Kept apart from the current order, so that repeated calls of `SetBaseOrder` do not add up.
  own_number = GetOrder().number.value_or(0);
  settings.Read(attributes);
  if (const auto name = attributes.PictureName("sprite")) SetSprite(Service<Sprites>().Find(*name));
}

void Particles::CopyLook(const Component& original) {
  Graphic::CopyLook(original);
  const auto& from = static_cast<const Particles&>(original);
  settings = from.settings;
  if (from.has_own_sprite) SetSprite(from.sprite);
}

void Particles::Build() { Service<ParticleClock>().sources.emplace_back(this); }

void Particles::OnEnable() {
  if (settings.auto_play) Play();
}

void Particles::OnDisable() {
  // This also lifts a pause, so the next `Play` begins anew.
  Stop();
  Clear();
}

void Particles::SeedLike(Particles& other) {
  if (!other.seed) other.Seed(random.Range(0, 1 << 30));
  Seed(*other.seed);
}

void Particles::SetSprite(Sprite to) {
  sprite = std::move(to);
  has_own_sprite = true;
  MeshChanged();
}

void Particles::Play() {
  // A paused source with anything left just goes on. After "hold" has ended the emission, this
  // releases the picture but starts no new cycle.
  if (std::exchange(paused, false) && IsAlive()) return;
  if (std::exchange(emitting, true)) return;
  fresh = burst_is_due = true;
  waited = cycle_time = owed = 0;
  // Otherwise a trail would be drawn from where the last run ended.
  trail_end.reset();
}

void Particles::Clear() {
  particles.clear();
  MeshChanged();
}

void Particles::Emit(int count) {
  const Vec2 source = Node().place.World();
  for (int i = std::min(count, kMost); i > 0; --i) Bear(0, source);
  MeshChanged();
}

void Particles::Advance(float seconds) {
  if (paused || !IsAlive()) {
    // The mesh is in the object's coordinates. If the object moves while its particles stand still
    // in the world, it has to be rebuilt.
    if (settings.stays_behind && !particles.empty()) MeshChanged();
    return;
  }
  // Not in `Play`: whoever made the source sets its colour and delay after that.
  if (std::exchange(fresh, false) && settings.prewarm && settings.looping) {
    // The longest life is played in one go, after which the source is as full as it gets: at rate
    // 10 and life 1 it has 10 particles.
    seconds += std::min(std::max(settings.life.x, settings.life.y), kLongestPrewarm);
  }
  const float left = settings.delay - waited + settings.duration - cycle_time;
  if (settings.at_end == ParticleSettings::AtEnd::Hold && emitting && !settings.looping && seconds >= left) {
    // Only the rest of the cycle is played: with 0.05 left, a frame of 0.1 counts as 0.05. The
    // picture is thus the one at `duration` at every frame rate.
    seconds = left;
    paused = true;
  }

  const bool had_any = !particles.empty();
  // Before `RunCycle`, whose newborns already have their right age.
  for (Particle& particle : particles) particle.age += seconds;
  std::erase_if(particles, [](const Particle& particle) { return particle.age > particle.life; });
  if (emitting) RunCycle(seconds);
  // Holding ends the emission even if rounding left the cycle just short of its end.
  if (paused) emitting = false;
  if (had_any || !particles.empty()) MeshChanged();

  // Other sources below may still be alive, so the effect waits for them before it destroys the
  // object.
  if (settings.at_end == ParticleSettings::AtEnd::Destroy && !IsAlive())
    ParticleEffect(&Node()).DestroyWhenOver();
}

void Particles::RunCycle(float seconds) {
  // The part of the frame beyond the delay goes to the cycle: with 0.05 still to wait, a frame of
  // 0.1 leaves 0.05.
  const float wait = std::clamp(settings.delay - waited, 0.0f, seconds);
  waited += wait;
  seconds -= wait;
  if (waited < settings.delay - kHair) return;
  if (settings.spacing > 0) LeaveTrail();

  const Vec2 source = Node().place.World();
  const float duration = std::max(settings.duration, kShortestCycle);
  // One round for each cycle that the time touches. With a duration of 1, 2.5 seconds make steps
  // of 1, 1 and 0.5, and the bursts are 2.5, 1.5 and 0.5 old.
  while (emitting) {
    if (std::exchange(burst_is_due, false)) {
      for (int i = std::min(settings.burst, kMost); i > 0; --i) Bear(seconds, source);
    }
    const bool cycle_ends = cycle_time + seconds >= duration;
    const float step = cycle_ends ? std::max(0.0f, duration - cycle_time) : seconds;
    // From here on `seconds` is what remains after this step, the least age of its particles. At
    // rate 10 a step of 0.25 owes 2.5: two are born, 0.15 and 0.05 older than that, and 0.5 is
    // carried over.
    seconds -= step;
    cycle_time += step;
    // Each is as old as if it had been born at its own moment within the frame.
    owed = std::min(owed + settings.rate * step, static_cast<float>(kMost));
    while (owed >= 1) Bear(seconds + --owed / settings.rate, source);
    if (!cycle_ends) return;
    cycle_time = 0;
    burst_is_due = true;
    emitting = settings.looping;
  }
}

void Particles::LeaveTrail() {
  const Place& place = Node().place;
  const Vec2 here = place.World();
  if (!trail_end) trail_end = here;
  // Measured in the object's units. A move of 105 at a spacing of 10 gives 10.5 steps: ten are
  // born, and `trail_end` stays 5 behind for the next frame.
  const float steps = Length(place.FromWorld(*trail_end)) / settings.spacing;
  if (!(steps >= 1)) return;
  const Vec2 step = (here - *trail_end) * (1 / steps);
  for (int i = 0; i < kMost && static_cast<float>(i + 1) <= steps; ++i) {
    trail_end = *trail_end + step;
    Bear(0, *trail_end);
  }
}

void Particles::Bear(float age, Vec2 source) {
  if (std::ssize(particles) >= kMost) return;
  const float life = Pick(settings.life);
  // `BuildMesh` divides by the life, so it must be above 0.
  if (age > life || !(life > 0)) return;
  const Vec2 from = BirthPlace();
  const Vec2 out = from - Node().place.Bounds().Centre();
  const bool outward =
      settings.outward && settings.shape != ParticleSettings::Shape::Point && Length(out) > 0;
  const Vec2 heading = outward ? out * (1 / Length(out)) : Heading(Pick(settings.direction));
  // Values in braces are evaluated from left to right, so the same seed and settings give the same
  // particles.
  particles.push_back({age, life, source, from, heading * Pick(settings.speed), Pick(settings.width),
                       Pick(settings.tilt), Pick(settings.spin), Pick({0, 2 * kPi}), settings.start_color});
}

Vec2 Particles::BirthPlace() {
  using Shape = ParticleSettings::Shape;
  if (settings.shape == Shape::Point) return {};
  const Rect bounds = Node().place.Bounds();
  if (settings.shape == Shape::Box) return bounds.At({Pick({0, 1}), Pick({0, 1})});
  // The root spreads births evenly over the area: half the radius encloses a quarter of the disc,
  // and 0.25 gives 0.5.
  const float radius = settings.shape == Shape::Ring ? 1 : std::sqrt(Pick({0, 1}));
  return bounds.Centre() + Heading(Pick({0, 360})) * bounds.Size() * (radius / 2);
}

Vec2 Particles::PlaceOf(const Particle& particle) const {
  const float age = particle.age;
  // The sum of a speed that fades exponentially. It nears velocity / drag: at speed 300 and drag 3
  // a particle gets no further than 100.
  const float flown = settings.drag > 0 ? (1 - std::exp(-settings.drag * age)) / settings.drag : age;
  // The swing at birth is subtracted, so each particle starts exactly at `from` whatever its
  // phase.
  const float swing = settings.sway * (std::sin(particle.phase + kPi * age) - std::sin(particle.phase));
  return particle.from + particle.velocity * flown + settings.gravity * (age * age / 2) + Vec2{swing, 0};
}

void Particles::BuildMesh(Mesh& mesh, const Rect&) {
  const Sprite& shown = has_own_sprite ? sprite : Service<SoftDot>().sprite;
  const Matrix world = Node().place.WorldMatrix();
  // An object scaled to nothing has no inverse.
  if (!shown || !world.CanInvert()) return;
  const Matrix from_world = world.Inverse();
  const Vec2 reach = shown.GetTexture()->Size() * (0.5f / shown.Size().x);
  mesh.Use(shown.GetTexture());
  for (const Particle& particle : particles) {
    const float old = particle.age / particle.life;
    Color color = particle.color;
    color.a *= settings.alpha_curve.At(old);
    // The birthplace in the world is mapped back into the object, which cancels the object's
    // movement since.
    const Vec2 at = PlaceOf(particle) + (settings.stays_behind ? from_world.Map(particle.source) : Vec2{});
    const Vec2 along = Heading(particle.tilt + particle.spin * particle.age) *
                       (particle.width * settings.size_curve.At(old));
    const Vec2 right = along * reach.x, up = Vec2{-along.y, along.x} * reach.y;
    mesh.Add({{{at - right + up, {0, 0}, color},
               {at + right + up, {1, 0}, color},
               {at + right - up, {1, 1}, color},
               {at - right - up, {0, 1}, color}}});
  }
}

}  // namespace velumen
