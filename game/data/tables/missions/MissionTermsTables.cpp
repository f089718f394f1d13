#include "game/data/tables/missions/MissionTermsTables.h"

namespace velumen {
namespace {

const RegisterTable<MissionCharacterTermsTable> registered_mission_character_terms;
const RegisterTable<MissionCharacterCharacteristicTermsTable>
    registered_mission_character_characteristic_terms;

}  // namespace

void MissionCharacterTermsTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(1), KeyAt{0}, Repeated::FirstWins, [](SingleRow row) {
    return Info{
        .id = row[0],
        .p_min = row[2],
        .p_max = row[3],
        .description = row[6],
    };
  });
}

const MissionCharacterTermsTable::Info& MissionCharacterTermsTable::GetInfo(MissionCharaId id) const {
  return rows.Get(id);
}

void MissionCharacterCharacteristicTermsTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(1), KeyAt{2}, [](SingleRow row) {
    return Info{
        .id = row[2],
        .request = row[3],
        .characteristic_id = row[4],
        .point = row[5],
    };
  });
}

std::span<const MissionCharacterCharacteristicTermsTable::Info>
MissionCharacterCharacteristicTermsTable::GetInfoList(MissionCharaId id) const {
  return rows.Get(id);
}

}  // namespace velumen
