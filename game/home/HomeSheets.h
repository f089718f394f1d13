#pragma once

#include <string>

#include "engine/objects/Callback.h"

namespace velumen {

/// The picture of the player's background for this day and hour.
std::string HomeBackgroundName();

/// The sheets that all home screens share, and that background.
void LoadHomeSheets(const std::string& background, Callback<> loaded);

}  // namespace velumen
