#include "game/data/tables/rewards/IraiTable.h"

#include "game/data/tables/Period.h"
#include "game/data/tables/Search.h"

namespace velumen {
namespace {

const RegisterTable<IraiTable> registered;

std::string UniqueId(SingleRow row) { return row[0].As<std::string>() + "#" + row[1].As<std::string>(); }

}  // namespace

RewardGroupId IraiTable::Info::reward_group_id() const {
  return HasStarted(change_time) ? after_reward_group_id : _reward_group_id;
}

void IraiTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(2), &Info::unique_id, Repeated::FirstWins, [](SingleRow row) {
    return Info{
        .unique_id = UniqueId(row),
        .title = row[3],
        .description = row[4],
        .complete_count = row[8].MayBeEmpty(1),
        .value = row[7].MayBeEmpty(-1),
        .tab = row[5],
        .type = row[6],
        ._reward_group_id = row[9],
        .change_time = row[14].Optional(DateTime::Max()),
        .after_reward_group_id = row[15].Optional(),
        .parent_id = row[16].Optional(),
    };
  });
}

const IraiTable::Info& IraiTable::GetInfo(std::string_view unique_id) const { return rows.Get(unique_id); }

std::vector<std::string> IraiTable::GetChildTaskInfoList(int parent_id) const {
  return FieldWhere(rows, &Info::unique_id, [&](const Info& task) {
    return task.parent_id == parent_id && task.type != IraiType::parent_task;
  });
}

}  // namespace velumen
