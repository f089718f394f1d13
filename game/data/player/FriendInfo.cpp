/*
 * Keeps the player's follow list beside two lists of changes that are not sent yet, so that many
 * changes can go out in one request. `CheckIsMyFollow` weighs all three lists, and
 * `UpdateFriendApi` posts the two pending ones and then folds them into `follow`. Users in an
 * answer, whether friends or search results, become shared records through `CreateFriendInfo`.
 */
#include "game/data/player/FriendInfo.h"

#include <algorithm>

#include "game/core/ApiManager.h"
#include "game/core/endpoints/FriendEndpoints.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/resources/Localized.h"

namespace velumen {
namespace {

constexpr int kDaysThatAreCounted = 3;

// Three days ago still gives the plain text with its number; four gives the "over" text.
std::string LastLoginText(int days_ago) {
  return Localized(days_ago > kDaysThatAreCounted ? "DATA_MANAGER_HOME_DATA_FRIEND_INFO_LAST_LOGIN_DAY_OVER"
                                                  : "DATA_MANAGER_HOME_DATA_FRIEND_INFO_LAST_LOGIN_DAY",
                   days_ago);
}

}  // namespace

FriendInfo::FriendInfo(const Json& friends) {
  // `true` spares the look-up in `follow`, which is only being filled here.
  for (const Json& user : friends.Items()) follow.push_back(CreateFriendInfo(user, true));
}

// `is_follow` is worked out once, at creation; a later change to the pending lists does not reach
// records made before.
std::shared_ptr<FriendInfo::Info> FriendInfo::CreateFriendInfo(const Json& user, bool is_follow) const {
  const auto friend_id = user.Get<std::string>("friend_id");
  return std::make_shared<Info>(Info{.name = user.Get<std::string>("player_name"),
                                     .uniqueId = friend_id,
                                     .rank = user.Get<int>("rank"),
                                     .description = user.Get<std::string>("comment"),
                                     .card_id = user.Get<CardId>("lend_card_id"),
                                     .exp = user.Get<int>("lend_card_exp"),
                                     .limit_break_count = user.Get<int>("lend_card_limit_break"),
                                     .date = LastLoginText(user.Get<int>("last_login_day")),
                                     .shougo_id = user.Get<ShougouId>("title_id"),
                                     .shougo_id2 = user.Get("title_id2", ShougouId::none),
                                     .is_follow = is_follow || CheckIsMyFollow(friend_id)});
}

bool FriendInfo::CheckIsMyFollow(std::string_view friend_id) const {
  const auto is_in = [&](const List& users) {
    return std::ranges::count(users, friend_id, &Info::uniqueId) > 0;
  };
  // A pending removal outweighs both lists: a friend who is still in `follow` counts as not
  // followed from then on.
  return std::ranges::count(need_to_remove_follow, friend_id) == 0 &&
         (is_in(follow) || is_in(need_to_add_follow));
}

void FriendInfo::UpdateFriendApi(Callback<> callback, bool forcePost) {
  // `forcePost` is for when no follow has changed but the two search settings, which travel in the
  // same request, must be sent.
  if (need_to_add_follow.empty() && need_to_remove_follow.empty() && !forcePost) return callback();
  std::vector<std::string> added;
  for (const auto& user : need_to_add_follow) added.push_back(user->uniqueId);
  const PlayerMainInfo& player = DataManager::main_info();
  Post(FollowUpdateApi(added, need_to_remove_follow, player.is_searchable_id, player.is_searchable_nickname),
       std::move(callback));
  // Must stay after the request is built, because it empties the lists that the request is built
  // from. It does not wait for the answer, so the next call does not send the same changes again.
  ReflectionFriendFollow();
}

void FriendInfo::ReflectionFriendFollow() {
  // Removals come before additions: an id that is in both lists ends up followed, and once only.
  // `std::exchange` leaves each pending list empty.
  for (const std::string& friend_id : std::exchange(need_to_remove_follow, {})) Unfollow(friend_id);
  for (const auto& user : std::exchange(need_to_add_follow, {})) follow.push_back(user);
}

// An id that is not in the list is ignored.
void FriendInfo::Unfollow(std::string_view friend_id) {
  const auto user = std::ranges::find(follow, friend_id, &Info::uniqueId);
  if (user != follow.end()) follow.erase(user);
}

// Takes the users under either key out of `follow`. A key that the answer lacks counts as an empty
// list.
void FriendInfo::RemoveDeletedUser(const Json& answer) {
  for (const char* key : {"failed_users", "account_deleted_users"}) {
    for (const std::string& friend_id : answer.Get(key, std::vector<std::string>())) Unfollow(friend_id);
  }
}

void FriendInfo::UpdateSearch(const Json& result, bool is_suggest) {
  List found;
  for (const Json& user : result.Items()) found.push_back(CreateFriendInfo(user, false));
  // Stored before the callback runs, which can thus read it already. A plain search leaves the
  // last suggestions alone.
  if (is_suggest) suggest_user_cache = found;
  search_callback(found);
}

}  // namespace velumen
