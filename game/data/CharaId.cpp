/*
 * Finds the name that a character's files begin with, first from the card table, then from a fixed
 * list.
 */
#include "game/data/CharaId.h"

#include <iterator>

#include "game/data/tables/cards/CharacterCardTable.h"

namespace velumen {

std::string NameKey(CharaId id) {
  for (const auto& card : DataManager::character_card_table().GetCardDatabyCharaId(id)) {
    // The first card with a name decides: "nora_01" would give "nora", and a name without '_' is
    // kept whole.
    if (!card.live2d_name.empty()) return card.live2d_name.substr(0, card.live2d_name.find('_'));
  }
  // Indexed by the id's number, so the order must match `CharaId`.
  static constexpr const char* kNames[] = {
      "none",    "isetin",   "roland", "beni",    "odwin",   "nora",    "noen",  "sera",   "hoglen", "sifrin",
      "ruoting", "qingtang", "alu",    "yunshan", "violet",  "duranti", "coli",  "pedora", "tasia",  "samir",
      "milaho",  "urda",     "sage",   "sage2",   "glenway", "tiko",    "oroma", "watsan"};
  const int number = static_cast<int>(id);
  return number >= 0 && number < std::ssize(kNames) ? kNames[number] : std::to_string(number);
}

}  // namespace velumen
