/*
 * Shows the rewards of the stamp rally in two windows: a list of entries with what each one gives,
 * and a notice of the stamps just earned by reading stories. For the notice,
 * CheckStoryStampRallyReward takes the waiting ids, Init gathers their rewards into one group and
 * keeps the part, and GoStampRallyPage opens the rally at that part.
 */
#include "game/event/stamps/StampRallyRewardWindows.h"

#include "engine/text/Label.h"
#include "game/data/player/events/StampRallyInfo.h"
#include "game/data/tables/rewards/RewardGroupTable.h"
#include "game/event/pieces/EventPieces.h"
#include "game/event/stamps/StampRallyTables.h"
#include "game/home/HomeSceneController.h"
#include "game/resources/language/Localized.h"
#include "game/ui/items/RewardCells.h"
#include "game/ui/lists/CellList.h"

namespace velumen {
namespace {

void ShowStampReward(const RewardInfo& reward, const Ref<Object>& parent) {
  // Emptied first, so that a place filled a second time does not hold two icons.
  DestroyChildrenOf(parent);
  const Ref<PresentItem> icon = DataManager::GetSingleRewardItem(reward, parent);
  if (reward.type == RewardType::title) icon->DontTap();
}

}  // namespace

// One row of the reward list, with a fixed set of slots. With three slots and two rewards the
// third slot is hidden; the loop runs over the slots, so their number is the limit of what a row
// can show.
class StampRallyRewardGroupView : public Component {
 public:
  void Show(const StampRallyRewardWindow::Entry& entry) {
    title->SetText(entry.title);
    mask->SetActive(entry.obtained);
    for (std::size_t i = 0; i < slots.size(); ++i) {
      slots[i]->SetActive(i < entry.rewards.size());
      if (i >= entry.rewards.size()) continue;
      ShowStampReward(entry.rewards[i], slots[i]->Child("icon"));
      slots[i]
          ->Child("description")
          ->Find<Label>()
          ->SetText(DataManager::GetRewardInfoNameDesc(entry.rewards[i]).name);
      slots[i]->Child("getStamp")->SetActive(entry.obtained);
    }
  }

 private:
  Link<Label> title{this, "entryTitle"};
  Link<Object> mask{this, "mask"};
  Links<Object> slots{this, "slot"};
};

namespace {
const Registered<StampRallyRewardWindow, StampRallyRewardGroupView, StampRallyRewardReceiveWindow> registered;
}  // namespace

void StampRallyRewardWindow::Init(std::vector<Entry> entries) {
  list->Show<StampRallyRewardGroupView>(std::move(entries));
  Present();
}

void StampRallyRewardReceiveWindow::CheckStoryStampRallyReward(const Ref<Object>& parent) {
  // Taking the ids also empties the stored list, so the same stamps are not announced again at the
  // next check.
  const std::vector<int> stamps = std::exchange(DataManager::stamp_rally_info().storyReadStamps, {});
  if (!stamps.empty()) Instantiate<StampRallyRewardReceiveWindow>(parent)->Init(stamps);
}

void StampRallyRewardReceiveWindow::Init(const std::vector<int>& stamp_ids) {
  RewardGroup all;
  for (const int id : stamp_ids) {
    const StampRallyRewardTable::Info& stamp = DataManager::stampRallyRewardTable().GetInfo(id);
    std::ranges::copy(DataManager::reward_group_table().GetInfo(stamp.reward_group_id).info,
                      std::back_inserter(all.info));
    // The last stamp in the list decides which part the message names and which page is opened
    // later.
    openPartValue = stamp.part_id;
  }
  winDescription->SetText(Localized("HOME_GAME_STAMP_RALLY_RECEIVE_REWARD_MESSAGE", openPartValue));
  // Stamps are counted here, not rewards: one stamp with three rewards still gets the single
  // layout.
  const bool is_single = stamp_ids.size() == 1;
  singleLayout->SetActive(is_single);
  multipleList->Node().SetActive(!is_single);
  if (is_single) {
    DataManager::GetRewardItemList(all, singleItems);
  } else {
    multipleList->Show<Object>(all.info, [](Object& row, const RewardInfo& reward) {
      ShowStampReward(reward, row.Child("icon"));
      row.Child("rewardName")
          ->Find<Label>()
          ->SetText(Format("{0} × {1:#,0}", reward.GetName(), reward.count));
    });
  }
  Present();
}

void StampRallyRewardReceiveWindow::GoStampRallyPage() {
  // The rally opens from the callback given to Dismiss, and it needs the part that Init has
  // stored.
  Dismiss({this, [this] {
             HomeSceneController::Instance()->OpenStampRallyWindow("Story", openPartValue,
                                                                   /*forceReceivePage=*/false);
           }});
}

}  // namespace velumen
