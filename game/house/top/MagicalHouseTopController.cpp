/*
 * Shows the top of the house and fades between its two panels, the greeting and the doors.
 * `CommonInit` hides both panels and loads the pictures; then `InitTop` brings in the doors, or
 * `InitGreetingComment` puts a greeting in front that leads on to `InitTop`. Panel changes go
 * through `ChangeScreen`, with the running fade in `changing` and the panel in front in
 * `saveScreenNum`. The part of the house to reopen is kept in the player's display data, not here,
 * and `InitTop` acts on it. `ResetTop` readies the component for another opening.
 */
#include "game/house/top/MagicalHouseTopController.h"

#include "engine/draw/Fades.h"
#include "engine/templates/Registered.h"
#include "game/core/endpoints/HouseEndpoints.h"
#include "game/core/requests/ApiManager.h"
#include "game/core/start/Environment.h"
#include "game/core/words/Dates.h"
#include "game/data/player/ReleaseFlags.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/home/MagicalHouseScreenStatus.h"
#include "game/data/player/house/SynthesisInfo.h"
#include "game/data/player/house/WizardsHouseInfo.h"
#include "game/home/HomeSceneController.h"
#include "game/home/bars/HomeBars.h"
#include "game/house/greeting/GreetingCommentController.h"
#include "game/house/top/HouseDebugTools.h"
#include "game/house/top/HouseDrops.h"
#include "game/house/top/MagicalHouseGameScreen.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/ui/tutorials/HelpWindow.h"
#include "game/ui/tutorials/MiniTutorialController.h"

namespace velumen {
namespace {

const Registered<MagicalHouseTopController> registered;

constexpr float kPanelFade = 0.2f;

// Gives a reference, so assigning to the call changes the stored value itself. `InitTop` reads it
// to reopen a part; the buttons for the rooms and for cooking write it.
MagicalHouseScreenStatus& WantedPart() {
  return DataManager::homeScreenDisplayInfo().magical_house_screen_name;
}

std::string GetSerifu(int index) {
  return LocalizedGroup("HOME_GAME_MAGIC_HOUSE_TOP_TUTORIAL_SERIFU_{0}", index);
}

}  // namespace

void FadeHomeBars(float alpha) { HomeSceneController::Instance()->bars->FadeMainUi(alpha, 0.25f); }

// Searches upwards, so this component has to stand somewhere below the game screen; the buttons
// use the result without a test.
Ref<MagicalHouseGameScreen> MagicalHouseTopController::GameScreen() const {
  return Node().FindAbove<MagicalHouseGameScreen>();
}

void MagicalHouseTopController::CommonInit(Callback<> loaded) {
  for (const Ref<CanvasGroup>& panel : canvasGroups) {
    panel->SetAlpha(0);
    panel->Node().SetActive(false);
  }
  // The name is worked out once and captured by `show`, so the picture that is loaded and the one
  // that is set agree even if the time of day turns in between.
  const std::string background = "wizards_house_top_bg" + Util::GetBGTimeString();
  const auto show = [=, this] {
    backgroundImg->SetSprite(background);
    itemParent->Node().SetActive(true);
    // What lies about is switched on here and off again by this callback when home changes its
    // screen.
    HomeSceneController::Instance()->SetChangeScreenCallBack(
        {this, [this] { itemParent->Node().SetActive(false); }});
    loaded();
  };
  ResourceManager::Instance()->LoadSpritesbyList({background, "wizards_house_item_icon"}, {this, show});
}

void MagicalHouseTopController::InitTop(Callback<> shown) {
  debugButton->SetActive(Util::IsDebug());
  bookNewMark->SetActive(DataManager::new_sage_book_flag());
  indoorTrainingBikkuriMark->SetActive(DataManager::synthesis_info().IsFinishSynthesis());
  cookingBikkuriMark->SetActive(MagicalHouseGameScreen::IsPartyCookingFinished());

  // A player who has not done the first guide gets it; one who is sent back to the top gets the
  // second. With another status the doors come without a guide.
  const MagicalHouseTutorial status = DataManager::wizards_house_info().tutorial_status;
  if (status == MagicalHouseTutorial::None || status == MagicalHouseTutorial::NotComplete) OpenTutorial1();
  if (status == MagicalHouseTutorial::ReturnTop) OpenTutorial2();
  itemParent->SetRandomItem();

  // Before a part is restored, which sends them away again.
  FadeHomeBars(1);
  // A copy, because the next step may overwrite the stored value while the choice below still
  // needs the old one. Stored `IndoorTraining` becomes `MagicalHouseTop`, so the workshop is
  // reopened once; stored `Cooking` stays, and `OnCookingButton` writes it again.
  const MagicalHouseScreenStatus part = WantedPart();
  if (part == MagicalHouseScreenStatus::IndoorTraining)
    WantedPart() = MagicalHouseScreenStatus::MagicalHouseTop;
  // The doors are brought in even when a part is to be restored, since both button handlers below
  // hand on the doors' panel as the one that fades out.
  ChangeScreen(kDoors, std::move(shown));
  if (part == MagicalHouseScreenStatus::IndoorTraining) OnIndoorTrainingButton();
  if (part == MagicalHouseScreenStatus::Cooking) OnCookingButton();
}

// Stops the change under way before it starts the next, so that two of them don't switch panels
// against each other. A change stopped midway does not get to its `shown`.
void MagicalHouseTopController::ChangeScreen(Panel panel, Callback<> shown) {
  changing.Stop();
  changing = Start(FadeToPanel(panel, std::move(shown)));
}

// Fades the old panel out, then the new one in. From `kNone` to `kGreeting` there is nothing to
// fade out and it takes 0.2 s; from `kGreeting` to `kDoors` it takes 0.2 + 0.2 = 0.4 s.
// `saveScreenNum` changes before the first wait, so a change that interrupts this one fades out
// the panel that was coming in.
Task MagicalHouseTopController::FadeToPanel(Panel panel, Callback<> shown) {
  if (const Panel old = std::exchange(saveScreenNum, panel); old != kNone) {
    co_await FadeTo(canvasGroups[old], 0, kPanelFade);
    canvasGroups[old]->Node().SetActive(false);
  }
  canvasGroups[panel]->Node().SetActive(true);
  co_await FadeTo(canvasGroups[panel], 1, kPanelFade);
  // Called without a test, although `ChangeScreen` and `InitTop` default it to an empty callback:
  // calling an empty one has to do nothing.
  shown();
}

// The greeting is made inside its panel, which comes in with the first callback. The second runs
// `InitTop` and passes `ResetGreetingComment` as its `shown`, so the greeting is destroyed after
// its panel has faded out and the doors stand, not while it can still be seen. `InitTop` also
// brings back the bars that go here.
void MagicalHouseTopController::InitGreetingComment() {
  FadeHomeBars(0);
  Instantiate<GreetingCommentController>(&canvasGroups[kGreeting]->Node())
      ->Init({this, [this] { ChangeScreen(kGreeting); }},
             {this, [this] { InitTop({this, &MagicalHouseTopController::ResetGreetingComment}); }});
}

void MagicalHouseTopController::ResetGreetingComment() {
  // There may be no greeting, as when `ResetTop` runs after an opening that went straight to the
  // doors.
  if (const auto greeting = GreetingCommentController::Instance()) greeting->Node().Destroy();
}

void MagicalHouseTopController::ResetTop() {
  changing.Stop();
  // With `kNone` the next change fades no old panel out. The fade is stopped first, so it cannot
  // go on working on panels this reset has let go.
  saveScreenNum = kNone;
  ResetGreetingComment();
  itemParent->Clear();
  Node().SetActive(true);
}

// ---- Its buttons ----

void MagicalHouseTopController::OnIndoorTrainingButton() {
  // Unlike cooking, the workshop is not noted as the wanted part here, so this tap does not make a
  // later `InitTop` reopen it.
  GameScreen()->SwitchIndoorTrainingScreen(canvasGroups[kDoors]);
}

void MagicalHouseTopController::OnWitchRoomButton() {
  // `InitTop` reopens nothing for this value: it shows the doors.
  WantedPart() = MagicalHouseScreenStatus::MagicalHouseMap;
  SceneManager::Instance()->LoadScene("WizardRoomMap");
}

void MagicalHouseTopController::OnBookOfSageButton() { SceneManager::Instance()->LoadScene("SageBook"); }

void MagicalHouseTopController::OnCookingButton() {
  WantedPart() = MagicalHouseScreenStatus::Cooking;
  GameScreen()->SwitchCookingScreen(canvasGroups[kDoors]);
}

// While the status is `ReturnTop`, the window opens without its close button and with a callback
// that posts this step to the server. The second guide ends by calling this method, so it takes
// that branch as long as the data still say `ReturnTop`.
void MagicalHouseTopController::OnHelpButton() {
  if (DataManager::wizards_house_info().tutorial_status != MagicalHouseTutorial::ReturnTop)
    return Util::OpenHelpWindow(Util::HelpType::MagicalHouse);
  Util::OpenHelpWindow(Util::HelpType::MagicalHouse,
                       {this, [] { Post(WizardsHouseInfoAPI(ToInt(MagicalHouseTutorial::ReturnTop))); }},
                       /*close_button_active=*/false);
}

void MagicalHouseTopController::OnBackButton() { HomeSceneController::Instance()->ChangeScreen("Home"); }

void MagicalHouseTopController::OpenDebugTools() {
  const auto tools = Instantiate<HouseDebugTools>(HomeSceneController::Instance()->ScreenRect);
  tools->OnMarksReset.Add(Ref<HouseDrops>(itemParent), &HouseDrops::LayOutAnew);
  tools->Present();
}

// ---- Its guides ----

void MagicalHouseTopController::OpenTutorial1() {
  // Tall screens get their own heights for the figure and the arrow. The second step restricts
  // taps to the button of the rooms.
  const bool tall = Util::IsIphoneX();
  DataManager::InitTutorialController(
      MissionCharaId{44},
      {{.serifu = GetSerifu(0), .mini_pos = {-177, tall ? 113.f : 63.f}, .serifu_pos_ref = PosRef::up},
       {.serifu = GetSerifu(1),
        .arrow_pos = {189.7f, tall ? -125 : -124.3f},
        .highlight_images = {wizardRoomButton},
        .restrict_tap_highlight = true}},
      Node().Parent());
}

void MagicalHouseTopController::OpenTutorial2() {
  DataManager::InitTutorialController(
      MissionCharaId{54},
      {{.serifu = GetSerifu(2),
        .mini_pos = {-177, Util::IsIphoneX() ? 113.f : 91.f},
        .serifu_pos_ref = PosRef::up},
       {.serifu = GetSerifu(3), .highlight_images = {bookOfSageButton}, .return_all_images = true},
       {.serifu = GetSerifu(4)},
       {.serifu = GetSerifu(5),
        .mini_pos = {-177, -282},
        .serifu_pos_ref = PosRef::up,
        .highlight_images = {cookingButton},
        .return_all_images = true},
       {.serifu = GetSerifu(6),
        .serifu_pos_ref = PosRef::down,
        .highlight_images = {indoorTrainingButton},
        .return_all_images = true},
       {.serifu = GetSerifu(7), .highlight_images = {&itemParent->Node()}, .return_all_images = true},
       {.serifu = GetSerifu(8), .animation = MiniKyaraAnimation::win},
       {.end_auto_next_pass = true, .click_callback = {this, &MagicalHouseTopController::OnHelpButton}}},
      Node().Parent());
}

}  // namespace velumen
