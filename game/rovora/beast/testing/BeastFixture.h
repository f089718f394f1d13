#pragma once

#include "engine/objects/Object.h"
#include "engine/templates/Templates.h"
#include "engine/testing/Player.h"
#include "engine/text/Label.h"
#include "game/data/ServerClock.h"
#include "game/rovora/screens/RovoraEventManager.h"
#include "game/rovora/state/RovoraInfo.h"
#include "game/rovora/workbench/KnowTower.h"
#include "game/testing/GameFixture.h"
#include "game/testing/Probes.h"
#include "game/workbench/Books.h"
#include "sample/server/Accounts.h"

namespace velumen {

/// The sample account in the tower, at noon: trust 6 (610 of 683), 3 contact points, satiety 2. The party of
/// slot 1 is out until 13:20, the beast's is back.
class BeastFixture : public GameFixture {
 protected:
  BeastFixture() {
    LogIn();
    game.SkipFirstVisits();
    KnowTower();
    EXPECT_EQ(PostAndWait(RovoraInfoApi()), Outcome::Succeeded);
  }

  void Open(RovoraEventScreen screen) {
    Instantiate<RovoraEventManager>(scene)->OpenScreen(screen);
    Pause();
  }
  void Pause(double seconds = 0.5) { engine.Play(seconds, 0.1); }
  void Tap(std::initializer_list<const char*> names) {
    for (const char* name : names) {
      player::Tap(name);
      Pause();
    }
  }
  /// Both clocks.
  void SetNow(DateTime now) {
    server.SetNow(now);
    DataManager::SetServerTime(now);
  }
};

}  // namespace velumen
