/*
 * Runs the story screen as a series of page turnings. Init picks the first page from the home
 * record; OpenScreen, Close and the default back step of a page all end in TurnTo, whose coroutine
 * closes the old page, loads the new one and fades it in. `turns` numbers these turnings, so that
 * one overtaken during a wait gives up. Leaving takes two steps: Leave outdates pending turnings
 * and sends the hearts, then Clear removes the page and the windows.
 */
#include "game/storyselect/StorySelectScreenController.h"

#include "engine/text/InputField.h"
#include "engine/text/Label.h"
#include "engine/time/Called.h"
#include "engine/values/Strings.h"
#include "game/core/endpoints/DebugEndpoints.h"
#include "game/core/requests/ApiManager.h"
#include "game/core/start/Environment.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/home/StoryScreenName.h"
#include "game/event/stamps/StampRallyTables.h"
#include "game/home/HomeSceneController.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/resources/sound/AudioManager.h"
#include "game/storyselect/StoryBackground.h"
#include "game/storyselect/start/VoiceConfirmWindow.h"
#include "game/ui/buttons/TouchBlock.h"
#include "game/ui/dialogs/Dialogs.h"

namespace velumen {
namespace {

const Registered<StorySelectScreenController> registered;

using StoryScreenType = StorySelectScreenController::StoryScreenType;

// Several lists share one page, so the page itself has to read the record to know which of them is
// meant. A name without a case here leads to the top menu.
StoryScreenType DoorOf(StoryScreenName name) {
  using enum StoryScreenName;
  switch (name) {
    case MainStory:
      return StoryScreenType::Main;
    case IkuseiStory:
    case CardStory:
    case LoveStory:
      return StoryScreenType::Chara;
    case EventStory:
    case SpecialIkuseiMainStory:
    case SpecialIkuseiSubStory:
    case LoginStory:
    case RovoraStory:
      return StoryScreenType::Event;
    case Favorite:
      return StoryScreenType::Favorite;
    default:
      return StoryScreenType::Top;
  }
}

/// Who leaves by the lower bar goes back neither to that list nor to the event from which he came.
void ForgetWayHere() {
  HomeScreenDisplayInfo& record = DataManager::homeScreenDisplayInfo();
  record.ResetStoryScreen();
  record.next_event_top_move = false;
}

}  // namespace

// Looked up at each call, so a page must hang below the controller's object in the scene.
Ref<StorySelectScreenController> StorySelectScreenView::screenController() const {
  return Node().FindAbove<StorySelectScreenController>();
}

void StorySelectScreenView::OnBackButton() { screenController()->OpenScreen(StoryScreenType::Top); }

// ---- From page to page ----

void StorySelectScreenController::Init() {
  debug_obj->SetActive(Util::IsDebug());
  stampRallyButton->SetActive(!DataManager::stampRallyCardTable().GetActivePageList().empty());
  // The record is only read here. Turn resets it after the page has been shown, so the page can
  // still take the story's id from it while loading.
  OpenScreen(DoorOf(DataManager::homeScreenDisplayInfo().story_screen_name));
}

void StorySelectScreenController::OpenScreen(StoryScreenType type) {
  // `doors` has to be linked in the order of StoryScreenType from Top on: Main is 2 - 1 = 1. None
  // would give -1 and is raised to 0, the top menu.
  TurnTo(doors[std::max(0, ToInt(type) - ToInt(StoryScreenType::Top))]);
}

void StorySelectScreenController::TurnTo(Ref<StorySelectScreenView> page) { Start(Turn(page)); }

Task StorySelectScreenController::Turn(Ref<StorySelectScreenView> page) {
  // Lives in the coroutine's frame, so the block ends at whichever co_return is reached.
  const TouchBlock block;
  const int turn = ++turns;
  if (actualView && actualView != page) {
    actualView->Close();
    actualView->FadeOut();
  }
  // Set before the page has loaded. If another turning starts meanwhile, this page gets Close and
  // FadeOut although its Init may not have ended, and it must cope with that.
  actualView = page;
  // Cleared before Init, so that a page which sets the part during its loading keeps its value.
  part_value = 0;
  co_await page->Init();
  // Init may itself have turned to another page. That newer turning has raised `turns`, and this
  // one must not fade its page in over it.
  if (turn != turns) co_return;
  co_await Called([&](Callback<> shown) { page->FadeIn(shown); });
  if (turn != turns) co_return;
  // Has to come before the reset below, because OnShown may still read the record.
  Guarded("a story list", [&] { page->OnShown(); });
  DataManager::homeScreenDisplayInfo().ResetStoryScreen();
  // Whoever comes back from a story has waited behind the curtain for his list.
  SceneManager::Instance()->FadeCurtainOut();
}

void StorySelectScreenController::OnBackButton() {
  // The callback is bound to the page that is current now, not to the one current when the hearts
  // have been sent.
  if (actualView) AfterFavoritesSent({actualView, &StorySelectScreenView::OnBackButton});
}

void StorySelectScreenController::Close() {
  AfterFavoritesSent({this, [this] {
                        ForgetWayHere();
                        // On the top menu there is nowhere further back to go, so only the record
                        // is cleared.
                        if (!actualView || actualView == doors.front()) return;
                        AudioManager::Instance()->PlayHomeBgm();
                        OpenScreen(StoryScreenType::Top);
                      }});
}

void StorySelectScreenController::Leave() {
  // A turning that still waits for its page finds a newer number and ends without fading in.
  ++turns;
  AfterFavoritesSent({});
  ForgetWayHere();
}

void StorySelectScreenController::Clear() {
  background->Stop();
  for (const Ref<Object>& window : winParent->Children()) window->Destroy();
  // `actualView` is emptied before the page is told, and the page is hidden at once instead of
  // fading. `turns` is not raised here; Leave has done that.
  if (const Ref<StorySelectScreenView> page = std::exchange(actualView, nullptr)) {
    page->Close();
    page->SetShown(false);
  }
}

// ---- For the pages ----

void StorySelectScreenController::SetTitleText(std::string title) { titleText->SetText(std::move(title)); }

void StorySelectScreenController::SetBackground(std::vector<std::string> names) {
  background->SetBackground(std::move(names));
}

void StorySelectScreenController::OpenStory(const EpisodeRow& story, bool isFavorite, Callback<> played) {
  // Small talks play above the list and report through `played`. The other kinds go through the
  // voice window, and `played` is dropped for them.
  if (story.type == StoryType::MiniConversation)
    return PlayMiniConversationStory(story.id, winParent, std::move(played));
  Instantiate<VoiceConfirmWindow>(winParent)->Init(story.type, story.id, story.script, isFavorite);
}

void StorySelectScreenController::OpenIkuseiStoryPlayConfirmWindow(int epiId, std::string script_name,
                                                                   bool isFavorite) {
  // Built before the question is asked and copied into the answer's callback, which runs after
  // this method has returned. The last field decides which list is opened after the story: the
  // favorites or the training episodes.
  const StoryStart start{StoryType::Ikusei, epiId, std::move(script_name),
                         isFavorite ? StoryScreenName::Favorite : StoryScreenName::IkuseiStory};
  AskOkCancel(Localized("HOME_GAME_STORY_SELECT_SCREEN_PLAY_STORY_CONFIRM_MESSAGE"),
              {this, [start] { start.Go(/*is_voice=*/true); }}, {},
              Localized("HOME_GAME_STORY_SELECT_SCREEN_PLAY_STORY_CONFIRM_TITLE"));
}

void StorySelectScreenController::CreateReleasedConfirmationWindow() {
  TellCampaignEnded(Localized("HOME_GAME_STORY_SELECT_SCREEN_RELEASE_END_MESSAGE"));
}

void StorySelectScreenController::OpenStampRally() {
  // A float, as there are parts such as 1.5; on pages that set no part it is 0.
  HomeSceneController::Instance()->OpenStampRallyWindow("Story", part_value,
                                                        /*forceReceivePage=*/false);
}

// ---- For testers ----

void StorySelectScreenController::AddDebugFavorites() {
  // Text that is no number counts as 99. A number below 1 is corrected to 1 both in the field and
  // in the request, so -5 adds one favorite.
  const int count = TryParseInt(debug_favorite_num->Text()).value_or(99);
  if (count < 1) debug_favorite_num->SetText("1");
  Post(DebugAddScenarioFavoritesAPI(std::max(1, count)), {this, [this] { debug_favorite_num->SetText(""); }});
}

void StorySelectScreenController::ResetDebugFavorites() { Post(DebugResetScenarioFavoritesAPI()); }

}  // namespace velumen
