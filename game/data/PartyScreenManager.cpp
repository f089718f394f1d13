/*
 * Building the manager starts both working copies, the training's first.
 */
#include "game/data/PartyScreenManager.h"

namespace velumen {

void PartyScreenManager::Build() {
  InitPartyIkuseiScreenData();
  InitPartyKakuseiScreenData();
}

}  // namespace velumen
