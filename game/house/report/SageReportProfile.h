#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace velumen {

/// What the sage report makes of its numbers and names.
namespace SageReportProfile {

enum class ReportCommentType { Affection, Understanding, Character };
struct StarAndComment {
  int stars = 0;
  std::string comment;
};
/// `value`: points of affection, the count of understanding, or a character's id.
StarAndComment GetStarAndComment(ReportCommentType type, int value);

/// How far round each slice reaches; the first lies on top. None if all are 0.
std::vector<float> PieFills(std::span<const int> values);

/// Without its subtitle, which begins at a wave dash.
std::string GetEventNameIn13Words(std::string_view name);
std::string GetMissionCharaNameIn2Line(std::string name);

}  // namespace SageReportProfile

}  // namespace velumen
