#pragma once

#include <map>
#include <vector>

#include "engine/values/DateTime.h"
#include "game/data/DataManager.h"
#include "game/data/Ids.h"

namespace velumen {

class Json;

/// The server has more kinds than are named here.
enum class EventType : int {
  none = 1,
  continuousBattle = 7,
  replayEvent = 13,
  multipleReplayEvent = 14,  ///< the player chooses which old event is played again
  RovoraEvent = 16,
  RovoraReplayEvent = 17,
};

/// The limited-time events that the home answer lists. The first is the current one.
class EventInfo {
 public:
  struct Info {
    EventId eventId = EventId::none;
    EventType type = EventType::none;
    int contentsId = 0;  ///< what earns its points: 2 training, 3 disasters
    DateTime prepare_end_time;
    DateTime end_time;
    EventId replay_event_id = EventId::none;
    MultipleReplayEventId multiple_replay_id{};
    std::vector<MultipleReplayEventId> completed_multiple_replay_ids;
    std::vector<ResinId> event_spots;
    std::map<int, DateTime> explore_finish_times;  ///< of the parties that are out in the tower, by slot
  };

  EventInfo() = default;
  explicit EventInfo(const Json& home_answer);

  /// One has begun. That stays so after its end.
  bool IsEvent() const;
  /// There is none, or one has ended.
  bool IsEndEvent() const;
  /// The current one has not ended yet.
  bool IsEventHoldOrPreparation() const;
  /// The current one is of that kind, and none has ended.
  bool IsRovoraEvent() const { return GetEventType() == EventType::RovoraEvent && !IsEndEvent(); }
  bool IsContinuousBattleEvent() const {
    return GetEventType() == EventType::continuousBattle && !IsEndEvent();
  }
  int GetContentsId() const { return Current().contentsId; }
  /// An event is being held, and this is one of its training spots.
  bool IsResinEvent(ResinId spot) const;
  EventId GetEventId() const { return Current().eventId; }
  EventType GetEventType() const { return Current().type; }
  /// 0 until the player has chosen one.
  MultipleReplayEventId GetMultipleReplayId() const;
  bool IsCompletedMultipleReplayEvent(MultipleReplayEventId id) const;
  /// The current event is one whose re-run the player has yet to choose.
  bool NeedsReplayChoice() const;
  /// The event whose pictures and rules hold: for a re-run the old one.
  EventId GetReplayEventId() const;
  bool HaveEndExploreSlot() const;
  /// What the player holds of the current event's point item.
  int GetEventPointCount() const;

  std::vector<Info> list;

 private:
  const Info& Current() const;
};

namespace DataManager {
inline EventInfo& event_info_list() { return Record<EventInfo>(); }
}  // namespace DataManager

}  // namespace velumen
