#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <unordered_map>

#include "engine/base/Bytes.h"

namespace velumen {

/// The texts of one language, by key. Its file has a header line, then one text a line:
///
///     "KEY","say ""hi""\n<red_color_format>now<end_color_format>"
class TextTable {
 public:
  TextTable() = default;
  /// A line of another form is logged and skipped. A key that comes twice, or a colour macro that nobody
  /// knows, is logged and ends the reading; what came before it stays.
  explicit TextTable(BytesView file);

  /// Null if there is no such key.
  const std::string* Find(std::string_view key) const;

 private:
  struct KeyHash : std::hash<std::string_view> {
    using is_transparent = void;
  };
  /// Gives whether the reading goes on.
  bool ParseLine(std::string_view line);

  std::unordered_map<std::string, std::string, KeyHash, std::equal_to<>> texts;
};

}  // namespace velumen
