/*
 * Creates the data that the party windows edit together and gives access to it.
 */
#include "game/training/prep/data/PartyScreenManager.h"

#include "game/minichara/data/PartyMiniCharaDataManager.h"
#include "game/training/prep/data/PartyIkuseiDataManager.h"

namespace velumen {

void PartyScreenManager::InitPartyIkuseiScreenData() { ikuData = std::make_shared<PartyIkuseiDataManager>(); }

void PartyScreenManager::InitPartyKakuseiScreenData() {
  miniCharaData = std::make_shared<PartyMiniCharaDataManager>();
}

void PartyScreenManager::Build() {
  InitPartyIkuseiScreenData();
  InitPartyKakuseiScreenData();
}

// The reference is good only until InitPartyIkuseiScreenData next replaces the object, unless
// someone else still holds its shared_ptr.
PartyIkuseiDataManager& IkuData() { return *PartyScreenManager::Instance()->ikuData; }

}  // namespace velumen
