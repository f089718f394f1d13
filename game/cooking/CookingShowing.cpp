/*
 * Defines named showings of the kitchen, each of which brings one window or moment of the cooking
 * game onto a stage. Four helpers build the openers: `InTheKitchen` prepares the game and loads
 * the cooking data, while `Scene`, `MiniGame`, `AtTable` and `AfterTheParty` add their own steps
 * on top of it. The constants are built when the program starts, long before a showing is opened,
 * so game state may be touched only inside the lambdas. Inside them time moves on by `Play`, which
 * is why requests, animations and taps have pauses between them.
 */
#include <functional>

#include "engine/templates/Showing.h"
#include "engine/templates/Template.h"
#include "engine/values/Random.h"
#include "game/cooking/data/CookingEndpoints.h"
#include "game/cooking/feast/CookingEndEffectController.h"
#include "game/cooking/feast/PartyCookingLoveLevelConfirmWindow.h"
#include "game/cooking/feast/PartyCookingResultWindow.h"
#include "game/cooking/games/CookingAnimationController.h"
#include "game/cooking/guests/CharacterSelectWindow.h"
#include "game/cooking/guests/CookingFamiliarityGaugeController.h"
#include "game/cooking/meal/CookingResultWindow.h"
#include "game/cooking/meal/EatingDishController.h"
#include "game/cooking/party/PotWindows.h"
#include "game/cooking/recipes/RecipeDetailWindow.h"
#include "game/cooking/recipes/RecipeListWindow.h"
#include "game/cooking/recipes/RecipeRefineWindow.h"
#include "game/cooking/rewards/CookingItemGetWindow.h"
#include "game/cooking/rewards/LoveRewardLists.h"
#include "game/cooking/rewards/ReleaseLoveLevelAnnounceWindow.h"
#include "game/cooking/select/CookingSelectController.h"
#include "game/cooking/stuff/GetStuffSelectWindow.h"
#include "game/cooking/stuff/StuffDescriptionWindow.h"
#include "game/cooking/testing/Cook.h"
#include "game/core/requests/ApiManager.h"
#include "game/core/words/Dates.h"
#include "game/data/ServerClock.h"
#include "game/data/player/cooking/PartyCookingInfo.h"
#include "game/data/player/house/WizardsHouseInfo.h"
#include "game/data/tables/characters/CharacterInfoTable.h"
#include "game/workbench/SampleGame.h"

namespace velumen {
namespace {

constexpr FoodId kPancakes{1};
// The same ingredient is tapped by name as "stuff3016" in the kitchen scene, so the two ids must
// agree.
constexpr ItemID kEgg{3016};

void Play(double seconds) { Engine::Get().Play(seconds); }

// Posts a request and lets time run for its answer, because the openers read the result from
// `DataManager` straight afterwards.
template <class Api>
void Ask(Api api) {
  Post(std::move(api));
  Play(0.2);
}

// The lambda keeps its own copy of `open`, since it runs after this function has returned. `open`
// comes last, when the cooking data has been asked for.
Showing::Open InTheKitchen(std::function<void(Ref<Object> stage)> open) {
  return [open](Object& stage) {
    Service<SampleGame>().SkipFirstVisits();
    // A fixed seed makes the random choices repeat, so that a showing looks the same each time it
    // is opened.
    Service<Random>().Seed(1);
    DataManager::bg_time_check() = true;
    Ask(CookingInfoApi());
    open(&stage);
  };
}

// For whole scenes, which go beside the stage, under its parent, and not into it. `name` is copied
// as a bare pointer, so it must be a literal or outlive the showing. The taps run in the order
// given, with a pause after each for the screen to follow.
Showing::Open Scene(const char* name, std::vector<std::string> taps) {
  return InTheKitchen([=](Ref<Object> stage) {
    Instantiate(name, stage->Parent());
    Play(1);
    for (const std::string& tap : taps) {
      player::Tap(tap);
      Play(0.4);
    }
  });
}

// Runs a tool's game up to the point where it is being played, then hands over to `play` for the
// player's part. `Prepare` gets its time before `Open`, and the game itself starts only after
// that.
Showing::Open MiniGame(Cooktool tool, std::function<void()> play) {
  return InTheKitchen([=](Ref<Object> stage) {
    const auto game = Instantiate<CookingAnimationController>(stage);
    game->Start(game->Prepare(tool));
    Play(0.2);
    game->Open();
    game->Start(game->Play(CookResult::None));
    Play(1.3);
    // Showings without a player's part pass `{}`, an empty function, and calling that would throw.
    if (play) play();
  });
}

// Puts the same dish, pancakes that came out as a great success, before any eater. `play` carries
// the scene on from its first second.
Showing::Open AtTable(CharaId eater, std::function<void()> play) {
  return InTheKitchen([=](Ref<Object> stage) {
    Instantiate<EatingDishController>(stage)->Init(
        {eater, kPancakes, Taste::Sweet, CookResult::GreatSuccess, EatResultType::Favorite, 1660, 1720}, {});
    Play(1);
    if (play) play();
  });
}

// Ends the party first and only then asks for its state, so that what the window reads is the
// state after the end. The other way round it would show a party still cooking.
Showing::Open AfterTheParty(std::function<void(Ref<Object> stage)> open) {
  return InTheKitchen([=](Ref<Object> stage) {
    Ask(CookingPartyModeEnd());
    Ask(CookingPartyModeInfoApi());
    open(stage);
  });
}

// ---- Cooking for one ----

const Showing door("KitchenDoor", InTheKitchen([](Ref<Object> stage) {
                     // Counted from the server's time, so the door shows 1 hour and 23 minutes
                     // left on whatever day it is opened.
                     DataManager::party_mode_cooking_info().cookingData.endTime =
                         DataManager::GetAcutalServerTime().AddMinutes(83);
                     DataManager::wizards_house_info().cooking_tutorial_status = CookingData::kTutorialOver;
                     const auto select = Instantiate<CookingSelectController>(stage);
                     // The door opens only from the callback of `LoadSprite`, so its pictures are
                     // there when it appears.
                     select->LoadSprite({select, [select] { select->Open({}); }});
                   }));

// The order matters: a tab is tapped before the ingredients picked under it.
const Showing kitchen("Kitchen", Scene("CookingScene",
                                       {"tasteTab5", "stuff3016", "stuff3025", "tasteTab0", "stuff3026"}));
const Showing cookware("KitchenCookware", Scene("CookingScene", {"cookwareButton", "cookToolTab1",
                                                                 "cookwareButton", "tasteTab2"}));

const Showing guests("KitchenGuests", InTheKitchen([](Ref<Object> stage) {
                       Instantiate<CharacterSelectWindow>(stage)->ReInit(CharaId::beni, kPancakes,
                                                                         Taste::Sweet, {}, {});
                     }));
const Showing ladder("KitchenLoveLadder", InTheKitchen([](Ref<Object> stage) {
                       Instantiate<FamiliarityRewardWindow>(stage)->Init(CharaId::odwin);
                     }));
const Showing stuff("KitchenStuff", InTheKitchen([](Ref<Object> stage) {
                      Instantiate<StuffDescriptionWindow>(stage)->Init(kEgg, 25);
                    }));
// `OpenFor` is static and makes the window itself, so nothing is instantiated here.
const Showing sources("KitchenSources",
                      InTheKitchen([](Ref<Object> stage) { GetStuffSelectWindow::OpenFor(kEgg, stage); }));
// The same window for a different ingredient.
const Showing disaster("KitchenSourcesOfEvent", InTheKitchen([](Ref<Object> stage) {
                         GetStuffSelectWindow::OpenFor(ItemID{3031}, stage);
                       }));
const Showing recipes("KitchenRecipes", InTheKitchen([](Ref<Object> stage) {
                        Instantiate<RecipeListWindow>(stage)->Init({});
                      }));
const Showing recipe("KitchenRecipe", InTheKitchen([](Ref<Object> stage) {
                       Instantiate<RecipeDetailWindow>(stage)->Init({kPancakes, Taste::Sweet}, {}, {});
                     }));
const Showing filter("KitchenFilter", InTheKitchen([](Ref<Object> stage) {
                       Instantiate<RecipeRefineWindow>(stage)->Init({});
                       // Gives the window time to appear before its tab is tapped.
                       Play(0.2);
                       player::Tap("selectTab1");
                     }));

const Showing pan("KitchenPan", MiniGame(Cooktool::FryingPan, {}));
// The names cross here: this showing, the pot, uses `Cooktool::Pan`, while the pan above is
// `Cooktool::FryingPan`.
const Showing pot("KitchenPot", MiniGame(Cooktool::Pan, {}));
// The trace begins after the 1.3 seconds that `MiniGame` plays, when the game is already running.
const Showing oven("KitchenOven", MiniGame(Cooktool::Oven, [] { cook::Trace(false, 4); }));
// The game is started with no result, so the great success has to come from where the needle is
// stopped.
const Showing stars("KitchenGreatSuccess", MiniGame(Cooktool::FryingPan, [] {
                      cook::StopNeedleAt(CookResult::GreatSuccess, false);
                    }));

const Showing dish("KitchenDish", InTheKitchen([](Ref<Object> stage) {
                     const ItemID batter[] = {ItemID{3025}, kEgg, ItemID{3026}};
                     // The dish has to be cooked by a request first: the window below shows
                     // `CookedDish`, which is read from the player's data and not given here.
                     Ask(CookingEndApi(Cooktool::FryingPan, batter, CookResult::Success, CharaId::beni));
                     Instantiate<CookingResultWindow>(stage)->Init(DataManager::CookedDish(), CharaId::beni,
                                                                   {});
                     Play(1);
                   }));

// Without a `play` step the scene stays as it is after the first second, with the dish not yet
// handed over.
const Showing table("KitchenTable", AtTable(CharaId::beni, {}));
// The same table one step on: the dish is handed over, and two seconds pass for the talk.
const Showing talk("KitchenTableTalk", AtTable(CharaId::beni, [] {
                     cook::HandDishOver();
                     Play(2);
                   }));
// No guest, so there is no one to hand the dish to; time alone carries the scene on.
const Showing alone("KitchenTableAlone", AtTable(CharaId::none, [] { Play(2); }));
const Showing heart("KitchenHeart", InTheKitchen([](Ref<Object> stage) {
                      const auto gauge = Instantiate<CookingFamiliarityGaugeController>(stage);
                      gauge->SetGauge(CharaId::beni, 1500, 1720);
                      // Takes no values of its own, so the character and both ends of the rise
                      // must be set before it.
                      gauge->UpGauge();
                    }));

// This window serves recipes and other gifts alike. The `Init` that is called decides which, and
// it must come before `Present`.
const Showing new_recipe("KitchenNewRecipe", InTheKitchen([](Ref<Object> stage) {
                           const auto window = Instantiate<CookingItemGetWindow>(stage);
                           window->GetRecipeInit(FoodId{5}, Cooktool::FryingPan, 400, 0);
                           window->Present();
                         }));
const Showing new_story("KitchenNewStory", InTheKitchen([](Ref<Object> stage) {
                          const auto window = Instantiate<CookingItemGetWindow>(stage);
                          // Only the story is named; the other fields keep their defaults.
                          window->GetItemInit({.story_id = 11});
                          window->Present();
                        }));
const Showing new_level("KitchenNewLoveLevel", InTheKitchen([](Ref<Object> stage) {
                          const auto window = Instantiate<ReleaseLoveLevelAnnounceWindow>(stage);
                          window->Init({35, WizardsOf(KuniType::north), RewardGroupId{1017}});
                          window->Present();
                        }));

// ---- Cooking for all ----

const Showing party("KitchenParty", [](Object& stage) {
  // Does not go through `InTheKitchen`: the random numbers are not seeded and no cooking data is
  // asked for, so only the status set below is certain.
  Service<SampleGame>().SkipFirstVisits();
  // Set before the scene is made, so that it already finds a party that is not cooking and the
  // ingredient can be tapped.
  DataManager::party_mode_cooking_info().cookingData.status = PartyModeStatus::NotCooking;
  Instantiate("PartyCookingScene", stage.Parent());
  Play(1);
  player::Tap("ingredient3001/step4");
});
// The ingredients and their amounts are given outright, so this needs no party and no taps in the
// scene.
const Showing party_confirm(
    "KitchenPartyConfirm", InTheKitchen([](Ref<Object> stage) {
      Instantiate<PotConfirmWindow>(stage)->Init(
          {{ItemID{3001}, 14}, {ItemID{3003}, 22}, {kEgg, 3}, {ItemID{3025}, 9}, {ItemID{3026}, 8}}, {});
    }));
const Showing party_buy("KitchenPartyNewPot", AfterTheParty([](Ref<Object> stage) {
                          Instantiate<CookwareBuyConfirmWindow>(stage)->Init(ItemID{28}, {});
                        }));
const Showing party_done("KitchenPartyBoilsOver", AfterTheParty([](Ref<Object> stage) {
                           const auto effect = Instantiate<CookingEndEffectController>(stage);
                           // `Play` is started as a routine and runs on while time passes; the two
                           // seconds below take the showing into the effect.
                           effect->Start(effect->Play());
                           Play(2);
                         }));
const Showing party_dish("KitchenPartyDish", AfterTheParty([](Ref<Object> stage) {
                           Instantiate<PartyCookingResultWindow>(stage)->Init({});
                         }));
const Showing party_hearts("KitchenPartyHearts", AfterTheParty([](Ref<Object> stage) {
                             // The five guests must have eaten before the window opens. It is
                             // given no guests itself, so what it shows has to come from this
                             // request.
                             Ask(EatPartyModeCookedFood({CharaId::isetin, CharaId::sera, CharaId::alu,
                                                         CharaId::violet, CharaId::coli}));
                             Instantiate<PartyCookingLoveLevelConfirmWindow>(stage)->Init({});
                           }));
// The rewards come straight from the table, for one character and a range of levels, so the party
// need not be ended first.
const Showing party_rewards("KitchenPartyRewards", InTheKitchen([](Ref<Object> stage) {
                              const auto window = Instantiate<PartyCookingRewardWindow>(stage);
                              window->Init(
                                  DataManager::love_reward_tabel().GetInfoList(CharaId::isetin, 1, 4));
                              window->Present();
                            }));

}  // namespace
}  // namespace velumen
