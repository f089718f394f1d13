/*
 * Rebuilds the two party lists from the events of the home answer; the started flags, the
 * continuous party and the rest stay as they are.
 */
#include "game/data/player/events/TowerMinis.h"

#include "game/data/AnswerReaders.h"
#include "game/data/LooseJson.h"

namespace velumen {

void TowerMinis::ReadParties(const Json& home_answer) {
  explorers.clear();
  dungeon_party.clear();
  for (const Json& event : DataManager::OptionalItems(home_answer, "events")) {
    for (const int row_id : OptionalLooseInts(event, "rovora_dungeon_party")) dungeon_party.push_back(row_id);
    for (const Json& party : DataManager::OptionalItems(event, "rovora_explore_party")) {
      // Parties aren't kept apart: {1, 2} and {3} become 1, 2, 3.
      for (const int row_id : OptionalLooseInts(party, "party_chars")) explorers.push_back(row_id);
    }
  }
}

}  // namespace velumen
