#pragma once

#include <array>

#include "game/training/model/flow/TurnFlow.h"

namespace velumen::Ikusei {

/// The place where lessons fill a gauge that is the chance of a good dream. That raises the parameter of the
/// last lesson, by more with each dream; and each dream changes what all later lessons cost.
class DreamingDataManager : public IkuseiDataManager {
 public:
  static constexpr int kMaxPoint = 100;

  int DreamingPoint() const { return dreamingPoint; }
  bool CanDreaming() const { return dreamingPoint >= necessaryPoint; }
  bool IsConsumeTurn() const { return consumeTurn == 1; }

  /// The command. The first value of its notice is a `CommuResultType`.
  Display Dream();
  Notices ExecCommu(ParamType type) override;

 protected:
  void BuildPlace() override;
  void CarryPlaceFields(SavedFields& carry) override;
  Notices SuccessedCommu(ParamType type) override;
  int GetConsumeStaminaAtCommuBaseValue(ParamType type) override;

 private:
  Notices ExecDreaming();
  int GetGivenParam() const;

  int dreamingPoint = 0, dreamingExecNum = 0;
  ParamType lastCommuType = ParamType::None;

  int consumeTurn = 0, consumeStamina = 0, necessaryPoint = 0, givenPointAtCommu = 0, addConsumeStamina = 0;
  std::array<int, 10> givenParam{};
};

}  // namespace velumen::Ikusei
