/*
 * Keeps the food choice for feeding and books the answer to a command. The choice lives in the
 * device's preferences under the current event's id, and is dropped when it can no longer pay for
 * a feeding. SetDoCommandApiResponseData copies the stored answer into the player's records and
 * has to run before the screen is redrawn from them. RewardText reads the same stored answer and
 * words it for the screen.
 */
#include "game/rovora/contact/RovoraEventContactModel.h"

#include <algorithm>

#include "engine/values/Random.h"
#include "game/core/preferences/PPKeys.h"
#include "game/core/preferences/PreferenceLists.h"
#include "game/data/player/MyItem.h"
#include "game/data/tables/events/RovoraGlobalTable.h"
#include "game/data/tables/rewards/ItemTable.h"
#include "game/resources/language/Localized.h"
#include "game/rovora/beast/EventBeast.h"
#include "game/rovora/tables/RovoraContactTables.h"

namespace velumen {

void SelectFoodItemModel::Restore() {
  selected = Util::LoadDictValue(PPKeys::RovoraEventFoodItemID, TowerEventData().event_id, kNoFood);
  if (selected == kNoFood) {
    // Nothing is stored for this event, so whatever the key still holds belongs to another one and
    // can go.
    Util::Delete(PPKeys::RovoraEventFoodItemID);
  } else if (!IsUsable(selected) || std::ranges::count(Foods(), selected) == 0) {
    Select(kNoFood);
  }
}

void SelectFoodItemModel::Select(ItemID food) {
  selected = food;
  // The saved map has this single entry, so a choice made for an earlier event is overwritten.
  Util::SaveDict(PPKeys::RovoraEventFoodItemID, std::map<EventId, ItemID>{{TowerEventData().event_id, food}});
}

SelectFoodItemModel::SelectFoodItemState SelectFoodItemModel::CheckAvailableSelectFoodCondition() const {
  const auto usable = std::ranges::count_if(Foods(), IsUsable);
  // Shortage is checked first, because asking for a choice makes no sense when no food can be
  // paid. With exactly one usable food already selected there is nothing to change to, hence None.
  if (usable == 0) return SelectFoodItemState::ShortageItem;
  if (selected == kNoFood) return SelectFoodItemState::PleaseSelectItem;
  return usable == 1 ? SelectFoodItemState::None : SelectFoodItemState::CanChangeItem;
}

std::vector<ItemID> SelectFoodItemModel::Foods() {
  std::vector<ItemID> foods = DataManager::rovoraBeastFoodGroupTable().GetItemIds(TowerEventData().event_id);
  foods.resize(std::min(foods.size(), MaxFoodItemContentCount));
  return foods;
}

bool SelectFoodItemModel::IsUsable(ItemID food) {
  return DataManager::my_item().GetitemCount(food) >=
         DataManager::rovora_global_table().GetUseFoodItemCount();
}

void RovoraEventContactModel::SetDoCommandApiResponseData(ItemID fed) {
  const RovoraBeastInteractionDoCommandInfo& answer = DataManager::rovora_beast_interaction_command_info();
  MyItem& items = DataManager::my_item();
  DataManager::rovora_info().rovora_common = answer.rovora_common;
  DataManager::rovora_info().beast_interaction_data = answer.beast_interaction_data;
  // Presents are added before the fed item is settled. If both are the same item, the server's
  // final count below replaces the sum instead of being added to.
  for (const RewardInfo& present : answer.present_item) items.AddItemCount(ItemID{present.id}, present.count);
  if (fed == kNoFood) return;

  if (const auto left = answer.items.find(fed); left != answer.items.end()) {
    items.SetItemCount(fed, left->second);
  } else {
    // The answer does not name the food, so the price of one feeding is taken off here.
    items.AddItemCount(fed, -DataManager::rovora_global_table().GetUseFoodItemCount());
  }
  if (!SelectFoodItemModel::IsUsable(fed)) food.Select(kNoFood);
}

std::string RovoraEventContactModel::RewardText() {
  const RovoraBeastInteractionDoCommandInfo& answer = DataManager::rovora_beast_interaction_command_info();
  // Picks one of several wordings at random, so two calls for the same answer may differ.
  const auto one_of = [](const char* key, int count) {
    return key + std::to_string(Service<Random>().Range(0, count));
  };
  const std::string& beast = EventBeast().name;
  std::string text = Localized(one_of("CONTACT_GAIN_EXP_", 2), beast) + "\n" +
                     Localized("CONTACT_GAIN_EXP", answer.after_sympathy_exp - answer.before_sympathy_exp);
  if (answer.present_item.empty()) return text;

  // The text names the first present, the same one whose picture the presenter hands to the view.
  const RewardInfo& present = answer.present_item.front();
  const std::string& item = DataManager::item_table().GetInfo(ItemID{present.id}).name;
  return text + "\n" + Localized(one_of("CONTACT_GAIN_ITEM_", 3), beast, item) + "\n" +
         Localized("CONTACT_GAIN_ITEM", item, present.count);
}

}  // namespace velumen
