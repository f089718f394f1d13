/*
 * Shows the old events, lets the player narrow them by type and by stories still closed, and
 * starts the chosen one again. Opening first loads the banner sheets; Fill then opens the window,
 * and RefreshContent rebuilds the list now and at each change of a filter. A click on a cell leads
 * to a confirmation window, which posts the choice. When that succeeds, its callback takes home to
 * the event, fires OnChosen and closes this window.
 */
#include "game/event/rerun/ReprintEventWindow.h"

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "game/core/requests/ApiManager.h"
#include "game/core/words/ResourceNames.h"
#include "game/data/player/events/EventInfo.h"
#include "game/data/player/missions/MissionSelectInfo.h"
#include "game/data/player/shops/GachaInfo.h"
#include "game/event/data/EventEndpoints.h"
#include "game/event/data/RewardLadder.h"
#include "game/event/rerun/ReprintEventRewardDetailWindow.h"
#include "game/home/HomeSceneController.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/buttons/QxTabButton.h"
#include "game/ui/lists/CellList.h"
#include "game/ui/tutorials/HelpWindow.h"

namespace velumen {
namespace {

// InnerOpen loads this sheet before Fill draws the first cell.
constexpr char kBannerSheet[] = "multiple_select_event_banner";

void ShowBanner(const Ref<Image>& image, MultipleReplayEventId id) {
  ShowPictureFromSheet(image, kBannerSheet, Util::Named("multiple_select_event_banner_", id),
                       PictureSize::Native);
}

// Rules out events that are completed and the one now being replayed. The mask on a cell and the
// click on it both ask here, so that they agree.
bool CanBeChosen(MultipleReplayEventId id) {
  const EventInfo& events = DataManager::event_info_list();
  return !events.IsCompletedMultipleReplayEvent(id) && id != events.GetMultipleReplayId();
}

}  // namespace

class ReprintEventContent : public Component {
 public:
  void SetContentInfo(MultipleReplayEventId id) {
    const MultipleReplayPointRewardTable& ladders = DataManager::multipleReplayPointRewardTable();
    Node().name = Util::Named("rerun", id);
    // Opened stories come first, then all of the event's: 1 and 3 mean that two are still closed.
    storyText->SetText(Localized("EVENT_RERUN_STORIES", ladders.GetHaveStoryCount(id),
                                 ladders.GetRewardInfos(id).scenario_count));
    mask->SetActive(!CanBeChosen(id));
    // Set even when the mask is off, in which case the text is the "played" one; whether the mask
    // shows is decided by CanBeChosen alone.
    maskText->SetKey(id == DataManager::event_info_list().GetMultipleReplayId() ? "EVENT_RERUN_ON_STAGE"
                                                                                : "EVENT_RERUN_PLAYED");
    ShowBanner(eventBanner, id);
  }

  // Public because RefreshContent sets the button's handler for each cell it draws.
  Link<QxButton> showListButton{this, "showListButton"};

 private:
  Link<Image> eventBanner{this, "eventBanner"};
  Link<Label> storyText{this, "storyText"}, maskText{this, "maskText"};
  Link<Object> mask{this, "mask"};
};

/// The last question before a re-run.
class ReprintEventConfirmationWindow : public QxWindow {
 public:
  void Init(MultipleReplayEventId id, Callback<> chosen) {
    constexpr int kRunsWithStones = 4;
    const EventInfo& events = DataManager::event_info_list();
    eventId = id;
    // Kept until the server has answered; closing the window without a decision leaves it
    // uncalled.
    apiCallBack = std::move(chosen);
    ShowBanner(eventBannerImage, id);
    eventNameText->SetText(DataManager::multipleReplayDataTable().GetEventName(id));
    // A re-run under way counts as 1 on top of the completed ones, so 3 completed and one current
    // make 4.
    const int runs =
        events.GetCompletedMultipleCount() + (events.GetMultipleReplayId() != MultipleReplayEventId::none);
    manaisiCautionObj->SetActive(runs > kRunsWithStones);
    // Makes room for the caution. Without it the window keeps the size of its layout.
    if (runs > kRunsWithStones) windowRect->place.SetSize({620, 750});
    Present();
  }

 private:
  void OnDecisionButton() {
    // The choice is posted with the id stored by Init. These steps run when the request has
    // succeeded, and apiCallBack comes last because it leaves for another screen and closes the
    // window that this one hangs on.
    Post(MultipleReplayEventSelectApi(eventId), {this, [this] {
                                                   DataManager::mission_select_info().StopYakusai();
                                                   DataManager::gacha_info().PlayBachAction();
                                                   apiCallBack();
                                                 }});
  }

  Link<Image> eventBannerImage{this, "eventBannerImage"};
  Link<Label> eventNameText{this, "eventNameText"};
  Link<Object> windowRect{this, "windowObject"}, manaisiCautionObj{this, "manaisiCautionObj"};
  Operation on_decision{this, "OnDecisionButton", &ReprintEventConfirmationWindow::OnDecisionButton};
  MultipleReplayEventId eventId{};
  Callback<> apiCallBack;
};

namespace {
// Stands below the two classes because they are defined in this file and have to be complete here.
const Registered<ReprintEventWindow, ReprintEventContent, ReprintEventConfirmationWindow> registered;
}  // namespace

void ReprintEventWindow::InnerOpen() {
  // The window stays hidden while the sheets load, so that it does not appear with empty banners.
  // The base class's InnerOpen is put off until Fill.
  Node().SetActive(false);
  ResourceManager::Instance()->LoadSpritesbyList({kBannerSheet, "multiple_event_banner"},
                                                 {this, &ReprintEventWindow::Fill});
}

void ReprintEventWindow::Fill() {
  const EventInfo& events = DataManager::event_info_list();
  // The postponed opening by the base class, now that the pictures are there.
  HomeGameWindow::InnerOpen();
  eventTimeText->SetText(DataManager::event_table()
                             .GetEventEnd(events.GetEventId())
                             .ToString(Localized("HOME_GAME_EVENT_REPRINT_END_DATE")));
  reprintEventCountObj->SetActive(events.GetMultipleReplayId() != MultipleReplayEventId::none);
  // The number of the current run: 2 completed give 3. The line above hides it when no re-run is
  // chosen.
  reprintEventCountText->SetText(std::to_string(events.GetCompletedMultipleCount() + 1));
  RefreshContent();
}

void ReprintEventWindow::RefreshContent() {
  const MultipleReplayDataTable& table = DataManager::multipleReplayDataTable();
  const MultipleReplayPointRewardTable& ladders = DataManager::multipleReplayPointRewardTable();
  std::vector<MultipleReplayEventId> ids;
  for (const MultipleReplayEventId id : table.GetMultipleReplayEventId()) {
    // With the story filter on, an event with 2 of 3 stories opened stays, while 3 of 3 drops out,
    // and so does 0 of 0, an event without stories.
    if (table.GetTabId(id) == tabStatus &&
        (!isEventStory || ladders.GetHaveStoryCount(id) != ladders.GetRewardInfos(id).scenario_count))
      ids.push_back(id);
  }
  const auto draw = [this](ReprintEventContent& cell, MultipleReplayEventId id) {
    cell.SetContentInfo(id);
    // Replaces the handler and does not add one: a cell can be drawn again for another event, and
    // its old handler would open the wrong rewards as well.
    cell.showListButton->OnClick.Replace(this, [this, id] {
      Instantiate<ReprintEventRewardDetailWindow>(&Node())->Init(
          DataManager::multipleReplayDataTable().GetReplayEventId(id));
    });
  };
  // A click on the cell chooses the event, while the button inside it only shows the rewards.
  contentLoop->Show<ReprintEventContent>(
      std::move(ids), draw, {this, [this](const MultipleReplayEventId& id) { OnContentClick(id); }});
  // The tab values start at 1 and the buttons at 0, so button 0 stands for value 1. A new tab
  // needs its button at the matching place.
  for (int i = 0; i < std::ssize(eventTypeTabButton); ++i)
    eventTypeTabButton[i]->SetTab(ReprintEventTabStatus{i + 1} == tabStatus);
  eventStoryTabButton->SetTab(isEventStory);
}

void ReprintEventWindow::OnEventTypeTabButton(ReprintEventTabStatus tab) {
  // std::exchange stores the new tab and returns the old one, so a press on the tab that is
  // already open rebuilds nothing.
  if (std::exchange(tabStatus, tab) != tab) RefreshContent();
}

// Works as a switch on top of the type tabs: both filters apply together, and a change of type
// leaves this one as it is.
void ReprintEventWindow::OnEventStoryTabButton() {
  isEventStory = !isEventStory;
  RefreshContent();
}

void ReprintEventWindow::OnHelpButton() { Util::OpenHelpWindow(Util::HelpType::ReprintEvent); }

void ReprintEventWindow::OnContentClick(MultipleReplayEventId id) {
  // Asked again at the click, since masked cells are in the list too and their clicks arrive here.
  if (!CanBeChosen(id)) return;
  Instantiate<ReprintEventConfirmationWindow>(&Node())->Init(
      id, {this, [this] {
             // Home is sent on its way before OnChosen fires, as listeners may count on that.
             // Close comes last, after the window has done all that needs it.
             HomeSceneController::Instance()->ChangeScreen("Event");
             OnChosen.Fire();
             Close();
           }});
}

}  // namespace velumen
