#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace velumen {

/// One line of a small text file in which the device remembers what the player has seen: an id, then lists of
/// numbers, as in "3#12,15,#7".
struct MarkLine {
  int id = 0;
  std::vector<std::vector<int>> lists;  ///< at least one
};

/// Lines of any other form are left out, so a damaged file costs a mark and nothing more.
std::vector<MarkLine> ParseMarks(std::string_view text);

/// Of a file in the player's data folder, "/medal.sh". None if there is no such file.
std::optional<std::vector<MarkLine>> ReadMarkFile(std::string_view name);
void WriteMarkFile(std::string_view name, std::string text);
void RemoveMarkFile(std::string_view name);

}  // namespace velumen
