/*
 * Fills the window with the rewards of one old event and switches between that list and a web page
 * about its bonuses. Init builds the ladder for the run that the player would be on, marks what is
 * already owned, and starts on the point tab. The page is opened only when its tab is chosen.
 */
#include "game/event/rerun/ReprintEventRewardDetailWindow.h"

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "game/core/words/ResourceNames.h"
#include "game/data/player/events/EventInfo.h"
#include "game/data/tables/events/EventTables.h"
#include "game/event/pieces/EventPieces.h"
#include "game/event/rewards/EventAchievementRewardInfoController.h"
#include "game/resources/content/ShowPicture.h"
#include "game/ui/buttons/QxTabButton.h"
#include "game/ui/lists/CellList.h"
#include "game/ui/web/QxWebView.h"

namespace velumen {
namespace {

const Registered<ReprintEventRewardDetailWindow> registered;

}  // namespace

void ReprintEventRewardDetailWindow::Init(EventId replayed_event) {
  const EventInfo& events = DataManager::event_info_list();
  // The number of the run that is under way or would come next: 4 completed runs give 5, the first
  // for which ReplayLadder leaves rungs out.
  const int compEventCount = events.GetCompletedMultipleCount() + 1;
  replayedEeventId = replayed_event;
  ShowPicture(logoImage, Util::Named(Util::event_logo, replayed_event), PictureSize::Native);
  // The run's number is shown only while a re-run is chosen, though the ladder below uses it in
  // either case.
  reprintEventCount->SetActive(events.GetMultipleReplayId() != MultipleReplayEventId::none);
  reprintEventCountText->SetText(std::to_string(compEventCount));

  std::vector<EventAchievementRewardInfoController::Info> rows;
  for (const LadderRung& rung : ReplayLadder(
           DataManager::multipleReplayDataTable().GetMultipleReplayEventId(replayed_event), compEventCount))
    rows.push_back({.rung = rung, .maskFlag = SkipRewardItem(rung), .story_event = replayed_event});
  pointRewardList->Show<EventAchievementRewardInfoController>(std::move(rows));
  ShowTab(Tab::point);
  Present();
}

void ReprintEventRewardDetailWindow::ShowTab(Tab tab) {
  const bool shows_page = tab == Tab::slayer;
  // A second press on the open page's tab would otherwise load the page again.
  if (shows_page && specialCardDetailWindow->IsSwitchedOn()) return;
  tabButton[0]->SetTab(!shows_page);
  tabButton[1]->SetTab(shows_page);
  pointRewardList->Node().SetActive(!shows_page);
  specialCardDetailWindow->SetActive(shows_page);
  shows_page ? specialCardWebView->Open(EventBonusPageUrl(replayedEeventId)) : specialCardWebView->Close();
}

}  // namespace velumen
