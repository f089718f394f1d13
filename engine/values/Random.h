#pragma once

#include <cstdint>
#include <initializer_list>
#include <utility>
#include <vector>

namespace velumen {

/// Draws whole numbers, each as likely as the others. A test can say what comes next.
class RandomSource {
 public:
  virtual ~RandomSource() = default;

  /// From `least` up to but not including `beyond`. An empty range gives `least` and draws nothing.
  int Range(int least, int beyond);

  /// One element of a list that is not empty.
  template <class List>
  decltype(auto) Pick(List& list) {
    return list.at(Range(0, static_cast<int>(list.size())));
  }
  template <class List>
  void Shuffle(List& list) {
    for (int i = static_cast<int>(list.size()) - 1; i > 0; --i) std::swap(list[i], list[Range(0, i + 1)]);
  }

  /// The next results of `Range`. One that does not lie in the range asked for throws std::logic_error.
  void Script(std::initializer_list<int> results);
  std::size_t ScriptLeft() const { return script.size(); }
  /// From now on the same numbers for the same seed: for tests that play many runs.
  void Seed(std::uint64_t seed);

 protected:
  std::uint32_t Bits();

 private:
  /// Before the first draw of one that was not seeded, and before each further one for as long as it gives
  /// false.
  virtual bool Refill(std::uint64_t& state) = 0;

  std::vector<int> script;  // the next one last
  std::uint64_t state = 0;
  bool seeded = false;
};

/// For the rules of the game: every draw comes from the system's entropy. `Service<Dice>()` is the game's
/// own; rules take theirs as a parameter.
class Dice final : public RandomSource {
  bool Refill(std::uint64_t& state) override;

  std::vector<std::uint64_t> drawn;  // asking the system costs a call, so it is asked for many at a time
};

/// For looks: which voice speaks, where a spark flies. `Service<Random>()`.
class Random final : public RandomSource {
 public:
  /// From `least` to `most`.
  float Between(float least, float most);

 private:
  bool Refill(std::uint64_t& state) override;
};

}  // namespace velumen
