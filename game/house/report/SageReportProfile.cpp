#include "game/house/report/SageReportProfile.h"

#include <numeric>

#include "engine/values/Strings.h"
#include "game/data/tables/characters/LoveTables.h"
#include "game/resources/language/Localized.h"

namespace velumen {
namespace {

struct ReportStep {
  int least;
  const char* comment;
};
constexpr ReportStep kAffectionSteps[] = {{1, "料理を振る舞うと\n仲を深められそうだ"},
                                          {6, "個人的な話も\nしてくれるようになった"},
                                          {16, "少し踏み込んだ話も\nできる仲だ"}};
constexpr ReportStep kUnderstandingSteps[] = {{0, "部屋を訪れると\n理解が深まりそうだ"},
                                              {10, "色々な表情を見せて\nくれるようになった"},
                                              {70, "打ち解けた姿も見せて\nくれるようになった"}};
constexpr int kLastWithComment = 22;

/// A star for each step that is reached.
SageReportProfile::StarAndComment Reached(std::span<const ReportStep> steps, int value) {
  SageReportProfile::StarAndComment reached;
  for (const ReportStep& step : steps) {
    if (step.least <= value) reached = {reached.stars + 1, step.comment};
  }
  return reached;
}

}  // namespace

SageReportProfile::StarAndComment SageReportProfile::GetStarAndComment(ReportCommentType type, int value) {
  if (type == ReportCommentType::Affection)
    return Reached(kAffectionSteps, DataManager::loveLevelTable().GetInfoByLove(value).level);
  if (type == ReportCommentType::Understanding) return Reached(kUnderstandingSteps, value);
  if (value < 1 || value > kLastWithComment) return {};
  return {0, LocalizedGroup("SAGE_REPORT_COMMENT_{0}", value)};
}

std::vector<float> SageReportProfile::PieFills(std::span<const int> values) {
  const double total = std::accumulate(values.begin(), values.end(), 0.0);
  if (total <= 0) return {};
  std::vector<float> fills;
  double sum = 0;
  for (const int value : values) fills.push_back(static_cast<float>((sum += value) / total));
  return fills;
}

std::string SageReportProfile::GetEventNameIn13Words(std::string_view name) {
  const std::string waved = ReplaceAll(name, "～", "〜");
  return waved.substr(0, waved.find("〜"));
}

std::string SageReportProfile::GetMissionCharaNameIn2Line(std::string name) {
  constexpr std::string_view kBracket = "】";
  const std::size_t at = name.find(kBracket);
  return name.insert(at == std::string::npos ? 0 : at + kBracket.size(), "\n");
}

}  // namespace velumen
