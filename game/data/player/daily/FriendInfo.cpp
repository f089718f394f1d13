/*
 * Keeps a follow list and, beside it, two lists of changes that are not yet sent. AddFollow and
 * RemoveFollow edit the waiting lists, while CheckIsMyFollow and GetCurrentFollowNum read the
 * three together. UpdateFriendApi copies the waiting changes into a Batch, posts it, and folds
 * them into follow without waiting for the answer. If the request fails, the Batch hands them to
 * PutBack, which makes them wait again.
 */
#include "game/data/player/daily/FriendInfo.h"

#include <algorithm>

#include "game/core/endpoints/FriendEndpoints.h"
#include "game/core/requests/ApiManager.h"
#include "game/core/requests/ErrorManager.h"
#include "game/core/start/Identity.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/tables/GlobalInfo.h"
#include "game/resources/language/Localized.h"
#include "game/ui/dialogs/ErrorWinInfo.h"

namespace velumen {
namespace {

constexpr int kDaysThatAreCounted = 3;

// 3 days ago still takes the plain text, 4 takes the other; both get the number.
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
  // Must be built before ReflectionFriendFollow empties the waiting lists. The removed players are
  // those in follow that CheckIsMyFollow denies; their whole records are kept, since
  // need_to_remove_follow holds ids alone and follow drops the records once the request is posted.
  Batch(const FriendInfo& friends, const PlayerMainInfo& player)
      : FollowUpdateApi(IdsOf(friends.need_to_add_follow), friends.need_to_remove_follow,
                        player.is_searchable_id, player.is_searchable_nickname),
        added(friends.need_to_add_follow) {
    for (const auto& user : friends.follow) {
      if (!friends.CheckIsMyFollow(user->uniqueId)) removed.push_back(user);
    }
  }

  void OnFailure() override {
    // Skipped if another account is in use by now, whose lists have nothing to do with this
    // request.
    if (account == Util::Uid()) DataManager::friend_info().PutBack(added, removed);
  }

 private:
  List added;
  List removed;
  std::string account = Util::Uid();
};

void FriendInfo::Rebuild(const Json& friends) {
  FriendInfo fresh;
  // The assignment below replaces the whole object, so the callback has to be carried over. The
  // suggestion cache is not, and starts empty.
  fresh.follow_count_change = follow_count_change;
  for (const Json& user : friends.Items()) fresh.follow.push_back(CreateFriendInfo(user, true));
  // If A and B wait to be followed and the server already lists A, B alone goes on waiting.
  // Otherwise GetCurrentFollowNum would count A twice.
  for (const auto& user : need_to_add_follow) {
    if (!IsIn(fresh.follow, user->uniqueId)) fresh.need_to_add_follow.push_back(user);
  }
  for (const std::string& friend_id : need_to_remove_follow) {
    if (IsIn(fresh.follow, friend_id)) fresh.need_to_remove_follow.push_back(friend_id);
  }
  *this = std::move(fresh);
  // The entries were made as followed; this clears the flag of those whose unfollow still waits.
  // It comes after the assignment because the check reads the new lists.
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
                                     .is_follow = is_follow || CheckIsMyFollow(friend_id),
                                     .last_login_day = user.Get<int>("last_login_day")});
}

bool FriendInfo::CheckIsMyFollow(std::string_view friend_id) const {
  // A waiting unfollow outweighs an entry in follow, where the player stays until the change is
  // sent.
  return std::ranges::count(need_to_remove_follow, friend_id) == 0 &&
         (IsIn(follow, friend_id) || IsIn(need_to_add_follow, friend_id));
}

int FriendInfo::GetCurrentFollowNum() const {
  // With 10 in follow, 2 waiting to be added and 1 to be removed, the result is 11.
  return static_cast<int>(std::ssize(follow) + std::ssize(need_to_add_follow) -
                          std::ssize(need_to_remove_follow));
}

bool FriendInfo::AddFollow(const std::shared_ptr<Info>& info) {
  if (CheckIsMyFollow(info->uniqueId)) return true;
  // A waiting unfollow already frees a place: with a limit of 50, 50 in follow and 1 to be
  // removed, the number is 49 and one more fits.
  if (GetCurrentFollowNum() >= DataManager::global_info().MAX_followee) {
    ErrorManager::Instance()->InstanceWindow(
        {.Button1Text = Localized("CLOSE_BUTTON"),
         .Button1Color = WinButtonColor::white,
         .wintext = Localized("DATA_MANAGER_HOME_DATA_FOLLOW_ERROR_TEXT"),
         .titleText = Localized("CONFIRM_TITLE")});
    return false;
  }
  std::erase(need_to_remove_follow, info->uniqueId);
  // A player still in follow had an unsent unfollow, now cancelled, so no follow has to wait. The
  // caller's record may be another object than the listed one, so both flags are set.
  const auto listed = std::ranges::find(follow, info->uniqueId, &Info::uniqueId);
  (listed == follow.end() ? need_to_add_follow.emplace_back(info) : *listed)->is_follow = info->is_follow =
      true;
  follow_count_change();
  return true;
}

void FriendInfo::RemoveFollow(const std::string& friend_id) {
  if (!CheckIsMyFollow(friend_id)) return;
  if (const auto waiting = std::ranges::find(need_to_add_follow, friend_id, &Info::uniqueId);
      waiting != need_to_add_follow.end()) {
    (*waiting)->is_follow = false;
    // Dropping the waiting follow is enough; no unfollow has to be sent for it.
    need_to_add_follow.erase(waiting);
  } else {
    (*std::ranges::find(follow, friend_id, &Info::uniqueId))->is_follow = false;
    need_to_remove_follow.push_back(friend_id);
  }
  follow_count_change();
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
    // ReflectionFriendFollow moved the player into follow; without taking them out first they
    // would stand in both lists and count twice.
    Unfollow(user->uniqueId);
    need_to_add_follow.push_back(user);
  }
  for (const auto& user : removed) {
    if (is_waiting(user->uniqueId)) continue;
    Unfollow(user->uniqueId);  // a home answer may have listed them again
    follow.push_back(user);
    // Standing in both lists, the player adds 1 and takes 1 in GetCurrentFollowNum, so the
    // unfollow still counts.
    need_to_remove_follow.push_back(user->uniqueId);
  }
}

void FriendInfo::Unfollow(std::string_view friend_id) {
  const auto user = std::ranges::find(follow, friend_id, &Info::uniqueId);
  // An unknown id changes nothing. The waiting lists and the record's is_follow are left alone.
  if (user != follow.end()) follow.erase(user);
}

void FriendInfo::RemoveDeletedUser(const Json& answer) {
  for (const char* key : {"failed_users", "account_deleted_users"}) {
    for (const std::string& friend_id : answer.Get(key, std::vector<std::string>())) Unfollow(friend_id);
  }
}

void FriendInfo::GetSearchById(const std::string& friend_id, Found found) const {
  Post(UserSearchApi(friend_id, "", std::move(found)));
}

void FriendInfo::GetSearchByName(const std::string& player_name, Found found) const {
  Post(UserSearchApi("", player_name, std::move(found)));
}

void FriendInfo::GetSuggetUser(Found found) const { Post(UserSuggestApi(std::move(found))); }

void FriendInfo::GetSuggestUserCache(Found found) const {
  if (suggest_user_cache.empty()) return GetSuggetUser(std::move(found));
  // The player may have followed or unfollowed some of them since the flags were last set.
  for (const auto& user : suggest_user_cache) user->is_follow = CheckIsMyFollow(user->uniqueId);
  found(suggest_user_cache);
}

FriendInfo::List FriendInfo::UpdateSearch(const Json& result, bool is_suggest) {
  List found;
  for (const Json& user : result.Items()) found.push_back(CreateFriendInfo(user, false));
  // The cache and the returned list share their records, so a flag changed through one shows in
  // the other.
  if (is_suggest) suggest_user_cache = found;
  return found;
}

}  // namespace velumen
