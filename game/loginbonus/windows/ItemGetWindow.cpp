/*
 * Fills a window with what a bonus has given. Rewards of type none are dropped first, and the
 * number left decides what is switched on: the light for one, the list for more, neither for none.
 * A row of the list takes its picture, name and count from one shared method, which gets the form
 * of the text from its caller. A routine goes through `Shown`, which makes the window and passes
 * on the callback that ends the wait.
 */
#include "game/loginbonus/windows/ItemGetWindow.h"

#include <algorithm>

#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/data/RewardDisplay.h"
#include "game/loginbonus/Stagecraft.h"
#include "game/resources/sound/AudioManager.h"
#include "game/ui/items/PresentItem.h"
#include "game/ui/items/RewardLight.h"
#include "game/ui/lists/CellList.h"

namespace velumen {
namespace {

const Registered<ItemGetWindow, CommonItemSlot> registered;

constexpr char ITEM_NAME_TEXT[] = "{0} × <color=#FBCB78>{1:#,0}</color>",
               ITEM_NAME_TEXT_NORMAL[] = "{0} × {1:#,0}";
constexpr float kRowPitch = 120;
constexpr std::size_t maxWindowRewardCount = 5;

}  // namespace

void CommonItemSlot::Init(const RewardInfo& reward) { Fill(reward, ITEM_NAME_TEXT); }

void CommonItemSlot::InitOmikuhi(const RewardInfo& reward) { Fill(reward, ITEM_NAME_TEXT_NORMAL); }

void CommonItemSlot::Fill(const RewardInfo& reward, const char* form) {
  ShowAsPicture(icon, reward);
  icon->DisableCount();
  itemName_Count->SetText(Format(form, DataManager::GetRewardInfoNameDesc(reward).name, reward.count));
}

void ItemGetWindow::Init(Content content, Callback<> closed) {
  std::vector<RewardInfo>& rewards = content.rewards;
  // `content` came by value, so this leaves the caller's rewards alone. It has to come before the
  // counts below are read.
  std::erase_if(rewards, [](const RewardInfo& reward) { return reward.type == RewardType::none; });
  title->SetText(content.title);
  description->SetText(content.description);
  light->Node().SetActive(rewards.size() == 1);
  list->Node().SetActive(rewards.size() > 1);
  // Three rewards give a height of 360, and eight give 600, the height of five rows.
  list->Node().place.SetHeight(kRowPitch * std::min(rewards.size(), maxWindowRewardCount));
  Present(std::move(closed), CallsBack::AtOnce);
  if (rewards.size() == 1) light->Show(rewards[0], content.name);
  if (rewards.size() > 1)
    list->Show<CommonItemSlot>(rewards, [](CommonItemSlot& row, const RewardInfo& each) { row.Init(each); });
  AudioManager::Instance()->PlaySe(content.sound);
}

Called ItemGetWindow::Shown(Object& parent, Content content) {
  return Called([&](Callback<> closed) { Instantiate<ItemGetWindow>(&parent)->Init(content, closed); });
}

}  // namespace velumen
