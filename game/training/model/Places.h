#pragma once

#include <memory>
#include <vector>

#include "game/training/model/IkuseiDataManager.h"

namespace velumen::Ikusei {

using RunPointer = std::unique_ptr<IkuseiDataManager>;

// Both give a run that is whole, or throw: for a start that lacks something, a saved state that makes no
// sense, or a spot whose place does not exist. The dice must outlive it. `place` is for the tutorial, whose
// run is of another class than its spot says.

RunPointer StartRun(const IkuseiDataInitialValue& start, Dice& dice, RunPointer place = nullptr);
/// Of `start` it takes only the partners' bonuses, which are not saved. `place_fields` go to the place's
/// `CarryPlaceFields`.
RunPointer ResumeRun(const IkuseiDataInitialValue& start, Dice& dice, IkuseiDataStorage saved,
                     ComebackTimingType timing, const IkuseiSaveData* place_fields = nullptr,
                     RunPointer place = nullptr);

/// Those that have rules, by their numbers.
std::vector<SpecialCommandId> RegisteredPlaces();

namespace detail {
void AddPlace(SpecialCommandId id, RunPointer (*make)());
}

/// In the place's .cpp: `const RegisterPlace<TalkDataManager> registered(SpecialCommandId::Talk);`.
template <std::derived_from<IkuseiDataManager> Place>
struct RegisterPlace {
  explicit RegisterPlace(SpecialCommandId id) {
    detail::AddPlace(id, []() -> RunPointer { return std::make_unique<Place>(); });
  }
};

}  // namespace velumen::Ikusei
