/*
 * Walks through the workshop as a player does and keeps a picture at each stop. One walk uses the
 * sample account with pots at hand, one replays the first visit with its guide, and one starts as
 * a new player with next to nothing. The guide is registered apart from the walks, so that it can
 * answer whenever the tutorial is on screen. The steps depend on each other: each tap needs the
 * screen that the previous one opened.
 */
#include "game/core/start/Identity.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/home/MagicalHouseScreenStatus.h"
#include "game/data/player/house/SynthesisInfo.h"
#include "game/data/player/house/WizardsHouseInfo.h"
#include "game/house/top/EnterHouse.h"
#include "game/house/workshop/IndoorTrainingPlaceController.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/ui/dialogs/ErrorWindow.h"
#include "game/ui/tutorials/MiniTutorialController.h"
#include "game/workbench/Books.h"
#include "game/workbench/Stretch.h"
#include "sample/server/Accounts.h"
#include "sample/server/Server.h"

namespace velumen {
namespace {

/// The workshop's guide waits for what he points at.
const Visit::Guide workshop_guide([](Visit& visit) {
  const auto place = IndoorTrainingPlaceController::Instance();
  if (!place || !place->Node().FindBelow<MiniTutorialController>()) return false;
  visit.TapAny(
      {"skipTyping", "tapCatcher", "itemSynthesisButton", "itemExchangeButton", "fillButton", "backButton"});
  return true;
});

void FollowWorkshopGuide(Visit& visit) {
  // The limit of 200 rounds ends the loop if the guide gets stuck. A picture is taken only when no
  // text is waiting to be tapped on, so it shows what the guide points at.
  for (int deeds = 0; deeds < 200 && !player::CanTouch("next"); ++deeds) {
    visit.Pause(1.5);
    if (!player::CanTouch("skipTyping") && !player::CanTouch("tapCatcher")) visit.See("guided");
    visit.FollowGuide();
  }
  while (visit.TapAny({"next"})) visit.Pause();
  visit.Tap("closeButton");
  // The window may close before the tutorial's end has reached the player's data, so the walk
  // waits for the data first and for the button after that.
  visit.WaitUntil("the guide's end",
                  [] { return !DataManager::wizards_house_info().NeedIndoorTrainingTutorial(); });
  visit.WaitFor("itemSynthesisButton");
}

const Stretch registered({.name = "workshop"}, [](Visit& visit) {
  EnterHouse(visit);
  visit.Tap("indoorTrainingButton");
  visit.Tap("itemSynthesisButton");
  visit.See("pots");
  visit.Tap("takeButton");
  // Long enough for the lid to come off, short enough to be ahead of the result.
  visit.Pause(2.2);
  visit.See("lid-off");
  visit.Tap("resultOk");
  for (const char* button : {"hurryButton", "okButton", "resultOk"}) visit.Tap(button);
  // Hurrying leaves a second window to close after the one above, before the pot can be filled
  // again.
  visit.Tap("resultOk");
  for (const char* button : {"fillButton", "autoButton", "synthesisButton"}) visit.Tap(button);
  visit.See("into-the-pot");
  visit.WaitFor("hurryButton");
  visit.Back();

  for (const char* button : {"itemExchangeButton", "thisbutton", "okButton", "exchangeButton", "okButton"})
    visit.Tap(button);
  visit.See("sold");
  visit.Tap("resultOk");
  // Compared once the sale is through, so it covers the collecting, hurrying, filling and selling
  // before it.
  visit.Expect(BooksDisagree(visit.Server()).empty(), "the books agree");
  visit.Back();
  visit.Back();
  WaitForHouseTop(visit);
});

const Stretch first_time({.name = "workshop-first-visit"}, [](Visit& visit) {
  visit.Server().EditUser(sample::Accounts::kSampleUid, [](Json& user) {
    user.Set("practice_ground_tutorial_status", 0);
    user.Set("synthesis_data", Json::Array());
  });
  // The edit above changes the server's account only; the client's own copy of the pots is emptied
  // here to match.
  DataManager::synthesis_info() = {};
  EnterHouse(visit);
  visit.Tap("indoorTrainingButton");
  FollowWorkshopGuide(visit);
});

const Stretch empty_handed({.name = "workshop-new", .start = Stretch::Start::NewPlayer}, [](Visit& visit) {
  using enum KobetsuType;
  // Ended beforehand so that these tutorials do not come up in place of the workshop's own.
  for (const KobetsuType earlier : {PreMission, Mission, MissionOsaraiWindow, Story, PreCardSeichou,
                                    CardSeichou, IkuseiSpot, Ikusei, SageBook})
    TutorialUtil::EndKobetsuTutorial(earlier);
  visit.Server().EditUser(Util::Uid(), [](Json& user) { user.Set("wizards_house_tutorial_status", 30); });
  DataManager::homeScreenDisplayInfo().SetMagicalHouseScreen();
  DataManager::homeScreenDisplayInfo().magical_house_screen_name = MagicalHouseScreenStatus::IndoorTraining;
  SceneManager::Instance()->LoadScene("Home");
  FollowWorkshopGuide(visit);
  for (const char* button : {"itemSynthesisButton", "fillButton", "autoButton"}) visit.Tap(button);
  visit.See("materials");
  visit.Back();
  visit.Back();
  visit.Tap("itemExchangeButton");
  visit.See("exchange");
  // The first step back leaves the exchange for the workshop, the second leaves the workshop for
  // the house, where the book's button is.
  visit.Back();
  visit.Back();
  visit.Tap("bookOfSageButton");
  visit.WaitFor("arrow1");
  visit.See("book");
  visit.Back();
  WaitForHouseTop(visit);
  visit.Tap("screenButton0");
  visit.GoOnToHome();
  visit.Tap("campaignButton");
  visit.Tap("detailButton");
  // An error window is the expected outcome here, so the walk waits for it and takes its picture.
  visit.WaitUntil("the report's notice", [] { return !ErrorWindow::All().empty(); });
  visit.See("report");
});

}  // namespace

}  // namespace velumen
