#include <algorithm>
#include <cmath>

#include "game/data/tables/missions/MissionCharacterTable.h"
#include "game/data/tables/missions/MissionTermsTables.h"
#include "game/training/model/IkuseiDataManager.h"
#include "game/training/model/IkuseiUtil.h"

namespace velumen::Ikusei {

namespace {

constexpr float kFullScore = 100;
constexpr std::size_t kHintCount = 5;

/// How near each parameter that the form asks for is to its range.
std::vector<std::pair<ParamType, float>> ParamScores(MissionCharaId form, const ParamValue& params) {
  const MissionCharacterTermsTable::Info& terms = DataManager::mission_character_terms_table().GetInfo(form);
  std::vector<std::pair<ParamType, float>> scores;
  for (std::size_t i = 0;
       i < std::min({terms.p_min.size(), terms.p_max.size(), IkuseiUtil::ParamTypeList.size()}); ++i) {
    const ParamType type = IkuseiUtil::ParamTypeList[i];
    const float value = params.GetVal(type), least = terms.p_min[i], most = terms.p_max[i];
    if (least == 0 && most == 0) continue;
    const float share = value < least ? value / least : value <= most ? 1 : most / value;
    scores.emplace_back(type, share * kFullScore);
  }
  return scores;
}

auto TraitTerms(MissionCharaId form) {
  return DataManager::mission_character_characteristic_terms_table().GetInfoList(form);
}

bool IsWanted(const MissionCharacterCharacteristicTermsTable::Info& term) { return term.request == 1; }

}  // namespace

float IkuseiDataManager::CalcKakuseiParamScore(MissionCharaId id) const {
  const auto scores = ParamScores(id, GetCurrentParam());
  float sum = 0;
  for (const auto& [type, score] : scores) sum += score;
  return scores.empty() ? 0 : sum / static_cast<float>(scores.size());
}

float IkuseiDataManager::CalcKakuseiCharacteristicScore(MissionCharaId id) const {
  int wanted = 0, reached = 0;
  for (const auto& term : TraitTerms(id)) {
    if (IsWanted(term)) wanted += term.point;
    if (HasCharacteristic(term.characteristic_id)) reached += IsWanted(term) ? term.point : -term.point;
  }
  const float percent =
      reached > 0 && wanted > 0 ? static_cast<float>(reached) / static_cast<float>(wanted) * kFullScore : 0;
  return percent / kFullScore * (kFullScore - 1) + 1;
}

float IkuseiDataManager::CalcKakuseiScore(MissionCharaId id) const {
  return std::floor((CalcKakuseiParamScore(id) + CalcKakuseiCharacteristicScore(id)) * 10) / 10;
}

/// The released forms of the main character, the best first.
std::vector<std::pair<float, MissionCharaId>> IkuseiDataManager::RankForms() const {
  std::vector<std::pair<float, MissionCharaId>> forms;
  for (const auto& form :
       DataManager::mission_character_table().GetCardDatabyCharaId(MainCharacterCharaId())) {
    forms.emplace_back(CalcKakuseiScore(form.id), form.id);
  }
  std::ranges::stable_sort(forms, std::greater(), [](const auto& form) { return form.first; });
  return forms;
}

MissionCharaId IkuseiDataManager::GetCurrentKakuseiId() {
  auto forms = RankForms();
  if (forms.empty()) return MissionCharaId::none;
  std::erase_if(forms, [best = forms.front().first](const auto& form) { return form.first < best; });
  return (forms.size() == 1 ? forms.front() : dice.Pick(forms)).second;
}

ParamType IkuseiDataManager::GetKakuseiHintParamType(MissionCharaId id) const {
  std::pair weakest(ParamType::None, kFullScore);
  for (const auto& scored : ParamScores(id, GetCurrentParam())) {
    if (scored.second < weakest.second) weakest = scored;
  }
  return weakest.first;
}

CharacteristicId IkuseiDataManager::GetKakuseiHintCharacteristicId(MissionCharaId id) const {
  MissionCharacterCharacteristicTermsTable::Info weightiest;
  for (const auto& term : TraitTerms(id)) {
    if (IsWanted(term) && !HasCharacteristic(term.characteristic_id) && term.point > weightiest.point)
      weightiest = term;
  }
  return weightiest.characteristic_id;
}

std::vector<IkuseiDataManager::KakuseiHint> IkuseiDataManager::GetKakuseiHintInfo() const {
  std::vector<KakuseiHint> hints;
  for (const auto& [score, id] : RankForms()) {
    if (hints.size() < kHintCount)
      hints.push_back({id, GetKakuseiHintParamType(id), GetKakuseiHintCharacteristicId(id)});
  }
  return hints;
}

std::vector<std::string> IkuseiDataManager::GetAllKakuseiFileName() const {
  std::vector<std::string> names;
  for (const auto& form :
       DataManager::mission_character_table().GetCardDatabyCharaId(MainCharacterCharaId())) {
    names.push_back("mission_chara_" + std::to_string(ToInt(form.id)));
  }
  return names;
}

}  // namespace velumen::Ikusei
