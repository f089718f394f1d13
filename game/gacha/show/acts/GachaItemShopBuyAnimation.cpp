/*
 * Plays one fixed timeline of 3.7 seconds. A star swings out for 2 seconds, rushes back to the
 * origin by about 2.53, then bursts and grows while white closes over it from 3.4.
 */
#include "game/gacha/show/acts/GachaItemShopBuyAnimation.h"

#include "engine/objects/Moves.h"

namespace velumen {
namespace {
const Registered<GachaItemShopBuyAnimation> registered;
}  // namespace

Routine GachaItemShopBuyAnimation::Play() {
  constexpr float kDive = 2, kBurst = 2.5333333f, kEnd = 3.7f;
  co_await Sequence(this)
      .Insert(0, Stage().FadeWhite(0, 0.3f))
      .Insert(0, MoveToX(star, 280, kDive).With(Ease::OutSine))
      .Insert(0, MoveToY(star, 440, kDive).With(Ease::InOutBack))
      .CallAt(kDive, Se("flying_wizard_se"))
      .Insert(kDive, MoveTo(star, {}, kBurst - kDive).With(Ease::InCubic))
      .CallAt(kBurst, Se("sd_awakening3_se"))
      .CallAt(kBurst, Effect(burst))
      .Insert(kBurst, ScaleTo(rays, {1, 1}, 0.7f).With(Ease::OutCubic))
      .Insert(kBurst, ScaleTo(star, {3, 3}, kEnd - kBurst))
      .Insert(kEnd - 0.3f, Stage().FadeWhite(1, 0.3f));
}

}  // namespace velumen
