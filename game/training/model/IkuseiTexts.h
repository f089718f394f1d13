#pragma once

#include <span>
#include <string>
#include <string_view>

#include "game/training/model/Records.h"

namespace velumen::QxChatCommandType {
struct Show;
}

/// The words of training and their colours. A value that has no words gives an empty text.
namespace velumen::Ikusei::IkuseiUtil {

inline constexpr char RedTextColor[] = "#f0333c";
inline constexpr char BlueTextColor[] = "#3039e0";
inline constexpr char PinkTextColor[] = "#fe5ca7";
inline constexpr char GreenTextColor[] = "#0cbb4e";
inline constexpr char BlackTextColor[] = "#2f3549";
inline constexpr char FeelingNoticeColor[] = "#0c83bb";
inline constexpr char ConditionNoticeTextColor[] = "#21abfb";

int ParamTextColorHexCode(ParamType type);
/// "<color=#03B8E6>"
std::string GetColorFormatFromHexCode(int hexCode);
std::string GetCharacteristicTextColorCode(CharacteristicId id);

std::string GetConditionName(ConditionType type);
std::string GetConditionNotice(ConditionType type);
std::string GetConditionDesc(ConditionType type);
std::string GetParamName(ParamType type);
std::string GetParamChangeText(ParamType type, bool isPlus);
std::string GetStaminaChangeText(bool up);
std::string GetPartnerCharacterConditionDesc(PartnerConditionType type);

/// Fills in the player's names for "#NN#", "#LN#" and "#FN#".
std::string ConvertName(std::string_view text);
/// What stands between 【 and 】 in a mini character's name; all of it if it has no brackets.
std::string GetMissionName(MissionCharaId id);

EpisodeInfo GetEpisodeData(const QxChatCommandType::Show& show);
/// The seconds that auto play waits longer after a speech, because fast text leaves no time to read.
float GetEpisodeTextWaitTimeInAuto(int textSpeedValue, std::span<const std::string> text);

}  // namespace velumen::Ikusei::IkuseiUtil
