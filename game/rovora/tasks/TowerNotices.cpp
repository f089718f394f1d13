/*
 * Tells the player of tower rewards that came without them asking. The home answer stores the
 * results of the exploring parties in a shared table; when the queue of notices gives the tower
 * its turn, their sum goes into one popup and the table is cleared, so they are told once. A
 * second notice names a single finished task and its prize. Both windows hand the queue's `closed`
 * callback on to `Present`.
 */
#include "game/rovora/tasks/TowerNotices.h"

#include <cmath>

#include "engine/draw/Fades.h"
#include "engine/objects/Moves.h"
#include "engine/text/Label.h"
#include "engine/values/Strings.h"
#include "game/core/words/SharedIds.h"
#include "game/data/AnswerReaders.h"
#include "game/data/LooseJson.h"
#include "game/data/player/PlayerEvents.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/tables/rewards/RankTable.h"
#include "game/data/tables/rewards/RewardGroupTable.h"
#include "game/resources/language/Localized.h"
#include "game/resources/sound/AudioManager.h"
#include "game/rovora/state/RovoraUtils.h"
#include "game/rovora/tables/RovoraTaskTable.h"
#include "game/ui/items/PresentItem.h"
#include "game/ui/items/RewardLight.h"
#include "game/ui/lists/CellList.h"
#include "game/ui/notices/FeatureNotices.h"

namespace velumen {
namespace {

const Registered<ReceivingTowerRewardsPopup, RovoraTaskReceivedWindow> registered;

constexpr float kExpCountTime = 2.5f, kFindHeight = 120;
constexpr std::size_t kFindsInARow = 4;

const PlayerEvents::Listener explorers_listener([](PlayerEvents& events) {
  events.OnHomeAnswer.Add(&events, [](const Json& home) {
    // An answer without this entry leaves pending results alone; one that has it replaces them and
    // does not add to them.
    if (const Json* results = home["user"].Find("rovora_explore_reward"))
      DataManager::rovoraExploreEewardTable() = RovoraExploreRewardTable(*results);
  });
});

const FeatureNotices::Listener tower_notices_listener([](FeatureNotices& notices) {
  notices.ShowTowerRewards.Add(&notices, [](const FeatureNotices::Turn& turn) {
    RovoraExploreRewardTable& pending = DataManager::rovoraExploreEewardTable();
    if (pending.GetRovoraExploreReward().empty()) return;
    // `Sum` returns a value of its own, so the table can be cleared while the popup is open.
    Instantiate<ReceivingTowerRewardsPopup>(turn.parent)->Initialized(pending.Sum(), turn.closed);
    pending.ClearRovoraExploreReward();
  });
  notices.ShowRovoraTask.Add(&notices, [](const FeatureNotices::Turn& turn, const Json& told) {
    const RovoraTaskTable::Info& row = DataManager::rovoraTaskTable().GetInfoByIdAndNo(
        OptionalLooseInt(told, "task_id").value_or(0), OptionalLooseInt(told, "no").value_or(0));
    if (row.ID == 0) return;  // there is nothing to say of a task that no table knows
    Instantiate<RovoraTaskReceivedWindow>(turn.parent)
        ->Init(row.tab, row.description, OptionalLooseInt(told, "reward_group_id"), turn.closed);
  });
});

// Rank and experience displays treat the top rank apart, as there is no next rank to count
// towards.
bool IsAtHighestRank() { return DataManager::main_info().rank >= DataManager::rank_table().GetMaxUserRank(); }

}  // namespace

RovoraExploreRewardTable::RovoraExploreRewardTable(const Json& results) {
  for (const Json& result : results.Items()) {
    Info& info =
        list.emplace_back(Info{LooseInt(result["user_rank_exp"]), LooseInt(result["rovora_key_count"]),
                               DataManager::ParseRewardInfo(result["exchange_reward_item"])});
    for (const Json& drop : result["drop_items"].Items())
      info.dropItems.push_back(DataManager::ParseRewardInfo(drop));
  }
}

// Adds all results up into one; drops are strung together, not merged by item. An empty list gives
// a default `Info`.
RovoraExploreRewardTable::Info RovoraExploreRewardTable::Sum() const {
  Info sum;
  for (const Info& one : list) {
    sum.userRankExp += one.userRankExp;
    sum.rovoraKeyCount += one.rovoraKeyCount;
    // The id is that of the last result while the counts add up, so the total holds only when all
    // results were exchanged into the same item.
    sum.exchangeRewardItem = {RewardType::item, one.exchangeRewardItem.id,
                              sum.exchangeRewardItem.count + one.exchangeRewardItem.count};
    sum.dropItems.insert(sum.dropItems.end(), one.dropItems.begin(), one.dropItems.end());
  }
  return sum;
}

void ReceivingTowerRewardsPopup::Initialized(RovoraExploreRewardTable::Info brought, Callback<> closeAction) {
  const int rank = DataManager::main_info().rank;
  const int exp = DataManager::main_info().rank_exp, gained = brought.userRankExp;
  userRank->SetText(Localized("TOWER_BACK_RANK", rank));
  getUserExp->SetText(Localized("TOWER_BACK_EXP", gained));
  // Shows the final state, which is all there is at the highest rank. It must run before
  // `is_rank_up_due` is set, or the rank-up would flash before the counting starts.
  ShowExp(exp);
  if (!IsAtHighestRank()) {
    // The total before the reward lay below the start of the present rank. With a rank starting at
    // 1000, a total of 1050 and a gain of 80, it was 970, so a rank-up is due; the count then runs
    // from 970 to 1050 and flashes on reaching 1000.
    is_rank_up_due = exp - gained < DataManager::rank_table().GetInfoByRank(rank).sum_exp;
    AudioManager::Instance()->PlaySe("exp_up_se");
    // It counts what is still to come: a float would blur a large total.
    Count(static_cast<float>(gained), 0, kExpCountTime,
          {this, [=, this](float to_come) { ShowExp(exp - static_cast<int>(std::lround(to_come))); }})
        .With(Ease::OutCirc);
  }

  std::vector<RewardInfo> finds = std::move(brought.dropItems);
  // Brings equal items together, in order of id.
  std::ranges::stable_sort(finds, {}, &RewardInfo::id);
  // Up to four finds fit in one row, so the list shrinks to that height.
  if (finds.size() <= kFindsInARow) rewards->Node().place.SetHeight(kFindHeight);
  rewards->Show<PresentItem>(std::move(finds));
  exchangeItemName->SetText(Localized("TOWER_BACK_KEYS", brought.exchangeRewardItem.GetName()));
  keysBefore->Show({RewardType::item, ToInt(Util::rovora_key), brought.rovoraKeyCount});
  keysAfter->Show(brought.exchangeRewardItem);
  Present(std::move(closeAction));
}

void ReceivingTowerRewardsPopup::ShowExp(int exp) {
  const RankTable& ranks = DataManager::rank_table();
  const RankTable::RankInfo& rank = ranks.GetInfoByRank(DataManager::main_info().rank);
  // Runs on every step of the count. The exchange is reached only once the total is high enough,
  // and it clears the mark, so the flash plays a single time.
  if (exp >= rank.sum_exp && std::exchange(is_rank_up_due, false)) FlashRankUp();
  expBar->SetFillAmount(IsAtHighestRank() ? 1 : ranks.GetExpPercentual(exp, rank));
  expRemaining->SetText(IsAtHighestRank() ? Localized("TOWER_BACK_RANK_MAX")
                                          : Localized("TOWER_BACK_EXP_LEFT", rank.next_rank_exp_sum() - exp));
}

void ReceivingTowerRewardsPopup::FlashRankUp() {
  Sequence(this).Append(FadeTo(rankUp, 1, 0.1f)).Join(MoveToY(&rankUp->Node(), 10, 0.2f));
}

void RovoraTaskReceivedWindow::Init(int tab, const std::string& task_text, std::optional<int> reward_group_id,
                                    Callback<> closeCallback) {
  // Task tabs count from 1 and the texts from 0, so tab 1 uses `TOWER_TAB_0`, the heading of the
  // daily list. Other tabs leave the title as it is.
  if (tab == 1 || tab == 2) titleText->SetText(LocalizedGroup("TOWER_TAB_{0}", tab - 1));
  // A notice without a group looks up group 0. If no reward is found, the text only says that the
  // task is done, and the prize is hidden.
  const RewardGroup rewards =
      DataManager::reward_group_table().GetInfo(RewardGroupId{reward_group_id.value_or(0)});
  receivedText->SetText(Localized(rewards.info.empty() ? "TOWER_TASK_DONE" : "TOWER_TASK_PAID",
                                  ReplaceAll(task_text, "</br>", "\n")));
  prize->Node().SetActive(!rewards.info.empty());
  if (!rewards.info.empty()) prize->Show(rewards.info.front());
  Present(std::move(closeCallback), CallsBack::AtOnce);
}

}  // namespace velumen
