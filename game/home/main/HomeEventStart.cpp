/*
 * Shows the event button on the home screen with the picture of the current event, or hides it
 * when there is none. Init decides both; Refresh, run at each opening, changes the picture only
 * when the chosen replay has changed, and sets the mark beside it.
 */
#include "game/home/main/HomeEventStart.h"

#include "engine/draw/Image.h"
#include "engine/templates/Registered.h"
#include "game/core/words/ResourceNames.h"
#include "game/data/player/events/EventInfo.h"
#include "game/home/Features.h"
#include "game/home/HomeSceneController.h"
#include "game/resources/content/ShowPicture.h"

namespace velumen {
namespace {

const Registered<HomeEventStart> registered;

constexpr int MULTIPLE_REPLAY_EVENT_ICON_ID = 20000;

}  // namespace

void HomeEventStart::Init() {
  const EventInfo& events = DataManager::event_info_list();
  Node().SetActive(events.IsEvent());
  if (!events.IsEvent()) return;
  ShowIcon(events.NeedsReplayChoice() ? MULTIPLE_REPLAY_EVENT_ICON_ID : ToInt(events.GetEventId()));
}

void HomeEventStart::Refresh() {
  const EventInfo& events = DataManager::event_info_list();
  const MultipleReplayEventId chosen = events.GetMultipleReplayId();
  // The member starts value-initialised, so while the chosen id equals that default the picture
  // from Init stays. The exchange stores the new id and compares the old one in one step.
  if (std::exchange(multipleReplayEventId, chosen) != chosen) {
    ShowIcon(events.NeedsReplayChoice() ? MULTIPLE_REPLAY_EVENT_ICON_ID : ToInt(events.GetReplayEventId()));
  }
  bikkuri->SetActive(events.HaveEndExploreSlot());
}

void HomeEventStart::ShowIcon(int number) {
  ShowPicture(Node().Find<Image>(), Util::Named(Util::event_home_button, number), PictureSize::Native);
}

void HomeEventStart::OpenEventScreen() { HomeSceneController::Instance()->ChangeScreen("Event"); }

void HomeEventStart::OpenMultipleReplayEventWindow() { OpenHomeWindow("ReprintEventWindow", windowParent); }

}  // namespace velumen
