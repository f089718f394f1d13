/*
 * Runs the guided tours that start on the main screen, each a list of steps given to the tutorial
 * controller. PlayWhatIsDue picks one by the tutorial value and the status flags when the screen
 * opens. The forced tour has two parts here: the first leads to the training button, the second
 * explains the bar and goes on inside the task window, where AddTutorialPass appends its end. Two
 * further tours lead to the party screen and back to training.
 */
#include "game/home/main/HomeTutorials.h"

#include "engine/draw/Screen.h"
#include "engine/templates/Registered.h"
#include "game/core/start/Analytics.h"
#include "game/core/tutorial/TutorialRoute.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/home/HomeDialogs.h"
#include "game/home/HomeSceneController.h"
#include "game/home/bars/HomeBars.h"
#include "game/home/bars/HomeScreenButton.h"
#include "game/resources/language/Localized.h"
#include "game/ui/tutorials/HelpWindow.h"
#include "game/ui/tutorials/MiniTutorialController.h"

namespace velumen {
namespace {

using namespace TutorialUtil;
using Pass = MiniTutorialController::Info;

const Registered<HomeTutorials> registered;

constexpr MissionCharaId kGuide{24}, kGrowthGuide{44};
constexpr Vec2 kGuideInTheMiddle{-138.8f, 0};
/// From a button's edge to the middle of the arrow.
constexpr float kArrowGap = 48;

std::string GetSerifu(int line) { return LocalizedGroup("HOME_MAIN_GAME_TUTORIAL_SERIFU_{0}", line); }

Ref<Object> BarButtonOf(BarButton button) {
  return &HomeSceneController::Instance()->bars->Button(button)->Node();
}

/// The step with that button lifted, and the arrow pointing at it from above (`down`) or from below.
Pass PointingAt(const Ref<Object>& button, PosRef direction, Pass step) {
  // Measured now, so the button must stand at its place of rest. If its upper edge is at 100, an
  // arrow pointing down is put at 148; if its lower edge is at 100, one pointing up is put at 52.
  const Rect bounds = ScreenBounds(*button);
  step.arrow_pos = {bounds.Centre().x,
                    direction == PosRef::down ? bounds.max.y + kArrowGap : bounds.min.y - kArrowGap};
  step.arrow_pos_ref = direction;
  step.highlight_images = {button};
  step.return_all_images = true;
  return step;
}

}  // namespace

Ref<Object> HomeTutorials::Stage() const { return Node().Parent(); }

void HomeTutorials::PlayWhatIsDue() {
  if (TutorialValue() == flag_home1) OpenHomeTutorial2();
  if (TutorialValue() == flag_home2) {
    // The tour begins as the callback of the help window, which has no close button here.
    Util::OpenHelpWindow(Util::HelpType::Tutorial, {this, &HomeTutorials::OpenHomeTutorial3},
                         /*close_button_active=*/false);
  }
  // Three things must hold: the card tour was begun from here, it is no longer needed, and the one
  // for the training spot still is. Until then the flag stays set and is tried again at the next
  // opening.
  if (status().DoingCardSeichouKobetsuTutorial && !NeedKobetsuTutorial(KobetsuType::CardSeichou) &&
      NeedKobetsuTutorial(KobetsuType::IkuseiSpot)) {
    OpenIkuseiSpotKobetsuTutorial();
  }
}

// ---- The forced tutorial ----

void HomeTutorials::OpenHomeTutorial2() {
  DataManager::InitTutorialController(
      kGuide,
      {{.serifu = GetSerifu(0), .mini_pos = kGuideInTheMiddle},
       PointingAt(ikusei_button, PosRef::down, {.serifu = GetSerifu(1), .restrict_tap_highlight = true})},
      Stage());
}

void HomeTutorials::OnTrainingButton() {
  const Ref<HomeSceneController> home = HomeSceneController::Instance();
  // Outside the first part of the forced tour this is a plain change of screen. Within it, the
  // value moves on and the next tutorial is loaded instead.
  if (TutorialValue() != flag_home1) return home->ChangeScreen("Ikusei");
  SetForceTutorialValue(flag_ikusei_spot);
  LoadNextTutorial();
}

void HomeTutorials::OpenHomeTutorial3() {
  std::vector<Pass> steps = {{.serifu = GetSerifu(2), .mini_pos = kGuideInTheMiddle}};
  int line = 3;
  for (const BarButton button :
       {BarButton::Home, BarButton::Story, BarButton::Party, BarButton::Gacha, BarButton::Menu}) {
    steps.push_back(PointingAt(BarButtonOf(button), PosRef::down, {.serifu = GetSerifu(line++)}));
  }
  // The last step for now: the tour continues when the task window opens and calls
  // AddTutorialPass.
  steps.push_back(
      PointingAt(iraiButton, PosRef::up,
                 {.serifu = GetSerifu(8), .mini_pos = {-222, -438}, .restrict_tap_highlight = true}));
  DataManager::InitTutorialController(kGuide, std::move(steps), Stage());
}

void HomeTutorials::AddTutorialPass(const Ref<Object>& task_back_button) {
  const Ref<MiniTutorialController> tour = MiniTutorialController::Instance();
  if (!tour) return;
  tour->AddInfo({{.serifu = GetSerifu(9), .show_curtain = false, .return_all_images = true},
                 {.serifu = GetSerifu(10), .show_curtain = false, .animation = MiniKyaraAnimation::win}});
  // Its window is still zooming, so the arrow has its place by number.
  tour->AddInfo({{.arrow_pos = {-298, Service<Screen>().IsTall() ? 614.f : 474.f},
                  .highlight_images = {task_back_button},
                  .restrict_tap_highlight = true}});
  tour->AddInfo(
      {{.serifu = GetSerifu(11), .animation = MiniKyaraAnimation::win, .return_all_images = true},
       {.end_auto_next_pass = true, .destroy_callback = {this, &HomeTutorials::EndKyouseiTutorial}}});
  // Leaves the step that pointed at the task button. The new steps must be in the list by then, as
  // that one was its last.
  tour->SkipToNextPass();
}

void HomeTutorials::EndKyouseiTutorial() {
  // Set before the dialog is answered, so PlayWhatIsDue finds neither part of the forced tour due
  // any more.
  SetForceTutorialValue(tutorial_end_value);
  const Callback<> begin_anew(this, [] {
    Util::SendAppsflyerEvent(Util::AppsflyerEventName::tutorial_kyousei);
    HomeSceneController::Instance()->LoadOtherScene("Title");
  });
  Show(HomeGoOn(Localized("HOME_MAIN_GAME_TUTORIAL_COMPLETE_MESSAGE"), begin_anew, BackKey::DoesNothing));
}

// ---- On the way to the first free run ----

void HomeTutorials::SetPreCardGrowKobetsuTutorialPass() {
  status().DoingCardSeichouKobetsuTutorial = true;
  // The party screen's tutorial goes on with the curtain up, and takes the copy away.
  const Ref<Object> party = BarButtonOf(BarButton::Party);
  Ref<Object>& copy = HomeSceneController::Instance()->DupPartyButton;
  // The controller's slot holds one copy. An earlier one is destroyed before the slot is
  // overwritten, or it would remain on the bar with nothing here to remove it.
  if (copy) copy->Destroy();
  copy = Copy(*party, party->Parent());
  DataManager::InitTutorialController(
      kGrowthGuide,
      {{.serifu = GetSerifu(12), .mini_pos = {-222, -450}, .serifu_pos_ref = PosRef::up},
       {.serifu = GetSerifu(13)},
       PointingAt(copy, PosRef::down, {.serifu = GetSerifu(14), .restrict_tap_highlight = true})},
      Stage());
}

void HomeTutorials::OpenIkuseiSpotKobetsuTutorial() {
  // Cleared first, so the next opening of home doesn't start this tour again. The second flag
  // records that the training button is to be pressed as part of the tour.
  status().DoingCardSeichouKobetsuTutorial = false;
  status().ClickKobetsuTutorialIkuseiButton = true;
  DataManager::InitTutorialController(
      kGuide,
      {{.serifu = GetSerifu(15), .mini_pos = {125, -393}, .serifu_pos_ref = PosRef::up},
       PointingAt(
           ikusei_button, PosRef::down,
           {.serifu = GetSerifu(16), .animation = MiniKyaraAnimation::win, .restrict_tap_highlight = true}),
       {.return_all_images = true}},
      Stage());
}

}  // namespace velumen
