#pragma once

#include "game/core/endpoints/BodyParts.h"
#include "game/core/requests/Endpoint.h"
#include "game/core/requests/Traits.h"
#include "game/data/player/cards/ChangedRows.h"
#include "game/data/player/cards/MyMiniParties.h"

namespace velumen {

// Mini characters and mission parties. Mini characters are named by their row ids.

/// Buys more room for them, `count` times.
struct MissionCardSlotAddApi : Endpoint, dont_retry_api {
  explicit MissionCardSlotAddApi(int count) : Endpoint("game/missionCharacterSlotAdd", {{"count", count}}) {}
  void SetResponse(const Json& answer) override;
};

/// Sends the changed locks and hearts, and the parties with these numbers. The flags count as unsent until
/// the answer is here.
class MissionPartyUpdateApi : public Endpoint, public dont_check_api {
 public:
  explicit MissionPartyUpdateApi(const std::vector<MyMiniParties::Info>& party_list = {},
                                 const std::vector<int>& change_party = {});
  void SetResponse(const Json& answer) override;

 private:
  ChangedRows::Mark written_at;
};

/// The caller changes its copy.
struct MissionCharacterSetMedal : Endpoint {
  MissionCharacterSetMedal(int rowId, MedalId medalId)
      : Endpoint("game/missionCharacterSetMedal", {{"row_id", rowId}, {"medal_id", medalId}}) {}
};

struct MissionCharacterGrow : Endpoint, dont_retry_api {
  /// The mission points that go into each kind of growth, and the items that raise the limits.
  struct Spending {
    std::vector<int> params_mp;
    int mission_skill_mp = 0;
    int leader_skill_mp = 0;
    Counts<CharacteristicId> characteristics_mp;
    std::vector<int> position_mp;
    std::vector<int> params_max_up_item;
  };

  MissionCharacterGrow(int row_id, const Spending& spending);
  void SetResponse(const Json& answer) override;
};

/// Farewell to one, or to several. A row id of 0 among those is an empty place.
class MissionCharacterTrade : public Endpoint, public dont_retry_api {
 public:
  explicit MissionCharacterTrade(int row_id);
  explicit MissionCharacterTrade(std::vector<int> row_ids);
  void SetResponse(const Json& answer) override;

 private:
  std::vector<int> row_ids;
};

}  // namespace velumen
