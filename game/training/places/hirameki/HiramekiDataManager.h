#pragma once

#include "game/training/model/flow/TurnFlow.h"

namespace velumen::Ikusei {

/// The place where all that happens fills a gauge, and a full one brings an inspiration (hirameki): a trait
/// that a partner could give, or two.
class HiramekiDataManager : public IkuseiDataManager {
 public:
  static constexpr int MaxHiramekiPoint = 120, SuccessBorder = 100, GreatSuccessBorder = 120;

  int HiramekiPoint() const { return hiramekiPoint; }
  bool CanHirameki() const { return hiramekiPoint >= SuccessBorder; }
  bool IsConsumeTurn() const { return consumeTurn == 1; }

  /// The command. The first value of its notice is a `CommuResultType`. Too early, it only says so.
  Display Hirameki();
  Notices ExecCommuForceRest() override;
  Notices ExecRest() override;

 protected:
  void BuildPlace() override;
  void CarryPlaceFields(SavedFields& carry) override;
  Notices SuccessedCommu(ParamType type) override;
  Notices FailedCommu(ParamType type) override;
  NoticeInfo ExecSpecialCommandProcessOnEpisodeLast(IkuEpiId id) override;
  virtual NoticeInfo PlusHiramekiPoint(int plusValue);

 private:
  Notices ExecHirameki();
  CommuResultType GetHiramekiResult(const TraitsByRank& offered) const;
  /// After all that is no successful lesson.
  Notices BreakChain(Notices notices);

  int hiramekiPoint = 0;
  ParamType lastExecCommuType = ParamType::None;

  int consumeTurn = 0, consumeStamina = 0;
  int getPointAtCommu = 0, getPointAtContinuityCommu = 0, getPointAtOtherThanCommu = 0;
  int lowestPointFromEpisode = 0, highestPointFormEpisode = 0, pointGetProbFromEpisode = 0;
};

}  // namespace velumen::Ikusei
