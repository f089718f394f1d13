/*
 * Wraps text in a colour tag and its closing tag. The overloads for labels read what a label
 * shows, wrap it through the overload for text and set it again, so both kinds share one helper.
 */
#include "game/core/words/TextColors.h"

#include "engine/text/Label.h"

namespace velumen::Util {
namespace {

// The tag is taken by value and the result grows in it. An empty text still gives both tags.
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

// Text() picks the overload for text, so this does not call itself.
void ToBlack(Label& label) { label.SetText(ToBlack(label.Text())); }
void ToWhite(Label& label) { label.SetText(ToWhite(label.Text())); }
void ToRed(Label& label) { label.SetText(ToRed(label.Text())); }
void ToBlue(Label& label) { label.SetText(ToBlue(label.Text())); }
void ToOrange(Label& label) { label.SetText(ToOrange(label.Text())); }
void ToPink(Label& label) { label.SetText(ToPink(label.Text())); }

}  // namespace velumen::Util
