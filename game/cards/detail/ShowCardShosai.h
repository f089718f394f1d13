#pragma once

#include "game/data/SharedWindows.h"

namespace velumen {

class PartnerKyaraShosaiWin;

namespace DataManager {

/// Opens the details (shosai) of a partner card over the scene, under its tutorials.
///
///     DataManager::ShowCardShosai({.row_id = row_id, .updated = {this, &List::Refresh}, .show_story =
///     true});
Ref<PartnerKyaraShosaiWin> ShowCardShosai(const SharedWindows::CardRequest& request);

}  // namespace DataManager
}  // namespace velumen
