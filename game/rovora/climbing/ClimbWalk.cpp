/*
 * Plays the tower through its buttons, as a player would, and checks what the server has recorded.
 * WalkUpTower makes one climb from the map to the result and back, while the "tower-cuts" stretch
 * restarts the program at nine moments of a climb and expects it to be resumed without double
 * payments or reports. A guide does the tapping for other visits that come through the tower. All
 * of them share TapThroughRoom, whose return value tells whether something was tapped, and so
 * whether a room is still being played.
 */
#include "game/rovora/climbing/ClimbWalk.h"

#include <set>

#include "engine/testing/Player.h"
#include "game/core/words/SharedIds.h"
#include "game/data/player/MyItem.h"
#include "game/data/tables/events/RovoraGlobalTable.h"
#include "game/rovora/climbing/StagedClimb.h"
#include "game/rovora/dungeon/RovoraSceneController.h"
#include "game/rovora/state/RovoraInfo.h"
#include "game/workbench/Books.h"
#include "game/workbench/Stretch.h"
#include "sample/server/Server.h"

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
  // A wiped-out party can't move on the map either, but it waits for an answer to its defeat, so
  // it doesn't count as moving.
  const bool is_moving = scene->GetClimb() && !scene->CanMapMove() && !scene->GetClimb()->IsWipedOut();
  return is_moving && player::CanTouch("menuButton");
});

bool CanChoose() { return RovoraSceneController::Instance()->CanMapMove(); }

/// From the splash to the tower, and into the climb that the server knows of. False if it knows of none.
bool ComeBackToClimb(Visit& visit) {
  visit.GoOnToHome();
  visit.Tap("eventButton");
  visit.Pause(2);
  // The button counts only in a round that had no window to close; otherwise a tap could land
  // while a notice is still in front of it.
  visit.WaitUntil("the tower", [&] {
    return !visit.TapAny({"next", "closeButton", "okButton"}) && player::CanTouch("ordealRoomButton");
  });
  visit.Expect(BooksDisagree(visit.Server()).empty(), "the books agree");
  // The flag is the server's word on whether a climb is open. After the last cut it has to be
  // false, which ends the walk.
  if (!DataManager::rovora_info().dungeon_data.start_flag) return false;
  visit.Tap("ordealRoomButton");
  visit.WaitUntil("the climb", [] { return Visit::IsIn("RovoraDungeon"); });
  return true;
}

/// One tap of a player who wants to reach the top, whatever it costs.
void PressOn(Visit& visit) {
  if (TapThroughRoom(visit) || visit.TapAny({"goButton", "continueButton"})) return;
  // Reached only when no button was tapped. A goal needs two taps, one to select it and one to set
  // out, so it takes two calls of PressOn to leave.
  if (CanChoose() && player::CanTouch(FirstGoalOnTheMap())) player::Tap(FirstGoalOnTheMap());
}

/// A player who has lost pays to go on for as long as he can. True if he couldn't, and has given up.
bool HasLostForGood(Visit& visit) {
  if (!player::CanTouch("continueButton")) return false;
  visit.See("defeat");
  visit.Tap("continueButton");
  // A goButton after the tap on continueButton means that the price can be paid. Without it the
  // windows are answered up to giving up, and the scene is left.
  if (player::CanTouch("goButton")) {
    visit.Tap("goButton");
    return false;
  }
  for (const char* button : {"button1", "giveUpButton", "button2"}) visit.Tap(button);
  visit.WaitUntil("the way out", [] { return !Visit::IsIn("RovoraDungeon"); });
  return true;
}

/// The program is ended at each kind of moment, with a party too weak to get on without paying.
void WalkThroughCuts(Visit& visit) {
  // Counts what has arrived at the server, so a moment can be tied to a request even if its answer
  // never reaches the device.
  const auto sent = [&](const char* path) { return std::ssize(visit.Server().Requests(path)); };
  // Adds up both kinds of stones, so the sum is right whichever of them a continue is paid from.
  const auto stones = [] {
    return DataManager::my_item().GetitemCount(Util::mana_ishi) +
           DataManager::my_item().GetitemCount(Util::mana_ishi_paid);
  };
  const auto data = []() -> const DungeonSaveData& {
    return RovoraSceneController::Instance()->GetClimb()->Data();
  };
  const auto at = [](const char* object) { return [object] { return player::CanTouch(object); }; };
  const int stones_before = stones();
  StagedClimb staged(3);
  staged.data.partyHp = {1, 0, 0};
  // Neither is healing to save them nor a chest's trap to end them before a battle does.
  for (RovoraDungeonMap::Info& room : staged.data.mapInfos) {
    using enum RoomType;
    if (std::set{heal, resurrection, tresure}.contains(room.quest_type)) room.quest_type = little_break;
  }
  staged.Open();
  const int clears = DataManager::rovora_info().GetTotalClearCount();

  // In the order in which a climb comes to them, because each search goes on from where the
  // restart after the one before has led. Reordering them could make the walk wait for something
  // already past.
  const std::vector<std::pair<const char*, std::function<bool()>>> moments{
      {"half-way", [&] { return data().actualPhaseid == 2; }},
      {"battle", at("skipButton")},
      {"defeat", at("continueButton")},
      {"paying", [&] { return sent("game/rovoraDungeonContinue") > 0; }},
      {"cut-in", at("cutinWindowButton")},
      {"choice", CanChoose},
      {"last-battle", [&] { return data().battleInfo && data().battleInfo->isSuperiorDisaster; }},
      {"its-end", at("touchScreen")},
      {"report", [&] { return sent("game/rovoraDungeonResult") > 0; }}};
  // These are carried out, and the device never hears of it.
  for (const char* path : {"game/rovoraDungeonContinue", "game/rovoraDungeonResult"})
    visit.Server().Fail({.how = sample::Failure::BreakOff, .path = path});
  bool is_climbing = true;
  for (const auto& [moment, has_come] : moments) {
    visit.Expect(is_climbing, "the climb is still under way");
    // The moments below read the climb through the controller, so it must be there before the
    // first has_come() is called.
    PlayClimbUntil([] { return RovoraSceneController::Instance()->GetClimb().has_value(); });
    for (int step = 1; !has_come(); ++step) {
      // Looks every 0.05 seconds but taps only at each tenth step, so a short moment isn't tapped
      // away: nine pauses make 0.45 seconds between taps. The limit leaves 18,000 pauses, or 900
      // seconds, for a moment to come.
      visit.Expect(step < 20'000, std::string("it comes to ") + moment);
      step % 10 ? visit.Pause(0.05) : PressOn(visit);
    }
    visit.See(moment);
    visit.Restart();
    is_climbing = ComeBackToClimb(visit);
  }
  // The report was carried out but its answer cut off, so the restarted program must find the
  // climb closed, and the count raised by exactly one.
  visit.Expect(!is_climbing && DataManager::rovora_info().GetTotalClearCount() == clears + 1,
               "the climb is counted once");
  // Takes the last report sent and compares its number of battles with the number of rooms in it
  // that have a disaster_rank.
  const Json report = Json::Parse(visit.Server().Requests("game/rovoraDungeonResult").back().body);
  const auto is_battle = [](const auto& room) { return room.value.Has("disaster_rank"); };
  visit.Expect(std::ssize(report["battle_report"].Items()) ==
                   std::ranges::count_if(report["rovora_dungeon_result_data"]["1"].Members(), is_battle),
               "each battle is reported once");
  // A continue sent again would have the same body, and insert then returns false. The set also
  // gives the number of payments: three different bodies must have cost three times the price.
  std::set<std::string> continues;
  for (const auto& request : visit.Server().Requests("game/rovoraDungeonContinue"))
    visit.Expect(continues.insert(request.body).second, "no continue is asked for twice");
  visit.Expect(stones_before - stones() ==
                   std::ssize(continues) * DataManager::rovora_global_table().GetContinueManaIshiCount(),
               "each is paid once");
}

const Stretch cuts({.name = "tower-cuts"}, WalkThroughCuts);

}  // namespace

bool WalkUpTower(Visit& visit) {
  const int clears = DataManager::rovora_info().GetTotalClearCount();
  visit.WaitUntil("the climb", [] { return Visit::IsIn("RovoraDungeon"); });
  visit.WaitUntil("the map", [&] { return !visit.TapAny({"next", "closeButton"}) && CanChoose(); });
  bool has_seen_battle = false;
  const Climb& climb = *RovoraSceneController::Instance()->GetClimb();
  bool has_given_up = false;
  while (CanChoose()) {
    const std::string goal = FirstGoalOnTheMap();
    // The first tap selects the goal and the second sets out. The map is seen in between, and only
    // in the start room, so once in a climb.
    visit.Tap(goal);
    if (climb.Position() == kStartRoom) visit.See("map");
    visit.Tap(goal);
    visit.WaitUntil("the next choice", [&] {
      // The exchange is reached only while skipButton can be touched. It gives false the first
      // time and true from then on, so just the first battle is seen.
      if (player::CanTouch("skipButton") && !std::exchange(has_seen_battle, true)) visit.See("battle");
      if (player::CanTouch("touchScreen")) visit.See("victory");
      has_given_up = HasLostForGood(visit);
      // effectSkipButton belongs to the result and is asked for before TapThroughRoom, which would
      // tap it. The outer loop then ends, since there is nothing left to choose.
      return has_given_up || player::CanTouch("effectSkipButton") || (!TapThroughRoom(visit) && CanChoose());
    });
    if (has_given_up) return false;
  }
  // Three waits in a row must find leaveButton free with nothing else to tap. A tap inside the
  // wait sets quiet back to 0, so a window that opens late is still closed before the result is
  // seen.
  for (int quiet = 0; quiet < 3;) {
    visit.WaitUntil("the result", [&] {
      has_given_up = HasLostForGood(visit);
      if (has_given_up) return true;
      if (!TapThroughRoom(visit) && !visit.TapAny({"okButton", "closeButton"}))
        return player::CanTouch("leaveButton");
      quiet = 0;
      return false;
    });
    if (has_given_up) return false;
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
  return true;
}

}  // namespace velumen
