#pragma once

#include "game/training/model/flow/TurnFlow.h"
#include "game/training/model/testing/RunFixture.h"

namespace velumen::Ikusei {

/// The world of round numbers with a run at `Place`, for tests of its rules.
template <class Place>
class TunedPlaceFixture : public RunFixture {
 protected:
  struct Open : Place {
    using Place::storage, Place::gifts, Place::SuccessedCommu, Place::FailedCommu, Place::BeforeStep,
        Place::ExecSpecialCommandProcessOnStartTurn, Place::ExecForcedAction,
        Place::GetConsumeStaminaAtCommuBaseValue, Place::GetPartnerCharacterCommuBonus,
        Place::GetJoinedPartners;
  };

  /// Begins a run with these tuning values.
  void Tune(SpecialCommandId id, std::initializer_list<int> values) {
    std::string rows;
    for (const int value : values) rows += std::to_string(ToInt(id)) + "," + std::to_string(value) + "\n";
    SetRows<SpecialCommandConstant>(rows);
    place = std::make_unique<Open>();
    place->save_sink = [](ComebackTimingType) {};
    place->BuildNewRun(start, dice);
  }
  /// Takes the notices that wait.
  Notices Told() { return std::exchange(place->storage.remainingNoticeList, {}); }

  std::unique_ptr<Open> place;
};

}  // namespace velumen::Ikusei
