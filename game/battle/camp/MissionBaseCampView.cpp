/*
 * Runs the opening of a battle and its outcome from the data in Battle(). Initialize must come
 * first: it fills the result and, if the base camp is to be played, prepares the band, the
 * leader's cut-in and a Disaster's entrance. PlayAnimation then lays all of it out as one list of
 * cues, whose last one calls ShowResult. SkipToResult gets there directly. The outcome itself is
 * handed to MissionBaseCampResultView, which adds voice and score to the lanterns.
 */
#include "game/battle/camp/MissionBaseCampView.h"

#include "engine/draw/Fades.h"
#include "engine/objects/Moves.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "engine/values/Random.h"
#include "game/battle/camp/BattleOutcome.h"
#include "game/battle/camp/MissionEffectIcon.h"
#include "game/battle/cutins/MissionLeaderSkillCutInView.h"
#include "game/battle/disaster/MissionDisasterStartCutIn.h"
#include "game/battle/duel/MissionLeaderBattleView.h"
#include "game/battle/field/MissionCharactersView.h"
#include "game/battle/model/MissionData.h"
#include "game/battle/rig/Digits.h"
#include "game/battle/rig/Magic.h"
#include "game/battle/rig/Timeline.h"

namespace velumen {
namespace {

const Registered<MissionBaseCampView, MissionBaseCampResultView> registered;

void LeaderSays(std::string_view voice) {
  MissionUtil::PlayVoice(voice, Battle().GetLeaderInfo(CampType::Own).charaId);
}

// Training has one line for each ending. Otherwise one of two is drawn, and a battle not won gets
// the words for going on, not for defeat.
std::string_view OutcomeVoice(const MissionData& battle) {
  using namespace MissionUtil;
  if (battle.IsTraining()) return battle.IsWin ? VoiceNameKunrenWin : VoiceNameKunrenLose;
  const bool first = Service<Random>().Range(0, 2) == 0;
  if (battle.IsWin) return first ? VoiceNameDisasterWin1 : VoiceNameDisasterWin2;
  return first ? VioceNameDisasterContinue1 : VioceNameDisasterContinue2;
}

}  // namespace

// ---- The outcome ----

void MissionBaseCampResultView::Initialize() {
  constexpr float kWidest = 230;
  scoreNum->SetNumber(Battle().FinalScore);
  // Shrinks a wide number to fit and never enlarges a narrow one: a width of 460 gives a scale of
  // 0.5, a width of 100 stays at 1. The inner max keeps a width of 0 from dividing. The number
  // must be set before its width is asked.
  scoreNum->Node().place.SetScale(std::min(1.0f, kWidest / std::max(1.0f, scoreNum->Width())));
}

void MissionBaseCampResultView::PlayAnimation() {
  constexpr float scoreSlideHeight = 13;
  const MissionData& battle = Battle();
  Node().SetActive(true);
  // Only training can be lost; a Disaster that still stands is continued. The voice below follows
  // the same split, so it starts together with the lanterns' sound.
  battle.IsWin ? outcome->PlayWin() : battle.IsTraining() ? outcome->PlayLose() : outcome->PlayContinue();
  PlayCues(this, {
                     {battle.IsWin ? BattleOutcome::kWinVoice : BattleOutcome::kLoseVoice,
                      [] { LeaderSays(OutcomeVoice(Battle())); }},
                     {2, battle.IsTraining() || battle.IsWin,
                      [=, this] {
                        // Reached after a win or in training. When a Disaster goes on, the score
                        // is not brought in.
                        FadeTo(score, 1, 11_f).With(Ease::Linear);
                        MoveLocalToY(&score->Node(), scoreSlideHeight, 11_f).Relative().With(Ease::Linear);
                      }},
                     {76_f, battle.IsHighScore, [this] { ResizeToWidth(highScore, 200, 10_f); }},
                 });
}

// ---- The opening ----

std::string MissionBaseCampView::StagePictureName() {
  return Battle().Place().empty() ? "" : Format("mission_start_butai_{0}", Battle().stage.place);
}

void MissionBaseCampView::Initialize(const Ref<MissionCharactersView>& characters) {
  const MissionData& battle = Battle();
  const MissionCharacterInfo& leader = battle.GetLeaderInfo(CampType::Own);
  // Comes before the early return, because the result is shown even when the base camp is not
  // played.
  baseCampResultView->Initialize();
  backgroundImage->SetSprite(backgrounds.at(battle.IsWin));  // so that it is there by the end
  // The opening begins by night, whatever the outcome; ShowResult sets the right picture again.
  backgroundImage->SetSprite(backgrounds.at(0));
  backgroundImage->Node().SetActive(battle.PlayBaseCamp);
  opening->SetActive(battle.PlayBaseCamp);
  // From here on things are made for the opening only. The cues that use them carry the same
  // condition, so they never touch an empty Ref.
  if (!battle.PlayBaseCamp) return;

  leaderSkillMahoujinParticle = InstantiateParticle(
      GetResourceParticle(leader.charaId, MissionUtil::ResourceType::LeaderSkillMagicCircle), mahoujinParent);
  leaderSkillCutInView->Initialize(leader);
  // While the cut-in covers the screen, the characters and the background are taken away, and both
  // return when it uncovers.
  leaderSkillCutInView->OnCovers.Add(this, [this, characters](bool covers) {
    covers ? characters->HideAllCharacter() : characters->ShowAllCharacter();
    backgroundImage->Node().SetActive(!covers);
  });
  if (battle.IsDisaster()) {
    disasterStartCutIn = Instantiate<MissionDisasterStartCutIn>(opening);
    disasterStartCutIn->Initialize(battle.disaster);
  }
  InitStartBand();
}

void MissionBaseCampView::InitStartBand() {
  const MissionData& battle = Battle();
  const MissionStagePickInfo& stage = battle.stage;
  const std::string picture = StagePictureName();
  // A battle without a place has no picture, and its info goes with it.
  stagePicture->Node().SetActive(!picture.empty());
  infoCanvasGroup->Node().SetActive(!picture.empty());
  if (!picture.empty()) missionStartStageImage->SetSprite(picture);
  placeText->SetText(battle.Place());
  weatherText->SetText(battle.Weather());
  // Weather counts from 1, so 1 takes the first sprite. A 0 wraps round to the largest size_t,
  // fails the comparison below and hides the image.
  const std::size_t weather = static_cast<std::size_t>(stage.weather) - 1;
  weatherImage->Node().SetActive(weather < weatherSprite.size());
  if (weather < weatherSprite.size()) weatherImage->SetSprite(weatherSprite[weather]);

  // Cut to the shorter of the two lists, so that a position in rates is also a valid one in
  // paramSprite.
  const auto rates =
      std::span(stage.magnification).first(std::min(stage.magnification.size(), paramSprite.size()));
  // The icons then stay uninitialised, and their Animate does nothing.
  if (rates.empty()) return;
  // Of equal rates the first one wins. With 0, 20, -10 and 20 the icons show the second parameter
  // at +20% and the third at -10%. If no rate is below zero, the second icon stays hidden.
  const auto most = std::ranges::max_element(rates), least = std::ranges::min_element(rates);
  effectIcon[0]->Initialize(paramSprite[most - rates.begin()], *most, true);
  effectIcon[1]->Initialize(paramSprite[least - rates.begin()], *least, false);
}

void MissionBaseCampView::PlayAnimation() {
  const MissionData& battle = Battle();
  // Without the base camp only the last cue is left, the one for the result.
  const bool camp = battle.PlayBaseCamp;
  if (camp)
    LeaderSays(battle.IsTraining() ? MissionUtil::VoiceNameKunrenStart : MissionUtil::VoiceNameDisasterStart);
  PlayCues(this,
           {
               {0.3f, camp, [this] { PlayStartBand(); }},
               {battle.AtStart(1.6f), camp && battle.IsDisaster(),
                [this] { disasterStartCutIn->PlayAnimation(); }},
               {battle.AfterEntrance(2.5f), camp,
                [this] {
                  // The magic circle replaces the start band and the scene is dimmed before the
                  // leader's cut-in begins half a second later.
                  PlayParticle(leaderSkillMahoujinParticle);
                  FadeTo(leaderSkillBlackCurtainImage, 0.4f, 0.17f);
                  missionStartBand->SetActive(false);
                  MissionUtil::PlaySE(MissionUtil::SENameMagicCircle);
                }},
               {battle.AfterEntrance(3), camp, [this] { leaderSkillCutInView->PlayAnimation(); }},
               {battle.AfterEntrance(7.2f), camp, [this] { FadeTo(leaderSkillBlackCurtainImage, 0, 0.3f); }},
               {battle.AfterEntrance(8.7f), camp,
                [this] {
                  // The fade lasts 0.4, just the time until the next cue at 9.1 switches the
                  // background and the opening off.
                  FadeTo(backgroundImage, 0, 0.4f);
                  HideParticle(leaderSkillMahoujinParticle);
                }},
               {battle.AfterEntrance(9.1f), camp,
                [this] {
                  backgroundImage->Node().SetActive(false);
                  opening->SetActive(false);
                }},
               {battle.AfterClosing(940_f), [this] { ShowResult(); }},
           });
}

// The two words cross the screen in opposite directions while picture, paper and info fade in. The
// cues below count from this call, not from the start of the battle.
void MissionBaseCampView::PlayStartBand() {
  constexpr float missionStartImageSlideWidth = 750;
  missionStartBand->SetActive(true);
  FadeTo(stagePicture, 1, 0.1f);
  FadeTo(bandPaper, 1, 0.1f);
  FadeTo(infoCanvasGroup, 1, 5_f);
  MoveLocalToX(firstWord, -missionStartImageSlideWidth, 1.4f).With(CrossingEase());
  MoveLocalToX(secondWord, missionStartImageSlideWidth, 1.4f).With(CrossingEase());
  // An icon that has nothing to show ignores this call.
  effectIcon[0]->Animate();
  PlayCues(this, {{2_f, [this] { effectIcon[1]->Animate(); }}, {37_f, [this] {
                                                                  FadeTo(stagePicture, 0, 0.1f);
                                                                  FadeTo(bandPaper, 0, 4_f);
                                                                  FadeTo(infoCanvasGroup, 0, 4_f);
                                                                  for (const Ref<MissionEffectIcon>& icon :
                                                                       effectIcon)
                                                                    icon->Hide();
                                                                }}});
}

void MissionBaseCampView::SkipToResult() {
  opening->SetActive(false);
  ShowResult();
}

void MissionBaseCampView::ShowResult() {
  // A skip may come while the opening still fades the background out. That fade has to go first,
  // or it would pull the alpha set below down to 0 again.
  KillTweens(backgroundImage);
  // The opening or the cut-in may have switched it off.
  backgroundImage->Node().SetActive(true);
  backgroundImage->SetSprite(backgrounds.at(Battle().IsWin));
  backgroundImage->SetAlpha(1);
  baseCampResultView->PlayAnimation();
}

}  // namespace velumen
