/*
 * Turns the prizes of a box into list rows. `Fill` hands each prize to a row and decides whether
 * it is greyed, and the row's `Init` then sets the icon, texts and mask from the first reward of
 * the prize's group.
 */
#include "game/event/box/BoxGachaItemController.h"

#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/data/RewardGroups.h"
#include "game/event/pieces/EventPieces.h"
#include "game/ui/items/PresentItem.h"
#include "game/ui/lists/CellList.h"

namespace velumen {
namespace {

const Registered<BoxGachaItemController> registered;

}  // namespace

void BoxGachaItemController::Fill(CellList& list, const BoxContents& box, bool is_left_behind) {
  list.Show<BoxGachaItemController>(
      box.prizes, [is_left_behind](BoxGachaItemController& row, const BoxContents::Prize& prize) {
        // A prize with none left is grey even in the current box.
        row.Init(prize, is_left_behind || prize.remaining == 0);
      });
}

void BoxGachaItemController::Init(const BoxContents::Prize& prize, bool is_gray) {
  const RewardInfo reward = FirstRewardOf(prize.reward_group_id);
  ShowRewardOrHide(icon, reward);
  // The count is written beside the name below, so the icon does not repeat it.
  icon->DisableCount();
  bannerImage->SetActive(prize.special_flag);
  itemNameAndCount->SetText(
      Format("{0} × {1:#,0}", DataManager::GetRewardInfoNameDesc(reward).name, reward.count));
  // What is left over what the box began with: 3 left of 10 reads "3/10".
  resultCount->SetText(Format("{0}/{1}", prize.remaining, prize.pack_num));
  grayOut->SetActive(is_gray);
}

}  // namespace velumen
