#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "game/data/Rarity.h"

/// Signs and small functions for the texts that screens put together.
namespace velumen::Util {

/// "Kaigyou" is a line break: as data writes it, and as labels want it.
inline constexpr char kaigyou_bef_str[] = "<br>";
inline constexpr char kaigyou_str[] = "\n";
inline constexpr char split_char = '#';
inline constexpr char split_str[] = "#";
inline constexpr char slash[] = "/";
inline constexpr char comma[] = ",";
inline constexpr char NullJson[] = "{}";
inline constexpr char atena[] = "?????";  ///< in place of a name that is not told yet
inline constexpr char arrow_up[] = "↑";
inline constexpr char arrow_down[] = "↓";
inline constexpr int result_max_display_digit = 7;

/// A piece for each character, with the colour tags round it that it stood in. A colour that is never closed
/// holds to the end. To type a text out, `Label::SetShownCharacters` is simpler.
std::vector<std::string> GetStringArray(std::string_view text);

/// Whether any of them is empty or holds anything but ASCII letters and digits.
bool CheckString(std::span<const std::string> texts);

/// "1,234,567"
std::string Get3DigitSring(long long number);
/// The way back. What is no number is logged and gives 0.
int GetRemove3DigitInt(std::string_view text);

/// "N", "R", "SR" or "SSR"; else empty.
std::string GetRarityString(Rarity rarity);

}  // namespace velumen::Util
