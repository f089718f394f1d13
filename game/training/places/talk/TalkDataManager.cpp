/*
 * Fills a gauge as partners join successful lessons, and empties it for a talk that raises two
 * parameters and one partner's love. Love in turn lifts the lessons: a level is the base level
 * plus the thresholds reached by the summed love of the partners of that attribute. The attributes
 * are worked out from the cards in BuildPlace, so only the gauge is carried to the save here, and
 * BuildPlace has to run before levels or talks are asked for.
 */
#include "game/training/places/talk/TalkDataManager.h"

#include <algorithm>

#include "game/data/player/training/PartResultInfo.h"
#include "game/data/tables/cards/CharacterCardTable.h"
#include "game/training/model/Places.h"
#include "game/training/model/flow/Tuning.h"
#include "game/training/model/saving/IkuseiSaveData.h"

namespace velumen::Ikusei {

namespace {

const RegisterPlace<TalkDataManager> registered(SpecialCommandId::Talk);

constexpr int kLeastRankOfGift = 3;

// The number of a card's attribute is taken over as a ParamType, so the two enums must number
// their values alike.
ParamType AttributeOf(CardId card) {
  return ParamType{ToInt(DataManager::character_card_table().GetInfo(card).attribute)};
}

}  // namespace

void TalkDataManager::BuildPlace() {
  // The values are read into these fields in turn, so their order has to match that of the tuning.
  ReadTuning(SpecialCommandId::Talk, necessaryLoveValue, consumeTurn, consumeStamina, getLoveValue,
             getParamValue, maxGeugeNum);
  mainCardAttribute = AttributeOf(MainCharacterCardId());
  for (const auto& [partner, card] : storage.partnerCharacterCardIDDic)
    partnerCardAttributeDic[partner] = AttributeOf(card);
}

void TalkDataManager::CarryPlaceFields(SavedFields& carry) {
  carry(friendValue, &IkuseiSaveData::friend_value);
}

SpecialCommandInfo TalkDataManager::GetSpecialCommandInfo() const {
  SpecialCommandInfo info;
  // Each comparison adds 1 for a partner whose love is at its maximum and 0 for the others.
  for (const PartnerType partner : GetPartnerTypeList())
    info.partner_love_max_count += GetPartnerCharacterLoveValue(partner) >= partnerCharacterMaxLoveValue;
  return info;
}

// ---- Levels ----

int TalkDataManager::GetPartnerLoveValueTotal(ParamType param) const {
  int total = 0;
  for (const auto& [partner, attribute] : partnerCardAttributeDic) {
    if (attribute == param) total += GetPartnerCharacterLoveValue(partner);
  }
  return total;
}

// Steps down from the last threshold to the highest one that love reaches, which needs them in
// rising order. If the first three were 10, 20 and 40, a love of 25 would reach two, add 2 levels
// and be 25 percent of the way from 20 to 40.
TalkDataManager::LessonLevel TalkDataManager::LevelAt(ParamType lesson, int love) const {
  int reached = std::ssize(necessaryLoveValue);
  while (reached > 0 && love < necessaryLoveValue[reached - 1]) --reached;
  // The base class is named on purpose: the override of GetCommuLevel leads back here and would
  // never end.
  const int level = IkuseiDataManager::GetCommuLevel(lesson) + reached;
  if (reached == 0) return {level, 0};
  // Past the last threshold there is no upper one to read, so this must return before the lookup
  // below.
  if (reached == std::ssize(necessaryLoveValue)) return {level, 100};
  const int lower = necessaryLoveValue[reached - 1], upper = necessaryLoveValue[reached];
  return {level, RoundHalfToEven(static_cast<float>(love - lower) / static_cast<float>(upper - lower) * 100)};
}

TalkDataManager::LessonLevel TalkDataManager::GetChangedLessonLevel(PartnerType partner) const {
  const ParamType lesson = GetPartnerCardAttribute(partner);
  // Love stops at its maximum, so a partner 5 short of it adds only 5 to the forecast, even if a
  // talk gives 10.
  const int gain =
      std::min(getLoveValue, partnerCharacterMaxLoveValue - GetPartnerCharacterLoveValue(partner));
  return LevelAt(lesson, GetPartnerLoveValueTotal(lesson) + gain);
}

// ---- Lessons ----

Notices TalkDataManager::SuccessedCommu(ParamType type) {
  Notices notices = IkuseiDataManager::SuccessedCommu(type);
  const int joined = std::ssize(GetJoinedPartners(type));
  // Each partner who joined adds one point, and points beyond a full gauge are lost.
  friendValue = std::min(friendValue + joined, maxGeugeNum);
  if (joined == IkuseiDefine::PartnerCharacterTypeNum) notices.push_back(GiveRareTrait());
  return notices;
}

// Picks one trait that the player lacks from those of partners at rank 3 or above. With none left
// it returns an empty notice and leaves the dice alone.
NoticeInfo TalkDataManager::GiveRareTrait() {
  std::vector<CharacteristicId> lacking;
  for (const auto& [rank, traits] : GetPartnerCharacterCharacteristicRankDic()) {
    if (rank < kLeastRankOfGift) continue;
    std::ranges::copy_if(traits, std::back_inserter(lacking),
                         [this](CharacteristicId id) { return !HasCharacteristic(id); });
  }
  return lacking.empty() ? NoticeInfo() : AddCharacteristic(dice.Pick(lacking));
}

// ---- The talk ----

Display TalkDataManager::Talk(PartnerType partner) {
  return TurnFlow(*this).Command(IsConsumeTurn(), [&] { return ExecTalk(partner); });
}

Notices TalkDataManager::ExecTalk(PartnerType partner) {
  friendValue = 0;
  // A braced list is evaluated from left to right, so the price is paid before the parameters
  // rise, and the notices keep that order. If partner and main card share an attribute, the same
  // parameter rises twice.
  const Notices notices = {NoticeInfo::Of(NoticeType::SpecialCommand, kTalkCutIn, partner), Pay(TalkCost()),
                           RaiseParam(GetPartnerCardAttribute(partner), getParamValue),
                           RaiseParam(mainCardAttribute, getParamValue)};
  AddPartnerCharacterLoveValue(partner, getLoveValue);
  return notices;
}

}  // namespace velumen::Ikusei
