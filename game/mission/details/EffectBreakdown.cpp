/*
 * Replays a battle's effect log once, in the constructor, to find what each item, skill and stage
 * effect changed. `current` holds the running parameters of both camps, and Apply moves them on
 * entry by entry while it files before and after values under their source. The order of the log
 * therefore matters: each step starts from what the earlier ones left. OfItem and OfSkill later
 * turn the stored details into paragraphs, and change nothing.
 */
#include "game/mission/details/EffectBreakdown.h"

#include <numeric>

#include "engine/values/Format.h"
#include "game/data/tables/missions/MissionSkillEffectTable.h"
#include "game/data/tables/rewards/ItemEffectTable.h"
#include "game/resources/language/Localized.h"

namespace velumen {
namespace {

std::string DetailText(const char* end) {
  return Localized(std::string("MISSION_RESULT_EFFECT_DETAIL_") + end);
}

/// From so many targets on an effect has reached all that it can, and a list would say nothing.
int FullCircle(const MissionSkillEffectTable::Info& effect) {
  // 0 means that the targets are never worth listing, since OfSkill lists them only while this
  // number is greater than the count of names. These three kinds are tested first, so a position
  // key does not alter them.
  if (effect.target == 4 || effect.target == 5 || effect.target == 8) return 0;
  if (!effect.key_position.empty() || effect.target == 6 || effect.target == 7) return 3;
  return effect.target == 1 ? 2 * kCampSlots : effect.target == 2 || effect.target == 3 ? kCampSlots : 0;
}

}  // namespace

EffectBreakdown::EffectBreakdown(const MissionData& battle, std::span<const MissionEffectLog> log)
    : battle(battle), score(battle.FinalScore) {
  // The base parameters are both the start of the replay and the default record, so a member whom
  // no stage effect touches shows no change.
  for (int camp = 0; camp < 2; ++camp) {
    for (int slot = 0; slot < kCampSlots; ++slot)
      stage[camp][slot].before = stage[camp][slot].after = current[camp][slot] =
          Member(camp, slot).baseParams;
  }
  for (const MissionEffectLog& entry : log) {
    const bool changes_params = EffectType{entry.target_value_type} == EffectType::ParamUp;
    // An entry whose lists do not match, or that names a slot outside the camp, is skipped whole.
    // Only parameter changes need a delta for each target; other effects may come without.
    if (entry.target_pos_ids.size() != entry.target_party.size() ||
        (changes_params && entry.target_param_delta.size() != entry.target_party.size()) ||
        !std::ranges::all_of(entry.target_pos_ids, IsCampSlot))
      continue;
    std::vector<Target> targets;
    for (std::size_t i = 0; i < entry.target_party.size(); ++i) {
      Target& target = targets.emplace_back(Target{entry.target_party[i] != 0, entry.target_pos_ids[i], {}});
      // Copies no more than both sides hold; parameters without a value keep a delta of 0.
      if (i < entry.target_param_delta.size())
        std::copy_n(entry.target_param_delta[i].begin(),
                    std::min(target.delta.size(), entry.target_param_delta[i].size()), target.delta.begin());
    }
    Apply(entry, targets);
  }
}

const MissionCharacterInfo& EffectBreakdown::Member(int camp, int slot) const {
  return battle.GetSlotInfo(slot, camp == 0 ? CampType::Own : CampType::Rival);
}

void EffectBreakdown::Apply(const MissionEffectLog& entry, const std::vector<Target>& targets) {
  using enum EffectSourceType;
  const EffectSourceType source{entry.source_type};
  // DetailOf also applies the entry to `current`, so it must be called exactly once for each
  // entry.
  if (source == Item) return items.push_back({ItemID{entry.source_id}, DetailOf(entry, targets)});
  if (source == OwnPartySkill || source == RivalPartySkill) {
    // The comparison serves as the camp's index: false is 0 for the own party, true is 1 for the
    // rival's. An entry with an invalid caster is dropped before it changes anything.
    if (IsCampSlot(entry.source_id))
      skills[source == RivalPartySkill][entry.source_id].push_back(DetailOf(entry, targets));
    return;
  }
  for (const Target& target : targets) {
    // Against a Disaster only the own camp is evaluated.
    if (battle.IsDisaster() && target.camp != 0) continue;
    if (source == StageEvaluation) Evaluate(stage[target.camp][target.slot], target);
    if (source == StageCharacteristic && !entry.evaluated_trait.empty())
      EvaluateTrait(entry.evaluated_trait.front(), target);
    if (source == EventSpecialAttack && battle.IsDisaster()) Evaluate(special_attacks[target.slot], target);
  }
}

// Each call overwrites the record, so after several entries for one member it shows the last step,
// while `current` keeps the sum.
void EffectBreakdown::Evaluate(Evaluation& record, const Target& target) {
  Params& params = current[target.camp][target.slot];
  record.before = params;
  std::ranges::transform(params, target.delta, params.begin(), AddWithinInt);
  record.after = params;
}

void EffectBreakdown::EvaluateTrait(int trait, const Target& target) {
  // `i` is raised as the delta is read, so the stored parameter number counts from 1. With values
  // {100, 200} and deltas {0, 50}, only {trait, 2, 200, 250} is added; deltas below 1 leave no
  // trace.
  for (int i = 0; int& value : current[target.camp][target.slot]) {
    const int before = value, delta = target.delta[i++];
    if (delta < 1) continue;
    value = AddWithinInt(value, delta);
    stage[target.camp][target.slot].traits.push_back({trait, i, before, value});
  }
}

EffectBreakdown::ByMember<int> EffectBreakdown::Totals() const {
  ByMember<int> totals;
  for (int camp = 0; camp < 2; ++camp) {
    std::ranges::transform(current[camp], totals[camp].begin(), [](const Params& of) {
      return std::accumulate(of.begin(), of.end(), 0, AddWithinInt);
    });
  }
  return totals;
}

EffectBreakdown::Detail EffectBreakdown::DetailOf(const MissionEffectLog& entry,
                                                  const std::vector<Target>& targets) {
  // The totals are taken before the loop changes `current`, and again after it; their difference
  // is the effect of this one entry.
  Detail detail{.effectType = EffectType{entry.target_value_type}, .before = Totals()};
  for (const Target& target : targets) {
    Params& params = current[target.camp][target.slot];
    if (detail.effectType == EffectType::ParamUp)
      std::ranges::transform(params, target.delta, params.begin(), AddWithinInt);
    detail.targetCharacterNameList.push_back(Member(target.camp, target.slot).name);
  }
  detail.after = Totals();
  if (detail.effectType == EffectType::ScoreUp) {
    // The limit keeps the share within an int, as casting a larger float would be undefined.
    constexpr float kMost = 1e9f;
    detail.afterScore = score;
    // The score is taken down from the final one: with 1000 and a delta of 10 the share is 100, so
    // the detail holds 900 before and 1000 after, and the next such entry starts from 900.
    const float share = std::clamp(entry.target_value_delta / 100 * static_cast<float>(score), -kMost, kMost);
    detail.beforeScore = score = AddWithinInt(score, -static_cast<int>(share));
  }
  return detail;
}

std::vector<EffectBreakdown::Paragraph> EffectBreakdown::OfParamChange(const Detail& detail,
                                                                       bool show_targets) const {
  constexpr const char* kLabels[] = {"MAIN_TOTAL_PARAM", "SKY_TOTAL_PARAM", "LAND_TOTAL_PARAM",
                                     "MARINE_TOTAL_PARAM"};
  // The places are fixed: 0 for the targets, 1 for the own camp, 2 for the rival's. Empty
  // paragraphs may therefore be erased only at the end.
  std::vector<Paragraph> paragraphs{
      {DetailText("TARGET_TITLE")}, {DetailText("OWN_PARAM_TITLE")}, {DetailText("RIVAL_PARAM_TITLE")}};
  for (int slot = 0; show_targets && slot < kCampSlots; ++slot) {
    if (detail.before[0][slot] != detail.after[0][slot]) paragraphs[0].lines.push_back(Member(0, slot).name);
  }
  for (int camp = 0; camp < 2; ++camp) {
    // Against a rival the leader counts in each position; against a Disaster he has a line of his own.
    const bool leader_apart = battle.IsDisaster() && camp == 0;
    for (int position = leader_apart ? 0 : 1; position < std::ssize(kLabels); ++position) {
      long long before = 0, after = 0;
      bool has_changed = false;
      for (int slot = 0; slot < kCampSlots; ++slot) {
        // Unless he has his own line, slot 0 is added to each position. If the leader rises from
        // 100 to 120 beside 300 of others in a position, its line reads 400→420, and the other
        // positions change as well.
        if (GetPosition(slot) != PositionType{position} && (leader_apart || slot != 0)) continue;
        before += detail.before[camp][slot];
        after += detail.after[camp][slot];
        has_changed |= detail.before[camp][slot] != detail.after[camp][slot];
      }
      if (has_changed)
        paragraphs[camp + 1].lines.push_back(
            Format("{0}{1}→{2}", DetailText(kLabels[position]), before, after));
    }
  }
  std::erase_if(paragraphs, [](const Paragraph& paragraph) { return paragraph.lines.empty(); });
  return paragraphs;
}

std::vector<EffectBreakdown::Paragraph> EffectBreakdown::OfItem(const UsedItem& item) const {
  const auto picks_targets = [](const ItemEffectTable::Info& effect) {
    return effect.effect_type == 101 || effect.effect_type == 103 || effect.effect_type == 104;
  };
  // The targets are named only if at least one of the item's effects is of a type that picks them.
  return OfParamChange(
      item.detailInfo,
      std::ranges::any_of(DataManager::item_effect_table().GetInfo(item.itemId), picks_targets));
}

std::vector<EffectBreakdown::Paragraph> EffectBreakdown::OfSkill(const MissionCharacterInfo& caster,
                                                                 const Detail& detail) const {
  using Effect = MissionSkillEffectTable::Info;
  const auto effects =
      DataManager::mission_skill_effect_table().GetSkillinfoByLevelt(caster.skillId(), caster.skillLevel());
  // These two effects change no parameters, so only the names of those reached can be shown.
  if (detail.effectType == EffectType::SkillProb || detail.effectType == EffectType::InvalidDebuff) {
    const auto& names = detail.targetCharacterNameList;
    const bool reached_some = !names.empty() && std::ranges::any_of(effects, [&](const Effect& effect) {
      // An effect bound to a position gives 3: with two names they are listed, with three nothing
      // is shown.
      return FullCircle(effect) > std::ssize(names);
    });
    if (!reached_some) return {};
    return {Paragraph{DetailText("TARGET_TITLE"), names}};
  }
  // Names are added only where some effect of the skill selects by country, characteristic or
  // character.
  return OfParamChange(detail, std::ranges::any_of(effects, [](const Effect& effect) {
                         return !effect.key_contry.empty() || !effect.key_characteristic_type.empty() ||
                                !effect.key_characteristic.empty() || !effect.key_character.empty();
                       }));
}

}  // namespace velumen
