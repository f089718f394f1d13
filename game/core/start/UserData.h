#pragma once

#include <string>

#include "engine/objects/Event.h"

namespace velumen {

/// A feature that keeps something of the player's in memory or in a file of its own forgets it here:
/// `Service<UserDataEvents>()`.
struct UserDataEvents {
  Event<> OnUserDataDeleted;  ///< by all three wipes
  Event<> OnUserDeleted;      ///< by `DeleteUser` and `DeleteLocalUserData`
};

/// The three wipes for an account that leaves the device; each holds the one before it.
namespace Util {

/// The player's progress: marks, tutorials, saved runs. Another account takes this one's place.
void DeleteUserData();
/// Also the ids, the list filters and the files of what is new.
void DeleteUser();
/// Also the settings of the device.
void DeleteLocalUserData();

void DeleteRovoraTimeBoostSetting();
void UserDeleteAndTransfer();

}  // namespace Util
}  // namespace velumen
