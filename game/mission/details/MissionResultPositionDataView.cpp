/*
 * Writes the course of a battle into four lists and turns them like a carousel. Initialize plays
 * the effect log once into a breakdown, and Fill reads from it for each list, so all four tell of
 * the same run. The entries are appended and nothing is cleared, so a second Initialize would
 * double them. Turn works on `front`, the index of the list in view, and on `seq`, the slide that
 * may still be running.
 */
#include "game/mission/details/MissionResultPositionDataView.h"

#include "engine/lists/ScrollView.h"
#include "engine/objects/Moves.h"
#include "engine/values/Format.h"
#include "game/battle/model/MissionData.h"
#include "game/data/player/missions/MissionResults.h"
#include "game/mission/details/ResultEntries.h"
#include "game/resources/language/Localized.h"

namespace velumen {
namespace {

const Registered<MissionResultPositionDataView> registered;

}  // namespace

void MissionResultPositionDataView::Initialize() {
  const MissionData& battle = Battle();
  const YakusaiResultInfo::Info& visit = DataManager::yakusai_result_info().GetResult();
  // It can be local, because the boxes turn it into text while the lists are being filled.
  const EffectBreakdown breakdown(battle, battle.IsDisaster()
                                              ? visit.effect_log
                                              : DataManager::mission_result_info().GetResult().effect_log);
  const Ref<Object> all = &lists[0]->Content();
  AddResultLine(all, battle.IsDisaster() ? Localized("MISSION_DETAIL_STAGE") : battle.Country(),
                battle.Weather() + " | " + battle.Place());
  for (int position = 0; position < std::ssize(lists); ++position) Fill(position, breakdown);
  const std::vector<int>& life = visit.disaster_hp_history;
  // Each line pairs two neighbours of the history: 900, 600, 200 gives "900 → 600" for turn 1 and
  // "600 → 200" for turn 2. With fewer than two values there is no line.
  for (int n = 1; battle.IsDisaster() && n < std::ssize(life); ++n)
    AddResultLine(all, Localized("MISSION_RESULT_BATTLE_RECORD_TURN_NUM", n),
                  Format("{0} → {1}", life[n - 1], life[n]));

  // The sign flips from arrow to arrow, so neighbours sway in opposite directions, 10 units from
  // where each stands.
  for (float way = 10; const Ref<Object>& arrow : arrows) {
    MoveToX(arrow, way, 1.2f).Relative().With(Ease::OutBounce).Looping(-1);
    way = -way;
  }
}

// The order of the loops is the order on the screen: stage, items, skills, special attacks. The
// rival's members join in only in training, after the own ones.
void MissionResultPositionDataView::Fill(int position, const EffectBreakdown& breakdown) {
  const MissionData& battle = Battle();
  const Ref<Object> list = &lists[position]->Content();
  std::vector<const MissionCharacterInfo*> members;
  for (const CampType camp : {CampType::Own, CampType::Rival}) {
    for (int slot = 0; slot < kCampSlots && (camp == CampType::Own || battle.IsTraining()); ++slot) {
      if (GetPosition(slot) == PositionType{position}) members.push_back(&battle.GetSlotInfo(slot, camp));
    }
  }
  const auto evaluation = [&] {
    return Instantiate<MissionResultStageEvaluationBox>("ResultEvaluation", list);
  };
  const auto effect = [&] { return Instantiate<MissionResultEffectBox>("ResultEffect", list); };

  for (const auto* member : members)
    evaluation()->Initialize(*member, "MISSION_DETAIL_STAGE",
                             breakdown.stage[member->camp == CampType::Rival][member->Slot()]);
  // An item belongs to no position, so items are listed once, in the first list.
  if (position == 0) {
    for (const EffectBreakdown::UsedItem& item : breakdown.items) effect()->ShowItem(item, breakdown);
  }
  for (const auto* member : members) {
    // A skill that was activated gets its box even if the log holds no effect of it; the box then
    // shows just name and description.
    if (member->isActivateSkill) effect()->ShowSkill(*member, breakdown);
  }
  for (const auto* member : members) {
    const EffectBreakdown::Evaluation& attack = breakdown.special_attacks[member->Slot()];
    // A member without a special attack has zeros throughout, and one value of 1 or more on either
    // side is enough for a box.
    if (std::ranges::max(attack.before) >= 1 || std::ranges::max(attack.after) >= 1)
      evaluation()->Initialize(*member, "MISSION_DETAIL_EVENT", attack);
  }
}

void MissionResultPositionDataView::Turn(int by) {
  constexpr float kSlideWidth = 700, kSlide = 0.4f;
  const int count = static_cast<int>(lists.size());
  // Ends a slide still under way. Otherwise, on a quick turn back, the old slide's last step could
  // hide the list that is just coming in.
  seq.Complete();
  const Ref<Object> leaving = lists[front]->Node().Parent();
  // Adding `count` keeps the sum from going negative: from 0 by -1 with four lists gives 3, and
  // from 3 by 1 gives 0.
  front = (front + by + count) % count;
  const Ref<Object> coming = lists[front]->Node().Parent();
  coming->SetActive(true);
  // A positive `by` brings the new list in from the right while the old one leaves to the left; a
  // negative one mirrors both.
  coming->place.SetAnchoredX(static_cast<float>(by) * kSlideWidth);
  seq = Sequence(this)
            .Append(MoveToX(coming, 0, kSlide))
            .Join(MoveToX(leaving, static_cast<float>(-by) * kSlideWidth, kSlide))
            .Then({leaving, [leaving] { leaving->SetActive(false); }});
}

}  // namespace velumen
