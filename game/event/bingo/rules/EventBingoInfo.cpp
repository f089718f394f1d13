/*
 * Turns the server's answers into the player's bingo record and answers questions about it.
 * Looking at the event or selecting a card replaces the whole record, while a roll updates the
 * current card and adds the lines it won. EventBingoRollAPI also keeps in `acquired` what that
 * single roll brought, apart from the accumulated record. The counts and lists at the end are
 * derived from the panels and the history on each call.
 */
#include "game/event/bingo/rules/EventBingoInfo.h"

#include <algorithm>

#include "engine/values/Strings.h"
#include "game/core/endpoints/Gains.h"

namespace velumen {
namespace {

std::vector<std::pair<int, RewardGroupId>> ReadLines(const Json& answer) {
  std::vector<std::pair<int, RewardGroupId>> lines;
  const Json& won = answer["acquired_line_rewards"];
  if (won.Size() == 0) return lines;  // none may be written as a list
  for (const auto& [line, reward] : won.Members())
    lines.emplace_back(ParseInt(line), reward.As<RewardGroupId>());
  return lines;
}

/// What the answers to a look, a choice and a roll have in common.
void ReadCard(EventBingoInfo& info, const Json& answer) {
  // Panels and counts come complete with each answer and are replaced, while won lines are added
  // to those already there.
  info.bingo_card_data.clear();
  for (const Json& panel : answer["bingo_card_data"].Items()) {
    info.bingo_card_data.push_back({panel.Get<int>("panel_id"),
                                    panel.Get("panel_num", EventBingoInfo::kFreePanel),
                                    panel.Get<bool>("selected_flag")});
  }
  info.not_selected_num_count = answer.Get<int>("not_selected_num_count");
  info.panel_choose_count = answer.Get<int>("remaining_panel_choose_count");
  // Once won, the main reward stays: a later roll whose answer no longer names it must not set it
  // back to kNotWon.
  if (!info.HasMainReward())
    info.acquired_special_reward_id = answer.Get("acquired_special_reward_id", EventBingoInfo::kNotWon);
  for (const auto& line : ReadLines(answer)) {
    // Because lines accumulate over the rolls, a roll's answer may name only newly won ones. A
    // line that is already in the map throws.
    if (!info.acquired_line_rewards.insert(line).second) throw JsonError("a bingo line is won twice");
  }
}

}  // namespace

void EventBingoInfo::UpdateBingoInfoAPI(const Json& answer, bool isSelect) {
  // The main reward has to start at kNotWon, since ReadCard reads it only while HasMainReward is
  // false. Reading into a fresh value also means that fields which this answer does not carry,
  // such as the opened stages after a selection, go back to their defaults.
  EventBingoInfo fresh{.bingo_stage = answer.Get<int>("bingo_stage"),
                       .bingo_card_id = answer.Get<int>("bingo_card_id"),
                       .acquired_special_reward_id = kNotWon};
  if (!isSelect)
    fresh.time_opened_bingo_stage_ids = answer.Get<std::vector<int>>("time_opened_bingo_stage_ids");
  if (fresh.bingo_stage == kEndlessStage) fresh.cleared_card_count = answer.Get<int>("cleared_card_count");
  ReadCard(fresh, answer);
  for (const Json& card : answer["played_bingo_card_history"].Items())
    fresh.played_bingo_card_history.push_back({card.Get<int>("bingo_stage"), card.Get<int>("bingo_card_id")});
  *this = std::move(fresh);
}

void EventBingoInfo::UpdateBingoRollAPI(const Json& answer) { ReadCard(*this, answer); }

int EventBingoInfo::ClosedPanels() const {
  return std::ranges::count(bingo_card_data, false, &BingoCardData::selected_flag);
}

int EventBingoInfo::PlayedCount(int stage) const {
  // Looks at the history alone, so the current card is not counted even when its main reward is
  // won. Callers that mean to include it add 1.
  return std::ranges::count(played_bingo_card_history, stage, &BingoCardHistory::bingo_rank_id);
}

bool EventBingoInfo::HasPlayed(int stage, int card) const {
  return std::ranges::count(played_bingo_card_history, BingoCardHistory{stage, card}) > 0;
}

std::vector<int> EventBingoInfo::GetClearCardList(int stage) const {
  std::vector<int> cards;
  for (const BingoCardHistory& card : played_bingo_card_history) {
    if (card.bingo_rank_id == stage) cards.push_back(card.bingo_card_id);
  }
  // The history holds only cards that were left, so the current one is added here as soon as it
  // counts as cleared.
  if (stage == bingo_stage && HasMainReward()) cards.push_back(bingo_card_id);
  return cards;
}

void EventBingoInfoAPI::SetResponse(const Json& answer) {
  (DataManager::bingoInfo() = {}).UpdateBingoInfoAPI(answer, /*isSelect=*/false);
}

void EventBingoCardSelectAPI::SetResponse(const Json& answer) {
  (DataManager::bingoInfo() = {}).UpdateBingoInfoAPI(answer, /*isSelect=*/true);
}

EventBingoRollAPI::EventBingoRollAPI(int roll_count, int user_selected_num)
    : Endpoint("game/eventBingoRoll") {
  // For (5, -1) only roll_count 5 is sent, and for (-1, 42) only user_selected_num 42. If neither
  // is -1, no field is set.
  if (roll_count == -1) {
    senddata.Set("user_selected_num", user_selected_num);
  } else if (user_selected_num == -1) {
    senddata.Set("roll_count", roll_count);
  }
}

void EventBingoRollAPI::SetResponse(const Json& answer) {
  Gains::TakeItems(answer);
  acquired.drawPanelNums = answer.Get<std::vector<int>>("draw_panel_nums");
  DataManager::bingoInfo().UpdateBingoRollAPI(answer);
  Gains::TakePresents(answer, {"box_presents"});
  // Taken from the answer and not from the record, which keeps a main reward won in an earlier
  // roll and would make this roll seem to win it again.
  acquired.hitSpecialReward = answer.Get("acquired_special_reward_id", EventBingoInfo::kNotWon);
  // Read a second time because the record's map sorts lines by number, while this list keeps the
  // answer's order.
  acquired.lineRewardDic = ReadLines(answer);
}

}  // namespace velumen
