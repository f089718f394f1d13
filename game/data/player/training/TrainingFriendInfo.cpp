/*
 * Keeps the list of players who can lend a card and hands it out again for five minutes of server
 * time; after that a request is sent, and SetInfo replaces the list and calls the waiting
 * receiver.
 */
#include "game/data/player/training/TrainingFriendInfo.h"

#include <algorithm>

#include "game/core/endpoints/TrainingEndpoints.h"
#include "game/core/requests/ApiManager.h"
#include "game/data/AnswerReaders.h"
#include "game/data/ServerClock.h"

namespace velumen {
namespace {

constexpr int kFreshMinutes = 5;

}  // namespace

void TrainingFriendInfo::GetAllInfo(Receiver callback) {
  // An empty list does not count as fresh, so after an answer without players the next call asks
  // the server again.
  const bool is_fresh =
      !list.empty() && DataManager::GetAcutalServerTime() < last_time.AddMinutes(kFreshMinutes);
  is_fresh ? callback(list) : RefreshList(std::move(callback));
}

void TrainingFriendInfo::RefreshList(Receiver callback) {
  // Stored before the request goes out, because SetInfo calls it.
  inner_callback = std::move(callback);
  Post(TrainingFriendListApi());
}

void TrainingFriendInfo::SetInfo(const Json& answer) {
  list.clear();
  last_time = DataManager::GetAcutalServerTime();
  for (const Json& user : DataManager::OptionalItems(answer, "result"))
    list.push_back(DataManager::friend_info().CreateFriendInfo(user, false));
  inner_callback(list);
}

std::shared_ptr<FriendInfo::Info> TrainingFriendInfo::GetSingleInfo(std::string_view friend_id) const {
  const auto user = std::ranges::find(list, friend_id, &FriendInfo::Info::uniqueId);
  return user == list.end() ? std::make_shared<FriendInfo::Info>() : *user;
}

}  // namespace velumen
