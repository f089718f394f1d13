/*
 * Walks a new device from the splash through registration to home, then restarts it and expects
 * the same player without another sign-up.
 */
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/workbench/Stretch.h"
#include "sample/server/Server.h"

namespace velumen {
namespace {

void WatchSplash(Visit& visit) {
  visit.Pause(1);
  visit.See("splash");
  visit.WaitFor("startButton");
  visit.See("title");
}

void ArriveAsRegistered(Visit& visit) {
  visit.GoOnToHome();
  const PlayerMainInfo& me = DataManager::main_info();
  // These values must match what the visit's Register fills in. The check runs again after the
  // restart, when nothing is typed any more.
  visit.Expect(
      me.NickName == "小滿" && me.birth_month == 3 && me.birth_day == 14 && me.gender_id != GenderId::women,
      "home knows the player who registered");
}

const Stretch registered({.name = "new", .start = Stretch::Start::NewDevice}, [](Visit& visit) {
  WatchSplash(visit);
  visit.Register();
  ArriveAsRegistered(visit);

  visit.Restart();
  WatchSplash(visit);
  visit.Expect(TutorialUtil::TutorialEnd(), "the device remembers the tutorial");
  ArriveAsRegistered(visit);
  // Counted over both starts, so a second sign-up after the restart would show here.
  visit.Expect(visit.Server().Requests("game/signup").size() == 1, "the player signed up once");
});

}  // namespace
}  // namespace velumen
