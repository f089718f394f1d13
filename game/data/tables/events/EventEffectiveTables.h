#pragma once

#include <unordered_map>

#include "game/data/tables/Table.h"

namespace velumen {

enum class EventEffectiveType : int { card = 1, mini = 2 };

/// An event favours a partner card or a mini character.
struct EventEffectiveInfo {
  static constexpr int kAgainstDisasters = 11;  ///< an `effect_type`

  int owner = 0;  ///< the event, or the re-run
  int key_id = 0;
  EventEffectiveType type{};
  int value = 0;
  int pas_value = 0;  ///< with an event pass
  int effect_type = 0;
};

/// Lists ask once for each card that they show, so the rules are filed by the card.
class EventEffectiveRules {
 public:
  /// Those of all owners, owner by owner in table order.
  std::span<const EventEffectiveInfo> About(int key_id) const;
  /// The owner's first rule for it, or null.
  const EventEffectiveInfo* Find(int owner, int key_id, EventEffectiveType type) const;
  /// Whom that owner favours, the most favoured first.
  std::vector<int> FavouritesOf(int owner, EventEffectiveType type) const;

 protected:
  void File(const CSV& csv, bool pass_may_be_empty);

 private:
  std::unordered_map<int, std::vector<EventEffectiveInfo>> by_key;
};

class EventEffectiveTable : public EventEffectiveRules {
 public:
  static constexpr int kIndex = 57;
  void Read(const CSV& csv) { File(csv, true); }

  /// One for each rule, so it may repeat.
  std::vector<EventId> GetEventIds(int key_id, EventEffectiveType type) const;
};

/// The same for the re-runs that a player can choose.
class MultipleReplayEffectiveTable : public EventEffectiveRules {
 public:
  static constexpr int kIndex = 89;
  void Read(const CSV& csv) { File(csv, false); }
};

/// Whom the tower's events favour.
class RovoraEventEffective {
 public:
  static constexpr int kIndex = 131;

  struct Info {
    EventId event_id{};
    int key_id = 0;
    EventEffectiveType type{};
    int effect_type = 0;
    std::vector<int> effect_key;
    int effect_id = 0;
    int effect_value_id = 0;
  };

  void Read(const CSV& csv);

  std::vector<Info> GetInfo(EventId event_id, int key_id, EventEffectiveType type, int effect_type) const;
  std::vector<EventId> GetEventIds(int key_id, EventEffectiveType type) const;
  /// Of the last such row; 0 if there is none.
  int GetCardEffectValueId(int key_id, EventEffectiveType type, EventId event_id) const;

 private:
  RowGroups<int, Info> rows;  // by key
};

/// And by how much, at each limit break.
class RovoraEventEffectValue {
 public:
  static constexpr int kIndex = 132;

  struct Info {
    int effect_value_id = 0;
    int limit_break_count = 0;
    int value = 0;  ///< in hundredths of a per cent
  };

  void Read(const CSV& csv);

  std::vector<Info> GetInfo(int effect_value_id, int limit_break_count) const;

 private:
  RowList<Info> rows;
};

namespace DataManager {
inline const EventEffectiveTable& eventEffectiveTable() { return Table<EventEffectiveTable>(); }
inline const MultipleReplayEffectiveTable& multipleReplayEffectiveTable() {
  return Table<MultipleReplayEffectiveTable>();
}
inline const RovoraEventEffective& rovoraEventEffective() { return Table<RovoraEventEffective>(); }
inline const RovoraEventEffectValue& rovoraEventEffectValue() { return Table<RovoraEventEffectValue>(); }
}  // namespace DataManager

}  // namespace velumen
