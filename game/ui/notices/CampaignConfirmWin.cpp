/*
 * Builds a one-text notice with a blue title saying that the campaign is over, and gives it to the
 * ErrorManager, which opens it as a dialog.
 */
#include "game/ui/notices/CampaignConfirmWin.h"

#include "game/core/requests/ErrorManager.h"
#include "game/resources/language/Localized.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/dialogs/ErrorWinInfo.h"

namespace velumen {

void CampaignConfirmWin::OpenCampaignEndWin(Callback<> callback) {
  ErrorWinInfo info = OkNotice(Localized("UTIL_CAMPAIGN_CONFIRM_WIN_EVENT_END_TEXT"), std::move(callback));
  info.WinTitleColor = WinTitleBackColor::blue;
  ErrorManager::Instance()->InstanceWindow(info);
}

}  // namespace velumen
