/*
 * Opens, closes and hides the main screen, and leaves its contents to the parts found in Build.
 * Opening brings the parts up to date, waits for the partner to load, then slides the two columns
 * in while the screen fades in. Closing runs the same way outwards and frees the partner's model
 * last. Build has to come first, because the other methods use the partner and the parts without a
 * check.
 */
#include "game/home/main/HomeMainGameScreen.h"

#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Fades.h"
#include "engine/objects/Moves.h"
#include "engine/templates/Registered.h"
#include "game/core/start/Environment.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/home/HomeDialogs.h"
#include "game/home/HomeSceneController.h"
#include "game/home/bars/HomeBars.h"
#include "game/home/main/HomeBadges.h"
#include "game/home/main/HomeBannerController.h"
#include "game/home/main/HomeEntryChain.h"
#include "game/home/main/HomeEventStart.h"
#include "game/home/main/HomePartner.h"
#include "game/home/main/HomeShortcuts.h"
#include "game/home/main/HomeTutorials.h"
#include "game/home/main/RankPackOffer.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/HomeUi.h"
#include "game/resources/scenes/SceneManager.h"

namespace velumen {
namespace {

const Registered<HomeMainGameScreen> registered;

constexpr float kColumnSlide = 60;
constexpr float kHideTime = 0.25f;
constexpr float kDoubleTapTime = 1;

}  // namespace

void HomeMainGameScreen::Build() {
  shortcuts = Node().Find<HomeShortcuts>();
  badges = Node().Find<HomeBadges>();
  tutorials = Node().Find<HomeTutorials>();
  rank_pack = Node().Find<RankPackOffer>();
  entry_chain = Node().Find<HomeEntryChain>();
  partner = Instantiate<HomePartner>(HomePartner::kTemplate, partner_place);
}

void HomeMainGameScreen::InitScreen() {
  badges->Init();
  homeEventStart->Init();
}

// ---- Coming and going ----

void HomeMainGameScreen::OpenScreen(Callback<> shown) { Start(Open(std::move(shown))); }

Task HomeMainGameScreen::Open(Callback<> shown) {
  Node().SetActive(true);
  partner->Open();
  SetHomeUiActive(true);
  banner_controller->Init();
  rank_pack->RankPackBanner();
  badges->RefreshIkuseiChuuIcon();
  homeEventStart->Refresh();
  shortcuts->Refresh();
  PutColumns(0);  // where the tutorials' arrows are to point
  tutorials->PlayWhatIsDue();
  if (DataManager::main_info().IsOldPlayer()) partner->AddVoiceType(VoiceType::home_come_back);

  co_await Until([this] { return partner->IsLoaded(); });

  // The tutorials have measured the buttons at 0 by now. Only after that may the columns jump 60
  // outwards to begin their slide; done earlier, the arrows would point 60 beside the buttons.
  PutColumns(kColumnSlide);
  SlideColumns(0);
  entry_chain->Begin();
  FadeIn({this, [this, shown] {
            Callback<>(this, &HomeMainGameScreen::Opened)();  // whatever it throws, the switch must end
            shown();
          }});
}

void HomeMainGameScreen::Opened() {
  SceneManager::Instance()->FadeCurtainOut();
  // The exchange also empties LastScreen, so a value of "Home" holds the partner's line back only
  // once.
  const bool greeted = std::exchange(HomeSceneController::Instance()->LastScreen, {}) == "Home";
  if (!greeted) partner->TapCharaSerifu();
}

void HomeMainGameScreen::CloseScreen(Callback<> hidden) {
  ResetScreen();
  partner->Close();
  SlideColumns(kColumnSlide);
  // The model goes only when the fade has ended, as it is still visible until then.
  FadeOut({this, [this, hidden] {
             partner->DestroyLive2D();
             hidden();
           }});
}

void HomeMainGameScreen::ResetScreen() {
  shortcuts->CloseWindows();
  partner->ResetScreen();
  SetHomeUiActive(true);
}

// Outwards is mirrored: 60 puts the left column at -60 and the right one at 60, and 0 is the place
// of rest.
void HomeMainGameScreen::PutColumns(float outwards) {
  left_ui->place.SetAnchoredX(-outwards);
  right_ui->place.SetAnchoredX(outwards);
}

void HomeMainGameScreen::SlideColumns(float outwards) {
  MoveToX(left_ui, -outwards, kFadeTime);
  MoveToX(right_ui, outwards, kFadeTime);
}

// ---- Hiding ----

void HomeMainGameScreen::SetHomeUiActive(bool active) {
  ui->SetActive(active);
  partner->SetHomeUiActive(active);
  HomeSceneController::Instance()->SetBGActive(active);
}

// The same switch for code that has no reference to the screen. It does nothing while there is no
// controller or no home screen.
void SetHomeUiActive(bool active) {
  const Ref<HomeSceneController> home = HomeSceneController::Instance();
  if (home && home->home_screen) home->home_screen->SetHomeUiActive(active);
}

void HomeMainGameScreen::HideAllUi() {
  if (!Util::IsTest()) return;
  Show(HomeNotice(Localized("HOME_MAIN_GAME_HIDE_ALL_UI_MESSAGE"), WinTitleBackColor::blue,
                  BackKey::DoesNothing));
  FadeAllUi(false);
}

void HomeMainGameScreen::ShowAllUi() { FadeAllUi(true); }

void HomeMainGameScreen::FadeAllUi(bool shown) {
  // Forgets a tap that is still waiting for its partner, so it can't count after the buttons have
  // been hidden anew.
  first_tap.Kill();
  otherTapArea->SetActive(!shown);
  expand_button->SetActive(shown);
  partner->SetCanShowSerifu(shown);

  const float alpha = shown ? 1 : 0;
  fade_ui_seq.Kill();
  // The group has to be active to be seen fading in. When it fades out, it is switched off only at
  // the end.
  fade_ui_canvas_group->Node().SetActive(true);
  fade_ui_seq =
      FadeTo(fade_ui_canvas_group, alpha, kHideTime).Then({this, [this, shown] {
                                                             fade_ui_canvas_group->Node().SetActive(shown);
                                                           }});
  HomeSceneController::Instance()->bars->FadeMainUi(alpha, kHideTime);
}

// The first tap starts a timer, and a second one before its end shows everything. With taps at 0,
// 1.5 and 2 on the timer's clock, the second starts a new wait and the third ends the hiding. A
// timer never started or killed must count as over, or a single tap would do.
void HomeMainGameScreen::CharacterOtherTap() {
  if (!first_tap.IsOver()) return ShowAllUi();
  first_tap = After(kDoubleTapTime, {this, [] {}}).InRealTime();
}

// ---- The partner's buttons ----

void HomeMainGameScreen::OpenChangeHomeKyara() { partner->OpenChangeHomeKyara(); }

void HomeMainGameScreen::ExpandHomeKyara() { partner->ExpandHomeKyara(); }

}  // namespace velumen
