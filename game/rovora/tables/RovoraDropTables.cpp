/*
 * Loads the tables of the tower's treasure and follows the ids that link them. A floor of an event
 * names a special drop group and one for each of four ranks; GetAllId gathers these,
 * GetDropGroupIds turns them into chest groups, and the item table lists what those groups can
 * hold. The limits on special drops form a separate table, looked up by event and number. The
 * methods only select and order rows; the weights are passed on and no draw is made here.
 */
#include "game/rovora/tables/RovoraDropTables.h"

#include "engine/base/Log.h"
#include "engine/values/Format.h"
#include "game/data/tables/Search.h"
#include "game/rovora/tables/LenientRow.h"

namespace velumen {
namespace {

// Never used by name: these constants do their work when they are constructed.
const RegisterTable<RovoraDropGroup> drop_groups_registered;
const RegisterTable<RovoraDropItemTable> drop_items_registered;
const RegisterTable<RovoraEventDungeonDropGroupTable> floor_drops_registered;
const RegisterTable<RovoraSpeciapDropItemLimitTable> drop_limits_registered;

}  // namespace

void RovoraDropGroup::Read(const CSV& csv) {
  // Column 3 is the enabling flag, so the weight comes from column 4.
  info.Read(LenientlyEnabled(csv, 3), [](LenientRow row) {
    return Info{
        .rovora_drop_group_id = row[0], .rarity = row[1], .drop_group_id = row[2], .lottery_rate = row[4]};
  });
}

const RovoraDropGroup::Info& RovoraDropGroup::GetInfo(int rovora_drop_group_id, int rarity,
                                                      int drop_group_id) const {
  // All three values are compared, since a group can hold several chests of one rarity.
  return FirstWhere(info, [&](const Info& row) {
    return row.rovora_drop_group_id == rovora_drop_group_id && row.rarity == rarity &&
           row.drop_group_id == drop_group_id;
  });
}

std::vector<RovoraDropGroup::Info> RovoraDropGroup::GetInfoList(int rovora_drop_group_id) const {
  return Where(info, Is(&Info::rovora_drop_group_id, rovora_drop_group_id));
}

std::vector<int> RovoraDropGroup::GetDropGroupIds(const std::vector<int>& rovora_drop_group_ids) const {
  // The test only asks whether a row's group is among those wanted, so neither the order of the
  // argument nor a repeated id in it changes the result. An empty argument selects nothing.
  return FieldWhere(info, &Info::drop_group_id, [&](const Info& row) {
    return std::ranges::count(rovora_drop_group_ids, row.rovora_drop_group_id);
  });
}

std::vector<int> RovoraDropGroup::GetDropGroupIds(int rovora_drop_group_id) const {
  // The braces make a list with the id as its one element; std::vector<int>(7) would hold seven
  // zeros instead.
  return GetDropGroupIds(std::vector{rovora_drop_group_id});
}

void RovoraDropItemTable::Read(const CSV& csv) {
  info.Read(LenientlyEnabled(csv, 1), [](LenientRow row) {
    // Four separate id columns are kept for each row, and GetId later picks the one that fits the
    // reward type.
    return Info{.id = row[0],
                .drop_group_id = row[2],
                .reward_type = row[3],
                .item_id = row[4],
                .character_card_id = row[5],
                .mission_character_id = row[6],
                .background_id = row[7],
                .lottery_rate = row[8],
                .drop_num_min = row[9],
                .drop_num_max = row[10]};
  });
}

const RovoraDropItemTable::Info& RovoraDropItemTable::GetInfo(int id) const {
  return FirstWhere(info, Is(&Info::id, id));
}

std::vector<int> RovoraDropItemTable::GetItemIdList(const std::vector<int>& drop_group_ids) const {
  return FieldWhere(info, &Info::item_id,
                    [&](const Info& row) { return std::ranges::count(drop_group_ids, row.drop_group_id); });
}

std::vector<RovoraDropItemTable::Info> RovoraDropItemTable::GetRovoraDropItemInfos(
    const std::vector<int>& drop_group_ids) const {
  std::vector<Info> items =
      Where(info, [&](const Info& row) { return std::ranges::count(drop_group_ids, row.drop_group_id); });
  // Sorting works on the copied rows, so the table keeps its own order. Being stable, it leaves
  // rows with equal item ids, such as several that have 0 there, in the order they had.
  std::ranges::stable_sort(items, {}, &Info::item_id);
  return items;
}

int RovoraDropItemTable::Info::GetId() const {
  // The result is a bare number: 12 can be an item or a background, so callers need reward_type
  // beside it to know which.
  switch (reward_type) {
    case RewardType::item:
      return item_id;
    case RewardType::partnerKyara:
      return character_card_id;
    case RewardType::missionKyara:
      return mission_character_id;
    case RewardType::background:
      return background_id;
    default:
      return 0;
  }
}

void RovoraEventDungeonDropGroupTable::Read(const CSV& csv) {
  info.Read(LenientlyEnabled(csv, 2), [](LenientRow row) {
    // The group for rank n stands in column 3 + n: rank 1 in column 4, rank 4 in column 7.
    return Info{.event_id = row[0],
                .dungeon_id = row[1],
                .rovora_drop_group_id_special = row[3],
                .rovora_drop_group_id_disaster_1 = row[4],
                .rovora_drop_group_id_disaster_2 = row[5],
                .rovora_drop_group_id_disaster_3 = row[6],
                .rovora_drop_group_id_disaster_4 = row[7]};
  });
}

const RovoraEventDungeonDropGroupTable::Info& RovoraEventDungeonDropGroupTable::GetInfo(
    EventId event_id, DungeonId dungeon_id) const {
  return FirstWhere(
      info, [&](const Info& row) { return row.event_id == event_id && row.dungeon_id == dungeon_id; });
}

std::vector<int> RovoraEventDungeonDropGroupTable::GetAllId(EventId event_id, DungeonId dungeon_id) const {
  // The special group goes in unchecked and so is always first; the ranks are compared with what
  // is already there. With 5 as the special group and 5, 6, 6, 7 for the ranks, the result is 5,
  // 6, 7.
  std::vector<int> ids{GetSpecialRovoraDropGroupId(event_id, dungeon_id)};
  for (int rank = 1; rank <= 4; ++rank) {
    const int id = GetRovoraDropGroupId(event_id, dungeon_id, rank);
    if (!std::ranges::count(ids, id)) ids.push_back(id);
  }
  return ids;
}

int RovoraEventDungeonDropGroupTable::GetSpecialRovoraDropGroupId(EventId event_id,
                                                                  DungeonId dungeon_id) const {
  return GetInfo(event_id, dungeon_id).rovora_drop_group_id_special;
}

int RovoraEventDungeonDropGroupTable::GetRovoraDropGroupId(EventId event_id, DungeonId dungeon_id,
                                                           int rank) const {
  // The rank is tested before the lookup, so a rank such as 5 gives 0 without a search and never
  // reaches the error branch of GetDisasterRankOfDropGroupID.
  return rank >= 1 && rank <= 4 ? GetInfo(event_id, dungeon_id).GetDisasterRankOfDropGroupID(rank) : 0;
}

int RovoraEventDungeonDropGroupTable::Info::GetDisasterRankOfDropGroupID(int rank) const {
  switch (rank) {
    case 1:
      return rovora_drop_group_id_disaster_1;
    case 2:
      return rovora_drop_group_id_disaster_2;
    case 3:
      return rovora_drop_group_id_disaster_3;
    case 4:
      return rovora_drop_group_id_disaster_4;
    default:
      // Reached only when the method is called directly on a row, since GetRovoraDropGroupId
      // filters the rank beforehand.
      log::Error(Format("謎の厄災ランクが来ています[{0}]", rank));
      return rovora_drop_group_id_disaster_1;
  }
}

void RovoraSpeciapDropItemLimitTable::Read(const CSV& csv) {
  info.Read(LenientlyEnabled(csv, 2), [](LenientRow row) {
    return Info{
        .event_id = row[0], .no = row[1], .type = row[3], .item_id = row[4], .drop_limit_num = row[5]};
  });
}

const RovoraSpeciapDropItemLimitTable::Info& RovoraSpeciapDropItemLimitTable::GetInfo(EventId event_id,
                                                                                      int no) const {
  // The number counts within an event, so both values are compared.
  return FirstWhere(info, [&](const Info& row) { return row.event_id == event_id && row.no == no; });
}

}  // namespace velumen
