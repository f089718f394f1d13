#pragma once

#include <map>

#include "game/core/requests/Endpoint.h"
#include "game/core/requests/Traits.h"
#include "game/rovora/climb/BattleReport.h"
#include "game/rovora/climb/RovoraDungeonProcessData.h"

// The requests of a climb. Their answers go into `rovoraDungeonInfo()` and `rovora_info()`.

namespace velumen {

/// Costs nothing yet: the keys are taken at the top.
struct RovoraDungeonStart : Endpoint {
  RovoraDungeonStart(DungeonId dungeon_id, int key_rate_id);
  void SetResponse(const Json& answer) override;
};

/// Gives the climb up. The answer deletes its save.
struct RovoraDungeonStop : Endpoint {
  explicit RovoraDungeonStop(MapId last_played_map_id)
      : Endpoint("game/rovoraDungeonStop", {{"last_played_map_id", last_played_map_id}}) {}
  void SetResponse(const Json& answer) override;
};

/// Pays for a fallen party to stand up again. `retry_count`, the continues so far, tells the server a new
/// request from one that is repeated.
struct RovoraDungeonContinue : Endpoint {
  RovoraDungeonContinue(ItemID item_id, int retry_count, int floor_id)
      : Endpoint("game/rovoraDungeonContinue",
                 {{"item_id", item_id}, {"retry_count", retry_count}, {"floor_id", floor_id}}) {}
  void SetResponse(const Json& answer) override;
};

/// The top is reached: all that happened on the way, in return for the rewards.
struct RovoraDungeonResult : Endpoint, dont_show_popup_api {
  struct Report {
    std::map<int, std::vector<RovoraDungeonProcessData::RoomDetail>> floors;
    std::vector<int> last_party_hps;
    std::vector<int> first_attack_counts;  ///< of each member
    int beast_blessing_type = -1;          ///< -1 if none was taken
    std::map<RovoraResonanceEffectType, int> beast_sympathy_skills;
    int party_power = 0;
    int skill_bonus_power = 0;  ///< in per cent
    int damage_from_party = 0;
    std::vector<RovoraEvent::BattleReport> battle_report;
  };

  explicit RovoraDungeonResult(const Report& report);
  void SetResponse(const Json& answer) override;
};

struct RovoraDungeonPartyUpdateApi : Endpoint, dont_check_api {
  explicit RovoraDungeonPartyUpdateApi(const std::vector<int>& row_ids)
      : Endpoint("game/rovoraDungeonPartyUpdate", {{"dungeon_party", row_ids}}) {}
  void SetResponse(const Json& answer) override;
};

/// The same request for a caller that keeps the answer with the climb's summary. No screen sends it.
struct RovoraDungeonPartyUpdate : RovoraDungeonPartyUpdateApi {
  using RovoraDungeonPartyUpdateApi::RovoraDungeonPartyUpdateApi;
  void SetResponse(const Json& answer) override;
};

/// So many old keys for the event's.
struct RovoraKeyExchangeApi : Endpoint {
  explicit RovoraKeyExchangeApi(int count);
  void SetResponse(const Json& answer) override;
};

}  // namespace velumen
