/*
 * Runs the screen with three tabs: daily tasks, achievements and the ladder of points. `ChooseTab`
 * is the one way in, from the first opening, the tab buttons and a refresh alike; it remembers the
 * tab and refills its list from the player's current data. Task rows lead on through `GoTo`, which
 * sends the player to another tower screen or out of the tower. The ladder also shows the total
 * and the next SSR card.
 */
#include <algorithm>

#include "engine/text/Label.h"
#include "game/data/player/events/EventInfo.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/LeadTo.h"
#include "game/rovora/screens/RovoraEventManager.h"
#include "game/rovora/state/RovoraInfo.h"
#include "game/rovora/tasks/RovoraEventTaskRewardContent.h"
#include "game/rovora/top/NextPointRewards.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/buttons/Tabs.h"
#include "game/ui/items/PresentItem.h"
#include "game/ui/lists/CellList.h"

namespace velumen {

/// The tower's tasks and its ladder of points. It only shows: the server hands the rewards out by itself.
class RovoraEventTaskRewardPresenter : public RovoraEventPresenterBase {
 public:
  enum class TabType { Daily, Achievement, Point };

  // The animator is initialized before it is used, and the tab is filled before the opening
  // animation starts.
  void Initialize() override {
    const Ref<RovoraEventScreenAnimator> animator = Node().Find<RovoraEventScreenAnimator>();
    animator->Initialize();
    const bool from_doors =
        RovoraEventManager::Instance()->LastOpened() == RovoraEventScreen::RewardListFromOrdeal;
    ChooseTab(from_doors ? TabType::Achievement : TabType::Point);
    Start(animator->ShowScreenAnimation(true));
  }
  void UpdateScreen() override { ChooseTab(currentTabType); }

 private:
  void ChooseTab(TabType tab) {
    currentTabType = tab;
    // Qualified, since the member of the same name hides the free function.
    velumen::ChooseTab(tabs, ToInt(tab));
    heading->SetText(LocalizedGroup("TOWER_TAB_{0}", ToInt(tab)));
    tasks->Node().SetActive(tab != TabType::Point);
    pointPanel->SetActive(tab == TabType::Point);
    tab == TabType::Point ? ShowLadder() : ShowTasks(tab == TabType::Daily);
  }

  void ShowTasks(bool daily) {
    // A copy, so that filtering and sorting leave the player's own record as it was.
    std::vector<UserRovoraTask> rows = DataManager::rovora_info().rovora_tasks;
    // A task with an end time counts as daily, one without as an achievement; `tab` of the task
    // table is not asked.
    std::erase_if(rows,
                  [=](const UserRovoraTask& task) { return task.achieved_end_time.has_value() != daily; });
    // False sorts before true, so finished tasks sink to the bottom: open 9, finished 3 and open 5
    // become 5, 9, 3. Tasks with the same id keep the order of the record.
    std::ranges::stable_sort(
        rows, {}, [](const UserRovoraTask& task) { return std::pair(task.status != 0, task.task_id); });
    tasks->Show<RovoraEventTaskRewardContent>(
        std::move(rows), [this](RovoraEventTaskRewardContent& cell, const UserRovoraTask& task) {
          cell.Show(task);
          // The click holds its own copy of the task, as the reference is only good for this call.
          cell.goButton->OnClick.Replace(this, [this, task] { GoTo(PlaceOfTask(task)); });
        });
  }

  void ShowLadder() {
    const EventTopInfo& ladder = DataManager::event_info_list().Current().actualTopInfo;
    const int points = EventTopInfo::actual_point();
    std::vector<RovoraEventPointTaskRewardInfo> rows;
    // The three lists run in parallel: `reward_point` and `rovora_scenario_id` need an entry for
    // each entry of `reward`. Having exactly the points of a rung reaches it.
    for (std::size_t i = 0; i < ladder.reward.size(); ++i)
      rows.push_back({ladder.reward_point[i], ladder.reward[i], ladder.rovora_scenario_id[i],
                      points >= ladder.reward_point[i]});
    // The list opens at the first rung still ahead: with 250 points and rungs at 100, 200 and 300
    // it jumps to index 2. With all of them reached it does not jump. `rows` is not moved into
    // `Show`, because `ahead` points into it.
    const auto ahead = std::ranges::find(rows, false, &RovoraEventPointTaskRewardInfo::is_reached);
    rungs->Show<RovoraEventPointTaskRewardContent>(rows);
    if (ahead != rows.end()) rungs->JumpTo(static_cast<int>(ahead - rows.begin()));

    totalText->SetText(Localized("TOWER_POINTS", points));
    const NextPointRewards next(ladder, points);
    // Without an SSR card ahead the card is hidden, and the two texts say so instead.
    nextCard->SetActive(next.ssr_card.has_value());
    if (next.ssr_card) nextSsrCard->Show(*next.ssr_card);
    cardNameText->SetText(next.ssr_card ? next.ssr_card->GetName() : Localized("TOWER_NO_NEXT_REWARD"));
    remainText->SetText(next.ssr_card ? Localized("TOWER_POINTS_TO_GO", next.points_to_card)
                                      : Localized("TOWER_EARNED"));
  }

  void GoTo(TowerTaskPlace place) {
    const Ref<RovoraEventManager> tower = RovoraEventManager::Instance();
    switch (place) {
      case TowerTaskPlace::Nowhere:
        return;
      case TowerTaskPlace::Climb:
        return tower->ResumeOrChooseRoom();
      case TowerTaskPlace::Contact:
        return tower->OpenScreen(RovoraEventScreen::Contact);
      case TowerTaskPlace::Explore:
        return tower->OpenScreen(RovoraEventScreen::ExploreTower);
      case TowerTaskPlace::Training:
        return LeadTo::Training();
      case TowerTaskPlace::Mission:
        return LeadTo::Missions();
    }
  }

  void Back() { RovoraEventManager::Instance()->CloseScreen(Node().Find<RovoraEventScreenAnimator>()); }

  Links<QxTabButton> tabs{this, "tab"};
  Link<CellList> tasks{this, "tasks"}, rungs{this, "rungs"};
  Link<Object> pointPanel{this, "pointPanel"}, nextCard{this, "nextCard"};
  Link<PresentItem> nextSsrCard{this, "nextSsrCard"};
  Link<Label> heading{this, "title"}, totalText{this, "totalText"};
  Link<Label> cardNameText{this, "cardNameText"}, remainText{this, "remainText"};
  Operation choose_tab{this, "ChooseTab", &RovoraEventTaskRewardPresenter::ChooseTab};
  Operation back{this, "Back", &RovoraEventTaskRewardPresenter::Back};
  // Kept so that `UpdateScreen` refills the tab the player is on.
  TabType currentTabType = TabType::Point;
};

namespace {
const Registered<RovoraEventTaskRewardPresenter> registered;
}  // namespace

}  // namespace velumen
