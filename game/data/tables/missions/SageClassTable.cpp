#include "game/data/tables/missions/SageClassTable.h"

#include "game/data/tables/Period.h"

namespace velumen {
namespace {

const RegisterTable<SageClassTable> registered;

}  // namespace

RewardGroupId SageClassTable::Info::end_reward_group_id() const {
  return HasStarted(change_time) ? after_end_reward_group_id : _end_reward_group_id;
}

void SageClassTable::Read(const CSV& csv) {
  rows.Read(csv, KeyAt{0}, Repeated::FirstWins, [](SingleRow row) {
    return Info{
        .achievement_reward_group_id = row[2],
        ._end_reward_group_id = row[3],
        .repeat_reward_group_id = row[4].MayBeEmpty(),
        .change_time = row[5].Optional(DateTime::Max()),
        .after_end_reward_group_id = row[6].Optional(),
    };
  });
}

RewardGroupId SageClassTable::GetInfoAchieve(SageClass id) const {
  return rows.Get(id).achievement_reward_group_id;
}

RewardGroupId SageClassTable::GetInfoWeekly(SageClass id) const { return rows.Get(id).end_reward_group_id(); }

}  // namespace velumen
