#pragma once

#include "engine/objects/Callback.h"
#include "game/core/requests/Endpoint.h"
#include "game/core/requests/Traits.h"
#include "game/data/Ids.h"
#include "game/data/player/missions/MissionSelectInfo.h"

namespace velumen {

// Missions: the stages, the battles against rivals, and those against a disaster (yakusai). The server
// fights; its answers go into the records of MissionResults.h.

/// The stage that gives more now; the server is asked once the held one has expired. If it refuses, none
/// does.
void GetRivalChanceStage(Callback<MissionStageId> callback);

/// Asks which stage gives more in this hour.
class MissionStageChance : public Endpoint, public dont_show_popup_api {
 public:
  explicit MissionStageChance(Callback<MissionStageId> callback = {})
      : Endpoint("game/missionStageChance"), chance_stage_callback(std::move(callback)) {}
  void SetResponse(const Json& answer) override;

 private:
  Callback<MissionStageId> chance_stage_callback;
};

struct MissionStagePick : Endpoint {
  explicit MissionStagePick(MissionStageId stage_id)
      : Endpoint("game/missionStagePick", {{"stage_id", stage_id}}) {}
  void SetResponse(const Json& answer) override;
};

/// The rivals stay the same until one was fought, unless an update is forced.
struct MissionRivalList : Endpoint {
  MissionRivalList(MissionStageId stage_id, int party_no, bool force_update_flag)
      : Endpoint("game/missionRivalList",
                 {{"stage_id", stage_id}, {"party_no", party_no}, {"force_update_flag", force_update_flag}}) {
  }
  void SetResponse(const Json& answer) override;
};

class MissionTrainingStart : public Endpoint, public dont_show_popup_api {
 public:
  MissionTrainingStart(MissionStageId stage_id, int rival_no, int party_no, const std::vector<ItemID>& items);
  void SetResponse(const Json& answer) override;

 private:
  int rival_no, party_no, last_exp;
};

/// A player has one disaster at a time, so neither of these needs its token.
class MissionDisasterStartApi : public Endpoint, public dont_retry_api, public dont_show_popup_api {
 public:
  MissionDisasterStartApi(int disaster_id, int party_no, int subtract_mp, const std::vector<ItemID>& items);
  void SetResponse(const Json& answer) override;

 private:
  int disaster_id, party_no, last_exp, last_event_point;
};

/// A training run meets the disaster that the server has hidden behind this token.
class EventHitDisasterApi : public Endpoint {
 public:
  explicit EventHitDisasterApi(const std::string& disaster_token)
      : Endpoint("game/eventHitDisaster", {{"disaster_token", disaster_token}}) {}
  void SetResponse(const Json& answer) override;
  /// The one that was met. A player holds one at a time.
  static const MissionSelectInfo::YakusaiInfo& GetInfo() {
    return DataManager::mission_select_info().GetSingleYakusai();
  }
};

/// Lets the disaster go.
struct MissionDisasterStopApi : Endpoint {
  MissionDisasterStopApi() : Endpoint("game/eventDisasterStop") {}
  void SetResponse(const Json& answer) override;
};

}  // namespace velumen
