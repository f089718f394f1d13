/*
 * Turns the report's raw numbers and names into what its pages show. Stars come from counting the
 * steps a value has reached, and the number of stars then chooses the comment; a character's
 * comment is chosen by id alone. The pie and name helpers work only on their arguments.
 */
#include "game/house/report/SageReportProfile.h"

#include <numeric>

#include "engine/values/Strings.h"
#include "game/data/tables/characters/LoveTables.h"
#include "game/resources/language/Localized.h"

namespace velumen {
namespace {

constexpr int kAffectionSteps[] = {1, 6, 16}, kUnderstandingSteps[] = {0, 10, 70};
constexpr int kLastWithComment = 22;

/// A star for each step that is reached, and the comment for so many stars.
SageReportProfile::StarAndComment Reached(std::span<const int> steps, int value, std::string_view comments) {
  // `upper_bound` counts the steps that are not above the value, so the steps must ascend and a
  // step counts once it is equalled: level 15 gives 2 stars, 16 gives 3.
  const auto stars = static_cast<int>(std::ranges::upper_bound(steps, value) - steps.begin());
  return {stars, stars == 0 ? "" : LocalizedGroup(comments, stars)};
}

}  // namespace

SageReportProfile::StarAndComment SageReportProfile::GetStarAndComment(ReportCommentType type, int value) {
  // Affection comes in points and is turned into a level first; the count of understanding is
  // compared as it is.
  if (type == ReportCommentType::Affection)
    return Reached(kAffectionSteps, DataManager::loveLevelTable().GetInfoByLove(value).level,
                   "SAGE_REPORT_AFFECTION_{0}");
  if (type == ReportCommentType::Understanding)
    return Reached(kUnderstandingSteps, value, "SAGE_REPORT_UNDERSTANDING_{0}");
  // An id outside 1 to 22 gets no stars and an empty comment.
  if (value < 1 || value > kLastWithComment) return {};
  return {0, LocalizedGroup("SAGE_REPORT_COMMENT_{0}", value)};
}

std::vector<float> SageReportProfile::PieFills(std::span<const int> values) {
  const double total = std::accumulate(values.begin(), values.end(), 0.0);
  if (total <= 0) return {};
  std::vector<float> fills;
  double sum = 0;
  // Each entry is the running sum over the total: {1, 0, 2, 1} gives 0.25, 0.25, 0.75, 1.
  for (const int value : values) fills.push_back(static_cast<float>((sum += value) / total));
  return fills;
}

std::string SageReportProfile::GetEventNameIn13Words(std::string_view name) {
  // Two different characters serve as the dash, so they are made one before the cut. Without a
  // dash the whole name stays.
  const std::string waved = ReplaceAll(name, "～", "〜");
  return waved.substr(0, waved.find("〜"));
}

std::string SageReportProfile::GetMissionCharaNameIn2Line(std::string name) {
  constexpr std::string_view kBracket = "】";
  const std::size_t at = name.find(kBracket);
  // The bracket takes several bytes, and the break goes behind all of them. A name without one
  // gets an empty first line, so there are two lines either way.
  return name.insert(at == std::string::npos ? 0 : at + kBracket.size(), "\n");
}

}  // namespace velumen
