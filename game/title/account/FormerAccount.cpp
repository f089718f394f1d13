/*
 * Gathers three cleanups in one call, so that both take-over paths, by password and by sign-in,
 * forget the same things.
 */
#include "game/title/account/FormerAccount.h"

#include "game/core/start/UserData.h"
#include "game/data/player/ForgetPlayer.h"
#include "game/title/account/signin/ThirdPartyLoginManager.h"

namespace velumen {

void ForgetFormerAccount() {
  DataManager::ForgetMarksAndFilters();
  Util::UserDeleteAndTransfer();
  ThirdPartyLoginManager::ClearLoginInfo();
}

}  // namespace velumen
