/*
 * Fills the window of league prizes and switches between its two tabs. CreateRankingItems puts the
 * rows of both tabs into one scroll list and names each after its tab; OnTabButton then shows the
 * rows whose name matches. A row makes one item per prize, and prizes already received get a stamp
 * and a mask.
 */
#include "game/mission/top/LeagueItemWindow.h"

#include "engine/draw/Image.h"
#include "engine/lists/ScrollView.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/data/SageCrownColor.h"
#include "game/data/player/missions/SageLeagueStatusInfo.h"
#include "game/data/tables/missions/SageClassTable.h"
#include "game/data/tables/rewards/RewardGroupTable.h"
#include "game/mission/LeagueShare.h"
#include "game/ui/buttons/QxTabButton.h"
#include "game/ui/items/PresentItem.h"

namespace velumen {
namespace {

const Registered<LeagueItemWindow, LeagueRewardItemsController, MissionRewardItemController> registered;

constexpr int kReachedTab = 1, kWeeklyTab = 2;

}  // namespace

void LeagueItemWindow::CreateRankingItems() {
  const SageClassTable& classes = DataManager::sageClassTable();
  const int highest = ToInt(DataManager::sage_league_info().highest_class_ever);
  for (const int tab : {kReachedTab, kWeeklyTab}) {
    for (int number = 1; number <= kTopSageClass; ++number) {
      const RewardGroupId group = tab == kReachedTab ? classes.GetInfoAchieve(SageClass{number})
                                                     : classes.GetInfoWeekly(SageClass{number});
      const auto row = rankingItemObject.Make<LeagueRewardItemsController>(&scrollRect->Content());
      // The name is the row's only link to its tab. OnTabButton compares it with the tab number as
      // text, so a renamed row would vanish from both tabs.
      row->Node().name = std::to_string(tab);
      // Only the prizes for reaching a class can be marked as received. With 3 as the highest
      // class ever, classes 1 to 3 are stamped on tab 1 and none on tab 2.
      row->CreateRankingItem(DataManager::reward_group_table().GetInfo(group), number,
                             tab == kReachedTab && number <= highest);
    }
  }
  OnTabButton(kReachedTab);
  Present();
}

void LeagueItemWindow::OnTabButton(int tab) {
  // Stores the new tab and compares the old one in a single step. saveTabId starts at -1, so the
  // first call from CreateRankingItems gets through and hides the weekly rows.
  if (std::exchange(saveTabId, tab) == tab) return;
  for (int i = 0; i < std::ssize(tabButtons); ++i) tabButtons[i]->SetTab(i + 1 == tab);
  for (const Ref<Object>& row : scrollRect->Content().Children())
    row->SetActive(row->name == std::to_string(tab));
  attentionTextObj->SetActive(tab == kReachedTab);
  weeklyNote->SetActive(tab == kWeeklyTab);
  scrollRect->SetVerticalPosition(1);
}

void LeagueRewardItemsController::CreateRankingItem(const RewardGroup& group, int sage_class, bool received) {
  sageClassImage->SetColor(SageCrownColor(sage_class));
  titleRankText->SetText(std::to_string(sage_class));
  for (const RewardInfo& reward : group.info)
    rewardItemController.Make<MissionRewardItemController>(itemParent)->Init(reward, received);
}

void MissionRewardItemController::Init(const RewardInfo& reward, bool received) {
  item->Show(reward);
  // The count stands on a second line with its thousands grouped, so 1500 reads ×1,500.
  itemNameText->SetText(Format("{0}\n×{1:#,0}", reward.GetName(), reward.count));
  stampObj->SetActive(received);
  if (received) Instantiate<PresentItemMask>(&item->Node())->Init();
}

}  // namespace velumen
