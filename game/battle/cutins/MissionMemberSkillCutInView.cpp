/*
 * Runs the cut-in band of one position and the camera work inside it. Initialize makes one turn,
 * with its own cameraman, for each member, and ShowEffects may then add a number or a mark to each
 * turn. PlayAnimation picks the turn by its phase, opens the band, and closes it again on fixed
 * frames, while the cameraman plays its own cues beside it. OnCovers and OnReachedGauge carry the
 * moments that others may wait for.
 */
#include "game/battle/cutins/MissionMemberSkillCutInView.h"

#include "engine/draw/Fades.h"
#include "engine/objects/Moves.h"
#include "engine/templates/Registered.h"
#include "game/battle/cutins/SkillEffects.h"
#include "game/battle/cutins/TextCharPosGetter.h"
#include "game/battle/rig/CloseUps.h"
#include "game/battle/rig/Magic.h"
#include "game/battle/rig/Timeline.h"
#include "game/core/start/Environment.h"

namespace velumen {
namespace {

const Registered<MissionMemberSkillCutInView, MissionMemberSkillCameraman> registered;

/// The keys of a member's table count from here.
constexpr float kSkillMotion = 23_f;
constexpr float kSashWay = 300;

}  // namespace

void MissionMemberSkillCameraman::Initialize(const MissionCharacterInfo& member) {
  using enum MissionUtil::ResourceType;
  const MagicLook plain{.tint = MissionUtil::GetCountryColor(member.kuniType)};
  // A member without a look of its own gets the named common effect in its country's colour.
  const auto or_plain = [&](const std::optional<MagicLook>& look, const char* effect) {
    return look.value_or(MagicLook{.effect = effect, .tint = plain.tint});
  };
  motion = member.cutInMotionInfo;
  miniChara->Initialize(member, MissionUtil::GetCharacterColor(member.charaId));
  bgParticle = InstantiateParticle(or_plain(GetResourceParticle(member.charaId, TeamSkillBG), "Band"),
                                   bgParticleParent);
  mahoujinParticle =
      InstantiateParticle(GetResourceParticle(member.charaId, BattleMagicCircle), mahoujinParticleParent);
  if (mahoujinParticle) {
    // On the band's paper the magic's own colour would be lost, and the member hides its web anyway.
    DressParticle(*mahoujinParticle, {.tint = Color::Hex(0xFFF6DC)});
    HideParticle(mahoujinParticle->Child("rings/web"));
  }
  const std::string skill = MissionUtil::GetTeamSkillName(member.charaId, member.missionCharaId);
  skillParticle = InstantiateParticle(or_plain(GetParticleResource(skill), "Swirl"), skillParticleParent);
}

void MissionMemberSkillCameraman::PlayAnimation() {
  constexpr Vec2 kFrom{8.7f, 9.9f}, kSweep{-17, 0};
  // The sweep runs 17 units to the left but slows in the middle. Between 0.3 and 0.86 of the time
  // it covers only 0.42 to 0.57 of the way, that is x from about 1.6 to -1, and then it hurries
  // off.
  const Curve kLingersOnTheFace{
      {{0, 0, 2.2f, 2.2f}, {0.3f, 0.42f, 0.3f, 0.3f}, {0.86f, 0.57f, 0.3f, 0.3f}, {1, 1, 4, 4}}};
  // The land band gives 1 and one of 410 gives about 0.89, so the tables' camera sizes fit a band
  // of any height. The node must have its height by now.
  const float baseCameraSize = Node().place.Size().y / MissionMemberSkillCutInView::LandCutInHeight;
  const bool has_aura_keys = !motion.auraFadeInfos.empty();

  Node().SetActive(true);
  PlayParticle(bgParticle);
  Look(kFrom, 2.1f * baseCameraSize);
  PanTo(kFrom + kSweep, 20_f).With(kLingersOnTheFace);
  PlayKeys(motion.positionInfos, motion.sizeInfos, baseCameraSize, kSkillMotion);

  // Times from the member's table are added to kSkillMotion, so a flash_timing of 10 flashes at
  // frame 33. A flash_timing of 0 means that none is set, and the flash comes at 1 instead.
  // Without aura keys the aura simply goes to full alpha at frame 36.
  std::vector<Cue> cues{
      {21_f, [this] { PlayParticle(mahoujinParticle); }},
      {kSkillMotion, [this] { miniChara->PlaySlowly(MiniKyaraAnimation::skill); }},
      {kSkillMotion, [this] { PlayParticle(skillParticle); }},
      {kSkillMotion, has_aura_keys, [this] { FadeAura(); }},
      {motion.flash_timing ? kSkillMotion + FrameTime(motion.flash_timing) : 1,
       [this] { miniChara->Flash(); }},
      {36_f, !has_aura_keys, [this] { miniChara->Aura()->SetAlpha(1); }},
      {43_f, [] { MissionUtil::PlaySE(MissionUtil::SENameSkillcutin2); }},
      {kSkillMotion + FrameTime(motion.shakeTiming), [this] { Shake(0.111f, 10_f); }},
  };
  for (const CutInScaleInfo& key : motion.magicCircleScaleInfos) {
    // The copy capture gives the cue its own key, so it does not hang on the loop's reference.
    cues.emplace_back(kSkillMotion + FrameTime(key.timing), [=, this] {
      ScaleTo(mahoujin, {key.scale, key.scale}, FrameTime(key.duration)).With(key.ease);
    });
  }
  for (const SkillMagicCirclePosInfo& key : motion.skillMagicCirclePosInfos) {
    cues.emplace_back(kSkillMotion + FrameTime(key.timing), [=, this] {
      MoveLocalTo(mahoujin, OnStage(key.pos), FrameTime(key.duration)).With(key.ease);
    });
  }
  PlayCues(this, cues);
}

void MissionMemberSkillCameraman::FadeAura() {
  const Sequence fading(this);
  float before = 0;
  for (const AuraFadeInfo& key : motion.auraFadeInfos) {
    // Keys hold points in time, but the sequence needs lengths: keys at 5 and 12 give fades of 5
    // and 7 frames. A key earlier than the one before it gets length 0, never a negative one.
    const float until = std::max(before, FrameTime(key.targetFlame));
    fading.Append(FadeTo(miniChara->Aura(), key.alpha / 255.0f, until - before));
    before = until;
  }
}

void MissionMemberSkillCutInView::Initialize(std::span<const MissionCharacterInfo> members) {
  const PositionType position = members.front().position;
  if (position != PositionType::Land)
    height = Util::IsIphoneX() ? SkyMarineIphoneXCutInHeight : SkyMarineCutInHeight;
  // Half the sum of both heights is the distance at which two neighbouring bands touch, 435 for
  // heights of 410 and 460. For Land itself the lanes cancel out and y is 0.
  Node().place.SetLocalY((LaneOf(PositionType::Land) - LaneOf(position)) * (height + LandCutInHeight) / 2);
  skillName->place.SetLocalY(-height / 2 + 110);
  for (const MissionCharacterInfo& member : members) {
    const auto cameraman = cameramanPrefab.Make<MissionMemberSkillCameraman>(pictures);
    // PlayAnimation derives its camera size from this height, so it is set on the cameraman before
    // anything plays.
    cameraman->Node().place.SetHeight(height);
    cameraman->Initialize(member);
    turns.push_back({member, cameraman});
  }
}

void MissionMemberSkillCutInView::ShowEffects(std::optional<Vec2> gauge) {
  for (Turn& turn : turns) {
    if (MissionMemberSkillCutInEffectImage::Suits(turn.member)) {
      turn.effect = effectImagePrefab.Make<MissionMemberSkillCutInEffectImage>(maskObj);
    } else {
      // The number hangs on the view and not under maskObj. The mask starts to shut at frame 88,
      // and the number's spark flies from frame 92 to 97.
      const auto number = powerNumPrefab.Make<MissionMemberSkillCutInEffectNum>(&Node());
      number->gaugeLeftPos = gauge;
      number->OnReachedGauge.Add(this, [this, order = turn.member.order] { OnReachedGauge.Fire(order); });
      turn.effect = number;
    }
    turn.effect->Initialize(turn.member);
    if (turn.member.position == PositionType::Sky) {
      // The speed button hangs over this band, and a Disaster's HP.
      turn.effect->Node().place.SetLocal({-20, -30});
      turn.effect->Node().place.SetScale(0.8f);
    }
  }
}

void MissionMemberSkillCutInView::PlayAnimation(BattlePhaseType phase) {
  // Phases count from 1, and phase 1 is the first turn. A phase without a turn makes at() throw.
  const Turn& turn = turns.at(static_cast<std::size_t>(phase) - 1);
  Open(turn);
  // The band opens in 5 frames and then reports that it covers. At frame 88 it reports the
  // opposite and starts to shut, and it is switched off at 93, once the edges have met. An effect
  // starts at 72 and a number's spark lands 25 frames later, so a mark reports the gauge at 97 to
  // keep the same beat. The cues hold their own references to effect and cameraman.
  PlayCues(this,
           {
               {5_f, [this] { SlideSashes(); }},
               {5_f, [this] { OnCovers.Fire(true); }},
               {6_f, [this] { PlayParticle(textStarParticle); }},
               {72_f, static_cast<bool>(turn.effect), [effect = turn.effect] { effect->PlayAnimation(); }},
               // A number flies there as a spark; a mark may stand for power, too.
               {97_f, turn.effect && MissionMemberSkillCutInEffectImage::Suits(turn.member),
                [this, order = turn.member.order] { OnReachedGauge.Fire(order); }},
               {88_f, [this] { MoveEdges(0); }},
               {88_f, [this] { OnCovers.Fire(false); }},
               {90_f,
                [this] {
                  cutInObiTop->Node().SetActive(false);
                  cutInObiUnder->Node().SetActive(false);
                }},
               {93_f,
                [this, cameraman = turn.cameraman] {
                  cameraman->Node().SetActive(false);
                  band->SetActive(false);
                }},
           });
}

void MissionMemberSkillCutInView::Open(const Turn& turn) {
  constexpr float kNameWay = 300;
  MissionUtil::PlaySE(MissionUtil::SENameSkillcutin1);
  band->SetActive(true);
  MoveEdges(1);
  turn.cameraman->PlayAnimation();

  const Color country = MissionUtil::GetCountryColor(turn.member.kuniType);
  cutInObiTop->SetColor(country);
  cutInObiUnder->SetColor(country);

  // Starts from the label's present outline, so that only the colour changes.
  TextOutline outline = skillNameText->Paint().outline;
  constexpr Color kDeeper{0.62f, 0.56f, 0.66f};  // the letters themselves are pale
  outline.color = MissionUtil::GetSkillNameOutlineColor(turn.member.charaId) * kDeeper;
  skillNameText->SetOutline(outline);
  skillNameText->SetText(turn.member.skillName());
  HideParticle(textStarParticle);
  // The text must be set first, because the star's place is measured from its last character.
  textStarParticle->place.SetLocal(TextCharPosGetter{*skillNameText}.GetLastCharRightTopPos());
  skillName->place.SetLocalX(kNameWay);
  MoveLocalToX(skillName, -kNameWay, 23_f).With(Ease::OutQuint);
}

// Takes 1 to open and 0 to shut. Mask and edges share time and easing, so the edges stay on the
// mask's rim: a height of 460 puts them at 230 and -230.
void MissionMemberSkillCutInView::MoveEdges(float part) {
  ResizeToHeight(maskObj, height * part, 5_f).With(Ease::InQuad);
  MoveLocalToY(upEdge, height * part / 2, 5_f).With(Ease::InQuad);
  MoveLocalToY(downEdge, -height * part / 2, 5_f).With(Ease::InQuad);
}

void MissionMemberSkillCutInView::SlideSashes() {
  // The sashes cross in opposite directions. They start at frame 5 and need 90 frames, but are
  // switched off at frame 90, so they are still moving when they go.
  for (const auto& [sash, from] :
       {std::pair{&cutInObiTop->Node(), kSashWay}, {&cutInObiUnder->Node(), -kSashWay}}) {
    sash->SetActive(true);
    sash->place.SetLocalX(from);
    MoveLocalToX(sash, -from, 90_f).With(Ease::Linear);
  }
}

}  // namespace velumen
