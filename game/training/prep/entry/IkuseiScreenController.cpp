/*
 * Leads the player through three windows under one parent, for the main card, the map of spots and
 * the party, and opens the dialogs about a run that is still open. IkuseiScInit() picks the first
 * window; from then on the callbacks handed to each window bring control back here to open the
 * next. The map is only hidden, while the other two windows are destroyed, after which their
 * references test as empty. The guards in the opening methods depend on that.
 */
#include "game/training/prep/entry/IkuseiScreenController.h"

#include "engine/objects/Object.h"
#include "engine/templates/Registered.h"
#include "engine/templates/Template.h"
#include "engine/values/Format.h"
#include "engine/values/Random.h"
#include "game/cards/data/PartyIkuseiDataManager.h"
#include "game/core/requests/ErrorManager.h"
#include "game/core/tutorial/TutorialRoute.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/KuniType.h"
#include "game/data/Names.h"
#include "game/data/PartyScreenManager.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/training/UserTrainingData.h"
#include "game/home/HomeEntry.h"
#include "game/home/HomeSceneController.h"
#include "game/home/bars/HomeBars.h"
#include "game/resources/language/LocalizeTextDic.h"
#include "game/resources/language/Localized.h"
#include "game/resources/sound/AudioManager.h"
#include "game/training/prep/entry/TrainingEntryTutorials.h"
#include "game/training/prep/party/IkuseiPartyEditWindows.h"
#include "game/training/prep/party/ScenarioCardSelectWindow.h"
#include "game/training/prep/spots/ResinSelectWindow.h"
#include "game/training/prep/spots/Spots.h"
#include "game/ui/dialogs/ErrorWinInfo.h"
#include "game/ui/tutorials/MiniTutorialController.h"

namespace velumen {
namespace {

const Registered<IkuseiScreenController> registered;

/// Which of its greetings each character has for the choice of the card, from character 1 on.
constexpr int kScenarioGreetings[] = {3, 1, 2, 1, 1, 1, 1, 1, 2, 1, 3, 1, 1, 2, 1, 2, 2, 3, 1, 1, 3};

// Both guided ways hold the player here, so the back callbacks of the card window and of the map
// ask this first.
bool MayGoBack() { return !TutorialUtil::IsPreparingFirstRun() && !IsTrainingTutorialDue(); }

void LockBars(bool locked) {
  HomeSceneController::Instance()->bars->SetActiveUpUiCurtain(locked);
  HomeSceneController::Instance()->bars->SetActiveDownUiCurtain(locked);
}

}  // namespace

Ref<TrainingEntryTutorials> IkuseiScreenController::Tutorials() const {
  return Node().Find<TrainingEntryTutorials>();
}

void IkuseiScreenController::IkuseiScInit() {
  PartyScreenManager::Instance()->InitPartyIkuseiScreenData();
  // The mark is read and cleared in one go, so it leads to the map only once. With no open run,
  // the next entry starts at the main card again.
  const bool is_back = std::exchange(DataManager::homeScreenDisplayInfo().isBeforeScreenIkusei, false);
  if (is_back || DataManager::user_training_data().IsIkusei()) {
    OpenResinView();
    PlayResinSelectVoice();
  } else {
    OpenScenarioCardView({});
    PlayScenarioSelectVoice();
  }
  if (IsTrainingTutorialDue()) LockBars(true);
}

void IkuseiScreenController::Close() {
  for (const Ref<Object>& child : win_parent->Children()) child->Destroy();
  Tutorials()->HideNotice();
  LockBars(false);
}

// ---- The three views ----

void IkuseiScreenController::OpenScenarioCardView(Callback<> openCallback) {
  // A second call while the window stands does nothing, and its openCallback is dropped without
  // being run.
  if (scenarioCardSelectWindow) return;
  IkuData().InitTrainingPartyEditView();
  IkuData().OpenScenarioSelectWindow();
  scenarioCardSelectWindow = Instantiate<ScenarioCardSelectWindow>(win_parent);
  scenarioCardSelectWindow->Init({this,
                                  [this] {
                                    scenarioCardSelectWindow->Node().Destroy();
                                    OpenResinView();
                                    PlayResinSelectVoice();
                                    Tutorials()->HideNotice();
                                  }},
                                 {this, [] {
                                    if (MayGoBack()) HomeSceneController::Instance()->ChangeScreen("Home");
                                  }});
  scenarioCardSelectWindow->Open(std::move(openCallback));
  Tutorials()->CheckScenarioCardSelectTutorial(scenarioCardSelectWindow);
}

void IkuseiScreenController::OpenResinView() {
  // A hidden map still has its callbacks, so it is only switched on and reopened. Returning here
  // keeps a second map from being made and leaves the forced tour at its step.
  if (resinSelectWindow) {
    resinSelectWindow->Node().SetActive(true);
    return resinSelectWindow->ReOpenSpot();
  }
  resinSelectWindow = Instantiate<ResinSelectWindow>(win_parent);
  resinSelectWindow->Init({.openPartnerScreen = {this, &IkuseiScreenController::OpenPartnerWindow},
                           .backScreen = {this, &IkuseiScreenController::LeaveResinView},
                           .finishSpotAnimCallback = {this,
                                                      [this] {
                                                        // The spot animation may end when the party window
                                                        // is already there. The map's tutorial would then
                                                        // start over the wrong window, so it is left out.
                                                        if (!cardEditWindow)
                                                          Tutorials()->CheckResinSelectTutorial(
                                                              resinSelectWindow);
                                                      }},
                           .askAboutOpenRun = {this, &IkuseiScreenController::IkuCancelWin}});
  // On the forced way the card tutorial ends with a step that waits for the map. This moves the
  // tour past it once the map has been made.
  if (const auto tutorial = MiniTutorialController::Instance();
      tutorial && TutorialUtil::IsPreparingFirstRun())
    tutorial->SkipToNextPass();
}

// With a run still open there is no card to choose, so the way back leads home. Otherwise the card
// window opens over the map, and the map is hidden only by the callback that follows the opening;
// until then it stays active underneath.
void IkuseiScreenController::LeaveResinView() {
  if (!MayGoBack()) return;
  if (DataManager::user_training_data().IsIkusei())
    return HomeSceneController::Instance()->ChangeScreen("Home");
  OpenScenarioCardView({this, &IkuseiScreenController::CloseResinView});
}

void IkuseiScreenController::CloseResinView() { resinSelectWindow->Node().SetActive(false); }

void IkuseiScreenController::OpenPartnerWindow(ResinId resinId) {
  if (cardEditWindow) return;
  IkuData().InitTrainingPartyEditView();
  IkuData().OpenPartyEditWindow();
  // The spot is set after the party data has been initialised, and both come before the window is
  // made, so that it starts from finished data.
  IkuData().SetResinId(ToInt(resinId));
  Tutorials()->PrepareParty();
  cardEditWindow = Instantiate<IkuseiPartyEditWindowOnIkuseiScreen>(win_parent);
  cardEditWindow->Init({this,
                        [this] {
                          if (cardEditWindow) cardEditWindow->Node().Destroy();
                          OpenResinView();
                        }},
                       {Tutorials(), &TrainingEntryTutorials::CheckKobetsuTutorialPhase});
  // Controls are lifted only once the window has stopped zooming.
  cardEditWindow->Open({this, [this] {
                          CloseResinView();
                          Tutorials()->CheckPartySelectTutorial(cardEditWindow);
                        }});
}

// ---- Voices ----

void IkuseiScreenController::PlayScenarioSelectVoice() {
  // Characters count from 1 and the table from 0, so it covers 1 to 21; other values stay silent.
  // For character 11 the entry at index 10 is 3: a draw of 0 plays voice_11_59_3, any other draw
  // ikusei_start_voice_11_2.
  const int chara = ToInt(Spots::ScenarioChara());
  if (TutorialUtil::IsPreparingFirstRun() || chara < 1 || chara > std::ssize(kScenarioGreetings)) return;
  playScenarioAudioSource = AudioManager::Instance()->PlayVoice(
      Service<Random>().Range(0, 2) == 0 ? Format("voice_{0}_59_{1}", chara, kScenarioGreetings[chara - 1])
                                         : Format("ikusei_start_voice_{0}_2", chara));
}

void IkuseiScreenController::PlayResinSelectVoice() {
  constexpr int kTutorialSpeaker = 3;
  if (TutorialUtil::IsPreparingFirstRun()) return;
  // Cuts off the card window's greeting if it still sounds, so that two voices do not overlap.
  AudioManager::Instance()->StopAudio(playScenarioAudioSource, 0);
  const int chara = TutorialUtil::NeedKobetsuTutorial(KobetsuType::Ikusei) ? kTutorialSpeaker
                                                                           : ToInt(Spots::ScenarioChara());
  if (chara > 0) AudioManager::Instance()->PlayVoice(Format("voice_{0}_resin_select", chara));
  DataManager::homeScreenDisplayInfo().mission_top_voice_flag = false;
}

// ---- A run that is still open ----

void IkuseiScreenController::IkuCancelWin() {
  const Ref<HomeSceneController> home = HomeSceneController::Instance();
  if (!home->entry->CheckIkuseiData()) return log::Error("IkuCancelWin() no display window");
  const Spots::Spot& spot = Spots::Of(DataManager::user_training_data().resin_id);
  const std::string country =
      spot.country == KuniType::none ? "" : "「" + DataManager::GetCountryName(spot.country) + "」";
  ErrorManager::Instance()->InstanceWindow({
      .func1 = {home, [home] { home->LoadOtherScene("Ikusei"); }},
      .func3 = {this, &IkuseiScreenController::OpenStopIkuWin},
      .Button1Text = Localized("HOME_GAME_IKUSEI_CANCEL_IKUSEI_CONFIRM_BUTTON"),
      .Button2Text = LocalizeTextDic::CANCEL_BUTTON(),
      .Button3Text = "OK",
      .Button1Color = WinButtonColor::pink,
      .Button3Color = WinButtonColor::orange,
      .wintext =
          Localized("HOME_GAME_IKUSEI_CANCEL_IKUSEI_CONFIRM_MESSAGE", country + "「" + spot.name + "」\n\n"),
      .titleText = Localized("HOME_GAME_IKUSEI_CANCEL_IKUSEI_CONFIRM_TITLE"),
  });
}

void IkuseiScreenController::OpenStopIkuWin() {
  // Handed to StopIkusei() for the way on after the run. The map is destroyed this time, not
  // hidden as in LeaveResinView(), so OpenResinView() has to build a new one instead of waking the
  // old. It goes only once the card window has opened.
  const Callback<> begin_anew{
      this, [this] { OpenScenarioCardView({this, [this] { resinSelectWindow->Node().Destroy(); }}); }};
  ErrorManager::Instance()->InstanceWindow({
      .func1 = {this, &IkuseiScreenController::IkuCancelWin},
      .func2 = {this, [begin_anew] { HomeSceneController::Instance()->entry->StopIkusei(true, begin_anew); }},
      .Button1Text = LocalizeTextDic::CANCEL_BUTTON(),
      .Button2Text = Localized("HOME_GAME_IKUSEI_STOP_IKUSEI_CONFIRM_BUTTON"),
      .Button2Color = WinButtonColor::orange,
      .wintext = Localized("HOME_GAME_IKUSEI_STOP_IKUSEI_CONFIRM_MESSAGE"),
      .titleText = Localized("HOME_GAME_IKUSEI_STOP_IKUSEI_CONFIRM_TITLE"),
  });
}

}  // namespace velumen
