/*
 * Reads the sea fight's three tables from CSV, answers the rules' questions about them and stores
 * what the server says of the player's times. Cells are parsed while a table is read, so a
 * malformed number is refused then and not in the middle of a fight. Both requests write into the
 * one shared Af2023UserInfo.
 */
#include "game/aprilfool/pirates/rules/Af2023Data.h"

#include <charconv>

#include "game/core/words/Dates.h"
#include "game/data/DataManager.h"
#include "game/data/tables/Search.h"

namespace velumen {
namespace {

const RegisterTable<Af2023StageTable> registered_stages;
const RegisterTable<Af2023TimetableInfoTable> registered_timetable;
const RegisterTable<Af2023ResultTable> registered_grades;

template <class Number>
std::vector<Number> NumbersIn(const Cell& cell, char between) {
  // For 10#20.5 the first part is 10, three characters are dropped, and 20.5 is then the whole
  // rest, which ends the loop. An empty cell or a separator at the end leaves an empty part, and
  // that is refused.
  std::vector<Number> numbers;
  for (std::string_view rest = cell.Text();;) {
    const std::string_view part = rest.substr(0, rest.find(between));
    const auto [end, error] = std::from_chars(part.data(), part.data() + part.size(), numbers.emplace_back());
    // from_chars stops at the first character that does not fit, so 20x is caught only by
    // comparing the end.
    if (error != std::errc() || end != part.data() + part.size()) cell.Refuse("a part is no number");
    if (part.size() == rest.size()) return numbers;
    rest.remove_prefix(part.size() + 1);
  }
}

/// "1:30:50"; any other form is 0.
int MillisecondsIn(const Cell& cell) {
  // Two colons make three parts, which keeps the indexing below in range.
  if (std::ranges::count(cell.Text(), ':') != 2) return 0;
  const std::vector<short> parts = NumbersIn<short>(cell, ':');
  return Util::ConvertMinutesToMs(parts[0], parts[1], parts[2]);
}

}  // namespace

void Af2023StageTable::Read(const CSV& csv) {
  rows.Read(csv, &Info::StageId, Repeated::Refused, [](SingleRow row) {
    return Info{.StageId = row[0].Optional(),
                .EnemyStamina = row[1].Optional(),
                .EnemyCanonInterval = row[2].Optional(),
                .EnemyCanonPauseTime = row[3].Optional(),
                .enemySkillStamina = NumbersIn<float>(row[4], '#'),
                .EnemySkillPauseTime = row[5].Optional()};
  });
}

void Af2023TimetableInfoTable::Read(const CSV& csv) {
  rows.Read(csv, [](SingleRow row) {
    return Info{.TimetableId = row[0].Optional(),
                .TimetableGroupId = row[1].Optional(),
                .TimetableType = row[2].Optional(),
                .StartTime = row[3].Optional(),
                .Interval = row[4].Optional(),
                .AppearSpot = row[5].Optional(),
                .SpeedMagnification = row[6].Optional()};
  });
}

std::vector<Af2023TimetableInfoTable::Info> Af2023TimetableInfoTable::GetGroupInfoArray(AfStage stage) const {
  return Where(rows, Is(&Info::TimetableGroupId, stage));
}

void Af2023ResultTable::Read(const CSV& csv) {
  rows.Read(csv, [](SingleRow row) {
    return Info{.Stage = row[0], .Grade = row[1], .Time = MillisecondsIn(row[2]), .voice = row[3]};
  });
}

AfGrade Af2023ResultTable::GradeOf(AfStage stage, int time) const {
  std::vector<Info> grades = Where(rows, Is(&Info::Stage, stage));
  if (time == 0 || grades.empty()) return AfGrade::None;
  // With the latest beginning first, the first row at or under the time is the one reached. With A
  // at 180000, S at 120000 and SS at 60000, a time of 150000 finds S; 30000 finds none and takes
  // the last row, SS.
  std::ranges::stable_sort(grades, std::greater(), &Info::Time);
  const Info* reached = FindWhere(grades, [time](const Info& row) { return row.Time <= time; });
  return reached ? reached->Grade : grades.back().Grade;
}

const Af2023ResultTable::Info& Af2023ResultTable::GetStageRankInfo(AfStage stage, AfGrade grade) const {
  return FirstWhere(rows, [=](const Info& row) { return row.Stage == stage && row.Grade == grade; });
}

Af2023UserInfo& DataManager::af2023_user_info() { return Record<Af2023UserInfo>(); }

void AF2023InfoAPI::SetResponse(const Json& answer) {
  // A level absent from the answer is set to 0, so an older local time does not survive.
  for (const AfStage stage : {AfStage::Easy, AfStage::Normal, AfStage::Hard})
    DataManager::af2023_user_info().BestRecord(stage) =
        answer.Get("best_record_level_" + std::to_string(ToInt(stage)), 0);
}

void AF2023ResultAPI::SetResponse(const Json& answer) {
  DataManager::af2023_user_info().NewRecordFlag = answer.Get("new_record_flag", false);
}

}  // namespace velumen
