/*
 * Runs the house's screen inside home: it decides what the player sees on entering and moves
 * between the top, the workshop and cooking. `OpenScreen` loads the top, lets `Decide` refresh the
 * house's data if needed and choose an opening, then fades in or goes back home. The two other
 * parts are made at the first visit and kept under `parts`. `switching` holds the move under way,
 * so that closing the house can stop it.
 */
#include "game/house/top/MagicalHouseGameScreen.h"

#include "engine/draw/Fades.h"
#include "engine/templates/Registered.h"
#include "engine/time/Called.h"
#include "engine/values/Random.h"
#include "game/core/endpoints/HouseEndpoints.h"
#include "game/core/requests/Posted.h"
#include "game/core/words/Dates.h"
#include "game/data/ServerClock.h"
#include "game/data/player/cooking/PartyCookingInfo.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/home/MagicalHouseScreenStatus.h"
#include "game/data/player/house/SynthesisInfo.h"
#include "game/data/player/house/WizardsHouseInfo.h"
#include "game/home/HomeSceneController.h"
#include "game/home/bars/HomeBars.h"
#include "game/home/bars/HomeScreenButton.h"
#include "game/house/greeting/GreetingRules.h"
#include "game/house/top/HouseParts.h"
#include "game/house/top/MagicalHouseTopController.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/resources/sound/AudioManager.h"
#include "game/ui/buttons/TouchBlock.h"

namespace velumen {
namespace {

const Registered<MagicalHouseGameScreen> registered;

// Below this the house's data counts as stale at each opening, even before the marks expire.
constexpr int kCookingTutorialOver = 2;

}  // namespace

bool MagicalHouseGameScreen::IsPartyCookingFinished() {
  return DataManager::party_mode_cooking_info().IsFinish();
}

// Also runs when the player leaves the workshop or cooking, so the mark on the bar's button
// follows what was finished or collected there.
void MagicalHouseGameScreen::InitScreen() {
  HomeSceneController::Instance()
      ->bars->Button(BarButton::MagicalHouse)
      ->bikkuri->SetActive(DataManager::synthesis_info().IsFinishSynthesis() || IsPartyCookingFinished());
}

// ---- Opening and closing ----

void MagicalHouseGameScreen::OpenScreen(Callback<> shown) {
  Node().SetActive(true);
  // Active but transparent while it loads; `Open` fades it in once its content is chosen.
  Node().Find<CanvasGroup>()->SetAlpha(0);
  Start(Open(std::move(shown)));
}

Task MagicalHouseGameScreen::Open(Callback<> shown) {
  // Stays so if the top does not load or `Decide` returns early after a failed request; both end
  // in the way back home.
  Opening opening = Opening::Failed;
  if (co_await Called([this](Callback<> loaded) { topController->CommonInit(loaded); }))
    co_await Decide(&opening);

  if (opening == Opening::Failed) {
    // Reports this opening as done before asking home for the next change.
    shown();
    HomeSceneController::Instance()->ChangeScreen("Home");
    co_return;
  }
  if (opening == Opening::RoomTutorial) {
    SceneManager::Instance()->LoadScene("WizardRoomMap");
    // If the scene is not closing after all, the player stays here and gets the plain top.
    if (SceneManager::Instance()->state == SceneManager::Fasing::Closing) co_return;
  }
  opening == Opening::Greeting ? topController->InitGreetingComment() : topController->InitTop();
  FadeIn(shown);
}

// Leaves `*opening` untouched if the request fails, so the caller has to preset it to `Failed`.
Task MagicalHouseGameScreen::Decide(Opening* opening) {
  using enum MagicalHouseTutorial;
  const WizardsHouseInfo& house = DataManager::wizards_house_info();
  // The null date means that the house's data has not been fetched yet.
  const bool is_first = house.item_next_reset_time == Util::null_date;
  // Copied before the request: `house` is a reference, and its status may be another one when the
  // answer has come.
  const MagicalHouseTutorial known = house.tutorial_status;
  const bool is_stale = DataManager::GetAcutalServerTime() > house.item_next_reset_time ||
                        house.cooking_tutorial_status < kCookingTutorialOver;
  // A finished guide asks again only for stale data; the two steps around the room ask at each
  // opening. With any other known step the stored data is used.
  if (is_first || known == NadeNade || known == ReturnTop || (known == Finish && is_stale)) {
    // The step is reported only if it was known before; the first request sends 0.
    if (!co_await Posted(WizardsHouseInfoAPI(!is_first && known == NadeNade ? ToInt(NadeNade) : 0)))
      co_return;
  }

  MagicalHouseScreenStatus& part = DataManager::homeScreenDisplayInfo().magical_house_screen_name;
  if (house.tutorial_status != Finish) {
    // A guide starts from the top, so a part remembered from an earlier visit must not open over
    // it.
    part = MagicalHouseScreenStatus::MagicalHouseTop;
    // After a new start the room's guide is given again, wherever it was broken off.
    const bool in_room =
        house.tutorial_status == NadeNade || (is_first && house.tutorial_status == ReturnTop);
    *opening = in_room ? Opening::RoomTutorial : Opening::Top;
    co_return;
  }
  // On the way to a remembered part the top is merely passed, so nobody greets. The check then
  // does not run at all, and draws no random number.
  const bool passes_through =
      part == MagicalHouseScreenStatus::IndoorTraining || part == MagicalHouseScreenStatus::Cooking;
  const float percent = DataManager::wizards_house_debug().GetDebugGreeting() ? 100 : *meetPercent;
  *opening =
      !passes_through && CheckShowGreeting(percent, Service<Random>()) ? Opening::Greeting : Opening::Top;
}

void MagicalHouseGameScreen::CloseScreen(Callback<> hidden) {
  // Without this a move still under way could switch parts on again after the house has closed.
  switching.Stop();
  // The parts are reset after the fade, so the player does not see them vanish, and `hidden` comes
  // last. The workshop is missing here if it was never visited.
  FadeOut({this, [this, hidden] {
             topController->ResetTop();
             if (indoorTrainingPlaceController) indoorTrainingPlaceController->ResetIndoorTrainingPlace();
             for (const Ref<Object>& part : parts->Children()) part->SetActive(false);
             StopChatVoice();
             // The moves into the workshop and cooking fade the bars out; the next screen needs
             // them back.
             FadeHomeBars(1);
             hidden();
           }});
}

// ---- From one part to another ----

void MagicalHouseGameScreen::SwitchIndoorTrainingScreen(Ref<CanvasGroup> leaving) {
  if (!indoorTrainingPlaceController) {
    indoorTrainingPlaceController = Instantiate<HouseIndoorTraining>(HouseIndoorTraining::kTemplate, parts);
    indoorTrainingPlaceController->Node().SetActive(false);
  }
  switching = Start(ToIndoorTraining(leaving));
}

// Loads the background while the old part is still visible, then fades that out. Touches are
// blocked until the task ends, so no second move can be tapped in between.
Task MagicalHouseGameScreen::ToIndoorTraining(Ref<CanvasGroup> leaving) {
  const TouchBlock block;
  FadeHomeBars(0);
  co_await Called([this](Callback<> loaded) { indoorTrainingPlaceController->LoadBackground(loaded); });
  co_await FadeTo(leaving, 0, kFadeTime);
  AudioManager::Instance()->PlayBgm(CommonBGM::heion);
  const auto open = [this](Callback<> ready) {
    indoorTrainingPlaceController->Init(ready, {this, &MagicalHouseGameScreen::InitScreen});
  };
  // The top goes only when the workshop reports that it covers the screen; otherwise there would
  // be a gap to look through.
  if (co_await Called(open)) topController->Node().SetActive(false);
}

void MagicalHouseGameScreen::SwitchCookingScreen(Ref<CanvasGroup> leaving) {
  if (!cookingSelectController) {
    cookingSelectController = Instantiate<HouseCookingSelect>(HouseCookingSelect::kTemplate, parts);
    cookingSelectController->Node().SetActive(false);
    // Needed just once, as the object is kept. The callback brings back the bars and the top
    // before the way back begins.
    cookingSelectController->Init({this,
                                   [this] {
                                     FadeHomeBars(1);
                                     topController->Node().SetActive(true);
                                     InitScreen();
                                   }},
                                  this);
  }
  switching = Start(ToCooking(leaving));
}

Task MagicalHouseGameScreen::ToCooking(Ref<CanvasGroup> leaving) {
  const TouchBlock block;
  co_await Called([this](Callback<> loaded) { cookingSelectController->LoadSprite(loaded); });
  FadeHomeBars(0);
  co_await FadeTo(leaving, 0, kFadeTime);
  AudioManager::Instance()->PlayBgm(CommonBGM::heion);
  // Not awaited, unlike the workshop: the task and its touch block end here, and the top is
  // switched off later by the callback.
  cookingSelectController->Open({this, [this] { topController->Node().SetActive(false); }});
}

void MagicalHouseGameScreen::SwitchMagicalHouseTopScreen(Ref<CanvasGroup> leaving) {
  // The older move is stopped first, so that two tasks do not switch the same parts on and off.
  switching.Stop();
  switching = Start(ToTop(leaving));
}

Task MagicalHouseGameScreen::ToTop(Ref<CanvasGroup> leaving) {
  const TouchBlock block;
  // Has to be active before the other part fades, so that there is something behind it.
  topController->Node().SetActive(true);
  co_await FadeTo(leaving, 0, kFadeTime);
  AudioManager::Instance()->PlayHomeBgm();
  co_await Called([this](Callback<> shown) {
    topController->InitTop({this, [this, shown] {
                              // The parts are switched off once the top reports that it is shown.
                              // `shown` then ends the wait, and with it the touch block.
                              for (const Ref<Object>& part : parts->Children()) part->SetActive(false);
                              shown();
                            }});
  });
}

}  // namespace velumen
