#include "engine/values/Random.h"

#include <unistd.h>

#include <cerrno>
#include <stdexcept>
#include <string>
#include <system_error>
#include <thread>

#include "engine/Engine.h"
#include "engine/time/Patience.h"

namespace velumen {
namespace {

void FillFromSystem(void* memory, std::size_t size) {
  if (getentropy(memory, size) != 0) throw std::system_error(errno, std::generic_category(), "no entropy");
}

const std::thread::id main_thread = std::this_thread::get_id();

/// Where the same deeds are to have the same consequences, whoever has no seed gets one of the game's. False
/// elsewhere, and on the threads of a server that runs in this process.
bool SeedForReplay(std::uint64_t& state) {
  if (std::this_thread::get_id() != main_thread || !Engine::IsRunning() || !Service<Patience>().is_endless)
    return false;
  constexpr int kMany = 1 << 30;
  state = static_cast<std::uint64_t>(Service<Random>().Range(0, kMany)) * kMany +
          Service<Random>().Range(0, kMany);
  return true;
}

}  // namespace

int RandomSource::Range(int least, int beyond) {
  if (beyond <= least) return least;
  if (!script.empty()) {
    const int next = script.back();
    script.pop_back();
    if (next >= least && next < beyond) return next;
    throw std::logic_error("the scripted " + std::to_string(next) + " is not from " + std::to_string(least) +
                           " to below " + std::to_string(beyond));
  }
  const auto count = static_cast<std::uint32_t>(static_cast<std::int64_t>(beyond) - least);
  // The lowest few draws are thrown away: with them the small results would come a little more often.
  const std::uint32_t unfair = -count % count;
  std::uint32_t bits = Bits();
  while (bits < unfair) bits = Bits();
  return static_cast<int>(least + static_cast<std::int64_t>(bits % count));
}

void RandomSource::Script(std::initializer_list<int> results) {
  script.insert(script.begin(), std::rbegin(results), std::rend(results));
}

void RandomSource::Seed(std::uint64_t seed) {
  state = seed;
  seeded = true;
}

std::uint32_t RandomSource::Bits() {
  if (!seeded) seeded = Refill(state);
  // SplitMix64. It maps states to results one to one, so it takes nothing from a state that is pure entropy.
  std::uint64_t mixed = state += 0x9E3779B97F4A7C15;
  mixed = (mixed ^ mixed >> 30) * 0xBF58476D1CE4E5B9;
  mixed = (mixed ^ mixed >> 27) * 0x94D049BB133111EB;
  return static_cast<std::uint32_t>((mixed ^ mixed >> 31) >> 32);
}

bool Dice::Refill(std::uint64_t& state) {
  if (SeedForReplay(state)) return true;
  if (drawn.empty()) {
    constexpr std::size_t kMostAtOnce = 256;
    drawn.resize(kMostAtOnce / sizeof state);
    FillFromSystem(drawn.data(), kMostAtOnce);
  }
  state = drawn.back();
  drawn.pop_back();
  return false;
}

bool Random::Refill(std::uint64_t& state) {
  if (SeedForReplay(state)) return true;
  FillFromSystem(&state, sizeof state);
  return true;
}

float Random::Between(float least, float most) {
  constexpr float kLargest = (1 << 24) - 1;
  return least + (most - least) * (static_cast<float>(Bits() >> 8) / kLargest);
}

}  // namespace velumen
