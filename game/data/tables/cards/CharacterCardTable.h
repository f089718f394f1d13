#pragma once

#include "game/data/CharaId.h"
#include "game/data/KuniType.h"
#include "game/data/Rarity.h"
#include "game/data/tables/Table.h"

namespace velumen {

enum class CardAttribute : int { passion = 1, happy, relax, cool, pride };

/// How a card's art is shown: still, as a film, or with an effect.
enum class CardVisualType : int { Illust, Animation, Effect };

/// The partner cards. Every look-up leaves out those that are not released yet.
class CharacterCardTable {
 public:
  static constexpr int kIndex = 7;

  struct Info {
    CardId id{};
    std::string name;
    CharaId chara_id{};
    Rarity rarity = Rarity::n;
    KuniType kuni{};
    std::vector<IkuSkillId> skill_id;  ///< the training skills that it has from level 1
    int effective_skill = 0;
    int max_level = 0;  ///< before limit breaks
    int release = 0;    ///< the number of limit breaks; each adds 5 levels
    // The range of each of the five training (iku) parameters: at level 1, and at the final level.
    std::vector<int> first_iku_MIN;
    std::vector<int> first_iku_MAX;
    std::vector<int> limit_iku_MIN;
    std::vector<int> limit_iku_MAX;
    std::vector<int> bonus_rate;
    std::vector<int> commu_level_prob;
    int base_sugar = 0;  ///< for parting with it
    std::string live2d_name;
    CardAttribute attribute{};
    bool ban_scenario_card_flag = false;  ///< it cannot lead a training party
    bool adult_flag = false;
    DateTime start_time;
    int position_y = 0;
    CardVisualType cardVisualType{};
    int home_position_size = 100;  ///< of its film on the home screen, in percent
    int home_position_x = 0;
    int home_position_y = 0;
    int serif_position = 0;  ///< 1 puts the speech bubble in its other place
  };

  void Read(const CSV& csv);

  const Info& GetInfo(CardId id) const;
  std::vector<Info> GetCardDatabyCharaId(CharaId id) const;
  std::vector<CardId> GetInfoList() const;
  int GetInfoCount() const;
  int GetBiggestCardId() const;

 private:
  RowMap<CardId, Info> rows;
};

namespace DataManager {
inline const CharacterCardTable& character_card_table() { return Table<CharacterCardTable>(); }
}  // namespace DataManager

}  // namespace velumen
