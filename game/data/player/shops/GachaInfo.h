#pragma once

#include <optional>
#include <span>
#include <vector>

#include "engine/objects/Callback.h"
#include "engine/values/OrderedMap.h"
#include "game/data/DataManager.h"
#include "game/data/Ids.h"
#include "game/data/RewardInfo.h"

namespace velumen {

class Json;
enum class GachaButtonId : int;

/// The draws (gacha) that are on offer, and what came out of the last.
class GachaInfo {
 public:
  /// A button as the server offers it.
  struct Info {
    GachaButtonId id{};
    ItemID cost_item_id = ItemID::none;
    int cost_count = 0;
    ItemID priority_cost_item_id = ItemID::none;  ///< is spent instead while the player has one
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
