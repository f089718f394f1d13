/*
 * Hosts the missions' contents inside a home screen. They are instantiated once in InitScreen and
 * then reused: each opening points them at the part named in the shared display record, and each
 * closing resets them.
 */
#include "game/home/frames/MissionGameScreen.h"

#include "engine/objects/Object.h"
#include "engine/templates/Registered.h"
#include "engine/templates/Template.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/home/MissionScreenName.h"
#include "game/ui/notices/PopupManager.h"

namespace velumen {
namespace {

const Registered<MissionGameScreen> registered;

MissionScreenName WantedPart() { return DataManager::homeScreenDisplayInfo().mission_screen_name; }

}  // namespace

void MissionGameScreen::InitScreen() {
  mission_screen_controller = Instantiate<MissionScreenContent>(MissionScreenContent::kTemplate, &Node());
  mission_screen_controller->SetActualScreen(WantedPart());
}

void MissionGameScreen::OpenScreen(Callback<> shown) {
  FadeIn(std::move(shown));
  // Set again at each opening, since the record may name another part than it did in InitScreen.
  mission_screen_controller->SetActualScreen(WantedPart());
  mission_screen_controller->InitMissionScreen();
  mission_screen_controller->Node().SetActive(true);
  // Rank packs are offered only after the tutorial, so that their popup does not cut into it.
  if (TutorialUtil::TutorialEnd()) Start(OfferRankPacks());
}

Task MissionGameScreen::OfferRankPacks() { co_await PopupManager::Instance()->ShowRankUpNotification(); }

void MissionGameScreen::CloseScreen(Callback<> hidden) {
  mission_screen_controller->ResetWindows();
  FadeOut({this, [this, hidden] {
             // Waits for the end of the fade, so that the contents do not change while still in
             // sight.
             mission_screen_controller->ResetScreen();
             hidden();
           }});
}

}  // namespace velumen
