/*
 * Walks through the kitchen as a player would, from the door to the last meal, taking named
 * pictures and checking expectations on the way. One guide gets a visit out of a running mini game
 * or meal; three stretches cover cooking for one, cooking for a party and a new player's first
 * meal. They share small steps for entering, lighting the fire, waiting for the dish and finishing
 * the meal. The first meal runs in two halves with a restart between them, so the kitchen guide
 * must end at the table where the meal guide takes over.
 */
#include "game/cooking/testing/Cook.h"
#include "game/core/requests/ApiManager.h"
#include "game/core/start/Identity.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/player/cooking/CookingInfo.h"
#include "game/data/player/cooking/Meal.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/home/MagicalHouseScreenStatus.h"
#include "game/house/top/EnterHouse.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/ui/tutorials/MiniTutorialController.h"
#include "game/workbench/Books.h"
#include "game/workbench/Guided.h"
#include "game/workbench/NumbersAsTexts.h"
#include "game/workbench/Stretch.h"
#include "sample/server/Server.h"

namespace velumen {
namespace {

/// A mini game, a dish and a meal have no way back: the way out is through.
const Visit::Guide through_the_meal([](Visit& visit) {
  // The result tells whether the kitchen has been dealt with in this round. It is also true when
  // nothing was tapped but a game or an ending effect is still running.
  if (!Visit::IsIn("Cooking") && !Visit::IsIn("PartyCooking")) return false;
  // At the first meal a guide speaks in place of the hint.
  const bool is_guided = cook::IsThere("servedDish") && cook::IsThere("MiniTutorialController");
  // The guide's text comes before the dish: the dish is handed over once there is nothing left to
  // read.
  if (is_guided && visit.TapAny({"skipTyping", "tapCatcher"})) return true;
  if (is_guided || cook::IsThere("serveHint")) {
    cook::HandDishOver();
    return true;
  }
  // A tap on a guest toggles the choice. If wizard1 was already chosen, the first tap has removed
  // it and a second puts it back. The result is true even if okButton cannot be touched yet,
  // because a tap has been made.
  if (Visit::IsIn("PartyCooking") && visit.TapAny({"wizard1"})) {
    visit.Pause();
    if (cook::IsThere("wizard1/button/selectedImage") || visit.TapAny({"wizard1"})) visit.Pause();
    return visit.TapAny({"okButton"}) || true;
  }
  // Tried before behaveButton, since a guest has to be picked first.
  if (cook::IsThere("charaSelectText") && visit.TapAny({"charaSelectButton"})) return true;
  if (visit.TapAny({"tapScreen", "touchScreen", "behaveButton"})) return true;
  return cook::IsThere("OvenGame") || cook::IsThere("CookingEndEffectController");
});

/// For lines that are only read: no station is made of them.
void ReadOn(Visit& visit, std::initializer_list<const char*> objects) {
  // Taps the first object in the list that can be touched, so the order is a priority. Time passes
  // even when there is none, which keeps the calling loops moving.
  if (const auto offered = std::ranges::find_if(objects, player::CanTouch); offered != objects.end())
    player::Tap(*offered);
  visit.Pause(0.4);
}

void EnterKitchenDoor(Visit& visit) {
  EnterHouse(visit);
  visit.Tap("cookingButton");
  visit.WaitFor("miniGameButton");
}

void LightFireFor(Visit& visit, const std::string& recipe) {
  visit.Tap("recipeButton");
  visit.Tap(recipe);
  visit.Tap("makeButton");
  visit.Tap("startCookingButton");
}

/// Past any new recipes.
void WaitForDish(Visit& visit, CookResult rank) {
  visit.WaitUntil("the dish", [] { return cook::IsThere("behaveButton"); });
  // Gives windows with new recipes time to open; without the pause the loop could find no okButton
  // and end too early.
  visit.Pause(2);
  while (visit.TapAny({"okButton"})) visit.Pause();
  visit.Expect(DataManager::CookedDish().success_rank == rank, "the dish has its stars");
}

/// Reads all that is said and given, until the kitchen is back.
void FinishMeal(Visit& visit) {
  // At most 60 rounds. If the kitchen is not back by then, the wait below has to notice it.
  for (int i = 0; i < 60 && !player::CanTouch("recipeButton"); ++i)
    ReadOn(visit, {"tapCatcher", "okButton", "laterButton", "touchScreen"});
  visit.WaitFor("recipeButton");
}

const Stretch for_one({.name = "cooking"}, [](Visit& visit) {
  EnterKitchenDoor(visit);
  visit.See("door");
  visit.Tap("miniGameButton");
  visit.Tap("characterSelectButton");
  visit.Tap("wizard3");
  visit.Tap("okButton");
  visit.Pause(1);
  visit.See("kitchen");
  // Read before cooking, to be compared once the meal is over: the dish must add exactly 60.
  const int before = DataManager::cooking_info().GetCookingCharaInfo(CharaId::beni).affection;

  LightFireFor(visit, "recipe1-1");
  visit.Pause(0.4);
  visit.See("thrown-in");
  visit.Pause(1.2);
  visit.See("cut-in");
  visit.WaitFor("tapScreen");
  cook::StopNeedleAt(CookResult::GreatSuccess, false);
  WaitForDish(visit, CookResult::GreatSuccess);
  visit.See("dish");
  visit.Tap("behaveButton");
  visit.WaitFor("dishImage");
  visit.Pause(1);
  cook::HandDishOver();
  visit.Pause(3);
  visit.See("table");
  // Stops as soon as the particles appear, so that the picture catches them; FinishMeal would tap
  // on past them.
  for (int i = 0; i < 12 && !cook::IsThere("particleParent"); ++i) ReadOn(visit, {"touchScreen"});
  visit.Pause(0.5);
  visit.See("heart");
  FinishMeal(visit);
  visit.Expect(DataManager::cooking_info().GetCookingCharaInfo(CharaId::beni).affection == before + 60,
               "she loves pancakes");

  LightFireFor(visit, "recipe9-5");
  visit.WaitFor("tapScreen");
  cook::StopNeedleAt(CookResult::Success, true);
  WaitForDish(visit, CookResult::Success);
  // Eaten by the player alone, so there is no guest to hand the dish to and no dragging.
  visit.Tap("eatYourselfButton");
  visit.WaitFor("touchScreen");
  FinishMeal(visit);

  // The third dish is put together by hand, without a recipe, in another tool whose mini game is
  // traced.
  visit.Tap("cookwareButton");
  visit.Tap("cookToolTab2");
  visit.Tap("tasteTab5");
  visit.Tap("stuff3025");
  visit.Tap("startCookingButton");
  visit.WaitUntil("the oven", [] { return cook::IsThere("countDown"); });
  cook::Trace(false, 3);
  visit.See("oven");
  WaitForDish(visit, CookResult::Complete);
  // Changes the guest after the dish is made but before it is served.
  visit.Tap("reSelectButton");
  visit.Tap("wizard2");
  visit.Tap("okButton");
  visit.Tap("behaveButton");
  visit.WaitFor("dishImage");
  visit.Pause(1);
  cook::HandDishOver();
  FinishMeal(visit);
  // Checked after three meals, so a difference left by any of them would show here.
  visit.Expect(BooksDisagree(visit.Server()).empty(), "the books agree");

  player::Hold("stuff3003", 1.2);
  visit.Tap("obtainButton");
  visit.See("sources");
  visit.Back();
  visit.Tap("closeButton");
  visit.Back();
  visit.WaitFor("miniGameButton");
  visit.Back();
  visit.WaitFor("cookingButton");
});

const Stretch for_all({.name = "cooking-party"}, [](Visit& visit) {
  Post(NumbersAsTextsApi());
  EnterKitchenDoor(visit);
  // The stamp is awaited first, as it shows at the door that the party's dish is ready.
  visit.WaitUntil("the stamp", [] { return cook::IsThere("endStampObj"); });
  visit.See("door");
  visit.Tap("partyCookingButton");
  visit.Tap("charaSelectButton");
  for (const char* guest : {"wizard1", "wizard4", "wizard7"}) visit.Tap(guest);
  visit.See("guests");
  visit.Tap("okButton");
  visit.See("dish");
  visit.Tap("behaveButton");
  visit.Tap("skipButton");
  visit.See("hearts");
  while (visit.TapAny({"okButton"})) visit.Pause();

  for (const char* step : {"ingredient3001/step4", "ingredient3003/step4"}) visit.Tap(step);
  visit.See("pot");
  visit.Tap("startButton");
  visit.Tap("okButton");
  // Starting the pot leads back to the door, where the remaining time must now be shown.
  visit.WaitFor("partyCookingButton");
  visit.Pause();
  visit.See("cooking");
  visit.Expect(cook::IsThere("timeText"), "the pot is on the fire");
  visit.Expect(BooksDisagree(visit.Server()).empty(), "the books agree");
});

const Stretch first_meal({.name = "first-cooking", .start = Stretch::Start::NewPlayer}, [](Visit& visit) {
  using enum KobetsuType;
  // Ends the earlier tutorials, so that none of them comes up in place of the cooking one.
  for (const KobetsuType earlier :
       {PreMission, Mission, MissionOsaraiWindow, Story, PreCardSeichou, CardSeichou, IkuseiSpot, Ikusei})
    TutorialUtil::EndKobetsuTutorial(earlier);
  // The server's record and the client's display info are both set before Home is loaded, so that
  // the scene opens with the cooking tutorial due.
  visit.Server().EditUser(Util::Uid(), [](Json& user) { user.Set("wizards_house_tutorial_status", 30); });
  DataManager::homeScreenDisplayInfo().SetMagicalHouseScreen();
  DataManager::homeScreenDisplayInfo().magical_house_screen_name = MagicalHouseScreenStatus::Cooking;
  SceneManager::Instance()->LoadScene("Home");
  visit.Pause(2);

  FollowKitchenGuide(visit);

  visit.Restart();  // the meal is played again
  // The meal must survive the restart, as the second half plays it from the table.
  visit.Expect(Meal::OfTutorial().has_value(), "the meal is kept");
  visit.GoOnToHome();
  SceneManager::Instance()->LoadScene("Cooking");
  visit.WaitUntil("the table", [] { return cook::IsThere("servedDish"); });
  FollowMealGuide(visit);
  visit.Expect(DataManager::cooking_info().IsCooked(FoodId{1}, Taste::Delicious),
               "the eggs have made it savoury");
});

}  // namespace

void FollowKitchenGuide(Visit& visit) {
  // Reads on until the control can be touched while the guide is present, for at most 120 rounds.
  // Both are needed: a control may be touchable before the guide has appeared.
  const auto read_on_to = [&](const std::string& control) {
    for (int i = 0; i < 120 && !(player::CanTouch(control) && MiniTutorialController::Instance()); ++i)
      ReadOn(visit, {"skipTyping", "tapCatcher"});
    visit.Pause(1);
    visit.See(control);
  };
  for (const char* control : {"miniGameButton", "recipeButton", "recipe1-6", "makeButton", "tasteTab4"}) {
    read_on_to(control);
    visit.Tap(control);
  }
  read_on_to("stuff3036");
  // A long hold opens the ingredient's details, which is why closeButton comes first in the next
  // list.
  player::Hold("stuff3036", 1.2);
  // stuff3036 is listed twice because two of them go into the pot, with the guide's text read
  // before each.
  for (const char* control : {"closeButton", "stuff3036", "stuff3036", "startCookingButton", "tapScreen",
                              "reSelectButton", "wizard2", "okButton", "behaveButton"}) {
    read_on_to(control);
    visit.Tap(control);
  }
  visit.WaitUntil("the table", [] { return cook::IsThere("servedDish"); });
}

void FollowMealGuide(Visit& visit) {
  visit.Pause(4);
  visit.See("table");
  visit.Expect(visit.FollowGuide(), "the guide hands the dish over");
  // Ends when the tutorial's meal is no longer kept, or after 80 rounds. The last page is left for
  // the picture and the tap below.
  for (int i = 0; i < 80 && Meal::OfTutorial(); ++i) ReadOn(visit, {"tapCatcher", "okButton", "touchScreen"});
  visit.Pause(1);
  visit.See("last-page");
  visit.Tap("tapCatcher");
  visit.WaitFor("slide");
  visit.Expect(!DataManager::cooking_info().cooking_data.NeedTutorial(), "the tutorial is over");
}

}  // namespace velumen
