/*
 * Shows the state of the battle as bars, in one of two modes chosen by the battle data. Against a
 * rival, the public Add methods book each attack or skill in the shared balance and redraw the bar
 * it changed, and at the end the leaders' bar plays the tug of war from that same balance. Against
 * a Disaster, nothing is booked: the whole loss of HP is known beforehand and is cut into small
 * timed steps. Initialize has to run before either, as it sets the balance and shows the right
 * group.
 */
#include "game/battle/field/MissionGaugeView.h"

#include "engine/draw/Fades.h"
#include "engine/draw/Screen.h"
#include "engine/objects/Moves.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "engine/values/Numbers.h"
#include "engine/values/Random.h"
#include "game/battle/model/MissionData.h"
#include "game/battle/rig/Magic.h"
#include "game/battle/rig/Timeline.h"
#include "game/core/words/Texts.h"

namespace velumen {
namespace {

const Registered<MissionGaugeView, MissionTrainingGauge> registered;

// The widths of full bars, so a ratio of 1 gives just these.
constexpr float barMaxWidth = 433, leaderBarMaxWidth = 666, kDisasterBarWidth = 560;
constexpr float PositionGaugeLeftPosX = -265;

}  // namespace

// ---- One position ----

void MissionTrainingGauge::GrowBar(float ratio, CampType camp) {
  const bool is_own = camp == CampType::Own;
  const Ref<Image> flash = is_own ? ownFlash : rivalFlash;
  // Both sides share this one sequence. Completing it brings a bar that is still growing to its
  // full new width before the next one starts, so quick hits on either side lose nothing.
  sequence.Complete();
  // The bar grows for 10 frames while the flash takes 5 to light up and 5 to fade. The ratio
  // counts from the whole bar, not from the present width: 0.5 gives 216.5.
  sequence =
      Sequence(this)
          .Append(ResizeToWidth(is_own ? ownBar : rivalBar, ratio * barMaxWidth, 10_f).With(Ease::Linear))
          .Join(FadeTo(flash, 1, 5_f))
          .Insert(5_f, FadeTo(flash, 0, 5_f));
}

void MissionTrainingGauge::GoOut(PositionType position) {
  // The screen's zero point in this gauge's own coordinates, since the spark is moved locally.
  // Each gauge thus gets a different target for the same spot.
  const Vec2 middle = FromScreen(Node(), {});
  gaugeObject->SetActive(false);
  PlayParticle(lastParticle);
  PlayCues(this, {{5_f,
                   [=, this] {
                     PlayParticle(slideParticle);
                     // X runs evenly while y is eased, which bends the path. Sky slows down
                     // towards the end and the others speed up, so their curves bend in opposite
                     // ways.
                     MoveLocalToX(slideParticle, middle.x, 20_f).With(Ease::Linear);
                     MoveLocalToY(slideParticle, middle.y, 20_f)
                         .With(position == PositionType::Sky ? Ease::OutCubic : Ease::InCubic);
                   }},
                  {25_f, [this] { HideParticle(slideParticle); }}});
}

Vec2 MissionTrainingGauge::LeftEnd() const { return ToScreen(Node(), {PositionGaugeLeftPosX, 0}); }

// ---- Against a rival ----

void MissionGaugeView::Initialize() {
  const MissionData& battle = Battle();
  // The node of the mode not in use is switched off, so its bars don't show.
  canvasGroup->Node().SetActive(battle.IsTraining());
  disasterCanvasGroup->Node().SetActive(battle.IsDisaster());
  balance = GaugeBalance(battle);
  ShowHp(battle.disaster.currentHP);
}

void MissionGaugeView::PlayAnimation() { Battle().IsTraining() ? PlayTraining() : PlayDisaster(); }

void MissionGaugeView::PlayTraining() {
  const MissionData& battle = Battle();
  // The sparks from the position gauges are hidden at 693 + 25 = 718, a frame after the leaders'
  // gauge appears at 717, so one passes into the other.
  PlayCues(this,
           {
               {battle.AtStart(291_f), battle.PlayBattleField, [this] { FadeTo(canvasGroup, 1, 0.2f); }},
               {battle.AfterPhases(693_f), battle.PlayBattleField,
                [this] {
                  for (const PositionType position : kBattlePositions)
                    GetTrainingPositionGauge(position)->GoOut(position);
                }},
               {battle.AfterPhases(717_f), battle.PlayLeaderBattle,
                [this] { leaderBattleGauge->SetActive(true); }},
               {battle.AfterPhases(733_f), battle.PlayLeaderBattle, [this] { FillLeaderBar(); }},
               {battle.AfterDuel(841_f), battle.PlayLeaderBattle, [this] { TugOfWar(); }},
           });
}

void MissionGaugeView::AddTrainingBarSmallAttack(PositionType position, PositionOrderType order,
                                                 CampType camp) {
  // The check comes before the balance is touched, so a blow against a Disaster leaves no trace in
  // it.
  if (!Battle().IsTraining()) return;
  balance.AddSmallAttack(position, order, camp);
  GetTrainingPositionGauge(position)->GrowBar(balance.Ratio(position, camp), camp);
}

void MissionGaugeView::AddTrainingBarSkill(PositionType position, PositionOrderType order) {
  for (const CampType camp : {CampType::Own, CampType::Rival}) {
    // A skill can count for either side, and only a side for which AddSkill returns true has its
    // bar redrawn.
    if (Battle().IsTraining() && balance.AddSkill(position, order, camp)) {
      GetTrainingPositionGauge(position)->GrowBar(balance.Ratio(position, camp), camp);
    }
  }
}

void MissionGaugeView::FillLeaderBar() {
  PlayParticle(leaderSparkParticle);
  ResizeToWidth(leaderOwnBar, balance.ownRatio * leaderBarMaxWidth, 17_f)
      .With(Ease::Linear)
      .Then({this, [this] { HideParticle(leaderSparkParticle); }});
}

void MissionGaugeView::TugOfWar() {
  // One duration for each step of the tug, so the balance must give no more than three shares.
  constexpr float kSeconds[] = {8_f, 2_f, 10_f};
  const Sequence tug(this);
  // The rival's bar first fills what the own bar leaves free. With an own ratio of 0.6 the two are
  // 399.6 and 266.4 wide and meet without a gap, and only then do they clash.
  tug.Append(
         ResizeToWidth(leaderRivalBar, (1 - balance.ownRatio) * leaderBarMaxWidth, 2_f).With(Ease::Linear))
      .Call({this, [this] { PlayParticles({leaderSparkParticle, leaderClash}); }});
  for (std::size_t step = 0; const float share : balance.TugOfWar()) {
    const float seconds = kSeconds[step++];
    // Both bars move for the same time and their shares add up to 1, so the meeting point shifts
    // but the total stays at 666.
    tug.Append(ResizeToWidth(leaderOwnBar, share * leaderBarMaxWidth, seconds).With(Ease::Linear))
        .Join(ResizeToWidth(leaderRivalBar, (1 - share) * leaderBarMaxWidth, seconds).With(Ease::Linear));
  }
}

// ---- Against a Disaster ----

void MissionGaugeView::PlayDisaster() {
  constexpr int kStepsInPhase = 5;
  const MissionData& battle = Battle();
  const BattleDisaster& disaster = battle.disaster;
  const float full = DisasterBarWidth(disaster.currentHP);
  // Of the damage. The closing cut-in takes the rest, where there is one.
  const double on_the_field = disaster.DisappearCutin() == DisasterDisappearCutinType::None ? 1 : 0.7;
  // Five small losses for each phase, so three phases give 15 steps.
  const int steps = kStepsInPhase * battle.TotalPhaseNum();
  const auto hp_after = [&](int step) {
    // The HP left after so many steps, with the loss spread evenly. With 1000 HP, a damage of 500,
    // 15 steps and a closing cut-in, step 3 leaves 1000 - 0.7 * 500 * 3 / 15 = 930, and step 15
    // leaves 650 for the cut-in to start from.
    return FloorToInt(disaster.currentHP - on_the_field * disaster.Damage() * step / steps);
  };

  std::vector<Cue> cues{
      {battle.AtStart(2), battle.PlayLeaderBattle, [this] { FadeTo(disasterCanvasGroup, 1, 0.1f); }},
      {battle.AtStart(3), [=, this] { ResizeToWidth(disasterBar, full, 0.5f); }},
      {battle.AtStart(3.5f),
       [=, this] {
         // The main bar has finished growing by now (3 + 0.5), so the damage bar can take the same
         // width behind the scenes.
         disasterDamageBar->Node().place.SetWidth(full);
         FadeTo(disasterHpGroup, 1, 10_f);
       }},
      {battle.AfterDuel(959_f),
       battle.PlayLeaderBattle && disaster.DisappearCutin() != DisasterDisappearCutinType::None,
       [this, from = hp_after(steps), to = disaster.afterHP] { AnimateDisasterGauge(from, to); }},
      {battle.AfterClosing(936_f), [this] { FadeTo(disasterCanvasGroup, 0, 10_f); }},
  };
  for (int step = 0; step < steps; ++step) {
    // At most half a step to either side, which keeps the hits from ticking like a clock but does
    // not let one overtake the next.
    const float jitter = (Service<Random>().Range(0, 10) - 5) / 10.0f;
    // The time is counted from the first phase on, even for later ones: without jitter, step 7
    // comes 1.4 phase lengths after its start.
    cues.emplace_back(battle.InPhase(1, MissionData::OnePhaseTime / kStepsInPhase * (step + jitter)),
                      battle.PlayBattleField, [this, from = hp_after(step), to = hp_after(step + 1)] {
                        // Each step ends at the HP where the next one begins, so the number never
                        // jumps.
                        AnimateDisasterGauge(from, to);
                      });
  }
  PlayCues(this, cues);
}

void MissionGaugeView::AnimateDisasterGauge(int beforeHp, int afterHp) {
  constexpr float disasterBarDuration = 10_f;
  const float width = DisasterBarWidth(afterHp);
  // The last hit is brought to its end first. Otherwise its callback could narrow the damage bar
  // in the middle of this one.
  CompleteTweens(disasterDamageBar);
  disasterHpTweener.Complete();
  // The main bar drops at once while the damage bar keeps its old width, so the difference shows
  // as the part just lost. It is narrowed only after it has faded out.
  disasterBar->place.SetWidth(width);
  disasterDamageBar->SetAlpha(1);
  FadeTo(disasterDamageBar, 0, disasterBarDuration).Then({this, [=, this] {
                                                            disasterDamageBar->Node().place.SetWidth(width);
                                                          }});
  // A float would lose the last digits of a large number.
  disasterHpTweener =
      Count(0, 1, disasterBarDuration,
            {this, [=, this](float part) {
               // The tween runs from 0 to 1 and only the share is a float. The HP itself is worked
               // out in double.
               ShowHp(FloorToInt(beforeHp + (static_cast<double>(afterHp) - beforeHp) * part));
             }});
}

// HP below zero is shown as 0.
void MissionGaugeView::ShowHp(int hp) { disasterHp->SetText("HP:" + Util::Get3DigitSring(std::max(0, hp))); }

float MissionGaugeView::DisasterBarWidth(int hp) const {
  const int most = Battle().disaster.maxHP;
  // A maximum of zero gives an empty bar instead of a division by zero. Otherwise 300 of 1200 HP
  // gives 560 * 0.25 = 140.
  return most > 0 ? kDisasterBarWidth * Clamp01(static_cast<float>(hp) / most) : 0;
}

}  // namespace velumen
