#include <algorithm>

#include "game/data/tables/Search.h"
#include "game/data/tables/missions/MedalTable.h"
#include "game/training/model/IkuseiDataManager.h"
#include "game/training/model/IkuseiUtil.h"

namespace velumen::Ikusei {

void IkuseiDataManager::AddCurrentParam(ParamType type, int plusValue, ParamUpType upType,
                                        bool isEffectedSkillAndItem) {
  if (plusValue == 0 || !IkuseiUtil::CheckConditionParamCode(ToInt(type))) return;
  if (isEffectedSkillAndItem) {
    ForEachSkillEffect(IkuEffectType::ParameterGain, [&](const SkillInfo&, const SkillEffect& effect) {
      if (!IkuseiUtil::NamesParam(effect.value1, type)) return false;
      plusValue = IkuseiUtil::Scaled(plusValue, IkuseiUtil::PercentMore(effect.value2));
      return true;
    });
    CheckAndFireItemEffect(ItemEffectType::ParameterGain,
                           [&](float sum) { plusValue = IkuseiUtil::Scaled(plusValue, sum); });
  }
  const int before = GetCurrentParam(type);
  const int after =
      std::clamp<std::int64_t>(std::int64_t{before} + plusValue, 0, IkuseiUtil::MaxParamValue());
  storage.currentParam.SetVal(type, after);
  storage.paramHistoryDic[type][upType].push_back(after - before);
}

void IkuseiDataManager::AddCurrentParam(int idx, int plusValue, ParamUpType upType,
                                        bool isEffectedSkillAndItem) {
  AddCurrentParam(ParamType{idx}, plusValue, upType, isEffectedSkillAndItem);
}

void IkuseiDataManager::AddCurrentParam(const ParamValue& gain, ParamUpType upType,
                                        bool isEffectedSkillAndItem) {
  for (const ParamType type : IkuseiUtil::ParamTypeList)
    AddCurrentParam(type, gain.GetVal(type), upType, isEffectedSkillAndItem);
}

NoticeInfo IkuseiDataManager::RaiseParam(ParamType type, int by) {
  const int before = GetCurrentParam(type);
  AddCurrentParam(type, by, ParamUpType::Special, true);
  return NoticeInfo::Of(NoticeType::ParamAtSpecial, type, before, GetCurrentParam(type));
}

void IkuseiDataManager::ClearParamHistoryDicValue() {
  for (const ParamType type : IkuseiUtil::ParamTypeList) {
    auto& sources = storage.paramHistoryDic[type];
    for (const auto& [source, gains] : sources) sources.at(source).clear();
  }
}

ParamType IkuseiDataManager::GetLowestParamType() {
  const int least = std::ranges::min(GetCurrentParam().ToList());
  const auto lowest =
      Where(IkuseiUtil::ParamTypeList, [&](ParamType type) { return GetCurrentParam(type) == least; });
  return lowest.size() == 1 ? lowest.front() : dice.Pick(lowest);
}

void IkuseiDataManager::UpdateCurrentMedalIdList() {
  constexpr int kByParameter = 1;
  storage.currentMedalIdList.clear();
  for (const ParamType type : IkuseiUtil::ParamTypeList) {
    const MedalTable::Info& medal = DataManager::medal_table().GetInfo(MedalId{ToInt(type)});
    if (medal.key_type == kByParameter && medal.code == ToInt(type) && GetCurrentParam(type) >= medal.value) {
      storage.currentMedalIdList.push_back(medal.id);
    }
  }
}

}  // namespace velumen::Ikusei
