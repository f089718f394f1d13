#pragma once

#include "engine/objects/Ref.h"
#include "game/battle/model/BattleDisaster.h"

namespace velumen {

class BattleEnemyCutIn;
class EnemyCameraman;
class Object;

// The continuous battle has no scene that would open these windows; showings and tests do.

/// Logs in, fills the record with a fight against the second Disaster, and loads what its cut-ins need.
BattleDisaster SampleEncounter();

struct EncounterCutIn {
  Ref<BattleEnemyCutIn> cutIn;
  Ref<EnemyCameraman> camera;
};
/// Set up for the entrance, with the figure of the form that comes after the first.
EncounterCutIn MakeEncounterCutIn(Object& stage, const BattleDisaster& disaster, DisasterFormType after);

}  // namespace velumen
