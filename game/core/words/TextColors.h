/*
 * Gives the tags that change the colour or size of a part of a text, colours as values for use
 * outside a text, and functions that put a text between a colour's tags. A size, or a colour
 * without a function of its own such as brown, is put together by hand: opening tag, text, closing
 * tag.
 */
#pragma once

#include <string>
#include <string_view>

#include "engine/base/Color.h"

namespace velumen {
class Label;
}

/// The tags that colour and size a part of a text, and the colours that go with them.
namespace velumen::Util {

inline constexpr char black_color_format[] = "<color=#2f3549>";
inline constexpr char white_color_format[] = "<color=#ffffff>";
inline constexpr char red_color_format[] = "<color=#ff1568>";
inline constexpr char blue_color_format[] = "<color=#21abfb>";
inline constexpr char orange_color_format[] = "<color=#ffad45>";
inline constexpr char pink_color_format[] = "<color=#f65bb1>";
inline constexpr char brown_color_format[] = "<color=#45200a>";
inline constexpr char blue_color_2273e0_format[] = "<color=#2273e0>";
// Ends any of the colours above, since the closing tag names none.
inline constexpr char end_color_format[] = "</color>";
inline constexpr char size_21_format[] = "<size=21>";
inline constexpr char size_23_format[] = "<size=23>";
inline constexpr char size_28_format[] = "<size=28>";
inline constexpr char end_size_format[] = "</size>";
// The start of any colour tag, without its value. GetStringArray looks for it to tell a coloured
// span from plain text.
inline constexpr char color_tag[] = "<color=";

inline constexpr Color clear_white = Color::Hex(0xffffff, 0);
inline constexpr Color black_color = Color::Hex(0x2f3549);
// The same value as in red_color_format; the tag pink_color_format holds another one, f65bb1.
inline constexpr Color pink_color = Color::Hex(0xff1568);
inline constexpr Color blue_color = Color::Hex(0x21abfb);
inline constexpr Color gray_color = Color::Hex(0x73768a);
inline constexpr Color orange_color = Color::Hex(0xe07b42);

constexpr Color ConvertHexColorToColor(std::uint32_t rgb, float alpha) { return Color::Hex(rgb, alpha); }

/// The text between a colour's tags.
std::string ToBlack(std::string_view text);
std::string ToWhite(std::string_view text);
std::string ToRed(std::string_view text);
std::string ToBlue(std::string_view text);
std::string ToOrange(std::string_view text);
std::string ToPink(std::string_view text);

/// The same for what a label shows.
void ToBlack(Label& label);
void ToWhite(Label& label);
void ToRed(Label& label);
void ToBlue(Label& label);
void ToOrange(Label& label);
void ToPink(Label& label);

}  // namespace velumen::Util
