#pragma once

#include <array>
#include <span>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "game/training/model/NoticeInfo.h"
#include "game/training/model/ParamValue.h"

/// Small rules of training that need no run. Its words: IkuseiTexts.h; what its screens share:
/// IkuseiScreenUtil.h; for developers: IkuseiTrace.h. The weighted draw is `RandomManager::Lottery`.
namespace velumen::Ikusei::IkuseiUtil {

inline constexpr std::array<ParamType, IkuseiDefine::ParamTypeNum> ParamTypeList = {
    ParamType::Passion, ParamType::Happy, ParamType::Relax, ParamType::Cool, ParamType::Pride};

inline constexpr char EpisodeFilePrefix[] = "iku_epi_";
inline constexpr char KegadeyasumiEpisodeFilePrefix[] = "iku_kegadeyasumi_epi_";
inline constexpr char RecoveryEpisodeFilePrefix[] = "iku_recovery_epi_";
inline constexpr char EpisodeShortcutSuffix[] = "_short";
inline constexpr char EpisodeFileSuffix[] = ".qxscript";

// ---- The files of a run ----
std::string comebackDataPath();
std::string safetyDataPath();
std::string partResultDataPath();

// ---- Ranks ----
int MaxParamValue();
/// The highest that the cap allows.
ParamRankType MaxParamRankType();
ParamRankType GetParamRank(int value);
/// The lowest value of the rank, and of the one above it.
int GetCurrentRankBorder(ParamRankType rank);
int GetNextRankBorder(ParamRankType rank);
std::string GetParamRankText(ParamRankType rank);
/// Empty at the highest rank that there is now.
std::string GetNextRankText(ParamRankType rank);

constexpr bool IsPositiveCondition(ConditionType type) {
  return type >= ConditionType::Normal && type <= ConditionType::VeryGood;
}
constexpr bool CheckConditionParamCode(int paramCode) {
  return paramCode >= 1 && paramCode <= IkuseiDefine::ParamTypeNum;
}

/// Where a skill names a parameter or a lesson, this stands for all five.
inline constexpr int kAllParams = 7;
constexpr bool NamesParam(int code, ParamType type) { return code == ToInt(type) || code == kAllParams; }

/// floor(value × factor) in single precision.
int Scaled(int value, float factor);
/// 1.25 for 25.
constexpr float PercentMore(int percent) { return static_cast<float>(percent) / 100 + 1; }

// ---- What notices carry ----
int ConvertPartnerFlagFromList(std::span<const PartnerType> partnerList);
std::vector<PartnerType> ConvertPartnerListFromFlag(int partnerFlag);
/// A bit for each parameter that rises, and back from the text of that number.
int GetParamUpFlag(const ParamValue& gain);
std::vector<ParamType> ConvertParamUpTypeList(std::string_view flagText);
/// The notice of a change in all five, and back to before and after.
NoticeInfo GetParamUpInfo(const ParamValue& before, const ParamValue& after, int upParamFlag);
std::pair<ParamValue, ParamValue> ConvertCommuParamChange(const NoticeInfo& notice);
bool IsNoticesEmpty(const Notices& notices);

}  // namespace velumen::Ikusei::IkuseiUtil
