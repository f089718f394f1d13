/*
 * Words the condition under which a locked story opens, and shows it or a question about going to
 * a story. A condition is built first from the tables, by story or by talk, and OpenWindow then
 * only puts its two texts on the labels. The tables are read while building, so a condition keeps
 * the wording of that moment.
 */
#include "game/rovora/windows/RovoraStoryWindows.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/text/Label.h"
#include "engine/values/Strings.h"
#include "game/core/words/Deadline.h"
#include "game/data/player/events/EventInfo.h"
#include "game/data/tables/events/EventTables.h"
#include "game/data/tables/rewards/ItemTable.h"
#include "game/data/tables/stories/EventScenarioTables.h"
#include "game/resources/language/Localized.h"
#include "game/rovora/tables/RovoraBeastTable.h"
#include "game/rovora/tables/RovoraEventDataTable.h"
#include "game/rovora/tables/RovoraMiniTalkTable.h"
#include "game/rovora/tables/RovoraSympathyTable.h"
#include "game/rovora/tables/RovoraTaskTable.h"
#include "game/rovora/top/OrdealRoomChallengePreparationBaseConfirmWindow.h"

namespace velumen {
namespace {

const Registered<RovoraStoryGenericOpenConditionPurposeWindow> registered;

}  // namespace

// Tries the sources in a fixed order: prologue or epilogue of a tower, then a task, then the point
// ladder. The first that knows the story words the condition, and a story known to none gets a
// general refusal.
RovoraStoryCondition RovoraStoryCondition::OfStory(EventId eventId, int scenarioId) {
  using namespace DataManager;
  const EventTable::Info& event = event_table().GetInfo(eventId);
  if (rovoraEventDataTable().IsRovoraEventId(eventId)) {
    // An end that does not count as a deadline takes the wording with STAYS.
    const bool ends = IsDeadline(event.event_end);
    if (scenarioId == rovoraEventDataTable().GetPrologueId(eventId))
      return {Localized(ends ? "TOWER_STORY_PROLOGUE" : "TOWER_STORY_PROLOGUE_STAYS", event.event_name),
              UntilText("TOWER_UNTIL", event.event_end)};
    if (scenarioId == rovoraEventDataTable().GetEpilogueId(eventId))
      return {Localized(ends ? "TOWER_STORY_EPILOGUE" : "TOWER_STORY_EPILOGUE_STAYS", event.event_name),
              UntilText("TOWER_STORY_FROM", event.event_end)};
  }
  // Reached by a tower's other stories as well as by stories of events that are no tower.
  if (const auto* task = rovoraTaskTable().TryGetInfoWithScenarioId(eventId, scenarioId))
    return {Localized("TOWER_STORY_TASK", ReplaceAll(task->description, "</br>", "\n"))};
  const EventTopInfo& ladder = event_info_list().GetEventTopInfo(eventId);
  // The story list and the point list of the ladder run in parallel: a story at index 2 opens at
  // reward_point[2]. Both lists must therefore keep the same order and length.
  const auto rung = std::ranges::find(ladder.rovora_scenario_id, scenarioId);
  if (rung == ladder.rovora_scenario_id.end()) {
    log::Warning("イベントptの開放条件が見つかりませんでした。開催中か未記入か調べてください");
    return {Localized("HOME_GAME_STORY_EVENT_STORY_SCENARIO_SELECT_STORY_CANT_UNLOCK")};
  }
  return {Localized("TOWER_STORY_POINTS", item_table().GetInfo(event_info_list().GetEventPointID()).name,
                    ladder.reward_point[rung - ladder.rovora_scenario_id.begin()])};
}

RovoraStoryCondition RovoraStoryCondition::OfMiniConversation(EventId eventId, int talkId) {
  using namespace DataManager;
  // A talk belongs to a stage of sympathy, but the player is told a level, so the first level that
  // reaches the stage is looked up.
  const int level = rovoraSympathyTable().GetSympathyLevelAtFirstChangingSympathyStage(
      rovoraMiniTalkTable().GetSympathyStage(talkId));
  return {Localized("TOWER_STORY_TRUST", event_table().GetEventName(eventId),
                    rovoraBeastTable().GetBeastName(rovoraEventDataTable().GetBeastId(eventId)), level)};
}

void RovoraStoryGenericOpenConditionPurposeWindow::OpenWindow(const RovoraStoryCondition& condition) {
  bodyText->SetText(condition.body);
  openTimeText->SetText(condition.time);
  // Conditions by task, points or trust leave the time empty, and the label is then hidden. It is
  // also switched on again here, in case the window showed a condition without a time before.
  openTimeText->Node().SetActive(!condition.time.empty());
  Present();
}

void OpenRovoraStoryConfirmWindow(const Ref<Object>& parent, EventId eventId, int scenarioId,
                                  Callback<> goToAction) {
  const std::string named =
      Format("【{0}】\n{1}", DataManager::event_table().GetEventName(eventId),
             DataManager::event_rovora_table().GetSingleRovoraScenario(scenarioId).sub_title);
  TowerQuestion::Ask(parent,
                     {.title = Localized("TOWER_STORY"), .body = named, .go_to = Localized("TOWER_GO")},
                     std::move(goToAction));
}

}  // namespace velumen
