#pragma once

#include <string>
#include <vector>

#include "game/rovora/tables/RovoraIds.h"

namespace velumen {

/// One door of the tower, as it stands when the doors are opened.
struct RoomSelectInfo {
  DungeonId dungeon_id{};
  bool IsLockedRoomByClearCountPerDay = false;
  bool IsLockedRoomByKeyDungeonClearCount = false;
  int RemainClearCountPerDay = 0;  ///< 0 for a floor without a limit
  std::string KeyDungeonRoomName;
  bool IsNeedPlayReleaseEffect = false;  ///< it has opened, and the player is still to see that

  bool IsReleasedRoom() const {
    return !IsLockedRoomByClearCountPerDay && !IsLockedRoomByKeyDungeonClearCount;
  }
};

/// All doors, by their ids. The device notes those that have opened, so that each is unveiled once.
std::vector<RoomSelectInfo> CacheDungeonSelectInfos(EventId event);
/// The one before the first that is to be unveiled; else the floor that was climbed last.
int FirstDoorIndex(const std::vector<RoomSelectInfo>& doors);
/// The shorter way round, in doors: forwards above 0. Of two alike, the way back.
int WayToDoor(int from, int to, int count);

}  // namespace velumen
