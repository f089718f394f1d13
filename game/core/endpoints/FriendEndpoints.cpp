/*
 * Passes the answers about other players on to `friend_info`; both searches go through
 * `UpdateSearch`, which learns from a flag which of them asked, and hand its result to `found`.
 */
#include "game/core/endpoints/FriendEndpoints.h"

#include "game/data/player/daily/FriendInfo.h"

namespace velumen {

void FollowUpdateApi::SetResponse(const Json& answer) {
  DataManager::friend_info().RemoveDeletedUser(answer);
}

UserSearchApi::UserSearchApi(const std::string& unique_id, const std::string& player_name,
                             FriendInfo::Found found)
    : Endpoint("game/userSearch"), found(std::move(found)) {
  // An empty term is left out, so a search by name alone sends no "friend_id".
  if (!unique_id.empty()) senddata.Set("friend_id", unique_id);
  if (!player_name.empty()) senddata.Set("player_name", player_name);
}

void UserSearchApi::SetResponse(const Json& answer) {
  found(DataManager::friend_info().UpdateSearch(answer["result"], /*is_suggest=*/false));
}

void UserSuggestApi::SetResponse(const Json& answer) {
  found(DataManager::friend_info().UpdateSearch(answer["result"], /*is_suggest=*/true));
}

}  // namespace velumen
