/*
 * Defines named scenes that put the windows on the way into a training run on a stage, each in a
 * chosen state. The scenes for the map, the spot's details and the party go through ShowMap,
 * ShowSpot and ShowParty. Those for the main card and the event item open their windows directly.
 * What a scene needs in the player's data is written before its window is created, so that the
 * window finds it there when it initialises.
 */
#include "engine/objects/Object.h"
#include "engine/templates/Showing.h"
#include "engine/templates/Template.h"
#include "engine/testing/Player.h"
#include "game/cards/data/PartyIkuseiDataManager.h"
#include "game/data/KuniType.h"
#include "game/data/PartyScreenManager.h"
#include "game/data/ServerClock.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/training/UserTrainingData.h"
#include "game/training/prep/detail/SpotDetailWindow.h"
#include "game/training/prep/items/ItemSelectWin.h"
#include "game/training/prep/party/IkuseiPartyEditWindows.h"
#include "game/training/prep/party/ScenarioCardSelectWindow.h"
#include "game/training/prep/spots/ResinSelectWindow.h"
#include "game/training/prep/spots/Spots.h"
#include "game/ui/buttons/QxButton.h"
#include "game/workbench/SampleGame.h"

namespace velumen {
namespace {

// The spot goes into home's record just as a link would put it there, and no country is named, so
// the spot alone decides what the map opens on.
void ShowMap(Object& stage, ResinId spot) {
  Service<SampleGame>().SkipFirstVisits();
  DataManager::homeScreenDisplayInfo().SetScreenIkuseiScreen(KuniType::none, spot);
  Instantiate<ResinSelectWindow>(&stage)->Init({});
}

void ShowSpot(Object& stage, SpotDetailWindow::SpotDetailWindowTabType tab) {
  const auto window = Instantiate<SpotDetailWindow>(&stage);
  window->Init(Spots::Of(ResinId{1}));
  // Passing true stores the tab as the player's own choice, so it also stays selected when the
  // scene is stepped on to another spot.
  window->ClickTab(tab, true);
}

/// With the window of that button open, if one is named.
void ShowParty(Object& stage, std::string button = {}) {
  Service<SampleGame>().SkipFirstVisits();
  // Each scene starts from fresh data, so no party is left over from the one before. IkuData()
  // refers to the new object only after this call, so the three preparations must follow it.
  PartyScreenManager::Instance()->InitPartyIkuseiScreenData();
  IkuData().InitTrainingPartyEditView();
  IkuData().OpenPartyEditWindow();
  IkuData().SetResinId(3);
  const auto window = Instantiate<IkuseiPartyEditWindowOnIkuseiScreen>(&stage);
  window->Init({}, {});
  window->Open();
  // Fires the button's click directly, without a touch. The name belongs to the object that holds
  // the button, which is why the button is looked up below it.
  if (!button.empty()) player::Find(button)->FindBelow<QxButton>()->OnClick.Fire();
}

const Showing spots("TrainingSpots", [](Object& stage) { ShowMap(stage, ResinId{22}); });
const Showing spots_east("TrainingSpotsEast", [](Object& stage) { ShowMap(stage, ResinId{19}); });
const Showing spots_beginner("TrainingSpotsBeginner", [](Object& stage) {
  // The rank is lowered before the map opens, so that the map is built for a beginner.
  DataManager::main_info().rank = 3;
  ShowMap(stage, ResinId{3});
});
const Showing spots_west("TrainingSpotsWest", [](Object& stage) { ShowMap(stage, ResinId{8}); });
const Showing spots_event("TrainingSpotsEvent", [](Object& stage) {
  const ResinId spot{31};  // the sample's has no end
  // Counted from the server's clock, so twelve days are left on whatever day the scene is opened.
  // The date goes into the table's own row, where the map looks it up.
  const_cast<ResinTable::Info&>(Spots::Of(spot)).finish = DataManager::GetAcutalServerTime().AddDays(12);
  ShowMap(stage, spot);
});
const Showing spots_in_run("TrainingSpotsInRun", [](Object& stage) {
  // A run is open at spot 5 while the map is sent to spot 2, so the scene shows another spot than
  // the run's.
  DataManager::user_training_data().status = 1;
  DataManager::user_training_data().resin_id = ResinId{5};
  ShowMap(stage, ResinId{2});
});

using SpotTab = SpotDetailWindow::SpotDetailWindowTabType;
// The four scenes differ only in the tab and all show spot 1.
const Showing spot_info("TrainingSpotInfo", [](Object& stage) { ShowSpot(stage, SpotTab::SpotInfo); });
const Showing spot_best("TrainingSpotBest", [](Object& stage) { ShowSpot(stage, SpotTab::HiScore); });
const Showing spot_rewards("TrainingSpotRewards", [](Object& stage) { ShowSpot(stage, SpotTab::Reward); });
const Showing spot_read("TrainingSpotRead", [](Object& stage) { ShowSpot(stage, SpotTab::Dokuha); });

// Prepares the data like ShowParty, but opens the choice of the main card instead of the party's
// editing and sets no spot.
const Showing main_card("TrainingMainCard", [](Object& stage) {
  PartyScreenManager::Instance()->InitPartyIkuseiScreenData();
  IkuData().InitTrainingPartyEditView();
  IkuData().OpenScenarioSelectWindow();
  const auto window = Instantiate<ScenarioCardSelectWindow>(&stage);
  window->Init({}, {});
  window->Open();
});

const Showing party("TrainingParty", [](Object& stage) { ShowParty(stage); });
const Showing party_place("TrainingPartyPlace", [](Object& stage) { ShowParty(stage, "partnerCard1"); });
// Place 4 is the one for a lent card, so this opens a different choice from place 1.
const Showing party_friend("TrainingPartyFriend", [](Object& stage) { ShowParty(stage, "partnerCard4"); });
const Showing party_all("TrainingPartyAllPlaces", [](Object& stage) { ShowParty(stage, "multiEditButton"); });
const Showing party_skills("TrainingPartySkills",
                           [](Object& stage) { ShowParty(stage, "skillDetailButton"); });
const Showing party_items("TrainingPartyItems", [](Object& stage) { ShowParty(stage, "itemIcon0"); });
// Needs no party data, as the window is told directly that no item is chosen yet.
const Showing party_event_item("TrainingPartyEventItem", [](Object& stage) {
  Instantiate<EventItemSelectWin>(&stage)->Init(ItemID::none, {});
});

}  // namespace
}  // namespace velumen
