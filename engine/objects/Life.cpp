#include "engine/objects/Life.h"

#include <vector>

namespace velumen {
namespace {

// Slot 0 is nobody's: its round differs from that of an empty name.
std::uint32_t first_rounds[] = {1};

struct Slots {
  std::vector<std::uint32_t> rounds = {1};
  std::vector<std::uint32_t> free;
};

Slots& AllSlots() {
  static auto* slots = new Slots;  // never freed: statics may still ask about lives while they are torn down
  return *slots;
}

}  // namespace

std::uint32_t* detail::life_rounds = first_rounds;

Living::Living() {
  Slots& slots = AllSlots();
  if (slots.free.empty()) {
    id = {static_cast<std::uint32_t>(slots.rounds.size()), 1};
    slots.rounds.push_back(id.round);
    detail::life_rounds = slots.rounds.data();
  } else {
    id.slot = slots.free.back();
    slots.free.pop_back();
    id.round = slots.rounds[id.slot];
  }
}

void Living::EndLife() {
  if (!IsAlive(id)) return;
  Slots& slots = AllSlots();
  // A slot whose rounds are used up is left alone, so that no old name comes to life again.
  if (++slots.rounds[id.slot] != 0) slots.free.push_back(id.slot);
}

}  // namespace velumen
