/*
 * Draws a mini character's motion from a short weighted list.
 */
#include "game/resources/characters/MiniKyaraAnimation.h"

#include "engine/Engine.h"
#include "engine/values/Random.h"

namespace velumen {

MiniKyaraAnimation Util::GetMiniRandomMotion() {
  using enum MiniKyaraAnimation;
  // Listing damage and win twice doubles their chance.
  constexpr MiniKyaraAnimation kMotions[] = {damage, win, damage, win, attack, skill, lose};
  return kMotions[Service<Random>().Range(0, std::size(kMotions))];
}

}  // namespace velumen
