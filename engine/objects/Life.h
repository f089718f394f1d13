#pragma once

#include <cstdint>

namespace velumen {

/// Names one living thing. Once that thing is gone the name stands for nothing, for ever: it is never given
/// to another. A plain value that may be kept and copied on any thread; only the main thread may ask about
/// it.
struct LifeId {
  std::uint32_t slot = 0;
  std::uint32_t round = 0;

  friend bool operator==(const LifeId&, const LifeId&) = default;
};

namespace detail {
extern std::uint32_t* life_rounds;  // by slot: the round that is alive there now
}

inline bool IsAlive(LifeId id) { return detail::life_rounds[id.slot] == id.round; }

/// What handles can point at and callbacks can belong to.
class Living {
 public:
  Living(const Living&) = delete;
  Living& operator=(const Living&) = delete;

  LifeId Life() const { return id; }

 protected:
  Living();
  ~Living() { EndLife(); }

  /// From here on every handle reads as none, though the memory may stay for a while.
  void EndLife();

 private:
  LifeId id;
};

}  // namespace velumen
