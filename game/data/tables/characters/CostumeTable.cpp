/*
 * Loads the costumes and looks them up by character first and costume second. The groups go by the
 * character in column 4, not by the costume id in column 0, so each query needs the character.
 */
#include "game/data/tables/characters/CostumeTable.h"

#include "engine/base/Log.h"
#include "game/data/tables/Search.h"

namespace velumen {
namespace {

const RegisterTable<CostumeTable> registered;

}  // namespace

void CostumeTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(1), KeyAt{4}, [](SingleRow row) {
    return Info{
        .costume_id = row[0],
        .live2d_name = row[2],
        .icon_id = row[3],
        .chara_id = row[4],
    };
  });
  // Set last, once the rows are in place.
  loaded = true;
}

// Asking before Read is logged as an error but still answered, from rows that are not filled yet.
std::span<const CostumeTable::Info> CostumeTable::GetInfoList(CharaId chara_id) const {
  if (!loaded) log::Error("多分 CostumeTable がまだ入ってない");
  return rows.Get(chara_id);
}

int CostumeTable::GetCostumeIconId(CharaId chara_id, CostumeId costume_id) const {
  return FirstWhere(rows.Get(chara_id), Is(&Info::costume_id, costume_id)).icon_id;
}

bool CostumeTable::IsCostumeData(CharaId chara_id, CostumeId costume_id) const {
  return AnyWhere(rows.Get(chara_id), Is(&Info::costume_id, costume_id));
}

}  // namespace velumen
