/*
 * Pairs names with functions that put a notice on a stage, filled with sample values. Most create
 * a single window straight under the stage, without the queue and its waiting. The last one gives
 * the queue a whole answer, so it shows the order of the windows and the passage from one to the
 * next.
 */
#include "engine/templates/Showing.h"
#include "engine/text/Label.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/resources/language/Localized.h"
#include "game/ui/items/RewardCells.h"
#include "game/ui/notices/AnnounceHasCharaUpController.h"
#include "game/ui/notices/PopupManager.h"
#include "game/ui/notices/ResultPanels.h"
#include "game/ui/notices/RewardWindows.h"
#include "game/ui/notices/StoryOpenWindow.h"
#include "game/ui/notices/UserRankUpController.h"

namespace velumen {
namespace {

// At rest after 3 s.
const Showing rank_up("UserRankUpController", [](Object& stage) {
  // 46 more than the maximum, so that the part of the bar for the surplus is filled too.
  DataManager::main_info().tp = DataManager::main_info().tp_max_val + 46;
  Instantiate<UserRankUpController>(&stage)->InitRankUp(27, 28, {});
});

const Showing title("ShougouGettingWindow",
                    [](Object& stage) { Instantiate<ShougouGettingWindow>(&stage)->Init(ShougouId{3}, {}); });

const Showing stories("StoryOpenWindow", [](Object& stage) {
  // Init takes the ids of one page as they are; dividing a longer list is left to
  // StoryOpenWindow::Pages.
  Instantiate<StoryOpenWindow>(&stage)->Init(StoryType::MainStory, std::vector{3, 21, 22}, {});
});

const Showing high_score("ResinHighScoreRewardWindow", [](Object& stage) {
  Instantiate<ResinHighScoreRewardWindow>(&stage)->Init(3000, {RewardType::item, 2, 50}, {});
});

const Showing exchange("ExchangeItemWindow", [](Object& stage) {
  Instantiate<ExchangeItemWindow>(&stage)->Init(12, 6000, ItemID{16}, ItemID{1}, true, {});
});

const Showing compensation("MainScenarioCompensationConfirmWindow", [](Object& stage) {
  Instantiate<MainScenarioCompensationConfirmWindow>(&stage)->Init(3, 150, {});
});

const Showing more_room("AnnounceHasCharaUpController", [](Object& stage) {
  // Twelve years need both digit pictures, and neither present is 0, so no line is left out: 50
  // more leads from 300 to 350, 20 more from 100 to 120.
  DataManager::main_info().max_chara_slot = {12, {50, 300, 350}, {20, 100, 120}, true};
  Instantiate<AnnounceHasCharaUpController>(&stage)->Init({});
});

const Showing class_up("LeagueClassUpWindow", [](Object& stage) {
  const Ref<LeagueClassUpWindow> panel = Instantiate<LeagueClassUpWindow>(&stage);
  panel->Init(7, 8, CharaId{1});
  // Init only fills this panel; its window has to be opened separately.
  panel->GetWindow()->Open();
});

const Showing event_points("EventPointGetWindow", [](Object& stage) {
  const Ref<EventPointGetWindow> panel = Instantiate<EventPointGetWindow>(&stage);
  // The gain is the difference of the first two numbers: 3450 - 1200 = 2250.
  panel->Open(3450, 1200, 0, "item_icon-1", DataManager::GetRewardInfoNameDesc({RewardType::item, 1}).name,
              50);
  panel->GetWindow()->Open();
});

const Showing event_score("EventScoreRewardWindow", [](Object& stage) {
  const Ref<EventScoreRewardWindow> panel = Instantiate<EventScoreRewardWindow>(&stage);
  const RewardInfo reward{RewardType::item, 4, 3};
  panel->rewardExplainText->SetText(Localized("HOME_GAME_IKUSEI_LOCATION_HIGH_SCORE_REWARD", 12000));
  DataManager::GetSingleRewardItem(reward, panel->itemBase);
  panel->rewardText->SetText(reward.GetName());
  panel->rewardVoiceText->Node().SetActive(false);
  panel->GetWindow()->Open();
});

// To tap through.
const Showing queue("Notices", [](Object&) {
  // A rank above last_rank makes the round begin with a rank-up, although the answer below doesn't
  // mention one.
  ++DataManager::main_info().rank;
  PopupManager::Instance()->SetPopup(Json::Parse(R"({
      "highscore_rewards": {"3000": [{"type": 1, "id": 2, "count": 50}]},
      "spot": [2], "story": {"main": [3, 21, 22], "card": [131, 141]}, "!title": [3]})"),
                                     true);
});

}  // namespace
}  // namespace velumen
