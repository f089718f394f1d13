#include "game/training/prep/data/PartyScreenManager.h"

#include "game/training/prep/data/PartyIkuseiDataManager.h"

namespace velumen {

void PartyScreenManager::InitPartyIkuseiScreenData() { ikuData = std::make_shared<PartyIkuseiDataManager>(); }

PartyIkuseiDataManager& IkuData() { return *PartyScreenManager::Instance()->ikuData; }

}  // namespace velumen
