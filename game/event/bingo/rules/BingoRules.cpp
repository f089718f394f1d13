/*
 * Works out the geometry of a card's lines, how many rolls to offer, and which stages are open.
 * The geometry and roll functions depend on their arguments alone. The stage functions look up the
 * tables under the id of the current event, asked for anew on each call, and combine the rows with
 * the player's history in EventBingoInfo.
 */
#include "game/event/bingo/rules/BingoRules.h"

#include <algorithm>

#include "game/data/player/MyItem.h"
#include "game/data/player/events/EventInfo.h"

namespace velumen::Bingo {
namespace {

EventId CurrentEvent() { return DataManager::event_info_list().GetEventId(); }

Vec2 At(int column, int row) { return {static_cast<float>(column), static_cast<float>(row)}; }

}  // namespace

std::vector<int> PanelsOfLine(int size, int line) {
  std::vector<int> panels;
  if (line < 1 || line > LineCount(size)) return panels;
  for (int i = 0; i < size; ++i) {
    const int row = line <= size ? line - 1 : line < LineCount(size) ? i : size - 1 - i;
    const int column = line > size && line <= 2 * size ? line - size - 1 : i;
    panels.push_back(size * row + column + 1);
  }
  return panels;
}

Vec2 PlaceOfPanel(int size, int panel) { return At((panel - 1) % size, (panel - 1) / size); }

Vec2 PlaceOfLineReward(int size, int line) {
  if (line <= size) return At(size, line - 1);
  return line < LineCount(size) ? At(line - size - 1, size) : At(size, -1);
}

int GetMultiPlayCount(int draws_left, int cost, int held) {
  constexpr int kLeast = 2, kMost = 5;
  // One draw left still gives 2, three give 3, and none or more than four give 5.
  const int offer = draws_left >= 1 && draws_left < kMost ? std::max(kLeast, draws_left) : kMost;
  if (cost * offer < held) return offer;
  // Reached when the balls do not exceed the price of the offer, so the quotient is never above
  // the offer. With cost 3, 10 balls and an offer of 5 it gives 3.
  return std::max(kLeast, cost > 0 ? held / cost : 0);
}

int GetNextPlayCount(int before, int draws_left, int cost, int held) {
  // Repeats the former count if the balls allow it, but never beyond the draws left. After 5 at
  // cost 3 with 10 balls, the next line gives 3, or 2 if only two draws are left.
  if (before * cost < held) return std::min(before, draws_left);
  return cost > 0 ? std::min(held / cost, draws_left) : 0;
}

const EventBingoTable::Info& StageRow(int stage) {
  return DataManager::eventBingoTable().GetBingoInfo(CurrentEvent(), stage);
}

const EventBingoCardTable::Info& CardRow(int stage, int card) {
  return DataManager::eventBingoCardTable().GetBingoInfo(CurrentEvent(), stage, card);
}

std::vector<EventBingoCardTable::Info> CardsOf(int stage) {
  return DataManager::eventBingoCardTable().GetBingoCardInfoList(CurrentEvent(), stage);
}

RewardGroupId LineReward(int stage, int card, int line) {
  return DataManager::eventBingoLineRewardTable()
      .GetBingoLineRewardInfo(CurrentEvent(), stage, card, line)
      .line_reward_id;
}

std::vector<int> Stages() { return DataManager::eventBingoCardTable().GetBingoStageIdList(CurrentEvent()); }

int LastStage() {
  const std::vector<int> stages = Stages();
  return stages.empty() ? 0 : stages.back();
}

int HeldBalls(int stage) { return DataManager::my_item().GetitemCount(StageRow(stage).cost_item_id); }

CountCondition GetStageClearCountConditions(const EventBingoInfo& info, int stage) {
  if (stage < 2) return {.reached = true};
  const int needed = StageRow(stage - 1).next_stage_card_count;
  // Not reached with nothing still needed means that no number of cleared cards opens the stage.
  if (stage > LastStage() || needed == 0) return {};
  const int cleared = std::ssize(info.GetClearCardList(stage - 1));
  return {cleared >= needed, std::max(0, needed - cleared)};
}

bool GetStageClearTimeConditions(int stage, DateTime accessTime) {
  // A stage without cards in the table is refused first, whatever its date.
  return std::ranges::count(Stages(), stage) > 0 && accessTime >= StageRow(stage).bingo_open_date;
}

bool IsStageClear(const EventBingoInfo& info) {
  // The history leaves out the current card, hence the 1. Equality makes this true for one card
  // only: if 3 are needed, for the one after two played cards and not for later ones.
  return StageRow(info.bingo_stage).next_stage_card_count == info.PlayedCount(info.bingo_stage) + 1;
}

bool IsBeforePeriodAndCurrentStageComplete(const EventBingoInfo& info, DateTime accessTime) {
  return accessTime < StageRow(info.bingo_stage + 1).bingo_open_date &&
         info.PlayedCount(info.bingo_stage) + 1 >= std::ssize(CardsOf(info.bingo_stage));
}

}  // namespace velumen::Bingo
