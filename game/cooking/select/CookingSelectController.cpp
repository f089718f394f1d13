/*
 * Runs the kitchen screen in the house, from which the player goes on to cook alone or for the
 * party. `Init` stores the callback and the house screen, and `Open` fades the screen in, settles
 * where the tutorial stands and refreshes the party's pot. The pot's marks, lock and picture all
 * follow from the player's data in `UpdatePartyCookingButton`, which also starts the countdown;
 * when that runs out it changes the status and calls the same method again. The way out is `Close`
 * or the load of another scene.
 */
#include "game/cooking/select/CookingSelectController.h"

#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Fades.h"
#include "engine/draw/Image.h"
#include "engine/templates/Registered.h"
#include "engine/text/InputField.h"
#include "engine/text/Label.h"
#include "engine/values/Strings.h"
#include "game/cooking/common/CookingLook.h"
#include "game/cooking/common/CookingTutorial.h"
#include "game/cooking/data/CookingEndpoints.h"
#include "game/core/requests/ApiManager.h"
#include "game/core/start/Environment.h"
#include "game/core/words/Countdowns.h"
#include "game/core/words/Dates.h"
#include "game/data/player/cooking/Meal.h"
#include "game/data/player/cooking/PartyCookingInfo.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/home/MagicalHouseScreenStatus.h"
#include "game/data/player/house/WizardsHouseInfo.h"
#include "game/data/tables/cooking/CookingTables.h"
#include "game/house/top/MagicalHouseGameScreen.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/ui/dialogs/Dialogs.h"

namespace velumen {
namespace {

const Registered<CookingSelectController> registered;

// The flag is set before the load, so it is already in place when the new scene comes to read it.
void EnterFromHouse(std::string scene) {
  DataManager::cookingScreenDisplayInfo().MagicalHouseOpen = true;
  SceneManager::Instance()->LoadScene(std::move(scene));
}

}  // namespace

void CookingSelectController::Init(Callback<> closed, Ref<MagicalHouseGameScreen> screen) {
  closeCallback = std::move(closed);
  gameScreen = screen;
  debugObj->SetActive(Util::IsDebug());
}

void CookingSelectController::LoadSprite(Callback<> loaded) {
  const std::string name = "kitchen_bg" + Util::GetBGTimeString();
  // The picture is set once loading has finished, and `loaded` is called after that, so the caller
  // doesn't go on with the old background. The lambda holds its own copies of `name` and `loaded`,
  // as it outlives this call.
  ResourceManager::Instance()->LoadSpritesbyList({name}, {this, [this, name, loaded] {
                                                            backgroundImage->SetSprite(name);
                                                            loaded();
                                                          }});
}

void CookingSelectController::Open(Callback<> opened) {
  // Made clear before it is switched on, so it doesn't flash at full strength before the fade.
  canvasGroup->SetAlpha(0);
  Node().SetActive(true);
  UpdatePartyCookingButton();

  const WizardsHouseInfo& house = DataManager::wizards_house_info();
  // What sends the player straight on to the cooking scene depends on the meal. For a tutorial
  // meal it is a tutorial status of `kTutorialOver`; for another it takes both statuses at 1.
  // Failing that, the guide opens if the tutorial isn't over and the meal isn't the tutorial's. A
  // tutorial meal with the tutorial not yet over does neither.
  const bool is_mid_tutorial = Meal::OfTutorial()
                                   ? house.cooking_tutorial_status == CookingData::kTutorialOver
                                   : house.cooking_tutorial_status == 1 && house.cooking_status == 1;
  if (is_mid_tutorial) {
    SceneManager::Instance()->LoadScene("Cooking");
  } else if (house.cooking_tutorial_status < CookingData::kTutorialOver && !Meal::OfTutorial()) {
    OpenTutorial();
  }
  // The screen's name is recorded at the end of the fade, just before the caller hears that it is
  // open.
  FadeTo(canvasGroup, 1, 0.2f).Then({this, [opened] {
                                       DataManager::homeScreenDisplayInfo().magical_house_screen_name =
                                           MagicalHouseScreenStatus::Cooking;
                                       opened();
                                     }});
}

void CookingSelectController::Close() {
  // Ends a fade still under way before the name is set below; otherwise its ending could put
  // `Cooking` back after the screen has closed.
  CompleteTweens(canvasGroup);
  DataManager::homeScreenDisplayInfo().magical_house_screen_name = MagicalHouseScreenStatus::MagicalHouseTop;
  closeCallback();
  // The house screen gets the canvas group while this node is still on; switching it off comes
  // last.
  if (gameScreen) gameScreen->SwitchMagicalHouseTopScreen(canvasGroup);
  Node().SetActive(false);
}

void CookingSelectController::UpdatePartyCookingButton() {
  const PartyModeStatus status = DataManager::party_mode_cooking_info().cookingData.status;
  // The idle picture is for `NotCooking` alone, so a finished meal still shows the other one, with
  // the stamp and effect for `EndCooking` on top.
  partyCookingButtonImage->SetSprite(status == PartyModeStatus::NotCooking ? "kitchen_cauldron_idle"
                                                                           : "kitchen_cauldron_play");
  lockObj->SetActive(!DataManager::party_mode_data().isPartyMode);
  for (const Ref<Object>& mark : {Ref<Object>(cookingObj), Ref<Object>(cookingEffect)})
    mark->SetActive(status == PartyModeStatus::NowCooking);
  for (const Ref<Object>& mark : {Ref<Object>(endStampObj), Ref<Object>(finishedEffect)})
    mark->SetActive(status == PartyModeStatus::EndCooking);
  // This method can run again while a countdown is going, as when the screen is reopened, and the
  // test on `clock` keeps a second one from starting.
  if (status == PartyModeStatus::NowCooking && clock.IsOver()) clock = Start(CalcRemainingTime());
}

Routine CookingSelectController::CalcRemainingTime() {
  const DateTime end = DataManager::party_mode_cooking_info().cookingData.endTime;
  // The text is written before the loop's condition is tested, so zero is shown for a second too.
  // With 1.5 seconds left it writes 1.5, 0.5 and then the end, and leaves about 3 seconds after it
  // began.
  for (bool is_cooking = true; is_cooking;) {
    const TimeSpan left = countdown::LeftUntil(end);
    is_cooking = left > TimeSpan{};
    timeText->SetText(countdown::AllHours(left));
    co_await Seconds(1);
  }
  // Changes the player's local data without a request. It has to come before the refresh, which
  // reads this status to swap the marks and would otherwise find `NowCooking`.
  DataManager::party_mode_cooking_info().cookingData.status = PartyModeStatus::EndCooking;
  UpdatePartyCookingButton();
}

void CookingSelectController::OnCookingMiniGameButton() { EnterFromHouse("Cooking"); }

void CookingSelectController::OnPartyCookingButton() {
  // While the pot cooks the button does nothing; once it has finished, the button leads into the
  // party scene again. Before party mode is released, a notice names the level needed.
  if (DataManager::party_mode_cooking_info().cookingData.status == PartyModeStatus::NowCooking) return;
  if (DataManager::party_mode_data().isPartyMode) return EnterFromHouse("PartyCooking");
  ShowNotice(
      Localized("PARTY_COOKING_RELEASE_CONDITION_MESSAGE", DataManager::cooking_global_table().releaseLevel));
}

void CookingSelectController::OnHomeButton() {
  // `Open` left `Cooking` here, so it is set back before the house is left.
  DataManager::homeScreenDisplayInfo().magical_house_screen_name = MagicalHouseScreenStatus::MagicalHouseTop;
  SceneManager::Instance()->LoadScene("Home");
}

void CookingSelectController::OnDebugButton() {
  const std::optional<int> cookware = TryParseInt(cookwareIdInputField->Text()),
                           exp = TryParseInt(expInputField->Text());
  // Both fields must hold a number, or nothing is sent.
  if (cookware && exp) Post(AddCookwareExp(*cookware, *exp));
}

void CookingSelectController::OpenTutorial() {
  const auto line = [](int number) { return LocalizedGroup("COOKING_SELECT_SERIFU_{0}", number); };
  // Four spoken lines, numbered 0 to 3, then a step without words that points at `miniGameButton`
  // and restricts taps to what it highlights.
  CookingTutorial::Begin(CookingTutorial::kFirstGuide,
                         {{.serifu = line(0), .mini_pos = {-238, -392}, .serifu_pos_ref = PosRef::down},
                          {.serifu = line(1), .animation = MiniKyaraAnimation::win},
                          {.serifu = line(2)},
                          {.serifu = line(3)},
                          {.arrow_pos = CookingTutorial::Above(miniGameButton),
                           .arrow_pos_ref = PosRef::down,
                           .highlight_images = {miniGameButton},
                           .restrict_tap_highlight = true}},
                         Node());
}

}  // namespace velumen
