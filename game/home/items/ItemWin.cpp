/*
 * Fills the item box with the items the player holds under the chosen tab. `Init` opens the first
 * tab through `OnTabButton`, which records `activeTab` before `ChangeTab` sizes and fills the
 * list. A tapped row opens its description, and the closing of that leads back to
 * `UpdateItemCounts`, which works from `activeTab` and the current `my_item`. Each row looks up
 * its own count and end time from its id.
 */
#include "game/home/items/ItemWin.h"

#include "engine/text/Label.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/core/words/Deadline.h"
#include "game/data/player/MyItem.h"
#include "game/home/items/ItemDescription.h"
#include "game/resources/scenes/LeadTo.h"
#include "game/ui/buttons/Tabs.h"
#include "game/ui/items/PresentItem.h"
#include "game/ui/lists/CellList.h"

namespace velumen {
namespace {

const Registered<ItemWin, RewardItem_Data> registered;

/// Up to this id the plain items are currencies, which the bars show.
constexpr ItemID kLastUnshown{9};

/// Also those of which none is left.
std::vector<ItemInfo> ItemsOf(ItemTab tab) {
  // The currency test concerns the type `normal` alone: an id of 5 is kept under another type,
  // though it is below the limit.
  std::vector<ItemInfo> items;
  for (const ItemType type : DataManager::item_type_table().GetItemTypeListByTab(tab)) {
    for (const ItemInfo& item : DataManager::my_item().GetItemByType(type)) {
      if (type != ItemType::normal || item.id > kLastUnshown) items.push_back(item);
    }
  }
  return items;
}

std::vector<ItemID> HeldAmong(const std::vector<ItemInfo>& items) {
  std::vector<ItemID> held;
  for (const ItemInfo& item : items) {
    if (item.count > 0) held.push_back(item.id);
  }
  return held;
}

bool IsIndoorTrainingLocked() { return TutorialUtil::NeedKobetsuTutorial(KobetsuType::Mission); }

}  // namespace

void RewardItem_Data::Show(ItemID id) {
  const ItemInfo held = DataManager::my_item().GetInfo(id);
  item->Init(DataManager::GetRewardInfoSpriteNames({RewardType::item, ToInt(id)}), held.count);
  Item_Use_LimitObj->SetText(
      UntilText("HOME_GAME_MENU_REWARD_ITEM_USE_LIMIT_DATE", held.end_time, "yyyy/MM/dd"));
}

void ItemWin::Init() {
  indoorTrainingButtonMask->SetActive(IsIndoorTrainingLocked());
  OnTabButton(0);
}

void ItemWin::OnTabButton(int tabId) {
  // Buttons count from 0 and tabs from 1, so button 4 gives the tab of value 5.
  const auto tab = static_cast<ItemTab>(tabId + 1);
  // The exchange stores the new tab and yields the old one, so a second tap on the open tab
  // changes nothing.
  if (std::exchange(activeTab, tab) == tab) return;
  ChooseTab(tabImages, tabId);
  ChangeTab(tab);
}

void ItemWin::ChangeTab(ItemTab tab) {
  const bool leads_indoors = tab == ItemTab::ikusei || tab == ItemTab::mission;
  indoorTrainingButton->SetActive(leads_indoors);
  list->Node().place.SetHeight(listHeight - (leads_indoors ? *buttonRoom : 0));

  list->Show<RewardItem_Data>(HeldAmong(ItemsOf(tab)), {this, &ItemWin::OpenDescription});
}

void ItemWin::OpenDescription(ItemID id) {
  Instantiate<ItemDescription>(&Node())->Init(id, {this, &ItemWin::UpdateItemCounts});
}

// The ids are gathered anew, so an item whose count has fallen to 0 drops out.
void ItemWin::UpdateItemCounts() { list->Change(HeldAmong(ItemsOf(activeTab))); }

void ItemWin::OnIndoorTrainiingButton() { IsIndoorTrainingLocked() ? LeadTo::House() : LeadTo::Workshop(); }

}  // namespace velumen
