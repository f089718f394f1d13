/*
 * Ties the battlefield's parts together and decides when each has its turn. Initialize reads the
 * battle's data, shows the rivals or the Disaster, and connects the events of characters, skill
 * bands and duel to the gauges and the scenery. PlayAnimation then only lays out cues; what
 * happens between them is driven by those events. The bands are made in Initialize and picked up
 * by the cues, so the order of the two calls matters.
 */
#include "game/battle/field/MissionBattlefieldView.h"

#include "engine/draw/Fades.h"
#include "engine/objects/Moves.h"
#include "engine/templates/Registered.h"
#include "engine/values/Format.h"
#include "game/battle/cutins/MissionMemberSkillCutInView.h"
#include "game/battle/duel/MissionLeaderBattleView.h"
#include "game/battle/field/MissionCharactersView.h"
#include "game/battle/field/MissionGaugeView.h"
#include "game/battle/model/MissionData.h"
#include "game/battle/rig/CloseUps.h"
#include "game/battle/rig/Magic.h"
#include "game/battle/rig/Timeline.h"

namespace velumen {
namespace {

const Registered<MissionBattlefieldView> registered;

}  // namespace

std::string MissionBattlefieldView::BackgroundName(int number) { return Format("mission_bg{0}", number); }

void MissionBattlefieldView::Initialize(int background, const Ref<MissionCharactersView>& characters,
                                        const Ref<MissionGaugeView>& gauges) {
  const MissionData& battle = Battle();
  backgroundImage->SetSprite(BackgroundName(background));
  for (const Ref<Image>& frame : frameImages) frame->SetSprite(Format("battle_frame_{0}", background));
  rivals->SetActive(battle.IsTraining());
  disaster->Node().SetActive(battle.IsDisaster());
  if (battle.IsDisaster()) disaster->Initialize(battle.disaster, battle.disaster.currentForm);

  characters->OnRivalShoots.Add(this, [this](int slot) { Lean(slot, 8); });
  // The gauge counts blows of both camps, but only a blow of the own camp throws its target back.
  // The sign tells Lean which it is: above 0 for a rival's shot, below 0 for a hit taken.
  characters->OnBlow.Add(this, [this, gauges](int slot, CampType camp) {
    gauges->AddTrainingBarSmallAttack(GetPosition(slot), GetOrder(slot), camp);
    if (camp == CampType::Own) Lean(slot, -12);
  });
  for (const PositionType position : kBattlePositions) InitMemberSkillCutIn(position, characters, gauges);
  InitLeaderBattle(characters, gauges);
}

void MissionBattlefieldView::InitMemberSkillCutIn(PositionType position,
                                                  const Ref<MissionCharactersView>& characters,
                                                  const Ref<MissionGaugeView>& gauges) {
  const std::vector<MissionCharacterInfo> firing =
      Battle().GetActivateSkillCharaInfoList(position, CampType::Own);
  // A lane in which nobody fires gets no band, and its entry in memberSkillCutIns stays empty.
  if (firing.empty()) return;
  const auto band = memberSkillCutIns[LaneOf(position)] =
      Instantiate<MissionMemberSkillCutInView>(memberSkillCutInParent);
  band->Initialize(firing);
  // Only training asks for the gauge's left end; in other battles the band is given no such place.
  band->ShowEffects(Battle().IsTraining()
                        ? std::optional(gauges->GetTrainingPositionGauge(position)->LeftEnd())
                        : std::nullopt);
  band->OnCovers.Add(this, [=, this](bool covers) {
    characters->SetShown(position, !covers);
    // Counts the lanes that are covered now, so a band must report its uncovering once for each
    // covering. With three lanes, the scenery stays on while two are covered and goes off with the
    // third; the first to uncover brings it back.
    coveredLanes += covers ? 1 : -1;
    scenery->SetActive(coveredLanes < std::ssize(kBattlePositions));
  });
  band->OnReachedGauge.Add(gauges,
                           [=](PositionOrderType order) { gauges->AddTrainingBarSkill(position, order); });
}

void MissionBattlefieldView::InitLeaderBattle(const Ref<MissionCharactersView>& characters,
                                              const Ref<MissionGaugeView>& gauges) {
  const MissionData& battle = Battle();
  MissionLeaderBattleView& duel = *leaderBattleCutInView;
  // The own side has to be set before the rival or the Disaster.
  duel.Initialize(battle.GetLeaderInfo(CampType::Own), battle.GetMembers(CampType::Own));
  if (battle.IsDisaster()) {
    duel.SetDisaster(battle.disaster);
  } else {
    duel.SetRival(battle.GetLeaderInfo(CampType::Rival), battle.GetMembers(CampType::Rival));
    // Won lanes add their magic to the finish only in a duel against a rival.
    for (const PositionType position : kBattlePositions) {
      if (battle.IsPositionWin(position)) duel.SetPositionWon(position);
    }
  }
  // By now the halves hide the field, so the characters and scenery can vanish unnoticed; the
  // characters return at OnOver.
  duel.OnCovers.Add(this, [this, characters] {
    characters->HideAllCharacter();
    characters->StopContinuationParticle();
    scenery->SetActive(false);
  });
  duel.OnWhitedOut.Add(gauges, &MissionGaugeView::HideLeaderBattleGauge);
  duel.OnOver.Add(characters, &MissionCharactersView::ShowAllCharacter);
}

void MissionBattlefieldView::PlayAnimation() {
  const MissionData& battle = Battle();
  const bool field = battle.PlayBattleField;
  // The field enters at once if the battle goes straight to the duel, and after the entrance if
  // the field part is played. With neither, Enter is not cued at all.
  std::vector<Cue> cues{
      {0, !field && battle.PlayLeaderBattle, [this] { Enter(); }},
      {battle.AfterEntrance(250_f), field && battle.PlayBaseCamp, [this] { PlayParticle(wipeObject); }},
      {battle.AfterEntrance(250_f), field, [this] { Enter(); }},
      {battle.AfterEntrance(275_f), field, [this] { PlayParticle(bgParticle); }},
      {battle.AfterEntrance(285_f), [this] { HideParticle(wipeObject); }},
      {battle.AfterPhases(693_f), battle.PlayLeaderBattle,
       [this] { leaderBattleCutInView->PlayAnimation(); }},
  };
  // Phases are numbered from 1, so a last phase of 0 gives no skill cues.
  for (int number = 1; number <= static_cast<int>(battle.LastCutInPhaseType); ++number) {
    const BattlePhaseType phase{number};
    for (const PositionType position : kBattlePositions) {
      // The condition must be false for a lane without a band, since the action calls the band
      // without testing it. Band and phase are copied into the cue, so later changes to
      // memberSkillCutIns would not reach it.
      cues.emplace_back(battle.InPhase(number, 10_f),
                        field && battle.IsActivatedSkill(position, phase, CampType::Own),
                        [band = memberSkillCutIns[LaneOf(position)], phase] { band->PlayAnimation(phase); });
    }
  }
  PlayCues(this, cues);
}

void MissionBattlefieldView::Enter() {
  scenery->SetActive(true);
  for (const Ref<Image>& frame : frameImages) {
    FillTo(frame, 1, 0.4f);
    FadeTo(frame, 1, 0.4f);
  }
}

void MissionBattlefieldView::Lean(int slot, float degrees) {
  if (Battle().IsDisaster()) {
    // A Disaster has no puppets to tilt: a hit plays its damage motion, and a shot, with degrees
    // above 0, does nothing here.
    if (degrees < 0) disaster->Play(MiniKyaraAnimation::damage);
    return;
  }
  // There are two puppets to a lane, told apart by whether the slot is even or odd: an odd slot in
  // lane 1 gives 2 * 1 + 1 = 3.
  const Ref<Object> puppet = puppets.at(2 * LaneOf(GetPosition(slot)) + slot % 2);
  // Tips over quickly and swings back more slowly, a little past upright before it rests.
  Sequence(puppet).Append(TurnTo(puppet, degrees, 0.08f)).Append(TurnTo(puppet, 0, 0.3f).With(Ease::OutBack));
}

}  // namespace velumen
