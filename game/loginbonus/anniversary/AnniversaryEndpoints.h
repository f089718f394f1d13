#pragma once

#include <string>
#include <vector>

#include "game/core/requests/Endpoint.h"
#include "game/core/requests/Traits.h"
#include "game/data/AnswerReaders.h"
#include "game/data/player/daily/LoginOffers.h"

namespace velumen {

/// Bets on a runner of the first anniversary.
struct FirstAnnivLogBoSelectAPI : Endpoint {
  explicit FirstAnnivLogBoSelectAPI(MissionCharaId runner)
      : Endpoint("game/firstAnnivLogBoSelect", {{"char_id", runner}}) {}
  void SetResponse(const Json& answer) override {
    DataManager::login_offers().anniv_logbo_info.UpdateRewardGroupIds(answer);
  }
};

/// Asks for the second anniversary's presents of the day.
struct SecondAnnivLogBoAPI : Endpoint, dont_check_api {
  SecondAnnivLogBoAPI() : Endpoint("game/secondAnnivLogBo") {}
  void SetResponse(const Json& answer) override {
    DataManager::login_offers().anniv_2nd_logbo_info.rewardGroupList =
        ReadBoxPresents(answer["box_presents"].Items());
  }
};

/// Chooses a gift, counted from 1. The answer is only shown: the present box follows with the next home.
struct SelectLogBoApi : Endpoint, dont_check_api {
  SelectLogBoApi(LoginBonusGroupId group, int no)
      : Endpoint("game/selectLogBo", {{"login_group_id", group}, {"no", no}}) {}
  void SetResponse(const Json& answer) override {
    message = answer.Get<std::string>("message");
    for (const Json& present : answer["box_presents"].Items())
      titles.push_back(present.Get<std::string>("title"));
    rewards = ReadBoxPresents(answer["box_presents"].Items());
  }

  std::string message;
  std::vector<std::string> titles;
  std::vector<RewardGroup> rewards;
};

}  // namespace velumen
