/*
 * Registers staged views of the contact screen, from the open nook to the reward and the item
 * windows. Most go through OpenNook, which logs the sample account in and opens the screen, and
 * then tap objects by name to reach the moment to be shown. Time moves by Play, so the pauses
 * decide which moment of an animation is seen.
 */
#include "engine/Engine.h"
#include "engine/objects/Object.h"
#include "engine/templates/Showing.h"
#include "engine/testing/Player.h"
#include "game/core/requests/ApiManager.h"
#include "game/rovora/screens/RovoraEventManager.h"
#include "game/rovora/state/RovoraInfo.h"
#include "game/rovora/workbench/KnowTower.h"
#include "game/workbench/SampleGame.h"
#include "sample/server/Server.h"

namespace velumen {
namespace {

/// The sample account's nook, after `change` has been made to the beast's state on the device.
void OpenNook(Object& stage, void (*change)(BeastInteractionData&) = nullptr) {
  Service<SampleGame>().LogIn();
  Service<SampleGame>().SkipFirstVisits();
  Post(RovoraInfoApi(), {});
  Engine::Get().Play(0.5);
  // The change comes after the info request has had time to be answered, and before the screen
  // opens and draws from this record.
  if (change) change(DataManager::rovora_info().beast_interaction_data);
  KnowTower();
  Instantiate<RovoraEventManager>(&stage)->OpenScreen(RovoraEventScreen::Contact);
  Engine::Get().Play(1);
}

void TapInNook(std::initializer_list<const char*> names, double pause = 0.5) {
  for (const char* name : names) {
    player::Tap(name);
    Engine::Get().Play(pause);
  }
}

/// The dice give hearts, and three strawberries.
void PatTheBeast(Object& stage) {
  OpenNook(stage);
  Service<SampleGame>().Server().ScriptDice({0, 0, 0, 0, 3});
  // The first tap chooses the tag, the second sends the command.
  TapInNook({"command0", "command0"});
}

const Showing nook("TowerBeast", [](Object& stage) {
  OpenNook(stage);
  TapInNook({"command1"});
});

const Showing foods("TowerBeastFood", [](Object& stage) {
  OpenNook(stage);
  // The food tray is shown only while the feeding tag is chosen, so that tap has to come first.
  TapInNook({"feeding", "food2"});
});

const Showing answer("TowerBeastAnswer", PatTheBeast);

const Showing reward("TowerBeastReward", [](Object& stage) {
  PatTheBeast(stage);
  // ShowReward waits one second before the trust starts to rise, so 1.2 seconds land just after
  // that start.
  TapInNook({"touchPanel"}, 1.2);
});

const Showing full("TowerBeastFull", [](Object& stage) {
  OpenNook(stage, [](BeastInteractionData& beast) {
    // Without points the contact commands that cost some are shut, and a full beast shuts feeding
    // too.
    beast.interaction_point = 0;
    beast.satiety_degree = 5;
  });
});

const Showing items("TowerBeastItems", [](Object& stage) {
  OpenNook(stage);
  TapInNook({"recoverButton"});
});

const Showing how_many("TowerBeastItemCount", [](Object& stage) {
  // The reset button appears only when the beast is full.
  OpenNook(stage, [](BeastInteractionData& beast) { beast.satiety_degree = 5; });
  TapInNook({"resetButton"});
});

const Showing used("TowerBeastItemUsed", [](Object& stage) {
  OpenNook(stage);
  TapInNook({"recoverButton", "useButton", "confirmButton"});
});

const Showing reactions("BeastReactions", [](Object& stage) {
  // This one needs no nook: the reaction view is put on the stage by itself.
  Service<SampleGame>().LogIn();
  Instantiate("DebugBeastResponseAnimationView", &stage);
});

}  // namespace

}  // namespace velumen
