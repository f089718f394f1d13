/*
 * Reads and writes the small mark files in the player's data folder. Text is cut into lines, then
 * at '#' into an id and its lists, then at ',' into numbers; ReadMarkFile joins this to the file
 * access. Writers build the text themselves.
 */
#include "game/data/player/MarkFile.h"

#include "engine/Engine.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "engine/values/Strings.h"

namespace velumen {
namespace {

std::optional<MarkLine> ParseLine(std::string_view text) {
  const std::vector<std::string_view> segments = Split(text, '#');
  const std::optional<int> id = TryParseInt(segments[0]);
  // An id without any '#' is no mark, but "17#" is one, with a single empty list.
  if (!id || segments.size() < 2) return std::nullopt;

  MarkLine line{*id};
  for (std::size_t i = 1; i < segments.size(); ++i) {
    std::vector<int>& list = line.lists.emplace_back();
    for (const std::string_view piece : Split(segments[i], ',')) {
      // Skipping empty pieces allows the closing comma, while an empty segment still keeps its
      // place: "7##3,4," gives {} and {3, 4}.
      if (piece.empty()) continue;
      const std::optional<int> number = TryParseInt(piece);
      // One bad number drops the whole line, not just that number.
      if (!number) return std::nullopt;
      list.push_back(*number);
    }
  }
  return line;
}

}  // namespace

std::vector<MarkLine> ParseMarks(std::string_view text) {
  std::vector<MarkLine> lines;
  for (const std::string_view line : Split(text, '\n')) {
    if (std::optional<MarkLine> read = ParseLine(Trim(line))) lines.push_back(std::move(*read));
  }
  return lines;
}

std::optional<std::vector<MarkLine>> ReadMarkFile(std::string_view name) {
  const std::optional<Bytes> text = Service<Files>().Read(DataPath(name));
  // No file differs from an empty one, which gives an empty vector; callers may treat a first
  // start differently.
  if (!text) return std::nullopt;
  return ParseMarks(*text);
}

void WriteMarkFile(std::string_view name, std::string text) {
  Service<Files>().Write(DataPath(name), std::move(text));
}

void RemoveMarkFile(std::string_view name) { Service<Files>().Remove(DataPath(name)); }

}  // namespace velumen
