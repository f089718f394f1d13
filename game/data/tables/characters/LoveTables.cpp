/*
 * Computes affection levels from a love value and lists the rewards of each level. LoveLevelTable
 * sums up its thresholds in Read and copies the released levels at a refresh; LoveRewardTable
 * stores only the time of its refresh and filters at each query. Both refreshes must run after
 * Read, or the answers stay empty or outdated.
 */
#include "game/data/tables/characters/LoveTables.h"

#include <algorithm>

#include "game/data/ServerClock.h"
#include "game/data/tables/Period.h"
#include "game/data/tables/Search.h"

namespace velumen {
namespace {

const RegisterTable<LoveLevelTable> registered_love_level;
const RegisterTable<LoveRewardTable> registered_love_reward;

}  // namespace

void LoveLevelTable::Read(const CSV& csv) {
  std::int64_t total = 0;
  list.Read(csv.Enabled(1), [&](SingleRow row) {
    Info info{
        .level = row[0],
        .next_level_love = row[2],
        .sum_love = row[3],
        .start = row[4].Optional(),
    };
    // The file's last row adds nothing, as no level follows it. With steps of 10, 20 and 30 the
    // totals become 10, 30 and 30.
    if (row != csv.back()) total += info.next_level_love;
    info.total_love = static_cast<int>(total);
    return info;
  });
}

void LoveLevelTable::RefreshStartedList() {
  started_list = Where(list, [](const Info& level) { return HasStarted(level.start); });
}

// Relies on totals that rise with the rows. With totals of 10 and 30, a love of 9 gives the first
// level and 10 already the second, since the comparison is strict.
const LoveLevelTable::Info& LoveLevelTable::GetInfoByLove(int actual_love) const {
  return OrHighest(
      FindWhere(started_list, [&](const Info& level) { return level.total_love > actual_love; }));
}

const LoveLevelTable::Info& LoveLevelTable::GetInfoByLevel(int level) const {
  return OrHighest(FindWhere(started_list, Is(&Info::level, level)));
}

// With a total of 30, a step of 20 and a love of 15, 15 are missing and the share is 1 - 15/20 =
// 0.25.
float LoveLevelTable::GetLovePercentual(int actual_love) const {
  if (started_list.empty()) return 0;
  const Info& info = GetInfoByLove(actual_love);
  // Must come before the test for a zero step, so that the highest released level gives 1 even if
  // its step is 0.
  if (info.level == started_list.back().level) return 1;
  if (info.next_level_love == 0) return 0;
  // Widened to 64 bits so that the subtraction cannot overflow.
  const auto missing = static_cast<float>(std::int64_t{info.total_love} - actual_love);
  return std::clamp(1 - missing / static_cast<float>(info.next_level_love), 0.0f, 1.0f);
}

const LoveLevelTable::Info& LoveLevelTable::OrHighest(const Info* found) const {
  if (found) return *found;
  return started_list.empty() ? EmptyRow<Info>() : started_list.back();
}

void LoveRewardTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(2), KeyAt{0}, [](SingleRow row) {
    return Info{
        .character_id = row[0],
        .level = row[1],
        .reward_group_id = row[3].MayBeEmpty(),
        .story_id = row[4].MayBeEmpty(),
        .start = row[5].Optional(),
        .phonographId = row[7].Optional(),
    };
  });
}

void LoveRewardTable::RefreshStartedDict() { refreshed_at = DataManager::GetAcutalServerTime(); }

// The old level is excluded and the new one included: a rise from 3 to 5 gives the rewards of 4
// and 5, and equal levels give none.
std::vector<LoveRewardTable::Info> LoveRewardTable::GetInfoList(CharaId chara_id, int before_level,
                                                                int after_level) const {
  return Where(GetInfoListByChara(chara_id), [&](const Info& reward) {
    return reward.level > before_level && reward.level <= after_level;
  });
}

// A reward must have started both by the last refresh and by now. The first test holds back those
// that start after the refresh; without a refresh nothing passes.
std::vector<LoveRewardTable::Info> LoveRewardTable::GetInfoListByChara(CharaId chara_id) const {
  std::vector<Info> rewards = Where(rows.Get(chara_id), [&](const Info& reward) {
    return refreshed_at && reward.start <= *refreshed_at && HasStarted(reward.start);
  });
  // Stable, so rewards of the same level keep the order of the table.
  std::ranges::stable_sort(rewards, {}, &Info::level);
  return rewards;
}

}  // namespace velumen
