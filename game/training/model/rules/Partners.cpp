#include <algorithm>
#include <numeric>

#include "engine/values/Numbers.h"
#include "game/training/model/IkuseiDataManager.h"
#include "game/training/model/IkuseiUtil.h"

namespace velumen::Ikusei {

namespace {

constexpr int kLargeBonus = 10;
constexpr int kCatchColdChance = 30;

struct AdultIcon {
  int chara;
  int icon;
};
constexpr AdultIcon kAdultIcons[] = {{5, 28}, {6, 29}};

bool IsSlot(PartnerType partner) {
  return partner >= PartnerType::Partner1 && partner <= PartnerType::Partner5;
}

/// `of(partner, value)` for each entry of a map by partner.
template <class Map, class Of>
auto ListOf(const Map& by_partner, Of of) {
  std::vector<decltype(of(by_partner.front().first, by_partner.front().second))> list;
  for (const auto& [partner, value] : by_partner) list.push_back(of(partner, value));
  return list;
}

template <class Map, class Of>
auto MapOf(const Map& by_partner, Of of) {
  OrderedMap<PartnerType, decltype(of(by_partner.front().first, by_partner.front().second))> map;
  for (const auto& [partner, value] : by_partner) map[partner] = of(partner, value);
  return map;
}

constexpr auto kCharaId = [](PartnerType, const auto& character) { return character.charaId; };
constexpr auto kIsAdult = [](PartnerType, const auto& character) { return character.isAdult; };

}  // namespace

// ---- Who they are ----

std::vector<PartnerType> IkuseiDataManager::GetPartnerTypeList() const {
  return ListOf(storage.partnerCharacterCardIDDic, [](PartnerType partner, CardId) { return partner; });
}

std::vector<CardId> IkuseiDataManager::GetPartnerCharacterCardIDList() const {
  return ListOf(storage.partnerCharacterCardIDDic, [](PartnerType, CardId card) { return card; });
}

std::vector<std::string> IkuseiDataManager::GetPartnerCharacterNameList() const {
  return ListOf(partners, [](PartnerType, const Character& character) { return character.name; });
}

std::vector<CharaId> IkuseiDataManager::GetPartnerCharacterCharaIdList() const {
  return ListOf(partners, kCharaId);
}

OrderedMap<PartnerType, CharaId> IkuseiDataManager::GetPartnerCharacterCharaIdDic() const {
  return MapOf(partners, kCharaId);
}

std::vector<bool> IkuseiDataManager::GetPartnerCharacterIsAdultList() const {
  return ListOf(partners, kIsAdult);
}

OrderedMap<PartnerType, bool> IkuseiDataManager::GetPartnerCharacterIsAdultDic() const {
  return MapOf(partners, kIsAdult);
}

int IkuseiDataManager::GetLogIconIndexByPartner(PartnerType partner) const {
  const int chara = ToInt(GetPartnerCharacterCharaId(partner));
  const AdultIcon* own = std::ranges::find(kAdultIcons, chara, &AdultIcon::chara);
  return own != std::end(kAdultIcons) && GetPartnerCharacterIsAdult(partner) ? own->icon : chara;
}

int IkuseiDataManager::GetCharacterIdByLogIconIndex(int index) {
  const AdultIcon* own = std::ranges::find(kAdultIcons, index, &AdultIcon::icon);
  return own != std::end(kAdultIcons) ? own->chara : index;
}

// ---- Love ----

int IkuseiDataManager::GetPartnerCharacterLoveValue(PartnerType partner) const {
  return IsSlot(partner) ? storage.partnerCharacterLoveValues[ToInt(partner) - 1] : 0;
}

void IkuseiDataManager::SetPartnerCharacterLoveValue(PartnerType partner, int value) {
  if (IsSlot(partner))
    storage.partnerCharacterLoveValues[ToInt(partner) - 1] =
        std::clamp(value, 0, partnerCharacterMaxLoveValue);
}

void IkuseiDataManager::AddPartnerCharacterLoveValue(PartnerType partner, int value) {
  SetPartnerCharacterLoveValue(partner, GetPartnerCharacterLoveValue(partner) + value);
}

OrderedMap<PartnerType, int> IkuseiDataManager::GetPartnerCharacterLoveDic() const {
  OrderedMap<PartnerType, int> loves;
  int slot = 0;
  for (const int love : storage.partnerCharacterLoveValues) loves[PartnerType{++slot}] = love;
  return loves;
}

int IkuseiDataManager::GetPartnerCharacterLoveTotalValue() const {
  return std::reduce(storage.partnerCharacterLoveValues.begin(), storage.partnerCharacterLoveValues.end());
}

float IkuseiDataManager::PartnerCharacterLoveCoeff(int love) const {
  if (love < 0 || love > partnerCharacterMaxLoveValue) return 0;
  if (love < 30) return constants.Partner_FavorabilityEffect_1;
  if (love < 50) return constants.Partner_FavorabilityEffect_2;
  if (love < 70) return constants.Partner_FavorabilityEffect_3;
  return constants.Partner_FavorabilityEffect_4;
}

std::vector<PartnerType> IkuseiDataManager::AddPartnerCharacterLoveValueAtCommu(ParamType type) {
  const std::vector<PartnerType> joined = GetJoinedPartners(type);
  for (const PartnerType partner : joined) {
    int gain = GetCommuTableInfo(type).support_love;
    ApplySkillEffects(IkuEffectType::JoinedLove, type,
                      [&](const SkillEffect& effect) { gain += effect.value1; });
    AddPartnerCharacterLoveValue(partner, gain);
  }
  return joined;
}

// ---- Colds ----

PartnerConditionType IkuseiDataManager::GetPartnerCharacterCondition(PartnerType partner) const {
  return FindOr(storage.partnerCharacterConditionDic, partner, PartnerConditionType::Normal);
}

void IkuseiDataManager::SetPartnerCharacterCondition(PartnerType partner, PartnerConditionType condition) {
  const bool had_cold = HasPartnerCold(partner);
  storage.partnerCharacterConditionDic[partner] = condition;
  if (!had_cold && HasPartnerCold(partner))
    storage.partnerGetColdTurnDic[partner] = GetCurrentTurnSerialNumber();
}

bool IkuseiDataManager::HasPartnerCold(PartnerType partner) const {
  return GetPartnerCharacterCondition(partner) == PartnerConditionType::Cold;
}

std::vector<bool> IkuseiDataManager::HasPartnerColdList() const {
  return ListOf(partners, [this](PartnerType partner, const Character&) { return HasPartnerCold(partner); });
}

std::vector<PartnerType> IkuseiDataManager::GetPartnersIn(PartnerConditionType condition) const {
  std::vector<PartnerType> found = GetPartnerTypeList();
  std::erase_if(found,
                [&](PartnerType partner) { return GetPartnerCharacterCondition(partner) != condition; });
  return found;
}

NoticeInfo IkuseiDataManager::LotteryPartnercharacterCatchColdAtCommu() {
  if (Condition() != ConditionType::Cold || !dice.Judge(kCatchColdChance)) return {};
  const std::vector<PartnerType> healthy = GetPartnersIn(PartnerConditionType::Normal);
  if (healthy.empty()) return {};
  const PartnerType partner = dice.Pick(healthy);
  SetPartnerCharacterCondition(partner, PartnerConditionType::Cold);
  return NoticeInfo::Of(NoticeType::PartnerCondition, partner, PartnerConditionType::Cold);
}

// ---- Joining lessons ----

void IkuseiDataManager::LotteryPartnerCharacterJoin() {
  for (const ParamType type : IkuseiUtil::ParamTypeList) {
    for (const auto& [partner, character] : partners) {
      const int chance = DrawJoinProb(type, partner);
      ChangePartnerJoinProb(partner, type, debug.AllPartnerJoin ? 100 : chance, debug.AllPartnerJoin);
    }
  }
}

int IkuseiDataManager::DrawJoinProb(ParamType type, PartnerType partner) {
  const int bonus = GetPartnerCharacterCommuBonus(type, partner);
  const float roll = static_cast<float>(dice.RollDice(101));
  const float coeff = ChangePartnerLoveCoeffAtCommuJoin(LoveCoeffOf(partner));
  const bool large = bonus >= kLargeBonus;
  const float by_luck = large ? constants.Large_JoinCommuRate_Random : constants.Small_JoinCommuRate_Random;
  const float fixed = large ? constants.Large_JoinCommuRate_Bonus : constants.Small_JoinCommuRate_Bonus;
  int chance = FloorToInt(coeff * (by_luck * roll + static_cast<float>(bonus) + fixed));
  ForEachSkillEffect(IkuEffectType::JoinChance, [&](const SkillInfo&, const SkillEffect& effect) {
    if (effect.value1 != ToInt(type)) return false;
    chance += effect.value2;
    return true;
  });
  return chance;
}

bool IkuseiDataManager::IsForceOutCommu(PartnerType partner) const {
  return HasPartnerCold(partner) || IsForceOutCommuSpecialCommandData(partner);
}

void IkuseiDataManager::ChangePartnerJoinProb(PartnerType partner, ParamType type, int joinProb,
                                              bool ignoreCold) {
  const int chance = !ignoreCold && IsForceOutCommu(partner) ? 0 : std::clamp(joinProb, 0, 100);
  storage.partnerCharacterCommuJoinInfoDic[type][partner] = {chance, dice.Judge(chance)};
}

void IkuseiDataManager::RemovePartnerJoin(PartnerType partner) {
  for (const ParamType type : IkuseiUtil::ParamTypeList)
    storage.partnerCharacterCommuJoinInfoDic[type][partner] = {};
}

const IkuseiDataManager::JoinInfoDic& IkuseiDataManager::GetPartnerCharacterCommuJoinInfoDic(
    ParamType type) const {
  const JoinInfoDic* joins = FindOrNull(storage.partnerCharacterCommuJoinInfoDic, type);
  return joins ? *joins : EmptyRow<JoinInfoDic>();
}

PartnerCommuJoinInfo IkuseiDataManager::GetPartnerCharacterCommuJoinInfo(ParamType type,
                                                                         PartnerType partner) const {
  return FindOr(GetPartnerCharacterCommuJoinInfoDic(type), partner);
}

std::vector<PartnerType> IkuseiDataManager::GetJoinedPartners(ParamType type) const {
  std::vector<PartnerType> joined;
  for (const auto& [partner, join] : GetPartnerCharacterCommuJoinInfoDic(type)) {
    if (join.isJoin) joined.push_back(partner);
  }
  return joined;
}

OrderedMap<PartnerType, std::pair<PartnerCommuJoinInfo, PartnerConditionType>>
IkuseiDataManager::GetPartnerShowInfo(ParamType type) const {
  return MapOf(GetPartnerCharacterCommuJoinInfoDic(type),
               [this](PartnerType partner, PartnerCommuJoinInfo join) {
                 return std::pair(join, GetPartnerCharacterCondition(partner));
               });
}

int IkuseiDataManager::GetPartnerCharacterCommuBonus(ParamType type, PartnerType partner) const {
  return partners.at(partner).commuBonus.GetVal(type);
}

int IkuseiDataManager::GetCommuBonus(ParamType type) const {
  int total = 0;
  for (const PartnerType partner : GetJoinedPartners(type))
    total += GetPartnerCharacterCommuBonus(type, partner);
  return total;
}

}  // namespace velumen::Ikusei
