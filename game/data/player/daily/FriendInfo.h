#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/objects/Callback.h"
#include "game/data/DataManager.h"
#include "game/data/Ids.h"

namespace velumen {

class Json;

/// The players whom this one follows. Follows and unfollows wait on the device and go to the server together.
class FriendInfo {
 public:
  /// Another player.
  struct Info {
    std::string name;
    std::string uniqueId;  ///< the friend code
    int rank = 0;
    std::string description;
    CardId card_id = CardId::none;  ///< the card that they lend
    int exp = 0;
    int limit_break_count = 0;
    std::string date;  ///< when they were last here, as it is shown
    ShougouId shougo_id = ShougouId::none;
    ShougouId shougo_id2 = ShougouId::none;
    bool is_follow = false;
    int last_login_day = 0;  ///< so many days ago
  };
  /// Shared with the rows that show them.
  using List = std::vector<std::shared_ptr<Info>>;

  List follow;
  List need_to_add_follow;
  std::vector<std::string> need_to_remove_follow;
  List suggest_user_cache;

  /// From the home answer. What is unsent goes on waiting, unless the server has it so already.
  void Rebuild(const Json& friends);

  std::shared_ptr<Info> CreateFriendInfo(const Json& user, bool is_follow) const;
  /// As it will be once the waiting changes are sent.
  bool CheckIsMyFollow(std::string_view friend_id) const;

  int GetCurrentFollowNum() const;
  /// False at the limit, which a dialog tells.
  bool AddFollow(const std::shared_ptr<Info>& info);
  void RemoveFollow(const std::string& friend_id);
  /// It comes when one of those two changes the number.
  void SetRefreshCountChange(Callback<> changed) { follow_count_change = std::move(changed); }

  /// Sends the waiting changes, and the two switches of `main_info` by which the player can be found. With
  /// nothing waiting it only calls back, unless forced. `follow` has the changes at once; if the request
  /// fails they wait again.
  void UpdateFriendApi(Callback<> callback = {}, bool forcePost = false);
  /// Those whom the server could not follow, or who are gone.
  void RemoveDeletedUser(const Json& answer);

  /// Each request calls its own back, and none if it fails.
  using Found = Callback<const List&>;
  void GetSearchById(const std::string& friend_id, Found found) const;
  void GetSearchByName(const std::string& player_name, Found found) const;
  void GetSuggetUser(Found found) const;
  /// The last suggestions at once, if there are any.
  void GetSuggestUserCache(Found found) const;
  /// The players of such an answer.
  List UpdateSearch(const Json& result, bool is_suggest);

 private:
  class Batch;

  void ReflectionFriendFollow();
  void PutBack(const List& added, const List& removed);
  void Unfollow(std::string_view friend_id);

  Callback<> follow_count_change;
};

namespace DataManager {
inline FriendInfo& friend_info() { return Record<FriendInfo>(); }
}  // namespace DataManager

}  // namespace velumen
