/*
 * Keeps a group of figures playing random clips in step. On each step the controller looks at the
 * first figure alone; when its clip is over, one index is drawn for all of them, and then who is
 * visible. At least one figure must be linked.
 */
#include "game/home/toys/HitsujiAnimation.h"

#include "engine/Engine.h"
#include "engine/animation/Animator.h"
#include "engine/values/Random.h"
#include "engine/values/Strings.h"

namespace velumen {
namespace {

const Registered<HitsujiAnimation, HitsujiAnimationController> registered;

constexpr int kClipForOne = 3;
enum Appearance { kSheep, kCompanion, kBoth };

}  // namespace

void HitsujiAnimation::ReadTemplate(Attributes& attributes) {
  if (std::string names; attributes.Read("animations", names)) {
    for (const auto& name : Split(names, ' ')) animations.emplace_back(name);
  }
}

void HitsujiAnimation::PlayAnimByIndex(int index) {
  // Figures may have fewer clips than the first, whose number sets the range of the draw. Such a
  // figure ignores an index that it lacks.
  if (index < 0 || index >= GetAnimNum()) return;
  Node().Find<Animator>()->Play(animations[index]);
  has_played = true;
}

bool HitsujiAnimation::IsPlaying() const {
  const PlayingState clip = Node().Find<Animator>()->Current();
  // Until something has been played this is false, which is what sets off the first draw. A
  // looping clip counts as playing for good, so no draw follows it.
  return has_played && (clip.Loops() || clip.NormalizedTime() < 1);
}

void HitsujiAnimationController::OnStep() {
  if (figures.front()->IsPlaying() || figures.front()->GetAnimNum() == 0) return;
  const int index = Service<Random>().Range(0, figures.front()->GetAnimNum());
  for (const Ref<HitsujiAnimation>& figure : figures) figure->PlayAnimByIndex(index);
  RandomAppear(index == kClipForOne);
}

void HitsujiAnimationController::RandomAppear(bool isSingleOnlyPattern) {
  // The upper end is exclusive, hence the + 1: the clip for one draws from 0 and 1, the others
  // from 0 to 2, where 2 shows both.
  const int shown = Service<Random>().Range(kSheep, (isSingleOnlyPattern ? kCompanion : kBoth) + 1);
  hitsujiImage->SetActive(shown != kCompanion);
  companionImage->SetActive(shown != kSheep);
}

}  // namespace velumen
