#pragma once

#include "game/core/requests/Endpoint.h"
#include "game/core/requests/Traits.h"

namespace velumen {

// Votes, boxes and re-runs. Bingo has its own.

struct EventVoteSelectApi : Endpoint {
  explicit EventVoteSelectApi(int team_id) : Endpoint("game/eventVoteSelect", {{"team_no", team_id}}) {}
  void SetResponse(const Json& answer) override;
};

/// Casts all votes that the player holds.
struct EventVotePut : Endpoint {
  EventVotePut() : Endpoint("game/eventVotePut") {}
  void SetResponse(const Json& answer) override;
};

struct EventBoxGachaRollAPI : Endpoint, dont_retry_api {
  explicit EventBoxGachaRollAPI(int roll_count)
      : Endpoint("game/eventBoxGachaRoll", {{"roll_count", roll_count}}) {}
  void SetResponse(const Json& answer) override;
};

/// On to the next box.
struct EventBoxGachaResetAPI : Endpoint {
  EventBoxGachaResetAPI() : Endpoint("game/eventBoxGachaReset") {}
  void SetResponse(const Json& answer) override;
};

struct MultipleReplayEventSelectApi : Endpoint {
  explicit MultipleReplayEventSelectApi(MultipleReplayEventId id)
      : Endpoint("game/multipleReplayEventSelect", {{"multiple_replay_id", id}}) {}
  void SetResponse(const Json& answer) override;
};

}  // namespace velumen
