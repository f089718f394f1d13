/*
 * Plays the cut-in of a leader's skill, from a shut slanted window to the flash that ends it. The
 * view keeps the main clock: its cues open the window, start the cameraman's own cues and those of
 * the name, and tell listeners through OnCovers when the screen is hidden and when it is free
 * again. Initialize has to come before PlayAnimation, because it makes the particles that the cues
 * play and sets the window shut.
 */
#include "game/battle/cutins/MissionLeaderSkillCutInView.h"

#include <cmath>
#include <numbers>

#include "engine/draw/Fades.h"
#include "engine/objects/Moves.h"
#include "engine/templates/Registered.h"
#include "game/battle/cutins/MissionLeaderSkillNameText.h"
#include "game/battle/model/MissionCharacterInfo.h"
#include "game/battle/rig/CloseUps.h"
#include "game/battle/rig/Magic.h"
#include "game/battle/rig/Timeline.h"

namespace velumen {
namespace {

const Registered<MissionLeaderSkillCutInView, MissionLeaderSkillCameraman> registered;

constexpr Vec2 miniCharaPosFrom = OnStage(0.58f, 29.29f), miniCharaPosTo = OnStage(-0.43f, 32);
constexpr Vec2 mahoujinPosFrom = OnStage(-0.38f, 29.3f), mahoujinPosTo = OnStage(-0.38f, 32.1f);
constexpr float miniCharaScaleFrom = 0.7f, miniCharaScaleTo = 0.5f;

}  // namespace

void MissionLeaderSkillCameraman::Initialize(const MissionCharacterInfo& leader) {
  using enum MissionUtil::ResourceType;
  charaId = leader.charaId;
  hasOwnMotion = leader.cutInMotionInfo.skill_motion_trigger;
  Look({-0.35f, 34.5f}, 5);

  // Countries count from 1, so type 1 takes picture 0. A type of 0 wraps round to a huge unsigned
  // index, fails the size check below and gets picture 0 as well, like a country beyond the list.
  const std::size_t country = static_cast<std::size_t>(leader.kuniType) - 1;
  background->SetSprite(backgrounds[country < backgrounds.size() ? country : 0]);
  miniChara->Initialize(leader);
  miniChara->Node().place.SetLocal(miniCharaPosFrom);
  miniChara->Node().place.SetScale(miniCharaScaleFrom);
  mainParticle =
      InstantiateParticle(GetResourceParticle(charaId, LeaderSkillMain), mainParent, OnStage(0, 36));
  mahoujinParticle = InstantiateParticle(GetResourceParticle(charaId, LeaderSkillMainMagicCircle), floor);
  mahoujinParent->place.SetLocal(mahoujinPosFrom);
  // The circle starts at 0.7 / 0.5 = 1.4 and ends at 1, so it shrinks by the same ratio as the
  // leader. With equal time and easing in PlayAnimation the two stay in proportion.
  mahoujinParent->place.SetScale(miniCharaScaleFrom / miniCharaScaleTo);
}

void MissionLeaderSkillCameraman::PlayAnimation() {
  const Ref<Object> leader = &miniChara->Node();
  MissionUtil::PlaySE(MissionUtil::SENameSkillcutin1);
  PlayParticle(mahoujinParticle);
  // A leader with its own motion stands at its end place at once, since that motion starts at cue
  // 0. The others slide for 20 frames and begin the common skill motion as they arrive. The
  // scaling takes 20 frames in both cases.
  MoveLocalTo(leader, miniCharaPosTo, hasOwnMotion ? 0 : 20_f).With(Ease::OutQuart);
  ScaleTo(leader, {miniCharaScaleTo, miniCharaScaleTo}, 20_f).With(Ease::OutQuart);
  MoveLocalTo(mahoujinParent, mahoujinPosTo, 20_f).With(Ease::OutQuart);
  ScaleTo(mahoujinParent, {1, 1}, 20_f).With(Ease::OutQuart);
  PlayCues(this, {
                     {0, hasOwnMotion,
                      [this] { miniChara->PlaySlowly(MiniKyaraAnimation::exclusive_leader_skill); }},
                     {4_f, [this] { PlayParticle(mainParticle); }},
                     {20_f, [this] { MissionUtil::PlayVoice(MissionUtil::VoiceNameLeaderSkill, charaId); }},
                     {20_f, !hasOwnMotion, [this] { miniChara->PlaySlowly(MiniKyaraAnimation::skill); }},
                     {40_f, [] { MissionUtil::PlaySE(MissionUtil::SENameSkillcutin2); }},
                 });
}

void MissionLeaderSkillCutInView::Initialize(const MissionCharacterInfo& leader) {
  leaderSkillCameraman->Initialize(leader);
  leaderSkillNameText->Initialize(leader.skillName2Line());
  SetOpen(0);
}

void MissionLeaderSkillCutInView::PlayAnimation() {
  // The edges show for one frame, go dark for one, and come back together with the window at frame
  // 2.
  ShowEdges(true);
  PlayCues(this, {
                     {1_f, [this] { ShowEdges(false); }},
                     {2_f,
                      [this] {
                        window->SetActive(true);
                        leaderSkillCameraman->PlayAnimation();
                        ShowEdges(true);
                        // Nine frames from frame 2 end at frame 11, which is when OnCovers reports
                        // true. Change one and the other must follow.
                        Count(0, 1, 9_f, {this, &MissionLeaderSkillCutInView::SetOpen}).With(Ease::OutQuad);
                      }},
                     {8_f, [this] { leaderSkillNameText->PlayAnimation(); }},
                     {11_f, [this] { OnCovers.Fire(true); }},
                     {86_f,
                      [this] {
                        leaderSkillFadeImage->Node().SetActive(true);
                        // The fade is complete at frame 91, just when Close runs, so the window
                        // vanishes behind a full flash.
                        FadeTo(leaderSkillFadeImage, 1, 5_f);
                      }},
                     {91_f, [this] { Close(); }},
                 });
}

void MissionLeaderSkillCutInView::Close() {
  window->SetActive(false);
  ShowEdges(false);
  leaderSkillNameText->Node().SetActive(false);
  // This fires before the flash fades, so what listeners bring back appears from under it. The
  // node goes off only after the fade, as it carries the flash.
  OnCovers.Fire(false);
  FadeTo(leaderSkillFadeImage, 0, 5_f).Then({this, [this] { Node().SetActive(false); }});
}

void MissionLeaderSkillCutInView::ShowEdges(bool on) {
  leftEdge->SetActive(on);
  rightEdge->SetActive(on);
}

void MissionLeaderSkillCutInView::SetOpen(float part) {
  // At part 0 both edges lie on one line, from 0.65 of the width at the top to 0.4 at the bottom,
  // and leave no gap. At part 1 both have passed the sides of the screen.
  constexpr float kShutTop = 0.65f, kShutBottom = 0.4f;
  PlaceEdge(*leftClip, *leftEdge, std::lerp(kShutTop, -0.1f, part), std::lerp(kShutBottom, -0.8f, part));
  PlaceEdge(*rightClip, *rightEdge, std::lerp(kShutTop, 1.3f, part), std::lerp(kShutBottom, 1.3f, part));
}

void MissionLeaderSkillCutInView::PlaceEdge(Object& clip, Object& line, float top, float bottom) {
  const Vec2 screen = Node().place.Size();
  // The line crosses half height at the mean of its ends, and local x counts from the screen's
  // centre. Shut, that is (0.65 + 0.4) / 2 - 0.5 = 0.025 of the width. The lean is the angle whose
  // run is the shift between the ends and whose rise is the screen's height.
  const float middle = screen.x * ((top + bottom) / 2 - 0.5f);
  const float lean = std::atan2((bottom - top) * screen.x, screen.y);
  const float degrees = lean * 180 / std::numbers::pi_v<float>;
  for (Object* edge : {&clip, &line}) {
    edge->place.SetLocal({middle, 0});
    edge->place.SetAngle(degrees);
  }
  // What the clip holds stays where it was.
  Place& upright = clip.Child(0)->place;
  // Undoes the clip's move as seen from its turned axes: the shift (-middle, 0) rotated by -lean.
  // Together with the opposite angle this holds the first child still while the clip slides over
  // it, so that child must be the clip's content.
  upright.SetLocal(Vec2{-std::cos(lean), std::sin(lean)} * middle);
  upright.SetAngle(-degrees);
}

}  // namespace velumen
