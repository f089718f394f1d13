/*
 * Runs the duel from the band with its words to the white that ends it. The setters build the
 * halves and collect them in one list; PlayAnimation then lays out a single timeline, in which
 * Split starts all the halves in the same call. The outside world is told of three moments by
 * events, fired in the order OnCovers, OnWhitedOut, OnOver, so that it can swap what lies behind
 * while the screen is covered. All the setters must have been called before PlayAnimation.
 */
#include "game/battle/duel/MissionLeaderBattleView.h"

#include "engine/draw/Fades.h"
#include "engine/objects/Moves.h"
#include "engine/templates/Registered.h"
#include "game/battle/disaster/MissionDisasterClosingCutIn.h"
#include "game/battle/duel/DuelCameramen.h"
#include "game/battle/model/MissionData.h"
#include "game/battle/rig/Magic.h"
#include "game/battle/rig/Timeline.h"

namespace velumen {
namespace {

const Registered<MissionLeaderBattleView> registered;

// Stretches, squashes, rests and settles in 3 + 2 + 1 + 2 = 8 frames.
void PopLetter(const Ref<Object>& letter) {
  Sequence(letter)
      .Append(ScaleToY(letter, 1.25f, 3_f).With(Ease::Linear))
      .Append(ScaleToY(letter, 0.75f, 2_f).With(Ease::Linear))
      .Wait(1_f)
      .Append(ScaleToY(letter, 1, 2_f).With(Ease::Linear));
}

}  // namespace

// Between 12% and 88% of the time the value only goes from 0.49 to 0.51. Over the band's 25
// frames, that is 19 frames for 2% of the way.
Curve CrossingEase() {
  return {{{0, 0, 8, 8}, {0.12f, 0.49f, 0.03f, 0.03f}, {0.88f, 0.51f, 0.03f, 0.03f}, {1, 1, 8, 8}}};
}

void MissionLeaderBattleView::Initialize(const MissionCharacterInfo& leader,
                                         std::span<const MissionCharacterInfo> team) {
  const auto own = ownHalf.Make<MissionLeaderBattleCameraman>(cameramen);
  own->Initialize(leader, team);
  sides.push_back(own);
}

void MissionLeaderBattleView::SetRival(const MissionCharacterInfo& leader,
                                       std::span<const MissionCharacterInfo> team) {
  const auto rival = rivalHalf.Make<MissionLeaderBattleCameraman>(cameramen);
  rival->Initialize(leader, team);
  sides.push_back(rival);
}

void MissionLeaderBattleView::SetDisaster(const BattleDisaster& disaster) {
  const auto half = disasterHalf.Make<MissionDisasterLeaderBattleCameraman>(cameramen);
  half->Initialize(disaster);
  sides.push_back(half);
  // Also serves as the mark of a battle against a Disaster: PlayAnimation and Split test whether
  // it exists.
  disasterClosingCutIn = Instantiate<MissionDisasterClosingCutIn>(&Node());
  disasterClosingCutIn->Initialize(disaster);
}

void MissionLeaderBattleView::PlayAnimation() {
  // The halves' clock starts at kSplit, so times taken from DuelCameraman need it added: the clash
  // comes at 18 + 130 + 3 = 151 frames plus the delay. The cues with kLate count from the start of
  // the view.
  constexpr float kSplit = 18_f, kLate = MissionData::LeaderBattleDelay;
  const bool against_disaster = static_cast<bool>(disasterClosingCutIn);
  PlayBand();
  PlayCues(this,
           {
               {kSplit, [this] { Split(); }},
               {kSplit + 0.2f, [this] { OnCovers.Fire(); }},
               // Against a rival the clash rides on the leaders' bar.
               {kSplit + DuelCameraman::kBeamTime + 3_f, against_disaster, [this] { PlayParticle(clash); }},
               {kLate + 162_f,
                [this] {
                  PlayParticle(battleFinishBase);
                  PlayParticles(won);
                }},
               {kLate + 182_f,
                [this] {
                  MissionUtil::PlaySE(MissionUtil::SENameLeaderbattleBeam2);
                  // Lasts 1 s, or 30 frames, so it is full at frame 212, exactly when OnWhitedOut
                  // fires. Change the two together.
                  FadeTo(fade1, 1, 1).With(Ease::InCubic);
                }},
               {kLate + 204_f, [this] { PlayParticle(scraps); }},
               {kLate + 212_f, [this] { OnWhitedOut.Fire(); }},
               {kLate + 215_f, [this] { FadeTo(fade2, 1, 16_f).With(Ease::InCubic); }},
               {kLate + 232_f,
                [this] {
                  // The second white is full at 215 + 16 = 231, one frame before the halves go, so
                  // their removal is not seen.
                  halves->SetActive(false);
                  OnOver.Fire();
                }},
               {kLate + 253_f, [this] { FadeTo(fade2, 0, 0.4f); }},
               {kLate + 253_f, against_disaster, [this] { disasterClosingCutIn->PlayAnimation(); }},
           });
}

void MissionLeaderBattleView::PlayBand() {
  constexpr float leaderBattleImageSlideWidth = 750;
  MissionUtil::PlaySE(MissionUtil::SENameLeaderbattleCutin);
  leaderBattleBand->SetActive(true);
  FadeTo(leaderBattleBandImage, 1, 4_f);
  MoveLocalToX(leaderCharParent, -leaderBattleImageSlideWidth, 25_f).With(CrossingEase());
  MoveLocalToX(battleCharParent, leaderBattleImageSlideWidth, 25_f).With(CrossingEase());

  std::vector<Cue> cues{{20_f, [this] { FadeTo(leaderBattleBandImage, 0, 4_f); }},
                        {25_f, [this] { leaderBattleBand->SetActive(false); }}};
  std::vector<Ref<Object>> backwards = battleCharParent->Children();
  // The second word pops from its last child to its first, while the first word pops from its
  // first to its last.
  std::ranges::reverse(backwards);
  for (const auto& word : {leaderCharParent->Children(), backwards}) {
    // Letter 0 pops at frame 4 and letter 5 at frame 9. The cue keeps its own reference to the
    // letter, as the word is gone by the time it runs.
    for (std::size_t i = 0; i < word.size(); ++i)
      cues.emplace_back(FrameTime(i + 4), [letter = word[i]] { PopLetter(letter); });
  }
  PlayCues(this, cues);
}

void MissionLeaderBattleView::Split() {
  halves->SetActive(true);
  for (const Ref<DuelCameraman>& side : sides) side->PlayAnimation();
  if (!disasterClosingCutIn) return;
  for (const Ref<Image>& border : borders) FillTo(border, 0.5f, 0.1f);
}

}  // namespace velumen
