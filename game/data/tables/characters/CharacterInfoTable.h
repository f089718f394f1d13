#pragma once

#include "game/data/CharaId.h"
#include "game/data/KuniType.h"
#include "game/data/tables/Table.h"

namespace velumen {

/// The profiles of the characters.
class CharacterInfoTable {
 public:
  static constexpr int kIndex = 2;

  struct CharacterInfo {
    CharaId id{};
    std::string chara_name;
    std::string chara_last_name;
    KuniType kuni{};
    std::string cv;  ///< the voice actor
    std::string magic_material;
    std::string heigth;  ///< as it is shown
    std::string birth_day;
    std::string profile;
    std::string romaji_name;     ///< in Latin letters
    bool sub_chara_flg = false;  ///< a supporting character
    int height2 = 0;             ///< as a number
    std::string special_skill;
  };

  void Read(const CSV& csv);

  /// A character that the table lacks is a fatal error, and gives the empty row. So does nobody, as the card
  /// that no table knows yet, without an error.
  const CharacterInfo& GetCharaInfo(CharaId id) const;
  /// Those that filters offer under a country. A supporting character stands under `event_`, once one of its
  /// cards is released.
  std::vector<CharaId> GetCharaIdByKuni(KuniType kuni) const;
  static bool IsMainChara(CharaId id) { return ToInt(id) >= 1 && ToInt(id) <= kMainCharaCount; }

 private:
  RowMap<CharaId, CharacterInfo> rows;
};

namespace DataManager {
inline const CharacterInfoTable& chara_info_table() { return Table<CharacterInfoTable>(); }
}  // namespace DataManager

/// The countries of the wizards.
inline constexpr KuniType kWizardCountries[] = {KuniType::central, KuniType::north, KuniType::east,
                                                KuniType::west, KuniType::south};
/// The wizards of a country, without its supporting characters.
std::vector<CharaId> WizardsOf(KuniType country);

}  // namespace velumen
