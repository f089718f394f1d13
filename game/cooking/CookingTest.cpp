/*
 * Checks cooking for one guest and for a party against a sample server, on two levels. Some tests
 * post requests directly and compare the results; others load a scene, tap named controls and read
 * the screen or the last request body. State lives in two places, the server's user record and the
 * client's global data, and requests carry changes from one to the other. Clock changes, edits and
 * refusals are therefore set up before the step that is meant to meet them. Where both sides must
 * match, BooksDisagree is expected to return an empty text.
 */
#include "engine/text/Label.h"
#include "engine/values/Random.h"
#include "game/cooking/data/CookingEndpoints.h"
#include "game/cooking/rules/Ingredients.h"
#include "game/cooking/testing/Cook.h"
#include "game/core/endpoints/HomeApi.h"
#include "game/core/endpoints/LoginEndpoints.h"
#include "game/data/player/MyItem.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/player/cooking/PartyCookingInfo.h"
#include "game/data/player/daily/IraiInfo.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/stories/ScenarioSelectInfo.h"
#include "game/data/player/stories/StoryToReadInfo.h"
#include "game/data/tables/cooking/CookingTables.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/testing/GameFixture.h"
#include "game/workbench/Books.h"
#include "sample/SampleBuiltIn.h"
#include "sample/server/Accounts.h"

namespace velumen {
namespace {

using namespace DataManager;

// Gives the tests a logged-in player with the first visits skipped. The helpers that use ASSERT
// return void, and a failed ASSERT leaves just the helper: the failure is recorded, but the test
// goes on with its next line.
class KitchenTest : public GameFixture {
 protected:
  KitchenTest() {
    LogIn();
    game.SkipFirstVisits();
    UseEmptyScenes({"Home", "Title", "HintTalk", "Story"});
  }

  // Half a second of play does not promise that the controls are ready, which is why Tap and
  // WaitFor poll for theirs.
  void Enter(const char* name = "Cooking") {
    SceneManager::Instance()->LoadScene(name);
    Play(0.5);
  }
  // Waits until the control can be touched, and plays on for 0.4 seconds after the tap so that its
  // effect has begun. This lets tests tap a plain list of controls across windows that open and
  // close.
  void Tap(const std::string& name) {
    ASSERT_TRUE(PlayUntil([&] { return player::CanTouch(name); })) << name;
    player::Tap(name);
    Play(0.4);
  }
  void WaitFor(const char* name) {
    ASSERT_TRUE(PlayUntil([&] { return cook::IsThere(name); })) << name;
  }
  // Posts a finished dish without any scene or mini game, so the rank is whatever the caller
  // names. An id of 0 marks an empty slot and does not appear in the request body.
  Outcome Cook(Cooktool tool, const std::vector<int>& ids, CharaId guest = CharaId::beni,
               CookResult rank = CookResult::GreatSuccess) {
    std::vector<ItemID> items;
    for (const int id : ids) items.push_back(ItemID{id});
    return PostAndWait(CookingEndApi(tool, items, rank, guest));
  }
  // Sets the count instead of adding to it, and does so in the server's record; my_item() is not
  // touched here.
  void Give(int item, int count) {
    server.EditUser(sample::Accounts::kSampleUid,
                    [=](Json& user) { user["items"].Set(std::to_string(item), count); });
  }
  /// Ends the first request to that path with a dialog that only closes.
  void Refuse(const char* path) { server.Fail({.how = Failure::Status, .path = path, .code = 10036}); }
  // Needs an earlier request to that path, since back() on an empty list is undefined.
  std::string LastBody(const char* path) const { return server.Requests(path).back().body; }
  static std::string Text(const char* label) { return player::Find(label)->Find<Label>()->Text(); }
};

TEST_F(KitchenTest, IngredientsDecideDishAndTasteAndArePaidOnce) {
  struct Case {
    Cooktool tool;
    std::vector<int> ingredients;
    int food;
    Taste taste;
  };
  Give(3033, 1);
  // The first element spells out Case because the type of a braced list is deduced from it; the
  // others can then be plain braces.
  for (const auto& [tool, ingredients, food, taste] :
       {Case{Cooktool::FryingPan, {3025, 0, 3016, 3026}, 1, Taste::Sweet},
        {Cooktool::Oven, {3025, 3018, 3001, 3018}, 19, Taste::Salty},
        {Cooktool::Pan, {3025, 3033}, 28, Taste::Sour},
        {Cooktool::Pan, {3025}, 30, Taste::Basic}}) {
    // The dish is posted twice, then eaten twice, and the repeats must succeed without being
    // charged. The sums below rest on this: 3025 is in four dishes and falls by 4, not by 8.
    for (int twice = 0; twice < 2; ++twice)
      ASSERT_EQ(Cook(tool, ingredients, CharaId::isetin), Outcome::Succeeded);
    EXPECT_EQ(cooking_end_info().cooking_data.food_id, FoodId{food});
    EXPECT_EQ(cooking_end_info().cooking_data.taste, taste);
    for (int twice = 0; twice < 2; ++twice)
      ASSERT_EQ(PostAndWait(CookEatApi(CharaId::isetin)), Outcome::Succeeded);
  }
  // Index 0 is the FryingPan case, whose {3025, 0, 3016, 3026} goes out without the 0.
  EXPECT_EQ(server.Requests("game/cookingEnd")[0].body,
            R"({"cookware_id":1,"ingredients":[3025,3016,3026],"success_rank":3,"select_char_id":1})");
  // Fetches the info anew, so that the values compared next come from the server.
  ASSERT_EQ(PostAndWait(CookingInfoApi()), Outcome::Succeeded);
  EXPECT_EQ(my_item().GetitemCount(ItemID{3025}), 17 - 4);
  EXPECT_EQ(cooking_info().GetCookingCharaInfo(CharaId::isetin).affection,
            eat_cooked_food_info().after_affection);
  // Two of the four dishes were made in the Pan and bring 60 together; counting the repeats too
  // would give 120.
  EXPECT_EQ(cooking_info().GetCookwareExp(Cooktool::Pan), 210 + 60);
  EXPECT_EQ(Cook(Cooktool::Pan, {3002}), Outcome::Failed);  // none is held
}

TEST_F(KitchenTest, EveryRecipeInTheBookMakesItsOwnDish) {
  for (int item = 3001; item <= 3036; ++item) Give(item, 99);
  ASSERT_EQ(PostAndWait(CookingInfoApi()), Outcome::Succeeded);
  // A copy, not a reference: the loop posts requests whose answers may change the client's
  // dictionary while it is being walked. The key holds the dish and its taste, and its second part
  // is the taste.
  const auto book = cooking_info().cooking_recipe_dict;
  // Keeps the test from passing on an empty book, where the loop would check nothing.
  ASSERT_GT(book.size(), 4u);
  for (const auto& [dish, recipe] : book) {
    const Cooktool tool = cookingFoodBasicTable().GetInfo(recipe.food_id).tool;
    const std::vector<ItemID> items = RecipeIngredients(recipe.food_id, dish.second).items;
    // A recipe that allows every tool still has to be posted with a particular one, so Pan stands
    // in for All.
    const Cooktool used = tool == Cooktool::All ? Cooktool::Pan : tool;
    ASSERT_EQ(PostAndWait(CookingEndApi(used, items, CookResult::Success, CharaId::beni)),
              Outcome::Succeeded);
    const auto& cooked = cooking_end_info().cooking_data;
    EXPECT_EQ(std::tuple(cooked.food_id, cooked.taste), std::tuple(recipe.food_id, dish.second));
    // Eaten before the next turn, so that no dish is left waiting when the next one is posted.
    ASSERT_EQ(PostAndWait(CookEatApi(CharaId::none)), Outcome::Succeeded);
  }
}

TEST_F(KitchenTest, AWobblyHandEarnsThreeStarsAtTheOven) {
  sample::FillBuiltIn();  // with the line that the hand follows
  Enter();
  ASSERT_TRUE(PlayUntil([] { return player::CanTouch("cookwareButton"); }));
  player::TapAt(player::PointOf(player::Find("cookwareArrow")) - Vec2{0, 20});  // its tip
  // The one in use leaves the list open.
  for (const char* control : {"cookToolTab0", "cookToolTab2", "stuff3001"}) Tap(control);
  // Scripted before the start button is tapped, so that a draw made once cooking begins already
  // finds the value 1.
  Service<Random>().Script({1});
  Tap("startCookingButton");
  WaitFor("countDown");
  // The trace is uneven but takes the star, and GreatSuccess is expected. The walk in
  // CookingWalk.cpp traces without the star and with a smaller wobble of 3, and expects Complete.
  cook::Trace(/*with_star=*/true, /*wobble=*/7);
  WaitFor("behaveButton");
  EXPECT_EQ(CookedDish().success_rank, CookResult::GreatSuccess);
}

TEST_F(KitchenTest, ARecipeFillsTheSlotsWithWhatThereIs) {
  // Emptied before the kitchen is entered, so that the scene starts with none of 3008.
  Give(3008, 0);
  Enter();
  // 3001 is put in first to show that the recipe replaces what was chosen: it is missing from the
  // request body below. Control names follow "recipe<food>-<taste>", so this one is food 9 with
  // taste 5.
  for (const char* control : {"stuff3001", "recipeButton", "recipe9-5", "makeButton"}) Tap(control);
  EXPECT_TRUE(cook::IsThere("notStuffText"));
  Tap("startCookingButton");
  WaitFor("tapScreen");
  cook::StopNeedleAt(CookResult::GreatSuccess, /*on_dial=*/true);
  WaitFor("behaveButton");
  EXPECT_EQ(LastBody("game/cookingEnd"),
            R"({"cookware_id":2,"ingredients":[3009,3010,3012],"success_rank":3,"select_char_id":2})");
}

TEST_F(KitchenTest, ARecipeCanBeCookedOnlyIfThereIsEnoughOfEachIngredient) {
  constexpr ItemID kEgg{3001};
  Enter();
  Tap("stuff3001");  // what lies in the pot counts as held
  // Changes the client's own entry so that the recipe asks for the same ingredient twice. Holding
  // 1 must then fail and holding 2 must pass, although one of them already lies in the pot.
  cooking_info().cooking_recipe_dict.at({FoodId{9}, Taste{5}}).last_ingredients = {kEgg, kEgg};
  for (const int held : {1, 2}) {
    my_item().SetItemCount(kEgg, held);
    Tap("recipeButton");
    EXPECT_EQ(player::Find("recipe9-5")->Child("button/cookableImage")->IsActive(), held == 2);
    // Closes the book, so that the next turn opens it again with the new count.
    player::PressKey(Key::Back);
    Play(0.5);
  }
}

TEST_F(KitchenTest, TheFilterCountsOnlyOnceItIsConfirmed) {
  Enter();
  // Choosing a filter and cancelling must leave the list as it was, so recipe2-2 is still shown
  // with its mark.
  for (const char* control : {"recipeButton", "shiboriTab", "wizard3", "cancelButton"}) Tap(control);
  EXPECT_TRUE(cook::IsThere("recipe2-2/button/newImage"));
  for (const char* control : {"shiboriTab", "wizard3", "okButton", "closeButton", "recipeButton"})
    Tap(control);
  // The book was closed and opened again in between: the confirmed filter lasts, and no new mark
  // is left on show.
  EXPECT_FALSE(cook::IsThere("recipe2-2") || cook::IsThere("newImage"));
  EXPECT_TRUE(cook::IsThere("recipe1-1"));
}

TEST_F(KitchenTest, ASourceLeadsToItsSpotOrItsStage) {
  for (const bool to_stage : {false, true}) {
    // Following a source leaves the kitchen, so the second turn has to enter it again.
    Enter();
    // Hold is called on the player directly and does not wait as Tap does, so the wait is made
    // here.
    ASSERT_TRUE(PlayUntil([] { return player::CanTouch("stuff3003"); }));
    const auto places = cooking_info().GetIngredientPlaces(ItemID{3003});
    player::Hold("stuff3003", 1.2);
    Tap("obtainButton");
    // The first number in the name is the kind of source, 0 for a spot and 1 for a stage; the
    // second is its id. Ids are read from the cooking info instead of being written out, and at()
    // throws if there are none.
    Tap(to_stage ? Format("source1-{0}", places.drop_stages.at(0))
                 : Format("source0-{0}", places.drop_spots.at(0)));
    EXPECT_EQ(SceneAfterChange(), to_stage ? "HintTalk" : "Home");
    if (to_stage) {
      EXPECT_EQ(story_to_read().miss_info.mission_stage_id, places.drop_stages[0]);
    } else {
      EXPECT_EQ(homeScreenDisplayInfo().iku_next_resin, places.drop_spots[0]);
    }
  }
}

TEST_F(KitchenTest, AnEventsIngredientLeadsToTheDisaster) {
  Enter();
  Tap("tasteTab2");
  player::Hold("stuff3031", 1.2);
  Tap("obtainButton");
  // Kind 2 is a disaster, and the 5 is the id expected in disaster_id below.
  Tap("source2-5");
  EXPECT_EQ(SceneAfterChange(), "HintTalk");
  EXPECT_EQ(story_to_read().miss_info.disaster_id, 5);
}

TEST_F(KitchenTest, WhatARaisedLimitBringsIsGivenAndToldOnce) {
  // The info is fetched once under the early date, so that the jump to the later one finds a
  // raised limit to announce.
  server.SetNow(DateTime(2019, 12, 1, 12));  // before any level but the first
  ASSERT_EQ(PostAndWait(CookingInfoApi()), Outcome::Succeeded);
  server.SetNow(DateTime(2026, 12, 26, 12));
  ASSERT_EQ(PostAndWait(LogInApi()), Outcome::Succeeded);
  // Taken before the kitchen is entered, because entering is what brings the gift.
  const Json before = server.UserOf(sample::Accounts::kSampleUid)["items"];
  Enter();
  WaitFor("ReleaseLoveLevelAnnounceWindow");
  EXPECT_EQ(cooking_info().max_up_info.affection_info_list.at(0).level, 2);
  EXPECT_NE(server.UserOf(sample::Accounts::kSampleUid)["items"], before);
  EXPECT_EQ(BooksDisagree(server), "");

  ASSERT_EQ(PostAndWait(AddCookwareExp(1, 300)), Outcome::Succeeded);
  // On this second entry the affection list must be empty, as its news has been told, while the
  // added cookware experience brings one recipe of its own.
  Enter();
  WaitFor("cooktoolGaugeObj");
  EXPECT_TRUE(cooking_info().max_up_info.affection_info_list.empty());
  EXPECT_EQ(cooking_info().max_up_info.recipe_info_list.size(), 1u);
}

TEST_F(KitchenTest, ARefusedEntryLeadsHome) {
  for (const auto& [name, path] :
       {std::pair("Cooking", "game/cookingInfo"), {"PartyCooking", "game/cookingPartyModeEnd"}}) {
    // Set before entering, because the scene sends this request as it opens. The two scenes open
    // with different requests, hence the pairs.
    Refuse(path);
    Enter(name);
    ASSERT_TRUE(PlayUntil([&] { return DialogCount() == 1; }));
    PressDialog(1);
    EXPECT_EQ(SceneAfterChange(), "Home");
  }
}

TEST_F(KitchenTest, ARefusedDishReopensTheKitchen) {
  Refuse("game/cookingEnd");
  Enter();
  // The needle is stopped wherever it happens to be; the rank does not matter, as the request is
  // refused.
  for (const char* control : {"stuff3001", "startCookingButton", "tapScreen"}) Tap(control);
  ASSERT_TRUE(PlayUntil([&] { return DialogCount() == 1; }));
  PressDialog(1);
  Tap("stuff3001");
  // After the refusal, client and server must still hold the same.
  EXPECT_EQ(BooksDisagree(server), "");
}

TEST_F(KitchenTest, AWaitingDishIsServedAfterARefusalAndItsStoryOffered) {
  ASSERT_EQ(PostAndWait(AddCookwareExp(1, 220)), Outcome::Succeeded);
  // A fixed answer, so that the meal ends at known values: affection goes from 290 to 350, the
  // heart must show level 4, and story 99 must be unlocked.
  server.Serve("game/eatCookedFood",
               R"({"status": 0, "giving_food_result": 1, "before_affection": 290, "after_affection": 350,
                   "unlocked_affection_scenario_ids": [11, 99]})");
  ASSERT_EQ(Cook(Cooktool::FryingPan, {3025, 3016}, CharaId::isetin), Outcome::Succeeded);
  // Applies to the first request alone. The first behaveButton therefore ends in a dialog, and the
  // second gets the fixed answer.
  Refuse("game/eatCookedFood");
  Enter();
  WaitFor("cooktoolGaugeObj");  // the pan's new level has brought a recipe
  Tap("okButton");
  Tap("behaveButton");
  PressDialog(1);
  Tap("behaveButton");
  EXPECT_EQ(LastBody("game/eatCookedFood"), R"({"char_id":1})");
  EXPECT_TRUE(scenario_select_info().AffectionStoryIsUnlocked(99));

  WaitFor("serveHint");
  Play(1);
  player::Drag({0, -320}, {340, -100}, 0.2, 0.1);  // beside the wizard
  Play(0.4);
  // Dropped beside the guest, the dish must return to where the drag began. The extra parentheses
  // keep the macro from splitting the arguments at the comma inside the braces.
  EXPECT_EQ(player::Find("servedDish")->place.Local(), (Vec2{0, -320}));
  cook::HandDishOver();
  WaitFor("touchScreen");
  for (int i = 0; i < 8 && cook::IsThere("touchScreen"); ++i) Tap("touchScreen");
  WaitFor("storyReadButton");
  EXPECT_EQ(Text("CookingFamiliarityGaugeController/heart/beat/levelText"), "4");
  Tap("storyReadButton");
  Tap("closeButton");
  // Entering the kitchen asked for this info once, so a second request shows that it loads again
  // after the story.
  EXPECT_TRUE(PlayUntil([&] { return server.Requests("game/cookingInfo").size() == 2; }));
}

TEST_F(KitchenTest, ADishThatOnlyTheClientKnowsDoesNotHoldThePlayer) {
  // One refusal leaves the dish on offer for another try; after the second, the screen must give
  // it up. That is why the failure is set for two times.
  const auto serve_in_vain = [this](const char* path) {
    server.Fail({.how = Failure::Status, .path = path, .code = 10036, .times = 2});
    for (int twice = 0; twice < 2; ++twice) {
      Tap("behaveButton");
      ASSERT_TRUE(PlayUntil([this] { return DialogCount() == 1; }));
      PressDialog(1);
    }
  };
  ASSERT_EQ(Cook(Cooktool::FryingPan, {3025, 3016}, CharaId::isetin), Outcome::Succeeded);
  Enter();
  WaitFor("behaveButton");
  Play(1);
  // The dish is eaten behind the back of the open screen, which goes on offering it. Doing this
  // before entering would leave no dish to show.
  ASSERT_EQ(PostAndWait(CookEatApi(CharaId::isetin)), Outcome::Succeeded);
  serve_in_vain("game/eatCookedFood");
  Tap("stuff3001");

  Enter("PartyCooking");
  for (const char* control : {"charaSelectButton", "wizard1", "okButton"}) Tap(control);
  serve_in_vain("game/eatPartyModeCookedFood");
  EXPECT_EQ(SceneAfterChange(), "Home");
}

TEST_F(KitchenTest, ThePartysPotCooksByTheClockWearsOutAndIsBoughtAnew) {
  const auto serve = [&] {
    Tap("charaSelectButton");
    for (const char* guest : {"wizard1", "wizard4", "wizard2"}) Tap(guest);
    for (const char* control : {"okButton", "behaveButton", "okButton"}) Tap(control);
    while (player::CanTouch("okButton")) Tap("okButton");
  };
  Enter("PartyCooking");
  serve();
  // The guests were tapped as 1, 4, 2 but are sent as 4, 2, 1.
  EXPECT_EQ(LastBody("game/eatPartyModeCookedFood"), R"({"char_ids":[4,2,1]})");
  // Works out to 620 + 180 / 3 = 680.
  EXPECT_EQ(party_mode_eat_cooke_food_info().afterAffectionsDic.at(CharaId::roland), 620 + 6 * 30 / 3);
  EXPECT_FALSE(party_mode_cooking_info().IsFinish()) << "it is eaten";

  for (const char* control : {"ingredient3001/step2", "ingredient3003/step4", "startButton", "okButton"})
    Tap(control);
  // The number of a step is not an amount: step2 of 3001 means 10, while step4 of 3003 means 5.
  EXPECT_EQ(LastBody("game/cookingPartyModeStart"), R"({"ingredients":{"3001":10,"3003":5}})");
  ASSERT_TRUE(PlayUntil([] { return SceneManager::Instance()->actualScene == "Home"; }));
  EXPECT_FALSE(party_mode_cooking_info().IsFinish());
  server.SetNow(DateTime(2026, 12, 26, 13, 1));
  // The dish counts as finished once the clock stands at 13:01 and this request has been answered.
  ASSERT_EQ(PostAndWait(HomeApi()), Outcome::Succeeded);
  EXPECT_TRUE(party_mode_cooking_info().IsFinish());

  Enter("PartyCooking");
  serve();
  EXPECT_EQ(Dialog().wintext, Localized("PARTY_COOKING_POT_BROKEN_MESSAGE"));
  PressDialog(1);
  // With the pot broken, touching an ingredient leads to the offer of a new one, which the second
  // dialog button takes up.
  Tap("ingredient3001/step0");
  PressDialog(2);
  Tap("okButton");
  EXPECT_EQ(party_mode_cooking_info().cookingData.enduranceValue, 12);
  EXPECT_EQ(party_mode_cooking_info().cookwareInfo.GetBuyLimit(ItemID{28}), 1);
  EXPECT_TRUE(cook::IsThere("playPanel"));
}

TEST_F(KitchenTest, APotIsBoughtAndFilledOnceHoweverOftenItIsAskedFor) {
  // Puts the server's pot into an empty, worn-out state, so that a new one can be bought.
  server.EditUser(sample::Accounts::kSampleUid, [](Json& user) {
    user["cooking_data_party_mode"].Set("status", 0);
    user["cooking_data_party_mode"].Set("endurance_value", 0);
  });
  const int coins = my_item().GetitemCount(ItemID{1});
  for (int twice = 0; twice < 2; ++twice)
    ASSERT_EQ(PostAndWait(CookingPartyModeCookwareBuy(ItemID{28})), Outcome::Succeeded);
  // Two purchases succeed but 5000 coins are paid once; the filling below likewise takes 5 of
  // 3001, not 10.
  EXPECT_EQ(my_item().GetitemCount(ItemID{1}), coins - 5000);
  for (int twice = 0; twice < 2; ++twice)
    ASSERT_EQ(PostAndWait(CookingPartyModeStart({{ItemID{3001}, 5}})), Outcome::Succeeded);
  EXPECT_EQ(server.UserOf(sample::Accounts::kSampleUid)["items"].Get<int>("3001"), 14 - 5);
  // The server's count was checked first; after this request the client's must be the same.
  ASSERT_EQ(PostAndWait(CookingPartyModeInfoApi()), Outcome::Succeeded);
  EXPECT_EQ(my_item().GetitemCount(ItemID{3001}), 14 - 5);
}

TEST_F(KitchenTest, WhatAGuestOfThePartyGivesIsInTheBagAtOnce) {
  ASSERT_EQ(PostAndWait(CookingPartyModeEnd()), Outcome::Succeeded);
  ASSERT_EQ(PostAndWait(EatPartyModeCookedFood({CharaId{6}})), Outcome::Succeeded);
  // No info is fetched after the meal, so its own answer must have brought the client up to date.
  EXPECT_EQ(BooksDisagree(server), "");
}

TEST_F(KitchenTest, APartyHasFiveGuestsAtMost) {
  Enter("PartyCooking");
  Tap("charaSelectButton");
  // Five are accepted, and the sixth tap brings the dialog that names the limit.
  for (int id = 1; id <= 6; ++id) Tap(Format("wizard{0}", id));
  EXPECT_EQ(Dialog().wintext, Localized("PARTY_COOKING_CHARA_SELECT_MAX_MESSAGE", 5));
  PressDialog(1);
  Tap("cancelButton");
  // Cancelling drops the whole choice, and without guests the dish cannot be served.
  EXPECT_TRUE(cook::IsThere("behaveButtonMask"));
}

}  // namespace
}  // namespace velumen
