/*
 * Animates the red bar at the top and the badge for the leader skill's effect. Initialize has to
 * run before PlayAnimation, as it notes the bar's full width and then empties it. The badge
 * follows the bar 5_f later and ends in an endless hop.
 */
#include "game/battle/camp/MissionTopInfoView.h"

#include "engine/draw/Fades.h"
#include "engine/objects/Moves.h"
#include "engine/templates/Registered.h"
#include "game/battle/rig/Timeline.h"

namespace velumen {
namespace {

const Registered<MissionTopInfoView, MissionTopInfoEffectObj> registered;

}  // namespace

void MissionTopInfoEffectObj::Initialize(MissionEffectType type) {
  const std::size_t index = static_cast<std::size_t>(type) - 1;
  // Types count from 1. A 0 wraps to a huge index and, like one past the end, falls back to the
  // first sprite.
  effectImage->SetSprite(effectSprites[index < effectSprites.size() ? index : 0]);
}

void MissionTopInfoEffectObj::PlayAnimation() {
  const Ref<Object> badge = &effectImage->Node();
  // Rises to 1 halfway and returns to 0, so whatever moves by it ends where it began.
  const Curve hop{{{0, 0, 3, 3}, {0.5f, 1}, {1, 0, -3, -3}}};
  Node().SetActive(true);
  PlayCues(this, {
                     {0, [=] { ScaleToY(badge, 1, 0.4f).With(Ease::OutBack); }},
                     {4_f, [this] { ScaleToY(upImage, 1, 0.4f).With(Ease::OutBack); }},
                     {5_f, [=] { MoveLocalToY(badge, 4, 4_f).Relative().With(hop); }},
                     {0.3f, [=, this] { MoveLocalToY(upImage, 4, 4_f).Relative().With(hop); }},
                     {2.3f,
                      [=, this] {
                        // Repeats for ever with a wait of 2 between hops. It doesn't creep
                        // upwards, because the curve brings each relative move back.
                        Sequence(this)
                            .Append(MoveLocalToY(upImage, 4, 10_f).Relative().With(hop))
                            .Join(ScaleToY(upImage, 1.3f, 10_f).With(hop))
                            .Wait(2)
                            .Looping(-1);
                      }},
                 });
}

void MissionTopInfoView::Initialize() {
  // Must be read before the next line sets the width to 0.
  originalBarWidth = redBarImage->place.Size().x;
  redBarImage->place.SetWidth(0);
  leaderSkillEffectObj->Initialize(MissionEffectType::ParameterUp);
}

void MissionTopInfoView::PlayAnimation() {
  PlayCues(this, {{254_f,
                   [this] {
                     const Curve barEmitWaveTwoTimes{{{0, 0}, {0.25f, 1}, {0.5f, 0}, {0.75f, 1}, {1, 0}}};
                     // The bar fills to three tenths of its width in the layout: 120 of 400. The
                     // glow swells twice meanwhile and is back at its first alpha at the end.
                     ResizeToWidth(redBarImage, 0.3f * originalBarWidth, 14_f);
                     FadeTo(glow, 0.7f, 14_f).With(barEmitWaveTwoTimes);
                   }},
                  {259_f, [this] { leaderSkillEffectObj->PlayAnimation(); }}});
}

}  // namespace velumen
