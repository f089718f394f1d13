/*
 * Loads what the characters give in the wizard room and the poses for it, both grouped by the
 * character in column 2. The two tables are joined by the caller: the `reward_value` of an
 * expression is the `no` of its poses. Only `GetInfoList` of the rewards looks at the clock; the
 * other look-ups ignore time.
 */
#include "game/data/tables/house/RoomRewardTables.h"

#include "engine/base/Log.h"
#include "game/data/tables/Period.h"
#include "game/data/tables/Search.h"

namespace velumen {
namespace {

const RegisterTable<RoomRewardTable> registered_room_reward;
const RegisterTable<RoomRewardMotionTable> registered_room_reward_motion;

}  // namespace

void RoomRewardTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(1), KeyAt{2}, [](SingleRow row) {
    return Info{
        .chara_id = row[2],
        .type = row[3],
        .value = row[4],
        .reward_type = row[5],
        .reward_value = row[6],
        .start_time = row[7].Optional(),
        .end_time = row[8].Optional(),
    };
  });
}

std::vector<RoomRewardTable::Info> RoomRewardTable::GetInfoList(CharaId chara_id) const {
  return Where(rows.Get(chara_id), [](const Info& reward) {
    // A reward without an end time has to pass through `OrNever`, or its unset end would be
    // compared as if it were a real date. Both limits count as inside the period.
    return InPeriod(reward.start_time, OrNever(reward.end_time), Including::BothEnds);
  });
}

const RoomRewardTable::Info& RoomRewardTable::GetInfo(CharaId chara_id, RoomRewardType reward_type,
                                                      int reward_value) const {
  return FirstWhere(rows.Get(chara_id), [&](const Info& reward) {
    return reward.reward_type == reward_type && reward.reward_value == reward_value;
  });
}

void RoomRewardMotionTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(1), KeyAt{2}, [](SingleRow row) {
    return Info{
        .id = row[0],
        .chara_id = row[2],
        .no = row[3],
        .start_time = row[4],
        .body = row[5],
        .face = row[6],
        .tere = row[7],
        .motion_name = row[8],
        .adult_flag = row[9].Optional(),
    };
  });
  // Set only after the rows are in. It lets `GetInfo` tell a table that has not been read from a
  // character who simply has no poses.
  loaded = true;
}

std::span<const RoomRewardMotionTable::Info> RoomRewardMotionTable::GetInfo(CharaId chara_id) const {
  // This only reports the early call; the look-up still goes on with the empty table.
  if (!loaded) log::Error("多分 RoomRewardMotionTable がまだ入ってない");
  return rows.Get(chara_id);
}

}  // namespace velumen
