#pragma once

#include <vector>

#include "engine/objects/Callback.h"
#include "engine/time/Routine.h"

namespace velumen {

/// The dialogs that say a purchase has gone through.
namespace BuyWin {

/// `hasWarningCode`: a card did not fit, and lies in the present box.
void OpenBuyWin(Callback<> callback = {}, bool hasWarningCode = false);
/// With a second button that leads to the voice player.
void OpenBuyWinGoToPhonograph(Callback<> closed, Callback<> to_phonograph);
void OpenBuyWinGoToPhonographWithGrayOut(Callback<> to_phonograph, bool hasMask);
/// What that button does: fetches the house and its voices, and goes there.
void GoToPhonograph();

bool HasCardLimitWarning(const std::vector<int>& warning_codes);

}  // namespace BuyWin

}  // namespace velumen
