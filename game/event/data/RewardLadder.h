#pragma once

#include <functional>
#include <map>
#include <vector>

#include "game/data/RewardInfo.h"
#include "game/data/tables/Table.h"

namespace velumen {

/// What an event gives at so many points, or votes.
struct LadderRung {
  int point = 0;
  RewardGroupId reward{};
  int event_scenario_id = 0;  ///< the story that it opens, or 0
};
/// From the lowest up.
using RewardLadder = std::vector<LadderRung>;

RewardLadder PointLadder();
RewardLadder VoteLadder();
/// Of a re-run that would be the player's `run`th: from the fifth on some rungs are left out.
RewardLadder ReplayLadder(MultipleReplayEventId id, int run);

/// The player has the first title or background among its rewards already, or its story where that is all.
bool SkipRewardItem(const LadderRung& rung);

using RungTest = std::function<bool(const LadderRung&)>;
/// The last rung that is reached, or passed over right behind those; -1 if there is none.
int GetNextGetItem(int count, const RewardLadder& ladder, const RungTest& skips = SkipRewardItem);
/// The rung to strive for. When all are reached it is the last; when all the rest are passed over, the
/// ladder's size.
int GetNextRewardGroupIdIndex(int point, const RewardLadder& ladder, const RungTest& skips = SkipRewardItem);

/// The ladders of the re-runs that a player can choose.
class MultipleReplayPointRewardTable {
 public:
  static constexpr int kIndex = 91;

  struct Info {
    std::vector<RewardGroupId> reward;
    std::vector<int> event_scenario_id;
    std::vector<int> reward_point;
    int scenario_count = 0;
    std::vector<int> hidden_flg;
  };

  void Read(const CSV& csv);

  const Info& GetRewardInfos(MultipleReplayEventId id) const;
  /// How many of its stories the player has opened.
  int GetHaveStoryCount(MultipleReplayEventId id) const;

 private:
  std::map<MultipleReplayEventId, Info> dict;
};

namespace DataManager {
inline const MultipleReplayPointRewardTable& multipleReplayPointRewardTable() {
  return Table<MultipleReplayPointRewardTable>();
}
}  // namespace DataManager

}  // namespace velumen
