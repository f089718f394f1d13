/*
 * Shows what a member's skill did, as a stamped mark or as a flying number. StampOf decides
 * between the two: Suits asks it whether a member has a buff with a mark, and Initialize asks it
 * again for the picture and text. The number prepares its digits, sign and caption in Initialize,
 * and PlayAnimation shows it and, if gaugeLeftPos was set beforehand, sends a spark to the gauge
 * and fires OnReachedGauge.
 */
#include "game/battle/cutins/SkillEffects.h"

#include "engine/draw/Fades.h"
#include "engine/draw/Screen.h"
#include "engine/objects/Moves.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "game/battle/model/MissionCharacterInfo.h"
#include "game/battle/rig/Digits.h"
#include "game/battle/rig/Magic.h"
#include "game/battle/rig/Timeline.h"

namespace velumen {
namespace {

const Registered<MissionMemberSkillCutInEffectImage, MissionMemberSkillCutInEffectNum> registered;

struct BuffStamp {
  BuffType type;
  const char *picture, *text;
};
constexpr BuffStamp kBuffStamps[] = {{BuffType::SKillUp, "battle_mark_skill", "BATTLE_MARK_SKILL"},
                                     {BuffType::Disabled, "battle_mark_guard", "BATTLE_MARK_GUARD"},
                                     {BuffType::ScoreUp, "battle_mark_score", "BATTLE_MARK_SCORE"},
                                     {BuffType::ItemDrop, "battle_mark_drop", "BATTLE_MARK_DROP"}};

const BuffStamp* StampOf(const MissionCharacterInfo& member) {
  // The order of the member's buffs decides, not that of the table. If ItemDrop comes before
  // ScoreUp in the list, the drop mark wins, and buffs without a mark are passed over.
  for (const SkillBuffInfo& buff : member.buffInfoList) {
    const auto stamp = std::ranges::find(kBuffStamps, buff.type, &BuffStamp::type);
    if (stamp != std::end(kBuffStamps)) return stamp;
  }
  return nullptr;
}

}  // namespace

bool MissionMemberSkillCutInEffectImage::Suits(const MissionCharacterInfo& member) { return StampOf(member); }

void MissionMemberSkillCutInEffectImage::Initialize(const MissionCharacterInfo& member) {
  if (const BuffStamp* chosen = StampOf(member)) {
    effectImage->SetSprite(chosen->picture);
    effectText->SetKey(chosen->text);
  }
}

void MissionMemberSkillCutInEffectImage::PlayAnimation() {
  constexpr float imageUpSlideHeight = 10;
  const Ref<Object> paper = &stamp->Node();
  paper->SetActive(true);
  // Takes 4 + 3 + 12 + 5 = 24 frames. The stamp rises by 10 from wherever it stands during the
  // last 5.
  Sequence(this)
      .Append(FadeTo(stamp, 1, 4_f).With(Ease::Linear))
      .Join(ScaleTo(paper, {0.7f, 0.7f}, 4_f).With(Ease::Linear))
      .Append(ScaleTo(paper, {1, 1}, 3_f).With(Ease::Linear))
      .Wait(12_f)
      .Append(FadeTo(stamp, 0, 5_f).With(Ease::Linear))
      .Join(MoveLocalToY(paper, imageUpSlideHeight, 5_f).Relative().With(Ease::Linear));
}

void MissionMemberSkillCutInEffectNum::Initialize(const MissionCharacterInfo& member) {
  constexpr float kOnesAt = 303, kSignGap = 62;
  const int gain = member.skillEffectParamToOwnCamp(), rival_gain = member.skillEffectParamToRivalCamp();
  const bool weakens = gain == 0 && rival_gain < 0;
  // The digits get the size of the loss and the minus is a picture: 0 for the own camp and -300
  // for the rival shows 300 behind a minus. INT_MIN has no positive int, so it is capped at
  // -INT_MAX before the sign is turned.
  digits->SetNumber(weakens ? -std::max(rival_gain, -INT_MAX) : gain);
  if (weakens) {
    sing->FindBelow<Image>()->SetSprite("digit_battle_minus");
    caption->FindBelow<Label>()->SetKey("BATTLE_RIVAL_POWER");
  }
  sing->place.SetLocalX(-digits->Width() / 2 - kSignGap);
  for (Object* part : {&numImagesParent->Node(), &*gaugeChargeParticle, &*gaugeSideParticle}) {
    // Keeps the right end of the number at 303: a width of 200 puts its middle at 203. Rows
    // narrower than 120 count as 120 and stand at 243. The two particles share that x, so the
    // spark leaves from where the number was. The digits must be set before this.
    part->place.SetLocalX(kOnesAt - std::max(digits->Width(), 120.0f) / 2);
  }
}

void MissionMemberSkillCutInEffectNum::PlayAnimation() {
  // Without a gauge the number only fades, and OnReachedGauge never fires.
  const bool has_gauge = gaugeLeftPos.has_value();
  Node().SetActive(true);
  digits->FlyIn();
  PlayCues(this, {
                     {15_f, has_gauge, [this] { PlayParticle(gaugeChargeParticle); }},
                     {18_f,
                      [this] {
                        FadeTo(numImagesParent, 0, 5_f);
                        ScaleTo(&numImagesParent->Node(), {0.5f, 0.5f}, 5_f);
                      }},
                     {20_f, has_gauge, [this] { RunToGauge(); }},
                     {25_f, has_gauge,
                      [this] {
                        HideParticle(gaugeSideParticle);
                        PlayParticle(gaugePointParticle);
                        OnReachedGauge.Fire();
                      }},
                     {70_f, [this] { Node().SetActive(false); }},
                 });
}

void MissionMemberSkillCutInEffectNum::RunToGauge() {
  const Vec2 gauge = FromScreen(Node(), *gaugeLeftPos);
  gaugePointParticle->place.SetLocal(gauge);
  PlayParticle(gaugeSideParticle);
  // Even x and late y bend the path. Halfway through the time the spark has gone half the way
  // across but only 1/16 of the way in height. The 5 frames end as the cue at 25 swaps it for the
  // gauge's own particle.
  MoveLocalToX(gaugeSideParticle, gauge.x, 5_f).With(Ease::Linear);
  MoveLocalToY(gaugeSideParticle, gauge.y, 5_f).With(Ease::InQuart);
}

}  // namespace velumen
