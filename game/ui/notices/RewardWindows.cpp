/*
 * Fills notices about titles, score rewards, exchanged items and returned story costs, then hands
 * each to `Present` together with the caller's callback. Names come from the data tables, and a
 * plain item id with a count is first wrapped into a `RewardInfo` so that the same `PresentItem`
 * cell can show it. `Present` is the last step of each `Init`, after the labels and cells have
 * their contents.
 */
#include "game/ui/notices/RewardWindows.h"

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "engine/values/Strings.h"
#include "game/core/words/ResourceNames.h"
#include "game/data/tables/rewards/ItemTable.h"
#include "game/data/tables/rewards/RewardGroupTable.h"
#include "game/data/tables/rewards/ShouguoTable.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/resources/sound/AudioManager.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/items/PresentItem.h"

namespace velumen {
namespace {

const Registered<ShougouGettingWindow, ResinHighScoreRewardWindow, ExchangeItemWindow,
                 MainScenarioCompensationConfirmWindow>
    registered;

constexpr const char* kNameAndCount = "{0} ×{1:#,0}";
constexpr ItemID kFreeManaStone{2}, kEventKey{16}, kAnyPremiumStone{20000};

RewardInfo SoMany(ItemID id, int count) { return {RewardType::item, ToInt(id), count}; }

}  // namespace

void ShougouGettingWindow::Init(ShougouId id, Callback<> callback) {
  const ShouguoTable::Info& title = DataManager::shougou_table().GetInfo(id);
  ShowPicture(shougouImage, Util::Named(Util::shougou_icon, id), PictureSize::Native);
  gettingConditionText->SetText(title.description);

  const RewardGroup rewards = DataManager::reward_group_table().GetInfo(title.reward_group_id);
  // A title may bring no reward, and then the whole area is hidden. The check below also guards
  // `front()`, which must not be called on an empty list. Further rewards of the group are not
  // shown here.
  rewardArea->SetActive(rewards.count() > 0);
  if (rewards.count() > 0) {
    const RewardInfo& first = rewards.info.front();
    item->Show(first);
    const std::string name = first.GetName();
    // A reward without a name of its own gets the one that the data tables give for it.
    itemNameText->SetText(Format(
        kNameAndCount, name.empty() ? DataManager::GetRewardInfoNameDesc(first).name : name, first.count));
  }
  Present(std::move(callback));
}

void ResinHighScoreRewardWindow::Init(int point, const RewardInfo& rewardInfo, Callback<> callback) {
  rewardInfoText->SetText(Localized("HOME_GAME_IKUSEI_LOCATION_HIGH_SCORE_REWARD", point));
  item->Show(rewardInfo);
  // The count already stands next to the name in `itemText`, so the cell does not repeat it.
  item->DisableCount();
  itemText->SetText(
      Format(kNameAndCount, DataManager::GetRewardInfoNameDesc(rewardInfo).name, rewardInfo.count));
  Present(std::move(callback), CallsBack::AtOnce);
}

void ExchangeItemWindow::Init(int beforeItemCount, int afterItemCount, ItemID beforeItemId,
                              ItemID afterItemId, bool isSendToPresentBox, Callback<> callback) {
  const ItemTable& items = DataManager::item_table();
  // Every premium stone on the giving side is shown as one common item. The id is swapped before
  // both the cell and the caption use it, so picture and name stay in agreement. The count is
  // untouched.
  if (items.GetInfo(beforeItemId).type == ItemType::premium_stone) beforeItemId = kAnyPremiumStone;
  beforeItem->Show(SoMany(beforeItemId, beforeItemCount));
  beforeItemNameText->SetText(items.GetInfo(beforeItemId).name);
  afterItem->Show(SoMany(afterItemId, afterItemCount));
  afterItemNameText->SetText(items.GetInfo(afterItemId).name);

  if (isSendToPresentBox) {
    // The lambda copies the caller's callback before the assignment replaces it, so the notice
    // passes on the original and not this wrapper. `Present` below then receives the wrapper.
    callback = {this,
                [callback] { ShowOkNotice(Localized("UTIL_EXCHANGE_ITEM_WINDOW_MAX_MESSAGE"), callback); }};
  }
  AudioManager::Instance()->PlaySe(CommonSE::item_get);
  Present(std::move(callback), CallsBack::AtOnce);
}

void MainScenarioCompensationConfirmWindow::Init(int eventKeyNum, int freeManaNum, Callback<> callback) {
  std::vector<std::string> lines;
  // Handles one kind of returned item: a count of zero or less hides its cell and adds no line.
  // With 3 keys and 0 stones, only the key cell stays and the description has a single line. The
  // order of the two calls below is the order of the lines.
  const auto show = [&lines](PresentItem& cell, ItemID id, int count, const char* key) {
    cell.Node().SetActive(count > 0);
    if (count <= 0) return;
    cell.Show(SoMany(id, count));
    cell.DisableCount();
    lines.push_back(Localized(key, count));
  };
  show(*eventKeyObject, kEventKey, eventKeyNum, "HOME_GAME_MAIN_SCENARIO_RELEASE_CONFIRM_USE_KEY_COUNT");
  show(*freeManaObject, kFreeManaStone, freeManaNum,
       "HOME_GAME_MAIN_SCENARIO_RELEASE_CONFIRM_USE_MANA_COUNT");
  itemDescription->SetText(Join(lines, "\n"));
  Present(std::move(callback), CallsBack::AtOnce);
}

}  // namespace velumen
