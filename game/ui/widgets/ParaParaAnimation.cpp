/*
 * Runs a picture loop and, if wanted, a bobbing tween while enabled; disabling stops them and
 * restores the height, but `index` stays for the next start.
 */
#include "game/ui/widgets/ParaParaAnimation.h"

#include "engine/draw/Image.h"
#include "engine/objects/Moves.h"
#include "engine/particles/Particles.h"

namespace velumen {

const Registered<ParaParaAnimation> registered;

void ParaParaAnimation::OnEnable() {
  if (imgs.empty() || !render) return;
  flipping = Start(Flip());
  if (move) {
    constexpr float kBobTime = 0.8f;
    bobbing = rect ? Ref<Object>(rect) : &render->Node();
    rest_y = bobbing->place.Anchored().y;
    MoveToY(bobbing, y_max, kBobTime).With(Ease::Linear).Looping(-1, Loop::ThereAndBack);
  }
  if (particle) particle->Play();
}

void ParaParaAnimation::OnDisable() {
  flipping.Stop();
  if (particle) particle->Stop();
  if (!bobbing) return;
  KillTweens(bobbing);
  bobbing->place.SetAnchoredY(rest_y);  // or each new bob would be smaller than the last
}

Routine ParaParaAnimation::Flip() {
  while (true) {
    if (index >= imgs.size()) index = 0;
    render->SetSprite(imgs[index]);
    // With `speed` 0.2 and `wait_speed` 1, the first picture stands for 1.2 seconds.
    if (index == 0) co_await Seconds(wait_speed);
    // Counted before the wait, so that a stop during it resumes with the next picture.
    ++index;
    co_await Seconds(speed);
  }
}

}  // namespace velumen
