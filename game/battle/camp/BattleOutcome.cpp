/*
 * Plays the three endings of a battle as lists of timed cues: won, lost, or to be continued.
 * Winning and losing switch on their own group of objects and then uncover its pictures one after
 * another, while the continuing sign drops in by itself. The sounds start at kWinVoice and
 * kLoseVoice, which the owner also uses to time the leader's voice.
 */
#include "game/battle/camp/BattleOutcome.h"

#include "engine/draw/Fades.h"
#include "engine/objects/Moves.h"
#include "engine/particles/ParticleEffect.h"
#include "engine/templates/Registered.h"
#include "game/battle/rig/Magic.h"
#include "game/battle/rig/Timeline.h"

namespace velumen {
namespace {

const Registered<BattleOutcome> registered;

void ShowInTurn(Component* owner, const std::vector<Ref<Object>>& papers, float first, float apart) {
  std::vector<Cue> cues;
  // The number of cues so far sets the delay: from 26_f with 3_f between, the papers come at 26_f,
  // 29_f and 32_f. The Ref is captured by copy, as the cue runs after this loop.
  for (const Ref<Object>& paper : papers)
    cues.emplace_back(first + apart * cues.size(), [=] { paper->SetActive(true); });
  PlayCues(owner, cues);
}

}  // namespace

void BattleOutcome::PlayWin() {
  winObjects->SetActive(true);
  ShowInTurn(this, winCharImages, 26_f, 3_f);
  PlayCues(this, {{kWinVoice, [] { MissionUtil::PlaySE(MissionUtil::SENameWin); }},
                  {40_f, [this] {
                     for (const Ref<Image>& back : winCharBackImages) FadeTo(back, 1, 5_f).With(Ease::Linear);
                   }}});
}

void BattleOutcome::PlayLose() {
  loseObjects->SetActive(true);
  ShowInTurn(this, loseCharImages, 26_f, 4_f);
  ShowInTurn(this, loseDotImages, 51_f, 5_f);
  // The particle starts at 0.5 and is paused at 0.4 plus its duration, 0.1 before its end, so that
  // its last look stays.
  PlayCues(this, {{0.5f, [this] { PlayParticle(loseBGParticle); }},
                  {44_f, [this] { lostPlate->SetActive(true); }},
                  {kLoseVoice, [] { MissionUtil::PlaySE(MissionUtil::SENameLose); }},
                  {0.4f + ParticleEffect(loseBGParticle).Duration(),
                   [this] { ParticleEffect(loseBGParticle).Pause(); }}});
}

void BattleOutcome::PlayContinue() {
  PlayCues(this, {{kLoseVoice, [] { MissionUtil::PlaySE(MissionUtil::SENameLose); }},
                  {1, [this] {
                     const Ref<Object> sign = &continueGroup->Node();
                     MissionUtil::PlaySE(MissionUtil::SENameDisasterContinue);
                     sign->SetActive(true);
                     FadeTo(continueGroup, 1, 4_f);
                     MoveLocalToY(sign, 458.5f, 20_f).With(Ease::OutBounce);
                     TurnTo(sign, 0, 20_f).With(Ease::OutBack);
                   }}});
}

}  // namespace velumen
