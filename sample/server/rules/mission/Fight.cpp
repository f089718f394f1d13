/*
 * Reckons a fight between two camps, or of one camp alone, and logs each change for the answer.
 * The constructor copies the parameters of all mini characters into fighters; the field, event
 * bonuses, items and skills then alter these copies through Change, which also fills the log
 * entry. Percentages are taken from the values at that moment, so the order of the calls affects
 * the result. Power and TotalPower add up what stands when they are asked, while score_percent and
 * extra_finds gather what skills win besides.
 */
#include "sample/server/rules/mission/Fight.h"

#include <algorithm>
#include <cmath>
#include <numeric>

#include "sample/server/Questions.h"

namespace velumen::sample {
namespace {

// As the log counts.
enum Source { kByField = 1, kByTrait, kByItem, kByOwnSkill, kByRivalSkill, kByEvent };
enum Changed { kParams = 1, kChance, kFinds, kScore, kShield };

// As "MissionSkillEffectTable" counts.
enum SkillEffect { kRaises = 1, kLowers, kRaisesScore, kFindsMore, kEncourages, kProtects };
// Reaches treats a number not named here like kOwnParty: the whole own side, narrowed only by the
// keys of the row.
enum SkillTarget { kOwnParty = 2, kRivalParty, kSelf, kOwnPosition = 6, kRivalPosition };

enum ItemEffect { kRaisesAll = 101, kShields, kLowersRivals, kRaisesMembers };

/// An empty list sets no limit.
bool Allows(const Row& effect, const char* key, int value) {
  return !effect.Has(key) || std::ranges::count(effect.Ints(key), value) > 0;
}

}  // namespace

int Fight::Fighter::Total() const { return std::reduce(params.begin(), params.end()); }

bool Fight::Fighter::HasTrait(int id) const { return Lists(mini["acquired_characteristics"], id); }

// A param of 0 takes a share of all values, otherwise only of the one with that number, counted
// from 1, and the others stay 0. Fractions are cut off towards zero: 10 percent of 255 is 25, and
// -10 percent is -25.
Fight::Params Fight::Fighter::Share(float percent, int param) const {
  Params share{};
  for (int i = 0; i < std::ssize(share); ++i) {
    if (param == 0 || param == i + 1)
      share[i] = static_cast<int>(percent / 100 * static_cast<float>(params[i]));
  }
  return share;
}

// Own fighters come first, then the rival's, each in slot order. Apply and AddEventBonus find a
// fighter by its place, so this order must stay, and the own camp must be full if there is a
// rival.
Fight::Fight(const MissionCamp& own, const MissionCamp& rival, const Json& field) : field(field) {
  for (const Side side : {kOwn, kRival}) {
    for (int slot = 0; const Json& mini : side == kOwn ? own : rival) {
      Params params{};
      for (std::size_t i = 0; i < params.size(); ++i) params[i] = mini["basic_params"][i].As<int>();
      fighters.push_back(
          {mini, &RowOf("MissionCharacterTable", mini.Get<int>("mission_char_id")), side, slot++, params});
    }
  }
}

// Starts an entry without targets. Change then adds one element to each of five lists, so the same
// index in them means the same fighter.
Json& Fight::BeginEntry(int source_type, int source_id, int value_type) {
  Json entry = Json::Object({{"source_type", source_type},
                             {"source_id", source_id},
                             {"target_value_type", value_type},
                             {"target_value_delta", 0}});
  for (const char* list : {"target_party", "target_pos_ids", "target_debuff_blocked", "target_param_delta",
                           "target_skill_prob_delta", "evaluated_trait"})
    entry.Set(list, Json::Array());
  return log.Add(std::move(entry));
}

void Fight::Change(Json& entry, Fighter& target, Params delta, float chance) {
  // One falling value is enough for a shield to drop the whole change, rises included. The fighter
  // is still logged, with zeros and a 1 for blocked.
  const bool is_blocked = target.is_shielded && std::ranges::min(delta) < 0;
  if (is_blocked) delta = {};
  std::ranges::transform(target.params, delta, target.params.begin(), std::plus());
  entry["target_party"].Add(target.side);
  entry["target_pos_ids"].Add(target.slot);
  entry["target_debuff_blocked"].Add(is_blocked ? 1 : 0);
  entry["target_param_delta"].Add(std::vector(delta.begin(), delta.end()));
  entry["target_skill_prob_delta"].Add(chance);
  // Courage is added to the odds of the fighter's skills in Cast; a shield does not hold it back.
  target.courage += chance;
}

void Fight::WeighField() {
  Json& entry = BeginEntry(kByField, -1, kParams);
  for (Fighter& fighter : fighters) {
    Params delta;
    // The field works in percent on top of the value: 20 on 300 adds 60.
    for (std::size_t i = 0; i < delta.size(); ++i)
      delta[i] = fighter.params[i] * field["magnification"][i].As<int>() / 100;
    Change(entry, fighter, delta);
  }
  for (const Json& valued : field["characteristic"].Items()) {
    const int trait = valued.Get<int>("characteristic_id");
    Params delta{};
    // A trait brings fixed points to a single parameter, not a percentage. Its entry is logged
    // even if no fighter has the trait.
    delta.at(valued.Get<int>("param") - 1) = valued.Get<int>("score");
    Json& of_trait = BeginEntry(kByTrait, -1, kParams);
    of_trait["evaluated_trait"].Add(trait);
    for (Fighter& fighter : fighters) {
      if (fighter.HasTrait(trait)) Change(of_trait, fighter, delta);
    }
  }
}

void Fight::AddEventBonus(int slot, float percent) {
  // The slot is used as the place in the whole list, which leads to the own side because that
  // stands first.
  Fighter& fighter = fighters.at(slot);
  if (percent > 0) Change(BeginEntry(kByEvent, -1, kParams), fighter, fighter.Share(percent));
}

// Tells whether any effect of the item applied, so that the caller can let an idle one go unpaid.
bool Fight::UseItem(int item_id) {
  const bool has_rival = std::ranges::count(fighters, kRival, &Fighter::side) > 0;
  bool has_helped = false;
  for (const Row* effect : RowsOf("ItemEffectTable").Where("id", item_id)) {
    const int kind = effect->Int("effect_type");
    const bool is_against_rival = kind == kShields || kind == kLowersRivals;
    // Kinds outside 101 to 104 are passed over, and so are shields and the lowering of rivals when
    // there is no rival.
    if (kind < kRaisesAll || kind > kRaisesMembers || (is_against_rival && !has_rival)) continue;
    has_helped = true;
    Json& entry = BeginEntry(kByItem, item_id, kind == kShields ? kShield : kParams);
    for (Fighter& fighter : fighters) {
      // kRaisesMembers leaves out the leader in slot 0.
      if (fighter.side != (kind == kLowersRivals ? kRival : kOwn) ||
          (kind == kRaisesMembers && fighter.slot == 0))
        continue;
      Change(entry, fighter, kind == kShields ? Params{} : fighter.Share(effect->Float("effect_value")));
      if (kind == kShields) fighter.is_shielded = true;
    }
  }
  return has_helped;
}

void Fight::CastSkills(RandomSource& dice) {
  // The leaders of both sides cast first, then all others, own side before rival. What an earlier
  // skill changes in parameters, courage or shields already counts for the later ones.
  for (const bool leaders : {true, false}) {
    for (const Fighter& fighter : fighters) {
      if ((fighter.slot == 0) == leaders) Cast(fighter, dice);
    }
  }
}

void Fight::Cast(const Fighter& caster, RandomSource& dice) {
  const bool leads = caster.slot == 0;
  const int level = caster.mini.Get<int>(leads ? "leader_skill_lv" : "mission_skill_lv");
  const int roll = dice.Range(0, 100);  // one for all effects of the skill
  const std::size_t before = log.Size();
  for (const Row* effect :
       RowsOf("MissionSkillEffectTable")
           .Where("id", caster.kind->Int(leads ? "leader_skill_id" : "mission_skill_id"))) {
    // The roll runs from 0 to 99, so a probability of 30 with a courage of 15 succeeds on 0 to 44.
    // Courage that one effect gives to the caster already helps the next effect of the same skill.
    if (effect->Int("level") == level &&
        static_cast<float>(roll) < effect->Float("probability") + caster.courage &&
        ConditionsHold(caster, *effect))
      Apply(caster, *effect);
  }
  // A leader whose skill did nothing still gets an entry, with source 0 and no targets. Other
  // members leave no trace.
  if (leads && log.Size() == before)
    BeginEntry(caster.side == kOwn ? kByOwnSkill : kByRivalSkill, 0, kParams);
}

bool Fight::ConditionsHold(const Fighter& caster, const Row& effect) const {
  const auto is_in_party = [&](int chara) {
    return std::ranges::any_of(fighters, [&](const Fighter& other) {
      return other.side == caster.side && other.kind->Int("chara_id") == chara;
    });
  };
  // The table counts weathers and places from 0.
  return Allows(effect, "key_weather", field.Get<int>("weather") - 1) &&
         Allows(effect, "key_place", field.Get<int>("place") - 1) &&
         std::ranges::all_of(effect.Ints("key_character"), is_in_party);
}

bool Fight::Reaches(const Fighter& caster, const Row& effect, const Fighter& target) {
  const int aim = effect.Int("target");
  // The sides must differ exactly when the effect aims at rivals, so one effect never reaches both
  // sides.
  if ((target.side != caster.side) != (aim == kRivalParty || aim == kRivalPosition)) return false;
  if (aim == kSelf && target.slot != caster.slot) return false;
  const bool is_beside = target.Position() == caster.Position();
  // Standing at the caster's position is asked for only if the row names no positions of its own;
  // those are checked at the end instead.
  if ((aim == kOwnPosition || aim == kRivalPosition) && !effect.Has("key_position") && !is_beside)
    return false;

  const auto has_trait = [&](const auto& fits) {
    return std::ranges::any_of(target.mini.Get<std::vector<int>>("acquired_characteristics"), fits);
  };
  // One fitting trait is enough, here and for the trait types below.
  if (effect.Has("key_characteristic") &&
      !has_trait([&](int id) { return Allows(effect, "key_characteristic", id); }))
    return false;
  if (effect.Has("key_characteristic_type") && !has_trait([&](int id) {
        const Row* trait = RowsOf("CharacteristicTable").Find(id);
        return trait && Allows(effect, "key_characteristic_type", trait->Int("type"));
      }))
    return false;
  return Allows(effect, "key_position", target.Position()) &&
         Allows(effect, "key_contry", target.kind->Int("kuni"));
}

void Fight::Apply(const Fighter& caster, const Row& effect) {
  const int source = caster.side == kOwn ? kByOwnSkill : kByRivalSkill;
  const int kind = effect.Int("effect_type");
  const float value = effect.Float("effect_value");
  if (kind == kRaisesScore || kind == kFindsMore) {
    Json& entry = BeginEntry(source, caster.slot, kind == kRaisesScore ? kScore : kFinds);
    // The caster stands as the target, with nothing changed, since these effects belong to the
    // whole fight.
    Change(entry, fighters[caster.side * kSlots + caster.slot], {});
    // A rival's skill of this sort is logged with a delta of 0 but changes neither score nor
    // finds, which count for the player alone.
    if (caster.side == kRival) return;
    entry.Set("target_value_delta", value);
    if (kind == kRaisesScore) score_percent += value;
    if (kind == kFindsMore) ++extra_finds;
    return;
  }

  std::vector<Fighter*> targets;
  // A limit of 0 or 1 counts as none: only one side can be reached, and that has no more than
  // kSlots fighters. With a real limit the first ones in slot order are taken.
  const std::size_t most = effect.Int("limit_num") > 1 ? effect.Int("limit_num") : kSlots;
  for (Fighter& target : fighters) {
    if (targets.size() < most && Reaches(caster, effect, target)) targets.push_back(&target);
  }
  // Leaves before an entry is begun, so that Cast can see that a leader's skill did nothing.
  if (targets.empty()) return;
  const int changed = kind == kEncourages ? kChance : kind == kProtects ? kShield : kParams;
  Json& entry = BeginEntry(source, caster.slot, changed);
  for (Fighter* target : targets) {
    if (changed == kParams) {
      // The table gives the strength of a lowering as a positive number, so it is turned round
      // here; Change needs the minus to let shields work.
      Change(entry, *target, target->Share(kind == kLowers ? -value : value, effect.Int("effect_code")));
    } else {
      Change(entry, *target, {}, kind == kEncourages ? value : 0);
      // Only adds a shield: other effects leave one that is already there.
      target->is_shielded |= kind == kProtects;
    }
  }
}

// The leader counts at each position. With a leader of 100 and members worth 300, 200 and 100 the
// positions have 400, 300 and 200, which is more together than the 700 of TotalPower.
int Fight::Power(Side side, int position) const {
  int power = 0;
  for (const Fighter& fighter : fighters) {
    if (fighter.side == side && (fighter.slot == 0 || fighter.Position() == position))
      power += fighter.Total();
  }
  return power;
}

int Fight::TotalPower(Side side) const {
  int power = 0;
  for (const Fighter& fighter : fighters) power += fighter.side == side ? fighter.Total() : 0;
  return power;
}

}  // namespace velumen::sample
