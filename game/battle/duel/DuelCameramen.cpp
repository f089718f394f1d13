/*
 * Films the two halves of the leaders' duel as lists of cues that run side by side. PlayCommon
 * resets the camera and starts the cues that both kinds of half share, and each PlayAnimation
 * calls it first and then adds a list of its own. The two lists depend on each other's frame
 * numbers: cuts in one are hidden by the curtain of the other. Initialize has to run before
 * PlayAnimation, since it makes the particles and fills the charge list that the cues use. A
 * leader is staged with fixed places and times, a Disaster mostly with those in its data.
 */
#include "game/battle/duel/DuelCameramen.h"

#include "engine/draw/Fades.h"
#include "engine/objects/Moves.h"
#include "engine/templates/Registered.h"
#include "game/battle/model/MissionData.h"
#include "game/battle/rig/CloseUps.h"
#include "game/battle/rig/Magic.h"
#include "game/battle/rig/Timeline.h"

namespace velumen {
namespace {

const Registered<MissionLeaderBattleCameraman, MissionDisasterLeaderBattleCameraman> registered;

// Shifts the beam and what follows it, but not the cues before. StepBack stays at frame 125, so a
// greater delay makes the leader hold its pose for longer.
constexpr float kDuelDelay = MissionData::LeaderBattleDelay;
/// The leader rises while the camera does, so that its face stays in the picture.
constexpr float kLeaderRise = 170;

void ScaleBy(const Ref<Object>& object, float times) {
  object->place.SetScale(object->place.Scale() * times);
}

// The target is worked out from the scale at the moment of the call, so an earlier scaling of the
// same object should have ended by then.
Tween ScaleTimes(const Ref<Object>& object, float times, float seconds) {
  return ScaleTo(object, object->place.Scale() * times, seconds);
}

}  // namespace

// ---- Both ----

const float DuelCameraman::kBeamTime = kDuelDelay + 130_f;

// Needs the charge particles to exist already. The white curtain takes 0.2 s, or 6 frames, so it
// is full at frame 60 and begins to clear at 62; a half can change its picture unseen in between.
void DuelCameraman::PlayCommon(const Ref<CloseUp>& subject) {
  constexpr float kDark = 0.6f;
  Look({}, baseCameraSize);
  MoveLocalToX(background, 0, 0.2f);
  PlayCues(this, {
                     {21_f,
                      [this] {
                        PlayParticles(chargeParticleList);
                        PlayParticle(chargeLeaderParticle);
                      }},
                     {35_f, [=] { subject->Awaken(); }},
                     {54_f, [this] { FadeTo(whiteCurtain, 1, 0.2f); }},
                     {62_f,
                      [this] {
                        blackCurtain->SetAlpha(kDark);
                        FadeTo(whiteCurtain, 0, 0.2f);
                        HideParticle(chargeLeaderParticle);
                      }},
                     {100_f, [this] { FadeTo(blackCurtain, 0, 10_f).With(Ease::Linear); }},
                     {116_f, [] { MissionUtil::PlaySE(MissionUtil::SENameElevatorShine); }},
                     {kBeamTime, [] { MissionUtil::PlaySE(MissionUtil::SENameLeaderbattleBeam1); }},
                     {kDuelDelay + 133_f, [this] { Quake(); }},
                     {kDuelDelay + 143_f,
                      [this] {
                        beamFade->SetActive(true);
                        ScaleTo(beamFade, {25, 25}, 40_f).With(Ease::Linear);
                      }},
                 });
}

void DuelCameraman::Quake() {
  constexpr float kOfItsReach = 0.25f;
  // Both shakes use a quarter of the offset written here: 0.6 across becomes 0.15 now, and -0.3
  // becomes -0.075 in the second, weaker one.
  ShakeObject(mainObject, OnStage(0.6f, 0.33f) * kOfItsReach, 1);
  MissionUtil::DelayedCall(
      1, {this, [this] { ShakeObject(mainObject, OnStage(-0.3f, 0.05f) * kOfItsReach, 20_f, 2); }});
}

// ---- A leader ----

float MissionLeaderBattleCameraman::StopTime(CharaId chara, Rarity rarity) {
  using enum Rarity;
  constexpr struct {
    int chara;
    Rarity rarity;
    float time;
  } stopDic[] = {{1, ssr, 0.772f},  {2, n, 0.773f},  {2, ssr, 0.771f}, {3, n, 0.266f},  {3, ssr, 0.666f},
                 {7, ssr, 0.72f},   {8, n, 0.455f},  {8, ssr, 0.571f}, {9, sr, 0.494f}, {10, sr, 0.747f},
                 {12, sr, 0.726f},  {14, n, 0.711f}, {14, r, 0.769f},  {17, r, 0.822f}, {17, sr, 0.809f},
                 {17, ssr, 0.781f}, {21, sr, 0.78f}, {21, ssr, 0.809f}};
  // Both the character and the rarity must match. Character 2 has entries for n and ssr, so any
  // other rarity of it falls through to 0.62, as does a character that is not listed.
  for (const auto& stop : stopDic) {
    if (stop.chara == ToInt(chara) && stop.rarity == rarity) return stop.time;
  }
  return 0.62f;
}

void MissionLeaderBattleCameraman::Initialize(const MissionCharacterInfo& leader,
                                              std::span<const MissionCharacterInfo> team) {
  using enum MissionUtil::ResourceType;
  const auto magic = [&](MissionUtil::ResourceType type) {
    return GetResourceParticle(leader.charaId, type);
  };
  is_own = leader.camp == CampType::Own;
  stop_time = StopTime(leader.charaId, leader.rarity);
  // Only a rival is given its character colour; the own leader is set up without one.
  chara->Initialize(leader,
                    is_own ? std::nullopt : std::optional(MissionUtil::GetCharacterColor(leader.charaId)));

  panel->place.SetLocal(OnStage(5, -0.9f));
  panel->place.SetScale(0.72f);
  footMahoujin->place.SetLocal(OnStage(1.4f, -2.9f));
  beamMahoujin->place.SetLocal(OnStage(-0.09f, 0));
  beamParent->place.SetLocal(OnStage(3.93f, -3.46f));
  chargeParent->place.SetLocal(OnStage(-0.12f, 1.51f));
  chargeLeaderParent->place.SetLocal(OnStage(-0.91f, -1.07f));

  footMahoujinParticle = InstantiateParticle(magic(BattleMagicCircle), footMahoujinParent);
  beamMahoujinParticle = InstantiateParticle(magic(BattleMagicCircleAnm), beamMahoujinParent);
  beamParticle = InstantiateParticle(magic(BattleBeam), beamParent);
  chargeLeaderParticle = InstantiateParticle(magic(BattleCharge), chargeLeaderParent, {86, -10});
  wandParticle = InstantiateParticle(magic(BattleCharge), wandParent);
  // The dust is an object that is already in the scene, so it is dressed in the leader's charge
  // look instead of being made anew, and left as it is if there is no such look.
  if (const auto look = magic(BattleCharge)) DressParticle(*dust, *look);

  // Members are dealt out in turn: with five of them and nine slots, slots 0 to 4 get members 0 to
  // 4 and slots 5 to 8 get members 0 to 3. The test for an empty team also keeps the remainder
  // below from dividing by zero.
  for (std::size_t slot = 0; slot < chargeSlots.size() && !team.empty(); ++slot) {
    const CharaId member = team[slot % team.size()].charaId;
    const auto look = GetResourceParticle(member, BattleCharge);
    // An id below 1 or a member without a look leaves its slot bare, so the list can be shorter
    // than the slots, and an index in it need not be a slot number.
    if (ToInt(member) < 1 || !look) continue;
    chargeParticleList.push_back(
        InstantiateParticle(MagicLook{"Gather", look->tint, look->piece}, chargeSlots[slot]));
  }
}

void MissionLeaderBattleCameraman::PlayAnimation() {
  using MissionUtil::PlaySE;
  PlayCommon(chara);
  PlayParticle(footMahoujinParticle);
  MoveLocalToX(footMahoujin, -1.5f * kUnit, 29_f).With(Ease::OutCubic);
  // The rival's half runs these same cues, so the sounds tied to is_own come from one half only
  // and are not doubled.
  if (is_own) PlaySE(MissionUtil::SENameCardSparkle);
  PlayCues(this, {
                     {9_f, [this] { MoveLocalToX(panel, -1.19f * kUnit, 20_f).With(Ease::OutCubic); }},
                     {21_f, is_own, [] { PlaySE(MissionUtil::SENameLeaderbattleCharge); }},
                     {60_f,
                      [this] {
                        // The panel jumps here because PlayCommon's white curtain has just become
                        // full: it starts at frame 54 and takes 6 frames. Moving this cue away
                        // from frames 60 to 62 would show the jump.
                        panel->place.SetLocal(OnStage(0, 2.5f));
                        panel->place.SetScale(3.708f);
                        chara->CloseEye();
                      }},
                     {62_f,
                      [this] {
                        // Pulls back from the close view of 3.708 and ends at frame 94, before the
                        // next panel move at 100. The later moves join exactly: 100 + 10 = 110,
                        // and 110 + 15 = 125, where StepBack takes over.
                        MovePanel({0, 1.1f}, 2.094f, 32_f);
                        footMahoujin->place.SetLocal(OnStage(0.27f, -2.81f));
                        ScaleBy(footMahoujin, 1.5f);
                      }},
                     {67_f,
                      [this] {
                        PlayParticle(beamMahoujinParticle);
                        beamMahoujin->place.SetScale(1.77f);
                        // Ends at frame 94 with a scale of 1, which the later relative scalings
                        // build on: 1.5 times at frame 100 gives 1.5, and 0.33 times in StepBack
                        // gives 0.495.
                        ScaleTo(beamMahoujin, {1, 1}, 27_f);
                      }},
                     {88_f, is_own, [] { PlaySE(MissionUtil::SENameMagicCircle); }},
                     {100_f,
                      [this] {
                        MovePanel({-0.34f, -2.66f}, 2.094f, 10_f);
                        MoveLocalTo(beamMahoujin, OnStage(5.36f, -3.46f), 10_f);
                        ScaleTimes(beamMahoujin, 1.5f, 10_f);
                        MoveLocalTo(footMahoujin, OnStage(1.7f, -6.81f), 10_f);
                        PlayParticle(wandParticle);
                        // Relative, and over at frame 125, just when StepBack lowers the leader by
                        // the same amount. The two cancel out only if both keep the same distance.
                        MoveLocalToY(&chara->Node(), kLeaderRise, 25_f).Relative();
                      }},
                     {110_f,
                      [this] {
                        MovePanel({-0.72f, -2.8f}, 2.094f, 15_f);
                        // Undoes the enlargement by 1.5 made at frame 62, so the circle under the
                        // feet has its first scale again before StepBack.
                        ScaleBy(footMahoujin, 1 / 1.5f);
                      }},
                     {116_f, [this] { chara->SetAnimatorSpeed(1); }},
                     {125_f, [this] { StepBack(); }},
                     {kBeamTime,
                      [this] {
                        HideParticle(wandParticle);
                        PlayParticle(beamParticle);
                      }},
                     {kDuelDelay + 148_f, [this] { chara->SetAnimatorSpeed(1); }},
                 });
}

void MissionLeaderBattleCameraman::MovePanel(Vec2 to, float scale, float seconds) {
  MoveLocalTo(panel, OnStage(to), seconds);
  ScaleTo(panel, {scale, scale}, seconds);
}

void MissionLeaderBattleCameraman::StepBack() {
  // The circle, the beam and the wand's charge all move to this one point, so that the beam leaves
  // through the circle and from the wand. Change them together.
  constexpr Vec2 kMuzzle = OnStage(-0.55f, -0.33f);
  MovePanel({-1.43f, -0.13f}, 0.43935f, 8_f);
  MoveLocalTo(beamMahoujin, kMuzzle, 8_f);
  ScaleTimes(beamMahoujin, 0.33f, 8_f);
  // The circle turns edge-on, for the beam to go through.
  ScaleTo(beamMahoujinParent, beamMahoujinParent->place.Scale() * Vec2{0.3f, 0.8f}, 8_f);
  MoveLocalTo(beamParent, kMuzzle, 8_f);
  MoveLocalTo(footMahoujin, OnStage(-2.09f, -2.41f), 8_f);
  MoveLocalTo(wandParent, kMuzzle, 8_f);
  ScaleTo(wandParent, {1.2f, 1.2f}, 8_f);
  MoveLocalToY(&chara->Node(), -kLeaderRise, 8_f).Relative();
  // Holds the motion at stop_time until the cue at kDuelDelay + 148_f lets it run on, 18 frames
  // after the beam is fired.
  chara->Freeze("attack", stop_time);
}

// ---- A Disaster ----

void MissionDisasterLeaderBattleCameraman::Initialize(const BattleDisaster& shown) {
  data = shown.Current().leaderBattleData;
  ShowBackdropOf(shown, *backdrop);
  disaster->Initialize(shown, shown.currentForm);
  disaster->Node().place.SetLocal(OnStage(data.charaPos));
  beamParent->place.SetLocal(OnStage(data.eyeParticlePos));
  // The team's magic gathers around a point set off from the Disaster's own charge: a charge
  // position of (1, 0) puts this parent at (1.6, 2.85).
  chargeParent->place.SetLocal(OnStage(data.chargeParticlePos + Vec2{0.6f, 2.85f}));
  chargeLeaderParent->place.SetLocal(OnStage(data.chargeParticlePos));

  mainParticle = InstantiateParticle(GetParticleResource(data.mainParticleName), beamParent);
  // Placed where beamParent is, but under mainObject, so the eyes shake along with it in Quake.
  eyeParticle = InstantiateParticle(GetParticleResource(data.eyeParticleName), mainObject,
                                    OnStage(data.eyeParticlePos));
  dustParticle = InstantiateParticle(GetParticleResource(data.underParticleName), dustParent);
  chargeLeaderParticle =
      InstantiateParticle(GetParticleResource(data.chargeParticleName), chargeLeaderParent);
  const auto team = GetParticleResource(data.chargeTeamMagicParticleName);
  // A Disaster has no team to deal out, so all the slots share one look, and none is skipped.
  for (const Ref<Object>& slot : chargeSlots) chargeParticleList.push_back(InstantiateParticle(team, slot));
}

void MissionDisasterLeaderBattleCameraman::PlayAnimation() {
  PlayCommon(disaster);
  PlayParticle(dustParticle);
  // Has to follow PlayCommon, which first points the camera back at the middle.
  PlayKeys(GetCutInPositionInfo(data.cameraPosText), GetCutInSizeInfo(data.cameraSizeText), baseCameraSize);
  PlayCues(this, {
                     {0,
                      [this] {
                        disaster->Node().SetActive(true);
                        // Held on the first moment of its attack until actionStartFrame sets the
                        // speed to 1. The Quake at shakeFrame comes on top of the one that
                        // PlayCommon cues.
                        disaster->Freeze("attack", 0);
                      }},
                     {FrameTime(data.mainParticleStartFrame),
                      [this] { PlayParticles({mainParticle, eyeParticle}); }},
                     {FrameTime(data.actionStartFrame), [this] { disaster->SetAnimatorSpeed(1); }},
                     {FrameTime(data.shakeFrame), [this] { Quake(); }},
                 });
}

}  // namespace velumen
