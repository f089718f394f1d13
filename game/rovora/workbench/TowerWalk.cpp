#include "game/rovora/climbing/ClimbWalk.h"
#include "game/rovora/screens/RovoraEventManager.h"
#include "game/rovora/state/RovoraInfo.h"
#include "game/workbench/Books.h"
#include "game/workbench/Stretch.h"

namespace velumen {
namespace {

/// Help that opens by itself has to be read to its last page.
bool ReadTowerHelp(Visit& visit) { return visit.TapAny({"next"}) || visit.TapAny({"closeButton"}); }

const Visit::Guide tower_help_guide([](Visit& visit) {
  return RovoraEventManager::Instance() && player::CanTouch("slide") && ReadTowerHelp(visit);
});

void ReadHelpUntil(Visit& visit, const char* button) {
  visit.Pause(2);
  visit.WaitUntil(button, [&] { return !ReadTowerHelp(visit) && player::CanTouch(button); });
}

/// From home into a climb, and back from its top.
void WalkIntoTower(Visit& visit) {
  visit.Tap("eventButton");
  ReadHelpUntil(visit, "ordealRoomButton");
  visit.See("top");
  visit.Tap("rewardListButton");
  visit.See("rewards");
  visit.Tap("tab0");
  visit.See("tasks");
  visit.Back();
  for (const char* button : {"keyExchangeButton", "plusButton", "goButton", "goButton"}) visit.Tap(button);
  visit.See("keys");
  visit.Tap("okButton");

  visit.Tap("ordealRoomButton");
  ReadHelpUntil(visit, "challengeButton");
  visit.Pause(6);  // two doors have opened
  visit.See("doors");
  for (const char* button : {"cursor0", "cursor0", "partySelectButton", "autoWindowButton", "goButton"})
    visit.Tap(button);
  visit.See("party");
  visit.Back();
  visit.Tap("challengeButton");
  visit.Tap("rateTab1");
  visit.See("entry");
  visit.Expect(BooksDisagree(visit.Server()).empty(), "the books agree");
  visit.Tap("startButton");
  visit.Tap("goButton");
  const RovoraInfo& tower = DataManager::rovora_info();
  visit.Expect(tower.playDungeonId == DungeonId{1} && tower.useKeyId == 2,
               "the first floor, with twice the keys");
  WalkUpTower(visit);
}

const Stretch registered({.name = "tower"}, WalkIntoTower);

}  // namespace
}  // namespace velumen
