#pragma once

#include <map>
#include <tuple>

#include "game/data/tables/Table.h"

namespace velumen {

/// The stages of a bingo event.
class EventBingoTable {
 public:
  static constexpr int kIndex = 94;

  struct Info {
    int bingo_stage = 0;
    int next_stage_card_count = 0;  ///< cleared cards that open the next stage; 0: nothing does
    DateTime bingo_open_date, bingo_close_date;
    ItemID cost_item_id{};
    int cost_item_num = 0;
    int panel_choose_item_num = 0;  ///< what a chosen number costs; 0: none can be chosen
    int panel_choose_limit = 0;
    bool comp_flag = false;  ///< its cards have no main reward
  };

  void Read(const CSV& csv);
  const Info& GetBingoInfo(EventId eventId, int rankId) const;

 private:
  std::map<std::pair<EventId, int>, Info> dict;
};

class EventBingoCardTable {
 public:
  static constexpr int kIndex = 95;

  struct Info {
    int bingo_stage = 0;
    int bingo_card_id = 0;
    int card_size = 0;       ///< panels on a side
    int card_max_value = 0;  ///< numbers in the drum
    std::vector<int> free_panel_pos;
    RewardGroupId special_reward_id{};
  };

  void Read(const CSV& csv);
  const Info& GetBingoInfo(EventId eventId, int rank, int cardId) const;
  std::vector<Info> GetBingoCardInfoList(EventId eventId, int rank) const;
  std::vector<int> GetBingoStageIdList(EventId eventId) const;

 private:
  RowGroups<EventId, Info> rows;
};

class EventBingoLineRewardTable {
 public:
  static constexpr int kIndex = 96;

  struct Info {
    int bingo_stage_id = 0, bingo_card_id = 0, line_id = 0;
    RewardGroupId line_reward_id{};
  };

  void Read(const CSV& csv);
  const Info& GetBingoLineRewardInfo(EventId eventId, int rank, int cardId, int lineId) const;

 private:
  std::map<std::tuple<EventId, int, int, int>, Info> dict;
};

namespace DataManager {
inline const EventBingoTable& eventBingoTable() { return Table<EventBingoTable>(); }
inline const EventBingoCardTable& eventBingoCardTable() { return Table<EventBingoCardTable>(); }
inline const EventBingoLineRewardTable& eventBingoLineRewardTable() {
  return Table<EventBingoLineRewardTable>();
}
}  // namespace DataManager

}  // namespace velumen
