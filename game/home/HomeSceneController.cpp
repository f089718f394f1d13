/*
 * Runs the home scene: makes all screens at the start, opens the first one and then switches
 * between them. A switch asks the gate, closes the open screen and opens the next from the
 * callback of the closing; `ScreenReady` ends it. `screenState` is what keeps two switches apart,
 * so a screen that never calls back would block all later ones. The name in the shared display
 * record is the wished one, while `actualScreen` is the one that is open, and the two may differ.
 */
#include "game/home/HomeSceneController.h"

#include "engine/draw/Image.h"
#include "engine/templates/Registered.h"
#include "engine/values/Format.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/SharedWindows.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/player/cards/MyMini.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/home/Features.h"
#include "game/home/HomeDialogs.h"
#include "game/home/HomeEntry.h"
#include "game/home/HomeGate.h"
#include "game/home/HomeScreens.h"
#include "game/home/bars/HomeBars.h"
#include "game/home/main/HomeMainGameScreen.h"
#include "game/home/main/HomePartner.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/scenes/LeadTo.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/resources/sound/AudioManager.h"
#include "game/ui/tutorials/MiniTutorialController.h"

namespace velumen {
namespace {

const Registered<HomeSceneController> registered;

void PlayMusic(HomeScreenKind::Music music) {
  using Music = HomeScreenKind::Music;
  const Ref<AudioManager> audio = AudioManager::Instance();
  // `Unchanged` matches none of these, so the music that is playing goes on.
  if (music == Music::Home) audio->PlayHomeBgm();
  if (music == Music::Training) audio->PlayBgm(CommonBGM::ikuseistart);
  if (music == Music::Sparring) audio->PlayBgm(CommonBGM::kunren);
}

}  // namespace

void HomeSceneController::Build() {
  entry = Node().Find<HomeEntry>();
  SceneManager::Instance()->OnHomeScreenWanted.Add(this, &HomeSceneController::ChangeScreen);
}

void HomeSceneController::OnDestroy() { DataManager::homeScreenDisplayInfo().actual_screen_name.clear(); }

// ---- Screens ----

void HomeSceneController::SetUpGameScreen() {
  // All screens are made before the first `InitScreen`, so each of them can already find the
  // others by name. `home_screen` must also be set before the gate is asked below, because its
  // checks use the main screen.
  for (const HomeScreenKind& kind : HomeScreens())
    screens[kind.name] = Instantiate<HomeGameScreen>(kind.template_name, screens_parent);
  home_screen = Screen("Home")->Node().Find<HomeMainGameScreen>();
  for (const HomeScreenKind& kind : HomeScreens()) {
    const Ref<HomeGameScreen> screen = Screen(kind.name);
    screen->InitScreen();
    screen->Node().SetActive(false);
  }

  HomeScreenDisplayInfo& record = DataManager::homeScreenDisplayInfo();
  std::string name = record.GetNextScreenName();
  const std::optional<std::string_view> allowed = GetCanOpenScreenByName(name);
  if (!allowed) name = "Home";  // there is no screen yet on which to stay
  SetScreenPushSpriteAndPlayBGM(name);
  // Set before opening, since `ScreenReady` asks `Shows` which screen is open. The state stays
  // `Initializing` until that callback.
  actualScreen = Screen(allowed.value_or("Home"));
  record.actual_screen_name = name;
  actualScreen->OpenScreen({this, &HomeSceneController::ScreenReady});
}

void HomeSceneController::ChangeScreen(std::string screenName) {
  // Returns before the record is touched: `SetUpGameScreen` may still have to read from it where
  // to begin.
  if (screenState == ScreenState::Initializing) return;
  // What leads here may have named the screen in the record, too, or an older way back still stands there.
  // The next entry must go to neither.
  HomeScreenDisplayInfo& record = DataManager::homeScreenDisplayInfo();
  record.ResetScreenName();
  // During a switch the wish is dropped, not queued, but the record has been reset all the same.
  if (screenState != ScreenState::Ready) return;
  const std::optional<std::string_view> allowed = GetCanOpenScreenByName(screenName);

  // A refusal makes the open screen its own successor, so it ends in the reset below, just like
  // choosing the open screen again. Neither changes the recorded name, the music or the buttons,
  // nor uses up the hook.
  const Ref<HomeGameScreen> next = allowed ? Screen(*allowed) : actualScreen;
  if (next == actualScreen) return actualScreen->ResetScreen();

  // The member is emptied before the call, so the hook runs for one switch only and may itself set
  // another for the next.
  std::exchange(ChangeScreenCallBack, {})();
  record.actual_screen_name = screenName;
  // The background stands behind both fades. `ScreenReady` takes it away again once a screen other
  // than the main one is open.
  SetBGActive(true);
  SetScreenPushSpriteAndPlayBGM(screenName);
  screenState = ScreenState::Changing;
  // Until the old screen has closed, `actualScreen` and `Shows` still mean that one, although
  // `ActualScreen` already gives the new name.
  actualScreen->CloseScreen({this, [this, next] {
                               actualScreen = next;
                               next->OpenScreen({this, &HomeSceneController::ScreenReady});
                             }});
}

void HomeSceneController::SetScreenPushSpriteAndPlayBGM(std::string_view screenName) {
  const HomeScreenKind kind = HomeScreenNamed(screenName);
  PlayMusic(kind.music);
  bars->Push(kind.button);
}

void HomeSceneController::ScreenReady() {
  screenState = ScreenState::Ready;
  if (!Shows("Home")) SetBGActive(false);  // the others bring their own
}

const std::string& HomeSceneController::ActualScreen() const {
  return DataManager::homeScreenDisplayInfo().actual_screen_name;
}

bool HomeSceneController::Shows(std::string_view screenName) const {
  // Before the set-up an unknown name would compare none with none and count as shown; the first
  // test prevents that.
  return actualScreen && actualScreen == Screen(screenName);
}

Ref<HomeGameScreen> HomeSceneController::Screen(std::string_view screenName) const {
  const auto found = screens.find(screenName);
  return found == screens.end() ? nullptr : found->second;
}

void HomeSceneController::LoadOtherScene(std::string sceneName) {
  SceneManager::Instance()->LoadScene(std::move(sceneName));
}

// ---- The background ----

void HomeSceneController::SetBackGround(const std::string& bgName) {
  // The name is noted before loading, so that a late sprite can be told from the wanted one. If A
  // is asked for and then B, the name is B when A arrives, and A is dropped. A sprite that fails
  // to load leaves the old picture standing.
  bg_name_cache = bgName;
  ResourceManager::Instance()->GetSprite(bgName, {this, [this, bgName](Sprite sprite) {
                                                    if (sprite && bgName == bg_name_cache)
                                                      SetBackGround(std::move(sprite));
                                                  }});
}

void HomeSceneController::SetBackGround(Sprite sprite) {
  // Taking over the name also makes a load that is still under way for another name come to
  // nothing.
  bg_name_cache = sprite.Name();
  HomeBG->SetSprite(std::move(sprite));
  HomeBG->SetColor({});
  HomeBG->SetNativeSize();
}

const Sprite& HomeSceneController::HomeBGSprite() const { return HomeBG->GetSprite(); }

void HomeSceneController::SetBGActive(bool isActive) { HomeBG->Node().SetActive(isActive); }

// ---- What several features need ----

bool HomeSceneController::CheckMissionCardLimit() {
  // The limit itself counts as full: with 50 allowed, 49 characters pass and 50 bring the dialog.
  if (DataManager::my_mini().GetCardCount() < DataManager::main_info().max_mission_characters) return false;
  if (MiniTutorialController::Instance()) {  // it could not go on without the run
    log::Error(Format("Doing Tutorial and MaxMiniChara. TutorialValue:{0}, Ikusei:{1}, Mission:{2}",
                      TutorialUtil::TutorialValue(), TutorialUtil::NeedKobetsuTutorial(KobetsuType::Ikusei),
                      TutorialUtil::NeedKobetsuTutorial(KobetsuType::Mission)));
    return false;
  }
  AskToMakeRoom("HOME_SCENE_MISSION_CARD_LIMIT_MESSAGE", "HOME_SCENE_MISSION_CARD_LIMIT_SELL_BUTTON",
                {this, &LeadTo::MiniFarewell}, BackKey::DoesNothing);
  return true;
}

void HomeSceneController::OpenCheckCardCountTutorialWin() {
  AskToMakeRoom("HOME_SCENE_MISSION_TUTORIAL_GROW_CARD_LIMIT_MESSAGE", "GO_PARTY_BUTTON",
                {this, &LeadTo::Cards}, BackKey::Closes);
}

void HomeSceneController::OpenStampRallyWindow(std::string_view currentScreenName, float partValue,
                                               bool forceReceivePage) {
  const Ref<HomeGameScreen> named = Screen(currentScreenName);
  // An unknown name falls back to the open screen. The window then goes into the `winParent` of
  // that screen if it has one, otherwise directly onto the screen.
  Object& screen = (named ? named : actualScreen)->Node();
  const Ref<Object> over_the_bars = screen.Child("winParent");
  Instantiate<HomeStampWindow>(HomeStampWindow::kTemplate, over_the_bars ? over_the_bars : &screen)
      ->InitOpen(partValue, forceReceivePage);
}

void HomeSceneController::OpenManaIshiShop() { OpenStoneShop(ManaShopTabType::Normal); }

void HomeSceneController::SetMissionTopVoice() {
  if (TutorialUtil::TutorialEnd()) DataManager::homeScreenDisplayInfo().mission_top_voice_flag = true;
}

void HomeSceneController::SetUpGameScreenReturnFromHomePartnerSelectWin() {
  if (home_screen) home_screen->partner->ResizeSlider();
}

}  // namespace velumen
