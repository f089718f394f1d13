#pragma once

#include "engine/objects/Callback.h"

namespace velumen::CampaignConfirmWin {

/// Says that the campaign which the player wants to enter has ended.
void OpenCampaignEndWin(Callback<> callback);

}  // namespace velumen::CampaignConfirmWin
