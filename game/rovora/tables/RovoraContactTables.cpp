/*
 * Loads the four tables for playing with the beast and answers lookups in them. Commands and
 * responses are keyed by id and refuse a repeated one, while foods and rewards are plain lists
 * searched by their fields. Commands, responses and foods are read through strict rows, rewards
 * through lenient ones. Each Read has to run before the lookups of its table can find anything.
 */
#include "game/rovora/tables/RovoraContactTables.h"

#include <stdexcept>

#include "game/data/tables/Search.h"
#include "game/rovora/tables/LenientRow.h"

namespace velumen {
namespace {

// Nothing refers to these constants by name; they matter for being constructed, so they have to
// stay.
const RegisterTable<RovoraBeastInteractionCommandTable> contact_commands;
const RegisterTable<RovoraBeastResponseTable> beast_responses;
const RegisterTable<RovoraBeastFoodGroupTable> beast_foods;
const RegisterTable<RovoraBeastInteractionRewardTable> contact_rewards;

// An empty cell, or one of only spaces and tabs, gives 0. Other text goes through the strict
// conversion, so "3" gives 3 but "x" is still an error.
int ZeroIfBlank(Cell cell) {
  return cell.Text().find_first_not_of(" \t") == std::string_view::npos ? 0 : cell.As<int>();
}

}  // namespace

void RovoraBeastInteractionCommandTable::Read(const CSV& csv) {
  // Column 1 is the flag that Enabled filters by. It is not stored, which is why the fields jump
  // from column 0 to column 2.
  rows.Read(csv.Enabled(1), KeyAt{0}, Repeated::Refused, [](SingleRow row) {
    return Info{.id = row[0],
                .event_id = row[2],
                .command_name = row[3],
                .type = row[4],
                .cost_point = row[5],
                .key_level = ZeroIfBlank(row[6]),
                .low_sympathy_reaction = row[7],
                .middle_sympathy_reaction = row[8],
                .high_sympathy_reaction = row[9],
                .highest_sympathy_reaction = row[10]};
  });
}

std::vector<RovoraBeastInteractionCommandInfo> RovoraBeastInteractionCommandTable::GetIndividualCommandInfos(
    EventId event) const {
  // The caller gets its own list, which is empty if the event has no individual command.
  return Where(rows,
               [&](const Info& row) { return row.event_id == event && row.type == Info::Type::Individual; });
}

const RovoraBeastInteractionCommandInfo& RovoraBeastInteractionCommandTable::GetFeedingCommandInfo(
    EventId event) const {
  // Only one feeding command is returned for an event, so further ones in the data would not be
  // seen.
  return FirstWhere(
      rows, [&](const Info& row) { return row.event_id == event && row.type == Info::Type::Feeding; });
}

void RovoraBeastResponseTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(1), KeyAt{0}, Repeated::Refused, [](SingleRow row) {
    return RovoraBeastResponseInfo{.id = row[0],
                                   .interaction_command_id = row[2],
                                   .sympathy_stage = row[3],
                                   .lottery_rate = row[4],
                                   .motion_name = row[5],
                                   .text = row[6]};
  });
}

const RovoraBeastResponseInfo& RovoraBeastResponseTable::GetInfo(int id) const {
  if (const RovoraBeastResponseInfo* info = rows.Find(id)) return *info;
  // GetMotionName and GetText both come through here; Has uses the same Find without throwing.
  throw std::out_of_range("there is no response of a beast " + std::to_string(id));
}

void RovoraBeastFoodGroupTable::Read(const CSV& csv) {
  // No key is given here, because an event has one row for each food and so its id repeats.
  _infos.Read(csv.Enabled(1),
              [](SingleRow row) { return RovoraBeastFoodGroupInfo{.event_id = row[0], .food_id = row[2]}; });
}

std::vector<ItemID> RovoraBeastFoodGroupTable::GetItemIds(EventId event) const {
  return FieldWhere(_infos, &RovoraBeastFoodGroupInfo::food_id,
                    Is(&RovoraBeastFoodGroupInfo::event_id, event));
}

void RovoraBeastInteractionRewardTable::Read(const CSV& csv) {
  info.Read(LenientlyEnabled(csv, 2), [](LenientRow row) {
    return Info{.sympathy_stage = row[0],
                .reaction = row[1],
                .status = row[2],
                .get_sympathy_exp = row[3],
                .drop_rate = row[4]};
  });
}

const RovoraBeastInteractionRewardTable::Info& RovoraBeastInteractionRewardTable::GetInfo(
    int sympathy_stage, int reaction) const {
  // Stage and reaction together pick the row; neither is enough alone.
  return FirstWhere(info, [&](const Info& row) {
    return row.sympathy_stage == sympathy_stage && row.reaction == reaction;
  });
}

}  // namespace velumen
