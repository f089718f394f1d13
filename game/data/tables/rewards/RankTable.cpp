#include "game/data/tables/rewards/RankTable.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "game/data/tables/Period.h"

namespace velumen {
namespace {

const RegisterTable<RankTable> registered;

}  // namespace

void RankTable::Read(const CSV& csv) {
  rows.Read(csv, KeyAt{1}, Repeated::FirstWins, [](SingleRow row) {
    return RankInfo{
        .rank = row[1],
        .next_rank_exp = row[2],
        .sum_exp = row[3],
        .start_date = row[4].Optional(),
    };
  });
}

const RankTable::RankInfo& RankTable::GetInfoByExp(int actual_exp) const {
  int rank = rows.size() - 1;
  for (const RankInfo& info : Released()) {
    if (actual_exp >= info.sum_exp) rank = info.rank;
  }
  return GetInfoByRank(rank);
}

const RankTable::RankInfo& RankTable::GetInfoByRank(int actual_rank) const {
  if (!rows.Find(actual_rank)) log::Error("NO RANK INFO " + std::to_string(actual_rank));
  return rows.Get(actual_rank);
}

int RankTable::GetMaxUserRank() const {
  const std::span<const RankInfo> released = Released();
  return released.empty() ? 0 : released.back().rank;
}

float RankTable::GetExpPercentual(int actual_exp, const RankInfo& info) const {
  if (info.rank == GetMaxUserRank() || info.next_rank_exp == 0) return 0;
  return static_cast<float>(std::int64_t{actual_exp} - info.sum_exp) / static_cast<float>(info.next_rank_exp);
}

std::span<const RankTable::RankInfo> RankTable::Released() const {
  return {rows.begin(), std::ranges::find_if_not(rows, HasStarted, &RankInfo::start_date)};
}

}  // namespace velumen
