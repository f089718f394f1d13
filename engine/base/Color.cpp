/*
 * Reads a colour by taking all its digits as one hexadecimal number, which their count then tells
 * how to split.
 */
#include "engine/base/Color.h"

#include <charconv>

namespace velumen {

std::optional<Color> Color::Parse(std::string_view text) {
  if (!text.starts_with('#')) return std::nullopt;
  std::uint32_t n = 0;
  const char* end = text.data() + text.size();
  const auto read = std::from_chars(text.data() + 1, end, n, 16);
  if (read.ec != std::errc() || read.ptr != end) return std::nullopt;
  switch (text.size() - 1) {
    case 3:
      // Times 0x11 doubles a digit, so "#f80" becomes ff, 88, 00.
      return Hex((n >> 8 & 15) * 0x110000 + (n >> 4 & 15) * 0x1100 + (n & 15) * 0x11);
    case 6:
      return Hex(n);
    case 8:
      return Hex(n >> 8, (n & 255) / 255.0f);
    default:
      return std::nullopt;
  }
}

}  // namespace velumen
