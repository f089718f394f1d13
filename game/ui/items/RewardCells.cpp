/*
 * Makes reward cells under a given parent, opens the item window, and scales a row of prizes to
 * its room. Both group functions end in `GetSingleRewardItem`, one cell for each reward in the
 * group's order. Cells for stories and voices skip the reward lookup and are filled with a bare
 * icon.
 */
#include "game/ui/items/RewardCells.h"

#include <algorithm>
#include <climits>

#include "game/core/words/ResourceNames.h"
#include "game/data/Overlay.h"
#include "game/ui/items/ItemShosaiWin.h"

namespace velumen::DataManager {
namespace {

Ref<PresentItem> PictureCell(const char* icon, const Ref<Object>& parent) {
  const Ref<PresentItem> cell = Instantiate<PresentItem>(parent);
  // With no count frame and a count of -1 no number is seen. `Init` leaves the item id empty, so a
  // tap opens no details.
  cell->Init({.icon = icon}, -1);
  return cell;
}

}  // namespace

Ref<PresentItem> GetSingleRewardItem(const RewardInfo& reward, const Ref<Object>& parent,
                                     DateTime day_Count) {
  const Ref<PresentItem> cell = Instantiate<PresentItem>(parent);
  cell->Show(reward, day_Count);
  return cell;
}

std::vector<Ref<PresentItem>> GetRewardItemList(const RewardGroup& group, const Ref<Object>& parent) {
  return GetRewardItemListAndCount(group, parent, 1);
}

std::vector<Ref<PresentItem>> GetRewardItemListAndCount(const RewardGroup& group, const Ref<Object>& parent,
                                                        int multiplier) {
  std::vector<Ref<PresentItem>> cells;
  for (RewardInfo reward : group.info) {
    // Multiplied in 64 bits and then capped: 2,000,000 times 2,000 would be 4,000,000,000 and
    // becomes 2,147,483,647. The loop works on a copy, so the caller's group keeps its counts.
    reward.count = static_cast<int>(std::min<long long>(1LL * reward.count * multiplier, INT_MAX));
    cells.push_back(GetSingleRewardItem(reward, parent));
  }
  return cells;
}

Ref<PresentItem> GetEventScenarioReward(const Ref<Object>& parent) {
  return PictureCell(Util::event_scenario_reward, parent);
}

Ref<PresentItem> GetLoveStoryReward(const Ref<Object>& parent) {
  return PictureCell(Util::love_story_reward, parent);
}

Ref<PresentItem> GetLoveVoiceReward(const Ref<Object>& parent) {
  return PictureCell(Util::love_voice_reward, parent);
}

void OpenItemInfo(ItemID id) {
  if (ToInt(id) > 0) Instantiate<ItemShosaiWin>(Overlay())->Init(id);
}

}  // namespace velumen::DataManager

namespace velumen {
namespace {

/// Reward cells in a row: as large as they find room when the window opens, one alone larger than many.
class PrizeRow : public Component {
 public:
  void OnEnable() override {
    constexpr float kRoom = 496, kCell = 120, kLargest = 1.6f;
    // An empty row counts as one cell, which avoids a division by zero. One cell would get 496 /
    // 120 = 4.13 and is held at 1.6; five get 496 / 600 = 0.83. Cells added later do not change
    // the scale until the row is enabled again.
    const float cells = kCell * std::max<std::size_t>(Node().ChildCount(), 1);
    Node().place.SetScale(std::min(kRoom / cells, kLargest));
  }
};

const Registered<PrizeRow> registered;

}  // namespace
}  // namespace velumen
