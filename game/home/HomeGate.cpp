/*
 * Decides which home screen a wish may open. The wished name is first looked up in the table of
 * screens, and four of the names then pass a check of their own. A check that refuses starts its
 * own dialog, guide or window as a side effect, so asking is not free: it should happen once per
 * wish. The checks reach the main screen through the scene controller, which must therefore have
 * set `home_screen` before the first question.
 */
#include "game/home/HomeGate.h"

#include "engine/base/Log.h"
#include "game/core/endpoints/TrainingEndpoints.h"
#include "game/core/requests/ApiManager.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/player/ReleaseFlags.h"
#include "game/data/player/cards/MyMini.h"
#include "game/data/player/events/EventInfo.h"
#include "game/data/player/training/UserTrainingData.h"
#include "game/home/HomeDialogs.h"
#include "game/home/HomeSceneController.h"
#include "game/home/HomeScreens.h"
#include "game/home/main/HomeEventStart.h"
#include "game/home/main/HomeMainGameScreen.h"
#include "game/home/main/HomeTutorials.h"
#include "game/resources/language/Localized.h"
#include "game/ui/dialogs/ReleaseConditionWin.h"

namespace velumen {
namespace {

using enum KobetsuType;
using TutorialUtil::NeedKobetsuTutorial;

constexpr int kMinisForFirstMission = 10;

Ref<HomeMainGameScreen> MainScreen() { return HomeSceneController::Instance()->home_screen; }

void OpenKobetsuTpNotEnough() {
  ErrorWinInfo dialog =
      HomeNotice(Localized("HOME_SCENE_IKUSEI_TUTORIAL_TP_NOT_ENOUGH_MESSAGE"), WinTitleBackColor::pink);
  dialog.Button1SE = CommonSE::cancel;
  Show(dialog);
}

/// Before the first free run the player learns to grow a card, and then to choose a spot.
bool CanTrain() {
  // With the `Ikusei` tutorial behind him the player passes at once; none of the steps below
  // counts any more.
  if (!NeedKobetsuTutorial(Ikusei)) return true;
  const Ref<HomeTutorials> tutorials = MainScreen()->tutorials;
  // Too little TP stops the player only while `IsIkusei` is false. It is tested before the steps,
  // so no request goes out for a run that could not be paid.
  if (DataManager::main_info().tp < TutorialUtil::Ikusei_Kobetsu_Need_TP &&
      !DataManager::user_training_data().IsIkusei()) {
    OpenKobetsuTpNotEnough();
  } else if (NeedKobetsuTutorial(PreCardSeichou)) {
    // The step is ended in the callback of the request. From then on a further call goes to the
    // branch below, which repeats the guide without posting again.
    Post(TutorialIkuseiStart(), {tutorials, [tutorials] {
                                   TutorialUtil::EndKobetsuTutorial(PreCardSeichou);
                                   tutorials->SetPreCardGrowKobetsuTutorialPass();
                                 }});
  } else if (NeedKobetsuTutorial(CardSeichou)) {
    tutorials->SetPreCardGrowKobetsuTutorialPass();
  } else if (!NeedKobetsuTutorial(IkuseiSpot) ||
             std::exchange(TutorialUtil::status().ClickKobetsuTutorialIkuseiButton, false)) {
    // The flag is used up by the test, so one press in the guide lets the player through once. It
    // is left alone when `IkuseiSpot` is no longer needed, since the first half has decided by
    // then.
    return true;
  } else {
    tutorials->OpenIkuseiSpotKobetsuTutorial();
  }
  return false;
}

bool CanEnterHouse() {
  if (TutorialUtil::CanWizardsHouse()) return true;
  if (DataManager::wizards_house_open_flag()) {
    ReleaseConditionWin::OpenMagicalHouseConfirmWin();
  } else {
    Show(HomeNotice(Localized("HOME_SCENE_MAGIC_HOUSE_NOT_OPENED_MESSAGE"), WinTitleBackColor::blue,
                    BackKey::DoesNothing));
  }
  return false;
}

void TellOfEvent(const char* title_key, std::string text) {
  ErrorWinInfo dialog = HomeNotice(std::move(text));
  dialog.titleText = Localized(title_key);
  Show(dialog);
}

// Names the tutorials that the event dialog asks for. The text stays empty if neither is open,
// which can happen when `CanEventScreen` refuses for another reason.
std::string TutorialsBeforeEvents() {
  const bool training = NeedKobetsuTutorial(Ikusei), mission = NeedKobetsuTutorial(Mission);
  if (training && mission) return Localized("HOME_SCENE_BOTH_TUTORIAL_MESSAGE");
  if (training) return Localized("HOME_SCENE_IKUSEI_TUTORIAL_MESSAGE");
  return mission ? Localized("HOME_SCENE_MISSION_TUTORIAL_MESSAGE") : "";
}

bool CanEventScreen() {
  const EventInfo& events = DataManager::event_info_list();
  if (!events.IsEvent()) {
    log::Warning("the event screen was asked for, and there is no event");
  } else if (!TutorialUtil::TutorialEnd() || NeedKobetsuTutorial(PreMission) || NeedKobetsuTutorial(Ikusei)) {
    TellOfEvent("HOME_SCENE_JOIN_EVENT_WARNING_TITLE",
                Localized("HOME_SCENE_JOIN_EVENT_WARNING_MESSAGE", TutorialsBeforeEvents()));
  } else if (!events.NeedsReplayChoice()) {
    // Only here does the event screen open. An event that needs the replay choice gets past
    // neither branch below: it is over, or the window for choosing opens in place of the screen.
    return true;
  } else if (events.IsEndEvent()) {
    TellOfEvent("HOME_SCENE_EVENT_END_TITLE", Localized("HOME_SCENE_EVENT_END_MESSAGE"));
  } else {
    MainScreen()->homeEventStart->OpenMultipleReplayEventWindow();
  }
  return false;
}

bool IsTooEarlyForMissions() {
  // With nine characters and `PreMission` still open this is true; the tenth makes it false.
  return NeedKobetsuTutorial(PreMission) && DataManager::my_mini().GetCardCount() < kMinisForFirstMission;
}

}  // namespace

std::optional<std::string_view> GetCanOpenScreenByName(std::string_view screenName) {
  const HomeScreenKind kind = HomeScreenNamed(screenName);
  // The one check that sends the player elsewhere instead of refusing: from another screen he is
  // brought to the main one.
  if (kind.name == "Mission" && IsTooEarlyForMissions()) return "Home";
  if (kind.name == "Ikusei" && !CanTrain()) return std::nullopt;
  if (kind.name == "MagicalHouse" && !CanEnterHouse()) return std::nullopt;
  if (kind.name == "Event" && !CanEventScreen()) return std::nullopt;
  // The name comes from the table, not from the argument. An unknown name thus becomes "Home", and
  // the view stays valid after the caller's string is gone.
  return kind.name;
}

}  // namespace velumen
