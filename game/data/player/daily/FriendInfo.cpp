#include "game/data/player/daily/FriendInfo.h"

#include <algorithm>

#include "game/core/endpoints/FriendEndpoints.h"
#include "game/core/requests/ApiManager.h"
#include "game/core/start/Identity.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/resources/language/Localized.h"

namespace velumen {
namespace {

constexpr int kDaysThatAreCounted = 3;

std::string LastLoginText(int days_ago) {
  return Localized(days_ago > kDaysThatAreCounted ? "DATA_MANAGER_HOME_DATA_FRIEND_INFO_LAST_LOGIN_DAY_OVER"
                                                  : "DATA_MANAGER_HOME_DATA_FRIEND_INFO_LAST_LOGIN_DAY",
                   days_ago);
}

bool IsIn(const FriendInfo::List& users, std::string_view friend_id) {
  return std::ranges::count(users, friend_id, &FriendInfo::Info::uniqueId) > 0;
}

std::vector<std::string> IdsOf(const FriendInfo::List& users) {
  std::vector<std::string> ids;
  for (const auto& user : users) ids.push_back(user->uniqueId);
  return ids;
}

}  // namespace

/// The request that takes the waiting changes with it.
class FriendInfo::Batch : public FollowUpdateApi {
 public:
  Batch(const FriendInfo& friends, const PlayerMainInfo& player)
      : FollowUpdateApi(IdsOf(friends.need_to_add_follow), friends.need_to_remove_follow,
                        player.is_searchable_id, player.is_searchable_nickname),
        added(friends.need_to_add_follow) {
    for (const auto& user : friends.follow) {
      if (!friends.CheckIsMyFollow(user->uniqueId)) removed.push_back(user);
    }
  }

  void OnFailure() override {
    if (account == Util::Uid()) DataManager::friend_info().PutBack(added, removed);
  }

 private:
  List added;
  List removed;
  std::string account = Util::Uid();
};

void FriendInfo::Rebuild(const Json& friends) {
  FriendInfo fresh;
  for (const Json& user : friends.Items()) fresh.follow.push_back(CreateFriendInfo(user, true));
  for (const auto& user : need_to_add_follow) {
    if (!IsIn(fresh.follow, user->uniqueId)) fresh.need_to_add_follow.push_back(user);
  }
  for (const std::string& friend_id : need_to_remove_follow) {
    if (IsIn(fresh.follow, friend_id)) fresh.need_to_remove_follow.push_back(friend_id);
  }
  *this = std::move(fresh);
  for (const auto& user : follow) user->is_follow = CheckIsMyFollow(user->uniqueId);
}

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
  return std::ranges::count(need_to_remove_follow, friend_id) == 0 &&
         (IsIn(follow, friend_id) || IsIn(need_to_add_follow, friend_id));
}

void FriendInfo::UpdateFriendApi(Callback<> callback, bool forcePost) {
  if (need_to_add_follow.empty() && need_to_remove_follow.empty() && !forcePost) return callback();
  Post(Batch(*this, DataManager::main_info()), std::move(callback));
  ReflectionFriendFollow();
}

void FriendInfo::ReflectionFriendFollow() {
  for (const std::string& friend_id : std::exchange(need_to_remove_follow, {})) Unfollow(friend_id);
  for (const auto& user : std::exchange(need_to_add_follow, {})) follow.push_back(user);
}

// What the player has chosen since then holds.
void FriendInfo::PutBack(const List& added, const List& removed) {
  const auto is_waiting = [this](const std::string& friend_id) {
    return IsIn(need_to_add_follow, friend_id) || std::ranges::count(need_to_remove_follow, friend_id) > 0;
  };
  for (const auto& user : added) {
    if (is_waiting(user->uniqueId)) continue;
    Unfollow(user->uniqueId);
    need_to_add_follow.push_back(user);
  }
  for (const auto& user : removed) {
    if (is_waiting(user->uniqueId)) continue;
    Unfollow(user->uniqueId);  // a home answer may have listed them again
    follow.push_back(user);
    need_to_remove_follow.push_back(user->uniqueId);
  }
}

void FriendInfo::Unfollow(std::string_view friend_id) {
  const auto user = std::ranges::find(follow, friend_id, &Info::uniqueId);
  if (user != follow.end()) follow.erase(user);
}

void FriendInfo::RemoveDeletedUser(const Json& answer) {
  for (const char* key : {"failed_users", "account_deleted_users"}) {
    for (const std::string& friend_id : answer.Get(key, std::vector<std::string>())) Unfollow(friend_id);
  }
}

void FriendInfo::UpdateSearch(const Json& result, bool is_suggest) {
  List found;
  for (const Json& user : result.Items()) found.push_back(CreateFriendInfo(user, false));
  if (is_suggest) suggest_user_cache = found;
  search_callback(found);
}

}  // namespace velumen
