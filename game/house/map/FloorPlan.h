#pragma once

#include <array>

/// Who lives where in the wizards' house. A room's code is a wizard's id, or one of those below.
namespace velumen::FloorPlan {

inline constexpr int kFloors = 5, kPlaces = 6;
inline constexpr int kVacant = -1, kPlayersRoom = -2, kNoRoom = -3, kStoreRoom = 100;
/// Where the store room with the voice player is.
inline constexpr int kStoreFloor = 4, kStorePlace = 1;

inline constexpr std::array<std::array<int, kPlaces>, kFloors> FloorData{{
    {7, 19, kNoRoom, 4, 21, 18},
    {11, 12, kNoRoom, 2, kPlayersRoom, 3},
    {20, 13, kNoRoom, 16, 17, kNoRoom},
    {10, kStoreRoom, kNoRoom, 14, 15, kVacant},
    {5, 9, kVacant, kNoRoom, 1, 8},
}};

/// Floors count from 1, places from 0.
constexpr int CodeAt(int floor, int place) { return FloorData[floor - 1][place]; }

}  // namespace velumen::FloorPlan
