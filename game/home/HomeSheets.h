#pragma once

#include <string>
#include <vector>

#include "engine/objects/Callback.h"

namespace velumen {

/// The picture of the player's background for this day and hour.
std::string HomeBackgroundName();

/// The sheets that all home screens share.
std::vector<std::string> HomeSheetNames();
/// Loads those and that background.
void LoadHomeSheets(const std::string& background, Callback<> loaded);

}  // namespace velumen
