#pragma once

#include <map>
#include <vector>

#include "game/core/requests/Endpoint.h"
#include "game/core/requests/Traits.h"
#include "game/data/DataManager.h"
#include "game/data/Ids.h"

namespace velumen {

/// The player's bingo card, and those before it.
struct EventBingoInfo {
  static constexpr int kEndlessStage = 10;
  static constexpr int kFreePanel = -1;
  static constexpr RewardGroupId kNotWon{-1};

  struct BingoCardData {
    int panel_id = 0;
    int panel_num = kFreePanel;
    bool selected_flag = false;  ///< it is open
  };
  struct BingoCardHistory {
    int bingo_rank_id = 0;  ///< its stage
    int bingo_card_id = 0;

    friend bool operator==(const BingoCardHistory&, const BingoCardHistory&) = default;
  };

  void UpdateBingoInfoAPI(const Json& answer, bool isSelect);
  void UpdateBingoRollAPI(const Json& answer);

  bool HasMainReward() const { return acquired_special_reward_id != kNotWon; }
  int ClosedPanels() const;
  /// How many cards of that stage were finished and left.
  int PlayedCount(int stage) const;
  bool HasPlayed(int stage, int card) const;
  /// Those, and the current one once its main reward is won.
  std::vector<int> GetClearCardList(int stage) const;

  std::vector<int> time_opened_bingo_stage_ids;  ///< since the player last looked
  int bingo_stage = 0;
  int bingo_card_id = 0;
  std::vector<BingoCardData> bingo_card_data;  ///< row by row
  int not_selected_num_count = 0;              ///< numbers that are still in the drum
  int panel_choose_count = 0;
  RewardGroupId acquired_special_reward_id{};
  std::map<int, RewardGroupId> acquired_line_rewards;
  std::vector<BingoCardHistory> played_bingo_card_history;
  int cleared_card_count = 0;  ///< of the endless stage
};

namespace DataManager {
inline EventBingoInfo& bingoInfo() { return Record<EventBingoInfo>(); }
}  // namespace DataManager

/// What one roll has brought.
struct AcquiredBingoDataClass {
  std::vector<int> drawPanelNums;
  RewardGroupId hitSpecialReward = EventBingoInfo::kNotWon;
  std::vector<std::pair<int, RewardGroupId>> lineRewardDic;  ///< in the answer's order

  bool WinsMainReward() const { return hitSpecialReward != EventBingoInfo::kNotWon; }
};

struct EventBingoInfoAPI : Endpoint {
  EventBingoInfoAPI() : Endpoint("game/eventBingoInfo") {}
  void SetResponse(const Json& answer) override;
};

struct EventBingoCardSelectAPI : Endpoint {
  EventBingoCardSelectAPI(int bingo_rank, int bingo_card_id, std::string path = "game/eventBingoCardSelect")
      : Endpoint(std::move(path), {{"bingo_stage", bingo_rank}, {"bingo_card_id", bingo_card_id}}) {}
  void SetResponse(const Json& answer) override;
};

/// For testers: any card.
struct BingoCardSelectForceAPI : EventBingoCardSelectAPI {
  BingoCardSelectForceAPI(int bingo_rank, int bingo_card_id)
      : EventBingoCardSelectAPI(bingo_rank, bingo_card_id, "debug/bingoCardSelectForce") {}
};

struct EventBingoRollAPI : Endpoint, dont_retry_api {
  /// One of the two is -1.
  EventBingoRollAPI(int roll_count, int user_selected_num);
  void SetResponse(const Json& answer) override;

  AcquiredBingoDataClass acquired;
};

}  // namespace velumen
