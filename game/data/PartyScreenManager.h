#pragma once

#include <memory>

#include "engine/objects/SingletonComponent.h"

namespace velumen {

class PartyIkuseiDataManager;
class PartyMiniCharaDataManager;

/// Holds the working copies that the windows of the party screen and of the training's entry share. A screen
/// starts a fresh one when it opens, so ask for it each time and keep none. The features that own the copies
/// make them (`game/cards/data`, `game/minichara/data`).
class PartyScreenManager : public ManagerComponent<PartyScreenManager> {
 public:
  void Build() override;
  void InitPartyIkuseiScreenData();
  void InitPartyKakuseiScreenData();

  std::shared_ptr<PartyIkuseiDataManager> ikuData;
  /// Of the mini characters (kakusei); `MiniCharaData()` is shorter.
  std::shared_ptr<PartyMiniCharaDataManager> miniCharaData;
};

}  // namespace velumen
