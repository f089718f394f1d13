/*
 * Holds the rules of the tea party. Lessons and gains move a gauge, and a full one lets the chosen
 * cups be served; a served tea raises a lesson at once or leaves an effect for later. The sum of
 * the lesson levels gives the place its own level, worked out anew at the start of each action
 * choice, and that level decides which teas are on offer and how many cups count. `cups` is the
 * choice in the panel, while `during` keeps the served cups whose effect is still running.
 */
#include "game/training/places/teaparty/TeapartyDataManager.h"

#include <algorithm>

#include "engine/values/Format.h"
#include "game/data/tables/Search.h"
#include "game/resources/language/Localized.h"
#include "game/training/model/IkuseiUtil.h"
#include "game/training/model/Places.h"
#include "game/training/model/flow/Tuning.h"
#include "game/training/model/saving/IkuseiSaveData.h"

namespace velumen::Ikusei {

namespace {

const RegisterPlace<TeapartyDataManager> registered(SpecialCommandId::Teaparty);

constexpr int kSpecialMaxTeaTurn = 3;
constexpr int kHerbLevels = 2;

NoticeInfo TeaEffectText(int number, const auto&... values) {
  return NoticeInfo::Text(Format(LocalizedGroup("IKUSEI_DATA_TEAPARTY_EFFECT_TEXT_{0}", number), values...));
}

NoticeInfo GaugeNotice(int change) {
  // A gauge that did not move gives an empty notice. The plus sign is passed separately because
  // only a negative number brings its own sign.
  if (change == 0) return {};
  return NoticeInfo::Text(Localized("IKUSEI_DATA_TEAPARTY_GAUGE_TEXT", change > 0 ? "+" : "", change));
}

}  // namespace

bool TeaCup::IsMatch() const {
  // The numbers are compared across two enums, so Trifle suits Straight, both being 0.
  // IsBonusStamina has to come first: None is -1 in both, and an empty cup would otherwise count
  // as a match.
  return IsBonusStamina() && (tea == TeaType::Specialty || ToInt(tea) == ToInt(teaItem));
}

void TeapartyDataManager::BuildPlace() {
  const auto bonus = [this](TeaType tea) -> int& { return teaBonus[ToInt(tea)]; };
  // Herb is left out here: its entry in teaBonus stays 0, and its effect takes kHerbLevels
  // instead.
  ReadTuning(SpecialCommandId::Teaparty, costStamina, gaugeAtSuccess, gaugeAtFailure, gaugeAtGain,
             requiredTeaLevel, specialtyProbability, bonus(TeaType::Straight), bonus(TeaType::Ice),
             bonus(TeaType::Blended), bonus(TeaType::Specialty), sweetMatchBonus, sweetNormalBonus);
  // The tuning is not among the carried fields, so it is read in either case. What follows would
  // overwrite the state that a comeback brings with it.
  if (IsComeback()) return;
  CalcTeapartyLevel();
  for (int tea = 0; tea < kTeaCount; ++tea) activeTeaDic[TeaType{tea}] = TeaType{tea} == TeaType::Straight;
  for (int sweet = 0; sweet < kTeaItemCount; ++sweet) haveTeaItemDic[TeaItemType{sweet}] = 0;
}

// A new field that must outlive a restart has to be added here. untoldChanges is left out, so a
// restart loses waiting lines but not the gauge's movement.
void TeapartyDataManager::CarryPlaceFields(SavedFields& carry) {
  carry(junnbiGauge, &IkuseiSaveData::teaparty_junnbi_gauge);
  carry(teapartyLevel, &IkuseiSaveData::teaparty_level);
  carry(activeTeaDic, &IkuseiSaveData::teaparty_active_tea_dic);
  carry(haveTeaItemDic, &IkuseiSaveData::teaparty_have_tea_item_dic);
  carry(isActiveHerbTeaEffect, &IkuseiSaveData::teaparty_is_active_herb_tea_effect);
  carry(isActiveBlendedTeaEffect, &IkuseiSaveData::teaparty_is_active_brended_tea_effect);
  carry(specialTeaEffectTurn, &IkuseiSaveData::teaparty_special_tea_effect_turn);
  carry(alreadyGetEpiParam, &IkuseiSaveData::teaparty_already_get_epi_param);
  carry(randomSpecialFlag, &IkuseiSaveData::teaparty_random_special_flag);
  carry(during[0].tea, &IkuseiSaveData::teaparty_during_select_tea1);
  carry(during[1].tea, &IkuseiSaveData::teaparty_during_select_tea2);
  carry(during[0].teaItem, &IkuseiSaveData::teaparty_during_select_tea_item1);
  carry(during[1].teaItem, &IkuseiSaveData::teaparty_during_select_tea_item2);
}

Notices TeapartyDataManager::BeforeStep(ComebackTimingType step) {
  using enum ComebackTimingType;
  // Lines that no message has fetched by now are dropped. The gauge has already moved, so only the
  // telling is lost.
  untoldChanges.clear();
  if (step == OnStartBeforeFrameEpisode || step == OnStartAfterFrameEpisode) alreadyGetEpiParam = false;
  // GetTeaEffect sets the counter to 4, so it stands at 3 after the turn of the party and reaches
  // 0 three turns later.
  if (step == OnEndTurn && specialTeaEffectTurn > 0) --specialTeaEffectTurn;
  return {};
}

// ---- The level, and the teas on offer ----

int TeapartyDataManager::GetSumCommuLevel() const {
  int sum = 0;
  for (const ParamType lesson : IkuseiUtil::ParamTypeList) sum += GetCommuLevel(lesson);
  return sum;
}

void TeapartyDataManager::CalcTeapartyLevel() {
  teapartyLevel = 1;
  // If levels 2 and 3 needed sums of 10 and 15, a sum of 12 would stop at level 2. The test
  // against MaxTeapartyLv must come first, because there is no threshold above level 5 to read.
  while (teapartyLevel < MaxTeapartyLv && GetSumCommuLevel() >= GetTeapartyLvMinValue(teapartyLevel + 1))
    ++teapartyLevel;
}

float TeapartyDataManager::CommuLevelPer() const {
  if (teapartyLevel >= MaxTeapartyLv) return 1;
  const int from = GetTeapartyLvMinValue(teapartyLevel), to = GetTeapartyLvMinValue(teapartyLevel + 1);
  // With thresholds of 10 and 15, a sum of 12 gives 2/5, or 0.4. The max keeps two equal
  // thresholds from dividing by zero.
  return static_cast<float>(GetSumCommuLevel() - from) / static_cast<float>(std::max(to - from, 1));
}

std::string TeapartyDataManager::CommuLevelPerText() const {
  if (teapartyLevel >= MaxTeapartyLv) return "MAX";
  // Unlike the share above, the text counts from zero: the same case reads "12/15".
  return Format("{0}/{1}", GetSumCommuLevel(), GetTeapartyLvMinValue(teapartyLevel + 1));
}

std::vector<ParamType> TeapartyDataManager::GetNonMaxCommuLevelParamList() const {
  return Where(IkuseiUtil::ParamTypeList,
               [this](ParamType lesson) { return GetCommuLevel(lesson) < MaxCommuLevel(); });
}

bool TeapartyDataManager::IsWorking(TeaType tea) const {
  // Straight and Ice are missing because their effect is over once they are served.
  return (tea == TeaType::Herb && isActiveHerbTeaEffect) ||
         (tea == TeaType::Blended && isActiveBlendedTeaEffect) ||
         (tea == TeaType::Specialty && specialTeaEffectTurn > 0);
}

Notices TeapartyDataManager::ExecSpecialCommandProcessOnStartActionSelect() {
  // The flags fall when an effect is spent, but its cup is cleared only here. Until then
  // IsDuringTeaparty still holds and no new tea can be chosen.
  for (TeaCup& cup : during) {
    if (!IsWorking(cup.tea)) cup = {};
  }
  const int before = teapartyLevel;
  CalcTeapartyLevel();
  const bool hasRisen = teapartyLevel > before, canLearn = !GetNonMaxCommuLevelParamList().empty();
  // Level 1 offers Straight, and each level up to 4 adds the next tea in the enum. Once every
  // lesson is at its highest level, only Blended remains of these four, since the others do
  // nothing but raise lessons.
  for (const TeaType tea : {TeaType::Straight, TeaType::Ice, TeaType::Herb, TeaType::Blended})
    activeTeaDic[tea] = teapartyLevel > ToInt(tea) && (canLearn || tea == TeaType::Blended);
  // Drawn again after a party, or on a rise in level while Specialty is not on offer. The exchange
  // stands first so that the flag is cleared in either case. At level 5 the draw is made at 100.
  if (std::exchange(randomSpecialFlag, false) || (hasRisen && !GetActiveTea(TeaType::Specialty))) {
    activeTeaDic[TeaType::Specialty] =
        dice.Judge(teapartyLevel == MaxTeapartyLv ? 100 : specialtyProbability.at(teapartyLevel - 1));
  }
  if (!hasRisen) return {};
  return {NoticeInfo::Text(Localized("IKUSEI_DATA_TEAPARTY_LEVEL_UP_TEXT")),
          NoticeInfo::Text(teapartyLevel < MaxTeapartyLv
                               ? LocalizedGroup("IKUSEI_DATA_TEAPARTY_LEVEL_UP_TEXT_LEVEL{0}", teapartyLevel)
                               : Localized("IKUSEI_DATA_TEAPARTY_LEVEL_UP_TEXT_LEVEL_OTHER"))};
}

TeaInfo TeapartyDataManager::GetTeaInfo(TeaType tea) const {
  // None is -1 and must not reach the index into teaBonus.
  if (tea == TeaType::None) return {};
  const int number = ToInt(tea);
  return {
      LocalizedGroup("IKUSEI_DATA_TEAPARTY_TEA_INFO_NAME_{0}", number),
      Format(LocalizedGroup("IKUSEI_DATA_TEAPARTY_TEA_INFO_DESCRIPTION_{0}", number), teaBonus.at(number)),
      LocalizedGroup("IKUSEI_DATA_TEAPARTY_TEA_INFO_DETAIL_{0}", number)};
}

TeaItemInfo TeapartyDataManager::GetTeaItemInfo(TeaItemType teaItem) {
  if (teaItem == TeaItemType::None) return {};
  return {LocalizedGroup("IKUSEI_DATA_TEAPARTY_TEA_ITEM_INFO_NAME_{0}", ToInt(teaItem)),
          LocalizedGroup("IKUSEI_DATA_TEAPARTY_TEA_ITEM_INFO_DESCRIPTION_{0}", ToInt(teaItem))};
}

// ---- The gauge ----

int TeapartyDataManager::MoveGauge(int by) {
  // From 95, a move by 10 stops at 100 and returns 5. At 100 it returns 0, which makes an empty
  // notice.
  const int before = std::exchange(junnbiGauge, std::clamp(junnbiGauge + by, 0, kFullGauge));
  return junnbiGauge - before;
}

// Gives one line per call, the oldest first. Gains that did not move the gauge were never queued,
// so they give no line.
std::vector<IkuseiDataManager::MessageLine> TeapartyDataManager::TakeGaugeMessage(ParamUpType source) {
  std::deque<int>& waiting = untoldChanges[source];
  if (waiting.empty()) return {};
  const std::string line = GaugeNotice(waiting.front()).text1;
  waiting.pop_front();
  return {{line, "", true}};
}

Notices TeapartyDataManager::SuccessedCommu(ParamType type) {
  Notices notices = IkuseiDataManager::SuccessedCommu(type);
  // The exchange spends the herb tea on this one success, which adds two levels to the lesson just
  // taken.
  if (std::exchange(isActiveHerbTeaEffect, false)) AddCommuLevel(type, kHerbLevels);
  notices.push_back(GaugeNotice(MoveGauge(gaugeAtSuccess)));
  return notices;
}

Notices TeapartyDataManager::FailedCommu(ParamType type) {
  Notices notices = IkuseiDataManager::FailedCommu(type);
  // A failed lesson uses up both teas without any benefit. Specialty runs by turns and is not
  // touched.
  isActiveHerbTeaEffect = isActiveBlendedTeaEffect = false;
  // A full gauge is left alone, so a failure cannot take a party away, whatever the sign of
  // gaugeAtFailure.
  if (junnbiGauge < kFullGauge) notices.push_back(GaugeNotice(MoveGauge(gaugeAtFailure)));
  return notices;
}

Notices TeapartyDataManager::ExecRest() {
  Notices notices = IkuseiDataManager::ExecRest();
  const TeaItemType sweet{dice.RollDice(kTeaItemCount)};
  ++haveTeaItemDic[sweet];
  notices.push_back(
      NoticeInfo::Text(Localized("IKUSEI_DATA_TEAPARTY_EXEC_REST_TEXT", GetTeaItemInfo(sweet).TeaItemName)));
  // Resting also gives up a waiting herb or blended tea.
  isActiveHerbTeaEffect = isActiveBlendedTeaEffect = false;
  return notices;
}

// ---- Gains ----

float TeapartyDataManager::SpecialtyFactor() const {
  return specialTeaEffectTurn > 0 ? IkuseiUtil::PercentMore(teaBonus[ToInt(TeaType::Specialty)]) : 1;
}

void TeapartyDataManager::ChangeCommuEffectBySpecialCommand(ParamValue& gain, ParamType) {
  // Blended raises a single gain: the first call clears the flag.
  if (std::exchange(isActiveBlendedTeaEffect, false))
    gain *= IkuseiUtil::PercentMore(teaBonus[ToInt(TeaType::Blended)]);
}

// The single gains: of an episode, of a skill, and for a trait that is held already.
void TeapartyDataManager::AddCurrentParam(int idx, int plusValue, ParamUpType upType,
                                          bool isEffectedSkillAndItem) {
  // Skill gains are not raised by Specialty here.
  if (upType != ParamUpType::Skill) plusValue = IkuseiUtil::Scaled(plusValue, SpecialtyFactor());
  IkuseiDataManager::AddCurrentParam(idx, plusValue, upType, isEffectedSkillAndItem);
  // The exchange returns the old value, so the first episode gain goes on to the gauge and later
  // ones stop here until BeforeStep resets the flag. It is reached for episodes only, so other
  // sources cannot use up that one chance.
  if (upType == ParamUpType::Episode && std::exchange(alreadyGetEpiParam, true)) return;
  if (const int change = MoveGauge(gaugeAtGain)) untoldChanges[upType].push_back(change);
}

void TeapartyDataManager::AddCurrentParam(const ParamValue& gain, ParamUpType upType,
                                          bool isEffectedSkillAndItem) {
  // This overload raises the whole set and leaves the gauge alone.
  IkuseiDataManager::AddCurrentParam(gain * SpecialtyFactor(), upType, isEffectedSkillAndItem);
}

// ---- The cups ----

bool TeapartyDataManager::CanSelectTea(TeaType tea) const {
  // Below the highest level only the first cup counts, so one tea fills the table. With two cups
  // the teas must differ. Sweets have no such rule and are limited only by the stock.
  const auto usable = std::span(cups).first(CupCount());
  return GetActiveTea(tea) && !IsDuringTeaparty() &&
         std::ranges::count(usable, TeaType::None, &TeaCup::tea) &&
         !std::ranges::count(usable, tea, &TeaCup::tea);
}

int TeapartyDataManager::GetHaveTeaItem(TeaItemType teaItem) const {
  // The stock itself falls only in HoldParty. Of two Trifles, one beside a cup leaves one to
  // choose.
  return FindOr(haveTeaItemDic, teaItem) - std::ranges::count(cups, teaItem, &TeaCup::teaItem);
}

bool TeapartyDataManager::CanSelectTeaItem(TeaItemType teaItem) const {
  return GetHaveTeaItem(teaItem) > 0 && !IsDuringTeaparty() &&
         std::ranges::count(std::span(cups).first(CupCount()), TeaItemType::None, &TeaCup::teaItem);
}

void TeapartyDataManager::SelectTea(TeaType tea) {
  // The search cannot run past the end: CanSelectTea has just found a free cup among the usable
  // ones, and those come first in the array.
  if (CanSelectTea(tea)) std::ranges::find(cups, TeaType::None, &TeaCup::tea)->tea = tea;
}

void TeapartyDataManager::SelectTeaItem(TeaItemType teaItem) {
  if (CanSelectTeaItem(teaItem))
    std::ranges::find(cups, TeaItemType::None, &TeaCup::teaItem)->teaItem = teaItem;
}

int TeapartyDataManager::SpecialCommandConsumeStamina(const TeaCup& cup) const {
  if (cup.tea == TeaType::None) return 0;
  // A match is also a bonus, so it is tested first. If a tea cost 30 and the saving were 25
  // percent, 22.5 would be cut to 22.
  const int saved = cup.IsMatch() ? sweetMatchBonus : cup.IsBonusStamina() ? sweetNormalBonus : 0;
  return TruncateToInt(static_cast<float>(costStamina.at(ToInt(cup.tea))) *
                       (static_cast<float>(100 - saved) / 100));
}

bool TeapartyDataManager::CanExecTeaparty() const {
  // A sweet can be chosen before its tea, or stay behind when the tea is cancelled. Such a cup
  // blocks the party, since the sweet would be used up for nothing.
  const bool hasLoneSweet = std::ranges::any_of(
      cups, [](const TeaCup& cup) { return cup.tea == TeaType::None && cup.teaItem != TeaItemType::None; });
  return junnbiGauge == kFullGauge && specialTeaEffectTurn <= 0 && cups != TeaCups() && !hasLoneSweet &&
         CanPay(TeapartyCost());
}

// ---- The party ----

Display TeapartyDataManager::ExecTeaparty() {
  return TurnFlow(*this).Command(TurnFlow::Fires::Nothing, [this] { return HoldParty(); });
}

Notices TeapartyDataManager::HoldParty() {
  const TeaCups served = std::exchange(cups, {});
  // Has the offer of Specialty drawn again at the next action choice.
  randomSpecialFlag = true;
  junnbiGauge = 0;
  Notices notices = {
      NoticeInfo::Of(NoticeType::SpecialCommand, kTeapartyCutIn, served[0].tea, served[1].tea)};
  for (std::size_t i = 0; i < served.size(); ++i) {
    const TeaCup& cup = served[i];
    // A braced list is evaluated from left to right, so the tea takes effect before its stamina is
    // paid. An empty cup adds no effect and costs 0.
    Append(notices, {GetTeaEffect(cup.tea), ChangeStamina(-SpecialCommandConsumeStamina(cup))});
    if (cup.teaItem != TeaItemType::None) --haveTeaItemDic[cup.teaItem];
    // Must follow GetTeaEffect, which sets the flags that IsWorking reads. Straight and Ice leave
    // an empty cup here, so they do not block the next choice.
    during[i] = IsWorking(cup.tea) ? cup : TeaCup();
  }
  if (std::ranges::any_of(served, &TeaCup::IsBonusStamina))
    notices.push_back(NoticeInfo::Text(Localized("IKUSEI_DATA_TEAPARTY_EXEC_TEXT")));
  return notices;
}

NoticeInfo TeapartyDataManager::GetTeaEffect(TeaType tea) {
  if (tea == TeaType::None) return {};
  const int bonus = teaBonus.at(ToInt(tea));
  if (tea == TeaType::Straight || tea == TeaType::Ice) {
    const std::vector<ParamType> open = GetNonMaxCommuLevelParamList();
    if (open.empty()) return {};
    const ParamType lesson = dice.Pick(open);
    const int before = GetCommuLevel(lesson);
    AddCommuLevel(lesson, bonus);
    // The notice tells the measured rise and not the bonus, and there is none if the level did not
    // move. Straight and Ice share text 1; the other teas use the text of their own number.
    const int rise = GetCommuLevel(lesson) - before;
    return rise == 0 ? NoticeInfo() : TeaEffectText(1, GetCommuTitle(lesson), rise);
  }
  if (tea == TeaType::Herb) isActiveHerbTeaEffect = true;
  if (tea == TeaType::Blended) isActiveBlendedTeaEffect = true;
  if (tea == TeaType::Specialty) specialTeaEffectTurn = kSpecialMaxTeaTurn + 1;  // with the rest of this turn
  return TeaEffectText(ToInt(tea), bonus);
}

}  // namespace velumen::Ikusei
