/*
 * Decides what a tap on an episode of an event chapter leads to, and answers with a gate that the
 * caller acts on; no window is opened here. Tap settles the cases the row itself can answer and
 * hands the rest to Explain, which looks at dates before keys. WithKeys then chooses between a key
 * price, through KeyGate and Pay, and the event's own condition. A gate may carry a notice to show
 * first, and Silence records in the preferences that a notice is not wanted again.
 */
#include <algorithm>

#include "engine/values/Strings.h"
#include "game/core/preferences/PPKeys.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/words/SharedIds.h"
#include "game/core/words/Texts.h"
#include "game/data/player/MyItem.h"
#include "game/data/player/events/EventInfo.h"
#include "game/data/player/home/CampaignInfo.h"
#include "game/data/player/stories/ScenarioSelectInfo.h"
#include "game/data/tables/Period.h"
#include "game/data/tables/rewards/ItemTable.h"
#include "game/data/tables/shops/ArchiveShopTables.h"
#include "game/data/tables/stories/EventScenarioTables.h"
#include "game/data/tables/training/ResinTable.h"
#include "game/resources/language/Localized.h"
#include "game/rovora/windows/RovoraStoryWindows.h"
#include "game/storyselect/events/EventChapter.h"
#include "game/storyselect/events/RunningEvent.h"

namespace velumen {

// What a tap on an event's story leads to.
namespace {

using GateKind = EventGate::Kind;
using GateNotice = EventGate::Notice;

std::string OpenTime(DateTime date) {
  return date.ToString(Localized("HOME_GAME_STORY_EVENT_STORY_SCENARIO_SELECT_OPEN_TIME"));
}
std::string MarkedTime(DateTime date) { return "<color=#C8432F>" + OpenTime(date) + "</color>"; }

EventGate CantUnlock() {
  return {GateKind::Message, Localized("HOME_GAME_STORY_EVENT_STORY_SCENARIO_SELECT_STORY_CANT_UNLOCK")};
}
EventGate OpensAt(const std::string& date) {
  return {GateKind::Message,
          Localized("HOME_GAME_STORY_EVENT_STORY_SCENARIO_SELECT_POP_OPEN_STORY_TEXT", date)};
}

EventGate NeedsPoints(int story_id) {
  const auto& story = DataManager::event_scenario_table().GetSingleScenario(story_id);
  return {GateKind::Condition, Localized("HOME_GAME_STORY_EVENT_STORY_SCENARIO_SELECT_POP_NO_POINT_TEXT",
                                         DataManager::item_table().GetInfo(story.item_id).name,
                                         Util::Get3DigitSring(story.need_item_count))};
}

EventGate SpecialSpotGate(int episode) {
  for (const ResinTable::Info& spot : DataManager::resin_table().GetAllResinData()) {
    if (spot.type != ResinType::event_ || spot.country != KuniType::none) continue;
    if (!std::ranges::count(spot.resin_main_epi(), episode) &&
        !std::ranges::count(spot.resin_sub_epi, episode))
      continue;
    if (InPeriod(spot.start, spot.finish, Including::BothEnds)) return {GateKind::SpecialTraining};
    // The first spot that lists the episode decides. If its period has not begun or is over, later
    // spots are not tried and the message below is the answer.
    break;
  }
  return {GateKind::Message, Localized("HOME_GAME_STORY_EVENT_STORY_SCENARIO_SELECT_POP_OPEN_OVER_TEXT")};
}

/// The preference that lists the re-runs whose notice is silenced, and this one's entry in it.
std::pair<std::string_view, std::string> ReprintEntry() {
  // The two kinds of re-run keep separate lists. Event 12 is entered as 12 in the first, while its
  // replay 7 is entered as 12-7 in the second, so each replay can be silenced by itself.
  const EventInfo& events = DataManager::event_info_list();
  if (events.GetEventType() != EventType::multipleReplayEvent)
    return {PPKeys::OpenReprintWindow, ToText(events.GetEventId())};
  return {PPKeys::MultipleOpenReprintWindow,
          Format("{0}-{1}", events.GetEventId(), events.GetReplayEventId())};
}

EventGate Preceded(EventGate gate, GateNotice notice) {
  gate.notice = notice;
  return gate;
}

}  // namespace

EventGate EventChapter::Tap(EventTab tab, const EpisodeRow& row) const {
  const CampaignInfo& campaigns = DataManager::campaign_info();
  const bool campaign_is_open = campaigns.IsOpenCampaignEventStoryChapterIdAndType(id, ToInt(tab));
  // A row still marked as unlocked by a campaign stops here once that campaign is closed, before
  // its own unlocked flag is looked at.
  if (row.campaign_unlocked && !campaign_is_open) return {GateKind::CampaignEnded};
  if (HasMoved() && (tab == EventTab::Event || tab == EventTab::SpecialSpotMain))
    return {GateKind::MovedToMainStory};
  if (row.campaign_unlocked && !row.unlocked) return {GateKind::CampaignChoice};
  // A time lock holds back even an unlocked story, but only in the Event tab; for the other tabs
  // the flag is ignored.
  const bool waits = tab == EventTab::Event && row.time_locked;
  return row.unlocked && !waits ? EventGate{GateKind::Story} : Explain(tab, row.id);
}

EventGate EventChapter::Explain(EventTab tab, int story_id) const {
  if (tab == EventTab::SpecialSpotMain || tab == EventTab::SpecialSpotSub) return SpecialSpotGate(story_id);
  if (tab == EventTab::Event) {
    const auto& story = DataManager::event_scenario_table().GetSingleScenario(story_id);
    const bool unlocked = DataManager::scenario_select_info().EventStoryIsUnlocked(story_id);
    if (unlocked && !HasStarted(story.secret_open_date))
      return {GateKind::Message,
              Localized("HOME_GAME_STORY_EVENT_STORY_SCENARIO_SELECT_POP_OPEN_SECRET_TEXT")};
    // One future date has two answers: an unlocked story tells when it opens, a locked one names
    // the item it needs. So keys are not offered for an event story before this date.
    if (!HasStarted(story.timed_open_date))
      return unlocked ? OpensAt(MarkedTime(story.timed_open_date)) : NeedsPoints(story_id);
  }
  if (tab == EventTab::Login) {
    const auto& story = DataManager::login_story_table().GetSingleLoginStoryInfo(story_id);
    if (key != Util::event_open_key && !IsOnlyEventOnTime()) return CantUnlock();
    if (!HasStarted(story.start_date)) return OpensAt(OpenTime(story.start_date));
    if (!HasStarted(story.key_open_date))
      return {GateKind::Message,
              Localized("HOME_GAME_STORY_EVENT_STORY_SCENARIO_SELECT_LOGIN_STORY_UNLOCKABLE") +
                  MarkedTime(story.key_open_date)};
  }
  // The notice is attached whatever gate WithKeys returns, so it can also precede a message or a
  // condition.
  return Preceded(WithKeys(tab, story_id), NoticeBeforeKeys(tab, false));
}

// The campaign choice comes here directly, past Tap and Explain, and so without the notice that
// Explain attaches.
EventGate EventChapter::WithKeys(EventTab tab, int story_id) const {
  const StoryLock lock = LockOf(tab, story_id);
  if (tab == EventTab::Login) return KeyGate(lock);
  if (IsReplayed() && RunningEvent::HasEnded()) {
    if (lock.IsKeyOpen()) return Pay(lock.keys);
    return tab == EventTab::Event ? NeedsPoints(story_id) : KeyGate(lock);
  }
  // A story of another event, or of one that has ended, is a matter for keys. Past this line the
  // event is still running, and its own condition is told instead.
  if (lock.event != DataManager::event_info_list().GetEventId() || RunningEvent::HasEnded())
    return KeyGate(lock);
  if (tab == EventTab::Event) return NeedsPoints(story_id);
  const RovoraStoryCondition opens = tab == EventTab::Rovora
                                         ? RovoraStoryCondition::OfStory(lock.event, story_id)
                                         : RovoraStoryCondition::OfMiniConversation(lock.event, story_id);
  return {.kind = GateKind::TowerCondition, .text = opens.body, .time = opens.time};
}

EventGate EventChapter::KeyGate(const StoryLock& lock) const {
  const DateTime date =
      IsOnlyEventOnTime() ? DataManager::item_table().GetInfo(key).start : lock.key_open_date;
  // The minimum date stands for no date at all, so it is refused before the comparison with the
  // present.
  if (date == DateTime::Min()) return CantUnlock();
  if (HasStarted(date)) return Pay(lock.keys);
  return {GateKind::Message,
          Localized("HOME_GAME_STORY_EVENT_STORY_SCENARIO_SELECT_STORY_UNLOCKABLE") + MarkedTime(date)};
}

EventGate EventChapter::Pay(int keys) const {
  // Holding exactly the price is enough: with 3 keys, a price of 3 gives Key and a price of 4
  // gives NoKey.
  return {.kind = DataManager::my_item().GetitemCount(key) < keys ? GateKind::NoKey : GateKind::Key,
          .keys = keys};
}

// ---- Notices ----

bool EventChapter::IsPickUpNoticeDue(EventTab tab) const {
  return (tab == EventTab::Event || tab == EventTab::Login) &&
         DataManager::campaign_info().IsOpenCampaignEventStoryChapterIdAndType(id, ToInt(tab)) &&
         Util::LoadInt(PPKeys::EventStoryPickUpCampaignNoticeWindow) == 0;
}

bool EventChapter::IsReprintNoticeDue() const {
  if (!IsReplayed() || RunningEvent::HasEnded()) return false;
  const auto [preference, entry] = ReprintEntry();
  const std::string silenced = Util::LoadString(preference);
  // Whole entries are compared, not parts of the text, so 12 does not count as silenced in a list
  // such as 112#120.
  return std::ranges::count(Split(silenced, '#'), entry) == 0;
}

// At most one notice is returned: pick-up goes before reprint, and reprint before the shop. A
// later one gets its turn when those before it are silenced or not due.
GateNotice EventChapter::NoticeBeforeKeys(EventTab tab, bool for_all) const {
  if (IsPickUpNoticeDue(tab)) return GateNotice::PickUp;
  // For a single story the reprint notice is left out only in the Login tab; for opening all it is
  // kept to the Event tab.
  const bool tells_reprint = tab == EventTab::Event || (!for_all && tab != EventTab::Login);
  if (tells_reprint && IsReprintNoticeDue()) return GateNotice::Reprint;
  const bool has_shop = DataManager::archive_shop_item_table().GetArchiveShopIdByEventScenarioChapterId(id) !=
                        ArchiveShopId::none;
  if (tab == EventTab::Event && has_shop && Util::LoadInt(PPKeys::ArchiveShopExchangeNoticeWindow) == 0)
    return GateNotice::ArchiveShop;
  return GateNotice::None;
}

void EventChapter::Silence(GateNotice notice) {
  if (notice == GateNotice::PickUp) Util::SaveInt(PPKeys::EventStoryPickUpCampaignNoticeWindow, 1);
  if (notice == GateNotice::ArchiveShop) Util::SaveInt(PPKeys::ArchiveShopExchangeNoticeWindow, 1);
  if (notice == GateNotice::Reprint) {
    const auto [preference, entry] = ReprintEntry();
    const std::string silenced = Util::LoadString(preference);
    // The list grows at its end, as 12 becomes 12#15. It is not searched first, since a repeated
    // entry would not change the answer of IsReprintNoticeDue.
    Util::SaveString(preference, silenced.empty() ? entry : silenced + "#" + entry);
  }
  Util::Save();
}

}  // namespace velumen
