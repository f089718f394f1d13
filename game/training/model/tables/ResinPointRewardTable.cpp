/*
 * Reads the reward steps of the training spots and finds one by its number or by its distance from
 * a score. The searches share `OrNoStep`, which turns a miss into a step of -1 points.
 */
#include "game/training/model/tables/ResinPointRewardTable.h"

#include "game/data/tables/Search.h"

namespace velumen {

namespace {

using Info = ResinPointRewardTable::Info;

const RegisterTable<ResinPointRewardTable> registered;

Info OrNoStep(const Info& found, PointRewardGroupID id) {
  // A miss is known by the address of the shared empty row, not by its contents, so a real step of
  // 0 points is still found.
  return &found == &EmptyRow<Info>() ? Info{.id = id, .point = -1} : found;
}

}  // namespace

void ResinPointRewardTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(0), KeyAt{1}, [](SingleRow row) {
    return Info{.id = row[1], .reward_num = row[2], .point = row[3], .reward_group_id = row[4]};
  });
}

Info ResinPointRewardTable::GetRewardInfoByRewardNum(PointRewardGroupID id, int reward_num) const {
  return OrNoStep(FirstWhere(rows.Get(id), Is(&Info::reward_num, reward_num)), id);
}

Info ResinPointRewardTable::GetNextRewardInfoByPoint(PointRewardGroupID id, int point) const {
  // This is the nearest step only if the group's rows stand in rising order of points.
  return OrNoStep(FirstWhere(rows.Get(id), [point](const Info& step) { return step.point > point; }), id);
}

Info ResinPointRewardTable::GetLastRewardInfoByPoint(PointRewardGroupID id, int point) const {
  return OrNoStep(LastWhere(rows.Get(id), [point](const Info& step) { return step.point < point; }), id);
}

}  // namespace velumen
