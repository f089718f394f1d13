/*
 * Puts a text between a color's opening tag and the closing tag that all colors share.
 */
#include "game/core/TextColors.h"

namespace velumen::Util {
namespace {

// `tag` is a copy, so appending to it leaves the shared color constants as they were. An empty
// text still gives both tags.
std::string Colored(std::string tag, std::string_view text) {
  return tag.append(text).append(end_color_format);
}

}  // namespace

std::string ToBlack(std::string_view text) { return Colored(black_color_format, text); }
std::string ToWhite(std::string_view text) { return Colored(white_color_format, text); }
std::string ToRed(std::string_view text) { return Colored(red_color_format, text); }
std::string ToBlue(std::string_view text) { return Colored(blue_color_format, text); }
std::string ToOrange(std::string_view text) { return Colored(orange_color_format, text); }
std::string ToPink(std::string_view text) { return Colored(pink_color_format, text); }

}  // namespace velumen::Util
