#include "game/data/tables/missions/MissionStageTables.h"

#include <algorithm>

#include "game/core/words/GameDays.h"
#include "game/data/ServerClock.h"
#include "game/data/tables/Search.h"
#include "game/resources/language/Localized.h"

namespace velumen {
namespace {

const RegisterTable<MissionStageTableP> registered_mission_stage;
const RegisterTable<MissionStageOpenDay> registered_mission_stage_open_day;

constexpr int kWeek = 7;

std::vector<int> Weekdays(Cell cell) {
  if (cell.Text().empty()) cell.Refuse("it names no weekday");
  return cell;
}

const MissionStageOpenDay::Info& OpenDays(int id) {
  return DataManager::mission_stage_open_day().GetDic().Get(id);
}

bool IsOpenOn(const MissionStageOpenDay::Info& days, int weekday) {
  return std::ranges::count(days.dayTypes, weekday) > 0;
}

/// The open days that follow an open today without a gap; a week at most.
int FurtherOpenDays(const MissionStageOpenDay::Info& days, int today) {
  if (!IsOpenOn(days, today)) return 0;
  int further = 0;
  while (further < kWeek && IsOpenOn(days, (today + further + 1) % kWeek)) ++further;
  return further;
}

}  // namespace

void MissionStageTableP::Read(const CSV& csv) {
  rows.Read(csv.Enabled(1), KeyAt{0}, Repeated::LastWins, [](SingleRow row) {
    return Info{
        .name = row[2],
        .type = row[3],
        .kuni = row[4],
        .open = row[9].MayBeEmpty(),
        .end = row[10].MayBeEmpty(),
        .openDayIds = row[13].Optional(),
        .colorCode = row[14].Optional(),
    };
  });
}

const MissionStageTableP::Info& MissionStageTableP::GetInfo(MissionStageId id) const { return rows.Get(id); }

bool MissionStageTableP::IsDayOfWeekSpecialStage(MissionStageId id) const {
  const Info& stage = rows.Get(id);
  if (stage.open != DateTime{} && stage.end != DateTime{}) return true;
  const int today = GameDayOf(DataManager::GetAcutalServerTime()).DayOfWeek();
  return AnyWhere(stage.openDayIds, [&](int days) { return IsOpenOn(OpenDays(days), today); });
}

TimeSpan MissionStageTableP::GetRemainingTime(const Info& stage) {
  const DateTime now = DataManager::GetAcutalServerTime();
  const bool ends = stage.end != DateTime{};
  if (stage.openDayIds.empty()) return ends ? stage.end - now : TimeSpan{};

  const DateTime day_change = NextGameDay(now);
  for (const int id : stage.openDayIds) {
    const MissionStageOpenDay::Info& days = OpenDays(id);
    const bool closes_daily = days.endTime != DateTime{};
    const DateTime close_today = now.Date() + days.endTime.TimeOfDay();
    if (ends && stage.end < (closes_daily ? close_today : day_change)) return stage.end - now;
    if (!closes_daily) return day_change.AddDays(FurtherOpenDays(days, GameDayOf(now).DayOfWeek())) - now;
    if (now < close_today) return close_today - now;
  }
  return {};
}

std::string MissionStageTableP::GetTimeText(const Info& stage) {
  const TimeSpan left = GetRemainingTime(stage);
  if (left.Days()) return Localized("DATA_MANAGER_MISSION_REMAIN_TIME_DAY", left.Days());
  if (left.Hours()) return Localized("DATA_MANAGER_MISSION_REMAIN_TIME_HOUR", left.Hours(), left.Minutes());
  return Localized("DATA_MANAGER_MISSION_REMAIN_TIME_MINUTE", left.Minutes());
}

void MissionStageOpenDay::Read(const CSV& csv) {
  rows.Read(csv.Enabled(1), KeyAt{0}, Repeated::LastWins, [](SingleRow row) {
    return Info{
        .dayTypes = Weekdays(row[2]),
        .openTime = row[3].MayBeEmpty(),
        .endTime = row[4].MayBeEmpty(),
    };
  });
}

}  // namespace velumen
