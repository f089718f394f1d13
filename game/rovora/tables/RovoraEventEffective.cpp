/*
 * Reads two linked tables: who has a bonus in an event, and how large that bonus is. A caller
 * finds the row of a card or mini character in the first, takes its effect_value_id, and looks
 * that up in the second together with the limit breaks. Both are plain lists searched from end to
 * end, so several rows may fit, and a search that finds nothing gives an empty list or 0, not an
 * error.
 */
#include "game/rovora/tables/RovoraEventEffective.h"

#include "game/data/tables/Search.h"
#include "game/rovora/tables/LenientRow.h"

namespace velumen {
namespace {

const RegisterTable<RovoraEventEffective> bonus_holders_registered;
const RegisterTable<RovoraEventEffectValue> bonus_values_registered;

}  // namespace

void RovoraEventEffective::Read(const CSV& csv) {
  info.Read(LenientlyEnabled(csv, 1), [](LenientRow row) {
    return Info{.event_id = row[0],
                .key_id = row[2],
                .type = row[3],
                .effect_type = row[4],
                .effect_key = row.List(5),
                .effect_id = row[6],
                .effect_value_id = row[7]};
  });
}

std::vector<RovoraEventEffective::Info> RovoraEventEffective::GetInfo(EventId event_id, int key_id, int type,
                                                                      int effect_type) const {
  return Where(info, [&](const Info& row) {
    return row.event_id == event_id && row.key_id == key_id && row.type == type &&
           row.effect_type == effect_type;
  });
}

std::vector<EventId> RovoraEventEffective::GetEventIds(int key_id, int type) const {
  return FieldWhere(info, &Info::event_id,
                    [&](const Info& row) { return row.key_id == key_id && row.type == type; });
}

// The effect type is not compared, so rows that differ only in it compete and the later one wins:
// with value ids 10 and then 12, the answer is 12.
int RovoraEventEffective::GetCardEffectValueId(int key_id, int type, EventId event_id) const {
  return LastWhere(info,
                   [&](const Info& row) {
                     return row.key_id == key_id && row.type == type && row.event_id == event_id;
                   })
      .effect_value_id;
}

void RovoraEventEffectValue::Read(const CSV& csv) {
  info.Read(LenientlyEnabled(csv, 2), [](LenientRow row) {
    return Info{.effect_value_id = row[0], .limit_break_count = row[1], .value = row[3]};
  });
}

std::vector<RovoraEventEffectValue::Info> RovoraEventEffectValue::GetInfo(int effect_value_id,
                                                                          int limit_break_count) const {
  // The count must match exactly. A count without a row of its own gives an empty list and does
  // not fall back on a lower one.
  return Where(info, [&](const Info& row) {
    return row.effect_value_id == effect_value_id && row.limit_break_count == limit_break_count;
  });
}

}  // namespace velumen
