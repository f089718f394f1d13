/*
 * Finds the voices a wizard can answer with by reading a text table that has a row for each wizard
 * and a cell for each voice. The position of a cell gives voice type and number through
 * kVoiceColumns, so both must keep the same eleven columns in the same order. The numbers in the
 * cells are the values of AccessType, and a change to that enum changes the meaning of the table.
 */
#include "game/house/room/RoomVoices.h"

#include <algorithm>

#include "engine/values/Strings.h"
#include "game/data/Ids.h"
#include "game/house/character/MagicalHouseLive2DController.h"

namespace velumen {
namespace {

/// Voice type and number of each column below.
constexpr std::pair<int, int> kVoiceColumns[] = {{64, 1}, {64, 2}, {65, 1}, {65, 2}, {66, 1}, {66, 2},
                                                 {67, 1}, {68, 1}, {68, 2}, {69, 1}, {70, 1}};

/// A row for each wizard. A cell has the `AccessType`s that the voice answers, and "+" if it raises.
constexpr const char* charaAccessList[kMainCharaCount] = {
    "1 + | 1 +   | 1 4 + | 1 4 + | 3 7    | 3 7 10 | 3 8    | 3 9  | 3     | 6 + | 2 +",
    "1 + | 1 6 + | 1 4 + | 1 4 + | 1 4 +  | 3 10   | 3 8 7  | 9    | 3 9   | 6 + | 2 +",
    "1 + | 1 +   | 1 4 + | 1 4 + | 3 7    | 3 7 10 | 3 8    | 3    | 9     | 6 + | 2 +",
    "1 + | 1 +   | 1 4 + | 1 4 + | 3 7 10 | 7      | 3 8    | 3    | 9     | 6 + | 2 +",
    "1 + | 1 +   | 4 +   | 1 4 + | 3      | 3 7 10 | 3 8    | 3    | 3 9   | 6 + | 2 +",
    "1 + | 1 +   | 4 +   | 1 4 + | 3 10   | 3 7    | 3 8    | 3    | 3 9   | 6 + | 2 +",
    "1 + | 1 +   | 4 +   | 1 4 + | 7 10   | 3 7    | 3 8    | 3    | 9     | 6 + | 2 +",
    "1 + | 1 +   | 1 4 + | 1 4 + | 3 7 10 | 3 7    | 3 8    | 3    | 9     | 6 + | 2 +",
    "1 + | 1 +   | 1 4 + | 1 4 + | 3 7 10 | 3 7    | 3 8    | 3    | 3 9   | 6 + | 2 +",
    "1 + | 1 +   | 1 4 + | 1 4 + | 3 10   | 3 7    | 3 8    | 9    | 3     | 6 + | 2 +",
    "1 + | 1 +   | 1 4 + | 1 4 + | 3 7 10 | 3 7    | 3 8    | 9    | 3     | 6 + | 2 +",
    "1 + | 1 +   | 1 4 + | 1 4 + | 3 10   | 1 +    | 3 8 7  | 9    | 3     | 6 + | 2 +",
    "1 + | 1 +   | 1 4 + | 1 4 + | 3 10   | 7      | 3 8    | 3 9  | 3     | 6 + | 2 +",
    "1 + | 1 +   | 1 4 + | 1 4 + | 1 +    | 3 7    | 3 8    | 3 9  | 3 10  | 6 + | 2 +",
    "1 + | 1 +   | 1 4 + | 1 4 + | 3 7    | 9      | 3 8 10 | 3    | 3     | 6 + | 2 +",
    "1 + | 1 +   | 4 +   | 1 4 + | 3      | 3 7 +  | 8      | 3 10 | 3 9 7 | 6 + | 2 +",
    "1 + | 1 +   | 1 4 + | 1 4 + | 3 7 10 | 1 +    | 3 8    | 1 +  | 9     | 6 + | 2 +",
    "1 + | 1 +   | 1 4 + | 1 4 + | 4 +    | 9      | 3 8    | 10   | 3 7   | 6 + | 2 +",
    "1 + | 1 +   | 4 +   | 1 4 + | 1 +    | 10     | 3 8 7  | 9    | 3     | 6 + | 2 +",
    "1 + | 1 +   | 1 +   | 4 +   | 3      | 3 7    | 3 8    | 9    | 3 10  | 6 + | 2 +",
    "1 + | 1 +   | 4 +   | 1 4 + | 3 7    | 3 10   | 3 8    | 3    | 9     | 6 + | 2 +",
};

}  // namespace

std::vector<RoomVoice> RoomVoicesFor(CharaId chara, bool adult, const std::vector<AccessType>& accesses) {
  const bool is_twin = chara == CharaId::nora || chara == CharaId::noen;
  // Keeps the row index below within the table, as ids start at 1 and rows at 0.
  if (ToInt(chara) < 1 || ToInt(chara) > kMainCharaCount || (adult && !is_twin)) return {};

  std::vector<RoomVoice> voices;
  for (int column = 0; const std::string_view cell : Split(charaAccessList[ToInt(chara) - 1], '|')) {
    // Counted up for each cell, also for those without a match, so the pair always belongs to the
    // cell being read.
    const auto [type, number] = kVoiceColumns[column++];
    for (const std::string_view word : Words(cell)) {
      // "+" is passed over before ParseInt, since it is a mark and no number. For wizard 16 and
      // Flick, the cell "3 7 +" matches on 3 and gives voice 66_2 as one that raises. TapOtherFoot
      // and NadeHead together match "1 4 +" twice and add the voice twice, while the same access
      // listed twice in `accesses` adds it once.
      if (word != "+" && std::ranges::count(accesses, AccessType{ParseInt(word)}))
        voices.push_back({HouseVoiceName(chara, VoiceType{type}, number, adult), Contains(cell, "+")});
    }
  }
  return voices;
}

}  // namespace velumen
