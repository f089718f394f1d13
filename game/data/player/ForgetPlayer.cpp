/*
 * Empties what the client holds for one player, in three wipes that can be called separately. Some
 * records are replaced by fresh ones, some lose a single field, and others delete their data
 * through a method of their own.
 */
#include "game/data/player/ForgetPlayer.h"

#include "game/data/filters/EventScenarioShibori.h"
#include "game/data/filters/LibraryShiboriInfo.h"
#include "game/data/filters/MissionShibori.h"
#include "game/data/filters/PhonographShibori.h"
#include "game/data/filters/RecipeShibori.h"
#include "game/data/filters/ShiboriInfo.h"
#include "game/data/player/cards/MiniOpenMedalInfo.h"
#include "game/data/player/cards/MyCardLastCheckLevel.h"
#include "game/data/player/daily/FriendInfo.h"
#include "game/data/player/house/RoomCharaInfo.h"
#include "game/data/player/house/RoomNewRewardInfo.h"
#include "game/data/player/house/WizardsHouseInfo.h"
#include "game/data/player/stories/ScenarioFavoritesInfo.h"

namespace velumen::DataManager {

// The card records lose only their lists of changed rows, and the cards themselves stay. Friends
// and favourites are replaced whole, so the follow list goes along with the pending follows.
void ForgetUnsentChanges() {
  my_card().changed_card_rowids.Clear();
  my_mini().changed_card_rowids.Clear();
  friend_info() = {};
  scenario_favorites_info() = {};
}

void ForgetMarksOfRows() {
  my_card_last_check_level().Delete();
  miniOpenMedalInfo().Delete();
}

void ForgetMarksAndFilters() {
  room_new_reward_info().DeleteRewardData();
  // Only this time is reset; the rest of the house's record stays.
  wizards_house_info().item_next_reset_time = {};
  room_chara_info() = {};

  ShiboriInfo::DeleteShiboriInfo();
  LibraryShiboriInfo::DeleteShiboriInfo();
  MissionShibori::DeleteShiboriInfo();
  PhonographShibori::DeleteShiboriInfo();
  EventScenarioShibori::DeleteShiboriInfo();
  cooking_recipe_shibori().DeleteShiboriInfo();
}

}  // namespace velumen::DataManager
