/*
 * Shows one parameter with an arrow and its percentage. Initialize decides whether there is
 * anything to show, and Animate does nothing unless it said so; Hide fades the whole group out.
 */
#include "game/battle/camp/MissionEffectIcon.h"

#include "engine/draw/Fades.h"
#include "engine/objects/Moves.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/battle/rig/Timeline.h"

namespace velumen {
namespace {

const Registered<MissionEffectIcon> registered;

}  // namespace

void MissionEffectIcon::Initialize(std::string_view icon, int val, bool isPlus) {
  // Zero counts as neither, so a stage without effect shows no icon of either kind.
  showFlag = isPlus ? val > 0 : val < 0;
  if (!showFlag) return;
  paramIcon->SetSprite(icon);
  // The sign is always written: 15 becomes "+15%" and -10 becomes "-10%".
  percentText->SetText(Format("{0:+0;-0}%", val));
}

void MissionEffectIcon::Animate() {
  if (!showFlag) return;
  Node().SetActive(true);
  Sequence(this)
      .Insert(0, FadeTo(paramIcon, 1, 4_f))
      .Insert(0, ScaleTo(&paramIcon->Node(), {1, 1}, 10_f).With(Ease::OutBack))
      .Insert(0.2f, FadeTo(arrowImage, 1, 0.2f))
      .Insert(0.2f, ScaleTo(&arrowImage->Node(), {1, 1}, 10_f).With(Ease::OutBack))
      .Insert(0.4f, FadeTo(percentText, 1, 5_f));
}

void MissionEffectIcon::Hide() { FadeTo(whole, 0, 4_f); }

}  // namespace velumen
