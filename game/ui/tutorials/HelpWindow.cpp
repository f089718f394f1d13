/*
 * Works out which help pictures belong to a topic and hands them to the slide window. There are
 * two ways in: by `HelpType`, whose page names are mostly built here from a topic and numbers, and
 * by `HelpWindowId`, whose names stand in a table. Both `HelpSlides` only gather names, and both
 * `OpenHelpWindow` pass them on. The running event is read once by `CurrentEvent` and given in as
 * a value, so the choice of pages can be made for any event.
 */
#include "game/ui/tutorials/HelpWindow.h"

#include <algorithm>
#include <numeric>

#include "game/data/player/events/EventInfo.h"
#include "game/data/player/home/HomeNewsImageInfo.h"
#include "game/data/tables/events/EventTables.h"
#include "game/data/tables/home/HelpWindowTable.h"
#include "game/ui/tutorials/SlideWinController.h"

namespace velumen::Util {
namespace {

using Names = std::vector<std::string>;

// `Pages("kyousei", {5, 6})` gives `help_kyousei_5` and `help_kyousei_6`, in the order of the
// numbers.
Names Pages(const std::string& topic, const std::vector<int>& numbers) {
  Names names;
  for (const int number : numbers) names.push_back("help_" + topic + "_" + std::to_string(number));
  return names;
}

Names FirstPages(const std::string& topic, int count) {
  // The count can come from a table. A negative one would turn into a huge size, so it counts as 0
  // and gives no pages.
  std::vector<int> numbers(std::max(0, count));
  std::iota(numbers.begin(), numbers.end(), 1);
  return Pages(topic, numbers);
}

Names ReplayPages(MultipleReplayEventId id) {
  return DataManager::multipleReplayHelpTable().GetHelpNames(id);
}

// The table numbers the slides from 1, so number 1 is `all[0]`. Numbers outside the list are
// passed over; the rest keep the table's order.
Names ReplayTopPages(MultipleReplayEventId id) {
  const Names all = ReplayPages(id);
  Names chosen;
  for (const int number : DataManager::multipleReplayDataTable().GetTopSlideNo(id)) {
    if (number >= 1 && number <= std::ssize(all)) chosen.push_back(all[number - 1]);
  }
  return chosen;
}

// The replay id is used by `HelpSlides` only when the flag before it is set.
HelpEvent CurrentEvent() {
  const EventInfo& events = DataManager::event_info_list();
  return {events.GetEventId(), events.GetEventType() == EventType::multipleReplayEvent,
          events.GetMultipleReplayId()};
}

}  // namespace

Names HelpSlides(HelpType type, const HelpEvent& event) {
  using enum HelpType;
  // The start of the page names for an event: id 20012 gives `ev_20012`. Only the event cases
  // below use it.
  const std::string of_event = "ev_" + std::to_string(ToInt(event.id));
  switch (type) {
    // The three cases from here share one set of pictures: pages 1 to 3 as the guide, 4 alone, and
    // 5 with 6. A page added in the middle would shift what the other cases show.
    case Tutorial:
    case IkuseiGuide:
      return FirstPages("kyousei", 3);
    case IkuseiKobetsuEnd:
      return Pages("kyousei", {4});
    case IkuseiSetting:
      return Pages("kyousei", {5, 6});

    case Mission:
      return FirstPages("mission", 4);
    case MissionLeague:
      return FirstPages("league", 3);
    case Story:
      return FirstPages("story", 5);
    case PartyCard:
      return FirstPages("ikusei", 4);
    case PartyMini:
      return FirstPages("kakusei", 4);
    case Cook:
      return FirstPages("cooking", 10);
    case PartyCooking:
      return FirstPages("cooking_party", 4);
    case MagicalHouse:
      return FirstPages("wizards_house", 11);
    case IndoorTraining:
      return FirstPages("syugyou", 5);
    case Phonograph:
      return FirstPages("phonograph", 2);
    case StampRally:
      return FirstPages("stamprally", 1);
    // These names come ready from the player's data and are not built from a topic.
    case HomeLogin:
      return DataManager::home_news_image_info().GetImageName();

    // The whole set, in which 12 and 13 are left out. The cases that follow each pick one page of
    // it for a single subject, so their numbers must stay in step with this list.
    case Ikusei:
    case IkuseiGuideTips:
      return Pages("ikuseichu", {1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 14, 15});
    case IkuseiHappening:
      return Pages("ikuseichu", {3});
    case IkuseiCommu:
      return Pages("ikuseichu", {4});
    case IkuseiCondition:
      return Pages("ikuseichu", {6});
    case IkuseiSkill:
      return Pages("ikuseichu", {8});
    case IkuseiSee:
      return Pages("ikuseichu", {9});
    case IkuseiPart:
      return Pages("ikuseichu", {10});
    case IkuseiGuideSetting:
      // Pages 1 to 6 as a whole; the two cases below show page 4 or 5 of the same set alone.
      return FirstPages("ikuseijunbi", 6);
    case IkuseiPartBonus:
      return Pages("ikuseijunbi", {4});
    case IkuseiFriend:
      return Pages("ikuseijunbi", {5});

    // A multiple replay event has its names in a table of its own. For other events the table
    // gives only how many pages there are, and they are numbered from 1.
    case Event:
      if (event.is_multiple_replay) return ReplayPages(event.replay_id);
      return FirstPages(of_event, DataManager::event_table().GetHelpNum(event.id));
    // The top screen shows a choice of the event's pages, so here the table gives page numbers and
    // not a count.
    case EventTop:
      if (event.is_multiple_replay) return ReplayTopPages(event.replay_id);
      return Pages(of_event, DataManager::event_table().GetTopSlideNo(event.id));
    // One fixed page, whichever event is running.
    case ReprintEvent:
      return FirstPages("ev_20000", 1);
    case BattleEventCharaSelect:
      return Pages(of_event, {2, 3});
    case BattleEventRoomSelect:
      return Pages(of_event, {4, 5});
    case BattleEvent:
      // Page 9 is left out on purpose of the list, so this is no plain run from 6 to 10.
      return Pages(of_event, {6, 7, 8, 10});

    case Aprilfool2020:
      return FirstPages("af", 2);
    case Aprilfool2021:
      return FirstPages("af2021", 3);
    case Aprilfool2022:
      return FirstPages("af2022", 5);
    case AprilFool2023:
      return FirstPages("af2023", 6);
  }
  // Every type listed returns above; a value that matches none has no pages.
  return {};
}

Names HelpSlides(HelpWindowId id, bool only_help_kyousei) {
  std::vector<HelpWindowTable::Info> rows = DataManager::help_window_table().GetInfoList(id);
  // The rows are shown by their `no`. The sort is stable, so rows with the same number keep the
  // order the table gave them.
  std::ranges::stable_sort(rows, {}, &HelpWindowTable::Info::no);
  Names names;
  for (const HelpWindowTable::Info& row : rows) {
    // With `only_help_kyousei` set, just the rows marked with 1 stay, which can leave none at all.
    if (!only_help_kyousei || row.help_kyousei == 1) names.push_back(row.image_name);
  }
  return names;
}

void OpenHelpWindow(HelpType type, Callback<> end, bool close_button_active, CommonSE click_slide_se,
                    CommonSE close_button_se) {
  // The type is joined with the running event here, so callers need not know which event it is.
  DataManager::InitSlideController(HelpSlides(type, CurrentEvent()), std::move(end), close_button_active,
                                   /*is_page_active=*/true, click_slide_se, close_button_se);
}

void OpenHelpWindow(HelpWindowId id, Callback<> end, bool close_button_active, CommonSE click_slide_se,
                    CommonSE close_button_se, bool only_help_kyousei) {
  Names slides = HelpSlides(id, only_help_kyousei);
  // With no pages no window opens. `end` is called at once, so a caller that waits for it still
  // goes on.
  if (slides.empty()) return end();
  DataManager::InitSlideController(std::move(slides), std::move(end),
                                   close_button_active && !only_help_kyousei,
                                   /*is_page_active=*/true, click_slide_se, close_button_se);
}

}  // namespace velumen::Util
