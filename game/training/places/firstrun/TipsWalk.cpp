/*
 * Walks through the first part of a free run to have each of its tips seen. The run is started on
 * the server, moved on to a choice and opened in the scene; one wait then plays it to its end,
 * since its condition also does the tapping.
 */
#include "game/core/endpoints/TrainingEndpoints.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/requests/ApiManager.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/training/workbench/SampleRun.h"
#include "game/ui/tutorials/MiniTutorialController.h"
#include "game/workbench/Stretch.h"

namespace velumen::Ikusei {
namespace {

/// The first free run's first part, with each line and slide of its tips, and her words at the awakening.
const Stretch tips({.name = "training-tips"}, [](Visit& visit) {
  constexpr ResinId kHouseGarden{23};
  bool is_open = false;
  Post(TrainingStartApi(kHouseGarden, 1, false, -1, "", {}, {}), {&visit, [&] { is_open = true; }});
  visit.WaitUntil("the run", [&] { return is_open; });
  SampleRun::SkipToChoice(8);
  // Removed before the scene loads, so that the tips count as not yet seen.
  Util::Delete(PPKeys::KOBETSU_TUTORIAL);
  SceneManager::Instance()->LoadScene("Ikusei");
  visit.WaitUntil("the scene", [] { return Visit::IsIn("Ikusei"); });

  visit.WaitUntil("her last words", [&] {
    if (MiniTutorialController::Instance() || player::CanTouch("next")) {
      // Seen before the tap below, which would take the slide away.
      visit.Pause(2);
      visit.See("tip");
    }
    if (!visit.TapAny({"next", "closeButton", "button2", "kakuseiButton", "okButton", "selectButton0",
                       "commuGoButton", "commuButton", "restButton"}))
      player::TapAt({0, 100});
    return player::CanTouch("kakuseiCharaWindowOKButton");
  });
  visit.Expect(!TutorialUtil::NeedKobetsuTutorial(KobetsuType::Ikusei), "the first free run is over");
});

}  // namespace
}  // namespace velumen::Ikusei
