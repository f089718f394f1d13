#pragma once

#include "game/testing/GameFixture.h"
#include "game/training/model/Places.h"

namespace velumen::Ikusei {

/// Makes the player's records say that a run is open at that place, in its first part: with the sample
/// account's main card and party, and one of each training item. Needs the home answer.
void OpenSampleRun(SpecialCommandId place = SpecialCommandId::MagicalHouseGarden);

/// The whole game with such a run, for what needs dialogs, scenes or the server.
class OpenRunFixture : public GameFixture {
 protected:
  OpenRunFixture();

  RunPointer TakeUp();

  Dice dice;
};

}  // namespace velumen::Ikusei
