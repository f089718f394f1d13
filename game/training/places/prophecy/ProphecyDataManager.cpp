/*
 * Runs a book that discloses, reading by reading, what a form of the main character asks for.
 * Disclosures are kept per form in three lists: attributes, wanted traits and refused traits. A
 * reading adds one, or two in very good condition; once a form is known well enough and the traits
 * held are worth enough, such a reading makes it the cheat target instead. The target then changes
 * how that one form is scored and hinted at. The lists and the target are saved with the run.
 */
#include "game/training/places/prophecy/ProphecyDataManager.h"

#include <algorithm>

#include "game/data/player/training/PartResultInfo.h"
#include "game/data/tables/Search.h"
#include "game/data/tables/cards/CharacteristicTable.h"
#include "game/data/tables/missions/MissionCharacterTable.h"
#include "game/data/tables/missions/MissionTermsTables.h"
#include "game/training/model/IkuseiScreenUtil.h"
#include "game/training/model/IkuseiUtil.h"
#include "game/training/model/Places.h"
#include "game/training/model/flow/Tuning.h"
#include "game/training/model/saving/IkuseiSaveData.h"

namespace velumen::Ikusei {

namespace {

const RegisterPlace<ProphecyDataManager> registered(SpecialCommandId::Prophecy);

constexpr float kLeastTraitScoreOfCheat = 50;

/// What is no rank counts as the lowest.
int ByRank(const std::array<int, 4>& from_highest, int rank) {
  // Rank 4 reads the first value, 3 the second, 2 the third, and anything else the last.
  return from_highest[rank >= 2 && rank <= 4 ? 4 - rank : 3];
}

NoticeInfo BookNotice(ProphecyNoticeType kind, auto... values) {
  return NoticeInfo::Of(NoticeType::SpecialCommand, kind, values...);
}

}  // namespace

void ProphecyDataManager::BuildPlace() {
  ReadTuning(SpecialCommandId::Prophecy, consumeTurn, consumeStamina, failedPercent, recoveryStaminaAtFailed,
             necessaryTermsNum, characteristicScore);
}

void ProphecyDataManager::CarryPlaceFields(SavedFields& carry) {
  carry(disclosureParamDic, &IkuseiSaveData::disclosure_param_dic);
  carry(disclosureRequestCharacteristicDic, &IkuseiSaveData::disclosure_request_characteristic_dic);
  carry(disclosureRefusalCharacteristicDic, &IkuseiSaveData::disclosure_refusal_characteristic_dic);
  carry(characteristicCheatId, &IkuseiSaveData::characteristic_cheat_id);
}

SpecialCommandInfo ProphecyDataManager::GetSpecialCommandInfo() const {
  return {.tokusei_cheat_char_id = ToInt(characteristicCheatId)};
}

// ---- The book ----

std::vector<MissionCharaId> ProphecyDataManager::GetMissionIdList() const {
  std::vector<MissionCharaId> ids;
  for (const auto& form : DataManager::mission_character_table().GetCardDatabyCharaId(MainCharacterCharaId()))
    ids.push_back(form.id);
  // The count is negated so that the forms with the most disclosures come first; equal counts are
  // ordered by id.
  std::ranges::sort(ids, {}, [this](MissionCharaId id) { return std::pair(-GetDisclosureNum(id), id); });
  return ids;
}

int ProphecyDataManager::GetDisclosureNum(MissionCharaId id) const {
  return FindOr(disclosureParamDic, id).size() + FindOr(disclosureRequestCharacteristicDic, id).size() +
         FindOr(disclosureRefusalCharacteristicDic, id).size();
}

bool ProphecyDataManager::IsDisclosed(MissionCharaId id, CharacteristicId trait, bool isRequest) const {
  return std::ranges::count(
      FindOr(isRequest ? disclosureRequestCharacteristicDic : disclosureRefusalCharacteristicDic, id), trait);
}

std::optional<ProphecyDataManager::Range> ProphecyDataManager::RangeOf(MissionCharaId id, ParamType type) {
  const auto& terms = DataManager::mission_character_terms_table().GetInfo(id);
  // A type numbered 0 wraps round to a huge index, so the check below turns it away along with
  // those that the table does not list.
  const std::size_t index = ToInt(type) - 1;
  if (index >= terms.p_min.size() || index >= terms.p_max.size()) return std::nullopt;
  return Range{terms.p_min[index], terms.p_max[index]};
}

// ---- A reading ----

Display ProphecyDataManager::ExecRead(MissionCharaId id) {
  return TurnFlow(*this).Command(ReadCost().turns > 0, [&] { return Read(id); });
}

Notices ProphecyDataManager::Read(MissionCharaId id) {
  using enum ProphecyNoticeType;
  const bool isIll = Condition() == ConditionType::Cold || Condition() == ConditionType::Injury;
  // The dice are thrown only when ill. A failure returns before Pay, so it discloses nothing and
  // changes stamina by its own amount.
  if (isIll && dice.Judge(failedPercent)) return {BookNotice(Failed), ChangeStamina(recoveryStaminaAtFailed)};

  const bool isBig = Condition() == ConditionType::VeryGood;
  Notices notices;
  // Becoming the target takes the place of both disclosures, and a new target replaces the one
  // before.
  if (isBig && CanCheat(id)) {
    characteristicCheatId = id;
    notices = {BookNotice(BigSuccessAndCheat, id)};
  } else {
    // The list is evaluated from left to right, so the second disclosure goes on from what the
    // first has added.
    notices = {AddDisclosure(id), isBig ? AddDisclosure(id) : NoticeInfo()};
    // Nothing may be left to disclose, and such empty notices must go before the count is taken. A
    // big success with one secret left reports 1, not 2.
    std::erase(notices, NoticeInfo());
    notices.insert(notices.begin(), BookNotice(isBig ? BigSuccess : Success, notices.size()));
  }
  Append(notices, {BookNotice(Hide), Pay(ReadCost())});
  return notices;
}

// Attributes come first, and traits only when all of those are known. Returns an empty notice when
// the form has no secrets left.
NoticeInfo ProphecyDataManager::AddDisclosure(MissionCharaId id) {
  using IkuseiUtil::DiagramOrder;
  std::vector<ParamType>& params = disclosureParamDic[id];
  // Each further attribute is the one after the last disclosed, so the order in the list matters.
  // In a diagram of five, a start at index 3 goes on with 4, 0, 1 and 2, and none comes twice.
  if (params.size() < DiagramOrder.size()) {
    // Round the diagram, from anywhere.
    params.push_back(
        params.empty()
            ? dice.Pick(IkuseiUtil::ParamTypeList)
            : DiagramOrder[(std::ranges::find(DiagramOrder, params.back()) - DiagramOrder.begin() + 1) %
                           DiagramOrder.size()]);
    return BookNotice(ProphecyNoticeType::DisclosureParam, params.back(), id);
  }

  // A trait is looked for in the list of its own kind, wanted or refused, and what is found there
  // is not drawn again.
  const auto hidden =
      Where(DataManager::mission_character_characteristic_terms_table().GetInfoList(id),
            [&](const auto& term) { return !IsDisclosed(id, term.characteristic_id, term.request == 1); });
  if (hidden.empty()) return {};
  const auto term = dice.Pick(hidden);
  const bool isRequest = term.request == 1;
  (isRequest ? disclosureRequestCharacteristicDic : disclosureRefusalCharacteristicDic)[id].push_back(
      term.characteristic_id);
  return BookNotice(ProphecyNoticeType::DisclosureCharacteristic, isRequest, term.characteristic_id, id);
}

// ---- The cheat target ----

int ProphecyDataManager::GetCharacteristicScore(CharacteristicId id) const {
  return ByRank(characteristicScore, DataManager::characteristic_table().GetInfo(id).rank);
}

bool ProphecyDataManager::CanCheat(MissionCharaId id) const {
  int held = 0, wanted = 0;
  // All traits held count by their rank, whether or not the form wants them. Wanted traits worth
  // 50 together can thus be matched by others worth 50.
  for (const CharacteristicId trait : GetPossessCharacteristicIdList()) held += GetCharacteristicScore(trait);
  for (const auto& term : DataManager::mission_character_characteristic_terms_table().GetInfoList(id)) {
    if (term.request == 1) wanted += GetCharacteristicScore(term.characteristic_id);
  }
  const int rarity = ToInt(DataManager::mission_character_table().GetInfo(id).rarity);
  // The present target cannot be chosen again, so a further reading of it in very good condition
  // discloses instead. How many disclosures are needed depends on the rarity of the form.
  return id != characteristicCheatId && GetDisclosureNum(id) >= ByRank(necessaryTermsNum, rarity) &&
         held >= wanted;
}

int ProphecyDataManager::GetCheatPercent() const {
  if (characteristicCheatId == MissionCharaId::none) return 0;
  int asked = 0, met = 0;
  for (const ParamType type : IkuseiUtil::ParamTypeList) {
    const std::optional<Range> range = RangeOf(characteristicCheatId, type);
    // A maximum of 0 means that the form does not ask for this attribute, so it counts neither as
    // asked nor as met.
    if (!range || range->max == 0) continue;
    ++asked;
    met += range->Holds(GetCurrentParam(type));
  }
  // Two of three met give 200 / 3 = 66. The result stays between 1 and 99, so none met gives 1 and
  // all met 99. If nothing is asked, dividing by 1 avoids a division by zero, and the result is 1.
  return std::clamp(100 * met / std::max(asked, 1), 1, 99);
}

float ProphecyDataManager::CalcKakuseiScore(MissionCharaId id) const {
  if (id != characteristicCheatId) return IkuseiDataManager::CalcKakuseiScore(id);
  // For the target, a trait score of 30 counts as 50, while 70 stays 70; the attributes are scored
  // without such a floor.
  return CalcKakuseiParamScore(id) + std::max(CalcKakuseiCharacteristicScore(id), kLeastTraitScoreOfCheat);
}

CharacteristicId ProphecyDataManager::GetKakuseiHintCharacteristicId(MissionCharaId id) const {
  // The target gets no trait hint, as its trait score has a floor in any case.
  return id == characteristicCheatId ? CharacteristicId::none
                                     : IkuseiDataManager::GetKakuseiHintCharacteristicId(id);
}

}  // namespace velumen::Ikusei
