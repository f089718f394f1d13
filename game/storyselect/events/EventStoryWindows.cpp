/*
 * Fills and presents the event story windows: spending keys, having too few, choosing between keys
 * and plain reading, and a notice before an unlock. Each initializer stores its callbacks and sets
 * its texts first and calls Present last, so nothing is shown half filled. No keys are taken here;
 * a decision goes back to the caller through the callbacks.
 */
#include "game/storyselect/events/EventStoryWindows.h"

#include "engine/controls/Toggle.h"
#include "engine/text/Label.h"
#include "game/core/words/Deadline.h"
#include "game/core/words/Texts.h"
#include "game/data/player/MyItem.h"
#include "game/data/player/events/EventInfo.h"
#include "game/data/tables/events/EventDataTable.h"
#include "game/data/tables/events/EventTables.h"
#include "game/data/tables/rewards/ItemTable.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/LeadTo.h"
#include "game/ui/items/PresentItem.h"

namespace velumen {
namespace {

const Registered<EventConditionWindow, EventNoItemWindow, EventCampaignConfirmWindow, EventStoryConfirmPopup>
    registered;

}  // namespace

void EventConditionWindow::CommonInit(int keyCount, ItemID item, const std::string& question,
                                      Callback<> open) {
  // OnOpenButton calls this without a check and without dismissing, so it must be set before
  // Present and must bear being run more than once.
  open_action = std::move(open);
  const ItemInfo held = DataManager::my_item().GetInfo(item);
  key->Show({RewardType::item, ToInt(item), keyCount});
  // The expiry text is joined straight on; no separator is added between the two here.
  descriptionText->SetText(
      question + UntilText("HOME_GAME_STORY_EVENT_STORY_EVENT_CONDITION_EXPIRE_TIME", held.end_time));
  beforeItemCountText->SetText(Util::Get3DigitSring(held.count));
  // Only a preview. With 5 held and a keyCount of 3 the two labels stand for 5 and 2. The caller
  // must know that enough keys are held, or this would go below zero.
  afterItemCountText->SetText(Util::Get3DigitSring(held.count - keyCount));
  Present();
}

void EventNoItemWindow::InitEventNoItemWindow(ItemID item) {
  key->Show({RewardType::item, ToInt(item), 0});
  attensionText->SetText(Localized("HOME_GAME_STORY_EVENT_STORY_NO_ITEM_WINDOW_ATTENTION",
                                   DataManager::item_table().GetInfo(item).name));
  itemCountText->SetText(
      Localized("STORY_SELECT_KEYS_HELD_COUNT", DataManager::my_item().GetitemCount(item)));
  Present();
}

void EventNoItemWindow::OnGoToShopButton() {
  Dismiss();
  LeadTo::Shops();
}

void EventCampaignConfirmWindow::Init(Callback<> releaseKeyOpen, Callback<> pickUpOpen) {
  // Choose hands one of these two to Dismiss: a nonzero argument picks key_action, zero picks
  // read_action.
  key_action = std::move(releaseKeyOpen);
  read_action = std::move(pickUpOpen);
  Present();
}

void EventStoryConfirmPopup::Init(EventGate::Notice notice, Callback<> closeCallback) {
  using namespace DataManager;
  // Only a re-run fills this label, so it is hidden for the other notices.
  eventNameText->Node().SetActive(notice == EventGate::Notice::Reprint);
  if (notice == EventGate::Notice::Reprint) {
    const EventId event = event_info_list().GetReplayEventId();
    eventNameText->SetText(event_table().GetInfo(event).event_name);
    mainText->SetText(Localized("HOME_GAME_STORY_EVENT_STORY_REPRINT_CONFIRM_WINDOW_DESCRIPTION",
                                item_table().GetInfo(eventDataTable().GetEventPointItemID(event)).name));
  } else {
    // Every notice besides Reprint and ArchiveShop gets the pickup text, so a new value of the
    // enum would show it too.
    mainText->SetText(Localized(notice == EventGate::Notice::ArchiveShop
                                    ? "HOME_GAME_STORY_EVENT_STORY_CONFIRM_POPUP_ARCHIVE_SHOP_TEXT"
                                    : "HOME_GAME_STORY_EVENT_STORY_CONFIRM_POPUP_PICKUP_TEXT"));
  }
  // The tick is read at dismissal, so only its final state counts. The notice is captured by value
  // because the parameter is gone by then.
  OnDismiss.Add(this, [this, notice] {
    if (checkButton->IsOn()) EventChapter::Silence(notice);
  });
  Present(std::move(closeCallback));
}

}  // namespace velumen
