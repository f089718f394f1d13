#pragma once

#include "engine/values/Format.h"
#include "engine/values/Strings.h"
#include "game/training/model/flow/TurnFlow.h"
#include "game/training/model/testing/RunFixture.h"

namespace velumen::Ikusei {

/// The world of round numbers with a place's rules in it. `Place` is a class of the test's that lays open
/// what it needs of them.
template <class Place>
class TunedPlace : public RunFixture {
 protected:
  /// A new run with these tuning values, which stand by position with spaces between.
  void Begin(SpecialCommandId id, std::string_view tuning) {
    std::string rows;
    for (const std::string_view value : Words(tuning)) rows += Format("{0},{1}\n", ToInt(id), value);
    SetRows<SpecialCommandConstant>(rows);
    place = std::make_unique<Place>();
    place->save_sink = [](ComebackTimingType) {};
    place->BuildNewRun(start, dice);
  }

  bool ChoiceGoesOn() const { return TurnFlow(*place).Next() == ComebackTimingType::OnTheWayActionSelect; }

  std::unique_ptr<Place> place;
};

}  // namespace velumen::Ikusei
