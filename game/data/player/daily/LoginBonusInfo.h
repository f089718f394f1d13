#pragma once

#include <map>
#include <string>
#include <utility>
#include <vector>

#include "engine/values/Json.h"
#include "game/data/DataManager.h"
#include "game/data/Rarity.h"
#include "game/data/RewardInfo.h"

namespace velumen {

/// In the order in which they are shown. `Dairy` is the daily one.
enum class LoginBonusType : int {
  None,
  Comeback,
  ComebackMore,
  Dairy,
  Voice,
  Event,
  Select,
  Welcome,
  StartDash,
  Birthday,
  Special,
};

/// A bonus that runs over several days.
struct EventLoginBonusInfo {
  int login_bonus_type = 0;  ///< the server's number for its kind; 0 if there is no such bonus
  int login_bonus_id = 0;    ///< names its pictures
  int max_day = 0;
  std::vector<std::string> day_name;
  /// A list for each day; a bonus that lets the player choose has one list.
  std::vector<std::vector<RewardInfo>> event_login_reward_info;
  std::map<int, Rarity> event_present_box_rarity;  ///< the days, from 1, that are shown as a closed box
  int event_login_day = 0;                         ///< the player's own day
  int current_event_day = 0;                       ///< the calendar's
  std::vector<int> get_reward_flags;               ///< 1 for each day that was received
  bool is_start_dash = false;                      ///< also for a comeback: both count their days alike
  bool is_comeback = false;
  int image_type = 0;
};

/// What a bought pass gives each day. Empty if its reward group is.
struct PassDailyLoginBonusInfo {
  std::string product_name;
  std::vector<RewardInfo> reward_info;
};

/// A bonus whose show comes as a download, with what the server said of it.
struct LoginBonusAssetsInfo {
  LoginBonusType Type = LoginBonusType::None;
  Json Data;
};

/// The bonuses that the server granted at this login, and the queue in which home shows them.
class LoginBonusInfo {
 public:
  int actual_day = 0;
  std::vector<RewardInfo> normal_login_reward_info;  ///< three places, of which some may be empty
  int special_login_day = 0;
  RewardInfo special_login_reward_info;
  RewardInfo birthday_login_reward_info;
  std::vector<RewardInfo> welcome_login_reward_info;
  std::vector<EventLoginBonusInfo> event_login_bonus_info;
  EventLoginBonusInfo select_login_bonus_info;
  EventLoginBonusInfo start_dash_login_bonus_info;
  EventLoginBonusInfo comeback_login_bonus_info;
  EventLoginBonusInfo comeback_more_login_bonus_info;
  std::vector<PassDailyLoginBonusInfo> pass_daily_login_bonus_info;  ///< shown as notices, not by the queue

  LoginBonusInfo() = default;
  /// Of the home answer's "login_bonus".
  explicit LoginBonusInfo(const Json& data);

  bool HasLoginStory() const { return login_story_id > 0; }
  int GetLoginStoryId() const { return login_story_id; }
  /// Also true if there is none.
  bool HasReadLoginStory() const;
  void SetLoginStoryRead() const;

  /// Whether the queue holds anything; but only the first time that it is asked.
  bool HasBonus() { return !std::exchange(already_check, true) && IsShowLoginBonus(); }
  bool IsShowLoginBonus() const { return !show_login_type_list.empty(); }
  bool IsShowLoginBonusType(LoginBonusType type) const;
  /// Walk the queue from index 0 until `None`. After a kind that is not in it comes the first.
  LoginBonusType GetShowLoginBonusType(int index) const;
  LoginBonusType GetNextLoginBonusType(LoginBonusType type) const;
  void ResetShowLoginBonusType() { show_login_type_list.clear(); }

  LoginBonusAssetsInfo GetLoginBonusAssetsInfo(LoginBonusType type) const;
  void DeleteLoginBonusAssetsInfo() { loginBonusAssetsInfo.clear(); }

 private:
  void ReadDaily(const Json& daily);
  void ReadEvent(const Json& entry);
  void Queue(LoginBonusType type);

  std::vector<LoginBonusType> show_login_type_list;
  std::vector<LoginBonusAssetsInfo> loginBonusAssetsInfo;
  bool already_check = false;
  int login_story_id = 0;
};

namespace DataManager {
inline LoginBonusInfo& login_bonus_info() { return Record<LoginBonusInfo>(); }
}  // namespace DataManager

}  // namespace velumen
