#pragma once

#include "engine/values/DateTime.h"
#include "game/data/player/daily/FriendInfo.h"

namespace velumen {

/// The players whose card can be borrowed for a training run. They are fetched when wanted and kept a while.
class TrainingFriendInfo {
 public:
  using Receiver = Callback<const FriendInfo::List&>;

  /// At once while the list is fresh. If the request for a new one fails, `callback` does not come.
  void GetAllInfo(Receiver callback);
  void RefreshList(Receiver callback);
  void SetInfo(const Json& answer);
  const FriendInfo::List& List() const { return list; }
  void ResetList() { list.clear(); }
  /// The server was asked, and has no card to lend.
  bool HasNobody() const { return list.empty() && last_time != DateTime(); }

  /// Never null: one who is not listed is empty.
  std::shared_ptr<FriendInfo::Info> GetSingleInfo(std::string_view friend_id) const;

 private:
  FriendInfo::List list;
  DateTime last_time;
  Receiver inner_callback;
};

namespace DataManager {
inline TrainingFriendInfo& training_friend_info() { return Record<TrainingFriendInfo>(); }
}  // namespace DataManager

}  // namespace velumen
