/*
 * Runs the screen on which a rival's stage is picked, with two tabs of pages that turn in a ring.
 * InitTrainingStageSelect clears what was there, builds the pages from the mission data, starts
 * the countdown of the chance stage and opens a tab, and after that a tutorial or review if one is
 * due. ClickTab and Turn change initActualTab and centred, and ShowPage switches the pages to
 * match. The return record supplies the tab and stage to open with and is updated when a tab
 * opens.
 */
#include "game/mission/stages/TrainingStageSelectController.h"

#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "engine/values/Random.h"
#include "game/core/preferences/PPKeys.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/requests/ErrorManager.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/Names.h"
#include "game/data/ServerClock.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/home/MissionScreenName.h"
#include "game/data/player/missions/MissionSelectInfo.h"
#include "game/home/HomeSceneController.h"
#include "game/home/bars/HomeBars.h"
#include "game/minichara/cells/TutorialPlace.h"
#include "game/mission/MissionGuides.h"
#include "game/mission/stages/StageSelectController.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/resources/sound/AudioManager.h"
#include "game/ui/buttons/QxTabButton.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/dialogs/ErrorWinInfo.h"
#include "game/ui/notices/PopupManager.h"
#include "game/ui/tutorials/HelpWindow.h"
#include "game/ui/tutorials/MiniTutorialController.h"

namespace velumen {
namespace {

const Registered<TrainingStageSelectController> registered;

// Tabs count from 1, so the pages of a tab lie at pages[tab - 1]. That leaves 0 free to mean that
// no tab is shown.
constexpr int kMainStageTab = 1, kSpecialStageTab = 2;

void GreetAtStages() {
  constexpr int kWizards = 21, kElderTwin = 5;
  // Reading the flag also clears it, so the greeting is spoken once for each time the flag is set.
  if (!std::exchange(DataManager::homeScreenDisplayInfo().mission_top_voice_flag, false)) return;
  const int speaker = TutorialUtil::NeedKobetsuTutorial(KobetsuType::Mission)
                          ? kElderTwin
                          : Service<Random>().Range(1, kWizards + 1);
  AudioManager::Instance()->PlayVoice(Format("voice_{0}_kunren_stage_1", speaker));
}

}  // namespace

void TrainingStageSelectController::InitTrainingStageSelect(MissionStageId chanceStageId) {
  Node().SetActive(true);
  GreetAtStages();
  // Also puts initActualTab back to 0. Without that, ClickTab below would take a reopened tab for
  // the one already shown and return before it had chosen a page.
  DestroyPages();
  CreatePages(chanceStageId);
  const bool has_special = !pages[kSpecialStageTab - 1].empty();
  specialTabMaskObj->SetActive(!has_special);
  chanceStageObject->SetActive(chanceStageId != MissionStageId{});
  if (chanceStageId != MissionStageId{}) countdown = Start(CountDownChance(chanceStageId));
  // The recorded special tab counts only if it has pages now; otherwise the main tab opens. This
  // has to follow CreatePages, and the tutorial below relies on the tab and page set here.
  ClickTab(has_special && DataManager::homeScreenDisplayInfo().mission_actual_tab == kSpecialStageTab
               ? kSpecialStageTab
               : kMainStageTab);

  if (TutorialUtil::NeedKobetsuTutorial(KobetsuType::PreMission)) {
    OpenTutorial();
  } else if (TutorialUtil::NeedKobetsuTutorial(KobetsuType::Mission)) {
    Start(ReviewFirstBattle());
  }
}

// Notices that came with the home answer have opened while the server was asked for the chance stage.
Routine TrainingStageSelectController::ReviewFirstBattle() {
  co_await Until([popups = PopupManager::Instance()] { return !popups->PopUpShowing(); });
  Util::OpenHelpWindow(Util::HelpType::Mission, {this, &TrainingStageSelectController::AnnounceWhatOpened},
                       false);
}

void TrainingStageSelectController::CreatePages(MissionStageId chanceStageId) {
  const MissionSelectInfo& missions = DataManager::mission_select_info();
  for (const int tab : {kMainStageTab, kSpecialStageTab}) {
    const auto stages = tab == kMainStageTab ? missions.GetMainStages() : missions.GetSpecialStages();
    // Twelve main stages give pages of 5, 5 and 2, and seven special ones give 3, 3 and 1. An
    // empty list gives no page, so SetStage does not get an empty span.
    const std::size_t size = tab == kMainStageTab ? 5 : 3;
    for (std::size_t first = 0; first < stages.size(); first += size) {
      const auto page = pages[tab - 1].emplace_back(
          selectParentObject->AddChild(std::to_string(tab))->Add<StageSelectController>());
      page->SetStage(std::span(stages).subspan(first, std::min(size, stages.size() - first)), chanceStageId);
    }
  }
}

void TrainingStageSelectController::ClickTab(int tab) {
  // A tap on the open tab does nothing, nor does one on the special tab while it is empty. The
  // main tab opens even without pages.
  if (tab == initActualTab || (tab == kSpecialStageTab && pages[tab - 1].empty())) return;
  initActualTab = tab;
  for (int i = 0; i < std::ssize(tabButtons); ++i) {
    tabButtons[i]->SetTab(i + 1 == tab);
    stageBgImages[i]->SetActive(i + 1 == tab);
  }
  HomeScreenDisplayInfo& record = DataManager::homeScreenDisplayInfo();
  // The saved stage is taken out of the record, so it steers just the first tab opened after a
  // return. Later taps on a tab begin at page 0, as does a tab that lacks the saved stage.
  const MissionStageId saved{std::exchange(record.save_mission_id, 0)};
  const Pages& shown = pages[tab - 1];
  centred = 0;
  for (int i = 0; i < std::ssize(shown); ++i) {
    if (shown[i]->Has(saved)) centred = i;
  }
  ShowPage();
  for (const Ref<Object>& arrow : arrows) arrow->SetActive(shown.size() > 1);
  // Home leaves its curtain to this screen when it opens here.
  if (record.mission_screen_name == MissionScreenName::TrainingStageSelect)
    SceneManager::Instance()->FadeCurtainOut();
  // Written last, because the curtain test above needs the screen name that the record held before
  // this tab opened.
  record.SetMissionScreenName(MissionScreenName::TrainingStageSelect, tab);
}

// Adding count before the remainder keeps a step back from going negative: with three pages, page
// 0 turned by -1 gives (0 - 1 + 3) % 3 = 2. There must be at least one page, and the arrows are
// hidden unless there are two.
void TrainingStageSelectController::Turn(int by) {
  const int count = static_cast<int>(pages.at(initActualTab - 1).size());
  centred = (centred + by + count) % count;
  ShowPage();
}

// Goes through both tabs, not just the open one, so that the pages of the tab just left are
// switched off too.
void TrainingStageSelectController::ShowPage() {
  for (int tab = 1; const Pages& of_tab : pages) {
    for (int i = 0; i < std::ssize(of_tab); ++i)
      of_tab[i]->Node().SetActive(tab == initActualTab && i == centred);
    ++tab;
  }
}

Routine TrainingStageSelectController::CountDownChance(MissionStageId chanceStageId) {
  const DateTime end = DataManager::mission_select_info().rival_chance_expire_date;
  // The time left is worked out anew from the end date on each pass, so waits that run long do not
  // add up. If the end has already passed, the loop is skipped and the chance is hidden at once.
  for (TimeSpan left; (left = DataManager::GetTimeDifference(end)) > TimeSpan();) {
    chanceStageTimeText->SetText(Localized("HOME_GAME_MISSION_TRAIN_STAGE_CHANCE_TIME",
                                           DataManager::GetCountryName(KuniType(ToInt(chanceStageId))),
                                           left.Minutes(), left.Seconds()));
    co_await Seconds(1);
  }
  ResetChanceStage();
  chanceStageObject->SetActive(false);
}

// Hides the marks but leaves the countdown running; DestroyPages is what stops that.
void TrainingStageSelectController::ResetChanceStage() {
  for (const Pages& of_tab : pages) {
    for (const auto& page : of_tab) page->HideChanceTexts();
  }
}

void TrainingStageSelectController::DestroyPages() {
  // Left running, the countdown would go on writing its text and at its end would hide the marks
  // on whatever pages were built next.
  countdown.Stop();
  for (const Ref<Object>& page : selectParentObject->Children()) page->Destroy();
  pages = {};
  initActualTab = 0;
}

void TrainingStageSelectController::ResetTrainingStage() {
  DestroyPages();
  DataManager::homeScreenDisplayInfo().ResetMissionScreen();
}

void TrainingStageSelectController::OpenTutorial() {
  // With no stage to point at, the tutorial is dropped. A tab must be open here, since
  // initActualTab - 1 is used as an index.
  if (pages[initActualTab - 1].empty()) return DataManager::DestroyTutorialController();
  const auto line = [](int index) {
    return LocalizedGroup("HOME_GAME_MISSION_TRAIN_STAGE_TUTORIAL_SERIFU_{0}", index);
  };
  // The tutorial points at the first stage of the page in view, so ClickTab must have set centred
  // before.
  const Ref<Object> stage = pages[initActualTab - 1][centred]->FirstButton(),
                    parent = Node().Parent()->Parent();
  DataManager::InitTutorialController(kYoungerMissionGuide,
                                      {{.serifu = line(0), .mini_pos = {200, -470}},
                                       {.serifu = line(1)},
                                       {.serifu = line(2),
                                        .arrow_pos = PlaceBeside(*parent, stage, {0, -210}),
                                        .highlight_images = {stage},
                                        .restrict_tap_highlight = true}},
                                      parent);
}

// Both tutorial steps are ended before the first notice opens, so this does not hang on the
// player's answer to it. The second notice is opened from the callback of the first, and only if
// the wizards' house may be used.
void TrainingStageSelectController::AnnounceWhatOpened() {
  Util::Delete(PPKeys::NEW_USER_AND_MISSION_OSARAI_UNFINISHED);
  TutorialUtil::EndKobetsuTutorial(KobetsuType::Mission);
  TutorialUtil::EndKobetsuTutorial(KobetsuType::MissionOsaraiWindow);
  const auto tell = [](const char* text, Callback<> closed = {}) {
    ErrorManager::Instance()->InstanceWindow(
        QuietNotice(Localized("CONFIRM_TITLE"), Localized(text), std::move(closed)));
  };
  tell("HOME_GAME_MISSION_TRAIN_STAGE_PARTY_MINI_CHARA_RELEASE_MESSAGE",
       {this, [=] {
          if (!TutorialUtil::CanWizardsHouse()) return;
          // The home scene may not be there, so the button is enabled only if it is. The flag is
          // saved either way.
          if (const auto home = HomeSceneController::Instance()) home->bars->SetEnabledWizardsHouseButton();
          Util::SaveInt(PPKeys::WIZARDS_HOUSE_TEST_FLAG, 1);
          Util::Save();
          tell("HOME_GAME_MISSION_TRAIN_STAGE_MAGIC_HOUSE_RELEASE_MESSAGE");
        }});
}

}  // namespace velumen
