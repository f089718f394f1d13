#pragma once

#include <span>
#include <vector>

#include "game/rovora/tables/RovoraDungeonTables.h"

namespace velumen {

class RandomSource;

/// The rank of the Disaster at the top.
inline constexpr int kBossRank = 4;

/// A room's phase (its row, from 1 at the bottom) and its number in that row.
struct RoomPlace {
  int phase = 0;
  int room = 0;
  friend bool operator==(RoomPlace, RoomPlace) = default;
};
inline constexpr RoomPlace kStartRoom{1, 5};

/// The rooms from just above where the party stands to its goal, one in each phase.
using RoomRoute = std::vector<RoomPlace>;

enum class RoomState {
  normal,
  selectable,
  previewed,  ///< on the route that one more tap would take
  decided,
  passed_over,  ///< within reach, but not on the previewed route
  done,         ///< this and the next are for good
  disabled,
};

struct DungeonRoom {
  RovoraDungeonMap::Info info;
  bool IsMiddleSize = false;  ///< only such a one can be a goal
  RoomState state = RoomState::normal;

  RoomPlace Place() const { return {info.phase_id, info.space_no}; }
  bool IsSelecting() const { return state == RoomState::previewed; }
  bool IsDisable() const { return state == RoomState::done || state == RoomState::disabled; }
};

/// The rooms of a climb, the ways between them, and what can still be reached. A room leads to the two above
/// it whose numbers differ from its own by one.
class DungeonMap {
 public:
  static constexpr int MovablePhaseCount = 3;

  /// The table's rooms as one climb meets them: skills spread evenly, Disasters with their ranks and
  /// weaknesses, and rests in place of the beast's rooms if it does not come along.
  static std::vector<RovoraDungeonMap::Info> Generate(MapId id, EventId event, bool with_beast,
                                                      RandomSource& dice);
  /// Whether there is a start, no phase is left out, and no two rooms share a place.
  static bool IsSound(std::span<const RovoraDungeonMap::Info> cells);

  explicit DungeonMap(std::vector<RovoraDungeonMap::Info> cells);

  std::span<const DungeonRoom> Rooms() const { return rooms; }
  /// Null if there is none.
  const DungeonRoom* GetRoom(RoomPlace place) const;
  int TopPhase() const { return top_phase; }
  /// Whether the last battle is fought there.
  bool IsFinal(RoomPlace place) const;
  /// Empty if there is no way, or more than one, or the goal is too far.
  RoomRoute GetRoomAndPath(RoomPlace from, RoomPlace to) const;

  /// Lights what is within reach from there, and shuts what can no longer be reached.
  void UpdatePhaseState(RoomPlace from);
  void SelectRoom(const RoomRoute& route);
  void DecisionRoom(const RoomRoute& route);
  void SetDone(RoomPlace place);

 private:
  bool IsAliveRoad(RoomPlace place) const;
  /// In each phase of the route, its room gets one state and the others another.
  void Mark(const RoomRoute& route, RoomState on_route, RoomState beside);

  std::vector<DungeonRoom> rooms;  // from the bottom up
  int top_phase = 0;
};

}  // namespace velumen
