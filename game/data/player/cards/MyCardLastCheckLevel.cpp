/*
 * Keeps the last seen level by row id in a map and in a file with lines such as `1001#30`. Without
 * a file, Load takes the levels of the held cards, so these must be there first. GetLastCheckLevel
 * reads only the map and relies on an earlier Load.
 */
#include "game/data/player/cards/MyCardLastCheckLevel.h"

#include "engine/values/Format.h"
#include "game/data/player/MarkFile.h"
#include "game/data/player/cards/MyCard.h"

namespace velumen {
namespace {
constexpr char kLevelsFile[] = "/card_lv.sh";
}

void MyCardLastCheckLevel::Load() {
  if (std::exchange(isLoaded, true)) return;
  if (const auto lines = ReadMarkFile(kLevelsFile)) {
    for (const MarkLine& line : *lines) {
      // A line that does not have exactly one level is passed over.
      if (line.lists[0].size() == 1) check_level[line.id] = line.lists[0][0];
    }
    return;
  }
  for (const auto& card : DataManager::my_card().GetAll()) check_level[card->row_id] = card->level;
  SaveLocalFile();
}

void MyCardLastCheckLevel::Save(int row_id, int level) {
  Load();  // or this one line would replace the file
  check_level[row_id] = level;
  SaveLocalFile();
}

void MyCardLastCheckLevel::SaveLocalFile() const {
  std::string text;
  for (const auto& [row_id, level] : check_level) text += Format("{0}#{1}\n", row_id, level);
  WriteMarkFile(kLevelsFile, std::move(text));
}

void MyCardLastCheckLevel::Delete() {
  RemoveMarkFile(kLevelsFile);
  *this = {};
}

}  // namespace velumen
