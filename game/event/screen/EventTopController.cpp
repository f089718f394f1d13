/*
 * Prepares and runs the top page of an event: it creates the view for the event's kind, collects
 * the pictures to load, draws a background by name and answers the buttons that the views share.
 * Both GetLoadFileNames and InitEventTop fetch the view through GetActualEventTopView, so
 * whichever runs first creates it. The views reach back up the tree through Controller(). Two ids
 * are in play and are not interchangeable: the tutorial record goes by GetEventId, the bonus page
 * and the stories by GetReplayEventId.
 */
#include "game/event/screen/EventTopController.h"

#include "engine/draw/Image.h"
#include "engine/values/Format.h"
#include "engine/values/Random.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/words/ResourceNames.h"
#include "game/data/player/events/EventInfo.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/home/MissionScreenName.h"
#include "game/data/player/home/StoryScreenName.h"
#include "game/data/player/missions/MissionSelectInfo.h"
#include "game/data/tables/events/EventTables.h"
#include "game/data/tables/stories/EventScenarioTables.h"
#include "game/event/pieces/EventPieces.h"
#include "game/event/screen/EventController.h"
#include "game/event/screen/EventTopView.h"
#include "game/home/HomeSceneController.h"
#include "game/resources/scenes/LeadTo.h"
#include "game/ui/tutorials/HelpWindow.h"
#include "game/ui/web/QxWebView.h"

namespace velumen {
namespace {

const Registered<EventTopController> registered;

/// It has a background for each wizard.
constexpr EventId kEventOfManyBackgrounds{69};
constexpr int kManyBackgrounds = 21;

}  // namespace

Ref<EventTopController> EventTopViewBase::Controller() const {
  return Node().FindAbove<EventTopController>();
}

std::string EventTopViewBase::EndTimeToString(DateTime end) {
  return EndDateText("HOME_GAME_EVENT_TOP_BASE_DATE", end);
}

Ref<EventTopViewBase> EventTopController::GetActualEventTopView() {
  constexpr char kBattleView[] = "ContinuousBattleEventTopView";
  // Once created, the view is kept: later calls return the same one, even if the event type has
  // changed since.
  if (targetView) return targetView;
  const bool is_battle = DataManager::event_info_list().GetEventType() == EventType::continuousBattle;
  return targetView = Instantiate<EventTopViewBase>(is_battle ? kBattleView : "EventTopView", views);
}

std::vector<std::string> EventTopController::GetLoadFileNames() {
  const EventInfo& events = DataManager::event_info_list();
  const EventId shown = events.GetReplayEventId();
  std::vector<std::string> names = GetActualEventTopView()->GetLoadFileNames();
  // The main background is listed even when the table names others, because DrawBackgroundName
  // falls back to it.
  names.insert(names.end(), {Util::Named(Util::event_main_bg, shown), LogoName()});
  for (const std::string& name : DataManager::event_table().GetEventTopBackgroundName(shown)) {
    if (!name.empty()) names.push_back(name);
  }
  // The draw happens later and may hit any of them, so all the pictures from _1 to _21 are loaded
  // beforehand.
  if (events.GetEventId() == kEventOfManyBackgrounds) {
    for (int i = 1; i <= kManyBackgrounds; ++i)
      names.push_back(Format("{0}_{1}", Util::Named(Util::event_main_bg, kEventOfManyBackgrounds), i));
  }
  return names;
}

std::string EventTopController::DrawBackgroundName() {
  const EventInfo& events = DataManager::event_info_list();
  std::string name = DataManager::event_table().GetLotteryEventTopBackgroundName(events.GetReplayEventId());
  // An empty name from the table means that the event has no entry of its own to draw from.
  if (name.empty()) name = Util::Named(Util::event_main_bg, events.GetReplayEventId());
  // The suffix is added to whichever name was found above. The bound passed is 22, one past the
  // last picture, so the suffixes match the _1 to _21 that GetLoadFileNames lists.
  if (events.GetEventId() == kEventOfManyBackgrounds)
    name += Format("_{0}", Service<Random>().Range(1, kManyBackgrounds + 1));
  return name;
}

std::string EventTopController::LogoName() {
  const EventInfo& events = DataManager::event_info_list();
  // Only the type replayEvent takes the event's own id; multipleReplayEvent takes the replay id
  // like the other kinds.
  return Util::Named(Util::event_logo, events.GetEventType() == EventType::replayEvent
                                           ? events.GetEventId()
                                           : events.GetReplayEventId());
}

void EventTopController::InitEventTop() {
  const EventInfo& events = DataManager::event_info_list();
  const std::vector<int>& slides =
      events.GetEventType() == EventType::multipleReplayEvent
          ? DataManager::multipleReplayDataTable().GetTopSlideNo(events.GetMultipleReplayId())
          : DataManager::event_table().GetTopSlideNo(events.GetEventId());
  // The slides are not shown from here. Their presence only tells whether there is a tutorial to
  // open; without slides nothing is opened and nothing is recorded.
  if (!slides.empty()) CheckEventTutorialWindow();
  GetActualEventTopView()->Init();
}

void EventTopController::CheckEventTutorialWindow() {
  const EventInfo& events = DataManager::event_info_list();
  const EventId event = events.GetEventId();
  // The preference holds a single id, that of the last event whose help was opened. If it holds 68
  // and the event is 69, the window opens and 69 is stored, so the next visit returns here. An
  // ended event returns too and leaves the record as it was.
  if (events.IsEndEvent(event) || Util::LoadInt(PPKeys::EVENT_TOP_ENTER) == ToInt(event)) return;
  Util::OpenHelpWindow(Util::HelpType::EventTop, {}, /*close_button_active=*/false);
  Util::SaveInt(PPKeys::EVENT_TOP_ENTER, ToInt(event));
  Util::Save();
}

void EventTopController::Refresh() {
  // Looked up by its type, since SwitchScreenUIs is not part of EventTopViewBase. If no
  // EventTopView stands below, nothing happens.
  if (const Ref<EventTopView> view = views->FindBelow<EventTopView>()) view->SwitchScreenUIs();
}

const Sprite& EventTopController::GetBg() const { return backgroundImage->GetSprite(); }

void EventTopController::SetBg(Sprite sprite) {
  backgroundImage->SetSprite(std::move(sprite));
  backgroundImage->SetNativeSize();
}

void EventTopController::OnBackButton() {
  constexpr int kEventTab = 2;
  HomeScreenDisplayInfo& record = DataManager::homeScreenDisplayInfo();
  // Any recorded next screen other than "Mission" leads home, and the record is left untouched.
  if (record.GetNextScreenName() != "Mission") return HomeSceneController::Instance()->ChangeScreen("Home");
  const MissionSelectInfo& missions = DataManager::mission_select_info();
  const EventContentsId contents = DataManager::event_info_list().GetContentsId();
  // A stage selection is recorded only while it has something to offer; otherwise the mission
  // screen name stays what it was. This must happen before ChangeScreen, which opens the screen
  // that the record is meant for.
  if (contents == EventContentsId::yakusai && missions.HaveYakusaiEventCurrentTime())
    record.SetMissionScreenName(MissionScreenName::VisitationStageSelect, kEventTab);
  if (contents == EventContentsId::kunren && !missions.GetSpecialStages().empty())
    record.SetMissionScreenName(MissionScreenName::TrainingStageSelect, kEventTab);
  HomeSceneController::Instance()->ChangeScreen("Mission");
}

void EventTopController::OnRuleButton() { Util::OpenHelpWindow(Util::HelpType::Event); }

void EventTopController::OnSpecialEffectCardButton() {
  const Ref<QxWindow> window =
      specialCardDetailWindow.Make<QxWindow>(EventController::Above(*this)->winParent);
  window->Present();
  window->Node().FindBelow<QxWebView>()->Open(
      EventBonusPageUrl(DataManager::event_info_list().GetReplayEventId()));
}

void EventTopController::OnRankingButton() {
  EventController::Above(*this)->OpenRankingOrReward(RankingOrReward::Ranking);
}

void EventTopController::OnRewardListButton() {
  EventController::Above(*this)->OpenRankingOrReward(RankingOrReward::PointReward);
}

void EventTopController::OnEventStoryButton() {
  const auto episodes = DataManager::event_scenario_table().GetScenarioChapterList(
      DataManager::event_info_list().GetReplayEventId());
  // The story screen opens at the first chapter of the list, or gets 0 as the id when the event
  // has none.
  LeadTo::Story(StoryScreenName::EventStory, episodes.empty() ? 0 : episodes.front().id, /*from_event=*/true);
}

}  // namespace velumen
