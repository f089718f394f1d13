#pragma once

#include <array>
#include <string>
#include <string_view>
#include <tuple>
#include <utility>

#include "engine/values/OrderedMap.h"
#include "game/data/DataManager.h"
#include "game/data/filters/Flags.h"
#include "game/data/filters/SortKinds.h"
#include "game/data/player/cards/MyMini.h"
#include "game/data/tables/missions/MissionCharacterTable.h"

namespace velumen {

/// How the lists of mini characters are filtered and sorted. It works like `ShiboriInfo`.
struct MissionShibori {
  bool jun_direction = true;
  MissionSortType type_sort = MissionSortType::none;
  SortBonus bonus_sort = SortBonus::none;
  bool rarity_subete = true;
  Flags<4> rarity_shibori;
  bool kuni_subete = true;  ///< for countries and characters together
  Flags<5> kuni_shibori;
  OnlyOrWithout favorite_shibori;
  bool chara_subete = true;  ///< only `shibori_check` looks at it
  Flags<21> chara_shibori;
  bool position_subete = true;
  Flags<3> position_shibori;  ///< sky, land, sea: those that it has acquired
  bool tokusei_subete = true;
  OrderedMap<CharacteristicId, bool> tokusei_shibori;
  Flags<6> tokusei_type_subete;
  bool skill_subete = true;
  /// Skills that change parameters; help the party; hinder the rivals; ask for a country, a position, a
  /// trait, a character, a weather, a place; have another effect.
  Flags<10> skill_shibori;
  std::string free_word_shibori;
  OnlyOrWithout tokkou_shibori;
  IconDisplayType display_type = IconDisplayType::None;
  SortAddStatus sort_add_status = SortAddStatus::power;

  MissionViewMode actual_view{};
  bool shibori_check = false;

  auto Fields() {
    return std::tie(jun_direction, type_sort, bonus_sort, rarity_subete, rarity_shibori, kuni_subete,
                    kuni_shibori, favorite_shibori, chara_subete, chara_shibori, position_subete,
                    position_shibori, tokusei_subete, tokusei_shibori, tokusei_type_subete, skill_subete,
                    skill_shibori, free_word_shibori, tokkou_shibori, display_type, sort_add_status);
  }

  void LoadView(MissionViewMode view);
  void LoadShibori();
  void SaveShibori(const MissionShibori& info) const;
  static std::string_view GetPath(MissionViewMode view);
  /// The files of the tower's lists stay.
  static void DeleteShiboriInfo();

  void ShiborikomiReset();
  void SetDefaultValue(MissionViewMode view);
  void SetShiboriCheck();
  bool IsSkillTypeShibori() const { return skill_shibori.Any(); }

  MyMini::List SortInfo(MyMini::List minis) const;
  /// What stands below each of them, so that the sort can be followed.
  IconDisplayType ValueOfSort() const;

  /// The leader skill and the mission skill, each with its level. They may be the same skill.
  static std::array<std::pair<MissionSkillId, int>, 2> GetSkillDict(const MissionCharacterTable::Info& row,
                                                                    const MiniCopy& mini);
  /// By a skill's target; 1 is everybody.
  static bool IsSupportSkill(int target) {
    return target == 1 || (target >= 2 && target <= 9 && target % 2 == 0);
  }
  static bool IsEnemySkill(int target) { return target >= 1 && target <= 9 && target % 2 == 1; }
};

namespace DataManager {
inline MissionShibori& mission_shibori_info() { return Record<MissionShibori>(); }
}  // namespace DataManager

}  // namespace velumen
