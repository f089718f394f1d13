#pragma once

#include <map>

#include "game/core/requests/Endpoint.h"
#include "game/core/requests/Traits.h"
#include "game/data/RewardInfo.h"
#include "game/rovora/state/RovoraInfo.h"

namespace velumen {

/// How things stand after an item was used on the beast.
struct RovoraBeastInteractionRecoverInfo {
  RovoraBeastInteractionRecoverInfo() = default;
  explicit RovoraBeastInteractionRecoverInfo(const Json& answer);

  RovoraCommon rovora_common;
  std::map<ItemID, int> items;  ///< what the player holds of them now
  BeastInteractionData beast_interaction_data;
};

/// The same after a command, and how the beast took it.
struct RovoraBeastInteractionDoCommandInfo : RovoraBeastInteractionRecoverInfo {
  RovoraBeastInteractionDoCommandInfo() = default;
  explicit RovoraBeastInteractionDoCommandInfo(const Json& answer);

  int before_sympathy_exp = 0;
  int after_sympathy_exp = 0;
  int beast_response_id = 0;
  std::vector<RewardInfo> present_item;
};

namespace DataManager {
inline RovoraBeastInteractionDoCommandInfo& rovora_beast_interaction_command_info() {
  return Record<RovoraBeastInteractionDoCommandInfo>();
}
}  // namespace DataManager

inline constexpr ItemID kNoFood{-1};

/// Plays with the beast, or feeds it. The answer is only stored: `RovoraEventContactModel` applies it.
struct RovoraBeastInteractionDoCommandApi : Endpoint, dont_retry_api, dont_show_popup_api {
  explicit RovoraBeastInteractionDoCommandApi(int command_id, ItemID food = kNoFood);
  void SetResponse(const Json& answer) override;
};

class BeastItemEndpoint : public Endpoint, public dont_retry_api {
 public:
  void SetResponse(const Json& answer) override;

 protected:
  BeastItemEndpoint(std::string path, ItemID item, int count)
      : Endpoint(std::move(path), {{"item_id", item}, {"count", count}}) {}
};

/// Buys contact points back with items.
struct RovoraBeastInteractionRecoverApi : BeastItemEndpoint {
  RovoraBeastInteractionRecoverApi(ItemID item, int count)
      : BeastItemEndpoint("game/rovoraBeastInteractionRecover", item, count) {}
};

/// Makes the beast hungry again.
struct RovoraBeastInteractionResetApi : BeastItemEndpoint {
  RovoraBeastInteractionResetApi(ItemID item, int count)
      : BeastItemEndpoint("game/rovoraBeastInteractionReset", item, count) {}
};

}  // namespace velumen
