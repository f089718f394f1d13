/*
 * Turns on the first `count` stars and the others off; zero or less leaves none.
 */
#include "game/minichara/cells/MiniStars.h"

namespace velumen {
namespace {

const Registered<MiniStars> registered;

}  // namespace

void MiniStars::Show(int count) {
  for (int i = 0; i < std::ssize(stars); ++i) stars[i]->SetActive(i < count);
}

}  // namespace velumen
