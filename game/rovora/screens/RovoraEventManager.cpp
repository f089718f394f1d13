/*
 * Runs the tower's screens as children of `viewsHierarchy`, the last child being the foremost.
 * `Enter` asks the server and picks the end screen, the prologue or the top screen; `OpenScreen`
 * then stacks screens by template name, and `CloseScreen` and `GoToTopScreen` take them off again.
 * Both ways of closing share `closing`, so one has to end before another begins. Mini talks lie in
 * the same hierarchy, on a canvas above the screens, and are played one by one.
 */
#include "game/rovora/screens/RovoraEventManager.h"

#include "engine/draw/Canvas.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/requests/ErrorManager.h"
#include "game/core/requests/Posted.h"
#include "game/core/words/ResourceNames.h"
#include "game/data/player/MyItem.h"
#include "game/data/player/events/EventInfo.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/stories/StoryToReadInfo.h"
#include "game/data/tables/events/RovoraGlobalTable.h"
#include "game/data/tables/rewards/ItemTable.h"
#include "game/data/tables/stories/EventScenarioTables.h"
#include "game/home/HomeSceneController.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/rovora/beast/EventBeast.h"
#include "game/rovora/state/RovoraInfo.h"
#include "game/rovora/tables/RovoraEventDataTable.h"
#include "game/rovora/tables/RovoraMiniTalkTable.h"
#include "game/story/talk/MiniConversationPresenter.h"
#include "game/ui/dialogs/Dialogs.h"

namespace velumen {
namespace {

const Registered<RovoraEventManager> registered;

// The foremost order is 50 plus the number of children. With one screen open, a new talk is the
// second child, so its canvas gets 50 + 2 + 10 = 62.
constexpr int kLowestScreenOrder = 50, kTalkAboveScreens = 10;

/// Null for those that another screen shows by itself.
const char* TemplateOf(RovoraEventScreen screen) {
  using enum RovoraEventScreen;
  switch (screen) {
    case Top:
      return "RovoraEventTopPresenter";
    case OrdealRoomSelect:
      return "RovoraEventRoomSelectPresenter";
    case OrdealRoomInfo:
      return "OrdealRoomChallengePreparationPresenter";
    case Contact:
      return "RovoraEventContactPresenter";
    case ExploreTower:
      return "ExploreTopPresenter";
    case RewardListFromTop:
    case RewardListFromOrdeal:
      return "RovoraEventTaskRewardPresenter";
    case KeyExchange:
      return "RovoraEventKeyExchangePresenter";
    case TopEndEvent:
      return "RovoraEventEndPresenter";
    default:
      return nullptr;
  }
}

// The records are filled before the scene changes, since the story scene is loaded by name and is
// handed nothing else here. Home's next screen is set after the story's record, because making
// such a record can change it, as the talks below show.
void ShowRovoraPrologue(int prologue_id) {
  const auto& story = DataManager::event_rovora_table().GetSingleRovoraScenario(prologue_id);
  DataManager::story_to_read() =
      StoryToReadInfo(StoryType::Rovora, story.id,
                      Format(Util::rovora_story_script_name, ToInt(story.event_id), story.no), true);
  DataManager::homeScreenDisplayInfo().SetEventScreen();
  SceneManager::Instance()->LoadScene("Story");
}

// The screen is switched on before it is updated, so `UpdateScreen` works on active objects. A
// child without a presenter is merely switched on.
void BringBack(const Ref<Object>& screen) {
  screen->SetActive(true);
  if (const Ref<RovoraEventPresenterBase> presenter = screen->Find<RovoraEventPresenterBase>())
    presenter->UpdateScreen();
}

}  // namespace

RovoraEventScreen& RovoraEventManager::ForceOpenScreen() {
  struct Wish {
    RovoraEventScreen screen = RovoraEventScreen::None;
  };
  return Service<Wish>().screen;
}

// The order of the checks matters: an ended event asks the server nothing, and a prologue replaces
// the top screen altogether. On both ways the wish in `ForceOpenScreen` stays unread.
Task RovoraEventManager::Enter() {
  const EventInfo& events = DataManager::event_info_list();
  // A tower that the tables don't know can't be played either.
  if (events.IsEndEvent() || !DataManager::rovoraEventDataTable().IsRovoraEventId(events.GetEventId()))
    co_return OpenScreen(RovoraEventScreen::TopEndEvent);
  if (!co_await Posted(RovoraInfoApi())) {
    // Some refusals only close their dialog, and would leave an empty screen behind it.
    const Ref<HomeSceneController> home = HomeSceneController::Instance();
    // Home may still be changing to this screen when the refusal arrives. It may also vanish
    // during the wait, which is why it is tested within the wait and again after it.
    co_await Until([home] { return !home || home->State() == HomeSceneController::ScreenState::Ready; });
    if (home) home->ChangeScreen("Home");
    co_return;
  }
  const RovoraInfo& tower = DataManager::rovora_info();
  // A prologue that no table knows could never be reported as read.
  if (tower.prologue_id &&
      DataManager::event_rovora_table().GetSingleRovoraScenario(*tower.prologue_id).id != 0)
    co_return ShowRovoraPrologue(*tower.prologue_id);
  if (tower.transfer_dialog_flag) TransferDialog();
  OpenScreen(RovoraEventScreen::Top);
  // The exchange reads and clears the wish in one step, so it serves a single opening. A wish for
  // anything but the doors is dropped. The top screen is opened first, which gives the doors a
  // screen to return to.
  if (std::exchange(ForceOpenScreen(), RovoraEventScreen::None) == RovoraEventScreen::OrdealRoomSelect)
    OpenScreen(RovoraEventScreen::OrdealRoomSelect);
}

void RovoraEventManager::TransferDialog() {
  // The saved climb is deleted in the notice's callback, not when the notice appears.
  ShowNotice(Localized("TOWER_TRANSFER_ENDED_CLIMB"), {ErrorManager::Instance(), [] {
                                                         Util::Delete(PPKeys::RovoraDungeonSaveData);
                                                         Util::Save();
                                                       }});
}

// The checks run from the value to the template: the range first, then the end of the event, then
// the talk, which has no screen template, then room for more keys. `SpecialCard`, `Story` and
// `Rule` are valid values without a template, so they end quietly.
void RovoraEventManager::OpenScreen(RovoraEventScreen screen) {
  using enum RovoraEventScreen;
  if (screen < Top || screen >= None)
    return log::Warning(Format("不正な値が入力されました。：{0}", ToInt(screen)));
  if (screen == Top && DataManager::event_info_list().IsEndEvent()) screen = TopEndEvent;
  if (screen == MiniConversation) return OpenTalk({});
  if (screen == KeyExchange && !CheckKeyExchange()) return;
  const char* name = TemplateOf(screen);
  if (!name) return;
  // A screen takes no touches until it has faded in: a second tap would open another one beneath it.
  if (viewsHierarchy->ChildCount() > 1 && viewsHierarchy->Children().back()->name == name) return;
  const auto presenter = Instantiate<RovoraEventPresenterBase>(name, viewsHierarchy);
  // The template's name becomes the object's name. The guard against a second tap and the search
  // for doubles in `Close` both compare it.
  presenter->Node().name = name;
  // Set before `Initialize`, so that a presenter can ask there how it was opened:
  // `RewardListFromTop` and `RewardListFromOrdeal` share one template and differ in this value
  // alone.
  last_opened = screen;
  presenter->Initialize();
}

void RovoraEventManager::ResumeOrChooseRoom() {
  RovoraInfo& tower = DataManager::rovora_info();
  if (!tower.dungeon_data.start_flag) return OpenScreen(RovoraEventScreen::OrdealRoomSelect);
  // Tells the dungeon that this climb goes on and is no new one. It has to be set before the scene
  // is loaded.
  tower.SetIsDungeonNewStart(false);
  SceneManager::Instance()->LoadScene("RovoraDungeon");
}

void RovoraEventManager::CloseScreen(Ref<RovoraEventScreenAnimator> closeScreenAnimator,
                                     Callback<> onFinishCallback) {
  // A call during a running close is ignored, and its `onFinishCallback` is not called either.
  if (closing.IsOver()) closing = Start(Close(closeScreenAnimator, onFinishCallback));
}

// Closes the last child. With top, doors and room info stacked, room info is `leaving` and the
// doors are `shown`. If a single screen is left, nothing closes and `finished` is not called.
Task RovoraEventManager::Close(Ref<RovoraEventScreenAnimator> animator, Callback<> finished) {
  const std::vector<Ref<Object>> screens = viewsHierarchy->Children();
  if (screens.size() < 2) co_return log::Message("CloseしようとしているスクリーンがRootなので中止します");
  const Ref<Object> leaving = screens.back(), shown = screens[screens.size() - 2];
  // Switched on before the fade, so that the leaving screen uncovers a finished picture and not an
  // empty one.
  BringBack(shown);
  if (animator) co_await animator->HideScreenAnimation();
  // The list was taken before the fade, and a screen may have gone meanwhile, so its entries are
  // tested again before use.
  if (leaving) leaving->Destroy();
  // The tasks' buttons can lead to a screen that already lies further down.
  for (const Ref<Object>& other : screens) {
    if (other && shown && other != shown && other->name == shown->name) other->Destroy();
  }
  // The children are read anew a frame after the destroying, so that the leaving screen no longer
  // counts as the last one.
  co_await NextFrame();
  // One that was opened meanwhile hides the others itself, if it covers them.
  if (viewsHierarchy->Children().back() == shown) InActiveScreenWithoutForemostViewers();
  // Cleared before the callback, which may itself close a screen; `CloseScreen` would otherwise
  // still find this one running.
  closing = {};
  finished();
}

void RovoraEventManager::GoToTopScreen(Ref<RovoraEventScreenAnimator> closeScreenAnimator) {
  if (closing.IsOver() && viewsHierarchy->ChildCount() > 0)
    closing = Start(CloseAllButTop(closeScreenAnimator));
}

Task RovoraEventManager::CloseAllButTop(Ref<RovoraEventScreenAnimator> animator) {
  const std::vector<Ref<Object>> screens = viewsHierarchy->Children();
  // The bottom screen is shown and updated beneath the foremost, which alone fades. Those between
  // go together with it afterwards, from index 1 on, so that the bottom one stays.
  BringBack(screens.front());
  if (animator) co_await animator->HideScreenAnimation();
  for (std::size_t i = 1; i < screens.size(); ++i) {
    if (screens[i]) screens[i]->Destroy();
  }
}

Task RovoraEventManager::OpenMiniConversationScreen(int beforeLevel, int currentLevel) {
  const EventId event = DataManager::event_info_list().GetEventId();
  co_await OpenMiniConversationScreen(
      DataManager::rovoraMiniTalkTable().GetIdsReleasedBetween(event, beforeLevel, currentLevel));
}

Task RovoraEventManager::OpenMiniConversationScreen(std::vector<int> miniTalkIds) {
  const int event = ToInt(DataManager::event_info_list().GetEventId());
  for (const int id : miniTalkIds) {
    if (id == 0) continue;
    // A talk changes no scene, so it must not decide where home opens next.
    const std::string next_screen = DataManager::homeScreenDisplayInfo().screen_name;
    // The record names the script for the talk opened next, so it has to be filled before
    // `OpenTalk`.
    DataManager::story_to_read() = StoryToReadInfo(
        StoryType::MiniConversation, id, Format(Util::rovora_mini_talk_script_name, event, id), true);
    DataManager::homeScreenDisplayInfo().screen_name = next_screen;
    // Waits until the talk reports its end. Without that, the next round would overwrite the
    // record and lay a second talk over the first.
    co_await Called([this](Callback<> finished) { OpenTalk(finished); });
  }
}

void RovoraEventManager::OpenTalk(Callback<> finished) {
  const Ref<MiniConversationPresenter> talk = Instantiate<MiniConversationPresenter>(viewsHierarchy);
  // The talk is already a child when its order is worked out, so it counts itself.
  talk->Node().Add<Canvas>()->SetOrder({Layer::UI, ForemostViewersSortingOrder() + kTalkAboveScreens});
  talk->InjectDataPack({finished});
  talk->Initialize();
}

int RovoraEventManager::ForemostViewersSortingOrder() const {
  return kLowestScreenOrder + static_cast<int>(viewsHierarchy->ChildCount());
}

void RovoraEventManager::InActiveScreenWithoutForemostViewers() {
  const std::vector<Ref<Object>> screens = viewsHierarchy->Children();
  for (const Ref<Object>& screen : screens) screen->SetActive(screen == screens.back());
}

// Reaching the limit exactly is allowed. With 95 keys, a limit of 99 and 2 keys for an exchange,
// two exchanges give 99 and pass, while three give 101 and are refused. The product is taken in 64
// bits, so that a large count does not overflow.
bool CheckKeyExchange(int exchanges) {
  const ItemID key = TowerKey();
  const std::int64_t gained =
      std::int64_t{exchanges} * DataManager::rovora_global_table().GetExchangeKeyRate();
  if (DataManager::my_item().GetitemCount(key) + gained <= DataManager::item_table().GetInfo(key).max_num)
    return true;
  ShowNotice(Localized("TOWER_KEYS_FULL"));
  return false;
}

}  // namespace velumen
