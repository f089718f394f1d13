/*
 * Wipes what the device keeps of a player, in three nested depths. `DeleteLocalUserData` removes
 * its own keys and calls `DeleteUser`, which does the same and calls `DeleteUserData`. Stored
 * keys, files and the copies in `DataManager` go together, so that memory doesn't bring back what
 * storage has lost. In the wider wipes `OnUserDataDeleted` fires before `OnUserDeleted`.
 */
#include "game/core/start/UserData.h"

#include <map>

#include "engine/Engine.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "engine/values/Format.h"
#include "game/core/preferences/PreferenceLists.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/player/ForgetPlayer.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/player/daily/LoginOffers.h"
#include "game/data/player/daily/ReadNews.h"
#include "game/data/player/daily/UnseenBonus.h"
#include "game/data/player/events/StampRallyInfo.h"
#include "game/data/player/shops/SelectGachaInfo.h"

namespace velumen::Util {
namespace {

constexpr int kItemSets = 4;
constexpr int kItemSlots = 3;

// Each slot has a key of its own: 2 types, 4 sets and 3 slots make 24 deletions.
void DeleteItemPresets() {
  for (const char* type : {"ikusei", "mission"}) {
    for (int set = 0; set < kItemSets; ++set) {
      for (int slot = 0; slot < kItemSlots; ++slot)
        Delete(Format(PPKeys::ItemSelectSetData, type, set, slot));
    }
  }
}

}  // namespace

// Doesn't call `Save`; `DeleteUserData` does so at its end.
void DeleteRovoraTimeBoostSetting() {
  for (const auto& [id, unused] :
       LoadDict<std::map<int, std::string>>(PPKeys::RovoraExplorationPreviousIDs)) {
    Delete(Format("{0}{1}", PPKeys::RovoraExplorationTimeIdSetting, id));
    Delete(Format("{0}{1}", PPKeys::RovoraExplorationBoostSetting, id));
  }
  // Goes last, because the loop learns from this list which ids have keys.
  Delete(PPKeys::RovoraExplorationPreviousIDs);
}

void DeleteUserData() {
  for (const PPKeys::Key key : PPKeys::kUserKeys) Delete(key);
  DataManager::LoadReadNewsList();
  DeleteItemPresets();
  DeleteRovoraTimeBoostSetting();
  for (const char* file : {"/comeback", "/safety"}) Service<Files>().Remove(DataPath(file));
  for (const UnseenBonus& bonus : {kUnseenAtHome, kUnseenThirdAnniversary, kUnseenFourthAnniversary})
    bonus.Forget();
  DataManager::login_offers() = {};
  DataManager::select_gacha_info() = {};
  DataManager::main_info().user_type_code = 0;
  DataManager::ForgetUnsentChanges();
  DataManager::ForgetMarksOfRows();
  TutorialUtil::ClearTutorialData();
  // Fires before `Save`, so that preferences which a listener changes at once are saved with the
  // rest.
  Service<UserDataEvents>().OnUserDataDeleted.Fire();
  Save();
}

void DeleteUser() {
  for (const PPKeys::Key key : {PPKeys::USER_CREATE, PPKeys::UID, PPKeys::DID}) Delete(key);
  DeleteUserData();
  DataManager::ForgetMarksAndFilters();
  Service<UserDataEvents>().OnUserDeleted.Fire();
  Save();
  // Can follow `Save`, since it only resets an object in memory.
  UserDeleteAndTransfer();
}

void DeleteLocalUserData() {
  for (const PPKeys::Key key : PPKeys::kDeviceKeys) Delete(key);
  DeleteUser();
}

void UserDeleteAndTransfer() { DataManager::stamp_rally_info() = {}; }

}  // namespace velumen::Util
