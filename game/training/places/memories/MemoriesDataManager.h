#pragma once

#include <array>

#include "game/training/model/flow/TurnFlow.h"

namespace velumen::Ikusei {

/// The place where lessons and sub-episodes fill a gauge, and a full one plays the last turn's lesson again.
/// After an even number of turns in a row with a sub-episode, the last memory itself can be played again:
/// that is the special one, which costs half the stamina and no gauge.
class MemoriesDataManager : public IkuseiDataManager {
 public:
  /// The first value of its notices, and the second.
  static constexpr int kCutIn = 1;
  enum CutInType { kTalk = 1, kExcite };

  int MemoryGauge() const { return memoryGauge; }
  /// What the next memory costs of the gauge. It rises with their number.
  int GetBorderNum() const;
  int GetConsumeStamina(bool isSpecial) const;
  bool IsSpecial() const;
  bool CanExec() const;
  /// The command.
  Display Remember();

 protected:
  void BuildPlace() override;
  void CarryPlaceFields(SavedFields& carry) override;
  Notices SuccessedCommu(ParamType type) override;
  void SaveNoticeAtCommuSuccess(const Notices& notices, const std::vector<SkillCutInInfo>& cut_ins) override;
  NoticeInfo ExecSpecialCommandProcessOnEpisodeLast(IkuEpiId id) override;

  NoticeInfo AddMemoryGaugeAtEpisode();

 private:
  NoticeInfo AddMemoryGauge(int points);
  Notices ExecMemories(bool special);
  Notices Replay(const Notices& source, bool special);
  NoticeInfo DeepenLeastLove();
  void Describe(SkillCutInInfo& cut_in) const;

  int memoryGauge = 0, execNum = 0, lastCommuExecTurn = 0;
  std::vector<int> subEpiHappenedTurn;
  Notices lastCommuNotices, lastExecNotices;
  std::vector<SkillCutInInfo> lastCommuSkillCutIn, lastExecSkillCutIn;

  int pointsForCommu = 0, pointsForEpisode = 0, loveValue = 0;
  std::array<int, 3> countForNextBorder{};
  std::array<int, 4> costByBorder{};
};

}  // namespace velumen::Ikusei
