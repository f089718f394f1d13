/*
 * Stages the own camp's minis through the battle, from the run into the camp to the show of the
 * result. Initialize creates one mini for each slot and must come first, since the other methods
 * reach into the minis array. PlayAnimation then turns the battle data into a list of timed cues,
 * whose callbacks call the small private steps, and these hand the work on to the minis. Slot 0 is
 * the leader, who acts in the camp but has no place on the field, so the steps for the field start
 * from slot 1. What a mini reports about shots and blows is fired again here with its slot added.
 */
#include "game/battle/field/MissionCharactersView.h"

#include "engine/templates/Registered.h"
#include "engine/values/Random.h"
#include "game/battle/field/MissionMiniChara.h"
#include "game/battle/model/MissionData.h"
#include "game/battle/rig/MissionUtil.h"
#include "game/battle/rig/Timeline.h"

namespace velumen {
namespace {

const Registered<MissionCharactersView> registered;

/// By slot.
constexpr struct {
  // Slot 0 leaves the two field places empty, which holds only as long as nothing sends the leader
  // onto the field. The run onto the field goes from before_field to field, for slot 1 from x -652
  // to -276.
  Vec2 camp, before_field, field;
} kMiniPlaces[kCampSlots] = {{{184, -270}, {}, {}},
                             {{-250, -108}, {-652, 160}, {-276, 274}},
                             {{-152, -43}, {-548, 219}, {-172, 333}},
                             {{-49, -99}, {-444, 154}, {-68, 268}},
                             {{-216, -316}, {-660, -168}, {-276, -168}},
                             {{-125, -232}, {-563, -100}, {-179, -100}},
                             {{-5, -312}, {-455, -179}, {-71, -179}},
                             {{-249, -507}, {-636, -487}, {-273, -586}},
                             {{-168, -438}, {-551, -418}, {-188, -517}},
                             {{-67, -503}, {-451, -493}, {-88, -592}}};

// The order of creation under the node. In each trio the slot with the highest y comes first, so
// slot 2 (y -43 in the camp) goes before slots 1 and 3 (y -108 and -99).
constexpr int kSlotsFromBehind[] = {0, 2, 1, 3, 5, 4, 6, 8, 7, 9};

}  // namespace

void MissionCharactersView::Initialize() {
  const MissionData& battle = Battle();
  for (const int slot : kSlotsFromBehind) {
    const Ref<MissionMiniChara> mini = minis[slot] = Instantiate<MissionMiniChara>(&Node());
    mini->Initialize(battle.GetSlotInfo(slot, CampType::Own));
    // The leader takes no part in the exchange of magic, so it gets no rival, no attack effects
    // and no handlers.
    if (slot == 0) continue;
    const int third = SlotOf(GetPosition(slot), PositionOrderType::Third);
    // The distance from this mini to the third of its position. If slot 3 is the third for slot 1,
    // that is -68 - -276 = 208, and for the third itself it is 0.
    mini->InitAttackParticle(battle.GetSlotInfo(slot, CampType::Rival),
                             kMiniPlaces[third].field.x - kMiniPlaces[slot].field.x);
    mini->OnBlow.Add(this, [this, slot](CampType camp) { OnBlow.Fire(slot, camp); });
    mini->OnRivalShoots.Add(this, [this, slot] { OnRivalShoots.Fire(slot); });
  }
}

void MissionCharactersView::PlayAnimation() {
  const MissionData& battle = Battle();
  const bool camp = battle.PlayBaseCamp, field = battle.PlayBattleField;
  // Each cue carries its own condition, so the camp or the field can be left out without moving
  // the times of the rest.
  std::vector<Cue> cues{
      {battle.AtStart(0), camp, [this] { RunIntoCamp(); }},
      {battle.AfterEntrance(2), camp, [this] { minis[0]->Play(MiniKyaraAnimation::attack); }},
      {battle.AfterEntrance(194_f), camp, [this] { ShowBuffs(BattlePhaseType::Leader); }},
      {battle.AfterEntrance(227_f), camp, [this] { minis[0]->MoveOutBaseCamp(); }},
      {battle.AfterEntrance(231_f), camp, [this] { LeaveCamp(); }},
      {battle.AfterEntrance(265_f), field, [this] { EnterBattlefield(); }},
  };
  for (const MissionCharacterInfo& member : battle.GetMembers(CampType::Own)) {
    for (const MissionCharacterInfo::Action& action : member.actionList) {
      // The mini and the action type are copied into the callback, because the loop variables are
      // gone when it runs.
      cues.emplace_back(battle.AfterEntrance(action.time), field,
                        [mini = minis[member.Slot()], type = action.type] { mini->ActionBattle(type); });
    }
  }
  // The leader's phase is not in this loop. Its buffs have their own cue in the camp, above.
  for (int phase = 1; phase <= static_cast<int>(battle.LastCutInPhaseType); ++phase) {
    cues.emplace_back(battle.InPhase(phase, 0), field, [=, this] { AnnounceSkills(BattlePhaseType{phase}); });
    cues.emplace_back(battle.InPhase(phase, 3.4f), field, [=, this] { ShowBuffs(BattlePhaseType{phase}); });
  }
  PlayCues(this, cues);
  // The result does not hang on the camp or field conditions, so it is set up whatever parts are
  // played.
  AnimateResult(battle.AfterClosing(944_f));
}

void MissionCharactersView::SkipToResult() {
  for (const Ref<MissionMiniChara>& mini : minis) mini->SkipToResult();
  // The same ending as after a full battle, only without the delay.
  AnimateResult(0);
}

void MissionCharactersView::AnimateResult(float delayedTime) {
  const bool won = Battle().IsWin;
  // The run starts first, the leader reacts 82 frames later and the members from 91 on, each
  // adding its own small random delay.
  PlayCues(this, {{delayedTime, [this] { RunIntoCamp(); }},
                  {delayedTime + 82_f, [=, this] { minis[0]->ShowOutcome(won); }},
                  {delayedTime + 91_f, [=, this] {
                     for (const Ref<MissionMiniChara>& member : Members()) member->ShowOutcome(won);
                   }}});
}

void MissionCharactersView::RunIntoCamp() {
  // This includes the leader, unlike the two steps below. The step sound is played once for the
  // whole group.
  for (int slot = 0; slot < kCampSlots; ++slot) minis[slot]->MoveInBaseCamp(kMiniPlaces[slot].camp);
  MissionUtil::PlaySE(MissionUtil::SENameStep);
}

void MissionCharactersView::LeaveCamp() {
  // The leader is not among these, as its own cue sends it off 4 frames earlier, at 227 against
  // 231.
  for (const Ref<MissionMiniChara>& member : Members()) member->MoveOutBaseCamp();
  MissionUtil::PlaySE(MissionUtil::SENameStep);
}

void MissionCharactersView::EnterBattlefield() {
  for (int slot = 1; slot < kCampSlots; ++slot) {
    minis[slot]->MoveInBattlefield(kMiniPlaces[slot].before_field, kMiniPlaces[slot].field);
  }
  MissionUtil::PlaySE(MissionUtil::SENameStep);
}

void MissionCharactersView::AnnounceSkills(BattlePhaseType phase) {
  const std::vector<MissionCharacterInfo> firing =
      Battle().GetActivateSkillCharaInfoList(phase, CampType::Own);
  for (const MissionCharacterInfo& member : firing) minis[member.Slot()]->PlaySkillBeforehandParticle();
  // One voice speaks for all who fire, drawn at random. The check for empty keeps Pick from having
  // to choose from nobody.
  if (!firing.empty())
    MissionUtil::PlayVoice(MissionUtil::VoiceNameMissionSkill, Service<Random>().Pick(firing).charaId);
}

void MissionCharactersView::ShowBuffs(BattlePhaseType phase) {
  // Every mini is asked, and those without a buff for this phase do nothing.
  for (const Ref<MissionMiniChara>& mini : minis) mini->PlaySkillBuffParticle(phase);
}

void MissionCharactersView::ShowAllCharacter() {
  for (const Ref<MissionMiniChara>& mini : minis) mini->SetShown(true);
  for (const Ref<MissionMiniChara>& member : Members()) member->SetRandomIdle();
}

void MissionCharactersView::HideAllCharacter() {
  for (const Ref<MissionMiniChara>& mini : minis) mini->SetShown(false);
}

void MissionCharactersView::SetShown(PositionType position, bool shown) {
  for (const PositionOrderType order : kPositionOrders) minis[SlotOf(position, order)]->SetShown(shown);
}

void MissionCharactersView::StopContinuationParticle() {
  for (const Ref<MissionMiniChara>& mini : minis) {
    // The lasting effects are stopped before the node goes off, so that they don't show again when
    // RunIntoCamp switches it back on.
    mini->StopContinuationParticle();
    mini->Node().SetActive(false);
  }
}

}  // namespace velumen
