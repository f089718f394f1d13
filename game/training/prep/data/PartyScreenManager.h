#pragma once

#include <memory>

#include "engine/objects/SingletonComponent.h"

namespace velumen {

class PartyIkuseiDataManager;

/// Holds the working copies that the windows of the party screen and of the training's entry share. A screen
/// starts a fresh one when it opens, so ask for it each time and keep none.
class PartyScreenManager : public ManagerComponent<PartyScreenManager> {
 public:
  void Build() override { InitPartyIkuseiScreenData(); }
  void InitPartyIkuseiScreenData();

  std::shared_ptr<PartyIkuseiDataManager> ikuData;
};

/// `PartyScreenManager::Instance()->ikuData`
PartyIkuseiDataManager& IkuData();

}  // namespace velumen
