/*
 * Leads from a finished story to whatever comes next. CallScenarioReadApi reports the reading,
 * sends changed favourites, shows the first-reading window and then loads the next tutorial step,
 * offers the following story or calls GoBack. The story_to_read record ties the steps together: it
 * names the story just read and the scene to return to, and is overwritten with the next story
 * just before the offer.
 */
#include "game/story/ending/StoryEnding.h"

#include "game/core/endpoints/StoryEndpoints.h"
#include "game/core/requests/ErrorManager.h"
#include "game/core/requests/Posted.h"
#include "game/core/tutorial/TutorialRoute.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/player/stories/MainScenarioShareRewardReceiveInfo.h"
#include "game/data/player/stories/ScenarioFavoritesInfo.h"
#include "game/data/player/stories/StoryToReadInfo.h"
#include "game/data/tables/rewards/RewardGroupTable.h"
#include "game/data/tables/stories/EventScenarioTables.h"
#include "game/data/tables/stories/MainScenarioShareRewardTable.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/LeadTo.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/story/chat/StoryReader.h"
#include "game/story/ending/NextStoryConfirmWindow.h"
#include "game/story/ending/StoryFirstReadingWindow.h"
#include "game/story/kinds/StoryKind.h"
#include "game/story/start/StoryStart.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/dialogs/ErrorWinInfo.h"

namespace velumen {
namespace {

const Registered<StoryEnding> registered;

bool ShowsFirstReading(StoryType type, int id) {
  return type != StoryType::LoginStory && type != StoryType::Rovora && !StoryKind::Of(type).IsLent(id);
}

int ChapterOf(int event_story_id) {
  using namespace DataManager;
  // The story leads to its event, and the event to the chapter.
  const EventId event = event_scenario_table().GetSingleScenario(event_story_id).event_id;
  return event_scenario_chapter_table().GetSingleChapterInfo(event).event_scenario_chapter_id;
}

}  // namespace

Routine StoryEnding::CallScenarioReadApi() {
  StoryToReadInfo& record = DataManager::story_to_read();
  // Such a story leaves for the title at once, with nothing reported.
  if (record.storyServer) co_return SceneManager::Instance()->LoadScene("Title");
  const StoryType type = record.story_type;
  const int id = record.story_id;
  const bool is_forced = !TutorialUtil::TutorialEnd();
  // A tutorial story is reported even where IsReportDue would say no.
  const bool is_first_reading = is_forced || StoryKind::Of(type).IsReportDue(id);

  // A story whose report fails stays unread. Only a forced one leaves the player nowhere else to go.
  while (is_first_reading && !co_await Posted(ScenarioReadApi(type, id))) {
    co_await WaitAfterFailure();
    // Outside the tutorial one failure ends everything here, so favourites are not sent either. In
    // the tutorial the loop posts again after each tap.
    if (!is_forced) co_return GoBack();
  }
  if (DataManager::scenario_favorites_info().IsChangeFavorite() && !co_await Posted(ScenarioFavoritesAPI()))
    co_await WaitAfterFailure();

  if (is_forced) AdvanceTutorial();
  if (is_first_reading && ShowsFirstReading(type, id))
    co_await Called(
        [&](Callback<> closed) { Instantiate<StoryFirstReadingWindow>(&Node())->Init(type, id, closed); });
  if (is_forced) co_return TutorialUtil::LoadNextTutorial();
  // Only now, for the report may have opened it.
  const std::optional<NextStory> next = FindNextStory(type, id);
  // With no next story and a scene to return to, the share window is left out.
  if (is_first_reading && type == StoryType::MainStory && (next || record.sceneName.empty()))
    co_await OpenReadShareWin(id);
  // Must come before the record changes, for GoBack may look up the chapter by the id of the story
  // just read.
  if (!next) co_return GoBack();

  // The type stays, as the next story is of the same one. The confirm window does not write id and
  // script itself, so they must stand here first.
  record.story_id = next->id;
  record.script_name = next->script_name;
  Instantiate<NextStoryConfirmWindow>(&Node())->Init(type, next->id);
}

/// The road's dialog may lead away itself. If it does not, the next tap goes on.
Routine StoryEnding::WaitAfterFailure() {
  // The reader is searched for from the parent, because it need not lie below this object.
  const Ref<StoryReader> reader = Node().Parent()->FindBelow<StoryReader>();
  co_await Until([reader] { return reader->touched; });
}

void StoryEnding::AdvanceTutorial() {
  using namespace TutorialUtil;
  // Read once, so a call moves on by one step at most, and other steps stay as they are.
  const int step = TutorialValue();
  if (step == flag_story1 || step == flag_story2 || step == flag_story3) SetForceTutorialValue(step + 1);
}

Routine StoryEnding::OpenReadShareWin(int story_id) {
  using namespace DataManager;
  const MainScenarioShareRewardReceiveInfo& shared = mainScenarioShareRewardReceiveInfo();
  const float part = MainStoryPart(story_id);
  if (!shared.IsInit || !shared.HasReadAll_PartId(part) || shared.HasReceive_PartId(part)) co_return;
  const RewardGroup reward =
      reward_group_table().GetInfo(main_scenario_share_reward_table().GetInfo_PartID(part).reward_group_id);
  // An empty reward group gives an empty text, which also keeps info[0] from being read. Only the
  // first reward is named.
  const std::string text = reward.info.empty() ? ""
                                               : Localized("STORY_QXSTORY_SCENE_SHARE_TEXT", part,
                                                           reward.info[0].GetName(), reward.info[0].count);
  // Left on, auto mode could make the following confirm window start the next story unseen.
  StoryReader::SetAuto(false);
  co_await Called([&](Callback<> closed) {
    ErrorManager::Instance()->InstanceWindow(
        QuietNotice(Localized("STORY_QXSTORY_SCENE_SHARE_TITLE", part), text, closed));
  });
}

void StoryEnding::GoBack() {
  StoryToReadInfo& record = DataManager::story_to_read();
  // This way back keeps both auto mode and the scene's name in the record; the others below clear
  // them.
  if (record.sceneName == "RovoraDungeon") return SceneManager::Instance()->LoadScene(record.sceneName);
  StoryReader::SetAuto(false);
  const std::string place = std::exchange(record.sceneName, "");
  if (place == "ArchiveShop") return LeadTo::ArchiveShop(ChapterOf(record.story_id));
  if (place == "Cooking") return LeaveStoryLists(place);
  SceneManager::Instance()->LoadScene("Home");
}

}  // namespace velumen
