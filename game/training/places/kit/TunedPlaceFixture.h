#pragma once

#include "game/training/model/testing/TunedPlace.h"

namespace velumen::Ikusei {

/// A place with the hooks that most tests call laid open.
template <class Place>
struct OpenPlace : Place {
  using Place::storage, Place::gifts, Place::SuccessedCommu, Place::FailedCommu, Place::BeforeStep,
      Place::ExecSpecialCommandProcessOnStartTurn, Place::ExecForcedAction,
      Place::GetConsumeStaminaAtCommuBaseValue, Place::GetPartnerCharacterCommuBonus,
      Place::GetJoinedPartners;
};

/// `TunedPlace` for a test that needs no more than those hooks, and whole numbers.
template <class Place>
class TunedPlaceFixture : public TunedPlace<OpenPlace<Place>> {
 protected:
  /// Begins a run with these tuning values.
  void Tune(SpecialCommandId id, std::initializer_list<int> values) {
    this->Begin(id, velumen::Join(std::vector(values), " "));
  }
  /// Takes the notices that wait.
  Notices Told() { return std::exchange(this->place->storage.remainingNoticeList, {}); }
};

}  // namespace velumen::Ikusei
