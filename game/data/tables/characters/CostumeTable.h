/*
 * Declares the costume table, whose rows are grouped by character, and the accessor through which
 * other code reaches it.
 */
#pragma once

#include "game/data/CharaId.h"
#include "game/data/tables/Table.h"

namespace velumen {

/// The costumes of each character.
class CostumeTable {
 public:
  static constexpr int kIndex = 81;

  struct Info {
    CostumeId costume_id{};
    std::string live2d_name;
    int icon_id = 0;
    CharaId chara_id{};
  };

  void Read(const CSV& csv);

  std::span<const Info> GetInfoList(CharaId chara_id) const;
  int GetCostumeIconId(CharaId chara_id, CostumeId costume_id) const;
  bool IsCostumeData(CharaId chara_id, CostumeId costume_id) const;

 private:
  RowGroups<CharaId, Info> rows;
  // Tells a table that was not read yet from a character without costumes; GetInfoList checks it.
  bool loaded = false;
};

namespace DataManager {
inline const CostumeTable& costume_table() { return Table<CostumeTable>(); }
}  // namespace DataManager

}  // namespace velumen
