/*
 * Finds the sound file for a name in one list, read once. A line with the name itself goes before
 * any pattern, and a pattern is tried only for names that have the form of a sound's.
 */
#include "sample/content/Sounds.h"

#include <fnmatch.h>

#include <cstring>

#include "engine/values/Strings.h"
#include "sample/Sources.h"

namespace velumen::sample {
namespace {

const Bytes& List() {
  static const Bytes list = ReadSource("sounds/sounds.txt");
  return list;
}

bool LooksLikeSound(std::string_view name) {
  return name.ends_with("_se") || name.starts_with("se_") || Contains(name, "_se_") || Contains(name, "_bgm");
}

}  // namespace

std::optional<Bytes> ListedSound(std::string_view name) {
  if (!IsPlainName(name)) return std::nullopt;
  // The newline before and the space after make the whole name count: "tap_se" fits neither
  // "big_tap_se" nor "tap_se_2".
  const std::string beginning = "\n" + std::string(name) + " ";
  const char* line = std::strstr(List().c_str(), beginning.c_str());
  if (!line) return std::nullopt;
  const char* file = line + beginning.size();
  return ReadSource("sounds/" + std::string(file, std::strcspn(file, "\n")));
}

std::vector<std::string> ListedSoundNames() {
  std::vector<std::string> names;
  for (std::string_view line : LinesOf(List())) {
    // A line with "*" is a pattern and not the name of one sound.
    if (!Contains(line, "*")) names.emplace_back(line.substr(0, line.find(' ')));
  }
  return names;
}

std::optional<Bytes> AnySound(std::string_view name) {
  if (auto listed = ListedSound(name)) return listed;
  if (!IsPlainName(name) || !LooksLikeSound(name)) return std::nullopt;
  for (std::string_view line : LinesOf(List())) {
    const auto cells = CellsOf(line, ' ');
    // fnmatch gives 0 for a fit. The loop returns at once, so a narrow pattern has to stand above
    // a wide one.
    if (fnmatch(cells[0].c_str(), std::string(name).c_str(), 0) == 0)
      return ReadSource("sounds/" + cells.at(1));
  }
  return std::nullopt;
}

}  // namespace velumen::sample
