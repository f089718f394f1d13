/*
 * Runs an entry into home as a chain: `OnStart` fetches the answer, `EndLoadAPI` steers the
 * tutorial and loads sheets, `EndLoad` picks between the training scene, the login story and
 * home's own screen, and `ShowWhatIsDue` opens what waits there. Several links may end the chain
 * by sending the player to another scene. What must outlast the scene lies in `DataManager`
 * records and in `kUnseenAtHome`, not in the component. An open training run has its own side
 * path, which in the first run leads on to a new one.
 */
#include "game/home/HomeEntry.h"

#include "engine/templates/Registered.h"
#include "game/core/endpoints/GachaEndpoints.h"
#include "game/core/endpoints/HomeApi.h"
#include "game/core/endpoints/TrainingEndpoints.h"
#include "game/core/requests/ApiManager.h"
#include "game/core/requests/ErrorManager.h"
#include "game/core/tutorial/TutorialRoute.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/core/words/ResourceNames.h"
#include "game/data/player/HomeAnswer.h"
#include "game/data/player/cards/MyCard.h"
#include "game/data/player/cards/MyCardLastCheckLevel.h"
#include "game/data/player/daily/LoginBonusInfo.h"
#include "game/data/player/daily/NewsInfo.h"
#include "game/data/player/daily/UnseenBonus.h"
#include "game/data/player/events/StampRallyInfo.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/home/MissionScreenName.h"
#include "game/data/player/shops/GachaInfo.h"
#include "game/data/player/stories/StoryToReadInfo.h"
#include "game/data/player/training/RunFiles.h"
#include "game/data/player/training/UserTrainingData.h"
#include "game/data/tables/training/ResinTable.h"
#include "game/home/Features.h"
#include "game/home/HomeDialogs.h"
#include "game/home/HomeSceneController.h"
#include "game/home/HomeSheets.h"
#include "game/home/bars/HomeBars.h"
#include "game/home/main/HomeBadges.h"
#include "game/home/main/HomeEntryChain.h"
#include "game/home/main/HomeMainGameScreen.h"
#include "game/home/main/HomePartner.h"
#include "game/home/main/HomeShortcuts.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/ui/dialogs/ErrorWindow.h"
#include "game/ui/notices/PopupManager.h"

namespace velumen {
namespace {

using namespace TutorialUtil;

const Registered<HomeEntry> registered;

constexpr char kStoryScene[] = "Story";
constexpr char kTrainingScene[] = "Ikusei";
constexpr ResinId kTutorialSpot{23}, kOldTutorialSpot{16};

/// Home has sent the player into the login story, and needs no new answer when he comes back.
bool& login_story_read() { return DataManager::Record<bool, struct LoginStoryRead>(); }

Ref<HomeSceneController> Home() { return HomeSceneController::Instance(); }

bool IsFirstTrainingRun() { return TutorialValue() == flag_ikusei; }

bool IsLoginBonusDue() { return DataManager::login_bonus_info().IsShowLoginBonus(); }

/// The player comes back from a story or a battle, into the list that he chose it from.
bool ScreenGoesOnByItself() {
  // The open screen and the record have to agree. When they do, `ShowWhatIsDue` leaves the curtain
  // and the news alone.
  const HomeScreenDisplayInfo& record = DataManager::homeScreenDisplayInfo();
  return (Home()->Shows("Story") && record.IsMoveStorySelect()) ||
         (Home()->Shows("Mission") && record.mission_screen_name == MissionScreenName::TrainingStageSelect);
}

void OfferStampRally() {
  ErrorWinInfo dialog = HomeNotice(Localized("HOME_SCENE_STAMP_COMPLETE_MESSAGE"));
  dialog.Button1SE = CommonSE::cancel;
  dialog.Button2Text = Localized("HOME_SCENE_STAMP_COMPLETE_GO_TO_STAMP_BUTTON");
  dialog.Button2Color = WinButtonColor::orange;
  dialog.Button2SE = CommonSE::enter;
  dialog.func2 = {Home(), [] {
                    // Cleared on going there, not on cancelling, so the question can come again at
                    // a later entry.
                    DataManager::stamp_rally_present_flag() = false;
                    Home()->OpenStampRallyWindow("Home", HomeStampWindow::kAnyPart,
                                                 /*forceReceivePage=*/true);
                  }};
  Show(dialog);
}

}  // namespace

// ---- The way in ----

void HomeEntry::OnStart() {
  // `exchange` comes first, so the mark is used up even when the last scene was another one; left
  // standing, it could make a later entry skip its request.
  const bool is_back =
      std::exchange(login_story_read(), false) && SceneManager::Instance()->lastScene == kStoryScene;
  if (is_back) return EndLoadAPI();
  Post(HomeApi(), {this, &HomeEntry::EndLoadAPI}, ErrorManager::Instance()->OrBackToTitle());
}

void HomeEntry::EndLoadAPI() {
  if (SteerForcedTutorial()) return;
  KeepLoginBonus();
  Home()->bars->ShowPlayer();
  DataManager::my_card_last_check_level().Load();
  const std::string background = Home()->bg_name_cache = HomeBackgroundName();
  LoadHomeSheets(background, {this, &HomeEntry::EndLoad});
}

bool HomeEntry::SteerForcedTutorial() {
  // Whoever left while the first run's results were up need not play it all again.
  constexpr int kAfterFirstRun = 60;
  // With the step still at the first run, a server status of 60 or more and no run open, the run
  // is finished: the step moves on to `flag_home2`, and `EndLoad` no longer starts training.
  if (IsFirstTrainingRun() && status().ServerForceTutorialStatus >= kAfterFirstRun &&
      !DataManager::user_training_data().IsIkusei()) {
    SetForceTutorialValue(flag_home2);
  }
  // Or whoever left while the first run was begun: it is open, and is played with its guide.
  if (IsPreparingFirstRun() && DataManager::user_training_data().IsIkusei())
    SetForceTutorialValue(flag_ikusei);
  const int step = TutorialValue();
  const bool has_cards = DataManager::my_card().GetCardCount() > 0;
  // `exchange` stands last so that the mark is set only when the draw is really made. It allows
  // one draw per component: the answer leads back here through `EndLoadAPI`, and if there were
  // still no cards, the draw would otherwise be posted again and again.
  if (step == flag_gacha_result && !has_cards && !std::exchange(has_drawn, true)) {
    const GachaId draw{tutorial_gacha};
    const std::span<const GachaInfo::Info> buttons = DataManager::gacha_info().GetGachaButton(draw);
    Post(TutorialGachaRollApi(buttons.empty() ? GachaButtonId{} : buttons.front().id, draw,
                              /*return_result=*/true),
         {this, &HomeEntry::EndLoadAPI}, ErrorManager::Instance()->OrBackToTitle());
    return true;
  }
  const bool can_show_draw = !DataManager::gacha_info().result.empty();
  // Two cases: the cards are there although the step still says the draw is to come, or the result
  // is due and none is held. A draw that has its result falls through, and home opens to show it.
  const bool draw_is_over =
      (step == flag_gacha && has_cards) || (step == flag_gacha_result && !can_show_draw);
  if (!draw_is_over) return false;
  SetForceTutorialValue(flag_movie);
  LoadNextTutorial();
  return true;
}

void HomeEntry::EndLoad() {
  // The first run passes home by. If it can't be resumed, `CheckIkuseiData` leads through
  // `DeleteIkuFukkiData` to `RestartTutorialIkusei`, at once or after the server has answered the
  // stop, and the training scene loads from there.
  if (IsFirstTrainingRun()) {
    if (CheckIkuseiData()) Home()->LoadOtherScene(kTrainingScene);  // else a new run is on its way
    return;
  }
  if (StartLoginStory()) return;

  Home()->SetBackGround(std::string(Home()->HomeBGName()));
  CheckIkuseiData();
  // Must come before `SetUpGameScreen`: the bonus belongs to the main screen, so a remembered
  // place in another screen is dropped.
  if (IsLoginBonusDue()) DataManager::homeScreenDisplayInfo().ResetScreenName();
  Home()->SetUpGameScreen();
  ShowWhatIsDue();
}

bool HomeEntry::StartLoginStory() {
  const LoginBonusInfo& bonus = DataManager::login_bonus_info();
  if (!TutorialEnd() || bonus.HasReadLoginStory()) return false;
  login_story_read() = true;
  const int id = bonus.GetLoginStoryId();
  DataManager::story_to_read() = StoryToReadInfo(
      StoryType::LoginStory, id, Util::Named(Util::login_story_script, id), /*is_voice=*/true);
  Home()->LoadOtherScene(kStoryScene);
  // Coming back asks for no new answer, so `EndLoad` meets this same record again; without the
  // mark it would start the story a second time.
  bonus.SetLoginStoryRead();
  return true;
}

// ---- What is due ----

void HomeEntry::KeepLoginBonus() {
  if (!TutorialEnd()) return;
  // A due bonus is stored as the server's raw JSON until `AfterLoginBonus` forgets it. If the
  // player left before that, a later answer without a bonus finds it here, and the record is built
  // from it anew.
  if (IsLoginBonusDue()) {
    if (const Json* told = DataManager::home_answer().Find("login_bonus")) kUnseenAtHome.Keep(*told);
  } else if (const std::optional<Json> told = kUnseenAtHome.Take()) {
    DataManager::login_bonus_info() = LoginBonusInfo(*told);
  }
}

void HomeEntry::ShowWhatIsDue() {
  if (TutorialEnd() && IsLoginBonusDue() && DataManager::login_bonus_info().HasBonus()) {
    Home()->LastScreen = "Home";
    login_bonus = Instantiate<HomeLoginBonus>(HomeLoginBonus::kTemplate, Home()->ScreenRect);
    return login_bonus->LoginBonusInit();
  }
  if (TutorialEnd()) PopupManager::Instance()->PushPopup();
  if (ScreenGoesOnByItself()) return;
  Start(ShowNewsAndStamps(/*after_login_bonus=*/false));
  // The main screen opens the curtain itself, once the partner stands.
  if (!Home()->Shows("Home")) Start(OpenCurtainOnScreen());
}

/// Or the player would first see home's background without anything on it.
Routine HomeEntry::OpenCurtainOnScreen() {
  constexpr double kLongestWait = 3;
  co_await FirstOf(Until([] { return Home()->State() == HomeSceneController::ScreenState::Ready; }),
                   Seconds(kLongestWait));
  SceneManager::Instance()->FadeCurtainOut();
}

void HomeEntry::AfterLoginBonus() {
  // Not earlier: if the program ends during the bonus, `KeepLoginBonus` can bring it back.
  kUnseenAtHome.Forget();
  PopupManager::Instance()->PushPopup();
  Start(ShowNewsAndStamps(/*after_login_bonus=*/true));
  Home()->home_screen->partner->AddVoiceType(VoiceType::home_login);
}

// Each is read by itself: the notices, the main screen's messages, the news, the question about the stamps.
Routine HomeEntry::ShowNewsAndStamps(bool after_login_bonus) {
  const Ref<HomeMainGameScreen> screen = Home()->home_screen;
  const auto all_is_read = [screen] {  // the messages begin once the screen stands
    return Home()->State() == HomeSceneController::ScreenState::Ready && screen->entry_chain->IsOver() &&
           !PopupManager::Instance()->PopUpShowing() && ErrorWindow::All().empty() &&
           screen->winParent->ChildCount() == 0;
  };
  co_await Until(all_is_read);
  const auto is_news_due = [&] {
    return after_login_bonus || (TutorialEnd() && DataManager::news_info().HasNewNews());
  };
  // The player may have changed screens during the wait. After a login bonus the news opens
  // whether or not any is new.
  if (Home()->Shows("Home") && is_news_due())
    screen->shortcuts->OpenNews(after_login_bonus, after_login_bonus, 0);
  // The news window hangs under `winParent`, so the same condition now waits for it to be closed;
  // if none was opened, it passes as soon as it holds.
  co_await Until(all_is_read);
  if (Home()->Shows("Home") && DataManager::stamp_rally_present_flag()) OfferStampRally();
}

// ---- A training run that was left open ----

bool HomeEntry::CheckIkuseiData() {
  const UserTrainingData& training = DataManager::user_training_data();
  if (!training.IsIkusei()) {
    DeleteIkuFukkiData();
    return false;
  }
  // In part 1 a run can be resumed without a save file; from part 2 on the device needs one that
  // passes the check.
  if (training.part_num == 1 || Ikusei::IkuseiUtil::CheckComeBackFile()) return true;
  // Without any file it was played on another device, and ends here without a word.
  if (Ikusei::IkuseiUtil::HasComeBackFile()) Ikusei::ShowUnreadableRunWindow();
  StopIkusei(false);
  return false;
}

void HomeEntry::StopIkusei(bool showMessage, Callback<> callback) {
  // The files go only after the server has accepted the stop. On a refusal they and the run stay,
  // so the run can still be resumed or given up later.
  const Callback<> stopped(this, [this, showMessage, callback] {
    DeleteIkuFukkiData();
    if (!showMessage) return;
    ErrorWinInfo dialog = HomeNotice(Localized("HOME_SCENE_IKUSEI_STOP_MESSAGE"), WinTitleBackColor::pink,
                                     BackKey::DoesNothing);
    dialog.func1 = callback;
    Show(dialog);
  });
  Post(TrainingStopApi(), stopped,
       IsFirstTrainingRun() ? ErrorManager::Instance()->OrBackToTitle() : Callback<>());
}

void HomeEntry::DeleteIkuFukkiData() {
  Ikusei::IkuseiUtil::DeleteSaveFile();
  if (Home()->home_screen) Home()->home_screen->badges->RefreshIkuseiChuuIcon();
  // In the first run, clearing away the old run is what starts the new one, so a call does more
  // than delete files.
  if (IsFirstTrainingRun()) RestartTutorialIkusei();
}

void HomeEntry::RestartTutorialIkusei() {
  const ResinTable& spots = DataManager::resin_table();
  const bool is_open = spots.IsStartReleaseResin(kTutorialSpot) && !spots.IsEndReleaseResin(kTutorialSpot);
  Post(TrainingStartApi(is_open ? kTutorialSpot : kOldTutorialSpot, /*party_num=*/1, /*is_friend=*/false,
                        /*self_card_id=*/-1, "", {}, ItemID{-1}),
       {this, [] { Home()->LoadOtherScene(kTrainingScene); }}, ErrorManager::Instance()->OrBackToTitle());
}

}  // namespace velumen
