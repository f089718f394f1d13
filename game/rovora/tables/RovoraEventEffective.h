#pragma once

#include "game/data/tables/Table.h"

namespace velumen {

/// Who has a bonus in a tower event. `type` is 1 for a card and 2 for a mini character.
class RovoraEventEffective {
 public:
  static constexpr int kIndex = 131;

  struct Info {
    EventId event_id{};
    int key_id = 0;
    int type = 0;
    int effect_type = 0;
    std::vector<int> effect_key;
    int effect_id = 0;
    int effect_value_id = 0;
  };

  void Read(const CSV& csv);
  std::vector<Info> GetInfo(EventId event_id, int key_id, int type, int effect_type) const;
  /// One for each row, so an event may come twice.
  std::vector<EventId> GetEventIds(int key_id, int type) const;
  /// Of the last row that fits; 0 if none does.
  int GetCardEffectValueId(int key_id, int type, EventId event_id) const;

 private:
  RowList<Info> info;
};

/// That bonus by a card's limit breaks, in hundredths.
class RovoraEventEffectValue {
 public:
  static constexpr int kIndex = 132;

  struct Info {
    int effect_value_id = 0;
    int limit_break_count = 0;
    int value = 0;
  };

  void Read(const CSV& csv);
  std::vector<Info> GetInfo(int effect_value_id, int limit_break_count) const;

 private:
  RowList<Info> info;
};

namespace DataManager {
inline const RovoraEventEffective& rovoraEventEffective() { return Table<RovoraEventEffective>(); }
inline const RovoraEventEffectValue& rovoraEventEffectValue() { return Table<RovoraEventEffectValue>(); }
}  // namespace DataManager

}  // namespace velumen
