#pragma once

#include "game/core/requests/Endpoint.h"
#include "game/core/requests/Traits.h"
#include "game/data/DataManager.h"
#include "game/data/RewardInfo.h"

namespace velumen {

/// What a party has brought back.
struct RovoraExploreResultInfo {
  struct Info {
    bool mp_boost_flag = false;
    int user_rank_exp = 0;
    int rovora_key_count = 0;
    std::vector<RewardInfo> drop_items;
    int before_sympathy_exp = 0;  ///< both 0 if the beast was not with them
    int after_sympathy_exp = 0;
  };

  RovoraExploreResultInfo() = default;
  explicit RovoraExploreResultInfo(const Json& answer);

  Info info;
};

namespace DataManager {
inline RovoraExploreResultInfo& rovoraExploreResultInfo() { return Record<RovoraExploreResultInfo>(); }
}  // namespace DataManager

/// Row ids by place; -1 is an empty one.
struct RovoraExplorePartyUpdateAPI : Endpoint, dont_check_api {
  RovoraExplorePartyUpdateAPI(int slot_id, const std::vector<int>& explore_party)
      : Endpoint("game/rovoraExplorePartyUpdate", {{"explore_party", explore_party}, {"slot_id", slot_id}}) {}
  void SetResponse(const Json& answer) override;
};

struct RovoraExploreStartAPI : Endpoint {
  RovoraExploreStartAPI(const std::vector<int>& explore_party, int slot_id, int slot_time_no,
                        bool mp_boost_flag)
      : Endpoint("game/rovoraExploreStart", {{"explore_party", explore_party},
                                             {"slot_id", slot_id},
                                             {"slot_time_no", slot_time_no},
                                             {"mp_boost_flag", mp_boost_flag}}) {}
  void SetResponse(const Json& answer) override;
};

/// Calls the party back empty-handed.
struct RovoraExploreStopAPI : Endpoint {
  explicit RovoraExploreStopAPI(int slot_id) : Endpoint("game/rovoraExploreStop", {{"slot_id", slot_id}}) {}
  void SetResponse(const Json& answer) override;
};

/// Collects. The slot counts as finished until its result is shown.
struct RovoraExploreEndAPI : Endpoint, dont_show_popup_api {
  explicit RovoraExploreEndAPI(int slot_id) : Endpoint("game/rovoraExploreEnd", {{"slot_id", slot_id}}) {}
  void SetResponse(const Json& answer) override;
};

}  // namespace velumen
