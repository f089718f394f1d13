/*
 * Plays a battle between the party and one disaster to its end and returns the outcome as data.
 * `CalcDamage` copies the hit points and the report out of the `BattleInfo`, lets `PlayOpening`
 * strike first where that is allowed, and hands what is left to `PlayTurns`. They write into the
 * same `BattleResult`, so the report goes on from the numbers it came with. The draws come from
 * one shared `dice`, so a change in their order changes how a scripted battle runs.
 */
#include "game/rovora/climb/RovoraDisasterBattleCalc.h"

#include <algorithm>
#include <numeric>

#include "engine/base/Log.h"
#include "engine/values/Random.h"
#include "game/data/tables/cards/CharacteristicTable.h"
#include "game/data/tables/events/RovoraGlobalTable.h"

namespace velumen {
namespace {

/// Ends a battle in which neither side can hurt the other.
constexpr int kMostTurns = 100001;

// Rounds towards zero: 975 over 10 gives 97. A divisor of 0 yields no damage.
int Divided(int value, int divisor) { return divisor == 0 ? 0 : value / divisor; }

int FirstStrikeFactor(CharacteristicId weakness) {
  const RovoraGlobalTable& global = DataManager::rovora_global_table();
  switch (static_cast<int>(DataManager::characteristic_table().GetInfo(weakness).rank)) {
    case 1:
      return global.GetFirstStrikeValue_N_Rarity();
    case 2:
      return global.GetFirstStrikeValue_R_Rarity();
    case 3:
      return global.GetFirstStrikeValue_SR_Rarity();
    case 4:
      return global.GetFirstStrikeValue_SSR_Rarity();
    default:
      return 1;
  }
}

std::vector<int> GetCanFightCharaIndexList(const std::map<int, int>& hps) {
  std::vector<int> standing;
  for (const auto& [index, hp] : hps) {
    if (hp > 0) standing.push_back(index);
  }
  return standing;
}

void HurtDisaster(BattleResult& result, int damage) {
  result.disasterHp -= damage;
  result.battleReport.damage_from_party += damage;
}

}  // namespace

BattleResult RovoraDisasterBattleCalc::CalcDamage(const BattleInfo& info) const {
  BattleResult result{
      .battleReport = info.battleReport, .disasterHp = info.remainHp, .charaHpDict = info.remainCharaHpDict};
  if (info.canSurpriseAttackAndFirstStrike) PlayOpening(info, result);
  const bool opening_won = (result.isSurpriseAttack || result.isFirstStrike) && result.isWin();
  if (!opening_won) PlayTurns(info, result);
  // Blows count in full, so 50 hit points less 80 leave -30, which is stored as 0. The report
  // keeps all 80.
  result.disasterHp = std::max(result.disasterHp, 0);
  return result;
}

void RovoraDisasterBattleCalc::PlayOpening(const BattleInfo& info, BattleResult& result) const {
  const RovoraGlobalTable& global = DataManager::rovora_global_table();
  // The upper end is left out, so 25 per cent is met by 0 to 24. With a probability of 0 nothing
  // is drawn.
  result.isSurpriseAttack = surprise_attack_prob > 0 && dice.Range(0, 100) < surprise_attack_prob;
  result.firstStrikeIndex = DrawFirstStriker(info);
  result.isFirstStrike = result.firstStrikeIndex >= 0;

  if (result.isSurpriseAttack) {
    const int power = std::reduce(info.charaPowerList.begin(), info.charaPowerList.end());
    result.surpriseAttackDamage = Divided(power, global.GetBeastSurpriseAttackKeyValue());
    HurtDisaster(result, result.surpriseAttackDamage);
  }
  if (result.isFirstStrike) {
    const int power = info.charaPowerList.at(result.firstStrikeIndex);
    // Multiplied before it is divided, to lose less in rounding: 339 with factor 3 and divisor 2
    // gives 508, the other way round 507.
    result.firstStrikeDamage =
        Divided(power * FirstStrikeFactor(info.disasterWeakCharactaristicId), global.GetFirstStrikeValue());
    HurtDisaster(result, result.firstStrikeDamage);
  }
  if (result.isSurpriseAttack || result.isFirstStrike)
    result.battleReport.first_attack_index = result.firstStrikeIndex;
}

int RovoraDisasterBattleCalc::DrawFirstStriker(const BattleInfo& info) const {
  std::vector<int> candidates;
  // A member who stands is entered once for each matching trait. One entry in all means a first
  // strike in one battle out of three, and no entry gives -1.
  for (const int index : GetCanFightCharaIndexList(info.remainCharaHpDict))
    candidates.insert(candidates.end(),
                      std::ranges::count(traits.at(index), info.disasterWeakCharactaristicId), index);
  // Each candidate has one chance in three.
  const std::size_t drawn = dice.Range(0, 3);
  return drawn < candidates.size() ? candidates[drawn] : -1;
}

void RovoraDisasterBattleCalc::PlayTurns(const BattleInfo& info, BattleResult& result) const {
  const auto skill = [&](RovoraSkillType type) {
    const auto found = info.skillValueDict.find(ToInt(type));
    return found == info.skillValueDict.end() ? 0 : found->second;
  };
  const RovoraDisasterTable::Info& disaster = info.disasterInfo;
  // A defence of 30 leaves 0.7 of each blow. From 100 on the share stays at 0, as a negative one
  // would heal.
  const float share_taken = std::max(static_cast<float>(skill(RovoraSkillType::Defence)) / -100 + 1, 0.0f);
  std::vector<int> hit;

  std::vector<int> standing = GetCanFightCharaIndexList(result.charaHpDict);
  for (int turn = 1; !standing.empty(); ++turn) {
    if (turn > kMostTurns) {
      log::Error("無限ループ");
      result.charaHpDict = info.remainCharaHpDict;
      break;
    }
    ++result.battleReport.turn_count;

    std::vector<int> attackers = standing;
    dice.Shuffle(attackers);
    // An ordinary disaster is attacked by one member a turn, a superior one by all who stand. The
    // loop condition guarantees the one entry that is kept.
    if (!info.isSuperiorDisaster) attackers.resize(1);
    for (const int index : attackers) {
      const bool lands =
          DrawChance() <= static_cast<float>(disaster.hit_rate + skill(RovoraSkillType::Accuracy));
      const int damage = PowerWithSkill(info.charaPowerList.at(index), skill(RovoraSkillType::Attack));
      result.disasterDamageList.push_back(lands ? damage : MissInt);
      if (lands) HurtDisaster(result, damage);
    }
    if (result.isWin()) break;

    const int target = dice.Pick(standing);
    const int damage = static_cast<int>(
        share_taken * static_cast<float>(dice.Range(disaster.power_min, disaster.power_max + 1)));
    // The rate is a threshold from which blows are evaded, and the skill lowers it: 90 less 20
    // makes draws of 70 and more miss.
    if (DrawChance() >= static_cast<float>(disaster.evasion_rate - skill(RovoraSkillType::Evasion))) {
      if (!std::ranges::count(result.allKaihiCharaList, target)) result.allKaihiCharaList.push_back(target);
      continue;
    }
    if (!std::ranges::count(hit, target)) hit.push_back(target);
    result.battleReport.damage_from_disaster += damage;
    result.charaHpDict[target] -= damage;
    standing = GetCanFightCharaIndexList(result.charaHpDict);
  }
  // The list keeps those who evaded and were not hit in any turn.
  std::erase_if(result.allKaihiCharaList, [&](int index) { return std::ranges::count(hit, index); });
}

float RovoraDisasterBattleCalc::DrawChance() const {
  return static_cast<float>(dice.Range(0, 100 * kStepsToOne + 1)) / kStepsToOne;
}

}  // namespace velumen
