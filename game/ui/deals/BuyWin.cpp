/*
 * Fills ErrorWinInfo records for the notices after a purchase and hands them to ErrorManager. Each
 * starts from a record of Dialogs.h, whose first button closes the dialog and is also the one the
 * back key presses. The variants then change title, colours or sound, or add a second button for
 * the phonograph.
 */
#include "game/ui/deals/BuyWin.h"

#include <algorithm>

#include "game/core/requests/ErrorManager.h"
#include "game/data/player/house/PhonographData.h"
#include "game/resources/language/LocalizeTextDic.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/LeadTo.h"
#include "game/resources/sound/CommonSounds.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/dialogs/ErrorWinInfo.h"

namespace velumen {
namespace {

ErrorWinInfo PhonographOffer(Callback<> closed, Callback<> to_phonograph) {
  ErrorWinInfo info = QuietNotice(Localized("HOME_GAME_MENU_BUY_DEFAULT_TITLE"),
                                  Localized("HOME_GAME_MENU_BUY_DEFAULT_MESSAGE"), std::move(closed));
  // Replaces the blue plate that QuietNotice sets.
  info.WinTitleColor = WinTitleBackColor::pink;
  info.Button2Text = Localized("HOME_GAME_MENU_GO_PHONOGRAPH_BUTTON");
  info.Button2Color = WinButtonColor::orange;
  info.Button2TextColor = WinButtonTextColor::black;
  info.func2 = std::move(to_phonograph);
  return info;
}

}  // namespace

void BuyWin::OpenBuyWin(Callback<> callback, bool hasWarningCode) {
  ErrorWinInfo info = OkNotice(Localized(hasWarningCode ? "HOME_GAME_MENU_GROW_CARD_MAX_MESSAGE"
                                                        : "HOME_GAME_MENU_BUY_DEFAULT_MESSAGE"),
                               std::move(callback));
  // OkNotice has already put in its usual title, so this must come after it.
  info.titleText =
      hasWarningCode ? LocalizeTextDic::CONFIRM_TITLE() : Localized("HOME_GAME_MENU_BUY_DEFAULT_TITLE");
  info.Button1SE = CommonSE::cancel;
  ErrorManager::Instance()->InstanceWindow(info);
}

void BuyWin::GoToPhonograph() {
  DataManager::phonographData().isResize = false;
  LeadTo::VoicePlayer();
}

void BuyWin::OpenBuyWinGoToPhonograph(Callback<> closed, Callback<> to_phonograph) {
  ErrorManager::Instance()->InstanceWindow(PhonographOffer(std::move(closed), std::move(to_phonograph)));
}

void BuyWin::OpenBuyWinGoToPhonographWithGrayOut(Callback<> to_phonograph, bool hasMask) {
  // No action on closing: the first button merely closes the dialog.
  ErrorWinInfo info = PhonographOffer({}, std::move(to_phonograph));
  info.Button1SE = CommonSE::cancel;
  // Only greys the button; pressing it still runs to_phonograph.
  info.showButton2Mask = hasMask;
  ErrorManager::Instance()->InstanceWindow(info);
}

bool BuyWin::HasCardLimitWarning(const std::vector<int>& warning_codes) {
  // One match among other codes is enough, and an empty list gives false.
  return std::ranges::count(warning_codes, 200006) > 0;
}

}  // namespace velumen
