/*
 * Groups rows by card, then by voice name; the columns after the name match those of
 * `CharacterHomeMotionTable`, moved by one.
 */
#include "game/data/tables/characters/CharacterHomeMotionOverrideTable.h"

namespace velumen {
namespace {

const RegisterTable<CharacterHomeMotionOverrideTable> registered;

}  // namespace

void CharacterHomeMotionOverrideTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(1), KeyAt{0}, KeyAt{2}, [](SingleRow row) {
    return Info{
        .start_time = row[3],
        .body = row[4],
        .face = row[5],
        .tere = row[6],
    };
  });
}

// The card's whole inner grouping is returned, for the caller to search by voice.
const CharacterHomeMotionOverrideTable::ByVoiceName& CharacterHomeMotionOverrideTable::GetInfoList(
    CardId card_id) const {
  return rows.Get(card_id);
}

}  // namespace velumen
