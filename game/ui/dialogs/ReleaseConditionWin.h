#pragma once

/// Dialogs that tell the player why a feature can't be entered yet. Whether it can is for the caller to say.
namespace velumen::ReleaseConditionWin {

void OpenPhonographConditionWin();
void OpenCardGrowConfirmWin();
void OpenMiniConfirmWin();
/// These two name the tutorials that are still to be played.
void OpenCookConfirmWin();
void OpenMagicalHouseConfirmWin();

}  // namespace velumen::ReleaseConditionWin
