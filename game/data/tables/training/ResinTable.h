#pragma once

#include "engine/base/Vec2.h"
#include "game/data/CharaId.h"
#include "game/data/KuniType.h"
#include "game/data/TrainingKinds.h"
#include "game/data/tables/Table.h"

namespace velumen {

enum class ResinType : int { main = 1, event_, tutorial, main_inactive, magical_house_garden };

/// The training spots (resin).
class ResinTable {
 public:
  static constexpr int kIndex = 34;

  struct Info {
    ResinId id{};
    std::string name;
    KuniType country{};
    ResinType type{};
    int tp_cost = 0;
    std::string bg_name;
    DateTime start;
    DateTime finish;
    int heal_iku_stamina = 0;
    int heal_iku_hurt = 0;
    DropGroupId drop_groupID{};
    int _prob_N = 0;
    int _prob_R = 0;
    PointRewardGroupID reward_group_id{};
    SpecialCommandId special_command_id{};
    std::vector<CharaId> ban_chara;  ///< who may not take part
    std::vector<CardId> ban_card;
    std::vector<int> _resin_main_epi;
    std::vector<int> resin_sub_epi;
    Vec2 coord;  ///< on the map
    CharaId chara_id{};
    int key_rank = 0;              ///< the player's rank that opens it
    int special_command_hint = 0;  ///< the number of its help slides
    std::string special_command_name;

    // The chances of a normal and of a rare drop, and the main episodes, with the overrides now in force.
    int prob_N() const;
    int prob_R() const;
    std::vector<int> resin_main_epi() const;

    bool IsStartRelease() const;
    bool IsEndRelease() const;
  };

  void Read(const CSV& csv);

  const Info& GetInfo(ResinId id) const;
  const RowMap<ResinId, Info>& GetAllResinData() const { return rows; }
  /// Those that are open now.
  std::vector<Info> GetReleasedResinInfosInCountry(KuniType country) const;
  bool IsStartReleaseResin(ResinId id) const { return GetInfo(id).IsStartRelease(); }
  bool IsEndReleaseResin(ResinId id) const { return GetInfo(id).IsEndRelease(); }

 private:
  RowMap<ResinId, Info> rows;
};

namespace DataManager {
inline const ResinTable& resin_table() { return Table<ResinTable>(); }
}  // namespace DataManager

}  // namespace velumen
