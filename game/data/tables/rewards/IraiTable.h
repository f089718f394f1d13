#pragma once

#include "game/data/IraiType.h"
#include "game/data/tables/Table.h"

namespace velumen {

/// A tab of the task window.
enum class IraiTab : int { daily = 1, weekly = 2, achieve = 3, event_ = 4, beginner = 6 };

/// The catalogue of tasks (irai).
class IraiTable {
 public:
  static constexpr int kIndex = 45;

  struct Info {
    std::string unique_id;  ///< the task's id and number, as in "12#3"
    std::string title;
    std::string description;
    int complete_count = 0;  ///< the progress that completes it
    int value = 0;           ///< what it is about: a spot, a stage …
    IraiTab tab{};
    IraiType type{};
    RewardGroupId _reward_group_id{};
    DateTime change_time;
    RewardGroupId after_reward_group_id{};
    int parent_id = 0;

    /// The reward that it gives now.
    RewardGroupId reward_group_id() const;
  };

  void Read(const CSV& csv);

  const Info& GetInfo(std::string_view unique_id) const;
  /// The unique ids of a parent task's children.
  std::vector<std::string> GetChildTaskInfoList(int parent_id) const;

 private:
  RowMap<std::string, Info> rows;
};

namespace DataManager {
inline const IraiTable& irai_table() { return Table<IraiTable>(); }
}  // namespace DataManager

}  // namespace velumen
