#pragma once

#include <optional>
#include <span>
#include <vector>

#include "engine/objects/Callback.h"
#include "engine/values/DateTime.h"
#include "engine/values/OrderedMap.h"
#include "game/data/DataManager.h"
#include "game/data/Ids.h"
#include "game/data/RewardInfo.h"

namespace velumen {

class Json;
enum class GachaButtonColor : int;
enum class GachaButtonId : int;
enum class GachaButtonTypeId : int;

/// The draws (gacha) that are on offer, and what came out of the last.
class GachaInfo {
 public:
  /// While a draw also gives a fortune slip (omikuji).
  struct LotteryRewardTime {
    DateTime start_time;
    DateTime end_time;  ///< not set: for ever
    bool IsOpen() const;
  };

  /// A button as the server offers it. The defaults are those of one that it does not offer.
  struct Info {
    GachaButtonId id{-1};
    int step = -1;  ///< of a draw in steps, from 1
    int step_count = -1;
    ItemID cost_item_id = ItemID::none;
    int cost_count = 9999;
    int card_count = -1;
    GachaButtonColor color{1};
    std::string button_name;
    GachaButtonTypeId kakutei_type{};
    std::string step_text;
    std::optional<LotteryRewardTime> lottery_reward_time = LotteryRewardTime{};
    bool isOpneOmikuji = false;                   ///< that time was open when the answer came
    ItemID priority_cost_item_id = ItemID::none;  ///< is spent instead while the player has one
    int priorty_color = 0;
  };

  /// The fortune slip that comes with some draws.
  struct LotteryReward {
    int rarity = 0;
    std::vector<RewardInfo> lottery_box_presents;

    explicit LotteryReward(const Json& data);
  };

  std::vector<CardId> result;  ///< empty once it has been shown
  std::vector<bool> result_new;
  GachaButtonId result_button_id{};
  GachaId result_gacha_id{};
  ItemID result_gacha_itemId = ItemID::none;  ///< what paid for it
  bool has_present = false;                   ///< part of it went to the present box
  int gacha_reward_count = 0;                 ///< of the item that came on top
  ItemID gacha_reward_item_id = ItemID::none;
  std::optional<LotteryReward> lottery_reward;

  /// "gachas" of an answer takes the place of the offers. The result stays.
  void UpdateInfo(const Json& answer);

  std::vector<GachaId> GetGachaIdList() const;
  std::span<const Info> GetGachaButton(GachaId id) const;
  Info GetSingleGachaButton(GachaId gacha_id, GachaButtonId id) const;
  static bool IsPriorityCostItem(const Info& button);
  /// Whether the button gave a fortune slip when the answer came, and whether it does now. If they differ,
  /// the screen is out of date; they also do for a button that is gone.
  bool isLotterryRewardTime(GachaId gacha_id, GachaButtonId id) const;
  bool isOpenLottery(GachaId gacha_id, GachaButtonId id) const;
  /// The result has been shown.
  void ClearResult();
  /// It takes tickets, and the player has none.
  bool IsLimitedGacha(GachaId id) const;
  /// Those that home may announce as new.
  std::vector<GachaId> GetSaveGachaIdList() const;

  /// What refreshes home's badge.
  void SetBatchAction(Callback<> action) { batchAction = std::move(action); }
  void PlayBachAction() const { batchAction(); }

 private:
  OrderedMap<GachaId, std::vector<Info>> dict;
  Callback<> batchAction;
};

namespace DataManager {
inline GachaInfo& gacha_info() { return Record<GachaInfo>(); }
}  // namespace DataManager

}  // namespace velumen
