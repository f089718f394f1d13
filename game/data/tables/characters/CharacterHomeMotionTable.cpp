/*
 * Groups poses by the voice name in column 0, by which they are looked up.
 */
#include "game/data/tables/characters/CharacterHomeMotionTable.h"

namespace velumen {
namespace {

const RegisterTable<CharacterHomeMotionTable> registered;

}  // namespace

void CharacterHomeMotionTable::Read(const CSV& csv) {
  // The name serves only as the key and is not copied into the row.
  rows.Read(csv.Enabled(1), KeyAt{0}, [](SingleRow row) {
    return Info{
        .start_time = row[2],
        .body = row[3],
        .face = row[4],
        .tere = row[5],
    };
  });
}

std::span<const CharacterHomeMotionTable::Info> CharacterHomeMotionTable::GetInfoList(
    std::string_view voice_name) const {
  return rows.Get(voice_name);
}

}  // namespace velumen
