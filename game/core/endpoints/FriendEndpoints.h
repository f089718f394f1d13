#pragma once

#include "game/core/requests/Endpoint.h"
#include "game/core/requests/Traits.h"
#include "game/data/player/daily/FriendInfo.h"

namespace velumen {

// Other players, who are named by their friend codes.

/// Posted by `FriendInfo::UpdateFriendApi`. The flags: whether the player can be found by code, and by name.
struct FollowUpdateApi : Endpoint, dont_check_api {
  FollowUpdateApi(const std::vector<std::string>& follow, const std::vector<std::string>& remove,
                  bool flag_id, bool flag_name)
      : Endpoint("game/followUpdate", {{"follow", follow},
                                       {"remove", remove},
                                       {"searchable_nickname", flag_name},
                                       {"searchable_id", flag_id}}) {}
  void SetResponse(const Json& answer) override;
};

/// Either may be empty.
struct UserSearchApi : Endpoint {
  UserSearchApi(const std::string& unique_id, const std::string& player_name, FriendInfo::Found found = {});
  void SetResponse(const Json& answer) override;

  FriendInfo::Found found;
};

struct UserSuggestApi : Endpoint {
  explicit UserSuggestApi(FriendInfo::Found found = {})
      : Endpoint("game/userSuggest"), found(std::move(found)) {}
  void SetResponse(const Json& answer) override;

  FriendInfo::Found found;
};

}  // namespace velumen
