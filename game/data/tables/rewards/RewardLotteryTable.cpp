/*
 * Loads the prizes of the lotteries from the rows that column 1 enables, and finds one by id with
 * a search from the front, so of several rows with one id the first answers.
 */
#include "game/data/tables/rewards/RewardLotteryTable.h"

#include "game/data/tables/Search.h"

namespace velumen {
namespace {

const RegisterTable<RewardLotteryTable> registered;

}  // namespace

void RewardLotteryTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(1), [](SingleRow row) {
    return Info{
        .id = row[0],
        .reward_lottery_group_id = row[2],
        .name = row[3],
        .lottery_rarity = row[4],
        .reward_group_id = row[5],
        .lottery_rate = row[6],
    };
  });
}

const RewardLotteryTable::Info& RewardLotteryTable::GetSingleRewardLottery(int id) const {
  return FirstWhere(rows, Is(&Info::id, id));
}

}  // namespace velumen
