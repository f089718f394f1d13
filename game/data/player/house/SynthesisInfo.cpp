/*
 * Tracks the synthesis pots and reads the result of a finished synthesis. The constructor and
 * later updates both pass their slots through `Take`, so a pot is handled alike whether it comes
 * in the full list or alone.
 */
#include "game/data/player/house/SynthesisInfo.h"

#include <algorithm>

#include "game/data/AnswerReaders.h"

namespace velumen {
namespace {

// A null time, which a pot may have, becomes a default `DateTime`.
DateTime DateOrNull(const Json& value) { return value.IsNull() ? DateTime() : value.As<DateTime>(); }

}  // namespace

SynthesisInfo::SynthesisInfo(const Json& user) {
  for (const Json& slot : DataManager::OptionalItems(user, "synthesis_data")) Take(slot);
}

void SynthesisInfo::UpdateInfo(const Json& data) {
  // An answer without a slot changes nothing.
  if (const Json* slot = data.Find("synthesis_slot_data")) Take(*slot);
}

void SynthesisInfo::Take(const Json& slot) {
  const Info read{.slot_id = slot.Get<int>("slot_id"),
                  .status = slot.Get<SynthesisStatus>("status"),
                  .start_time = DateOrNull(slot["start_time"]),
                  .end_time = DateOrNull(slot["finish_time"])};
  // Looks the pot up by `slot_id` and overwrites it in place, or appends it if it is new. Slots 2,
  // 1, 2 thus leave two entries in the order 2, 1.
  const auto known = std::ranges::find(slots, read.slot_id, &Info::slot_id);
  (known == slots.end() ? slots.emplace_back() : *known) = read;
}

SynthesisInfo::Info SynthesisInfo::GetInfo(int slot_id) const {
  const auto slot = std::ranges::find(slots, slot_id, &Info::slot_id);
  // An unknown slot gives a default `Info`, not an error.
  return slot == slots.end() ? Info() : *slot;
}

bool SynthesisInfo::IsFinishSynthesis() const {
  // One complete pot is enough; the others may still be at work.
  return std::ranges::count(slots, SynthesisStatus::Complete, &Info::status) > 0;
}

SynthesisResultItemInfo::SynthesisResultItemInfo(const Json& data)
    : is_item_max(!DataManager::OptionalItems(data, "item_max_presents").empty()) {
  for (const Json& result : DataManager::OptionalItems(data, "synthesis_result")) {
    // Only an explicit false marks an item as expired, since a missing `valid_term_flag` counts as
    // valid.
    list.push_back({.item_id = result.Get<ItemID>("item_id"),
                    .count = result.Get<int>("item_count"),
                    .bonus_flag = result.Get<bool>("bonus_flag"),
                    .valid_term_flag = result.Get("valid_term_flag", true)});
  }
}

// Keeps the order of the results and repeats an id that occurs more than once.
std::vector<ItemID> SynthesisResultItemInfo::GetItemIDList() const {
  std::vector<ItemID> ids;
  for (const Info& result : list) ids.push_back(result.item_id);
  return ids;
}

bool SynthesisResultItemInfo::HasExpiredItem() const {
  // With no results at all this is false, as `all_of` holds for an empty list.
  return !std::ranges::all_of(list, &Info::valid_term_flag);
}

}  // namespace velumen
