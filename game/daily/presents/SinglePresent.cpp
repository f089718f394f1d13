/*
 * Decides whether a present's reward still fits under the player's limits, and fills one row of
 * the present box accordingly. FitOf compares what the player holds with the limit from the item
 * table or the main info. Init uses the answer to choose between button, mask and received text.
 */
#include "game/daily/presents/SinglePresent.h"

#include "engine/draw/Image.h"
#include "engine/objects/Object.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "game/data/player/MyItem.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/player/cards/MyCard.h"
#include "game/data/tables/rewards/ItemTable.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/items/PresentItem.h"

namespace velumen {
namespace {

const Registered<SinglePresent> registered;

}  // namespace

// Only the first reward of the group is weighed. A present without rewards has no limit, so a
// plain message can be received at any time.
PresentFit FitOf(const PresentInfo::Info& present) {
  if (present.rewardGroup.info.empty()) return PresentFit::HasNoLimit;
  const RewardInfo& reward = present.rewardGroup.info[0];
  const auto fit = [&](std::int64_t held, int limit) {
    // Reaching the limit exactly still fits. With a limit of 99 and a reward of 10, holding 89
    // gives 99 and fits, while holding 90 gives 100 and is too much.
    return held + reward.count > limit ? PresentFit::IsTooMuch : PresentFit::Fits;
  };
  if (reward.type == RewardType::item) {
    const ItemID id{reward.id};
    return fit(DataManager::my_item().GetitemCount(id), DataManager::item_table().GetInfo(id).max_num);
  }
  if (reward.type == RewardType::partnerKyara)
    return fit(DataManager::my_card().GetCardCount(), DataManager::main_info().max_character_cards);
  return PresentFit::HasNoLimit;
}

void SinglePresent::Init(const PresentInfo::Info& present) {
  const bool is_only_text = present.rewardGroup.info.empty();
  paper->SetSprite(present.received ? "row_done" : "row_plain");
  title->SetText(present.title);
  description->SetText(present.body);
  letter->SetActive(is_only_text);
  item->Node().SetActive(!is_only_text);
  if (!is_only_text) {
    item->Show(present.rewardGroup.info[0], present.end_day_count);
    if (present.received) item->DisableDayCount();
  }

  // Just one of three things shows: the received text, the mask of a present over its limit, or
  // the receive button. The limit no longer matters once the present is received.
  const bool is_over_limit = !present.received && FitOf(present) == PresentFit::IsTooMuch;
  buttonMaskObject->SetActive(is_over_limit);
  receive_button->Node().SetActive(!present.received && !is_over_limit);
  button_text->SetKey(is_only_text ? "HOME_GAME_SINGLE_PRESENT_GET_BUTTON"
                                   : "HOME_GAME_SINGLE_PRESENT_GET_ONLY_BUTTON");
  received_text->Node().SetActive(present.received);
  received_text->SetKey(is_only_text ? "HOME_GAME_SINGLE_PRESENT_GOT_ONLY_BUTTON"
                                     : "HOME_GAME_SINGLE_PRESENT_GOT_BUTTON");
}

}  // namespace velumen
