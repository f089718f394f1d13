#include "game/rovora/climbing/ClimbWalk.h"

#include "engine/testing/Player.h"
#include "game/rovora/climbing/StagedClimb.h"
#include "game/rovora/dungeon/RovoraSceneController.h"
#include "game/rovora/state/RovoraInfo.h"
#include "game/workbench/Books.h"
#include "game/workbench/Visit.h"

namespace velumen {
namespace {

/// Skips what can be skipped, and keeps the blessing that is held.
bool TapThroughRoom(Visit& visit) {
  return visit.TapAny(
      {"skipButton", "touchScreen", "cutinWindowButton", "blessingOk", "card0", "effectSkipButton"});
}

// While a room is played the back key does nothing; on the map it asks whether to rest.
const Visit::Guide climb_guide([](Visit& visit) {
  const Ref<RovoraSceneController> scene = RovoraSceneController::Instance();
  if (!scene) return false;
  if (TapThroughRoom(visit) || visit.TapAny({"leaveButton"})) return true;
  const bool is_moving = scene->GetClimb() && !scene->CanMapMove() && !scene->GetClimb()->IsWipedOut();
  return is_moving && player::CanTouch("menuButton");
});

bool CanChoose() { return RovoraSceneController::Instance()->CanMapMove(); }

}  // namespace

void WalkUpTower(Visit& visit) {
  const int clears = DataManager::rovora_info().GetTotalClearCount();
  visit.WaitUntil("the climb", [] { return Visit::IsIn("RovoraDungeon"); });
  visit.WaitUntil("the map", [&] { return !visit.TapAny({"next", "closeButton"}) && CanChoose(); });
  bool has_seen_battle = false;
  const Climb& climb = *RovoraSceneController::Instance()->GetClimb();
  while (CanChoose()) {
    const std::string goal = FirstGoalOnTheMap();
    visit.Tap(goal);
    if (climb.Position() == kStartRoom) visit.See("map");
    visit.Tap(goal);
    visit.WaitUntil("the next choice", [&] {
      if (player::CanTouch("skipButton") && !std::exchange(has_seen_battle, true)) visit.See("battle");
      if (player::CanTouch("touchScreen")) visit.See("victory");
      return player::CanTouch("effectSkipButton") || (!TapThroughRoom(visit) && CanChoose());
    });
  }
  for (int quiet = 0; quiet < 3;) {
    visit.WaitUntil("the result", [&] {
      if (!TapThroughRoom(visit) && !visit.TapAny({"okButton", "closeButton"}))
        return player::CanTouch("leaveButton");
      quiet = 0;
      return false;
    });
    visit.Pause();
    ++quiet;
  }
  visit.See("result");
  visit.Expect(BooksDisagree(visit.Server()).empty(), "the books agree");
  visit.Tap("battleTab");
  visit.See("report");
  visit.Tap("leaveButton");
  visit.WaitUntil("the climb to be counted",
                  [&] { return DataManager::rovora_info().GetTotalClearCount() == clears + 1; });
  visit.Expect(!DataManager::rovora_info().dungeon_data.start_flag, "it is over");
}

}  // namespace velumen
