#pragma once

#include <string>
#include <string_view>
#include <tuple>
#include <vector>

#include "engine/values/OrderedMap.h"
#include "game/data/DataManager.h"
#include "game/data/filters/Flags.h"
#include "game/data/filters/SortKinds.h"
#include "game/data/player/cards/MyCard.h"
#include "game/data/tables/cards/CharacterCardTable.h"

namespace velumen {

/// How the lists of partner cards are filtered (shibori) and sorted. Each list has settings of its own, in a
/// file of its own. A switch named `…_subete` means "all": while it is on, its ticks restrict nothing.
struct ShiboriInfo {
  bool jun_direction = true;  ///< descending
  SortType type_sort = SortType::none;
  SortBonus bonus_sort = SortBonus::none;  ///< if set, it sorts in place of `type_sort`
  bool rarity_subete = true;
  Flags<4> rarity_shibori;
  bool kuni_subete = true;  ///< for countries and characters together
  Flags<6> kuni_shibori;
  OnlyOrWithout favorite_shibori;
  bool skill_subete = true;
  Flags<10> skill_shibori;
  Flags<22> chara_shibori;
  bool attribute_subete = true;
  Flags<5> attribute_shibori;
  bool tokusei_subete = true;
  OrderedMap<CharacteristicId, bool> tokusei_shibori;  ///< single traits
  Flags<6> tokusei_type_subete;                        ///< all traits of a colour
  std::string free_word_shibori;                       ///< searched in the descriptions of skills
  OnlyOrWithout tokkou_shibori;                        ///< a bonus in the current event

  KyaraViewMode actual_view = KyaraViewMode::ichiran;
  bool shibori_check = false;  ///< something is filtered; call `SetShiboriCheck` after a change

  /// What is saved.
  auto Fields() {
    return std::tie(jun_direction, type_sort, bonus_sort, rarity_subete, rarity_shibori, kuni_subete,
                    kuni_shibori, favorite_shibori, skill_subete, skill_shibori, chara_shibori,
                    attribute_subete, attribute_shibori, tokusei_subete, tokusei_shibori, tokusei_type_subete,
                    free_word_shibori, tokkou_shibori);
  }

  /// Takes up the saved settings of a list, or its defaults.
  void SetView(KyaraViewMode view);
  void LoadShibori();
  /// Into the file of this one's view.
  void SaveShibori(const ShiboriInfo& info) const;
  /// Within the player's data folder.
  static std::string_view GetPath(KyaraViewMode view);
  static void DeleteShiboriInfo();

  /// Takes all ticks away; the sort stays.
  void ShiboriKomiReset();
  void SetDefaultValue(KyaraViewMode view);
  void SetShiboriCheck();
  bool IsSkillTypeShibori() const { return skill_shibori.Any(); }

  /// The cards that pass, in their order.
  MyCard::List SortInfo(MyCard::List cards) const;

  /// The traits that a card gives, and the skills that it has, at a level.
  static std::vector<CharacteristicId> GetTokuseiList(const CharacterCardTable::Info& card, int level);
  static std::vector<IkuSkillId> GetSkillList(const CharacterCardTable::Info& card, int level);
  /// Each of those with its own level.
  static OrderedMap<IkuSkillId, int> GetSkillLevels(const CharacterCardTable::Info& card, int level);
};

namespace DataManager {
inline ShiboriInfo& shibori_info() { return Record<ShiboriInfo>(); }
}  // namespace DataManager

}  // namespace velumen
