/*
 * Keeps medal ids by row in memory and in a text file, with a line such as `7#3,5` for each row.
 * The file is read at the first access; additions then stay in memory until SaveData writes the
 * whole map.
 */
#include "game/data/player/cards/MiniOpenMedalInfo.h"

#include <algorithm>

#include "engine/values/Format.h"
#include "engine/values/Strings.h"
#include "game/data/player/MarkFile.h"

namespace velumen {
namespace {
constexpr char kFile[] = "/medal.sh";
}

void MiniOpenMedalInfo::AddData(int row_id, std::span<const MedalId> medal_ids) {
  std::vector<int>& medals = Loaded()[row_id];
  for (const MedalId id : medal_ids) {
    if (std::ranges::find(medals, ToInt(id)) == medals.end()) medals.push_back(ToInt(id));
  }
}

void MiniOpenMedalInfo::SaveData() {
  std::string text;
  // Going through Loaded means that a save before any other access writes the file's rows back
  // instead of emptying it.
  for (const auto& [row_id, medals] : Loaded()) text += Format("{0}#{1}\n", row_id, Join(medals, ","));
  WriteMarkFile(kFile, std::move(text));
}

OrderedMap<int, std::vector<int>>& MiniOpenMedalInfo::Loaded() {
  if (std::exchange(isLoaded, true)) return dict;
  for (const MarkLine& line : ReadMarkFile(kFile).value_or(std::vector<MarkLine>())) {
    if (!line.lists[0].empty()) dict[line.id] = line.lists[0];
  }
  return dict;
}

void MiniOpenMedalInfo::Delete() {
  RemoveMarkFile(kFile);
  *this = {};
}

}  // namespace velumen
