/*
 * Shows a notice with one close button about a feature that isn't open yet. Each entry function
 * chooses the message, and the shared Open puts it into the same kind of record for ErrorManager.
 * Two of the messages also take in a text that depends on the tutorials still due.
 */
#include "game/ui/dialogs/ReleaseConditionWin.h"

#include "engine/values/Strings.h"
#include "game/core/requests/ErrorManager.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/resources/language/LocalizeTextDic.h"
#include "game/ui/dialogs/ErrorWinInfo.h"

namespace velumen::ReleaseConditionWin {
namespace {

void Open(std::string_view message) {
  // Only the first button has a text, so it alone is shown, and closeFuncNo 1 lets the back key
  // and the curtain press it as well. The message is copied, so the callers may pass a temporary
  // string.
  ErrorManager::Instance()->InstanceWindow({.Button1Text = LocalizeTextDic::CLOSE_BUTTON(),
                                            .Button1TextColor = WinButtonTextColor::black,
                                            .Button1Color = WinButtonColor::white,
                                            .WinTitleColor = WinTitleBackColor::blue,
                                            .wintext = std::string(Trim(message)),
                                            .titleText = Localized("UTIL_RELEASE_CONDITION_WIN_TITEL"),
                                            .closeFuncNo = 1});
}

std::string TutorialsStillDue() {
  const bool training = TutorialUtil::NeedKobetsuTutorial(KobetsuType::Ikusei);
  const bool mission = TutorialUtil::NeedKobetsuTutorial(KobetsuType::Mission);
  // Both together must be tested first, or the training text alone would hide the mission. With
  // neither due, the inserted text is empty.
  if (training && mission) return Localized("UTIL_RELEASE_CONDITION_WIN_END_BOTH_TERMS_TEXT");
  if (training) return Localized("UTIL_RELEASE_CONDITION_WIN_END_GROW_TERMS_TEXT");
  return mission ? Localized("UTIL_RELEASE_CONDITION_WIN_END_MISSION_TEXT") : "";
}

}  // namespace

void OpenPhonographConditionWin() { Open(Localized("UTIL_RELEASE_CONDITION_WIN_PHONOGRAPH_MESSAGE")); }

void OpenCardGrowConfirmWin() { Open(Localized("UTIL_RELEASE_CONDITION_WIN_GROW_MESSAGE")); }

void OpenMiniConfirmWin() { Open(Localized("UTIL_RELEASE_CONDITION_WIN_MINI_MESSAGE")); }

void OpenCookConfirmWin() { Open(Localized("UTIL_RELEASE_CONDITION_WIN_COOK_MESSAGE", TutorialsStillDue())); }

void OpenMagicalHouseConfirmWin() {
  Open(Localized("UTIL_RELEASE_CONDITION_WIN_MAGICHOUSE_MESSAGE", TutorialsStillDue()));
}

}  // namespace velumen::ReleaseConditionWin
