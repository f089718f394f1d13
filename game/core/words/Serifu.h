#pragma once

#include <string>
#include <string_view>

/// Wrapping a "serifu", a spoken line, by a number of characters. They count as UTF-16 units, and none is cut
/// in half.
namespace velumen::StringExtension {

/// With a line feed after every `charCount` characters, but none at the end.
std::string SplitByNewLine(std::string_view text, int charCount);

/// The same for each line of a text, for the logs. Colour tags do not count and stay with their words; blanks
/// and line feeds at the end are dropped.
std::string GetFormatSerifu(std::string_view text, int charCount);

bool IsRemovableChar(char32_t character);

}  // namespace velumen::StringExtension
