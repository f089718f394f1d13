/*
 * Registers named showings of the tower's screens and windows on sample data. Most of them start
 * the home scene, go straight to the event and then tap their way to the screen, so they depend on
 * the names of the buttons. Windows that need no tower around them are instantiated alone on the
 * stage after a login. Some showings change the state in memory between these steps, where the
 * order decides whether a screen notices the change.
 */
#include "engine/templates/Showing.h"
#include "engine/testing/Player.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/rovora/screens/MiniCharaRawImageViewer.h"
#include "game/rovora/screens/RovoraEventManager.h"
#include "game/rovora/state/RovoraInfo.h"
#include "game/rovora/tasks/TowerNotices.h"
#include "game/rovora/windows/BuffDecisionContent.h"
#include "game/rovora/windows/HpRecoveryConfirmWindow.h"
#include "game/rovora/windows/RovoraStoryWindows.h"
#include "game/rovora/workbench/KnowTower.h"
#include "game/workbench/SampleGame.h"

namespace velumen {
namespace {

/// The tower at home, after some taps.
Showing::Open TowerAfter(std::vector<std::string> taps) {
  // The taps are captured by value, because the showing is opened long after TowerAfter has
  // returned.
  return [=](Object& stage) {
    Service<SampleGame>().SkipFirstVisits();
    // Has to come before the scene starts, or the help of a first visit could lie over the buttons
    // to be tapped.
    KnowTower();
    // Chosen before the scene exists, so that home starts on the event and no tap is needed to get
    // there.
    DataManager::homeScreenDisplayInfo().SetEventScreen();
    Instantiate("HomeScene", stage.Parent());
    Engine::Get().Play(2);
    for (const std::string& tap : taps) {
      player::Tap(tap);
      // Gives each screen time to change before the next name is looked for.
      Engine::Get().Play(0.6);
    }
  };
}

// Logs in first, since no home scene does it here and the windows read the player's data and the
// tables.
template <class Window>
Ref<Window> TowerWindow(Object& stage) {
  Service<SampleGame>().LogIn();
  return Instantiate<Window>(&stage);
}

const Showing tower_top("TowerTop", TowerAfter({}));
const Showing tower_resting("TowerTopResting", [](Object& stage) {
  TowerAfter({})(stage);
  // The screen is already drawn when the flag is set, so it has to be told to update.
  DataManager::rovora_info().dungeon_data.start_flag = true;
  stage.Parent()->FindBelow<RovoraEventPresenterBase>()->UpdateScreen();
});
const Showing tower_ended("TowerTopEnded", [](Object& stage) {
  TowerAfter({})(stage);
  // Opens the end screen directly, without moving the clock past the event's end.
  RovoraEventManager::Instance()->OpenScreen(RovoraEventScreen::TopEndEvent);
});
const Showing tower_doors("TowerDoors", TowerAfter({"ordealRoomButton", "cursor1"}));
const Showing tower_shut_door("TowerDoorsShut", TowerAfter({"ordealRoomButton", "cursor1", "cursor1"}));
const Showing tower_unveiling("TowerDoorsOpening", [](Object& stage) {
  TowerAfter({})(stage);
  // KnowTower notes doors 1, 2, 3 and 5 as seen, so a further door that these clears open still
  // counts as new. The count is set before the tap, because the doors look for new ones when they
  // appear.
  DataManager::rovora_info().dungeon_data.total_clear_counts[DungeonId{3}] = 3;
  player::Tap("ordealRoomButton");
  Engine::Get().Play(1.4);
});
const Showing tower_party("TowerParty", TowerAfter({"ordealRoomButton", "partySelectButton"}));
const Showing tower_auto("TowerPartyAuto",
                         TowerAfter({"ordealRoomButton", "partySelectButton", "autoWindowButton"}));

// Puts the way to the entry screen in front: {"startButton"} becomes ordealRoomButton,
// challengeButton, startButton. The list is taken by value, so the insertion touches no caller's
// list.
Showing::Open TowerEntryAfter(std::vector<std::string> taps) {
  taps.insert(taps.begin(), {"ordealRoomButton", "challengeButton"});
  return TowerAfter(taps);
}
const Showing tower_entry("TowerEntry", TowerEntryAfter({}));
const Showing tower_best("TowerEntryBest", TowerEntryAfter({"highScoreButton"}));
const Showing tower_drops("TowerEntryDrops", TowerEntryAfter({"dropsButton"}));
const Showing tower_traits("TowerEntryTraits", TowerEntryAfter({"traitsButton"}));
// The party is changed on the way, so the beast's window is opened after a mini has been taken
// out.
const Showing tower_beast_condition("TowerEntryBeast",
                                    TowerEntryAfter({"member2", "removeMini", "backButton", "beastButton"}));
const Showing tower_beast_details("TowerEntryBeastDetails", TowerEntryAfter({"beastInfoButton"}));
const Showing tower_question("TowerEntryQuestion", TowerEntryAfter({"startButton"}));

const Showing tower_ladder("TowerRewards", TowerAfter({"rewardListButton"}));
const Showing tower_daily("TowerRewardsDaily", TowerAfter({"rewardListButton", "tab0"}));
const Showing tower_tasks("TowerRewardsTasks", TowerAfter({"rewardListButton", "tab1"}));
const Showing tower_keys("TowerKeys", TowerAfter({"keyExchangeButton", "plusButton"}));
const Showing tower_keys_question("TowerKeysQuestion", TowerAfter({"keyExchangeButton", "goButton"}));
// The first goButton opens the question, as in the showing above, and the second one agrees to it.
const Showing tower_keys_done("TowerKeysDone", TowerAfter({"keyExchangeButton", "goButton", "goButton"}));

// The amounts are handed in directly, so no exploration has to end first.
const Showing tower_explorers("TowerWindowExplorers", [](Object& stage) {
  constexpr RewardType item = RewardType::item;
  TowerWindow<ReceivingTowerRewardsPopup>(stage)->Initialized(
      {130,
       4,
       {item, 14000, 1},
       {{item, 3003, 2}, {item, 1, 1400}, {item, 300, 1}, {item, 301, 3}, {item, 4, 1}}},
      {});
});
const Showing tower_task_done("TowerWindowTask", [](Object& stage) {
  TowerWindow<RovoraTaskReceivedWindow>(stage)->Init(1, "登塔 3 趟", 3002, {});
});
const Showing tower_continue("TowerWindowContinue", [](Object& stage) {
  const auto window = TowerWindow<HpRecoveryConfirmWindow>(stage);
  window->init({});
  window->Open();
});
const Showing tower_condition("TowerWindowCondition", [](Object& stage) {
  const auto window = TowerWindow<RovoraStoryGenericOpenConditionPurposeWindow>(stage);
  window->OpenWindow(RovoraStoryCondition::OfStory(EventId{7}, 706));
});
const Showing tower_story("TowerWindowStory", [](Object& stage) {
  Service<SampleGame>().LogIn();
  OpenRovoraStoryConfirmWindow(&stage, EventId{7}, 703, {});
});
const Showing tower_pieces("TowerWindowPieces", [](Object& stage) {
  const auto buff = TowerWindow<BuffDecisionContent>(stage);
  buff->Init({}, "thing_charm", "攻擊提升 10%");
  // Init ends with the mark taken away, so the mark is set afterwards.
  buff->UpdateSelectImageActive(true);
  // The first pass puts a figure at -130 in full colour, the second one at 130 greyed out, so both
  // states stand side by side.
  for (const bool is_down : {false, true}) {
    const auto viewer = Instantiate<MiniCharaRawImageViewer>(&stage);
    viewer->InstantiateMiniChara(MissionCharaId{24}, &stage,
                                 MiniCharaRawImageViewer::footerMiniCharaCanvasSortOrder);
    viewer->rowImageTransform()->place.SetAnchored({is_down ? 130.0f : -130.0f, 240});
    viewer->Grayout(is_down);
  }
});

}  // namespace
}  // namespace velumen
