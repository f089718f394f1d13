/*
 * Runs the screen of one event chapter: its music, its tabs with their episodes, and the way from
 * a tap to a story or an unlocking. Open stores the chapter and turns to this screen, whose Init
 * then reads it. A tapped row is judged by the chapter, which returns a gate; Pass shows the
 * gate's notice if it has one, and PassNow acts on its kind. Unlocking goes through OfferUnlock,
 * and its success ends in Refresh, which reads the rows again. The current tab is shared by nearly
 * all of these steps.
 */
#include "game/storyselect/events/EventStoryScenarioSelectController.h"

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "engine/time/Called.h"
#include "engine/values/Strings.h"
#include "game/core/endpoints/StoryEndpoints.h"
#include "game/core/preferences/PPKeys.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/requests/ApiManager.h"
#include "game/core/requests/ErrorManager.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/home/StoryScreenName.h"
#include "game/data/tables/rewards/ItemTable.h"
#include "game/data/tables/shops/ArchiveShopTables.h"
#include "game/home/HomeSceneController.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/LeadTo.h"
#include "game/resources/sound/AudioManager.h"
#include "game/rovora/tables/RovoraEventDataTable.h"
#include "game/rovora/windows/RovoraStoryWindows.h"
#include "game/storyselect/EpisodeList.h"
#include "game/storyselect/StorySelectScreenController.h"
#include "game/storyselect/events/EventStoryWindows.h"
#include "game/storyselect/main/MainStoryWindows.h"
#include "game/storyselect/start/VoiceConfirmWindow.h"
#include "game/ui/buttons/Tabs.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/dialogs/ErrorWinInfo.h"
#include "game/ui/tutorials/SlideWinController.h"

namespace velumen {
namespace {

const Registered<EventStoryScenarioSelectController> registered;

constexpr float kMusicFade = 0.7f;

// Any other screen gives None, which Init takes to mean that the player is not coming back from a
// story of this screen.
EventTab TabOf(StoryScreenName screen) {
  switch (screen) {
    case StoryScreenName::EventStory:
      return EventTab::Event;
    case StoryScreenName::SpecialIkuseiMainStory:
      return EventTab::SpecialSpotMain;
    case StoryScreenName::SpecialIkuseiSubStory:
      return EventTab::SpecialSpotSub;
    case StoryScreenName::LoginStory:
      return EventTab::Login;
    case StoryScreenName::RovoraStory:
      return EventTab::Rovora;
    default:
      return EventTab::None;
  }
}

void OpenToSpecialIkuseiWindow() {
  ErrorWinInfo dialog =
      QuietNotice(Localized("HOME_GAME_STORY_EVENT_STORY_SCENARIO_SELECT_TO_SPECIAL_IKUSEI_TITLE"),
                  Localized("HOME_GAME_STORY_EVENT_STORY_SCENARIO_SELECT_TO_SPECIAL_IKUSEI_MESSAGE"));
  dialog.Button2Text = Localized("HOME_GAME_STORY_EVENT_STORY_SCENARIO_SELECT_TO_SPECIAL_IKUSEI_BUTTON");
  dialog.Button2Color = WinButtonColor::orange;
  dialog.func2 = {HomeSceneController::Instance(), [] { LeadTo::Training(); }};
  ErrorManager::Instance()->InstanceWindow(dialog);
}

void GoToMovedStory() {
  LeadTo::Story(StoryScreenName::MainStory, EventChapter::kFirstAnniversaryFirstScenarioId);
}

}  // namespace

// ---- Coming and going ----

void EventStoryScenarioSelectController::Open(int chapter_id) {
  // The chapter has to be set before the turn, because Init takes everything it shows from it.
  chapter = EventChapter(chapter_id);
  screenController()->TurnTo(this);
}

Task EventStoryScenarioSelectController::Init() {
  screenController()->SetBackground({chapter.Background()});
  if (!chapter.IsCampaign()) {
    const std::string music = DataManager::rovoraEventDataTable().IsRovoraEventId(chapter.event)
                                  ? "dungeon_bgm"
                                  : Format("event_bgm_{0}", chapter.event);
    // Init waits here until the music is loaded, and only then plays it. The local name can be
    // captured by reference because the coroutine keeps it while suspended.
    co_await Called(
        [&](Callback<> loaded) { ResourceManager::Instance()->LoadObjectbyList({music}, loaded); });
    AudioManager::Instance()->PlayBgm(music, {}, kMusicFade);
  }
  ShowPictureFromSheet(eventLogoImg, "story_select_event",
                       chapter.IsCampaign() ? Format("campaign_logo_{0}", chapter.id)
                                            : Format("scenario_event_logo_{0}", chapter.event));
  eventDateText->SetText(
      chapter.start_time.ToString(Localized("HOME_GAME_STORY_EVENT_STORY_SCENARIO_SELECT_START_TIME")));
  // The summary is looked up by event, so a chapter of a campaign has no button for it.
  arasujiButton->SetActive(!chapter.IsCampaign() && chapter.event != EventChapter::kFirstAnniversary);
  ShowTabs();

  const HomeScreenDisplayInfo& record = DataManager::homeScreenDisplayInfo();
  const EventTab read_in = record.actual_story_id == 0 ? EventTab::None : TabOf(record.story_screen_name);
  // The screen serves one chapter after another. Without this, a new chapter that starts on the
  // same tab as the last would be ignored by OnTabButton and keep the old rows.
  tab = EventTab::None;
  OnTabButton(read_in == EventTab::None ? chapter.Tabs().front() : read_in);
  // The scroll can be restored only after OnTabButton has filled the list.
  if (read_in != EventTab::None) episodes->RestoreScroll();
  screenController()->SetTitleText(
      Localized(tab == EventTab::Rovora ? "HOME_GAME_STORY_EVENT_STORY_SCENARIO_SELECT_ROVORA_STORY_TITLE"
                                        : "HOME_GAME_STORY_EVENT_STORY_SCENARIO_SELECT_EVENT_STORY_TITLE"));
}

void EventStoryScenarioSelectController::OnShown() {
  if (!chapter.HasMoved() || Util::LoadInt(PPKeys::ShowMainStoryMovePopup) != 0) return;
  Instantiate<QxWindow>("FirstMainStoryMoveConfirmWindow", Windows())
      ->Present({this, [] { Util::SaveInt(PPKeys::ShowMainStoryMovePopup, 1); }});
}

void EventStoryScenarioSelectController::OnBackButton() {
  // The flag is used up by reading it, so it sends the player to the event's top screen once.
  // Later returns lead to the chapters, with the home music.
  if (std::exchange(DataManager::homeScreenDisplayInfo().next_event_top_move, false))
    return HomeSceneController::Instance()->ChangeScreen("Event");
  AudioManager::Instance()->PlayHomeBgm({}, kMusicFade);
  screenController()->OpenScreen(StorySelectScreenController::StoryScreenType::Event);
}

Ref<Object> EventStoryScenarioSelectController::Windows() const { return screenController()->winParent; }

// ---- Tabs ----

void EventStoryScenarioSelectController::ShowTabs() {
  // The width depends on the number of tabs: three tabs get 199 each. The table covers one to
  // five, so an empty list or a sixth tab would read outside it.
  constexpr float kWidths[] = {309, 309, 199, 149, 119};
  const std::vector<EventTab> tabs = chapter.Tabs();
  for (const Ref<QxTabButton>& button : tabButtons) button->Node().SetActive(false);
  for (const EventTab shown : tabs) {
    Object& button = tabButtons[ToInt(shown)]->Node();
    // Moving each shown button to the end in turn puts them in the order in which the chapter
    // lists its tabs.
    button.SetSiblingIndex(-1);
    button.SetActive(tabs.size() > 1);
    button.place.SetWidth(kWidths[tabs.size() - 1]);
  }
  storyTypeTitleText->Node().Parent()->SetActive(tabs.size() == 1);
  // A single tab has no visible button, so its label is borrowed for the title that stands in its
  // place.
  storyTypeTitleText->SetText(tabButtons[ToInt(tabs.front())]->Node().FindBelow<Label>()->Text());
}

void EventStoryScenarioSelectController::OnTabButton(EventTab type) {
  // A second tap on the open tab does nothing, so the list is not built again.
  if (std::exchange(tab, type) == type) return;
  ChooseTab(tabButtons, ToInt(tab));
  episodes->Show(chapter.Rows(tab), {this, &EventStoryScenarioSelectController::OnScenarioButton});
  ShowButtons();
}

void EventStoryScenarioSelectController::Refresh() {
  // Unlike OnTabButton, this changes the rows of the list already shown, and the tap handler given
  // to Show is not passed again.
  episodes->Change(chapter.Rows(tab));
  ShowButtons();
}

void EventStoryScenarioSelectController::ShowButtons() {
  allOpenButton->SetActive(chapter.OffersOpenAll(tab));
  allOpenButtonMask->SetActive(chapter.CalculateEventOpenAllCost(tab).ids.empty());
  shopOpenButton->SetActive(tab == EventTab::Event &&
                            DataManager::archive_shop_item_table().GetArchiveShopIdByEventScenarioChapterId(
                                chapter.id) != ArchiveShopId::none);
  // With every story unlocked the shop has nothing left to offer here. OnShopButton reads this
  // same mask to decide whether a tap counts.
  shopOpenMask->SetActive(std::ranges::all_of(chapter.Rows(tab), &EpisodeRow::unlocked));
}

void EventStoryScenarioSelectController::OnArasujiButton() {
  DataManager::InitSlideController({Format("summary_{0}", chapter.event)}, {}, /*close_button_active=*/true,
                                   /*is_page_active=*/false);
}

void EventStoryScenarioSelectController::OnShopButton() {
  if (shopOpenMask->IsSwitchedOn()) return;
  const EventGate::Notice notice = chapter.NoticeBeforeKeys(tab, /*for_all=*/true);
  // Only the pick-up notice goes before the shop. A reprint or shop notice is dropped, and the
  // player is led on at once.
  AfterNotice(notice == EventGate::Notice::PickUp ? notice : EventGate::Notice::None,
              {this, [this] { LeadTo::ArchiveShop(chapter.id); }});
}

// ---- Opening stories ----

void EventStoryScenarioSelectController::OnScenarioButton(const EpisodeRow& row) {
  Pass(chapter.Tap(tab, row), row);
}

void EventStoryScenarioSelectController::AfterNotice(EventGate::Notice notice, Callback<> then) {
  // Without a notice the next step runs immediately; otherwise it is handed to the popup and waits
  // there.
  if (notice == EventGate::Notice::None) return then();
  Instantiate<EventStoryConfirmPopup>(Windows())->Init(notice, std::move(then));
}

void EventStoryScenarioSelectController::Pass(const EventGate& gate, const EpisodeRow& row) {
  // Gate and row are captured by value, because the notice can stay open long after the caller's
  // references are gone.
  AfterNotice(gate.notice, {this, [this, gate, row] { PassNow(gate, row); }});
}

void EventStoryScenarioSelectController::PassNow(const EventGate& gate, const EpisodeRow& row) {
  using Kind = EventGate::Kind;
  switch (gate.kind) {
    case Kind::Nothing:
      return;
    case Kind::Story:
      return OpenPlaybackConfirmationWindow(row);
    case Kind::Message:
      return ShowNotice(gate.text);
    case Kind::Condition:
      ErrorManager::Instance()->InstanceWindow(
          QuietNotice(Localized("HOME_GAME_STORY_EVENT_STORY_SCENARIO_SELECT_POP_TITLE"), gate.text));
      return;
    case Kind::TowerCondition:
      return Instantiate<RovoraStoryGenericOpenConditionPurposeWindow>(Windows())->OpenWindow(
          {gate.text, gate.time});
    case Kind::CampaignEnded:
      return screenController()->CreateReleasedConfirmationWindow();
    case Kind::CampaignChoice:
      // The first answer goes to WithKeys and not back to Tap, which would return the same choice
      // again. The second plays the story without unlocking it.
      return Instantiate<EventCampaignConfirmWindow>(Windows())->Init(
          {this, [this, row] { Pass(chapter.WithKeys(tab, row.id), row); }},
          {this, [this, row] { OpenPlaybackConfirmationWindow(row); }});
    case Kind::MovedToMainStory: {
      // Only the first character of the number is read, so one that begins with 3 gives 3, and one
      // that does not begin with a digit gives 0. Stories outside the special spot pass 0 and no
      // id.
      const bool of_spot = tab == EventTab::SpecialSpotMain;
      return Instantiate<MainStoryMoveWindow>(Windows())->Init(
          row.title, of_spot ? TryParseInt(row.number.substr(0, 1)).value_or(0) : 0,
          of_spot ? std::optional(row.id) : std::nullopt, {this, GoToMovedStory});
    }
    case Kind::SpecialTraining:
      return OpenToSpecialIkuseiWindow();
    case Kind::NoKey:
      return Instantiate<EventNoItemWindow>(Windows())->InitEventNoItemWindow(chapter.key);
    case Kind::Key:
      return OfferUnlock(gate.keys,
                         Localized("HOME_GAME_STORY_EVENT_STORY_EVENT_CONDITION_DESCRIPTION",
                                   DataManager::item_table().GetInfo(chapter.key).name),
                         row.id, /*isAll=*/false);
  }
}

void EventStoryScenarioSelectController::OpenPlaybackConfirmationWindow(const EpisodeRow& row) {
  if (row.type != StoryType::Ikusei)
    return screenController()->OpenStory(row, /*isFavorite=*/false,
                                         {this, &EventStoryScenarioSelectController::Refresh});
  // A training episode would return to its character.
  const StoryStart start{row.type, row.id, row.script,
                         tab == EventTab::SpecialSpotMain ? StoryScreenName::SpecialIkuseiMainStory
                                                          : StoryScreenName::SpecialIkuseiSubStory};
  // TabOf maps both screen names given to the start back to their tabs, so the player can return
  // to the one they left.
  Instantiate<VoiceConfirmWindow>(Windows())->Init(row.type, row.id, row.script, false,
                                                   {this, [start](bool is_voice) { start.Go(is_voice); }});
}

void EventStoryScenarioSelectController::OnAllOpenStoryButton() {
  if (!chapter.CalculateEventOpenAllCost(tab).ids.empty())
    return AfterNotice(chapter.NoticeBeforeKeys(tab, /*for_all=*/true),
                       {this, &EventStoryScenarioSelectController::OpenAllStoryKeyWindow});
  // With nothing to open, the first row that is locked or waits for its time explains why, and the
  // search ends there.
  for (const EpisodeRow& row : chapter.Rows(tab)) {
    if (!row.unlocked || row.time_locked) return Pass(chapter.Explain(tab, row.id), row);
  }
}

void EventStoryScenarioSelectController::OpenAllStoryKeyWindow() {
  // The cost is worked out again, since a notice may have stood between the tap and this window.
  // An empty result must stop here, before the last id is read.
  const EventChapter::OpenAll all = chapter.CalculateEventOpenAllCost(tab);
  if (all.ids.empty()) return;
  const std::vector<EpisodeRow> rows = chapter.Rows(tab);
  // The place of the last story to be opened, counted from 1. If that is the fifth of eight, the
  // question names 5 as the place it reaches; if it is the eighth, the question speaks of all and
  // names the price.
  const auto last = std::ranges::find(rows, all.ids.back(), &EpisodeRow::id) - rows.begin() + 1;
  const std::string name = DataManager::item_table().GetInfo(chapter.key).name;
  OfferUnlock(
      all.keys,
      last == std::ssize(rows)
          ? Localized("HOME_GAME_STORY_EVENT_STORY_EVENT_CONDITION_DESCRIPTION_ALL", name, all.keys)
          : Localized("HOME_GAME_STORY_EVENT_STORY_EVENT_CONDITION_DESCRIPTION_MID_FOLLOW", name, last),
      chapter.id, /*isAll=*/true);
}

// The id belongs to a story when isAll is false and to the chapter when it is true; both are sent
// through the same request.
void EventStoryScenarioSelectController::OfferUnlock(int keys, const std::string& question, int id,
                                                     bool isAll) {
  const Ref<EventConditionWindow> window = Instantiate<EventConditionWindow>(Windows());
  // Runs only when the request has succeeded. The window may be gone by then, so it is checked
  // before being dismissed, while the rows are refreshed in either case.
  const Callback<> unlocked(this, [this, window] {
    Refresh();
    if (window) window->Dismiss();
  });
  window->CommonInit(keys, chapter.key, question,
                     {this, [this, id, isAll, unlocked] {
                        // The story type is taken from the tab at the moment of confirming, not
                        // when the window was opened.
                        Post(ScenarioUnlockAPI(EventChapter::TypeOf(tab), id, isAll), unlocked);
                      }});
}

}  // namespace velumen
