/*
 * Reads the traits into a map by id and checks the release date at each look-up, so answers can
 * change while the game runs. The look-ups by type meet in the one that takes several types, and
 * sorting is a last step on its copy.
 */
#include "game/data/tables/cards/CharacteristicTable.h"

#include <algorithm>
#include <utility>

#include "game/data/tables/Period.h"
#include "game/data/tables/Search.h"

namespace velumen {
namespace {

const RegisterTable<CharacteristicTable> registered;

}  // namespace

void CharacteristicTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(1), KeyAt{0}, Repeated::Refused, [](SingleRow row) {
    return Info{
        .id = row[0],
        .name = row[2],
        .description = row[3],
        .type = row[4],
        .rank = row[5],
        .score = row[6],
        .give_parameter = row[7],
        .give_value = row[8],
        .hint_text = row[9],
        .search_flag = row[10].MayBeAbsent(),
        .start_time = row[11].Optional(),
    };
  });
}

const CharacteristicTable::Info& CharacteristicTable::GetInfo(CharacteristicId id) const {
  return IfReleased(rows.Get(id));
}

std::vector<CharacteristicTable::Info> CharacteristicTable::GetInfoList() const {
  return Where(rows, IsReleased);
}

std::vector<CharacteristicId> CharacteristicTable::GetAllId() const {
  return FieldWhere(rows, &Info::id, IsReleased);
}

std::vector<CharacteristicTable::Info> CharacteristicTable::GetInfoByType(CharacteristicType type) const {
  // The span covers the parameter itself, which outlives the inner call; the result holds copies.
  return GetInfoByType(std::span(&type, 1));
}

std::vector<CharacteristicTable::Info> CharacteristicTable::GetInfoByType(
    std::span<const CharacteristicType> types) const {
  // Each trait is tested once, so a type given twice adds nothing twice, and no types give no
  // traits.
  return Where(rows,
               [&](const Info& trait) { return std::ranges::count(types, trait.type) && IsReleased(trait); });
}

std::vector<CharacteristicTable::Info> CharacteristicTable::GetSortedInfoByType(
    CharacteristicType type) const {
  std::vector<Info> traits = GetInfoByType(type);
  // Ids are unique, so no two traits compare equal: rank 1 with ids 20 and 10 gives 10, 20.
  std::ranges::sort(traits, {}, [](const Info& trait) { return std::pair(trait.rank, trait.id); });
  return traits;
}

}  // namespace velumen
