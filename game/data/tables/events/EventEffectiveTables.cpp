/*
 * Answers which events favour a given key, by how much and with which effect. EventEffectiveRules
 * files its rows by key id and serves the lookups of EventEffectiveTable. The tower has two tables
 * of its own that work in sequence: RovoraEventEffective gives an effect value id for a key and an
 * event, and RovoraEventEffectValue gives the values of that id at a limit break count.
 */
#include "game/data/tables/events/EventEffectiveTables.h"

#include <algorithm>

#include "game/data/tables/Search.h"

namespace velumen {
namespace {

const RegisterTable<EventEffectiveTable> effective;
const RegisterTable<MultipleReplayEffectiveTable> replay_effective;
const RegisterTable<RovoraEventEffective> tower_effective;
const RegisterTable<RovoraEventEffectValue> tower_effect_values;

/// The tower's tables take what is no number for 0.
CSV TolerantlyEnabled(const CSV& csv, int column) {
  // Copied because the caller's rows are const and must stay complete.
  CSV enabled = csv;
  // Any number but 0 keeps the row: 1 and 2 stay, while 0 and plain text go.
  std::erase_if(enabled, [column](SingleRow row) { return row[column].TolerantInt() == 0; });
  return enabled;
}

}  // namespace

// Rows are first read grouped by owner and then filed again by key id, since the lookups start
// from the key. The flag chooses how column 8 is read, as the files that use this differ in
// whether it may be empty.
void EventEffectiveRules::File(const CSV& csv, bool pass_may_be_empty) {
  RowGroups<int, EventEffectiveInfo> rules;
  rules.Read(csv.Enabled(1), KeyAt{0}, [pass_may_be_empty](SingleRow row) {
    return EventEffectiveInfo{.owner = row[0],
                              .key_id = row[2],
                              .type = row[3],
                              .value = row[7],
                              .pas_value = pass_may_be_empty ? row[8].Optional() : row[8].MayBeAbsent(),
                              .effect_type = row[4]};
  });
  // Appends to what is there, so a second call adds its rules to those of the first.
  for (const EventEffectiveInfo& rule : rules) by_key[rule.key_id].push_back(rule);
}

// The span looks into `by_key` and must not be kept across another call of File. An unknown key
// gives an empty span, so callers need no check of their own.
std::span<const EventEffectiveInfo> EventEffectiveRules::About(int key_id) const {
  const auto found = by_key.find(key_id);
  if (found == by_key.end()) return {};
  return found->second;
}

// The result points into the stored rules, or is null if no rule of this owner and type exists for
// the key. Of several, the first filed counts.
const EventEffectiveInfo* EventEffectiveRules::Find(int owner, int key_id, EventEffectiveType type) const {
  return FindWhere(About(key_id),
                   [&](const EventEffectiveInfo& rule) { return rule.owner == owner && rule.type == type; });
}

// Gives the keys by falling value. The values are negated so that an ascending sort puts the
// largest first, and equal values fall back to the smaller key: key 7 with 20, key 3 with 20 and
// key 5 with 50 give 5, 3, 7. Each key appears once, with its first matching rule.
std::vector<int> EventEffectiveRules::FavouritesOf(int owner, EventEffectiveType type) const {
  std::vector<std::pair<int, int>> by_value;
  for (const auto& [key_id, rules] : by_key) {
    if (const EventEffectiveInfo* rule = Find(owner, key_id, type))
      by_value.emplace_back(-rule->value, key_id);
  }
  std::ranges::sort(by_value);
  std::vector<int> keys;
  for (const auto& [value, key_id] : by_value) keys.push_back(key_id);
  return keys;
}

// The owner of a rule is an event id here. An event with several rules of this type for the key
// appears once for each of them.
std::vector<EventId> EventEffectiveTable::GetEventIds(int key_id, EventEffectiveType type) const {
  std::vector<EventId> ids;
  for (const EventEffectiveInfo& rule : About(key_id)) {
    if (rule.type == type) ids.push_back(EventId{rule.owner});
  }
  return ids;
}

void RovoraEventEffective::Read(const CSV& csv) {
  // Grouped by the key id in column 2, because every query here starts from it; the event in
  // column 0 is compared only afterwards.
  rows.Read(TolerantlyEnabled(csv, 1), KeyAt{2}.MayBeEmpty(), [](SingleRow row) {
    return Info{.event_id = EventId{row[0].TolerantInt()},
                .key_id = row[2].TolerantInt(),
                .type = EventEffectiveType{row[3].TolerantInt()},
                .effect_type = row[4].TolerantInt(),
                .effect_key = DataManager::DivideCSVDataSafe(row[5].Text()),
                .effect_id = row[6].TolerantInt(),
                .effect_value_id = row[7].TolerantInt()};
  });
}

// Event, type and effect type must all match. Several rows can, so the result is a list of copies.
std::vector<RovoraEventEffective::Info> RovoraEventEffective::GetInfo(EventId event_id, int key_id,
                                                                      EventEffectiveType type,
                                                                      int effect_type) const {
  return Where(rows.Get(key_id), [&](const Info& row) {
    return row.event_id == event_id && row.type == type && row.effect_type == effect_type;
  });
}

std::vector<EventId> RovoraEventEffective::GetEventIds(int key_id, EventEffectiveType type) const {
  return FieldWhere(rows.Get(key_id), &Info::event_id, Is(&Info::type, type));
}

// Does not look at the effect type. If several rows fit, the last one decides.
int RovoraEventEffective::GetCardEffectValueId(int key_id, EventEffectiveType type, EventId event_id) const {
  return LastWhere(rows.Get(key_id),
                   [&](const Info& row) { return row.type == type && row.event_id == event_id; })
      .effect_value_id;
}

void RovoraEventEffectValue::Read(const CSV& csv) {
  // Column 2 is the switch in this file, not column 1, which is why the fields below come from
  // columns 0, 1 and 3.
  rows.Read(TolerantlyEnabled(csv, 2), [](SingleRow row) {
    // Filled by position, so the order must follow that of the fields in Info.
    return Info{row[0].TolerantInt(), row[1].TolerantInt(), row[3].TolerantInt()};
  });
}

// The limit break count must match exactly: asking for 2 does not include the rows for 0 and 1.
std::vector<RovoraEventEffectValue::Info> RovoraEventEffectValue::GetInfo(int effect_value_id,
                                                                          int limit_break_count) const {
  return Where(rows, [&](const Info& row) {
    return row.effect_value_id == effect_value_id && row.limit_break_count == limit_break_count;
  });
}

}  // namespace velumen
