#pragma once

#include "game/data/KuniType.h"
#include "game/data/tables/Table.h"

namespace velumen {

enum class MissionStageType : int { main = 1, special = 2 };

/// The stages of the missions. Which of them a player may enter is the server's to say.
class MissionStageTableP {
 public:
  static constexpr int kIndex = 42;

  struct Info {
    std::string name;
    MissionStageType type{};
    KuniType kuni{};
    DateTime open;
    DateTime end;
    std::vector<int> openDayIds;  ///< rows of `MissionStageOpenDay`
    std::string colorCode;
  };

  void Read(const CSV& csv);

  const Info& GetInfo(MissionStageId id) const;
  /// Whether a remaining time is shown for it: it has a period, or today is one of its open days.
  bool IsDayOfWeekSpecialStage(MissionStageId id) const;
  /// Until it closes: at its closing time of day, or at the end of its run of open days, or at its own end.
  static TimeSpan GetRemainingTime(const Info& stage);
  static std::string GetTimeText(const Info& stage);

 private:
  RowMap<MissionStageId, Info> rows;
};

/// The weekdays on which stages are open.
class MissionStageOpenDay {
 public:
  static constexpr int kIndex = 102;

  struct Info {
    std::vector<int> dayTypes;  ///< Sunday is 0
    DateTime openTime;
    DateTime endTime;  ///< if set, its time of day is when the stage closes
  };

  void Read(const CSV& csv);

  const RowMap<int, Info>& GetDic() const { return rows; }

 private:
  RowMap<int, Info> rows;
};

namespace DataManager {
inline const MissionStageTableP& mission_stage_table() { return Table<MissionStageTableP>(); }
inline const MissionStageOpenDay& mission_stage_open_day() { return Table<MissionStageOpenDay>(); }
}  // namespace DataManager

}  // namespace velumen
