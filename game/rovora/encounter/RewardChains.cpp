/*
 * Works out which rewards are new after a battle or on entering a view, builds a panel for each,
 * and shows the panels in turn. Both windows collect their panels first and then hand the list to
 * the coroutine Open, which waits for one to close before it presents the next. Event points are
 * compared with the reward ladder, while achievements come as ids that are taken out of the battle
 * info.
 */
#include "game/rovora/encounter/RewardChains.h"

#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "engine/time/Called.h"
#include "game/data/RewardGroups.h"
#include "game/data/player/events/EventInfo.h"
#include "game/data/player/stories/ScenarioSelectInfo.h"
#include "game/data/tables/house/PhonographTables.h"
#include "game/data/tables/rewards/RewardGroupTable.h"
#include "game/resources/language/Localized.h"
#include "game/rovora/continuous/RovoraBattleInfo.h"
#include "game/rovora/result/RewardPanels.h"
#include "game/rovora/tables/DungeonTables.h"
#include "game/ui/items/RewardCells.h"

namespace velumen {
namespace {

const Registered<BattleResultRewardWindow, RovoraRewardWindow> registered;

}  // namespace

// The list is taken by value because the coroutine outlives the call that starts it. An empty list
// passes straight through to `closed`.
Task RewardChain::Open(std::vector<Ref<EventScoreRewardWindow>> windows, Callback<> closed) {
  Node().SetActive(true);
  for (const Ref<EventScoreRewardWindow>& window : windows)
    co_await Called([&](Callback<> next) { PresentPanel(window, next); });
  Node().SetActive(false);
  closed();
}

void BattleResultRewardWindow::Initialize(Callback<> callback) {
  const auto& battle = DataManager::continuousBattleInfo().DungeonBattleStartInfos;
  // Without battle info nothing counts as gained, so `before` equals `total` and no rung passes
  // the test below.
  const int total = DataManager::event_info_list().GetEventPointCount(),
            before = total - (battle ? battle->GetEventPt : 0);
  const EventTopInfo& ladder = DataManager::event_info_list().Current().actualTopInfo;
  std::vector<Ref<EventScoreRewardWindow>> windows;
  for (std::size_t rung = 0; rung < ladder.reward.size(); ++rung) {
    const int points = ladder.reward_point[rung], story = ladder.event_scenario_id[rung];
    // A rung counts if it lies above the old total and not above the new one. With 1200 points of
    // which 300 are new, rungs at 1000 and 1200 are passed, but one at 900 was reached before. The
    // three lists of the ladder share one index.
    if (points <= before || points > total) continue;
    const RewardGroup group = DataManager::reward_group_table().GetInfo(ladder.reward[rung]);
    if (OwnsKeepsakeOf(group) ||
        (story > 0 && DataManager::scenario_select_info().EventStoryIsUnlocked(story)))
      continue;
    const auto window = windows.emplace_back(MakeRewardPanel(
        &Node(), Localized("ENCOUNTER_POINT_REWARD"), Localized("ENCOUNTER_POINT_REWARD_TEXT", points)));
    DataManager::GetRewardItemList(group, window->itemBase);
    if (story > 0) DataManager::GetEventScenarioReward(window->itemBase);
  }
  Start(Open(std::move(windows), std::move(callback)));
}

void RovoraRewardWindow::InitDungeonRewardWindow(View view) {
  RovoraBattleInfo& run = DataManager::continuousBattleInfo();
  std::vector<int> ids;
  // Exchanging with an empty list uses the ids up, so a later call does not announce them again.
  // For `battleStart` the battle's own ids then replace these, or none if there is no battle.
  if (run.DungeonRoomSelectInfos) ids = std::exchange(run.DungeonRoomSelectInfos->newRewardIds, {});
  if (view == View::battleStart)
    ids = run.DungeonBattleStartInfos ? std::exchange(run.DungeonBattleStartInfos->newRewardIds, {})
                                      : std::vector<int>();

  std::vector<Ref<EventScoreRewardWindow>> windows, voice_windows;
  for (const int id : ids) {
    const DungeonReward::Info& reward = DataManager::dungeonRewardTable().GetInfo(id);
    const auto make = [&] {
      return MakeRewardPanel(&Node(), Localized("ENCOUNTER_ACHIEVEMENT"),
                             Localized("ENCOUNTER_ACHIEVEMENT_TEXT", reward.title));
    };
    const RewardGroup all = DataManager::reward_group_table().GetInfo(reward.reward_group_id);
    RewardGroup things;
    // Splits the group: each entry with a phonograph id gets a voice window, and the rest share
    // one. Two items and one voice make two windows.
    for (const RewardInfo& entry : all.info) {
      if (entry.phonograph_id < 1) {
        things.info.push_back(entry);
        continue;
      }
      const auto window = voice_windows.emplace_back(make());
      window->stage->SetActive(false);
      window->rewardVoiceText->Node().SetActive(true);
      window->rewardVoiceText->SetText(
          Localized("ENCOUNTER_VOICE",
                    DataManager::phonographVoiceTable().GetInfo(PhonographId{entry.phonograph_id}).name));
    }
    // A group with no entries still gets its panel. One that holds only voices gets none here, as
    // its voice windows already stand for it.
    if (all.info.empty() || (!things.info.empty() && !OwnsKeepsakeOf(things)))
      DataManager::GetRewardItemList(things, windows.emplace_back(make())->itemBase);
  }
  // Voice windows go to the end, after the item windows of all the achievements.
  windows.insert(windows.end(), voice_windows.begin(), voice_windows.end());
  Start(Open(std::move(windows), {}));
}

}  // namespace velumen
