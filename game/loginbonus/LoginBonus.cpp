/*
 * Plays the granted login bonuses over home in the order that the record gives, then fades itself
 * out and lets home go on. LoginBonusInit copies the record and hides home, Run walks the types,
 * SetLoginBonus walks one type's cards, and ShowScreen waits for one screen to close before the
 * next begins. The walk reads the copy in `granted`, while FadeDestroy clears the stored record.
 */
#include "game/loginbonus/LoginBonus.h"

#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Fades.h"
#include "engine/templates/Registered.h"
#include "game/home/HomeEntry.h"
#include "game/home/HomeSceneController.h"
#include "game/home/bars/HomeBars.h"
#include "game/home/main/HomeMainGameScreen.h"
#include "game/loginbonus/screens/BonusScreen.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/ui/loading/Loading4thCurtain.h"

namespace velumen {
namespace {

const Registered<LoginBonus> registered;

constexpr float kBarsFade = 0.25f, kLastFade = 0.3f;

const char* ScreenOf(LoginBonusType type) {
  using enum LoginBonusType;
  switch (type) {
    case Dairy:
      return "DailyLoginBonus";
    case Voice:
      return "VoiceLoginBonus";
    case Select:
      return "SelectLoginBonus";
    case Welcome:
      return "WelcomeLoginBonus";
    case Birthday:
      return "BirthdayLoginBonus";
    case Special:
      return "SpecialLoginBonus";
    // Event and Comeback both land here and share one screen.
    default:
      return "EventLoginBonus";
  }
}

}  // namespace

void LoginBonus::LoginBonusInit() {
  granted = DataManager::login_bonus_info();
  LoadingView::Instance()->ShowLoginBonus();
  curtain->Show({this, [] { SceneManager::Instance()->FadeCurtainOut(); }});

  const Ref<HomeSceneController> home = HomeSceneController::Instance();
  home->bars->FadeMainUi(0, kBarsFade);
  // Read before the screen is switched off, so that ShowBack does not open a main screen that home
  // had off.
  main_screen_active = home->home_screen->Node().IsSwitchedOn();
  home->home_screen->Node().SetActive(false);
  Start(Run());
}

Task LoginBonus::Run() {
  for (LoginBonusType type = granted.GetShowLoginBonusType(0); type != LoginBonusType::None;
       type = granted.GetNextLoginBonusType(type)) {
    co_await SetLoginBonus(type);
  }
  FadeDestroy();
}

Task LoginBonus::SetLoginBonus(LoginBonusType type) {
  if (type == LoginBonusType::Special) {  // a window over home
    LoginBonusBG->SetActive(false);
    curtain->Hide();
    ShowBack();
  }
  // Three event entries give cards 0, 1 and 2, the last with is_last_of_type set; an empty list
  // shows nothing.
  const int cards = type == LoginBonusType::Event ? std::ssize(granted.event_login_bonus_info) : 1;
  for (int card = 0; card < cards; ++card) co_await ShowScreen(ScreenOf(type), type, card, card == cards - 1);
}

Task LoginBonus::ShowScreen(std::string name, LoginBonusType type, int card, bool is_last_of_type) {
  const Ref<BonusScreen> screen = Instantiate<BonusScreen>(name, &Node());
  co_await screen->Start(screen->Play({granted, type, card}));
  // With Special next, the background goes before this screen begins to close; SetLoginBonus would
  // remove it only after the screen was gone.
  if (is_last_of_type && granted.GetNextLoginBonusType(type) == LoginBonusType::Special)
    LoginBonusBG->SetActive(false);
  co_await screen->Start(screen->Close());
  screen->Node().Destroy();
}

void LoginBonus::ShowBack() {
  const Ref<HomeSceneController> home = HomeSceneController::Instance();
  home->bars->FadeMainUi(1, kBarsFade);
  if (main_screen_active) home->home_screen->Node().SetActive(true);
}

void LoginBonus::FadeDestroy() {
  SceneManager::Instance()->FadeCurtainOut();
  LoadingView::Instance()->HideLoginBonus();
  curtain->Hide();
  // After Special this is the second call. It sets the same values again, since main_screen_active
  // has not changed.
  ShowBack();
  // The lines below do not wait for this fade: home goes on while the node lives 0.3 seconds more.
  FadeTo(Node().Find<CanvasGroup>(), 0, kLastFade).Then({this, [this] { Node().Destroy(); }});
  DataManager::login_bonus_info().DeleteLoginBonusAssetsInfo();
  DataManager::login_bonus_info().ResetShowLoginBonusType();
  HomeSceneController::Instance()->entry->AfterLoginBonus();
}

}  // namespace velumen
