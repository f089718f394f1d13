#pragma once

// What the queue of notices tells of the tower.

#include <optional>
#include <vector>

#include "game/data/DataManager.h"
#include "game/data/RewardInfo.h"
#include "game/ui/notices/NoticeWindow.h"

namespace velumen {

class CanvasGroup;
class CellList;
class Image;
class Json;
class Label;
class PresentItem;
class RewardLight;

/// What the parties brought that were still out when the tower closed, until the player has been told.
class RovoraExploreRewardTable {
 public:
  struct Info {
    int userRankExp = 0;
    int rovoraKeyCount = 0;
    RewardInfo exchangeRewardItem;  ///< what those keys were turned into
    std::vector<RewardInfo> dropItems;
  };

  RovoraExploreRewardTable() = default;
  explicit RovoraExploreRewardTable(const Json& results);

  const std::vector<Info>& GetRovoraExploreReward() const { return list; }
  Info Sum() const;
  void ClearRovoraExploreReward() { list.clear(); }

 private:
  std::vector<Info> list;
};

namespace DataManager {
inline RovoraExploreRewardTable& rovoraExploreEewardTable() { return Record<RovoraExploreRewardTable>(); }
}  // namespace DataManager

class ReceivingTowerRewardsPopup : public NoticeWindow {
 public:
  /// The player's rank has their experience already.
  void Initialized(RovoraExploreRewardTable::Info brought, Callback<> closeAction);

 private:
  void ShowExp(int exp);
  void FlashRankUp();

  Link<Label> getUserExp{this, "getUserExp"}, userRank{this, "userRank"}, expRemaining{this, "expRemaining"};
  Link<Label> exchangeItemName{this, "exchangeItemName"};
  Link<Image> expBar{this, "fill"};
  Link<CanvasGroup> rankUp{this, "rankUp"};
  Link<CellList> rewards{this, "rewards"};
  Link<PresentItem> keysBefore{this, "keysBefore"}, keysAfter{this, "keysAfter"};
  bool is_rank_up_due = false;
};

class RovoraTaskReceivedWindow : public NoticeWindow {
 public:
  void Init(int tab, const std::string& task_text, std::optional<int> reward_group_id,
            Callback<> closeCallback);

 private:
  Link<Label> titleText{this, "title"}, receivedText{this, "receivedText"};
  Link<RewardLight> prize{this, "prize"};
};

}  // namespace velumen
