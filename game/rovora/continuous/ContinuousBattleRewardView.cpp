/*
 * Fills the continuous battle's page in the event's reward window. The page takes the event's
 * rewards from the table, sorts them and gives them to the list, with RovoraEventRewardContent as
 * the cell that draws a row. The ids in dungeonAcquiredRewardIds decide both the order on the page
 * and the mark on a cell, so both follow the player's record at the moment of showing.
 */
#include <algorithm>

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/data/player/events/EventInfo.h"
#include "game/data/tables/rewards/RewardGroupTable.h"
#include "game/event/screen/EventTopViewBase.h"
#include "game/rovora/continuous/RovoraBattleInfo.h"
#include "game/rovora/tables/DungeonTables.h"
#include "game/ui/items/RewardCells.h"
#include "game/ui/lists/CellList.h"

namespace velumen {
namespace {

bool IsDungeonRewardReceived(const DungeonReward::Info& row) {
  return std::ranges::count(DataManager::continuousBattleInfo().dungeonAcquiredRewardIds, row.id) > 0;
}

}  // namespace

/// One achievement of a continuous battle.
class RovoraEventRewardContent : public Component {
 public:
  void Show(const DungeonReward::Info& row) {
    constexpr float kItemScale = 0.78f, kItemWidth = 128, kItemGap = 8.81f, kMostWidth = 648;
    mainText->SetText(row.title);
    // The last row's items go first; otherwise they would stand beside the new ones when a cell is
    // shown again.
    for (const Ref<Object>& old : itemParent->Children()) old->Destroy();
    const RewardGroup rewards = DataManager::reward_group_table().GetInfo(row.reward_group_id);
    for (const Ref<PresentItem>& item : DataManager::GetRewardItemList(rewards, itemParent))
      item->Node().place.SetScale(kItemScale);
    const auto count = static_cast<float>(rewards.count());
    // There is one gap less than there are items: three take 3 * 136.81 - 8.81 = 401.62. Five
    // would take 675.24 and are held to 648; none gives -8.81, which becomes 0.
    itemParent->place.SetWidth(std::clamp(count * (kItemWidth + kItemGap) - kItemGap, 0.0f, kMostWidth));
    itemNameText->SetText(rewards.info.empty() ? "" : rewards.info.back().GetName());
    // No record holds the player's count, so the bar shows the goal.
    progressObject->SetActive(row.type == DungeonReward::Type::DungeonClearCount);
    progressText->SetText(Format("{0}/{0}", row.num));
    progressBar->SetFillAmount(row.num > 0 ? 1 : 0);
    maskObject->SetActive(IsDungeonRewardReceived(row));
  }

 private:
  Link<Label> mainText{this, "mainText"}, itemNameText{this, "itemNameText"},
      progressText{this, "progressText"};
  Link<Object> itemParent{this, "itemParent"}, progressObject{this, "progressObject"},
      maskObject{this, "contentMask"};
  Link<Image> progressBar{this, "fill"};
};

/// Their page in the event's reward window; those that were received come last.
class ContinuousBattleRewardView : public EventRewardPage {
 public:
  void InitEventPointReward() override {
    const auto all =
        DataManager::dungeonRewardTable().GetEventInfos(DataManager::event_info_list().GetEventId());
    // A copy, so that sorting leaves the table alone. The partition is stable: rows 1 to 8 with
    // all but 7 received come out as 7, 1, 2, 3, 4, 5, 6, 8.
    std::vector rows(all.begin(), all.end());
    std::ranges::stable_partition(rows, std::not_fn(IsDungeonRewardReceived));
    achievements->Show<RovoraEventRewardContent>(std::move(rows));
  }
  void ClearEventPointReward() override {
    achievements->Show<RovoraEventRewardContent>(std::vector<DungeonReward::Info>());
  }

 private:
  Link<CellList> achievements{this, "achievements"};
};

namespace {
const Registered<ContinuousBattleRewardView, RovoraEventRewardContent> registered;
}  // namespace

}  // namespace velumen
