#pragma once

#include <map>
#include <vector>

#include "engine/values/DateTime.h"
#include "game/data/DataManager.h"
#include "game/data/Ids.h"

namespace velumen {

class Json;

enum class EventType : int {
  junbi = 1,  ///< being prepared; also what a table says of an event that it does not know
  normnal = 2,
  score = 3,
  iku = 4,
  vote = 6,
  continuousBattle = 7,  ///< an old kind, which no server should send
  miniKyara = 8,
  raid = 9,
  rival = 10,
  position = 11,
  boxGacha = 12,
  replayEvent = 13,
  multipleReplayEvent = 14,  ///< the player chooses which old event is played again
  bingo = 15,
  RovoraEvent = 16,  ///< the tower
  ReplayRovoraEvent = 17,
};

/// The kinds whose bonus rules are the tower's.
constexpr bool IsRovoraType(EventType type) {
  return type == EventType::continuousBattle || type == EventType::RovoraEvent ||
         type == EventType::ReplayRovoraEvent;
}

enum class EventRewardType : int { none, point, ranking, box_gacha, bingo };
/// What earns an event's points: training runs, training fights or Disasters.
enum class EventContentsId : int { none, ikusei, kunren, yakusai };

/// An event's times, and its ladder: the four lists have one entry for each rung.
struct EventTopInfo {
  std::vector<RewardGroupId> reward;
  std::vector<int> event_scenario_id, rovora_scenario_id;  ///< the story that it opens, or 0
  std::vector<int> reward_point;
  DateTime end_time, prepare_end_time;

  /// The player's points in the current event, whichever event this is.
  static int actual_point();
};

struct EventMainInfo {
  EventId eventId = EventId::none;
  EventId replay_event_id = EventId::none;
  MultipleReplayEventId multiple_replay_id{};
  std::vector<MultipleReplayEventId> completed_multiple_replay_ids;
  int bingo_stage_id = 0;
  EventType eventType{};
  EventRewardType eventRewardType{};
  EventContentsId contentsId{};
  std::vector<ResinId> event_spots;
  EventTopInfo actualTopInfo;
  std::map<int, DateTime> explore_finish_times;  ///< of the parties that are out in the tower, by slot
};

/// The limited-time events that the server lists. The first is the current one.
class EventInfo {
 public:
  EventInfo() = default;
  /// Of an answer with "event" or "events". A vote, a box draw and the tower get their own records anew by
  /// it.
  explicit EventInfo(const Json& answer);

  EventId GetEventId() const { return Current().eventId; }
  /// Those that have not ended.
  std::vector<EventId> GetEventIds() const;
  EventType GetEventType() const { return Current().eventType; }
  EventContentsId GetContentsId() const { return Current().contentsId; }
  /// The empty record for an id that is not listed.
  const EventMainInfo& GetEventMainInfo(EventId id) const;
  const EventTopInfo& GetEventTopInfo(EventId id) const { return GetEventMainInfo(id).actualTopInfo; }
  const EventMainInfo& Current() const;

  /// One has begun. That stays so after its end.
  bool IsEvent() const;
  bool IsEvent(EventId id) const;
  /// There is none, or one has ended.
  bool IsEndEvent() const;
  bool IsEndEvent(EventId id) const;
  /// The current one has not ended yet.
  bool IsEventHoldOrPreparation() const;
  bool IsEventHoldOrPreparation(EventId id) const;
  /// It is listed, and has neither begun nor ended.
  bool IsEventPreparation(EventId id) const { return !IsEndEvent(id) && !IsEvent(id); }
  /// The current one is of that kind, and has not ended.
  bool IsRovoraEvent() const { return IsRunning(EventType::RovoraEvent); }
  bool IsContinuousBattleEvent() const { return IsRunning(EventType::continuousBattle); }
  /// An event is being held, and this is one of its training spots.
  bool IsResinEvent(ResinId spot) const;
  /// For a collaboration's stories: their key is in its period.
  static bool IsOnlyEventOnTime(bool isOnlyEvent);

  /// What the player holds of the current event's point item.
  int GetEventPointCount() const;
  /// The item that is shown for the points: in a re-run the old event's.
  ItemID GetEventPointID() const { return GetEventPointID(GetReplayEventId()); }
  static ItemID GetEventPointID(EventId id);

  /// The event whose pictures and rules hold: for a re-run the old one.
  EventId GetReplayEventId() const;
  /// 0 until the player has chosen one.
  MultipleReplayEventId GetMultipleReplayId() const;
  int GetCompletedMultipleCount() const;
  bool IsCompletedMultipleReplayEvent(MultipleReplayEventId id) const;
  /// The current event is one whose re-run the player has yet to choose.
  bool NeedsReplayChoice() const;

  int GetBingoStageId() const;
  bool HaveEndExploreSlot() const;

  std::vector<EventMainInfo> list;

 private:
  bool HasEventMainInfo(EventId id) const;
  bool IsRunning(EventType type) const { return GetEventType() == type && !IsEndEvent(GetEventId()); }
};

namespace DataManager {
inline EventInfo& event_info_list() { return Record<EventInfo>(); }
}  // namespace DataManager

}  // namespace velumen
